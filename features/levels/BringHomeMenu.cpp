/*
 * Draws what a won level offers, keeps it in the saved `drawn`, and lets the player take each
 * offer or give it back. Trigger draws anew only when the level's ID differs from the saved one,
 * then opens the dialog, or ends the level if no offer is left. Draw puts chests into free slots
 * and chooses what costs nothing. Choosing pays and adds the orbs at once, so confirming has only
 * the spent gems to report. Each click changes one offer and calls Refresh, which rebuilds the
 * rows from `drawn`.
 */
#include "features/levels/BringHomeMenu.h"

#include <numeric>

#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "features/gifts/EggNestChestMap.h"
#include "features/levels/ChallengeScreens.h"
#include "features/rewards/chests/VictoryChestManager.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/economy/Currencies.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/Track.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(BringHomeMenu)

static const std::string home = Globals::k_homeLevelID;

// ---- an offer ----

SAVE_FIELDS(BringHomeOffer, Key(0, &R::KindName, &R::SetKind), Key(1, &R::isFree), Key(2, &R::count),
            Key(3, &R::isChosen), Key(4, &R::isCollected))
SAVE_FIELDS(SaveData_TakeHome, Key(0, &R::levelID), Key(1, &R::offers))
static const bool kept = PlayerShares::Keep(100, "what a won level offers", &BringHomeMenu::drawn);

std::string BringHomeOffer::KindName() const { return kind ? kind->PrefabName : ""; }
// A name without a definition leaves the kind null. Trigger drops such offers before the menu
// opens, since Cost and Refresh read the kind unchecked.
void BringHomeOffer::SetKind(const std::string& name) { kind = MatchObjectDefinition::Find(name); }

// The price is for the whole offer, whatever its count. A timed chest with an OnTapGemCost of 20
// costs 20; if that is 0, TakeHomeCost applies, as for things that are no chests.
int BringHomeOffer::Cost() const {
    return isFree || isCollected                                 ? 0
           : kind->TimedUnlockSeconds >= 0 && kind->OnTapGemCost ? kind->OnTapGemCost
                                                                 : kind->TakeHomeCost;
}

bool BringHomeOffer::Choose() {
    // Choosing again succeeds without a second payment or more orbs.
    if (isChosen) return true;
    if (Cost() > 0 && !PriceTag::Pay({CurrencyID::Premium, Cost()})) return false;
    // One orb for each piece: a count of 3 adds three, and Unchoose settles the same name three
    // times.
    for (int i = 0; i < count; ++i) LootOrbManager::AddLootorb(home, kind->PrefabName);
    return isChosen = true;
}

void BringHomeOffer::Unchoose() {
    // A collected chest stays, as it lies in its slot and no orb was added for it. The exchange
    // tests and clears the choice in one step, so a second call refunds nothing.
    if (isCollected || !std::exchange(isChosen, false)) return;
    LootOrbManager::Settle(home, std::vector<std::string>(size_t(count), kind->PrefabName));
    // The refund asks Cost again instead of remembering what was paid, so isFree and the kind must
    // not change while an offer is chosen.
    if (Cost() > 0) Currencies::Credit(CurrencyID::Premium, Cost());
}

// ---- what a level offers ----

static int CampDragonPower() {
    const LevelData* camp = LevelDataManager::LevelData[home];
    return camp && camp->HomeStats ? camp->HomeStats->m_dragonPower : 0;
}

