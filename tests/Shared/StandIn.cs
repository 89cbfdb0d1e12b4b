using System.Reflection;

namespace Amberlyn.Tests;

/// <summary>Replaces a service in a test. It returns only the given answers, otherwise null or the default value, and records all calls.</summary>
public class StandIn : DispatchProxy
{
    private (string Operation, Func<object?[], object?> Answer)[] _answers = [];

    public List<string> Calls { get; } = [];

    public static T For<T>(params (string Operation, Func<object?[], object?> Answer)[] answers) where T : class
    {
        var service = Create<T, StandIn>();
        ((StandIn)(object)service)._answers = answers;
        return service;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        Calls.Add($"{targetMethod!.Name}({string.Join(", ", args ?? [])})");
        foreach (var (operation, answer) in _answers)
            if (operation == targetMethod.Name) return answer(args ?? []);
        return targetMethod.ReturnType.IsValueType && targetMethod.ReturnType != typeof(void)
            ? Activator.CreateInstance(targetMethod.ReturnType) : null;
    }
}
