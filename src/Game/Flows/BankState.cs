using Amberlyn.Services;

namespace Amberlyn.Flows;

/// <summary>One window behind all the states from which one can go to the bank.</summary>
public sealed class BankState() : WindowState(FormNames.Bank, timeless: true, hidesCounters: true, resources: ResourcesBar.GemsToLookAt)
{
    [StaticInject] private static IIAPService _iapService = null!;

    protected override Form? Show()
    {
        if (!_iapService.Initialized) _iapService.InitProducts();
        return base.Show();
    }
}
