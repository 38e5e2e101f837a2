/*
 * Gives a scripted player a list of habits, small functions that look for one kind of work, do it
 * through the game's own objects and managers, and return whether they acted. Habits::Do walks the
 * table near the end from top to bottom, so a habit's place there is its precedence, and the first
 * that acts costs the player its seconds. Most board habits pick things with Find and touch them
 * with Tap, which remembers for all of them what was tapped lately. Some habits speak to each
 * other through static state: isTired leads from digging to buying energy, looksAt from opening a
 * panel to closing it, and granted counts wishes. The functions in waits put into words what is
 * still open on the island.
 */
#include "tests/drive/Habits.h"

#include <algorithm>
#include <set>

#include "engine/host/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "features/activities/feast/SeaFoodActivityMgr.h"
#include "features/activities/harvest/HarvestActivityMgr.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/activities/ship/ShipActivityManager.h"
#include "features/activities/track/TrackedEvent.h"
#include "features/buildings/BuildingParts.h"
#include "features/buildings/Component_FixBuild.h"
#include "features/buildings/Component_RemoveFactory.h"
#include "features/buildings/ExcavateManager.h"
#include "features/buildings/Houses.h"
#include "features/buildings/SpeedUpPop.h"
#include "features/buildings/WorkPops.h"
#include "features/buildings/WorkerManager.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/creatures/Monster.h"
#include "features/fog/Component_FogArea.h"
#include "features/food/FoodIngredientManager.h"
#include "features/food/FoodManager.h"
#include "features/gifts/Component_Ui_OpenGiftPanel.h"
#include "features/missions/ActivityMissionMgr.h"
#include "features/missions/MissionManager.h"
#include "features/ocean/Component_FishFeedHint.h"
#include "features/ocean/FishIslandManager.h"
#include "features/ocean/OpenGiftPanel_Ocean.h"
#include "features/ocean/PetBag.h"
#include "features/passes/vip/VipBattlePass.h"
#include "features/rewards/chests/DailyChests.h"
#include "features/rewards/eggs/TvEggBankManager.h"
#include "features/rewards/lottery/LotteryBase.h"
#include "features/rewards/lottery/LotteryTables.h"
#include "features/rewards/lottery/LotteryUtil.h"
#include "features/shops/Sale.h"
#include "features/shops/bundles/Modal_ProgressionDupeOffer.h"
#include "features/shops/coin/ShopOffers.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "features/shops/menu/Modal_EggBank.h"
#include "features/shops/state/ShopSaveManager.h"
#include "features/tasks/DailyTaskManager.h"
#include "features/tasks/NewbieTaskManager.h"
#include "features/tasks/TaskGuideManager.h"
#include "features/tasks/WeeklyTaskManager.h"
#include "features/travel/ActivityRole.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/core/Spectator.h"
#include "game/economy/Currencies.h"
#include "game/goals/Goal.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/drive/Player.h"

using Objects = std::vector<DrawnObject*>;

// Seconds that a person takes, who also looks for things and enjoys them.
static constexpr double tap = 2, drag = 3.5;

// ---- what lies there ----

template <class Test>
static Objects Find(Test test) {
    Objects found = DrawnObject::GetAllDrawnObjects();
    // The definition is checked first and the given test last, so a test may use Definition
    // without asking and never sees a dead or a busy thing.
    std::erase_if(
        found, [&](DrawnObject* each) { return !each->Definition || each->Dead() || !each->Idle() || !test(*each); });
    return found;
}
// Habits that make new things appear compare this with a limit of their own before they tap, from
// more than 2 cells for a seed to 16 for a dig.
static int Room() { return Board::Instance()->BoardFreeCount(); }
static constexpr int roomForDigs = 16;  // with less he first merges what lies there

// A tap that changed nothing isn't tried again soon.
static bool Tap(const Objects& things, double pause = 20) {
    // Kept by GUID for the whole run and shared by all habits: what one of them has tapped is
    // passed over by the others too until its pause is over. A thing not met before starts at 0
    // and so is free to be tapped.
    static std::map<uint64_t, double> tapped;
    for (DrawnObject* each : things) {
        if (!each->Object().IsActiveInTree()) continue;  // still on its way there: nobody sees it
        double& again = tapped[each->GUID()];
        if (Clock::GameTime() < again) continue;
        // The pause is set before the tap and holds whatever the tap does. Tapped at second 100
        // with a pause of 20, a thing comes up again at 120; until then the next one in the list
        // gets its turn.
        again = Clock::GameTime() + pause;
        // One thing per call, since the caller is charged for a single tap.
        each->Tapped();
        return true;
    }
    return false;
}

// The popup or dialog that the tap has opened.
template <class Popup>
static Popup* Opened() {
    // The game needs a moment to build the window. If none of this type is there after it, the
    // result is null, which callers must check, as a tap can also open something else or nothing.
    Player::Wait(0.5);
    std::vector<Popup*> all = Scene::FindAll<Popup>();
    return all.empty() ? nullptr : all.front();
}

// ---- gifts ----

static bool IsGift(const DrawnObject& thing) { return thing.Definition->GiftMenuID != 0; }

static bool IsAskedFor(const std::string& kind) {
    // Only the exact name counts; for earlier steps of the same chain there is LeadsToMission.
    return std::ranges::any_of(MissionManager::Instance()->Active(),
                               [&](const MissionRef& each) { return each->missionData->prefabName == kind; });
}
// A mission asks for a later step.
static bool LeadsToMission(const DrawnObject& thing) {
    const MatchObjectDefinition& kind = *thing.Definition;
    return std::ranges::any_of(MissionManager::Instance()->Active(), [&](const MissionRef& each) {
        const MatchObjectDefinition* wanted = each->missionData->definition;
        // Both must belong to a chain, and to the same one. If a mission wants position 5, a thing
        // at 3 leads there, while one at 5 doesn't: that is the wanted thing itself, which
        // IsAskedFor finds.
        return wanted && kind.ChainObj && wanted->ChainObj == kind.ChainObj &&
               wanted->ChainPosition > kind.ChainPosition;
    });
}

static bool OpensGifts() {
    // A gift that can still be merged into what a mission wants stays closed, for opening would
    // use it up. Room is asked first, so that without 8 free cells nothing is tapped and no pause
    // begins.
    if (Room() < 8 || !Tap(Find([](DrawnObject& thing) { return IsGift(thing) && !LeadsToMission(thing); })))
        return false;
    // Which of the two panels comes depends on the gift, so both are looked for.
    if (auto* panel = Opened<Component_Ui_OpenGiftPanel>()) panel->OnClickSure();
    if (UIUtil::IsOnShow(ConstUtils::OpenGiftPanel_Ocean)) Scene::FindAll<OpenGiftPanel_Ocean>().front()->ClickOpen();
    return true;
}
// Chests, seed bags and orbs give all they have at one tap.
static bool OpensBoxes() {
    // Loot orbs qualify by category alone. Anything else must vanish at the tap, create something
    // and cost nothing. Things named "Life_" would fit too, but HealsLand decides when their time
    // has come.
    return Room() >= 8 && Tap(Find([](DrawnObject& thing) {
               const auto& tap = thing.Definition->TapBehavior;
               return thing.HasCategory(CategoryID::LootOrbs) ||
                      (tap && tap->DieOnTap && tap->CreateOnTap && !thing.OnTapRequiresPayment() &&
                       !thing.Definition->PrefabName.starts_with("Life_"));
           }));
}
static bool CatchesSeeds() {
    return Room() > 2 && Tap(Find([](DrawnObject& thing) {
               return thing.Definition->PrefabName == "FloatingSeed_Flying_Root" ||
                      thing.Definition->PrefabName == "FloatingSeed_Flying_Root_Fish";
           }));
}

