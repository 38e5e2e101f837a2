/*
 * Lets an object on the board gather others that match it and turns the group into new objects. A
 * search reserves partners in m_matchPartners; TryActivateMatch then sets the whole group to
 * Matching, each member's m_matchTarget pointing at the leader. On every update the partners move
 * closer, and once all have arrived the leader rolls the outputs, destroys the group, creates the
 * results and announces them through Moments::Merged. Outputs carry the chain's originator and a
 * greater depth, with which TryChainReactionMatch searches again. Until the outputs are rolled,
 * CallOff can still undo everything.
 */
#include "game/objects/merge/ObjectMerging.h"

#include "engine/host/Clock.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/board/Level.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/GameActionHandler.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/objects/merge/ChainMatchInfo.h"
#include "game/objects/merge/MatchRecipe.h"
#include "game/text/LanguageManager.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/motion/ObjectAnim.h"

DEFINE_DUTY(ObjectMerging)

// ---- who may join ----

// What is being dug, or holds things, would lose them.
static bool IsAtWork(const DrawnObject& object) {
    return PendingOutputs::CountIn(object) > 0 || (object.Definition->ExcavateID != 0 && object.m_IsClickStartTap);
}

// Asked of a candidate partner. Success changes its state to ReservedForMatch, so no second leader
// can claim it until ReleaseMatchReservation sets it free.
bool ObjectMerging::TryClaimForMatch(DrawnObject& requesterToIgnore) {
    DrawnObject& self = Drawn();
    if (&self == &requesterToIgnore || self.IsDoomed()) return false;
    // An object the player has just dropped and that has almost landed is set down at once, so
    // that the state test below judges it as landed.
    if (self.State() == MatchStateID::SwoopingToCell && self.m_userDirectedOnGridSwoop &&
        self.SwoopToCell_IsCloseEnoughToForceComplete())
        self.SwoopToCell_ForceComplete();
    // ReservedForMatchRecheck is how CheckForMatchPartners_OffGrid marks its earlier partners,
    // which it must be able to claim again.
    if (self.State() != MatchStateID::Idle && self.State() != MatchStateID::ReservedForMatchRecheck) return false;
    if (self.WasUnlockedWithGems() || IsAtWork(self) || self.swoopType() == SwoopType::Output) return false;
    self.SetMatchState(MatchStateID::ReservedForMatch);
    return true;
}

// Serves two stages. An object that was only reserved has no target yet and just loses its
// highlight and animation; one already in a running match, the leader included, also drops its
// target and returns to its cells.
void ObjectMerging::ReleaseMatchReservation() {
    DrawnObject& self = Drawn();
    self.RemoveHighlight();
    ObjectAnim::StopPotentialMatch(self);
    self.SetMatchState(MatchStateID::Idle);
    if (m_matchTarget.IsBlank()) return;
    m_matchTarget = nullptr;
    self.SetSwoopType(SwoopType::None);
    if (!self.m_metaCell) return;
    // It was on its way to the leader: back to its cells.
    self.m_targetMetaCell = self.m_metaCell;
    self.TrySwitchToSwooping();
}

// Judges only the kinds; whether the other object is free is for TryClaimForMatch. An ordinary
// kind needs a recipe with input categories and accepts objects belonging to them.
bool ObjectMerging::IsValidInputCategoryMatch(const DrawnObject* other) const {
    if (!other || !other->Verify()) return false;
    const MatchObjectDefinition& own = *Drawn().Definition;
    const MatchObjectDefinition& others = *other->Definition;
    if (!own.IsDurostone())
        return own.Recipe && own.Recipe->HasInputCategory() && others.HasCategory(own.Recipe->m_inputCategory);
    // The wildcard takes any kind that merges; its first partner fixes the kind of the whole group.
    if (!others.Matchable() || others.IsDurstoneChain()) return false;
    // If the first partner is gone, its kind no longer binds the group.
    return m_matchPartners.empty() || !m_matchPartners.front() ||
           m_matchPartners.front()->Definition == other->Definition;
}

// ---- the search ----

void ObjectMerging::CheckForMatchPartners() {
    DrawnObject& self = Drawn();
    if (!self.Definition->Matchable() || DEBUG::DisableMatching || IsAtWork(self) || self.WasUnlockedWithGems()) return;
    ClearMatchPartners();
    CheckForMatchPartners_CellBased();
    // The few that were found may already be reserved, so they have to be let go and not just
    // forgotten.
    if (!EnoughMatchPartners()) {
        DrawnObjectManager::Instance()->CloseMatchCount();
        return ClearMatchPartners();
    }
    AddVisualsToPotentialMatchPartners(0);
    DrawnObjectManager::Instance()->ShowMatchCount(*m_matchPartners.front(), int(m_matchPartners.size()));
}

