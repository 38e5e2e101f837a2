/*
 * Ties taps on board objects to the popups over them, and runs those popups. Each registration
 * pairs a test with an opener; for repairs, digs and ruins the opener goes to the speed-up when
 * the work is running, otherwise to an in-world popup that knows the tapped object as `about`.
 * Fill writes times and prices from the object's present state, and the click methods look at that
 * state again before they charge for anything. Digs and ruins begin through the same BeginRound,
 * which checks, takes the price and starts the work in that order.
 */
#include "features/buildings/WorkPops.h"

#include "engine/ui/Slider.h"
#include "features/buildings/BuildingParts.h"
#include "features/buildings/Component_FixBuild.h"
#include "features/buildings/Component_RemoveFactory.h"
#include "features/buildings/ExcavateManager.h"
#include "features/buildings/HousePanels.h"
#include "features/buildings/SpeedUpPop.h"
#include "features/gifts/GiftDefinitionManager.h"
#include "features/guides/GuideManager.h"
#include "features/levels/LevelExpManager.h"
#include "features/shops/menu/Component_Ui_BuildMenu.h"
#include "game/assets/AudioManager.h"
#include "game/core/Deeds.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/objects/touch/TapPopups.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(Ui_Componet_BuildInfo, ClickStart, ClickUseEnergyStart, ClickUseSuperWorker)
DESCRIBE(Ui_Component_ExcavateInfo, ClickStart)
DESCRIBE(Ui_Component_RemoveFactory, ClickStart)
DESCRIBE(Ui_Component_SuperWorkerTimeInfo)
DESCRIBE(Ui_Component_Collect, ClickStart)
DESCRIBE(Ui_Component_FactoryLeftTime, ClickFast)

// ---- which tap opens which ----

static const bool repairs = TapPopups::Join(
    PopupTurn::Repairs, [](DrawnObject& object) { return object.Get<Component_FixBuild>() != nullptr; },
    [](DrawnObject& object) {
        // The test before this opener has found the component, so it can be dereferenced
        // unchecked.
        auto& repair = *object.Get<Component_FixBuild>();
        if (repair.IsStart())
            repair.Event_SpeedUpClicked();
        else
            InWorldPop::Show("Ui_InWorld_BuildInfo", object);
    });

// The order of the questions decides: a running dig goes to its speed-up even on a house that is
// resting, and a resting house gets the level panel instead of a new round. Only what is neither
// running nor resting can begin.
static void OpenDig(DrawnObject& object) {
    auto& dig = *object.Get<Component_RemoveFactory>();
    auto* house = object.Get<BuildingStars>();
    if (dig.IsRunning())
        dig.Event_SpeedUpClicked();
    else if (house && house->IsResting())
        BuildingLevelUpPanel::Open(object);
    else
        InWorldPop::Show("Ui_InWorld_ExcavateInfo", object);
}
// An object with taps left is turned down here, so digging is offered only once m_tapsLeft has
// come down to 0.
static bool CanDig(DrawnObject& object, CategoryID category) {
    return object.HasCategory(category) && object.m_tapsLeft == 0 && object.Get<Component_RemoveFactory>();
}
static const bool ruins = TapPopups::Join(
    PopupTurn::Ruins, [](DrawnObject& object) { return CanDig(object, CategoryID::FactoryBreak); },
    [](DrawnObject& object) {
        auto& dig = *object.Get<Component_RemoveFactory>();
        if (dig.IsRunning())
            dig.Event_SpeedUpClicked();
        else
            InWorldPop::Show("Ui_InWorld_RemoveFactory", object);
    });
static const bool digs = TapPopups::Join(
    PopupTurn::Excavation, [](DrawnObject& object) { return CanDig(object, CategoryID::ExcavateResource); },
    [](DrawnObject& object) {
        // The guide is asked in the opener and not in the test. While it takes the click the entry
        // still matches, and simply opens nothing.
        if (!GuideManager::TakesClick()) OpenDig(object);
    });

// What several taps empty gives all it has before it tells the time.
static const bool factories = TapPopups::Join(
    PopupTurn::Factories,
    [](DrawnObject& object) {
        // The deadline may be unset, so it is tested before Going() is asked of it.
        return object.HasCategory(CategoryID::Factory) && !object.HasTapsAvailable() && object.m_tapRechargeTimeStamp &&
               object.m_tapRechargeTimeStamp->Going();
    },
    [](DrawnObject& object) { InWorldPop::Show("Ui_InWorld_FactoryLeftTime", object); });
