namespace Amberlyn.Data;

/// <summary>A file of the game's content is missing or cannot be read; the message names it, and the line.</summary>
public sealed class DataException(string message, Exception? inner = null) : Exception(message, inner);