void ObjectMerging::CheckForMatchPartners_CellBased() {
    DrawnObject& self = Drawn();
    if (!Game::CampAllowChainReactions && ChainReactionDepth >= 1) return;
    // An object on its way to a cell is judged by where it will lie, not by where it came from.
    const MetaCell& start = self.m_targetMetaCell ? self.m_targetMetaCell : self.m_metaCell;
    if (!start) return;
    // Only first merges need the overlap. Outputs in a chain reaction have a depth of 1 or more
    // and may start from where they lie.
    if (Game::CampMergeRequiresOverlapToInitiate && ChainReactionDepth < 1) {
        // A first merge begins on top of what it merges with.
        std::vector<DrawnObject*> below = start.GetOccupants();
        if (below.empty()) return;
        // A single occupant of a foreign kind rules the merge out, and so does finding this object
        // itself among the occupants.
        for (DrawnObject* each : below)
            if (each == &self || (each->Definition != self.Definition && !IsValidInputCategoryMatch(each))) return;
    }
    start.FindAvailableMatchesFor_Recursive(*self.Definition, m_matchPartners, self);
}

// Neither clears the list beforehand nor releases anyone when the answer is false; both are left
// to the caller.
bool ObjectMerging::CheckForEnoughMatchPartnersWithRespectToCell(const MetaCell& cell) {
    cell.FindAvailableMatchesFor_Recursive(*Drawn().Definition, m_matchPartners, Drawn());
    return EnoughMatchPartners();
}

void ObjectMerging::AddVisualsToPotentialMatchPartners(size_t firstNew) {
    DrawnObject& self = Drawn();
    // Starting at firstNew lets a caller leave out partners that are already lit; 0 lights them
    // all.
    for (size_t i = firstNew; i < m_matchPartners.size(); ++i) {
        DrawnObject* partner = m_matchPartners[i];
        if (!partner) continue;
        partner->HighlightGreen();
        ObjectAnim::PlayPotentialMatch(self, *partner, self.m_targetMetaCell);
    }
    ObjectAnim::PlayPotentialMatch_OnOwner(self);
}

void ObjectMerging::ClearMatchPartners() {
    if (m_matchPartners.empty()) return;
    // Before TryActivateMatch the object is no leader yet, so dropping a mere preview leaves the
    // manager's flag alone.
    if (IsMatchLeader()) DrawnObjectManager::Instance()->m_IsMatching = false;
    std::vector<Ref<DrawnObject>> released;
    // The list is emptied before anyone is released, so whatever runs during the release finds no
    // partners here.
    released.swap(m_matchPartners);
    for (auto& each : released)
        if (each && !each->IsDying()) each->ReleaseMatchReservation();
    if (!Drawn().IsDoomed()) ObjectAnim::StopPotentialMatch_OnOwner(Drawn());
}

// Repeats the search for objects that lie on no cell without making lasting partners flicker: the
// earlier ones are marked for recheck, the search claims anew, those not found again are released,
// and only newcomers are lit.
void ObjectMerging::CheckForMatchPartners_OffGrid() {
    DrawnObject& self = Drawn();
    if (!self.Definition->Matchable() || DEBUG::DisableMatching || self.IsSummoned()) return;
    if (!Game::CampAllowChainReactions && ChainReactionDepth > 0) return;
    std::vector<Ref<DrawnObject>> earlier;
    earlier.swap(m_matchPartners);
    for (auto& each : earlier)
        if (each) each->SetMatchState(MatchStateID::ReservedForMatchRecheck);
    // With fewer than three of the kind no search is made; the new list stays empty and the
    // earlier partners are released below.
    if (DrawnObject::ObjectsOf(self.Definition).size() >= 3) {
        Board::Instance()->UpdateOffGridMatchLocations(DrawnObject::ObjectsOf(self.Definition));
        bool carpet = self.HasCategory(CategoryID::CarpetDrawn), wall = self.HasCategory(CategoryID::WallDrawn);
        if (Cell* under = Board::Instance()->GetCell(self.X(), self.Y(), carpet, wall))
            under->FindAvailableMatchesFor_OffGrid(self, m_matchPartners);
    }
    auto isIn = [](const std::vector<Ref<DrawnObject>>& list, DrawnObject* one) {
        return std::any_of(list.begin(), list.end(), [&](auto& each) { return each == one; });
    };
    for (auto& each : earlier)
        if (each && !isIn(m_matchPartners, each)) each->ReleaseMatchReservation();
    if (!EnoughMatchPartners()) return ClearMatchPartners();
    for (auto& each : m_matchPartners) {
        if (isIn(earlier, each)) continue;
        each->HighlightGreen();
        ObjectAnim::PlayPotentialMatch(self, *each, {});
    }
    ObjectAnim::PlayPotentialMatch_OnOwner(self);
}