static bool TakesDailyChest() {
    return Room() > 2 && TvDailyChestsManager::IsDailyChestUnlocked() &&
           Tap(Find([](DrawnObject& thing) { return thing.Definition->PrefabName == "Daily_Plinth"; }));
}

static bool CollectsJewelledEggs() {
    // The counterpart of OpensEggBank: eggs are picked up until the bank is full, and only a full
    // bank is opened.
    return !TvEggBankManager::IsFull() &&
           Tap(Find([](DrawnObject& thing) { return thing.Definition->PrefabName == TvEggBankManager::unopened; }));
}
static bool OpensEggBank() {
    if (!TvEggBankManager::IsFull() || Room() < 12 ||
        !Currencies::CanAfford(CurrencyID::Premium, TvEggBankManager::GetCost()))
        return false;
    // Here now refers to the bank's own entry, so the inner loop sees what Open has made of it. An
    // egg that turns into a decision is still closed and is opened once more, with a draw from the
    // other slot.
    for (int egg = 0; egg < TvEggBankManager::MaxEggs; ++egg)
        for (const std::string& now = TvEggBankManager::CollectedEggs[size_t(egg)]; TvEggBankManager::IsClosed(now);)
            TvEggBankManager::Open(
                egg, TvEggBankItemDropManager::Draw(now == TvEggBankManager::decision ? EggContentSlot::Decision2
                                                                                      : EggContentSlot::Unopened));
    // Comes after the loop, when no egg is closed any more.
    Modal_EggBank::CompletePurchase();
    return true;
}

// ---- fish ----

static FishIslandManager& Fish() { return *FishIslandManager::Instance(); }
static bool PicksKelp() {
    return Tap(Find([](DrawnObject& thing) { return thing.HasCategory(CategoryID::Kelp); }));
}
static bool FeedsFish() {
    Objects hungry = Find([](DrawnObject& thing) { return Component_FishFeedHint::Of(thing) != nullptr; });
    if (hungry.empty()) return false;
    // This goes past Tap and its pause, so the same fish can be fed again at the next turn, as
    // long as it still shows its hint.
    hungry.front()->Tapped();
    return true;
}
static bool TakesThanks() {
    if (Fish().m_FeedCount < FishIslandManager::FeedingsForGift) return false;
    Fish().ExchangeFeedGiftBox(Hud::Instance()->Object());
    return true;
}
static bool FillsLagoon() {
    Objects grown = Find([](DrawnObject& thing) { return PetBagUtil::IsGrown(*thing.Definition); });
    // One grown animal per call; the pool is asked again before the next, as each one put in can
    // fill it.
    if (grown.empty() || Fish().IsPoolFull()) return false;
    Fish().PutIntoPool(*grown.front());
    return true;
}

// ---- work ----

static bool IsDig(DrawnObject& thing) {
    // The category alone isn't enough: CanBeDug and TakesFinds use the component without a further
    // check and rely on this test for it.
    return (thing.HasCategory(CategoryID::ExcavateResource) || thing.HasCategory(CategoryID::FactoryBreak)) &&
           thing.Get<Component_RemoveFactory>();
}
static bool CanBeDug(DrawnObject& thing) {
    // Only buildings have stars, so house is null for other digs, and these never rest.
    auto* house = thing.Get<BuildingStars>();
    // IsDig has to come first, since it vouches for the component. Taps that are left mean finds
    // still lying in the hole, which is the work of TakesFinds; digging starts again when they are
    // gone.
    return IsDig(thing) && thing.m_tapsLeft == 0 && !thing.Get<Component_RemoveFactory>()->IsRunning() &&
           !(house && house->IsResting());
}
static int EnergyFor(const DrawnObject& dig) {
    const ExcavateData* row = ExcavateManager::Of(dig);
    // Without a row the answer is 0, so callers that act on the price look at the row themselves.
    // For an endless dig the count goes in as 0, whatever m_AllTapNum says.
    return row ? ExcavateData::Of(row->UseEnergy, row->IsEndless() ? 0 : dig.m_AllTapNum) : 0;
}

static bool IsAway() { return !Hud::Instance()->isMainLand(); }

// A mission wants it dug, or a parcel of a house, "Museum_Gift_1".
static bool HelpsMission(const DrawnObject& dig) {
    // What stands before the first underscore names the house: "Museum_3" gives "Museum_Gift",
    // which fits "Museum_Gift_1". A name without an underscore is taken whole, because find then
    // returns npos.
    const std::string& name = dig.Definition->PrefabName;
    const std::string parcel = name.substr(0, name.find('_')) + "_Gift";
    return std::ranges::any_of(MissionManager::Instance()->Active(), [&](const MissionRef& each) {
        // A dig that isn't a house helps only by its exact name. A house also helps when the
        // mission asks for its parcels or for Mission_PostEnd.
        const std::string& wanted = each->missionData->prefabName;
        return wanted == name ||
               (dig.Get<BuildingStars>() && (wanted == ConstUtils::Mission_PostEnd || wanted.starts_with(parcel)));
    });
}
// Carts come first, which give most for their energy. Then what a mission waits for, then what an event lends, which is
// gone at the end; then houses, which rest afterwards.
static int DigTurn(const DrawnObject& dig) {
    // The smaller number is dug first, and the order of these tests settles overlaps: a cart stays
    // at -2 even if a mission wants it, and a house that a mission waits for gets -1 instead of 3.
    if (dig.Get<ResourcesCar>()) return -2;
    if (HelpsMission(dig)) return -1;
    if (dig.HasCategory(CategoryID::MainActivityJigsawResource)) return 0;
    // What wears out bears better things.
    if (dig.HasCategory(CategoryID::MainActivityDailyResource))
        return dig.Definition->TapBehavior->DestoryTapNum != 0 ? 1 : 2;
    return dig.Get<BuildingStars>() ? 3 : 4;
}
static bool isTired = false;  // energy is missing where he can dig nothing else
static bool Digs() {
    Objects digs = Find(CanBeDug);
    // Stable, so that digs of the same rank keep the order in which the board lists them.
    std::ranges::stable_sort(digs, {}, [](DrawnObject* each) { return DigTurn(*each); });
    isTired = false;
    for (DrawnObject* each : digs) {
        const ExcavateData* row = ExcavateManager::Of(*each);
        // Below 16 free cells only digs for a mission go on, because finds need somewhere to lie.
        if (!row || (Room() < roomForDigs && !HelpsMission(*each))) continue;
        // Counted for every dig that lacks a worker, so one call can add several.
        if (row->IsUseWorker && !WorkerManager::HaveAvailabelWorker()) {
            ++Habits::missing["worker"];
            continue;
        }
        if (!Currencies::CanAfford(CurrencyID::Energy, EnergyFor(*each))) {
            isTired = true;
            // Once the first gift has been given, or away from home, a dig that is too dear is
            // passed over. Before that he taps it all the same, and the entry in missing is what
            // lets TakesEnergy open the shop for the gift.
            if (IsAway() || EnergyShopMgr::state.EnergyStep_1) continue;  // who first runs out is given some
            ++Habits::missing["energy"];
        }
        // A pause of one second instead of twenty, for the same dig may be worth another go right
        // after its finds are taken.
        if (!Tap({each}, 1)) continue;
        // Either window can follow the tap. Each look waits half a second, so a started dig takes
        // a second here on top of the habit's own time.
        if (auto* popup = Opened<Ui_Component_ExcavateInfo>()) popup->ClickStart();
        if (auto* popup = Opened<Ui_Component_RemoveFactory>()) popup->ClickStart();
        // Somebody who found a cheaper dig isn't tired. With 15 energy, a dig for 40 sets the flag
        // and a later one for 10 clears it again, so no pack is bought.
        isTired = false;
        return true;
    }
    if (isTired) ++Habits::missing["energy"];
    return false;
}
// What was dug up lies in the hole until he takes it; the last half minute is free.
static bool TakesFinds() {
    if (Room() < 8) return false;
    for (DrawnObject* each : Find(IsDig)) {
        auto& dig = *each->Get<Component_RemoveFactory>();
        // A dig that is still running is only finished when what remains is within the free time;
        // a longer one is left alone, and nothing is paid to shorten it.
        if (!dig.IsRunning() || dig.LeftTime() > SpeedUpPop::FreeTime) continue;
        dig.FinishRemove();
        return true;
    }
    // The short pause lets him empty one hole tap by tap; with the usual twenty seconds, several
    // finds would take minutes.
    return Tap(Find([](DrawnObject& thing) { return IsDig(thing) && thing.m_tapsLeft > 0; }), 1);
}
static bool Repairs() {
    for (DrawnObject* each : Find([](DrawnObject& thing) { return thing.Get<Component_FixBuild>() != nullptr; })) {
        auto& repair = *each->Get<Component_FixBuild>();
        // A repair that is under way needs no worker and is only waited for. The questions below
        // are for those not yet begun.
        if (repair.IsStart()) {
            if (repair.LeftTime() > SpeedUpPop::FreeTime) continue;
            repair.FinishBuilding();
            return true;
        }
        if (!WorkerManager::HaveAvailabelWorker()) {
            ++Habits::missing["worker"];
            continue;
        }
        // If this site was tapped lately, the next one is tried.
        if (!Tap({each})) continue;
        if (auto* popup = Opened<Ui_Componet_BuildInfo>()) popup->ClickStart();
        return true;
    }
    return false;
}
// The last pieces fly to their house.
static bool Builds() {
    return Tap(Find([](DrawnObject& thing) {
        const DrawnObject* house = thing.HasCategory(CategoryID::CompoundFourLast)
                                       ? DrawnObjectManager::Instance()->FindCompleteFourBuild(*thing.Definition)
                                       : nullptr;
        // A piece without a house on the board, or one that its house doesn't take now, is left
        // lying.
        return house && Houses::Takes(*house, *thing.Definition);
    }));
}