// Here the guide is part of the test, so while it takes the click this entry does not match at
// all.
static const bool superWorkers = TapPopups::Join(
    PopupTurn::SuperWorkers,
    [](DrawnObject& object) { return object.Get<SuperWorker>() && !GuideManager::TakesClick(); },
    [](DrawnObject& object) { InWorldPop::Show("Ui_InWorld_SuperWorkeTime", object, 0.5f); });
static const bool collects = TapPopups::Join(
    PopupTurn::Collecting,
    [](DrawnObject& object) { return object.HasCategory(CategoryID::CollectInfo) && !GuideManager::TakesClick(); },
    [](DrawnObject& object) {
        // With no strength the popup would offer "+0", so a tip is told in its place.
        if (object.Definition->Strength == 0)
            TipsManager::ShowTipKey("EmptyCoinTip");
        else
            InWorldPop::Show("Ui_InWorld_Collect", object);
    });

// ---- repairs ----

Component_FixBuild& Ui_Componet_BuildInfo::Repair() const { return *Ref(about->Get<Component_FixBuild>()); }

// At home a worker does the repair, elsewhere energy pays for it. The super worker's part appears
// only at home with no worker free; the back then grows from 460 to 650, and "Top" is shifted by
// the same 190 to make room.
void Ui_Componet_BuildInfo::Fill() {
    Parts nodes = Nodes();
    bool isHome = Game::InAHomeArea();
    const BuildMenu_ItemDefinition* row = Repair().BuildInfo();
    nodes.Text("Top/Time", ExtensionUtils::ParseTimer(Repair().BuildSeconds()));
    nodes.Shown("Top/Worker", isHome);
    bool canHurry = isHome && !WorkerManager::HaveAvailabelWorker();
    nodes.Shown("SuperWorker", canHurry);
    nodes.Get<Widget>("Back").SetHeight(canHurry ? 650 : 460);
    nodes["Top"].SetLocalPosition({0, canHurry ? 190.0f : 0, 0});
    nodes.Shown("Energy", !isHome);
    // BuildInfo can give no row, and without one there is no cost to ask for.
    if (!isHome && row) nodes.Get<PriceTag>("Energy").Show({CurrencyID::Energy, row->GetCurrentCost()});
}

// The shop offers one more, or says that all are busy.
static void SayNoWorker() { PriceTag::Missing(CurrencyID::Worker); }

// UseWorker both checks and charges, so it must succeed before StartBuild. If nobody is free, the
// popup stays open behind the message. StartBuild is told true here, where a worker was taken, and
// false where energy was paid.
void Ui_Componet_BuildInfo::ClickStart() {
    Component_FixBuild& repair = Repair();
    if (repair.IsStart()) return Hide();
    if (!WorkerManager::UseWorker(about->Definition)) return SayNoWorker();
    repair.StartBuild(true);
    Hide();
}

void Ui_Componet_BuildInfo::ClickUseEnergyStart() {
    Component_FixBuild& repair = Repair();
    const BuildMenu_ItemDefinition* row = repair.BuildInfo();
    // Pay stands last because it takes the energy: a missing row or a repair already begun ends
    // the test before anything is spent.
    if (row && !repair.IsStart() && PriceTag::Pay({CurrencyID::Energy, row->GetCurrentCost()}))
        repair.StartBuild(false);
    Hide();
}

// Sends the living super worker with the largest superWorkerTime. Of equals the first is kept:
// with 300, 900 and 900 the second one goes. If there is none, a tip is told and the popup stays.
void Ui_Componet_BuildInfo::ClickUseSuperWorker() {
    const auto& all = DrawnObject::ObjectsOf(CategoryID::SuperWorker);
    DrawnObject* best = nullptr;
    for (DrawnObject* each : all)
        if (auto* worker = each->Get<SuperWorker>(); worker && !each->Dead())
            if (!best || worker->superWorkerTime > best->Get<SuperWorker>()->superWorkerTime) best = each;
    if (!best) return TipsManager::ShowTipKey("Dialogs/NoSuperWorker");
    WorkerManager::SendSuperWorker(*best, *about);
    Hide();
}

// ---- digs ----