// ---- the start ----

ObjectMerging::Tally ObjectMerging::TallyMergeOutputs(int inputs) {
    // Threes give one and fives two; six, seven and nine are better off as threes.
    Tally tally;
    // Traced: 5 gives one five, 7 gives two triples and a leftover, 8 gives a five and then a
    // triple, and 11 gives a five and then, from the remaining 6, two triples.
    int left = inputs;
    while (left > 0) {
        if (left == 6 || left == 7 || left == 9) {
            tally.triples += left / 3;
            left %= 3;
        } else if (left >= 5) {
            ++tally.fives;
            // A five also counts as a triple, which is how it comes to two rolls.
            ++tally.triples;
            left -= 5;
        } else if (left >= 3) {
            ++tally.triples;
            left -= 3;
        }
        // One or two can't merge and come back as they were; 4 inputs make one triple and 1
        // leftover.
        if (left > 0 && left < 3) {
            tally.leftovers = left;
            break;
        }
    }
    tally.rolls = tally.triples + tally.fives;
    // The main output already stands for one roll, so one triple is taken off after rolls is
    // summed. For 5 inputs that leaves rolls 2, triples 0 and fives 1: the main output and one
    // more.
    --tally.triples;
    return tally;
}

void ObjectMerging::SetToMatchingState(DrawnObject& leader) {
    DrawnObject& self = Drawn();
    m_matchTarget = leader;
    m_readyToBeDestroyedOnMatchComplete = false;
    self.SetMatchState(MatchStateID::Matching);
    self.SetSwoopType(SwoopType::Merge);
    DrawnObject::OnMergeStart(&self);
}

// The leader is the one whose target is itself, which TryActivateMatch arranges; before that and
// after a release this is false.
bool ObjectMerging::IsMatchLeader() const { return m_matchTarget == &Drawn(); }

void ObjectMerging::TallyInputs() {
    int partners = int(m_matchPartners.size());
    m_tally = {};
    // In a score puzzle the tally stays empty, since CreateOutputs makes only the main output
    // there. Elsewhere the leader is added to its partners.
    if (!Game::InAnEventArea_Type2_ScorePuzzle()) m_tally = TallyMergeOutputs(partners + 1);
}

bool ObjectMerging::TryActivateMatch() {
    DrawnObject& self = Drawn();
    if (!self.Definition->Matchable() || DEBUG::DisableMatching) return false;
    // Partners may have vanished since the search, so they are removed before counting.
    std::erase_if(m_matchPartners, [](auto& each) { return !each; });
    if (!EnoughMatchPartners()) {
        ClearMatchPartners();
        return false;
    }
    SetToMatchingState(self);
    // Walks a copy, because OnMergeStart is called for each partner and the loop must not depend
    // on the list staying unchanged.
    for (auto& each : std::vector(m_matchPartners)) {
        ObjectAnim::StopPotentialMatch(*each);
        each->SetToMatchingState(self);
    }
    ++LevelUtils::levelStats.mergeCount;
    // A depth above 0 means that the leader came out of an earlier merge, which makes this one a
    // combo.
    if (ChainReactionDepth > 0) ++LevelUtils::levelStats.comboCount;
    TallyInputs();
    return true;
}

bool ObjectMerging::TryFindAndTriggerAnyMerges() {
    if (Drawn().RequiresCellPlacement())
        CheckForMatchPartners();
    else
        CheckForMatchPartners_OffGrid();
    return TryActivateMatch();
}

