namespace Amberlyn.Flows;

/// <summary>Shows the bank. All states that show the bank, such as <c>Bank_FromBoosters</c>, share this object and its window.</summary>
public sealed class BankState() : WindowState(FormNames.Bank, timeless: true, hidesCounters: true, resources: ResourcesBar.GemsToLookAt)
{
    [StaticInject] private static IIAPService _iapService = null!;

    protected override Form? Show()
    {
        if (!_iapService.Initialized) _iapService.InitProducts();
        return base.Show();
    }
}