void Ui_Component_ExcavateInfo::Fill() {
    const ExcavateData* row = ExcavateManager::Of(*about);
    if (!row) return Hide();
    Parts nodes = Nodes();
    bool isHouse = row->IsEndless();
    // An endless dig is priced and timed as round 0 however often it has run. Otherwise
    // m_AllTapNum counts the rounds behind it: with 5 in all and 2 done, "3/5" is shown.
    int round = isHouse ? 0 : about->m_AllTapNum, left = row->ExcavateCount - round;
    nodes.Term("Title", isHouse ? "Dialogs/Build_Produce" : "Dialogs/Build_Remove");
    nodes.Text("Time", ExtensionUtils::ParseTimer(ExcavateData::Of(row->UseTime, round)));
    nodes.Shown("Rounds", !isHouse && row->ExcavateCount > 1);
    nodes.Text("Rounds", fmt::format("{}/{}", left, row->ExcavateCount));
    nodes.Shown("Worker", row->IsUseWorker);
    nodes.Get<PriceTag>("Start").Show({CurrencyID::Energy, ExcavateData::Of(row->UseEnergy, round)});

    // The row's own list of pictures comes first; only when it is empty are the reward names of
    // the object's present gift data used.
    std::vector<std::string> outputs = row->ResourcesBuildUI;
    if (outputs.empty())
        outputs = GiftDefinitionManager::Instance()
                      ->GetGiftData(ExcavateManager::GetExcavateID(*about, about->m_AllTapNum), *about->Definition)
                      .rewardObjectName;
    // There are three places. Two outputs fill Output1 and Output2 and hide Output3; a fourth
    // output would not be shown.
    for (size_t slot = 0; slot < 3; ++slot) {
        std::string node = fmt::format("Output{}", slot + 1);
        nodes.Shown(node, slot < outputs.size());
        if (slot < outputs.size()) ExtensionUtils::SetSprite(nodes.Get<Sprite>(node), outputs[slot]);
    }
}

// An endless dig tells only Produce. The others tell Dig for each round, and DigOut before it when
// the last one begins: rounds count from 0, so with 5 of them that is the one begun at m_AllTapNum
// 4.
static void TellDig(DrawnObject& object, const ExcavateData& row) {
    const MatchObjectDefinition* kind = object.Definition;
    if (row.IsEndless()) return Deeds::Tell({.id = DeedID::Produce, .kind = kind, .object = &object.Object()});
    if (object.m_AllTapNum == row.ExcavateCount - 1) Deeds::Tell({.id = DeedID::DigOut, .kind = kind});
    Deeds::Tell({.id = DeedID::Dig, .kind = kind, .object = &object.Object()});
}

// Whether the round has begun. What is missing is told, and the popup stays.
static bool BeginRound(DrawnObject& object, const ExcavateData& row, const char* sound) {
    // The worker is looked for before the energy is taken, so that a player without one doesn't
    // pay for a round that can't begin.
    if (row.IsUseWorker && !WorkerManager::HaveAvailabelWorker()) {
        SayNoWorker();
        return false;
    }
    int round = row.IsEndless() ? 0 : object.m_AllTapNum;
    if (!PriceTag::Pay({CurrencyID::Energy, ExcavateData::Of(row.UseEnergy, round)})) return false;
    AudioManager::Instance()->PlayAt1(sound, object.Object());
    // This call doesn't check that anybody is free; the test at the top of the function has done
    // so. It comes after the payment, so a failed payment sends nobody out.
    if (row.IsUseWorker) WorkerManager::UseWorkerImmediately(object.Definition);
    object.Get<Component_RemoveFactory>()->StartRemove(row.IsUseWorker);
    return true;
}

void Ui_Component_ExcavateInfo::ClickStart() {
    auto* dig = about->Get<Component_RemoveFactory>();
    const ExcavateData* row = ExcavateManager::Of(*about);
    // The dig may have begun, or lost its data, while the popup was open. It then closes without
    // charging a second time.
    if (!row || !dig || dig->IsRunning()) return Hide();
    if (!BeginRound(*about, *row, "SFX_Excavate")) return;
    TellDig(*about, *row);
    auto* car = about->Get<ResourcesCar>();
    auto* house = about->Get<BuildingStars>();
    // Stars count from 1 and the index passed on from 0, so a house with buildStar 3 gives 2. A
    // car's stars go before a house's, and an object with neither uses its finished rounds.
    LevelExpManager::AddExcavateBattleExp(about->Definition->PrefabName,
                                          car     ? car->resourcesCarStar - 1
                                          : house ? house->buildStar - 1
                                                  : about->m_AllTapNum,
                                          about->m_root);
    Hide();
}