void ObjectMerging::TryChainReactionMatch() {
    DrawnObject& self = Drawn();
    // Each object gets one try: the flag is set even when it belongs to no chain.
    if (std::exchange(m_checkedForChainReactions, true) || !MatchChainOriginatorGuid) return;
    if (!self.Definition->Matchable())
        ChainMatchInfo::PingFromNonMatchableMatchOutput(self);
    else {
        // Only the main output and leftovers may start a merge of their own. Success returns early
        // to keep ChainReactionDepth, which the coming merge hands on to its outputs.
        if (self.Idle() && (WasTheMasterMatchOutput || IsLeftoverFromMatch) && TryFindAndTriggerAnyMerges()) return;
        ChainMatchInfo::ObjectFailedToChain(self);
    }
    // The chain is over for this object, so a later merge it leads counts as a first one again.
    ChainReactionDepth = 0;
}

// ---- the partners gather ----

void ObjectMerging::Update_Matching() {
    if (IsMatchLeader())
        Update_Matching_CheckForFinaleReadiness();
    else
        Update_Matching_MatchSlaveUpdate();
}

void ObjectMerging::Update_Matching_MatchSlaveUpdate() {
    DrawnObject& self = Drawn();
    // Without a living leader there is nothing to move to, so the partner goes back to its cells.
    if (!m_matchTarget || m_matchTarget->IsDying()) return self.ReleaseMatchReservation();
    if (m_readyToBeDestroyedOnMatchComplete) return;
    constexpr float ratio = 0.8f * 0.2f;  // of the gap in each 1/60 second
    Vec2 gap = m_matchTarget->Position2D() - self.Position2D();
    // At 60 frames a second each step covers 16% of the gap. The cap of 1 keeps a frame longer
    // than about 0.1 seconds from overshooting the leader.
    Vec2 step = gap * std::min(Clock::FrameTime() * 60 * ratio, 1.0f);
    // Steps that shrink with the gap would never quite arrive, so a remainder of 0.1 counts as
    // there. At 60 frames a second that is reached from a gap of about 0.119.
    if (gap.Length() <= step.Length() + 0.1f)
        m_readyToBeDestroyedOnMatchComplete = true;
    else
        self.MoveRootPosition(step);
}

// One that vanished on the way no longer counts; with too few left, nobody merges.
bool ObjectMerging::PartnersArrived() {
    size_t gone = std::erase_if(m_matchPartners, [](auto& each) { return !each || each->IsDying(); });
    if (gone > 0) {
        if (!EnoughMatchPartners()) {
            CallOff();
            return false;
        }
        // The tally was made for the full group: if one of 5 is lost, 2 rolls become 1 roll and 1
        // leftover.
        TallyInputs();
    }
    return std::all_of(m_matchPartners.begin(), m_matchPartners.end(),
                       [](auto& each) { return each->m_readyToBeDestroyedOnMatchComplete; });
}

void ObjectMerging::CallOff() {
    ClearMatchPartners();
    // ClearMatchPartners returns early when the list is already empty and then leaves the flag
    // raised, so it is lowered here in any case.
    DrawnObjectManager::Instance()->m_IsMatching = false;
    Drawn().ReleaseMatchReservation();
    // Two may lie on one cell now.
    if (Drawn().m_metaCell && Drawn().m_metaCell.IsOverlapObject(Drawn())) Drawn().InvalidPlacementDrop();
}

// The leader still stands.
static void TellOfGathering(const Merge& merge, DrawnObject& leader) {
    if (merge.inputs >= 5) {
        GameActionHandler::RegisterAction(GameActionTypeID::Match5Plus, &leader);
        Deeds::Tell({DeedID::MergeFive, 1, &merge.input, &leader.Object()});
        bool isEnglish = LanguageManager::CurrentLanguageIsEnglish();
        FloatingText::CreateInfoText("", isEnglish ? InfoTextColorID::Gold_Five_EN : InfoTextColorID::Gold_Five, leader,
                                     FloatingText::AtOnce);
    }
    // The deed names the kind merged with the stone, not the stone itself.
    if (merge.leader->IsDurostone()) Deeds::Tell({DeedID::UseRainbowStone, 1, &merge.input, &leader.Object()});
    GameActionHandler::RegisterAction(GameActionTypeID::Match, &leader);
}

// What the core itself does with the result, between the features.
static const bool initialises = Moments::Merged.Join(
    MergeTurn::Result, "the result", [](const Merge&, DrawnObject& main) { main.MainInitialization(); });
static const bool tells = Moments::Merged.Join(MergeTurn::Deeds, "deeds", [](const Merge& merge, DrawnObject& main) {
    const MatchObjectDefinition& made = LootOrb::KindOf(main);
    Deeds::Tell({DeedID::MakeObject, 1, &made});
    Deeds::Tell({DeedID::Merge, 1, &made, &main.Object(), merge.leader});
});
static const bool opens =
    Moments::Merged.Join(MergeTurn::Sites, "sites", [](const Merge&, DrawnObject& main) { main.CheckOpenBuildFix(); });

