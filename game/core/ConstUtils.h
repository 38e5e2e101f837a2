// Names and numbers that many features share: levels, shop ids, templates of board objects, panels, sprites.
#pragma once

#include <string>

// Holds the numbers and texts that features look up by name instead of writing them out. All but
// the last member are fixed at compile time, and the texts are plain C strings, so == between two
// of them compares addresses; put one into a std::string to compare the text. Many texts are keys
// to things kept outside this class and must match them letter for letter, odd spellings included.
// Several names share one text, so a change to one of them has to be weighed for its twins.
class ConstUtils {
public:
    // ---- islands, passes, lotteries, guides ----

    static constexpr int StartChainLevel = 3;
    static constexpr int EndChainLevel = 42;
    // Lies above EndChainLevel, so the two ranges don't overlap: 43 to 48 belong to neither.
    static constexpr int StartMagicLevel = 49;
    static constexpr int EndMagicLevel = 80;
    // 49 to 80 are 32 numbers with both ends counted, and 32 / 4 = 8 leaves no remainder. Moving
    // one end alone can upset that.
    static constexpr int MagicLevelStages = 4;
    static constexpr int FixedActivityDuration = 4;
    // A bare number like FixedActivityDuration, with no unit in its type. Look at the code that
    // reads each before comparing or adding the two.
    static constexpr int BattlePassLeftDuration = 300;
    static constexpr int PetFoodExchangeCount = 30;
    static constexpr int OpenLevel_C = 8;
    // Levels 6 and 7 reach this bound but not OpenLevel_C. SkinActivity::IsOn writes its own 6 and
    // 8 as plain numbers, so a change here doesn't move its gates.
    static constexpr int PreviewLevel = 6;
    static constexpr int ChainABType = 10;
    // Has to differ from ChainABType wherever a caller tells the two kinds apart by number.
    static constexpr int MagicABType = 20;
    static constexpr int HeadFrame_Compensate = 150;
    static constexpr int RoleSkin_Compensate = 450;
    static constexpr int HaskOpenLevel = 8;
    static constexpr int GuaranteedValue = 9;
    static constexpr int OneDrawCost_Premium = 100;
    // Ten single draws cost the same, 10 * 100 = 1000. It isn't computed from the single price, so
    // change both together.
    static constexpr int TenDrawCost_Premium = 1000;
    static constexpr int OneDrawCost_Coin = 50;
    // Again ten times the single price, 10 * 50 = 500, and again written out by hand.
    static constexpr int TenDrawCost_Coin = 500;
    // Ten draws at a time meet this limit exactly, after 100 rounds; a limit that isn't a multiple
    // of ten would leave a rest that only single draws can use.
    static constexpr int MaxDailyDrawCount = 1000;
    static constexpr int MagicPassOpenLevel = 9;
    static constexpr int OceanGuide_1 = 639;
    static constexpr int OceanGuide_2 = 646;
    // The shop steps 642 and 643 lie between OceanGuide_1 and OceanGuide_2, at 639 and 646.
    // Renumbering the guide has to keep all four in that order.
    static constexpr int OceanGuide_Shop_Start = 642;
    static constexpr int OceanGuide_Shop_End = 643;
    static constexpr int OceanOpenLevel = 12;

    // ---- levels and their save keys ----

    static constexpr const char* Level_Home = "Level_Home";
    static constexpr const char* Level_Activity_1 = "Level_Activity_1";
    static constexpr const char* Level_Activity_2 = "Level_Activity_2";
    // The common beginning of the two names above, with its underscore: adding "1" gives
    // Level_Activity_1. It is no complete level name by itself.
    static constexpr const char* Level_Activity_Tag = "Level_Activity_";
    static constexpr const char* Level_VIP = "Level_VIP";
    // The text says Townland where the member says Ocean, so a search for one doesn't find the
    // other.
    static constexpr const char* Level_Ocean = "Level_Townland";
    static constexpr const char* Level_Hask = "Level_HaskIsland";
    // A key of its own, shorter than the level's name. Level_HaskIsland and Level_HaskHouse both
    // begin with it, so compare whole names: a test of the beginning would take all three for the
    // same.
    static constexpr const char* Level_HaskSaveKey = "Level_Hask";
    static constexpr const char* Level_HaskHouse = "Level_HaskHouse";
    static constexpr const char* Level_Magic = "Level_Magic";

    // ---- shop ids ----

