namespace Amberlyn.Engine;

/// <summary>
/// A running task of a node. It ends without a word (no exception, no finally) when its node is switched off or destroyed;
/// what must finish belongs to a node that stays, such as the kernel scene.
/// </summary>
public sealed class Job : SynchronizationContext
{
    private readonly Node _owner;
    private readonly Waits _waits = World.Loop.Waits;

    // Every await inside the task comes back here, so it knows its owner without being told.
    internal Job(Node owner, Func<Task> task)
    {
        _owner = owner;
        IsDone = !owner.IsActive;
        if (IsDone) return;
        owner.Jobs.Add(this);
        Enter(() => Watch(task));
    }

    /// <summary>Ran to its end, failed, or was stopped.</summary>
    public bool IsDone { get; private set; }

    public void Stop()
    {
        IsDone = true;
        _owner.Jobs.Remove(this);
    }

    /// <summary>
    /// For hooks and handlers that a task calls: until the result is disposed of, what runs is no part of the task and does not end
    /// with it.
    /// </summary>
    public static Outside Leave() => new(Current as Job);

    public override void Post(SendOrPostCallback d, object? state) => _waits.Post(this, () => d(state));

    internal void Enter(Action part)
    {
        if (IsDone) return;
        var outer = Current;
        SetSynchronizationContext(this);
        try
        {
            part();
        }
        catch (Exception error)
        {
            Log.Exception(error, _owner.Path);
        }
        finally
        {
            SetSynchronizationContext(outer);
        }
    }

    /// <summary>See <see cref="Leave"/>.</summary>
    public readonly ref struct Outside
    {
        private readonly Job? _task;

        internal Outside(Job? task)
        {
            _task = task;
            if (task is not null) SetSynchronizationContext(null);
        }

        public void Dispose()
        {
            if (_task is not null) SetSynchronizationContext(_task);
        }
    }

    private async void Watch(Func<Task> task)
    {
        try
        {
            await task();
        }
        catch (Exception error)
        {
            Log.Exception(error, _owner.Path);
        }
        Stop();
    }
}

/// <summary>Starts and ends the tasks of a node.</summary>
public static class Jobs
{
    /// <summary>Starts a task that belongs to this node. Its first part runs at once; on an inactive node nothing runs.</summary>
    public static Job Run(this Node owner, Func<Task> task) => new(owner, task);

    /// <summary>For whoever must see the end of it, also outside any task, or after the scene that asked has gone.</summary>
    public static Task RunAwaitable(this Node owner, Func<Task> task)
    {
        var done = new TaskCompletionSource();
        owner.Run(async () =>
        {
            Exception? failure = null;
            try
            {
                await task();
            }
            catch (Exception error)
            {
                failure = error;
            }
            // Who waits outside any task goes on right here, and no part of this one.
            using var outside = Job.Leave();
            if (failure is null) done.SetResult();
            else done.SetException(failure);
        });
        return done.Task;
    }

    /// <summary>Ends every task of this node.</summary>
    public static void StopAll(this Node owner)
    {
        foreach (var job in owner.Jobs.ToArray()) job.Stop();
    }
}
