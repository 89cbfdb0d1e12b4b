"""Lists, by the class of each lesson, what the lesson needs in its shop and its level. rules.py checks it."""
from typing import NamedTuple


class Need(NamedTuple):
    own: str = ""               # entities that the player must have
    instant: str = ""           # entities that must work at once, because the player taps them while the game is paused
    working: str = ""           # entities that must take time, because the lesson shows them at work
    orders: list = []           # orders of the first customers; None: any order
    staged: dict = {}           # products that the lesson puts on a mannequin or steamer, as the beginning of the first order
    alone: int = 0              # number of customers who come only after the one before has left


NEEDS = {
    "ProductionCocktailStyle": Need(
        own="DressStorage_1 DressAccessoryStorage_1_1 Steamer_1 DressDummy_1 BagDummy_1", instant="DressStorage_1", working="Steamer_1",
        orders=[None, "Bag_01"], alone=1),
    "ProductionShoesCocktail": Need(own="ShoesBox_1", working="ShoesBox_1", orders=["Shoes_01"]),
    "ProductionDressCocktailMax": Need(
        own="DressAccessoryStorage_1_1 DressDummy_1", instant="DressAccessoryStorage_1_1 DressAccessoryStorage_1_2", orders=["Dress_111"],
        staged={"DressDummy_1": "Dress_1"}),
    "ProductionYellowDressCocktailMax": Need(
        own="DressAccessoryStorage_1_1 DressDummy_1", instant="DressAccessoryStorage_1_1 DressAccessoryStorage_1_2", orders=["Dress_111"],
        staged={"DressDummy_1": "Dress_1"}),
    "ProductionBlueDressCocktailMax": Need(
        own="DressDummy_1 DressAccessoryStorage_2_2", instant="DressAccessoryStorage_2_2", orders=["Dress_121"],
        staged={"DressDummy_1": "Dress_1 DressAccessory_2_1"}),
    "DropDressCocktail": Need(own="DressDummy_1 DressAccessoryStorage_1_1", orders=["Dress_100"]),
    "LevelTargetTimeCocktail": Need(),
    "TargetStars": Need(),
    "Pause": Need(),
    "LoseConditionOrderFailed": Need(),
    "BoosterMacaron": Need(),
    "MakeupBroken": Need(own="MakeupBox_1"),
    "ProductionStreetStyle": Need(
        own="JeansStorage_1 DressDownStorage_1 ShoesBox_2 Steamer_1 ShoesDummy_2 DressDummy_1", instant="JeansStorage_1 DressDownStorage_1",
        working="Steamer_1 ShoesBox_2", orders=["Dress_11", "Shoes_02"]),
    "ProductionShoesStreetStyle": Need(own="ShoesBox_1", working="ShoesBox_1", orders=["Shoes_01"]),
    "ProductionSportyDressStreet": Need(own="DressStorage_1", orders=[None]),
    "ProductionPrintStreet": Need(
        own="DressAccessoryStorage_1_1 DressDummy_1", instant="DressAccessoryStorage_1_1", orders=["Dress_02"],
        staged={"DressDummy_1": "Dress_1"}),
    "ProductionJacketPrintStreet": Need(orders=["Dress_03", "Dress_04"]),
    "ProductionBagOutfitStreet": Need(
        own="DressAccessoryStorage_2_1 DressDummy_1", instant="DressAccessoryStorage_2_1", orders=["Dress_12"],
        staged={"DressDummy_1": "DressDown_1 Jeans_1"}),
    "ProductionVestBagStreet": Need(
        own="DressAccessoryStorage_2_2 DressAccessoryStorage_2_1 DressDummy_1",
        instant="DressAccessoryStorage_2_2 DressAccessoryStorage_2_1", orders=["Dress_14"], staged={"DressDummy_1": "DressDown_1 Jeans_1"}),
    "ProductionWallStreet": Need(
        own="DressStorage_1 ShoesBox_1 Steamer_2 ShoesDummy_1", instant="DressStorage_1", working="Steamer_2 ShoesBox_1",
        orders=["Dress_01", None, "Shoes_01"]),
    "ProductionSkirtWallStreet": Need(
        own="JeansStorage_1 DressDownStorage_1 Steamer_1", instant="JeansStorage_1 DressDownStorage_1", working="Steamer_1",
        orders=["Dress_11"]),
    "ProductionSkirtDecorWallStreet": Need(
        own="DressDummy_1 DressAccessoryStorage_2_2", instant="DressAccessoryStorage_2_2", orders=["Dress_12"],
        staged={"DressDummy_1": "DressDown_1 Jeans_1"}),
    "ProductionCoatWallStreet": Need(
        own="DressDummy_1 DressAccessoryStorage_2_1", instant="DressAccessoryStorage_2_1", orders=["Dress_13", "Dress_14"],
        staged={"DressDummy_1": "DressDown_1 Jeans_1"}, alone=1),
    "ProductionBeltWallStreet": Need(
        own="Steamer_2 BraceletBox_1 BraceletDummy_1", working="BraceletBox_1", orders=["Dress_02"], staged={"Steamer_2": "Dress_1"}),
    "ProductionBeltDecorWallStreet": Need(
        own="Steamer_2 BraceletDummy_1 BraceletAccessoryStorage_1", instant="BraceletAccessoryStorage_1", orders=["Dress_03"],
        staged={"Steamer_2": "Dress_1", "BraceletDummy_1": "BraceletBase_1"}),
    "ProductionWeddingDresses": Need(
        own="DressStorage_1 OrganzaBox_1 DressStorage_2 Steamer_1 ClothDummy_1", instant="DressStorage_1",
        working="Steamer_1 OrganzaBox_1 DressStorage_2", orders=["Dress_01", "Dress_12", "Dress_21"], alone=2),
    "ProductionLaceWeddingDresses": Need(
        own="Steamer_1 LaceBox_1 ClothDummy_1", working="LaceBox_1", orders=["Dress_02"], staged={"Steamer_1": "Dress_1"}),
    "ProductionBasqueWeddingDresses": Need(
        own="Steamer_1 BasqueStorage_1", instant="BasqueStorage_1", orders=["Dress_03"], staged={"Steamer_1": "Dress_1 Lace_1"}),
    "ProductionBowWeddingDresses": Need(
        own="Steamer_1 BowStorage_1", instant="BowStorage_1", orders=["Dress_13"], staged={"Steamer_1": "Dress_1 Organza_1"}),
    "ProductionDiamondsWeddingDresses": Need(
        own="DressDummy_1 DiamondsStorage_1", instant="DiamondsStorage_1", orders=["Dress_23"], staged={"DressDummy_1": "Dress_2"}),
    "ProductionFlowersWeddingDresses": Need(
        own="DressDummy_1 FlowersStorage_1", instant="FlowersStorage_1", orders=["Dress_22"], staged={"DressDummy_1": "Dress_2"}),
    "ProductionMakeupWeddingDresses": Need(own="MakeupBox_1", working="MakeupBox_1", orders=["Makeup_01"]),
    "ProductionMakeup": Need(own="MakeupBox_1", working="MakeupBox_1", orders=["Makeup_01"]),
    "ProductionCasualStyle": Need(
        own="JeansStorage_1 DressStorage_1 DressTopStorage_2_1 Steamer_1 DressDummy_1", working="Steamer_1",
        orders=["Dress_12", "Dress_01"], alone=1),
    "ProductionBraceletCasual": Need(
        own="BraceletAccessoryStorage_1 BraceletDummy_1 BraceletBox_1", instant="BraceletAccessoryStorage_1", working="BraceletBox_1",
        orders=["Bracelet_001"], staged={"BraceletDummy_1": "BraceletBase_1"}),
    "ProductionParisienne": Need(
        own="Steamer_1 BlouseStorage_1 ShirtStorage_1 JeansStorage_1 DressDummy_1", instant="BlouseStorage_1 ShirtStorage_1 JeansStorage_1",
        working="Steamer_1", orders=["Blouse+Jeans", "Shirt+Jeans"], alone=1),
    "ProductionBracerParisienne": Need(
        own="BracerDummy_1 BracerBox_1 MoonStorage_1", instant="MoonStorage_1", working="BracerBox_1", orders=["Bracer+Moon"],
        staged={"BracerDummy_1": "Bracer_1"}),
    "ProductionLaRichesse": Need(
        own="DressDownStorage_1 JeansStorage_1 Steamer_1 Steamer_2 DressDummy_1 SunglassesDummy_1",
        instant="DressDownStorage_1 JeansStorage_1", working="Steamer_1 Steamer_2", orders=["Dress_001", "Glasses_001"], alone=1),
    "ProductionLaRichesseJeans": Need(
        own="DressDownStorage_1 JeansStorage_2 Steamer_1 Steamer_2 DressDummy_1", instant="DressDownStorage_1 JeansStorage_2",
        working="Steamer_1 Steamer_2", orders=["Dress_021"]),
    "ProductionLaRichesseJacket": Need(
        own="JacketStorage_1 DressDummy_1", instant="JacketStorage_1", orders=["Dress_023"],
        staged={"DressDummy_1": "DressDown_1 Jeans_2"}),
    "ProductionLaRichesseScarf": Need(
        own="ScarfStorage_1 DressDummy_1", instant="ScarfStorage_1", orders=["Dress_022"], staged={"DressDummy_1": "DressDown_1 Jeans_2"}),
    "ProductionLaRichesseTie": Need(
        own="TieStorage_1 DressDummy_1", instant="TieStorage_1", orders=["Dress_002"], staged={"DressDummy_1": "DressDown_1 Jeans_1"}),
    "ProductionLaRichesseBeret": Need(
        own="BeretStorage_1 DressDummy_1", working="BeretStorage_1", orders=["Dress_031"], staged={"DressDummy_1": "DressDown_1 Jeans_2"}),
}
