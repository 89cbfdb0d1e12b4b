using Amberlyn.Desktop;
using Amberlyn.Engine;
using Amberlyn.Startup;

Arguments arguments;
try
{
    arguments = Arguments.Parse(args);
}
catch (FormatException error)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}
if (arguments.WantsHelp)
{
    Console.WriteLine(Arguments.Help);
    return 0;
}
if (arguments.Offscreen) Sdl.SetVariable("SDL_VIDEODRIVER", "offscreen");
using var window = new GameWindow(arguments);
var content = Folders.Content();
World.Begin(new Host
{
    ContentFolder = content,
    DataFolder = arguments.Data ?? Folders.Data(),
    Desktop = window,
    Speakers = arguments.IsHurried || arguments.Bench ? new Silence() : new Speakers(Path.Combine(content, "Audio", "Sounds")),
});
try
{
    Boot.Start(arguments.Open);
}
catch (ArgumentException error)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}
window.Run();
World.End();
return 0;