    static constexpr const char* Fast_Build_Bundle = "Fast_Build_Bundle";
    // The id has spaces and a final 2 that the member's name lacks. Ids in this group mix spaces,
    // underscores and joined words, so none can be worked out from its member's name.
    static constexpr const char* NOVICE_GIFT_BAG = "Novice gift bag2";
    static constexpr const char* League_Acceleration_Bundle = "League_Acceleration_Bundle";
    static constexpr const char* Coins_Day_Boost = "Coins_Day_Boost";
    static constexpr const char* Big_Energy_Pack = "Big Energy Pack";
    static constexpr const char* Mini_Quick_Energy_Pack = "Mini Quick Energy Pack";
    static constexpr const char* Diamond_Island = "Diamond Island";
    static constexpr const char* Treasure_Island = "Treasure Island";
    static constexpr const char* Myst_Island = "Myst Island";
    static constexpr const char* BattlePass_ShopID = "BattlePass";
    static constexpr const char* BattlePass_Activity_ShopID = "Activity VIP Pass";
    // Contains the whole of "Activity VIP Pass", the id above. A substring search for that one
    // would find this one too; compare for equality.
    static constexpr const char* BattlePass_Activity_Special_ShopID = "Single Activity VIP Pass";
    static constexpr const char* BattlePass_MainActivity_Puzele_ShopID = "Main Island Puzzle";
    static constexpr const char* Activity_Completion_Gift_Pack = "Activity completion Gift Pack";
    // The id above with " 1" added, so a test of the beginning can't tell the two packs apart.
    static constexpr const char* Activity_Completion_Gift_Pack_1 = "Activity completion Gift Pack 1";
    static constexpr const char* Character_Supply_Gift_Bag = "Character Supply Gift Bag";
    // Joined words here, but spaces in "Big Energy Pack": these are different ids.
    static constexpr const char* Activity_BigEnergy = "ActivityBigEnergy";
    static constexpr const char* Fixed_BigEnergy = "FixedBigEnergy";
    static constexpr const char* WaterDropPass = "Water drop pass";
    static constexpr const char* Shell_Bay_Gift_Bag = "Shell Bay Gift Bag";
    static constexpr const char* ShopID_Magic_Series_Pass = "Magic series pass";
    // Capitals vary among the magic ids: "Member Pass" here, "series pass" above. A lookup that
    // minds case needs each one as it stands.
    static constexpr const char* ShopID_Magic_Member_Pass = "Magic Member Pass";
    static constexpr const char* ShopID_Magic_Big_Energy_Pack = "Magic Big Energy Pack";
    static constexpr const char* ShopID_Magic_Completion_Gift_Pack = "Magic completion Gift Pack";
    static constexpr const char* ShopID_VIP_Exclusive_Permissions = "VIP exclusive permissions";

    // ---- templates of board objects, by who looks for them ----