// All that is left of a house with all its stars.
static bool SellsParts() {
    // A part worth more than 10 goes at any time, a cheaper one only when fewer than 16 cells are
    // free. What a mission asks for, or could still be merged into, is kept.
    Objects parts = Find([](DrawnObject& thing) {
        const MatchObjectDefinition& kind = *thing.Definition;
        return kind.HasCategory(CategoryID::Build) && !kind.HasCategory(CategoryID::CompleteBuild) &&
               (thing.SellValue() > 10 || Room() < roomForDigs) && thing.IsInASellableState(false) &&
               !IsAskedFor(kind.PrefabName) && !LeadsToMission(thing) &&
               std::ranges::any_of(DrawnObject::ObjectsOf(CategoryID::CompleteBuild), [&](DrawnObject* house) {
                   // Some house of the same chain must have reached its last star; until then its
                   // parts are still of use.
                   auto* stars = house->Get<BuildingStars>();
                   return stars && stars->buildStar == BuildingStars::maxStar && kind.HasChain() &&
                          house->Definition->ChainLocID() == kind.ChainLocID();
               });
    });
    if (parts.empty()) return false;
    parts.front()->TrySell(true, false);
    return true;
}

static bool LiftsFog() {
    for (Component_FogArea* each : Component_FogArea::All()) {
        // A hidden area gets no goal, so the one check for null below covers both cases.
        const Goal* goal = each->IsShown() ? each->FogGoal() : nullptr;
        const CurrencyID price = each->Kind().price;
        // While one fog is lifting, no other is tapped, even if its goal is complete.
        if (!goal || !goal->Complete() || each->IsWaiting() || Board::Instance()->m_fogMap->IsFogUnlocking) continue;
        // NONE means that the goal alone is enough. Otherwise TimesToComplete is the price, to be
        // paid in that currency.
        if (price != CurrencyID::NONE && !Currencies::CanAfford(price, goal->TimesToComplete)) continue;
        each->Tapped();
        return true;
    }
    return false;
}

// ---- people of islands ----

// Each wish once: he would rather find everything than give it away again. Who is frozen in comes first.
static std::map<std::pair<int, int>, int> granted;  // by person and step of the island

static int& Granted(const ActivityRole& role) {
    // The first question for a person at a step creates an entry of 0. As the step is part of the
    // key, the count begins anew when the island moves on.
    return granted[{role.RoleID(), Game::CurrentLevel()->ProgressActivityRoleID()}];
}
static std::vector<ActivityRole*> WhoWishes() {
    // Of those who are frozen in, only the one whose number is the island's present step can be
    // helped, so the others are left out below.
    const int next = Game::CurrentLevel()->ProgressActivityRoleID();
    std::vector<ActivityRole*> roles = ActivityRole::All();
    // Whoever stays in the list has a RoleUseData, which GrantsWishes and Wished then use
    // unchecked. With a WishCount of 3, a person drops out after the third wish at this step.
    std::erase_if(roles, [&](ActivityRole* each) {
        const IslandActivityRoleUseData* wish = each->RoleUseData();
        return !wish || wish->isCompleteLvDrawn || (each->IsFrozen() && each->RoleID() != next) ||
               Granted(*each) >= IslandActivityManager::WishCount(each->RoleID());
    });
    // GrantsWishes depends on this order: it must know what the frozen one needs before it looks
    // at anybody else.
    std::ranges::stable_partition(roles, [](ActivityRole* each) { return each->IsFrozen(); });
    return roles;
}

static bool GrantsWishes() {
    if (IslandActivityManager::m_IsLVDrawning) return false;
    std::set<std::string> kept;
    for (ActivityRole* each : WhoWishes()) {
        const IslandActivityRoleUseData& wish = *each->RoleUseData();
        // Asked before the person's own materials are added, or somebody frozen in would be held
        // back by his own wish. If he needs a shell, everybody after him who also wants shells has
        // to wait, however many there are.
        bool isKept = std::ranges::any_of(wish.order.materials, [&](auto& one) { return kept.contains(one.kind); });
        if (each->IsFrozen())
            for (const MaterialOrder::Material& one : wish.order.materials) kept.insert(one.kind);
        if (!wish.order.IsComplete() || isKept || !wish.IsCanReleaseMeterial()) continue;
        // Counted before the act, because freeing somebody moves the island's step on, and the
        // wish would then be booked under the next one.
        ++Granted(*each);
        if (!each->IsFrozen()) return each->CollectActivityDrawn();
        each->Tapped();
        return true;
    }
    return false;
}
static bool SwapsHarvest() { return HarvestActivityMgr::ExchangeHarvest(); }
static bool ServesFeast() {
    // Stops at the first guest who could be served, so each call serves at most one.
    return std::ranges::any_of(SeaFoodActivityMgr::roles, SeaFoodActivityMgr::ClickExchangeSeaFoodRole);
}
static bool LoadsShip() {
    for (size_t line = 0; line < ShipActivityManager::ShipOrderData().size(); ++line)
        if (ShipActivityManager::LoadShip(line, 0)) return true;
    return false;
}
// So many of a kind somebody here waits for.
static size_t Wished(const MatchObjectDefinition& kind) {
    // The largest single order counts, not the sum: if the ship asks for 3 and a guest for 5 of
    // the same kind, the answer is 5.
    int most = 0;
    auto ask = [&](const MaterialOrder& order) {
        for (const MaterialOrder::Material& one : order.materials)
            if (one.kind == kind.PrefabName) most = std::max(most, one.needed);
    };
    if (auto wish = HarvestActivityMgr::CurHarvestMissionData()) ask(wish->order);
    for (auto role : SeaFoodActivityMgr::roles)
        if (auto order = SeaFoodActivityMgr::GetSeaFoodRoleChargeData(role)) ask(order->order);
    for (const ShipActivityManager::Line& line : ShipActivityManager::ShipOrderData())
        if (!line.isAlreadlyLade) ask(line.order);
    // WhoWishes has already dropped everyone without a wish, so the pointer can be used here.
    for (ActivityRole* each : WhoWishes()) ask(each->RoleUseData()->order);
    return size_t(most);
}