// Empty, with a message, when the tables name nothing that can be made.
static std::vector<std::string> RollOutputs(const MatchObjectDefinition& input) {
    // Rolls are random, so a bad one may be followed by a good one. Only the first name is
    // checked, because it becomes the main output; further names that can't be created are skipped
    // later.
    constexpr int rolls = 10;
    std::vector<std::string> names;
    for (int i = 0; i < rolls; ++i) {
        names = input.GetMatchOutputList();
        if (!names.empty() && MatchObjectDefinition::Find(names.front())) return names;
    }
    Log::Error("merging {} gives {}, which isn't a known object", input.PrefabName,
               names.empty() ? "nothing" : names.front());
    return {};
}

void ObjectMerging::Update_Matching_CheckForFinaleReadiness() {
    DrawnObject& self = Drawn();
    DrawnObjectManager& manager = *DrawnObjectManager::Instance();
    manager.m_IsMatching = true;
    if (!PartnersArrived()) return;
    // A wildcard has no result of its own: the partners' kind supplies the recipe. PartnersArrived
    // has just removed dead entries, so the first can be read.
    const MatchObjectDefinition& input =
        self.Definition->IsDurostone() ? *m_matchPartners.front()->Definition : *self.Definition;

    // What comes out is settled before anything is given up for it.
    std::vector<std::string> names = RollOutputs(input);
    if (names.empty()) return CallOff();
    manager.m_IsMatching = false;
    // Gathers what is needed from the leader before it is destroyed. The originator follows the
    // same rule as in MasterCreatedAMatch, so outputs find the record made there.
    Merge merge{input,
                self.Definition,
                m_tally,
                int(m_matchPartners.size()) + 1,
                self.Position2D(),
                ChainReactionDepth,
                MatchChainOriginatorGuid ? MatchChainOriginatorGuid : self.GUID(),
                self.Object()};
    // Each partner leaves the list before it is destroyed, so anything that reacts to its end sees
    // only those still standing.
    while (!m_matchPartners.empty()) {
        Ref<DrawnObject> partner = m_matchPartners.back();
        m_matchPartners.pop_back();
        if (partner) partner->DestroyDrawnObject(DeathReasonID::SlaveMatched);
    }
    TellOfGathering(merge, self);
    // The chain as it was before this merge: 0 for a first merge, which MatchLeaderRetired passes
    // over.
    uint64_t chain = MatchChainOriginatorGuid;
    // Has to come before CreateOutputs, because MatchOutputCreated looks for this record and logs
    // an error without it.
    ChainMatchInfo::MasterCreatedAMatch(self, self.Definition->PrefabName);
    // The leader is still read below, by MatchLeaderRetired and InheritFrom, so it must stay in
    // memory until this method is done.
    self.DestroyDrawnObject(DeathReasonID::MasterMatched);

    DrawnObject* main = CreateOutputs(merge, std::move(names));
    ChainMatchInfo::MatchLeaderRetired(chain, self);
    if (!main) return;
    main->InheritFrom(self);
    // Leftovers are neither in dragonPower nor among the consumed: 7 inputs of power 2 with 1
    // leftover cost 12, so outputs worth 15 show a gain of 3.
    int gain = merge.dragonPower - merge.leader->DragonPower * (merge.inputs - merge.tally.leftovers);
    if (gain > 0) Globals::Instance()->Specific_ThrowDragonPowerFloatingText(*main, gain);
    Ref<DrawnObject> result = main;
    // The Ref makes the condition false once a listener has destroyed or doomed the main output.
    Moments::Merged.While([&] { return result && !result->IsDoomed(); }, merge, *main);
}

// ---- what comes out ----

// An output of a merge: one deeper in its chain than the leader.
static void BelongToMerge(const Merge& merge, DrawnObject& output) {
    // The originator must be set before MatchOutputCreated, which finds the chain by it. Outputs
    // of a first merge, at depth 0, get depth 1.
    output.MatchChainOriginatorGuid = merge.originator;
    output.CreatedByMatch = true;
    output.ChainReactionDepth = merge.depth + 1;
    ChainMatchInfo::MatchOutputCreated(output);
}

