// Where buildings, gifts and excavation will join once they are built. Who builds one takes its line from here.
#include "game/behaviours/loot/PendingOutputs.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/interaction/TapPopups.h"
#include "game/progression/GuideManager.h"
#include "game/ui/dialogs/TipsManager.h"

UNBUILT_LOADER("build menu", "BuildMenu_ItemDefinition.Init_LoadDefinitions");
UNBUILT_LOADER("eggs, nests, chests", "EggNestChestMap.Load");
UNBUILT_LOADER("excavation", "ExcavateManager.LoadData");
UNBUILT_LOADER("gifts", "GiftDefinitionManager.Init, ShopSaveManager.CheckRefresh");
UNBUILT_LOADER("floating seeds", "FloatingSeedManager.Init");

UNBUILT_SHARE(LevelEntered, LevelTurn::FourPieces, "CheckCompondFourBuildState");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::BuildInfo, "GetBuildInfo");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::FourPieces, "CheckAndShowBuindFourInfo");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::CarStars, "ShowResourcesCarStar");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::BuildingStars, "ShowResourcesBuildStar");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::OpenSites, "AddUnlockBuild");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::FinishedSites, "RemoveUnlockBuild");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::Repairs, "CheckWorkerFix");
UNBUILT_SHARE(ObjectLives, AnyTurn, "CheckSingleCompondFourBuild for what was healed");
UNBUILT_SHARE(Merged, MergeTurn::Copies, "TvProgressionDupeController.TryMakeCaseFor, for bonuses and the result");
UNBUILT_SHARE(Merged, MergeTurn::PushBalls, "PushManager.PushBalloon");

UNBUILT_POPUP(
    Repairs, [](DrawnObject& object) { return !object.Definition->BulidInfoSaveID.empty(); }, "repairs of buildings");
UNBUILT_POPUP(
    Ruins,
    [](DrawnObject& object) {
        return object.HasCategory(CategoryID::FactoryBreak) && !object.m_IsClickStartTap && object.m_tapsLeft == 0;
    },
    "removing ruins");
static const bool excavates = TapPopups::Join(
    PopupTurn::Excavation,
    [](DrawnObject& object) { return object.HasCategory(CategoryID::ExcavateResource) && object.m_tapsLeft == 0; },
    [](DrawnObject&) {
        if (!GuideManager::TakesClick()) UNBUILT("excavation");
    });
UNBUILT_POPUP(
    Factories,
    [](DrawnObject& object) {
        return object.HasCategory(CategoryID::Factory) && object.m_tapRechargeTimeStamp &&
               object.m_tapRechargeTimeStamp->Going();
    },
    "the time that a factory still takes");
UNBUILT_POPUP(
    Gifts, [](DrawnObject& object) { return object.Definition->GiftMenuID != 0 && !PendingOutputs::CountIn(object); },
    "gift boxes");
UNBUILT_POPUP(
    SuperWorkers,
    [](DrawnObject& object) { return object.HasCategory(CategoryID::SuperWorker) && !GuideManager::TakesClick(); },
    "the time of super workers");
static const bool collects = TapPopups::Join(
    PopupTurn::Collecting,
    [](DrawnObject& object) { return object.HasCategory(CategoryID::CollectInfo) && !GuideManager::TakesClick(); },
    [](DrawnObject& object) {
        if (object.Definition->Strength == 0)
            TipsManager::ShowTipKey("EmptyCoinTip");
        else
            UNBUILT("the popup of what can be collected");
    });
UNBUILT_POPUP(
    FourPieces, [](DrawnObject& object) { return object.HasCategory(CategoryID::CompoundFour); },
    "buildings of four pieces");
UNBUILT_POPUP(
    LastPieces, [](DrawnObject& object) { return object.HasCategory(CategoryID::CompoundFourLast); },
    "buildings of four pieces");
UNBUILT_POPUP(
    PushBalls, [](DrawnObject& object) { return object.HasCategory(CategoryID::PushBall); }, "push balls");