std::vector<std::string> Habits::Reached() {
    std::vector<std::string> reached;
    const std::string& level = Game::CurrentLevel()->ID;
    // The entry keeps twelve letters from "Material_" on, that is this word and three more. Kinds
    // of this category must contain it in their name, since substr throws when find has found
    // nothing.
    for (auto [name, kind] : MatchObjectDefinition::Definitions)
        if (kind->HaveLevelName(level) && kind->HasCategory(CategoryID::ActivityType) &&
            AtlasRedUtils::IsItemDiscoverd(kind.get()))
            reached.push_back("found " + name.substr(name.find("Material_"), 12));
    // Every granted wish gets its own entry, so a count of 2 gives two lines and the zeros that
    // Granted leaves behind give none. On an island without steps the step is 0 and is left out:
    // "wish 4.1" instead of "wish 4.2.1".
    for (const auto& [whose, count] : granted)
        for (int i = 1; i <= count; ++i)
            reached.push_back(whose.second ? fmt::format("wish {}.{}.{}", whose.first, whose.second, i)
                                           : fmt::format("wish {}.{}", whose.first, i));
    // The present step is the one still to be freed, so it isn't listed: at step 4 the list holds
    // "freed 2" and "freed 3".
    if (Game::CurrentLevel()->Data().IsProgressActivityLevel())
        for (int i = 2; i < Game::CurrentLevel()->ProgressActivityRoleID(); ++i)
            reached.push_back(fmt::format("freed {}", i));
    for (int i = 1; i <= ActivityMissionMgr::Instance()->DoneCount(); ++i)
        reached.push_back(fmt::format("mission {}", i));
    return reached;
}

// ---- merging ----

static bool IsSmall(const DrawnObject& thing) {
    // The walk from neighbour to neighbour takes one cell for each thing, so larger things, and
    // those that don't lie on the board, must stay out of it.
    return thing.m_metaCell && thing.WidthInTiles() == 1 && thing.HeightInTiles() == 1;
}
static bool CanGo(DrawnObject& thing) { return IsSmall(thing) && thing.Definition->Draggable && thing.Idle(); }
// There is little sand, so that he waits until five can merge, unless three make a castle that he hasn't seen.
static bool IsScarce(const MatchObjectDefinition& kind) {
    // The category has to be checked first: at(0) throws for a kind that merges into nothing.
    return kind.HasCategory(CategoryID::MainActivitySunMetarial) &&
           AtlasRedUtils::IsItemDiscoverd(MatchObjectDefinition::Find(kind.GetMatchOutputList().at(0)));
}
static bool MayMerge(DrawnObject& thing) {
    bool isAtWork = thing.Definition->ExcavateID != 0 && thing.m_IsClickStartTap;
    // Unlike Find, this doesn't ask whether a thing is dead, since merging with dead things is how
    // land is woken. Whoever needs a living one checks for it.
    return thing.Definition && thing.Definition->Matchable() && thing.Idle() && IsSmall(thing) && !isAtWork &&
           PendingOutputs::CountIn(thing) == 0;
}
// Merges and UsesStones make sure that there is a cell before they begin with a thing, because
// Touching uses the result unchecked.
static Cell* CellOf(const DrawnObject& thing) { return thing.m_metaCell.Anchor(); }
static std::vector<Cell*> Beside(const Cell& cell) {
    // At the edge of the board a neighbour is null, and one under fog can't be used; both are
    // dropped, so callers get between none and four cells.
    std::vector<Cell*> all;
    for (const Ref<Cell>& next : {cell.m_left, cell.m_right, cell.m_up, cell.m_down})
        if (next && !next->IsFogCell()) all.push_back(next);
    return all;
}

// A living place beside the group, free or with somebody who can make room.
static Cell* PlaceBeside(const std::vector<Cell*>& group) {
    // The free places around the whole group are tried before anybody is asked to move, so that no
    // thing is displaced without need.
    for (bool mustBeFree : {true, false})
        for (const Cell* cell : group)
            for (Cell* next : Beside(*cell)) {
                // Dead cells, locked keyholes and the group's own cells are out in both rounds.
                if (next->Dead() || next->IsLockedKeyhole() || std::ranges::count(group, next)) continue;
                DrawnObject* there = next->m_occupant;
                if (!there ? next->EmptyAndAlive() : !mustBeFree && CanGo(*there)) return next;
            }
    return nullptr;
}
static void Put(DrawnObject& thing, Cell& to) {
    DrawnObject* there = to.m_occupant;
    // A copy, because the thing leaves its cell below, and whoever lives at the target is to get
    // this place in exchange.
    MetaCell from = thing.m_metaCell;
    if (there == &thing) return;
    // Both leave before either arrives, so that neither finds its new cell still occupied by the
    // other.
    thing.VacateMetaCell();
    if (there) there->VacateMetaCell();
    // The cell holds what the board knows, the position what is drawn; they have to change
    // together.
    auto place = [](DrawnObject& each, const MetaCell& cell) {
        each.OccupyMetaCell(cell);
        each.SetRootPosition(cell.Center);
    };
    place(thing, MetaCell(to));
    if (there) place(*there, from);
}

// Those of one kind that touch each other, beginning with this one.
static Objects Touching(DrawnObject& first) {
    Objects all{&first};
    // The list grows while it is walked, which spreads the search to neighbours of neighbours. An
    // index is used because push_back may move the list and would spoil iterators.
    for (size_t i = 0; i < all.size(); ++i)
        for (Cell* next : Beside(*CellOf(*all[i])))
            if (DrawnObject* there = next->m_occupant;
                there && there->Definition == first.Definition && MayMerge(*there) && !std::ranges::count(all, there))
                all.push_back(there);
    return all;
}

// What could become one: things that lie together, dead ones among them, and others that can join.
struct Group {
    // In together are things that touch; in others are living ones from elsewhere that can be
    // dragged, of which the last is dropped to make the merge.
    Objects together, others;
    std::vector<Cell*> Cells() const {
        std::vector<Cell*> cells;
        for (DrawnObject* each : together) cells.push_back(CellOf(*each));
        return cells;
    }
    double Worth() const {
        size_t all = together.size() + others.size();
        auto dead = std::ranges::count_if(together, [](DrawnObject* each) { return each->Dead(); });
        // Without somebody to bring, or with fewer than three in all, nothing can merge. This also
        // covers an empty group, whose front must not be read below.
        if (others.empty() || all < 3) return 0;
        // What a mission, a dish, a house or somebody asleep waits for.
        const DrawnObject& one = *together.front();
        // Dead things weigh most. Three together, one of them dead, at position 2 of their chain
        // and waited for, are worth 10 + 3 + 6 + 4 = 23; if nobody waits, 6 becomes 1 and the sum
        // is 18. More than five together add nothing further.
        const bool isWaitedFor = LeadsToMission(one) || one.HasCategory(CategoryID::Crops) ||
                                 one.HasCategory(CategoryID::Build) || one.HasCategory(CategoryID::Role);
        // The better a thing is, the more its merge is worth.
        return double(dead) * 10 + double(std::min(together.size(), size_t(5))) + (isWaitedFor ? 6 : 1) +
               one.Definition->ChainPosition * 2;
    }
};

