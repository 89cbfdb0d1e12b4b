"""Checks all clips and people: unknown channels, jumps between two frames, loops whose ends do not match, sliding feet, forbidden elements."""
import glob
import math
import os

from figure import CONTENT, PEOPLE, Figure, clips, slide

FORBIDDEN = ("<filter", "<mask", "<image", "<text", "<style", "<pattern", "mix-blend", "paint-order")
VIEWS = ("front", "back")
complaints = 0


def complain(*words):
    global complaints
    complaints += 1
    print(*words)


def check_channels(kind, name, clip):
    for channel, keys in clip.tracks.items():
        first, last = keys[0], keys[-1]
        if channel.startswith("look:"):
            slot = channel[5:]
            for _, picture, _ in keys:
                if picture not in looks.get(slot, ()):
                    complain(kind, name, "unknown picture", slot, picture)
        elif channel.split(".")[0] not in bones:
            complain(kind, name, "unknown bone", channel)
        elif clip.loop and (first[0], last[0]) == (0, clip.length) and abs(first[1] - last[1]) > 0.6:
            complain(kind, name, "loop: start and end differ at", channel, first[1], last[1])


def check_movement(kind, name, clip):
    """Finds jumps, and clips without a loop that do not end in the pose in which they began."""
    figure, last = figures["mia", "back" if "@back" in name else "front"], None
    for frame in range(int(clip.length * 60) + 1):
        joints = figure.solve(clip.at(frame / 60))
        for bone in ("hand-l", "hand-r", "head", "foot-l", "foot-r", "pelvis") if last else ():
            way = math.dist(joints[bone].place, last[bone].place)
            if way > (58 if "hand" in bone else 34):
                complain(kind, name, f"{frame / 60:.2f} s: {bone} moves {way:.0f} units in one frame")
        last = joints
    if clip.loop or name == "Angry":
        return
    start, end = clip.at(0), clip.at(clip.length)
    for channel in ("arm-up-l", "arm-low-l", "pelvis.x", "head", "torso", "foot-l.x", "foot-r.x"):
        if abs(end.get(channel, 0) - start.get(channel, 0)) > 1:
            complain(kind, name, "does not return at", channel, start.get(channel), end.get(channel))


def check_feet(name, clip):
    for (who, view), figure in figures.items():
        if (view == "back") == ("@back" in name) and (drift := slide(figure, clip)) > 1.5:
            complain(name, who, f"foot slides {drift:.1f}")


figures = {(who, view): Figure(who, view) for who in PEOPLE for view in VIEWS}
for who in PEOPLE:
    for view in VIEWS:
        for outfit in (0, 1):
            assert Figure(who, view, outfit).draw()
mia = figures["mia", "front"]
bones = {*mia.bones, "knee-l", "knee-r"}
looks = {"lids": {"open"}}
for part in sum(mia.parts.values(), []):
    if part.look:
        looks.setdefault(part.slot, set()).add(part.look)
looks |= {"feet": {"side", *VIEWS}, "arm-l": {"side", "front", "behind", "face"}, "arm-r": {"side", "front", "behind", "face"}}
for kind in ("customer", "avatar"):
    for name, clip in clips(kind).items():
        check_channels(kind, name, clip)
        check_movement(kind, name, clip)
        if clip.travel:
            check_feet(name, clip)
for path in glob.glob(os.path.join(CONTENT, "Art/People/*.svg")):
    with open(path, encoding="utf-8") as file:
        text = file.read()
    for word in FORBIDDEN:
        if word in text:
            complain(path, "forbidden", word)
counts = [sum(map(len, figure.parts.values())) for figure in figures.values()]
print(f"parts per figure {min(counts)}-{max(counts)}; {complaints} complaints")
