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
if (arguments.Offscreen)
{
    Sdl.SetVariable("SDL_VIDEODRIVER", "offscreen");
    Sdl.SetVariable("ALSOFT_DRIVERS", "null");
}
using var window = new GameWindow(arguments);
World.Begin(new Host { ContentFolder = Folders.Content(), DataFolder = arguments.Data ?? Folders.Data(), Desktop = window });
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