// Land wakes first, then come crops, and what lies together already. Who has three of five brings the fourth; the last
// one is dropped on them.
static bool Merges() {
    static std::map<const MatchObjectDefinition*, double> futile;  // what couldn't be merged lately
    std::map<const MatchObjectDefinition*, Objects> kinds;
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (MayMerge(*each) && CellOf(*each) && Clock::GameTime() > futile[each->Definition])
            kinds[each->Definition].push_back(each);
    Group best;
    for (auto& [kind, all] : kinds) {
        // Five may merge at once, and what is wished for must be left.
        const size_t wished = Wished(*kind);
        // Three are enough for an ordinary kind and five for a scarce one. If somebody wants 4,
        // there must be 9, so that four remain after five have merged.
        if (all.size() < (wished || IsScarce(*kind) ? 5 + wished : 3)) continue;
        std::set<DrawnObject*> seen;
        // Every member of a cluster would find the same cluster again, so seen lets each be
        // weighed once.
        for (DrawnObject* each : all) {
            if (seen.contains(each)) continue;
            Group group{Touching(*each), {}};
            seen.insert(group.together.begin(), group.together.end());
            for (DrawnObject* other : all)
                if (!other->Dead() && other->Definition->Draggable && !std::ranges::count(group.together, other))
                    group.others.push_back(other);
            // One of them must be moved, and somebody must live there.
            auto living = std::ranges::find_if(group.together, [](DrawnObject* one) { return !one->Dead(); });
            // Where all of a kind already touch, there is nobody to bring. One living member is
            // then taken out to be dropped on the rest: three together become two and one, which
            // still counts as three.
            if (group.others.empty() && living != group.together.end() && group.together.size() > 2) {
                group.others.push_back(*living);
                group.together.erase(living);
            }
            // If the whole cluster is dead, there has to be a living place beside it where the
            // first one can be put. Among equals the first found stays.
            if (group.Worth() > best.Worth() && (living != group.together.end() || PlaceBeside(group.Cells())))
                best = group;
        }
    }
    if (best.Worth() == 0) return false;

    std::vector<Cell*> cells = best.Cells();
    const bool hasFive = cells.size() + best.others.size() >= 5;
    // Five are aimed at only if five are within reach and three lie there already, or if the kind
    // is scarce. With 3 together and 2 others he carries one and drops the last; with 2 and 3 of
    // an ordinary kind he drops one at once and makes it three.
    const size_t wanted = hasFive && (cells.size() >= 3 || IsScarce(*best.others.back()->Definition)) ? 5 : 3;
    // Looked up anew each time, for cells grows in the loop below and an iterator kept from before
    // could be invalid.
    auto livingCell = [&] { return std::ranges::find_if(cells, [](Cell* each) { return !each->Dead(); }); };
    // The one still to be dropped counts as well, hence the + 1. Even when there are enough, it
    // goes on until one cell of the group is alive, because the drop needs a living target.
    while (cells.size() + 1 < wanted || livingCell() == cells.end()) {
        // The last of the others is never put down here; it is needed for the drop that sets off
        // the merge.
        Cell* place = best.others.size() > 1 ? PlaceBeside(cells) : nullptr;
        // Without a place he makes do with what has been gathered so far.
        if (!place) break;
        Put(*best.others.back(), *place);
        cells.push_back(place);
        best.others.pop_back();
        // Each carry takes as long as a drag, and the drop itself is charged by Habits::Do: one
        // carry and a drop make 7 seconds.
        Player::Wait(drag);
    }
    DrawnObject& last = *best.others.back();
    if (livingCell() != cells.end()) {
        last.UpdateDragOrClickTargetCell(MetaCell(**livingCell()));
        if (last.TryActivateMatch()) return true;
    }
    // The whole kind rests for half a minute, or the same hopeless group would win again at the
    // next call. The false lets the habits after this one have their turn.
    futile[last.Definition] = Clock::GameTime() + 30;
    return false;
}

// With two grown things a rainbow stone makes the next step.
static bool UsesStones() {
    Objects stones = Find([](DrawnObject& thing) { return thing.Definition->IsDurostone() && CanGo(thing); });
    if (stones.empty()) return false;
    DrawnObject* best = nullptr;
    // The start at 3 means that a stone is only spent from position 4 on, and the highest position
    // wins. Exactly two must touch, as three could merge without a stone.
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (MayMerge(*each) && CellOf(*each) && !each->Dead() && !each->Definition->IsDurostone() &&
            each->Definition->ChainPosition > (best ? best->Definition->ChainPosition : 3) &&
            Touching(*each).size() == 2)
            best = each;
    if (!best) return false;
    stones.front()->UpdateDragOrClickTargetCell(MetaCell(*CellOf(*best)));
    return stones.front()->TryActivateMatch();
}

static bool MergesDragons() {
    std::map<const MatchObjectDefinition*, Objects> kinds;
    // They are sorted by kind into lists of their own first, so that a merge doesn't change the
    // list that is being walked.
    for (Monster* each : Monster::ActiveMonsters)
        if (each->Idle() && each->Definition->Matchable()) kinds[each->Definition].push_back(each);
    for (auto& [kind, dragons] : kinds) {
        if (dragons.size() < 3) continue;
        // Creatures don't lie in cells, so they are brought to one spot, where the search for a
        // merge finds them close to each other.
        for (DrawnObject* each : dragons) each->SetRootPosition(dragons.front()->Position2D());
        if (dragons.front()->TryFindAndTriggerAnyMerges()) return true;
    }
    return false;
}

// ---- taps ----

static bool IsMoney(const DrawnObject& thing) {
    return thing.Definition->Strength > 0 &&
           (thing.HasCategory(CategoryID::Coins) || thing.HasCategory(CategoryID::Dollars) ||
            thing.HasCategory(CategoryID::Winnower) || thing.Definition->PrefabName.starts_with("Energy_"));
}
static bool TakesTokens() {
    return Tap(Find([](DrawnObject& thing) { return thing.Definition->PrefabName == "ActivityDrawm"; }));
}
static bool TakesTickets() {
    return Tap(Find([](DrawnObject& thing) {
        return thing.HasCategory(CategoryID::HomeCoinTicket) || thing.HasCategory(CategoryID::HomePremiumTicket);
    }));
}
// What grows by merging waits for more of its kind while there is room.
static bool Collects() {
    // Money at position 1 is left to grow, but not for ever: MakesRoom takes it at any step when
    // fewer than 16 cells are free.
    return Tap(Find([](DrawnObject& thing) { return IsMoney(thing) && thing.Definition->ChainPosition >= 2; }));
}
static bool MakesRoom() { return Room() < roomForDigs && Tap(Find(IsMoney)); }
static bool CollectsDrops() {
    return Tap(Find([](DrawnObject& thing) { return thing.Definition->PrefabName == "ActivityDrawm_Sun"; }));
}
static bool HealsLand() {
    // Small ones are saved for merging and used from position 3 on, or earlier when room is short.
    // Without dead land none is spent.
    return Board::Instance()->HasDeadCells() && Tap(Find([](DrawnObject& thing) {
               return thing.Definition->PrefabName.starts_with("Life_") && thing.Definition->TapBehavior &&
                      (thing.Definition->ChainPosition >= 3 || Room() < roomForDigs);
           }));
}
static bool TapsWhatGives() {
    return Room() > 6 && Tap(Find([](DrawnObject& thing) {
               const auto& tap = thing.Definition->TapBehavior;
               // Here the thing must survive the tap, which keeps it apart from what OpensBoxes
               // takes. Digs could fit as well, but they need energy or workers and belong to
               // Digs.
               return tap && thing.m_metaCell && !tap->DieOnTap && tap->CreateOnTap && thing.HasTapsAvailable() &&
                      !thing.OnTapRequiresPayment() && !IsDig(thing);
           }));
}

