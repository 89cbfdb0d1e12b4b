namespace Amberlyn.Data.Backend;

/// <summary>Sends a request every few seconds until the backend has answered.</summary>
internal abstract class PolicyOperation
{
    private const float SecondsBetweenAttempts = 5;

    private readonly AsyncDataOperation<PolicyData> _completeOperation = new();

    public AsyncDataOperation<PolicyData> Execute()
    {
        NexoC.Behaviour?.Run(async () =>
        {
            while (true)
            {
                var answer = Request.Read<ResponseUserDto>(await Attempt());
                if (answer is { id: not 0 }) _completeOperation.Complete(new PolicyData(answer.id));
                if (_completeOperation.IsComplete) return;
                await Wait.Seconds(SecondsBetweenAttempts);
            }
        });
        return _completeOperation;
    }

    protected abstract Task<string?> Attempt();
}

internal sealed class RequestPolicyOperation : PolicyOperation
{
    protected override Task<string?> Attempt()
    {
        var now = NexoC.UnixTimeSeconds;
        var path = $"/policy/status?deviceId={Uri.EscapeDataString(NexoC.DeviceId)}&idfa=&time={now}";
        return Request.Send(path, $"{NexoC.DeviceId}{now}", typed: false);
    }
}

internal sealed class UpdatePolicyOperation : PolicyOperation
{
    protected override Task<string?> Attempt()
    {
        var decision = new PolicyDto(NexoC.DeviceId, NexoC.Platform, NexoC.PrivacyUpdateTimestamp, idfa: "", idfaError: "", Device.Version);
        var method = NexoC.PolicyState switch
        {
            PolicyStateType.Accepted => NexoC.ACCEPT_METHOD,
            PolicyStateType.Rejected => NexoC.REJECT_METHOD,
            _ => null,
        };
        if (method is not null) return Request.Send($"/{method}", $"{decision.deviceId}{decision.time}", decision);
        Log.Error("Unsupported policy state to send");
        return Task.FromResult<string?>(null);
    }
}
