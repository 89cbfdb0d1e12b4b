namespace Amberlyn.Engine;

/// <summary>Error in a file of the game's content. The message names file and line.</summary>
/// <param name="line">Line in the file, from 1; 0 if there is none to name.</param>
public sealed class ContentException(string file, int line, string problem, Exception? cause = null)
    : Exception(line > 0 ? $"{file}:{line}: {problem}" : $"{file}: {problem}", cause);
