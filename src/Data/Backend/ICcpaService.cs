namespace Amberlyn.Data;

/// <summary>Holds the player's choice about the use of personal data, for countries whose law demands one.</summary>
public interface ICcpaService : IService
{
    bool ShowCcpaButton { get; }

    bool DataUsageAllowed { get; }

    void AllowDataUsing();

    void ForbidDataUsing();
}