// ---- the kitchen ----

static bool Harvests() {
    return Room() > 10 && Tap(Find([](DrawnObject& thing) {
               return thing.HasCategory(CategoryID::Crops) && thing.HasCategory(CategoryID::Factory) &&
                      thing.HasTapsAvailable();
           }));
}
static bool CollectsIngredients() {
    return Tap(Find([](DrawnObject& thing) { return thing.HasCategory(CategoryID::Ingredient); }));
}
static bool Cooks() {
    // Each order is passed by reference because starting it changes it; the first that can be
    // started ends the search.
    return std::ranges::any_of(FoodManager::recordFoodData, [](FoodDataVO& order) { return order.StartMake(); });
}
static bool Serves() {
    // The raised count also serves as the result, since it is above 0 and so reads as true. The
    // list isn't walked any further after a dish has been handed over.
    for (const FoodDataVO& order : FoodManager::recordFoodData)
        if (order.GetState() == FoodMakeState::Ready && FoodManager::EndMake(order.roleIndex)) return ++Habits::dishes;
    return false;
}

// ---- panels ----

// The ship's panel asks for it, and stays open until he has chosen.
static void ChoosesPrizes() {
    LimitedEvent& event = MainlandActivityManager::eventMgr;
    // Slots already chosen are skipped, so this may be called as often as one likes; closing
    // panels and claiming tracks both do so first.
    for (const TrackLevel& level : event.track.levels)
        for (int slot : {0, 1})
            if (!event.IsChosen(level, slot)) event.SetOptionData(slot, level.optionalReward[slot], 2);
}

static std::string looksAt;  // a panel that he has opened himself
static bool ClosesPanels() {
    ChoosesPrizes();
    // The name has to be read before the closing, for afterwards it is gone. A panel goes before a
    // dialog.
    std::string shown = Spectator::Panel();
    if (shown.empty() && !Spectator::Dialogs().empty()) shown = Spectator::Dialogs().front();
    if (!Player::CloseWhatIsOpen()) return false;
    // Only what came by itself is noted. The exchange also forgets the name, so a panel he opened
    // is excused for one closing, and the same panel is noted if it later comes unasked.
    if (shown != std::exchange(looksAt, "")) Habits::panels.push_back(shown);
    return true;
}

static SceneObject& Screen() { return Hud::Instance()->Object(); }

static bool ClaimsTasks() {
    constexpr int opensTasks = 16;
    if (IsAway() || !Questions::IsGuideDone(opensTasks)) return false;
    bool hasClaimed = false;
    // The loop runs over a copy of the tasks, because claiming may change the list itself. Weekly
    // tasks go through their own manager, the others straight through their list.
    for (TaskList* list : {&DailyTaskManager::tasks, &WeeklyTaskManager::tasks, &NewbieTaskManager::tasks})
        for (const CountedTask& task : std::vector(list->tasks)) {
            bool isWeekly = list == &WeeklyTaskManager::tasks;
            if (!task.CanReceive() ||
                !(isWeekly ? WeeklyTaskManager::OnReceive(task.taskID) : list->Claim(task.taskID)))
                continue;
            Gain(task.row->reward, Screen());
            hasClaimed = true;
        }
    for (const CountedTask& task : std::vector(VipBattlePass::tasks.tasks))
        hasClaimed |= VipBattlePass::vip.haveDownLoadRes && VipBattlePass::vip.Claim(task.taskID);
    // Each claim can make the next guide task the current one, so this goes on until none is left.
    // It has to stop at a refused claim, or it would ask for the same task for ever.
    while (const CountedTask* task = TaskGuideManager::GetCurrentTaskVo()) {
        // Copied before the claim, after which the pointer may no longer show this task.
        const ItemData reward = task->row->reward;
        if (!TaskGuideManager::tasks.Claim(task->taskID)) break;
        Gain(reward, Screen());
        hasClaimed = true;
    }
    if (auto reward = DailyTaskManager::ClaimExtraReward()) Gain(*reward, Screen());
    for (int mark = 1; mark <= WeeklyTaskManager::marks; ++mark)
        if (auto reward = WeeklyTaskManager::ClaimExtraReward(mark)) Gain(*reward, Screen());
    return hasClaimed;
}

// Who looks in on a new event is brought what belongs to it.
static bool MeetsEvents() {
    static std::set<std::string> met;
    for (TrackedEvent* each : TrackedEvent::All()) {
        // Comes before the event is entered in met, so that one passed over for now, for instance
        // because a panel is open, is still new the next time.
        if (IsAway() || each->isOver || !each->IsInEventTime() || UIUtil::HasTopPanel()) continue;
        // The start is part of the key: the same event is met again when it returns at another
        // time.
        if (!met.insert(each->name + each->start.ToText()).second) continue;
        each->OpenPanel();
        // Tells ClosesPanels that this panel didn't come by itself.
        looksAt = UIUtil::CurrentName();
        Player::Wait(2);
        return true;
    }
    return false;
}
static bool ClaimsTracks() {
    ChoosesPrizes();
    bool hasClaimed = false;
    for (TrackedEvent* each : TrackedEvent::All()) {
        if (each->isOver || !each->track.HasReward()) continue;
        each->track.ReceiveAll([](int, TrackSide) -> SceneObject& { return Screen(); });
        hasClaimed = true;
    }
    return hasClaimed;
}
// A full ship leaves once he has its prizes.
static bool SendsShip() {
    if (!ShipActivityManager::IsFull()) return false;
    // Called directly, and so without regard to the pause that the table sets for claiming. It
    // must come before the ship's orders are closed.
    ClaimsTracks();
    ShipActivityManager::CheckCompleteCurShipAllOrder();
    ++Habits::ships;
    return true;
}
// Finished paints fly to their easel.
static bool Paints() {
    return Tap(Find([](DrawnObject& thing) {
        return thing.HasCategory(CategoryID::MainActivityJigsawMaterial) && !thing.Definition->Matchable();
    }));
}

static bool OpensBook() {
    int coins = 0;
    for (auto [name, kind] : MatchObjectDefinition::Definitions)
        if (AtlasRedUtils::IsMatchdefHaveRed(kind.get())) {
            coins += kind->BookCoin;
            // Takes the mark away, so that the same entry isn't paid again the next time.
            kind->m_discoveryState = DiscoveryItemStateID::Discovered;
        }
    Gain({CurrencyID::Emblems, coins}, Screen());
    return coins > 0;
}