    static constexpr const char* MergetItem_FlySeed = "FloatingSeed_Flying_Root";
    static constexpr const char* MergeItem_Role_1_Piece = "Hr_1_1";
    static constexpr const char* MergeItem_Ingredient_Potato = "Ingredient_Potato";
    static constexpr const char* MergeItem_Roles_plinters_Gift = "Roles_plinters_Gift";
    // The same template as Mission_RoleOrder and Role_1. Whoever changes one of the three must
    // decide whether the others follow.
    static constexpr const char* NewbieTask_WakeUp_Role_1 = "Hr_1_2";
    // Shares its text with Role_2, as the first role's task does with Role_1.
    static constexpr const char* NewbieTask_WakeUp_Role_2 = "Hr_2_4";
    // Level 1 of the worker here, while Mission_AssignWorker asks for NormalWorker_2; the two are
    // not interchangeable.
    static constexpr const char* NewbieTask_Merge2Woker = "NormalWorker_1";
    // Equal to Mission_PostEnd, so one object answers to both names.
    static constexpr const char* NewbieTask_Unlock_BuildBase = "Post_End";
    static constexpr const char* NewbieTask_Fix_PostCar = "Post_Resources_FixCar";
    static constexpr const char* WeeklyTask_MergeWinnower = "Winnower_Root_6";
    static constexpr const char* Mission_RoleOrder = "Hr_1_2";
    static constexpr const char* Mission_AC_Food_Order = "Role_order";
    static constexpr const char* Mission_UnLockFog = "Fog_Winnower";
    static constexpr const char* Mission_DigResources = "Post_Resources_Static_1";
    static constexpr const char* Mission_FiveToTwo = "Task_Check";
    static constexpr const char* Mission_AssignWorker = "NormalWorker_2";
    // Equal to Durostone_4 further down.
    static constexpr const char* Mission_UseStone = "Durostone_4";
    static constexpr const char* Mission_PostEnd = "Post_End";
    // In the numbered gifts from here on, the number that ends the member's name also ends the
    // text. They are listed from 3 down to 1, so don't take the order of lines for the order of
    // the gifts.
    static constexpr const char* Mission_OpenPosGift_3 = "Post_Gift_3";
    static constexpr const char* Mission_OpenPosGift_2 = "Post_Gift_2";
    static constexpr const char* Mission_OpenPosGift_1 = "Post_Gift_1";
    static constexpr const char* Mission_OpenFire_Department_3 = "Fire_Department_Gift_3";
    static constexpr const char* Mission_OpenFire_Department_2 = "Fire_Department_Gift_2";
    static constexpr const char* Mission_OpenFire_Department_1 = "Fire_Department_Gift_1";
    static constexpr const char* Mission_OpenHighSchool_Gift_3 = "HighSchool_Gift_3";
    static constexpr const char* Mission_OpenHighSchool_Gift_2 = "HighSchool_Gift_2";
    static constexpr const char* Mission_OpenHighSchool_Gift_1 = "HighSchool_Gift_1";
    static constexpr const char* Mission_OpenHospital_Gift_3 = "Hospital_Gift_3";
    static constexpr const char* Mission_OpenHospital_Gift_2 = "Hospital_Gift_2";
    static constexpr const char* Mission_OpenHospital_Gift_1 = "Hospital_Gift_1";
    static constexpr const char* Mission_OpenRestaurant_Gift_3 = "Restaurant_Gift_3";
    static constexpr const char* Mission_OpenRestaurant_Gift_2 = "Restaurant_Gift_2";
    static constexpr const char* Mission_OpenRestaurant_Gift_1 = "Restaurant_Gift_1";
    static constexpr const char* Mission_OpenGym_Gift_3 = "Gym_Gift_3";
    static constexpr const char* Mission_OpenGym_Gift_2 = "Gym_Gift_2";
    static constexpr const char* Mission_OpenGym_Gift_1 = "Gym_Gift_1";
    static constexpr const char* Mission_OpenMuseum_Gift_3 = "Museum_Gift_3";
    static constexpr const char* Mission_OpenMuseum_Gift_2 = "Museum_Gift_2";
    static constexpr const char* Mission_OpenMuseum_Gift_1 = "Museum_Gift_1";
    static constexpr const char* Mission_OpenGallery_Gift_3 = "Gallery_Gift_3";
    static constexpr const char* Mission_OpenGallery_Gift_2 = "Gallery_Gift_2";
    static constexpr const char* Mission_OpenGallery_Gift_1 = "Gallery_Gift_1";
    static constexpr const char* Mission_Court_Gift_3 = "Court_Gift_3";
    static constexpr const char* Mission_Court_Gift_2 = "Court_Gift_2";
    static constexpr const char* Mission_Court_Gift_1 = "Court_Gift_1";
    // These three texts come again under the Mission_OpenGarage_Gift names. A table keyed by text
    // and filled from both sets would meet each key twice.
    static constexpr const char* Mission_Garage_Gift_3 = "Garage_Gift_3";
    static constexpr const char* Mission_Garage_Gift_2 = "Garage_Gift_2";
    static constexpr const char* Mission_Garage_Gift_1 = "Garage_Gift_1";
    static constexpr const char* Mission_OpenRepairShop_Gift_3 = "RepairShop_Gift_3";
    static constexpr const char* Mission_OpenRepairShop_Gift_2 = "RepairShop_Gift_2";
    static constexpr const char* Mission_OpenRepairShop_Gift_1 = "RepairShop_Gift_1";
    static constexpr const char* Mission_OpenGarage_Gift_3 = "Garage_Gift_3";
    static constexpr const char* Mission_OpenGarage_Gift_2 = "Garage_Gift_2";
    static constexpr const char* Mission_OpenGarage_Gift_1 = "Garage_Gift_1";
    static constexpr const char* Mission_OpenDaily_Free_Gift = "Daily_Free_Gift";
    static constexpr const char* Mission_OpenSeed_Gift_3 = "Seed_Gift_3";
    static constexpr const char* Mission_OpenSeed_Gift_2 = "Seed_Gift_2";
    static constexpr const char* Mission_OpenSeed_Gift_1 = "Seed_Gift_1";
    // The same text as MergeItem_Roles_plinters_Gift.
    static constexpr const char* Mission_OpenRoles_plinters_Gift = "Roles_plinters_Gift";
    // For Role_1 to Role_11 the first number in the text is the role's own, but the last follows
    // no rule: 2, 4, 7, 8, then 9 five times, then 10 twice. The names can't be built from the
    // role number alone.
    static constexpr const char* Role_1 = "Hr_1_2";
    static constexpr const char* Role_2 = "Hr_2_4";
    static constexpr const char* Role_3 = "Hr_3_7";
    static constexpr const char* Role_4 = "Hr_4_8";
    static constexpr const char* Role_5 = "Hr_5_9";
    static constexpr const char* Role_6 = "Hr_6_9";
    static constexpr const char* Role_7 = "Hr_7_9";
    static constexpr const char* Role_8 = "Hr_8_9";
    static constexpr const char* Role_9 = "Hr_9_9";
    static constexpr const char* Role_10 = "Hr_10_10";
    static constexpr const char* Role_11 = "Hr_11_10";
    static constexpr const char* Magic_Coin_1_Root = "Magic_Coin_1_Root";
    static constexpr const char* Magic_Coin_2_Root = "Magic_Coin_2_Root";
    // The number comes after Root here, but before it in the magic coins above, so one pattern
    // can't build both.
    static constexpr const char* Winnower_Root_1 = "Winnower_Root_1";
    static constexpr const char* Post_Resources_Move_1 = "Post_Resources_Move_1";
    // Only 1, 3 and 5 have a constant here; counting up by one from Post_Resources_Move_1 gives
    // names that this class doesn't list.
    static constexpr const char* Post_Resources_Move_3 = "Post_Resources_Move_3";
    static constexpr const char* Post_Resources_Move_5 = "Post_Resources_Move_5";
    static constexpr const char* Post_Resources_Car = "Post_Resources_Car";
    static constexpr const char* Durostone_1 = "Durostone_1";
    static constexpr const char* Durostone_2 = "Durostone_2";
    static constexpr const char* Durostone_3 = "Durostone_3";
    static constexpr const char* Durostone_4 = "Durostone_4";
    static constexpr const char* Post_6 = "Post_6";
    static constexpr const char* Post_7 = "Post_7";
    static constexpr const char* Post_5 = "Post_5";
    // The doubled backslash is an escape: the text holds a single one, as in Fish\Factory_Kelp_1.
    // A name typed with a forward slash won't be equal to it.
    static constexpr const char* Kelp_Name_1 = "Fish\\Factory_Kelp_1";
    // Has another stem than Kelp_Name_1, so raising the number there never arrives at this name.
    static constexpr const char* Kelp_Name_End = "Fish\\Ingredient_Kelp";
    static constexpr const char* Souvenir_Name = "Souvenir";
    static constexpr const char* FishShopGift_2 = "Fish\\FishShopGift_2";
    static constexpr const char* FishShopGift_1 = "Fish\\FishShopGift_1";
    // The text says Kelp where the member says Feed; search for FishKelpGift to find its other
    // uses.
    static constexpr const char* FishFeedGift = "Fish\\FishKelpGift";
    static constexpr const char* FishNormalGift_1 = "Fish\\FishNormalGift_1";
    static constexpr const char* FishNormalGift_2 = "Fish\\FishNormalGift_2";
    static constexpr const char* FishNormalGift_3 = "Fish\\FishNormalGift_3";
    // No folder before the name, unlike the fish gifts, so code that adds or strips "Fish\" must
    // leave these alone.
    static constexpr const char* Pig_Gift_1 = "Pig_Gift_1";
    static constexpr const char* Pig_Gift_2 = "Pig_Gift_2";
    static constexpr const char* Pig_Gift_3 = "Pig_Gift_3";

