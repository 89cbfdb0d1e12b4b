namespace Amberlyn.CityMap.States;

/// <summary>Asks before a photo session.</summary>
public sealed class ConfirmPhotosessionState() : WindowState(FormNames.ConfirmPhotosession)
{
    public static void TryStartPhotosession()
    {
        World.Sound.Play("start_game");
        ScreenFader.GoTo("Photosession");
    }
}
