namespace Amberlyn.Data.Balance;

/// <summary>Holds all data of a balance except its shops. The constructor reads the files one after the other.</summary>
internal sealed class DataSet(DataReader read)
{
    public BoostersData Boosters { get; } = read.Asset<BoostersData>("Boosters");

    public BalanceMechanicsData Mechanics { get; } = read.Asset<BalanceMechanicsData>("BalanceMechanics");

    public WorldCommonData Common { get; } = read.Asset<WorldCommonData>("Common", nameof(WorldCommonData));

    public TutorialData Tutorials { get; } = read.Table<TutorialData>("Tutorials/Common");

    public CharacterData Character { get; } = read.Table<CharacterData>("Character");

    public PawnData Pawn { get; } = read.Table<PawnData>("Pawn");

    public LivesData Lives { get; } = read.Table<LivesData>("Lives");

    public IAPsData IAPs { get; } = read.Table<IAPsData>("IAPs");

    public ProductionAnimationData ProductionAnimation { get; } = read.Table<ProductionAnimationData>("ProductionAnimation");

    public PromotionsData Promotions { get; } = read.Table<PromotionsData>("Promotions");

    public NarrativeData Narrative { get; } = read.Table<NarrativeData>("Narrative");

    public AchievementsData Achievements { get; } = read.Table<AchievementsData>("Achievements");

    public DailyTasksData DailyTasks { get; } = read.Table<DailyTasksData>("DailyTasks");

    public PhotosessionsData Photosessions { get; } = read.Table<PhotosessionsData>("Photosessions");

    public WardrobeData Wardrobe { get; } = read.Table<WardrobeData>("Wardrobe");
}
