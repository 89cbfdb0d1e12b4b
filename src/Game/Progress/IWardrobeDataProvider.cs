namespace Amberlyn.Progress;

public interface IWardrobeDataProvider : IService
{
    void FabricsAccrual(int value, bool save);
}