// Two budgets run through this: `added` against `allowed`, and `free` against `mostFree`. What
// goes through `offer` alone, such as timed chests, the premium reward and forced things, comes on
// top of both. With 4 allowed, a basic egg, the coins and one nest make `added` 3; gifts then
// stop, and one thing of the board fills the last place.
std::vector<BringHomeOffer> BringHomeMenu::Offers(const LevelData& level, int allowed) {
    std::vector<BringHomeOffer> offers;
    // A negative MaxFreeLoot means no limit; 0 rules out the free basic egg, the coins and the
    // gifts, but not the free egg chest.
    int added = 0, free = 0, mostFree = level.MaxFreeLoot < 0 ? INT_MAX : level.MaxFreeLoot;
    auto offer = [&](const MatchObjectDefinition* kind, bool isFree, int count = 1) {
        if (kind) offers.push_back({kind, isFree, count});
    };
    auto counted = [&](const MatchObjectDefinition* kind, bool isFree, int count = 1) {
        offer(kind, isFree, count);
        ++added;
        free += isFree;
    };
    // Rolls afresh on each call, so the basic egg and the egg that picks the free chest may
    // differ.
    auto drawnEgg = [&] {
        return Globals::Chance(Globals::k_rareEggChance) ? level.RareRewardEgg : level.FreeRewardEgg;
    };
    if (VictoryChestManager::FeatureIsActive() && level.HasTimedChests()) {
        const auto& chests =
            Globals::Chance(Globals::k_rareEggChance) ? level.TimedChests_BigSize : level.TimedChests_BasicSize;
        // The tier indexes the list unchecked, so both lists need an entry for each tier.
        offer(MatchObjectDefinition::Find(chests[size_t(VictoryChestManager::GetCurrentTierIndex())]), false);
    }

    float freeEggChance = KessaryAppConfig::RETENTION_CHESTS_ENABLED
                              ? Globals::k_pickAndChoose_BasicEggIsFreeChance_VictoryChest
                              : Globals::k_pickAndChoose_BasicEggIsFreeChance;
    // An egg that isn't free gets a second roll. With chances of 0.2 and 0.5, an egg appears in
    // 0.2 + 0.8 * 0.5 = 0.6 of the draws, provided free loot is allowed.
    bool isEggFree = Globals::Chance(freeEggChance) && mostFree > 0;
    if (isEggFree || Globals::Chance(Globals::k_pickAndChoose_ChanceOfBasicEggIfNotFree))
        counted(drawnEgg(), isEggFree);
    if (level.PremiumReward && Globals::Chance(level.PremiumRewardChance)) offer(level.PremiumReward, false);
    if (Globals::Chance(LevelData::k_chanceOfFreeEggChest))
        if (const auto* egg = drawnEgg(); egg && CampDragonPower() >= egg->LEVEL_EGG_Proxy_MinDragonPower)
            offer(Globals::Chance(LevelData::k_chanceOfFreeEggVaultInsteadOfChest)
                      ? EggNestChestMap::TryGetVaultDefinition(egg->PrefabName)
                      : EggNestChestMap::TryGetChestDefinition(egg->PrefabName),
                  true);

    std::vector<DrawnObject*> things = DrawnObject::GetCanBringHomeList();
    for (size_t i = things.size(); i-- > 0;)
        if (const auto* kind = things[i]->Definition; kind->ForceIntoTakeHomeList) {
            offer(kind, kind->TakeHomeCost == 0);
            // Taken out so that it isn't offered again below. Walking from the back keeps the
            // indexes still to come valid after the erase.
            things.erase(things.begin() + long(i));
        }

    auto draw = [](const std::optional<RangeI>& range) { return range ? range->Random() : 1; };
    if (free < mostFree && added < allowed && level.FreeCoin1)
        counted(level.FreeCoin1, true, draw(level.FreeCoin_CountRange));
    std::vector<const MatchObjectDefinition*> nests;
    for (auto [nest, chance] : {std::pair(level.ExaltedReward_Nest, Globals::k_pickAndChoose_ExaltedNestChance),
                                std::pair(level.EliteReward_Nest, Globals::k_pickAndChoose_EliteNestChance)})
        if (added < allowed && nest && Globals::Chance(chance)) {
            // Nests take their places now, ahead of the gifts, but are listed after them.
            nests.push_back(nest);
            ++added;
        }
    int gifts = Globals::RandomInt(1, 2);
    for (const MatchObjectDefinition* gift : {level.FreeReward_Chance1, level.FreeReward_Chance2}) {
        // With 1 only FreeReward_Chance1 is tried, with 2 both are. A gift skipped by the next
        // line has used up its try.
        if (gifts-- == 0) break;
        if (free >= mostFree || added >= allowed - 1 || !gift) continue;
        int count = draw(LevelData::k_countRangePerNormalFreeItem);
        // A count above 2 is cut to 2 on half of the flips: 5 stays 5 or becomes 2, while 1 and 2
        // stay as they are.
        counted(gift, true, count > 2 && Globals::CoinFlip() ? 2 : count);
    }
    for (const MatchObjectDefinition* nest : nests) offer(nest, false);
    if (added >= allowed || level.CreationLootDisabled) return offers;

    // One dragon comes back among what had to go.
    std::vector<DrawnObject*> dragons;
    // With 7 things, 4 allowed and 1 added, four go and three stay. Here `added` is below
    // `allowed`, so at least one place is left and the list never runs empty in the loop.
    while (int(things.size()) > allowed - added)
        if (DrawnObject* gone = Globals::RemoveRandomElement(things); gone->IsAMonster()) dragons.push_back(gone);
    // This dragon comes on top of the places counted above.
    if (DrawnObject* dragon = Globals::RandomElement(dragons)) offer(dragon->Definition, false);
    for (DrawnObject* thing : things) offer(thing->Definition, false);
    return offers;
}

