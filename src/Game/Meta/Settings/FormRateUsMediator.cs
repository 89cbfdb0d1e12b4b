using Amberlyn.Data.Backend;
using Amberlyn.Meta.Confirmation;

namespace Amberlyn.Meta.Settings;

/// <summary>Leads players who give many stars to the game's page in the store.</summary>
public sealed class FormRateUsMediator : FormMediator<FormRateUs>
{
    [StaticInject] private static INetworkService _networkService = null!;

    private int _currentIndex = 2;
    private FormDialogConfirmation? _alert;

    protected override void OnRegistered()
    {
        View.OnStarClick += index => View.ShowStars(_currentIndex = index);
        View.RateButton.Clicked(Rate);
    }

    protected override void OnFormOpen()
    {
        View.ShowStars(_currentIndex);
        Hear<ConfirmOkMessage>(_ => _alert?.Close());
    }

    private void Rate()
    {
        if (_currentIndex + 1 >= Consts.Map.RateUsRedirectCondition)
        {
            if (!_networkService.IsConnectedToInternet)
            {
                _alert ??= FormDialogConfirmation.Create(View.Node, "NotNetworkReachable");
                _alert?.TitleText = ScriptLocalization.RATE_GAME;
                _alert?.Open(ScriptLocalization.NO_NETWORK_CONNECTION);
                return;
            }
            NexoC.OpenStore();
        }
        MessageRouter.Publish(new BackMessage());
    }
}
