"""poses.py   Writes the bone matrices of 20 poses, for the test that holds the game's player to this one."""
from figure import *
PEOPLE['people'].update(read('Figures/Avatars.json'))
POSES=[('mia','front','customer','Walk',.1),('mia','back','customer','Walk@back',.55),('mia','front','customer','Idle_1',1.7),('zola','front','customer','Idle_2',2.2),
 ('nora','front','customer','Affair_1',.6),('ella','front','customer','Affair_2',1.3),('ruth','front','customer','Applaud',.7),('priya','front','customer','Joy_1',.5),
 ('hana','front','customer','Joy_2',.9),('leo','front','customer','Walk',.4),('leo','back','customer','Walk@back',.2),('omar','front','customer','Impatience',2.3),
 ('walter','front','customer','Hurry',.8),('omar','front','customer','Angry',.65),('priya','back','customer','Joy_1',.3),('avatar','front','avatar','Affair_3',1.1),
 ('rival','front','avatar','Joy_3',.5),('rival','front','avatar','sadness_1',3.5),
 ('mia','front','customer','Idle_1',1.2,'Joy_1',.05,.4),('leo','front','customer','Walk',.3,'Idle_2',.1,.7)]       # blends: from clip and time, to clip and time, share
rows=[]
for who,view,kind,clip,t,*to in POSES:
    c=clips(kind); ch=c[clip].at(t)
    if to: ch=blend(ch,c[to[0]].at(to[1]),to[2])
    N=Figure(who,view).solve(ch); rows.append({'who':who,'back':view=='back','figure':kind.capitalize(),'clip':clip,'time':t,**({'to':to[0],'toTime':to[1],'share':to[2]} if to else {}),'bones':{b:[round(v,3) for v in n.matrix()] for b,n in N.items()}})
out=os.path.join(HERE,'../tests/Engine.Tests/Figures/poses.json'); os.makedirs(os.path.dirname(out),exist_ok=True)
open(out,'w').write('[\n'+',\n'.join(json.dumps(r,separators=(',',':')) for r in rows)+'\n]\n')
