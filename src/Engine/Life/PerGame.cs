namespace Amberlyn.Engine;

/// <summary>Static value that belongs to the running game: created on first use and forgotten when the game ends.</summary>
public sealed class PerGame<T>(Func<T> create)
{
    private int _game = -1;
    private T _value = default!;

    public T Value
    {
        get
        {
            if (_game != World.GameNumber)
            {
                _value = create();
                _game = World.GameNumber;
            }
            return _value;
        }
        set
        {
            _value = value;
            _game = World.GameNumber;
        }
    }
}