    // ---- kinds of decorations ----

    static constexpr const char* OutDoorDecoration = "Outdoor Decoration";
    // The text says Interior, not Indoor, so it can't be derived from the member's name.
    static constexpr const char* InDoorDecoration = "Interior Decoration";

    // ---- panels; those under "Assets/" come from downloaded groups ----

    static constexpr const char* SettingUIPath = "SettingUI";
    static constexpr const char* ABLoadPop = "ABLoadPop";
    static constexpr const char* ModalEnergyShop = "ModalEnergyShop";
    // The same panel name as SettingUIPath. Changing only one of them would make its users ask for
    // another panel.
    static constexpr const char* SettingPopPanel = "SettingUI";
    static constexpr const char* PurchaseShopPanel = "PurchaseShopPanel";
    static constexpr const char* NormalShopPanel = "NormalShopPanel";
    // The plain panel's name with _Ocean added, as with AtlasUIPanel_Ocean below.
    static constexpr const char* NormalShopPanel_Ocean = "NormalShopPanel_Ocean";
    static constexpr const char* FoodUIPanel = "FoodUIPanel";
    static constexpr const char* MissionUIPanel = "MissionUIPanel";
    static constexpr const char* MissionCompletePanel = "MissionCompletePanel";
    static constexpr const char* AtlasUIPanel = "AtlasUIPanel";
    static constexpr const char* AtlasUIPanel_Ocean = "AtlasUIPanel_Ocean";
    static constexpr const char* TaskUIPanel = "TaskUIPanel";
    static constexpr const char* BuildingLevelUpPanel = "BuildingLevelUpPanel";
    static constexpr const char* BuildlevelExpPanel = "BuildlevelExpPanel";
    static constexpr const char* MergeBuildTipPanel = "MergeBuildtips";
    static constexpr const char* NewMissionPanel = "NewMissionPanel";
    static constexpr const char* LevelUpPanel = "LevelUpPanel";
    static constexpr const char* TravelUIPanel = "TravelUIPanel";
    static constexpr const char* BuildRacePanel = "BuildRacePanel";
    // The text ends in _Activity, though the member ends in _AC.
    static constexpr const char* BuildRacePanel_AC = "BuildRacePanel_Activity";
    static constexpr const char* RaceHintUIPanel = "RaceRankHintUI";
    static constexpr const char* RankLevelPanel = "RankLevelPanel";
    // The names of the _Activity, _Gift and _Server panels begin with this whole text, so only a
    // full comparison singles out the plain one.
    static constexpr const char* BattlePassUIPanel = "BattlePassUI";
    static constexpr const char* BattlePassUIPanel_Activity = "BattlePassUI_Activity";
    static constexpr const char* BattlePassUIPanel_Gift = "BattlePassUI_Gift";
    static constexpr const char* BattlePassHintUI = "BattlePassHintUI";
    static constexpr const char* MailUIPanel = "MailUIPanel";
    static constexpr const char* IslandPanel = "IsLandUI";
    static constexpr const char* ShovelTipUIPanel = "ShovelTipUI";
    static constexpr const char* EnergyRewardPanel = "EnergyRewardsPanel";
    static constexpr const char* ActivityRolePanel = "ActivityRolePanel";
    static constexpr const char* CompleteBuildNotFindTipPanel = "CompleteBuildNotFindTipPanel";
    static constexpr const char* MergeItemsRewardPanel = "MergeRewardsPanel";
    static constexpr const char* ActivityRewardPanel = "ActivityRewardPanel";
    static constexpr const char* DrawnSkinPreviewPanel = "DrawnSkinPreviewPanel";
    static constexpr const char* TaskGuidePanel = "TaskGuidePanel";
    // Differs from ABLoadPop only in its ending; the two texts name two panels.
    static constexpr const char* ABLoadPanel = "ABLoadPanel";
    static constexpr const char* PreviewSkinPanel = "PreviewSkinPanel";
    static constexpr const char* SkinChangePanel = "SkinChangePanel";
    static constexpr const char* PostNoticePanel = "PostNoticePanel";
    // A whole path with folder and extension, where the names above are bare. If the folder moves,
    // every path that begins with it has to change, here and among the grid pieces below.
    static constexpr const char* LotteryRewardPanel = "Assets/AB/F0011/Prefab/LotteryRewardPanel.prefab";
    static constexpr const char* LotteryPanel = "Assets/AB/F0011/Prefab/LotteryPanel.prefab";
    static constexpr const char* HomeTownBagPanel = "Assets/AB/F0011/Prefab/HomeTownBagPanel.prefab";
    static constexpr const char* HomeTownMissionUIPanel = "Assets/AB/F0011/Prefab/HomeTownMissionUIPanel.prefab";
    static constexpr const char* LotteryDetailPanel = "Assets/AB/F0011/Prefab/LotteryDetailPanel.prefab";
    static constexpr const char* LotteryPointsPop = "Assets/AB/F0011/Prefab/LotteryPointsPop.prefab";
    static constexpr const char* LotteryPointsLimitPop = "Assets/AB/F0011/Prefab/LotteryPointsLimitPop.prefab";
    static constexpr const char* PetBagPanel = "PetBagPanel";
    static constexpr const char* OpenGiftPanel_Ocean = "OpenGiftPanel_Ocean";
    // The text says Switch where the member says Exchange.
    static constexpr const char* PartnerExchangePanel = "PartnerSwitchPanel";
    static constexpr const char* FishTreasurePanel = "FishTreasurePanel";
    static constexpr const char* FishMaxPanel = "FishMaxPanel";
    static constexpr const char* BagDrawnPanelName = "BagDrawnPanel";
    // The text says Recharge, while the next member, TotalConsumeUIPanel, repeats its own name.
    static constexpr const char* TotalPayUIPanel = "RechargeUIPanel";
    static constexpr const char* TotalConsumeUIPanel = "TotalConsumeUIPanel";
    static constexpr const char* BattlePassUIPanel_Server = "BattlePassUI_Server";

