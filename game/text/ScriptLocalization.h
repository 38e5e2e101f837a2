// The texts that players read, in the current language.
//
//     label->SetText(ScriptLocalization::Script::Button_Okay());
//     label->SetText(ScriptLocalization::Get("Obj/Name/" + name));
#pragma once

#include <string>
#include <string_view>

#include "engine/text/Text.h"

namespace ScriptLocalization {

// The text of any term by its key; the key itself when no language table has it.
std::string Get(std::string_view term);

// The same with values for its places "{0}", "{1}"…
template <class... Values>
std::string Format(std::string_view term, const Values&... values) {
    // The term is looked up first and the values are filled in afterwards, so a translation may
    // put its places in another order: with values 3 and 5, "{0} of {1}" gives "3 of 5" and "{1}:
    // {0}" gives "5: 3". When no source has the term, its key is formatted instead and shows up as
    // the text. The result is a plain string that doesn't follow later changes of language.
    return Text::Format(Get(term), values...);
}

// A term that the game's code names. Its text is looked up anew each time.
struct Term {
    // A bare pointer lets a Term be a compile-time constant that needs no set-up when the program
    // starts. It owns nothing, so the characters must outlive the Term; the constants below use
    // string literals, which last as long as the program.
    const char* key;
    std::string operator()() const { return Get(key); }
};

namespace Dialogs {
// Makes the constant and its key from one word: TERM(OpenPath) declares OpenPath with the key
// "Dialogs/OpenPath". Renaming a constant therefore changes the key that is looked up, and players
// would read the bare key unless the tables change with it. The semicolon is part of the macro, so
// the entries below follow each other without separators. Terms whose key isn't the prefix plus
// their own name are written out after the list.
#define TERM(name) inline constexpr Term name{"Dialogs/" #name};
// clang-format off
TERM(Block_Desc) TERM(Block_Desc2) TERM(Block_Question) TERM(Block_Reporting_User_Already_Reported)
TERM(Clan_Main_UI_Search_Button) TERM(Clan_Main_UI_Search_Title) TERM(Clan_Main_UI_Visit)
TERM(Clan_Role_Message_Role_Leader) TERM(Friend_Block_Button) TERM(Friend_Social_Dragon_Desc)
TERM(Friend_Social_Dragon_Desc_Short_Daily) TERM(Friend_Unblock_Button) TERM(Friends_Connection_Error)
TERM(MergeFiveBouns) TERM(Missing_Art_Offline_Desc) TERM(Missing_Art_Title) TERM(Modal_RenameDragon_Header)
TERM(OpenPath) TERM(Report_Detail_Placeholder) TERM(SkinPast) TERM(SkinPastTip) TERM(Unblock_Desc2)
TERM(Unblock_Question) TERM(Unblock_Report_Desc)
// clang-format on
#undef TERM
                            inline constexpr Term CompleteBuildDialog{"Dialogs/CompleteBuild"};
// Written out because name and key differ: TERM would ask for "Dialogs/BuildExpFullDialog".
inline constexpr Term BuildExpFullDialog{"Dialogs/BuildExpFull"};
// The namespace here only groups constants for the code. The look-up uses the key alone, and this
// one lies under "Tips/".
inline constexpr Term ActivityNotTime{"Tips/huodong"};
// Rename the constant freely, but leave the key: it has to equal the one in the language table.
inline constexpr Term NotOpenDialog{"Dialogs/Not_open"};
// Keys are compared as whole strings, so this spelling must stay the same as in the tables. A
// single different letter makes Get return the key.
inline constexpr Term RoleNotUnlock{"Dialogs/RoleCannotLoclk"};
// Another key from outside "Dialogs/": it shares its prefix with the terms of Obj_Desc.
inline constexpr Term FishPoolLimit{"Obj/Desc/FISH_UPMAX"};
// TERM would build "Dialogs/DownLoadResTip" here, which is a different key.
inline constexpr Term DownLoadResTip{"Dialogs/Downloading"};
}  // namespace Dialogs

namespace Obj_Chain {
// The key has an "o" that the constant's name lacks. Code uses the one and the tables the other,
// so TERM can't serve here.
inline constexpr Term Durstone{"Obj/Chain/Durostone"};
}  // namespace Obj_Chain

namespace Obj_Desc {
// The same macro with another prefix: RainbowFlower_2 gets "Obj/Desc/RainbowFlower_2". It can be
// defined anew because the list in Dialogs ends with #undef; without that, a second definition
// with a different body would be an error.
#define TERM(name) inline constexpr Term name{"Obj/Desc/" #name};
// clang-format off
TERM(Event_CelestialBody_9_Root) TERM(Event_CelestialBody_Seed) TERM(Event_ChineseNY_HarvestAway_1)
TERM(Event_ChineseNY_HarvestAway_Huge) TERM(RainbowFlower_2) TERM(RainbowFlower_3) TERM(RainbowFlower_4)
TERM(RainbowFlower_5)
// clang-format on
#undef TERM
}  // namespace Obj_Desc

namespace Obj_Name {
// Singular and plural are separate terms with separate keys, such as "Obj/Name/Grimm_Tree_3" and
// "Obj/Name/Grimm_Tree_3_Plural". Nothing here picks between them by number; the caller must. A
// key put together at run time, as in Get("Obj/Name/" + name), reaches the same table entry as the
// constant of that name.
#define TERM(name) inline constexpr Term name{"Obj/Name/" #name};
// clang-format off
TERM(Dragon_RainbowDuck_4_Root) TERM(Dragon_RainbowDuck_4_Root_Plural) TERM(Dragon_RainbowDuck_Nest)
TERM(Dragon_River_0) TERM(Event_Earth_Currency_6) TERM(Event_Earth_Currency_6_Plural) TERM(Event_Earth_Currency_7)
TERM(Event_Earth_Currency_7_Plural) TERM(Grimm_Tree_3) TERM(Grimm_Tree_3_Plural) TERM(Grimm_Tree_4)
TERM(Grimm_Tree_4_Plural) TERM(Premium_1_Root)
// clang-format on
#undef TERM
}  // namespace Obj_Name

namespace Script {
// Button_Okay gets "Script/Button_Okay". Some callers pass such a key to Get as a string instead:
// ProfanityCheck asks for "Script/Dialog_ProfaneName_Body", the term that Dialog_ProfaneName_Body
// names here. The compiler checks the constants but not those strings, so search for both before
// changing a key. A name may stand in this list once; a second entry would define the constant
// twice. Texts with places such as "{0}" go through Format with the constant's key, since calling
// a Term takes no values.
#define TERM(name) inline constexpr Term name{"Script/" #name};
// clang-format off
TERM(ActionText_Build) TERM(ActionText_Destroy) TERM(ActionText_Harvest) TERM(Activate) TERM(BonusVault)
TERM(Button_Awesome) TERM(Button_Cancel) TERM(Button_Disable) TERM(Button_EmailDev) TERM(Button_Enable)
TERM(Button_GotIt) TERM(Button_Hail) TERM(Button_HideThis) TERM(Button_Merge) TERM(Button_NoThanks) TERM(Button_Okay)
TERM(Button_OkayExclaim) TERM(Button_Reset) TERM(Button_ResetTutorial) TERM(Button_ResetTutorialQuestion)
TERM(Button_Right) TERM(Button_Sell) TERM(Button_Sweet) TERM(Button_Trash) TERM(Button_WatchForEgg)
TERM(CampActionsLabel) TERM(Celebration_CampUnlocked_Header) TERM(Celebration_MirenUnlocked_Bullets)
TERM(Celebration_MirenUnlocked_Header) TERM(Celebration_QuestsUnlocked_Bullets)
TERM(Celebration_QuestsUnlocked_Header) TERM(Celebration_RewardsUnlocked_Bullets)
TERM(Celebration_RewardsUnlocked_Header) TERM(Challenge_PlayChallenge) TERM(Challenge_Start_Go)
TERM(Challenge_Start_Goal) TERM(Challenge_Start_Make) TERM(Chest_Full) TERM(Chest_Guaranteed) TERM(Chest_Room_Collect)
TERM(Cloud_Modal_CannotConnectGeneric_Body) TERM(Cloud_Modal_CannotConnectGeneric_Header) TERM(CoinStorage)
TERM(ComboBonus) TERM(ComingSoon) TERM(Competition_Dec_2017_Tier_Bronze) TERM(Competition_Dec_2017_Tier_Diamond)
TERM(Competition_Dec_2017_Tier_Gold) TERM(Competition_Dec_2017_Tier_Platinum) TERM(Competition_Dec_2017_Tier_Silver)
TERM(ContentsPerished) TERM(Daily_Quest_Complete) TERM(Days) TERM(Dialog_BoughtGems_Body)
TERM(Dialog_CampButtonFail_Body) TERM(Dialog_CampButtonFail_Title) TERM(Dialog_CannotSpendGemsChild_Body)
TERM(Dialog_CannotSpendGemsChild_Title) TERM(Dialog_CollectDailyGems_Body) TERM(Dialog_ConfirmMerge_Body)
TERM(Dialog_ConfirmPurchase_Body) TERM(Dialog_ConfirmPurchase_Header) TERM(Dialog_ConfirmUnlock_Body)
TERM(Dialog_DailyGems_Confirm_Body) TERM(Dialog_DisableNoPurchaseMode_Body) TERM(Dialog_DisableNoPurchaseMode_Title)
TERM(Dialog_DragonPowerInfo_Body) TERM(Dialog_EmailTheDev_Body) TERM(Dialog_EmailTheDev_Title)
TERM(Dialog_EnableNoPurchaseMode_Body) TERM(Dialog_EnableNoPurchaseMode_Title) TERM(Dialog_Energy_Full)
TERM(Dialog_LevelInfo_DragonPower_None) TERM(Dialog_LevelInfo_DragonPower_TallyA)
TERM(Dialog_LevelInfo_DragonPower_TallyB) TERM(Dialog_LevelInfo_FastestTime_None)
TERM(Dialog_LevelInfo_FastestTime_Tally) TERM(Dialog_LevelInfo_FastestTime_Title)
TERM(Dialog_LevelInfo_HealedLand_None) TERM(Dialog_LevelInfo_HealedLand_Tally) TERM(Dialog_LevelInfo_HealedLand_Title)
TERM(Dialog_LevelInfo_HomeScore_None) TERM(Dialog_LevelInfo_HomeScore_Tally) TERM(Dialog_LevelInfo_HomeScore_Title)
TERM(Dialog_LevelInfo_Points_None) TERM(Dialog_LevelInfo_Points_Tally) TERM(Dialog_LevelInfo_Points_Title)
TERM(Dialog_LevelLootInfo_Body) TERM(Dialog_LevelStarsEarned_Body) TERM(Dialog_LevelStarsEarned_Title)
TERM(Dialog_LevelUpdated_Body) TERM(Dialog_LevelUpdated_Title) TERM(Dialog_MultiWinReward_Body_Plural)
TERM(Dialog_MultiWinReward_Body_Singular) TERM(Dialog_MultiWinReward_Progress) TERM(Dialog_NoBuilders_Body)
TERM(Dialog_NoBuilders_Title) TERM(Dialog_NoPurchaseMode_Directions_Disable)
TERM(Dialog_NoPurchaseMode_Directions_Enable) TERM(Dialog_NotEnoughGems_Body) TERM(Dialog_NotEnoughGems_Title)
TERM(Dialog_NotEnoughSpace_Body) TERM(Dialog_NotEnoughSpace_Title) TERM(Dialog_PreRate_Body) TERM(Dialog_PreRate_Lots)
TERM(Dialog_PreRate_Meh) TERM(Dialog_PreRate_Title) TERM(Dialog_ProfaneName_Body) TERM(Dialog_ProfaneName_Header)
TERM(Dialog_Purcahse_Unavailable_Body) TERM(Dialog_Purchase_Incomplete_Title)
TERM(Dialog_PurchaseFail_NoPurchaseMode_Body) TERM(Dialog_PurchaseFail_NoPurchaseMode_Title)
TERM(Dialog_PurchasesRestored_Body) TERM(Dialog_PurchasesRestored_Header) TERM(Dialog_PurchasesRestoreFailed_Body)
TERM(Dialog_PurchasesRestoreFailed_Header) TERM(Dialog_Rate_Success_Body) TERM(Dialog_Rate_Success_Title)
TERM(Dialog_ResetLevel_Body) TERM(Dialog_ResetLevel_Title) TERM(Dialog_ResetTutorial_Body)
TERM(Dialog_ResetTutorialSuccess_Body) TERM(Dialog_RestorePurchases_Body) TERM(Dialog_RestorePurchases_ConfirmButton)
TERM(Dialog_RestorePurchases_Header) TERM(Dialog_SellConfirm_Body) TERM(Dialog_SellConfirm_Title)
TERM(Dialog_SendFeedback_Body) TERM(Dialog_SendFeedback_Title) TERM(Dialog_SpeedUpConstruction_Body)
TERM(Dialog_SpeedUpConstruction_Title) TERM(Dialog_TrashConfirm_Body) TERM(Dialog_TrashConfirm_Title)
TERM(Dialog_WakeAll_Body) TERM(Dialog_WakeAll_Title) TERM(Dialog_WatchAdConfirm_Body)
TERM(Dialog_WatchAdConfirm_Title) TERM(DialogCannotSellLast_Body) TERM(DialogCannotSellLast_Title) TERM(Discount_Off)
TERM(Discovery_YouDiscovered) TERM(Dragon_ActionsLeft_Counted) TERM(Dragon_ActionsLeft_Unlimited)
TERM(DragonBook_Discoveries) TERM(DragonPower) TERM(DragonType_Builder) TERM(DragonType_Defender)
TERM(DragonType_Harvester) TERM(DragonType_Trophy) TERM(DragonType_Worker) TERM(DragonType_Zoomer) TERM(Egg)
TERM(EggBank_HUD_Full) TERM(EggBank_HUD_Ready) TERM(EggBank_Modal_MysteryBody_A) TERM(EggBank_Modal_MysteryBody_B)
TERM(Event_Camp_Side_Button_Before) TERM(Event_Camp_Side_Button_During) TERM(Event_Camp_Side_Button_Offline)
TERM(Event_Event_Over_Popup_Desc) TERM(Event_HowTo_Grind) TERM(Event_HowTo_Merge5) TERM(Event_Offline_Popup_Desc)
TERM(Event_Popup_Requirements_Not_Met) TERM(Event_Reward_Description) TERM(Event_Reward_Title) TERM(Event_Title)
TERM(Expired) TERM(FirstDragon_Header) TERM(FloatingText_BuildSite) TERM(FoundItem) TERM(FreeExclamation)
TERM(Friend_Social_Dragon_Obtained) TERM(Friend_Social_Dragon_Title) TERM(GameLevel_Plural) TERM(GameLevel_Singular)
TERM(GemCredit_Body) TERM(GemCredit_Friends_Body) TERM(GemCredit_Header) TERM(GetTime_HowMuch)
TERM(GetTime_HowMuch_JustMinute) TERM(GetTime_HowMuch_JustMinutes) TERM(GetTime_HowMuch_MinutesSeconds)
TERM(Goal_ActionTitle) TERM(Goal_CreationTitle) TERM(Goal_DoesNotWork) TERM(Goal_FlourishTitle) TERM(Goal_QuestTitle)
TERM(HealingLandLabel) TERM(HeroItem) TERM(Info_BonusEnergy) TERM(Info_NeedMoreSpace) TERM(Info_NoDragonsAvailable)
TERM(Info_NotEnoughSpace) TERM(Info_ObjectDiscovered) TERM(Info_ReturningToCamp) TERM(Info_TooTired) TERM(KeepOff)
TERM(KeepOn) TERM(Label_Metrics) TERM(Level_MultiWinRewardGotten_Body) TERM(Level_MultiWinRewardGotten_Title)
TERM(Level_OrbRewardsLable) TERM(Level_Play) TERM(Level_Wins) TERM(LifeLabel) TERM(Load_EnteringCamp)
TERM(Load_EnteringLevel) TERM(Load_FlyingToWorldMap) TERM(Login_Bonus_Current_Day) TERM(Login_Bonus_Day)
TERM(LootDropRates_General_Body1) TERM(LootDropRates_General_Body2) TERM(LootDropRates_GuaranteedReward)
TERM(LootDropRates_SharedMysteryItemBody) TERM(LootDropRates_TapCount) TERM(MadeT2Nest) TERM(MergeN)
TERM(NoDragonsToSummon) TERM(NoPurchaseMode_CurrentSetting) TERM(NoPurchaseMode_Disable) TERM(NoPurchaseMode_Enable)
TERM(NoPurchaseMode_IncorrectCode) TERM(Notifications_1Day_NoPlay) TERM(Notifications_7Days_NoPlay)
TERM(Notifications_Ask_Confirmed_Body) TERM(Notifications_Ask_Confirmed_Header) TERM(Notifications_Ask_Denied_Body)
TERM(Notifications_Ask_Denied_Header) TERM(Notifications_AskPermission_Body_1)
TERM(Notifications_AskPermission_Body_2) TERM(Notifications_AskPermission_ButtonNo)
TERM(Notifications_AskPermission_ButtonYes) TERM(Notifications_AskPermission_Header) TERM(Notifications_Dragons_Awake)
TERM(Notifications_Energy_Full) TERM(Number_0) TERM(Number_1) TERM(Number_2) TERM(Number_3) TERM(Number_4)
TERM(Number_5) TERM(Number_6) TERM(Number_7) TERM(Number_8) TERM(Number_9) TERM(ObjectLevelLabel)
TERM(ObjectLevelLabel_WithNumber) TERM(ObjectLevelLabel_WithNumber_Short) TERM(Off) TERM(OffCaps) TERM(On)
TERM(OnCaps) TERM(Paused) TERM(Pre_Event_Popup_Requirements) TERM(PremiumLand_Description)
TERM(PremiumLand_Description_Locked) TERM(ProgressionDupe_TimerLabel) TERM(Rarity_Epic) TERM(Rarity_Rare)
TERM(Rarity_Uncommon) TERM(Report_Desc) TERM(Rewarded_Woke_Up_N_Dragons) TERM(RV_VideoRewards) TERM(RV_VideoWatch)
TERM(RV_Wake_GetDialog_Body_2) TERM(Selection_Nothing) TERM(Setting_Changed) TERM(Setting_Data_NowOff_Part1)
TERM(Setting_Data_NowOff_Part2) TERM(Setting_Data_NowOn_Part1) TERM(Setting_Data_NowOn_Part2) TERM(Setting_DataBody)
TERM(Setting_YourCurrent) TERM(Sleeping) TERM(Smart_Timed_Shop_Quantity_Left) TERM(StoneStorage)
TERM(String_Not_Valid) TERM(SuccessExclamation) TERM(SummonedFromCamp) TERM(TapToSetName) TERM(TapToUnlock)
TERM(Thanksgiving_End_of_Event_Offer1) TERM(Thanksgiving_End_of_Event_Offer2_Confirm_Exit)
TERM(Thanksgiving_End_of_Event_Offer2_Title) TERM(Thanksgiving_End_of_Event_Title) TERM(Time_Abbreviation_Days)
TERM(Time_Abbreviation_Hours) TERM(Time_Abbreviation_Minutes) TERM(Time_Abbreviation_Seconds) TERM(Time_Day_Plural)
TERM(Time_Hour_Plural) TERM(Time_Hour_Unit) TERM(Time_Minute_Plural) TERM(Time_Minute_Unit) TERM(Time_Second_Plural)
TERM(Time_Second_Unit) TERM(ToSaveMiren) TERM(TotalDragonPower) TERM(ToUnlockCamp) TERM(ToUnlockCampV2)
TERM(ToUnlockLevelQuests) TERM(ToUnlockRewards) TERM(TurnOff) TERM(TurnOn) TERM(Twitter_Dialog_Body)
TERM(Twitter_Dialog_Button) TERM(UnlockAsk) TERM(ValueMultiple) TERM(Victory_Chest_Misc_5)
// clang-format on
#undef TERM
                                                                                                                                                                                                                                                                            inline constexpr Term
    Daily_Quest__Giver_UI_TimeLeft{"Script/Daily_Quest _Giver_UI_TimeLeft"};
// The key has a blank after "Daily_Quest", which a C++ name can't contain, so the constant has an
// underscore in its place and the key is written out. The blank matters: reading a table trims a
// key at its ends but keeps blanks inside, so the look-up must have it too.
inline constexpr Term Daily_Quest__Giver_UI_YourHelp{"Script/Daily_Quest _Giver_UI_YourHelp"};
// Here too a blank inside the key rules out TERM; Time_Limit would ask for "Script/Time_Limit".
inline constexpr Term Time_Limit{"Script/Time Limit"};
// The key has no group before it, though the constant stands among the Script terms. A table line
// keyed "Default/EmptyCoinTip" would also answer to it, because that prefix is removed when the
// table is read.
inline constexpr Term EmptyCoinTip{"EmptyCoinTip"};
}  // namespace Script

}  // namespace ScriptLocalization