// Without a row there is neither time nor price to show, so the failure is logged with the
// prefab's name and the popup closes.
void Ui_Component_RemoveFactory::Fill() {
    const ExcavateData* row = ExcavateManager::Of(*about);
    if (!row) {
        DebugTool::LogError("获取挖掘数据失败：{}", about->Definition->PrefabName);
        return Hide();
    }
    Nodes().Text("Time", ExtensionUtils::ParseTimer(ExcavateData::Of(row->UseTime, about->m_AllTapNum)));
    Nodes().Get<PriceTag>("Start").Show({CurrencyID::Energy, ExcavateData::Of(row->UseEnergy, about->m_AllTapNum)});
}

// Begins like a dig, with the same checks and the same payment, but tells no Dig deed and passes 0
// for the experience whatever the round.
void Ui_Component_RemoveFactory::ClickStart() {
    auto* dig = about->Get<Component_RemoveFactory>();
    const ExcavateData* row = ExcavateManager::Of(*about);
    if (!row || !dig || dig->IsRunning()) return Hide();
    if (!BeginRound(*about, *row, "SFX_RemoveFactory")) return;
    LevelExpManager::AddExcavateBattleExp(about->Definition->PrefabName, 0, about->m_root);
    Hide();
}

// ---- times and worth ----

void Ui_Component_SuperWorkerTimeInfo::Fill() {
    int left = about->Get<SuperWorker>()->superWorkerTime;
    Nodes().Text("Time", ExtensionUtils::ParseTimer(left));
    // The cast keeps the fraction: half of fullTime sets the bar to 0.5.
    Nodes().Get<Slider>("Bar").SetValue(float(left) / SuperWorker::fullTime);
}

void Ui_Component_Collect::Fill() {
    struct Icon {
        CategoryID category;
        const char* kind;
    };
    static constexpr Icon icons[] = {{CategoryID::Coins, "Magic_Coin_2_Root"},
                                     {CategoryID::Winnower, "Winnower_Root_1"},
                                     {CategoryID::Dollars, "Premium_1_Root"}};
    // The first category that fits wins, so something that is both Coins and Dollars shows the
    // coin. If none fits, the icon is left as it is.
    for (const auto& [category, kind] : icons)
        if (about->HasCategory(category)) {
            ExtensionUtils::SetSprite(Nodes().Get<Sprite>("Icon"), kind);
            break;
        }
    Nodes().Text("Count", fmt::format("+{}", int(about->Definition->Strength)));
}
// The object is held in a local before Hide, so the tap that follows doesn't depend on the popup's
// own member.
void Ui_Component_Collect::ClickStart() {
    Ref<DrawnObject> taken = about;
    Hide();
    taken->TriggerTapBehavior();
}

// With 10 in all and m_AllTapNum at 3, "7/10" is shown. When the number is 0 the rounds are hidden
// and the time moves from -140 to the middle.
void Ui_Component_FactoryLeftTime::Fill() {
    const int all = about->Definition->TapBehavior->DestoryTapNum;  // after the first one; 0 when it never wears out
    Nodes().Shown("Rounds", all > 0);
    Nodes()["Time"].SetLocalPosition({all > 0 ? -140.0f : 0.0f, 310});  // both in the middle
    Nodes().Text("Rounds", fmt::format("{}/{}", all - about->m_AllTapNum, all));
}
// The deadline is looked at anew each time, since it can run out or be cleared while the popup is
// open; the popup then closes.
void Ui_Component_FactoryLeftTime::EachSecond() {
    const auto& deadline = about->m_tapRechargeTimeStamp;
    if (!deadline || !deadline->Going()) return Hide();
    Nodes().Text("Name", about->Definition->Name());
    Nodes().Text("Time", ExtensionUtils::ParseTimer(deadline->SecondsLeft()));
}
// Both functions hold the factory and not this popup, which is hidden before the dialog opens. The
// time left is 0 when the factory is gone, has no deadline or is past it, which the dialog takes
// as work that is over. To finish, the deadline is set to TimeStamp(0) before RechargeDone runs.
void Ui_Component_FactoryLeftTime::ClickFast() {
    Ref<DrawnObject> factory = about;
    Hide();
    auto left = [factory] {
        return factory && factory->m_tapRechargeTimeStamp ? std::max(factory->m_tapRechargeTimeStamp->SecondsLeft(), 0)
                                                          : 0;
    };
    auto finish = [factory] {
        factory->m_tapRechargeTimeStamp = TimeStamp(0);
        factory->RechargeDone();
    };
    PopupManager::Show(
        std::make_shared<SpeedUpDefinition>("CollectCropFactoryPop", left, Callback<>(factory.Get(), finish)),
        PopupAdditionMode::STACK);
}