// Whether a star of the home island waits for it.
static bool IsWantedAtHome(const MatchObjectDefinition& kind) {
    const LevelData* camp = LevelDataManager::LevelData[home];
    return camp && std::ranges::any_of(camp->ActiveStarGoals, [&](const auto& goal) {
               return !goal->Complete() && goal->GoalType != GameActionTypeID::Create && goal->IsAbout(kind);
           });
}

// ---- the menu ----

void BringHomeMenu::Trigger() {
    Level& level = *Game::CurrentLevel();
    if (level.Data().IsChallenge) return ChallengeScreens::ShowVictory();
    // After a restart the saved ID matches, so the choices stand and nothing is paid or added
    // twice.
    if (drawn.levelID != level.ID) Draw(level);
    std::erase_if(drawn.offers, [](const BringHomeOffer& each) { return !each.kind; });  // of another version
    if (drawn.offers.empty()) return level.BringHomeMenuDone();
    // Refresh marks what the home's star goals still want, so these must be set up before the
    // dialog opens.
    GoalManager::InitActiveGoalsWithSaveFileData(home);
    auto goOn = [] { Game::CurrentLevel()->BringHomeMenuDone(); };
    PopupManager::Show(ModalDialogDefinition::Create("BringHomeMenu")
                           ->SetExternalTapClose(false)
                           ->SetBackKeyClose(true)
                           ->SetCallbacks(goOn, goOn),
                       PopupAdditionMode::REPLACE);
}

void BringHomeMenu::Draw(Level& level) {
    // The ID is set even if the level gives no rewards; the empty list then counts as drawn, and
    // Trigger ends the level.
    drawn = {level.ID, {}};
    if (!level.Data().HasPickAndChooseRewards() || !LevelDataManager::UnlockedRewardsYet()) return;
    drawn.offers = Offers(level.Data(), LevelDataManager::GetNumPickAndChooseRewardsAllowed());
    for (BringHomeOffer& offer : drawn.offers)
        // A chest takes its slot by itself, while one is free.
        if (offer.kind->TimedUnlockSeconds >= 0 && VictoryChestManager::IsThereFreeSpace()) {
            // Not done through Choose, which would add an orb for a chest that already has its
            // slot. Space is asked for anew for each chest: with one free slot and two chests, the
            // second goes by its price.
            VictoryChestManager::AddNewChestToInventory(offer.kind->PrefabName);
            offer.isChosen = offer.isCollected = true;
        } else if (offer.Cost() == 0)
            offer.Choose();
    if (level.Data().Saves) TvSaveLoad::SaveLevel(level);
}

// The gems were taken in Choose; this only reports them. Collected chests cost 0 and drop out.
// Closing comes here too, so it keeps the choices.
void BringHomeMenu::OnClickSure() {
    for (const BringHomeOffer& offer : drawn.offers)
        if (offer.isChosen && offer.Cost() > 0)
            Track::Event("SpendGems", Game::CurrentLevel()->ID, offer.Cost(),
                         "Take Home: " + Track::GetDrawnObjDisplayName(*offer.kind));
    ModalDialog::OnClickSure();
}