// The further names of one roll; those that find no room share an orb. Answers the first object.
static DrawnObject* CreateFurther(Merge& merge, std::span<const std::string> names, Vec2 point) {
    Ref<DrawnObject> first, orb;
    for (const std::string& name : names) {
        DrawnObject* object = DrawnObject::CreateAtPointAndSwoopToFreeCell(name, point, orb);
        if (!object) continue;
        DrawnObjectManager::Instance()->CheckMissionCompleteState(name);
        // When a name went into the shared orb, the same orb is answered again; it joined the
        // chain when it was created and must not be entered twice.
        if (object != orb.Get()) BelongToMerge(merge, *object);
        if (!first) first = object;
        merge.dragonPower += object->Definition->DragonPower;
        if (!orb && object->HasCategory(CategoryID::LootOrbs)) orb = object;
    }
    return first;
}

DrawnObject* ObjectMerging::CreateOutputs(Merge& merge, std::vector<std::string> names) {
    const Cell* cell = Questions::MergesAt();
    // A cell named by MergesAt takes the main output in place of the spot where the leader stood.
    Vec2 place = cell ? cell->Object().Position().Flat() : merge.place;
    DrawnObject* main = DrawnObject::CreateAtPointAndSwoopToFreeCell(names.front(), place);
    if (!main) return nullptr;
    // WasTheMasterMatchOutput later allows this object to start a chain reaction.
    main->MasterCreatedByMatch = main->WasTheMasterMatchOutput = true;
    BelongToMerge(merge, *main);
    // Starts the sum; CreateFurther adds to it, so this has to come first.
    merge.dragonPower = main->Definition->DragonPower;
    ObjectAnim::PlayNewObjectAppear(*main, true);
    main->PlayMatchCreatedSound();
    if (Game::InAnEventArea_Type2_ScorePuzzle()) return main;

    CreateFurther(merge, std::span(names).subspan(1), merge.place);
    Vec2 beside = main->Position2D();
    // The main output's roll is already taken off this count. With 8 inputs one roll is made here
    // and one in the next loop, three in all with the main output.
    for (int i = 0; i < merge.tally.triples; ++i) CreateFurther(merge, merge.input.GetMatchOutputList(), beside);
    for (int i = 0; i < merge.tally.fives; ++i) {
        DrawnObject* bonus = CreateFurther(merge, merge.input.GetMatchOutputList(), beside);
        // Only the first object of each five's extra roll is noted as a bonus.
        if (bonus) merge.bonuses.push_back(bonus);
    }
    for (int i = 0; i < merge.tally.leftovers; ++i) {
        DrawnObject* leftover = DrawnObject::CreateAtPointAndSwoopToFreeCell(merge.input.PrefabName, beside);
        if (!leftover) continue;
        // Leftovers skip BelongToMerge, so they aren't marked as created by a match and their
        // depth isn't raised. They still carry the originator and, as candidates, keep the chain
        // open until they have tried to merge.
        leftover->IsLeftoverFromMatch = true;
        leftover->MatchChainOriginatorGuid = merge.originator;
        ChainMatchInfo::MatchOutputCreated(*leftover);
    }
    return main;
}

// ---- sounds, and the site that opens ----

void ObjectMerging::TryPlayUniqueAppearSound() {
    const std::string& clip = Drawn().Definition->SFX_UniqueAppearByMatchingSound;
    if (!clip.empty()) AudioManager::Instance()->PlayAt(clip, Drawn().Position(), 1);
}

void ObjectMerging::PlayMatchCreatedSound() {
    const MatchObjectDefinition& kind = *Drawn().Definition;
    // A kind's own sound replaces the one chosen by item level; the two never play together.
    if (!kind.SFX_UniqueAppearByMatchingSound.empty()) return TryPlayUniqueAppearSound();
    AudioManager::Instance()->PlayAt_ItemLevelBased("SFX_Bundle_Match3_Object", BundlePlayTypeID::BasedOnItemLevel,
                                                    Drawn().Position(), kind.ItemLevel, 1);
}

void ObjectMerging::CheckOpenBuildFix() { Drawn().Run(OpenBuildFixDelay(Drawn())); }

// Takes the Ref by value, so the routine keeps its own copy through the wait and can tell whether
// the object still exists; a plain reference could dangle by then.
Routine ObjectMerging::OpenBuildFixDelay(Ref<DrawnObject> object) {
    co_await WaitSeconds(0.8);
    // Everything is tested after the wait, because in the meantime the object may have merged
    // again or the player may have begun to drag something.
    if (object && !object->Definition->BulidInfoSaveID.empty() && !MasterObjectMover::Instance()->IsDraggingObject())
        object->Tapped();
}
