// Only one game can run at a time in a process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
