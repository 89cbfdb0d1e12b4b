namespace Amberlyn.Engine;

/// <summary>
/// Running task of a node. It stops when the node is switched off or destroyed, without an exception and without its finally blocks. Work
/// that must be completed belongs to a node that stays, such as the kernel scene.
/// </summary>
public sealed class Job : SynchronizationContext
{
    private readonly Node _owner;
    private readonly Waits _waits = World.Loop.Waits;

    // The job is the task's synchronisation context. After each await the task continues only through the job, which can thus stop it.
    internal Job(Node owner, Func<Task> task)
    {
        _owner = owner;
        IsDone = !owner.IsActive;
        if (IsDone) return;
        owner.Jobs.Add(this);
        Enter(() => Watch(task));
    }

    /// <summary>Whether the task has ended, failed or been stopped; also true if it never began because the node was inactive.</summary>
    public bool IsDone { get; private set; }

    public void Stop()
    {
        IsDone = true;
        _owner.Jobs.Remove(this);
    }

    /// <summary>
    /// Separates the code that follows from the running task, until the result is disposed of. If the task is stopped, hooks and handlers that this
    /// code calls still run to their end.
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

/// <summary>Starts and stops the tasks of a node.</summary>
public static class Jobs
{
    /// <summary>Starts a task that belongs to this node and runs it up to its first wait. Does nothing if the node is inactive.</summary>
    public static Job Run(this Node owner, Func<Task> task) => new(owner, task);

    /// <summary>Like <see cref="Run"/>, but returns a task to await. It never ends if the node is inactive or switched off in the meantime.</summary>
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
            // Leave this job first: SetResult immediately continues the code that awaits the task, which must not become part of this job.
            using var outside = Job.Leave();
            if (failure is null) done.SetResult();
            else done.SetException(failure);
        });
        return done.Task;
    }

    /// <summary>Stops all tasks of this node.</summary>
    public static void StopAll(this Node owner)
    {
        foreach (var job in owner.Jobs.ToArray()) job.Stop();
    }
}