static bool Press(std::string_view path) {
    SceneObject* object = Player::Find(path);
    Button* button = object ? object->Get<Button>() : nullptr;
    // A missing or disabled button gives false, and callers use that to learn whether a panel is
    // open at all. A click costs a second in addition to the habit's own time.
    if (!button || !button->IsEnabled()) return false;
    button->Click();
    Player::Wait(1);
    return true;
}
// A goal that is done gives its star, and the next one.
static bool TakesStars() {
    if (IsAway()) return false;
    // One star per call. The result is true only if the button for the next goal could be pressed
    // too.
    for (int slot = 1; slot <= 3; ++slot)
        if (Player::Find(fmt::format("Goals/Goal{}/Full", slot)) && Press(fmt::format("Goals/Goal{}", slot)))
            return Press("Goals/Next");
    return false;
}
// The energy shop's large pack costs the least three times a day, and is the best that coins can buy.
static constexpr int packPrice = 350;
static int CoinsForEnergy() {
    // With one pack bought today, two are left, and 700 coins are to be kept for them. From the
    // third on it is 0, which max also ensures for any higher count.
    return packPrice * std::max(3 - EnergyShopMgr::Of(LandType::MainLand).BigEnergyGiftBuyCount(), 0);
}
// The energy shop's gift, cards and large packs. It opens by itself when he first runs out.
static bool TakesEnergy() {
    if (IsAway()) return false;
    static int card = 0;  // one that lies open stays so
    // Moves on by one at each call, whether cards are shown or not: with three cards it goes 1, 2,
    // 3 and then 1 again, so every card gets its turn.
    card = card % EnergyShopMgr::LuckyEnergyCount + 1;
    if (Press(fmt::format("ModalLuckyEnergy/Card#{}", card))) return Press("ModalLuckyEnergy/Close");
    if (!Spectator::Dialogs().empty()) return false;
    if (Press("ModalEnergyShop/Take")) return true;
    // Depends on the last call of Digs: without a dig that failed for lack of energy no pack is
    // bought.
    const bool buys = isTired && CoinsForEnergy() > 0 && Currencies::CanAfford(CurrencyID::Emblems, packPrice);
    // The assignment clears the flag and yields false, so the result is true. A second pack has to
    // wait until digging fails again.
    if (buys && Press("ModalEnergyShop/Row#2/Buy")) return !(isTired = false);
    if (!Spectator::Panel().empty()) return false;
    // The entry in missing comes from Digs, which goes on without enough energy until this first
    // gift has been given.
    const bool isFirstGift = !EnergyShopMgr::state.EnergyStep_1 && Habits::missing.contains("energy");
    if (!(isFirstGift || buys || EnergyShopRedUtils::HaveRed()) || !Press("energyObj")) return false;
    // The shop is only opened here; taking and buying follow in later calls. As this habit stands
    // before the one that closes panels, it gets its chance while the shop is open.
    looksAt = "ModalEnergyShop";
    return true;
}

// Whether somebody's dish could be cooked then, and not without it.
static bool CompletesDish(const ShopGoods& goods) {
    return std::ranges::any_of(FoodManager::recordFoodData, [&](const FoodDataVO& order) {
        // An order that is already cooking, or could be cooked as it is, gives no reason to buy.
        if (order.isStartMakeing || order.CanMakeFood()) return false;
        return std::ranges::all_of(order.Food().needs, [&](const FoodData::Need& need) {
            // With 1 in stock, 3 needed and a pack of 2 this need is met, but all the other needs
            // must be covered by the stock alone.
            const int bought = need.type == goods.ingredientType ? goods.reward.count : 0;
            return FoodIngredientManager::GetIngredientCount(need.type) + bought >= need.count;
        });
    });
}

struct Good {
    const ShopGoods* row;
    // Points into the saved shop state, where Buy counts the purchase. The check that refreshes an
    // offer list therefore has to run before goods are collected from it.
    SaveData_ShopLimitedItem* offer;
};
static void AddGoods(std::vector<Good>& goods, const ShopGoods::List& rows, SaveData_Shop::Offers& offers) {
    for (SaveData_ShopLimitedItem& each : offers) {
        const ShopGoods* row = ShopGoods::Find(rows, each.m_prefabId);
        // Left out are rows that no longer exist, goods for gems, goods for a higher level and
        // those bought up to their limit.
        if (row && row->price.currencyID != CurrencyID::Premium && Game::CurrentLevel()->curLevel >= row->unlockLevel &&
            each.m_totalPurchased < row->limitCount)
            goods.push_back({row, &each});
    }
}
static void Buy(const Good& good) {
    // The result of the sale isn't looked at and the purchase is counted in any case, so callers
    // must ask CanAfford first.
    Sale{good.row->price, good.row->reward, DeedID::BuyInShop}.Make(Screen());
    ++good.offer->m_totalPurchased;
}
static bool BuysIngredients() {
    if (IsAway() || Room() < 10) return false;
    ShopIngreditentsUtils::CheckIngreditentShopDatas();
    std::vector<Good> goods;
    AddGoods(goods, ShopGoods::shopIngredientDatas, ShopSaveManager::state.ingreditentShopLimitedItems);
    // Buys one pack and leaves, since after it another pack may no longer be the one that
    // completes a dish.
    for (const Good& each : goods)
        if (CompletesDish(*each.row) && Currencies::CanAfford(CurrencyID::Emblems, each.row->price.itemCount))
            return Buy(each), true;
    return false;
}
// What the coin shop would sell him now: first what a mission asks for, and dew while there is grey land, then what is
// there for the beach alone, then the dearest.
static std::vector<Good> Goods() {
    const LandType here = Hud::Instance()->curLandType;
    ShopSpecialUtils::CheckSpecialShopDatas(here);
    ShopHouseUtils::CheckHouseShopDatas();
    std::vector<Good> goods;
    if (auto* offers = ShopSaveManager::state.SpecialItemsOf(here))
        AddGoods(goods, ShopGoods::shopSpecialDatas, *offers);
    if (here == LandType::MainLand)
        AddGoods(goods, ShopGoods::shopHouseDatas, ShopSaveManager::state.houseShopLimitedItems);
    const bool wantsDew = Board::Instance()->HasDeadCells();
    // Sorted downwards by three keys in turn: something a mission asks for at 50 coins comes
    // before a beach item at 300, and this before an ordinary one at 500.
    std::ranges::stable_sort(goods, std::greater(), [&](const Good& each) {
        const std::string& kind = each.row->reward.object;
        return std::tuple(IsAskedFor(kind) || (wantsDew && kind.starts_with("Life_")), each.row->isWaterDropItem,
                          each.row->price.itemCount);
    });
    return goods;
}
static bool Shops() {
    if (IsAway()) return false;
    bool hasBought = false;
    // The beach's next parcels come in a few hours, and energy soon runs out.
    const int kept = CoinsForEnergy() + (MainlandActivityManager::waterDropMgr.IsInEventTime() ? 500 : 0);
    for (const Good& each : Goods()) {
        const ItemData& price = each.row->price;
        // Only ordinary goods for coins must leave the reserve untouched. With one energy pack
        // bought and the beach event on, 700 + 500 are kept, so a thing for 300 needs 1500 in
        // hand; a beach item for 300 needs just 300.
        const bool isForElse = price.currencyID == CurrencyID::Emblems && !each.row->isWaterDropItem;
        // All three limits are asked again before each purchase, as each one uses up the offer,
        // the room and the money.
        while (each.offer->m_totalPurchased < each.row->limitCount && Room() > 8 &&
               Currencies::CanAfford(price.currencyID, price.itemCount + (isForElse ? kept : 0))) {
            Buy(each);
            hasBought = true;
        }
    }
    return hasBought;
}

// ---- gems ----

