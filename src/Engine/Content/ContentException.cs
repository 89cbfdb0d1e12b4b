namespace Amberlyn.Engine;

/// <summary>A file of the game's content is broken; the message names file and line.</summary>
public sealed class ContentException(string file, int line, string problem, Exception? cause = null)
    : Exception(line > 0 ? $"{file}:{line}: {problem}" : $"{file}: {problem}", cause);
