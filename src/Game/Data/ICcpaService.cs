namespace Amberlyn.Data;

/// <summary>Whether the player's data may be used, where the law asks for a choice.</summary>
public interface ICcpaService : IService
{
    bool ShowCcpaButton { get; }

    bool DataUsageAllowed { get; }

    void AllowDataUsing();

    void ForbidDataUsing();
}