void BringHomeMenu::Fill() {
    // Comes first because the loop below looks up the icons in the rows it makes; row i shows
    // offer i.
    Refresh();
    Parts nodes = Object();
    Rows& cells = nodes.Get<Rows>("List/View/Rows");
    bool flies = false;
    for (size_t i = 0; i < drawn.offers.size(); ++i)
        if (drawn.offers[i].isCollected) {
            FlyToRoom(*Ref(cells[int(i)]->Find("Item/Icon")));
            flies = true;
        }
    nodes.Shown("Chests", flies);
}

// The picture goes to the chests, and another one stays.
void BringHomeMenu::FlyToRoom(SceneObject& picture) {
    // The shrinking starts at 1 + 0.5 - 0.3 = 1.2 and so ends together with the move, at 1.5.
    constexpr float wait = 1, moveTime = 0.5f, shrinkTime = 0.3f, smallSize = 0.2f;
    SceneObject& flying = SceneObject::Copy(picture, &Object());
    SceneObject& room = Parts(Object())["Chests"];
    flying.SetPosition(picture.Position());
    flying.Get<Widget>()->depth = 50;
    Tweens::MoveTo(flying, room.Position(), moveTime).InWorld().Delay(wait).Ease(Ease::InOutQuad);
    Tweens::ScaleTo(flying, smallSize, shrinkTime)
        .Delay(wait + moveTime - shrinkTime)
        .OnEnd(&flying, [&flying, room = Ref(room)] {
            flying.Destroy();
            // The dialog may have lost its chests by then, hence the Ref and the test.
            if (room) Tween::PunchScale(*room, "Punch Chest", 1.5f, 0.25f);
        });
}

void BringHomeMenu::Refresh() {
    Parts nodes = Object();
    std::vector<size_t> places(drawn.offers.size());
    std::iota(places.begin(), places.end(), 0);
    nodes.Get<Rows>("List/View/Rows").Show(places, [this](Parts cell, size_t place) {
        const BringHomeOffer& offer = drawn.offers[place];
        cell.Get<ItemCell>("Item").Show(Reward(offer.kind->PrefabName, offer.count));
        cell.Shown("Item/Chosen", offer.isChosen);
        cell.Text("Name", offer.kind->Name());
        if (offer.kind->Rarity) offer.kind->Rarity->FormatRarityLabel(cell.Get<Label>("Name"));
        cell.Shown("Wanted", IsWantedAtHome(*offer.kind));
        cell.Shown("Slot", offer.isCollected);
        bool isChest = offer.kind->TimedUnlockSeconds >= 0;
        cell.Shown("Hours", isChest);
        if (isChest) cell.Text("Hours", VictoryChestManager::FormatHours(int(offer.kind->TimedUnlockSeconds)));
        // A collected chest costs 0 as well, but shows its slot instead.
        cell.Shown("Free", offer.Cost() == 0 && !offer.isCollected);
        cell.Shown("Price", offer.Cost() > 0);
        cell.Text("Price/Amount", Globals::FormatWithCommas(offer.Cost()));
        // Keeps the place and not a reference, which would dangle once `drawn` gets a new list.
        cell.OnClick("Item", [this, place] {
            BringHomeOffer& offer = drawn.offers[place];
            const bool wasChosen = offer.isChosen;
            wasChosen ? offer.Unchoose() : void(offer.Choose());
            // Compares before and after, since Unchoose leaves a collected chest chosen; that
            // click, like a refused payment, gets the ordinary sound.
            const bool isTakenBack = wasChosen && !offer.isChosen;
            AudioManager::Instance()->PlayByClipName(isTakenBack ? "SFX_ButtonUnClick1" : "SFX_ButtonClick1");
            Refresh();
        });
    });
    auto chosen = std::ranges::count_if(drawn.offers, &BringHomeOffer::isChosen);
    nodes.Text("Tally", fmt::format("{}/{}", chosen, drawn.offers.size()));
}