    // ---- sprites, animations, parts of screens ----

    static constexpr const char* Energy_SpriteName = "Energy";
    // The letters of "bule" are part of the key. Respelling them here alone would ask for a
    // different sprite.
    static constexpr const char* Energy_SpriteName_Activity = "Energy_bule";
    static constexpr const char* RaceIcon_Main = "raceIcon_Main";
    static constexpr const char* RaceIcon_Activity = "raceIcon_Activity";
    static constexpr const char* HintTipKey = "Dialogs/Shop_Tip";
    static constexpr const char* Idle_AnimationName = "idle";
    static constexpr const char* Show1_AnimationName = "show1";
    static constexpr const char* Show2_AnimationName = "show2";
    static constexpr const char* HASKEditirUIName = "EditorHUD";
    static constexpr const char* IsoGridEditorPrefabName = "Assets/AB/F0011/Prefab/UIBasePrefab/IsoGridEditor.prefab";
    // Board directions are turned against the screen: up points north-west, right north-east, down
    // south-east and left south-west. Swapping two of these paths would make an arrow point away
    // from its move.
    static constexpr const char* MoveUpArrowSpriteName = "Assets/AB/F0011/Prefab/UIBasePrefab/MoveArrowNW.prefab";
    static constexpr const char* MoveRightArrowSpriteName = "Assets/AB/F0011/Prefab/UIBasePrefab/MoveArrowNE.prefab";
    static constexpr const char* MoveDownArrowSpriteName = "Assets/AB/F0011/Prefab/UIBasePrefab/MoveArrowSE.prefab";
    static constexpr const char* MoveLeftArrowSpriteName = "Assets/AB/F0011/Prefab/UIBasePrefab/MoveArrowSW.prefab";
    // Floor, left wall and right wall each have a normal piece and a red one, six paths in all. A
    // new surface needs both colours.
    static constexpr const char* NormalShadowGrid1X1 = "Assets/AB/F0011/Prefab/UIBasePrefab/NormalShadowGrid1X1.prefab";
    static constexpr const char* LeftWallShadowGrid1X1 =
        "Assets/AB/F0011/Prefab/UIBasePrefab/LeftWallShadowGrid1X1.prefab";
    static constexpr const char* RightWallShadowGrid1X1 =
        "Assets/AB/F0011/Prefab/UIBasePrefab/RightWallShadowGrid1X1.prefab";
    // Written with a small x in 1x1, unlike the other five pieces, so the path can't be made by
    // putting Red into the normal one.
    static constexpr const char* RedShadowGrid1X1 = "Assets/AB/F0011/Prefab/UIBasePrefab/RedShadowGrid1x1.prefab";
    static constexpr const char* LeftWallRedShadowGrid1X1 =
        "Assets/AB/F0011/Prefab/UIBasePrefab/LeftWallRedShadowGrid1X1.prefab";
    static constexpr const char* RightWallRedShadowGrid1X1 =
        "Assets/AB/F0011/Prefab/UIBasePrefab/RightWallRedShadowGrid1X1.prefab";
    static constexpr const char* CashSprite = "CashGift_1";
    static constexpr const char* CoinSprite = "Coin_4";
    // The texts begin with Ticket, the members with Tick, and _Limit stands for _Activity; only
    // Cash and Coin keep their endings.
    static constexpr const char* TickSprite_Limit = "Ticket_Activity";
    static constexpr const char* TickSprite_Cash = "Ticket_Cash";
    static constexpr const char* TickSprite_Coin = "Ticket_Coin";
    static constexpr const char* MagicPass_Exp = "MagicPassExp";

    // The nickname of the last login; shown while the player has chosen no name.
    static inline std::string TempUserName;
};