// It is what he saves for first.
static bool BuysIsle() {
    for (Component_FogArea* each : Component_FogArea::All()) {
        const Goal* goal = each->IsShown() ? each->FogGoal() : nullptr;
        // An area that isn't shown has no goal and therefore no isle. Tapping only opens the
        // panel, and the button there does the buying, hence the wait between them.
        const ChargeIslandData* isle = goal ? GoalManager::ChargeIslandDataList.Find(goal->ChargeIslandID) : nullptr;
        if (!isle || isle->ChargeType != 1 || !Currencies::CanAfford(CurrencyID::Premium, isle->ChargeCount)) continue;
        each->Tapped();
        Player::Wait(1);
        return Press("IslandPanel/Buy");
    }
    return false;
}
// What a merge has left in a glass case.
static bool BuysCopies() {
    constexpr int dearest = 120;
    auto isCase = [](DrawnObject& thing) { return thing.Definition->PrefabName.starts_with("ProgressionDupe_Case_"); };
    // The purse is checked before the tap, for only the tap opens the offer. The price itself
    // isn't asked: he wants 120 gems in hand, whatever this case costs.
    if (!Currencies::CanAfford(CurrencyID::Premium, dearest) || !Tap(Find(isCase))) return false;
    if (auto* offer = Opened<Modal_ProgressionDupeOffer>()) offer->OnPurchase();
    return true;
}
static bool SpendsPoints(const LotteryBase& lottery) {
    if (!lottery.Data() || lottery.points == CurrencyID::NONE) return false;
    for (const LotteryPointsItemData* offer : LotteryPointsItemData::Of(*lottery.Data())) {
        const MatchObjectDefinition& kind = *MatchObjectDefinition::Find(offer->prefabName);
        // Only kinds he doesn't know yet are worth points, and the first of them that he can pay
        // for is taken.
        if (LotteryUtil::IsKnown(kind) || !Currencies::CanAfford(lottery.points, offer->price)) continue;
        return Sale{{lottery.points, offer->price}, Reward(offer->prefabName, 1, ConstUtils::Level_Hask)}.Make(
            Screen());
    }
    return false;
}
// For tickets and gems. Coins buy what the island needs.
static bool DrawsLots() {
    if (IsAway() || !LotteryUtil::HaveHaskLevelData()) return false;
    for (const LotteryBase& lottery : LotteryBase::All()) {
        if (SpendsPoints(lottery)) return true;
        const ItemData ten = lottery.PriceOf(10);
        const bool hasTen = lottery.TodayDrawLeftCount() >= 10 && ten.currencyID != CurrencyID::Emblems &&
                            Currencies::CanAfford(ten.currencyID, ten.itemCount);
        // Ten draws go before a free one if both are possible. The first lottery that allows
        // either ends the search, even if its draw brings nothing.
        if (lottery.Data() && (lottery.HaveFreeDraw() || hasTen)) return !lottery.Draw(hasTen ? 10 : 1).empty();
    }
    return false;
}

// ---- the lists ----

const std::vector<Habit> habits{
    {"takes energy", tap, TakesEnergy},
    {"closes panels", tap, ClosesPanels},
    {"grants wishes", tap * 3, GrantsWishes},
    {"swaps his harvest", tap * 3, SwapsHarvest},
    {"serves the feast", tap * 3, ServesFeast},
    {"loads the ship", tap * 3, LoadsShip},
    {"sends the ship off", 15, SendsShip},
    {"takes finds", tap, TakesFinds},
    {"heals land", tap, HealsLand},
    {"makes room", tap, MakesRoom},
    {"opens gifts", tap * 2, OpensGifts},
    {"opens boxes", tap, OpensBoxes},
    {"takes tickets", tap, TakesTickets},
    {"takes the day's chest", tap, TakesDailyChest},
    {"collects jewelled eggs", tap, CollectsJewelledEggs},
    {"opens the egg bank", 8 * tap, OpensEggBank, 60},
    {"takes tokens", tap, TakesTokens},
    {"catches seeds", tap, CatchesSeeds},
    {"picks kelp", tap, PicksKelp},
    {"feeds fish", tap, FeedsFish},
    {"takes thanks", tap, TakesThanks},
    {"fills the lagoon", drag, FillsLagoon},
    {"repairs", tap * 2, Repairs},
    {"digs", tap * 2, Digs},
    {"builds", tap, Builds},
    {"sells parts", tap * 2, SellsParts},
    {"lifts fog", tap * 2, LiftsFog, 30},
    {"claims tasks", 15, ClaimsTasks, 600},
    {"takes stars", tap * 2, TakesStars, 60},
    {"meets events", tap, MeetsEvents, 60},
    {"claims tracks", 15, ClaimsTracks, 900},
    {"paints", tap, Paints},
    {"opens the book", 15, OpensBook, 900},
    {"buys ingredients", 15, BuysIngredients, 120},
    {"shops", 30, Shops, 300},
    {"buys the isle", 15, BuysIsle, 600},
    {"buys copies", tap * 2, BuysCopies, 30},
    {"draws lots", 15, DrawsLots, 600},
    {"serves", tap, Serves},
    {"cooks", tap * 3, Cooks},
    {"collects food", tap, CollectsIngredients},
    {"harvests", tap, Harvests},
    {"uses rainbow stones", drag, UsesStones, 60},
    {"merges", drag, Merges},
    {"merges dragons", drag * 2, MergesDragons, 20},
    {"collects drops", tap, CollectsDrops},
    {"collects", tap, Collects},
    {"taps", tap, TapsWhatGives},
};

bool Habits::Do(std::initializer_list<std::string_view> names) {
    // The keys are the names in the table, not those passed in, so they stay valid after the call.
    static std::map<std::string_view, double> again;
    for (const Habit& each : habits) {
        // The names only say what is allowed. Their order doesn't matter: if both "cooks" and
        // "serves" are asked for, serving is tried first because it stands higher in the table.
        if (!std::ranges::count(names, each.name) || Clock::GameTime() < again[each.name]) continue;
        // The pause begins with the attempt, not with success. Shopping that found nothing to buy
        // isn't tried again for 300 seconds either.
        again[each.name] = Clock::GameTime() + each.pause;
        // The wait lets the game run on for as long as a person would have needed; after it the
        // caller decides anew instead of going on down the list.
        if (each.act()) return Player::Wait(each.seconds), true;
    }
    return false;
}

// Nothing is said about an amount of 0: the text is empty then.
static std::string Named(int amount, const char* what) { return amount ? fmt::format("{} {}", amount, what) : ""; }

const std::vector<std::string (*)()> waits{
    [] {
        int energy = 0;
        // Counts what could be started now; digs that run, rest or still hold finds are not in the
        // sum.
        for (DrawnObject* each : Find(CanBeDug)) energy += EnergyFor(*each);
        return Named(energy, "energy for digs");
    },
    [] {
        int coins = 0;
        // For every offer the price is multiplied by what is left of it: 100 coins with one of
        // three bought add 200. Asking for the goods also brings the shop's offers up to date.
        for (const Good& each : Goods())
            if (each.row->price.currencyID == CurrencyID::Emblems)
                coins += each.row->price.itemCount * (each.row->limitCount - each.offer->m_totalPurchased);
        return Named(coins, "coins for goods");
    },
    [] { return Named(int(Find(IsGift).size()), "parcels"); },
    [] {
        // The separator goes in front of each event but the first, so the text stays empty when
        // none is on.
        std::string told;
        for (const TrackedEvent* each : TrackedEvent::All())
            if (each->IsInEventTime())
                told += fmt::format("{}{} {}", told.empty() ? "" : ", ", each->id, each->track.totalExp);
        return told;
    },
    [] {
        return Named(int(std::ranges::count_if(FoodManager::recordFoodData,
                                               [](const FoodDataVO& order) { return !order.isStartMakeing; })),
                     "orders");
    },
    [] { return Named(Habits::ships, "ships sailed"); },
    [] {
        const WaterDrop& beach = MainlandActivityManager::waterDropMgr;
        // Outside the event the 0 makes Named say nothing.
        return Named(beach.IsInEventTime() ? beach.GetCurLevel() : 0, "steps of the castle");
    },
    [] { return Named(Currencies::WaterCount(), "drops"); },
    [] { return Named(Room() < 10 ? 10 - Room() : 0, "cells too few"); },
};
