// The merge: from a dropped object to those that replace a group of alike ones.
//
// A search claims the partners; TryActivateMatch starts the merge with them; they fly to the leader; once all have
// arrived the leader gives way to the results. Chain reactions are counted by ChainMatchInfo.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Vector.h"
#include "game/board/MetaCell.h"
#include "game/objects/ObjectDuty.h"

class MatchObjectDefinition;
class SceneObject;
struct Merge;

class ObjectMerging : public ObjectDuty<ObjectMerging> {
public:
    // ---- partners ----
    void CheckForMatchPartners();
    void CheckForMatchPartners_OffGrid();
    void ClearMatchPartners();
    bool EnoughMatchPartners() const { return m_matchPartners.size() > 1; }  // three objects in all
    const std::vector<Ref<DrawnObject>>& MatchPartners() const { return m_matchPartners; }
    virtual bool TryClaimForMatch(DrawnObject& requesterToIgnore);
    virtual bool IsSummoned() const { return false; }  // a guest here, which merges only at home
    void ReleaseMatchReservation();
    // Whether another object may join this one's merge other than by being of the same kind.
    bool IsValidInputCategoryMatch(const DrawnObject* other) const;
    bool CheckForEnoughMatchPartnersWithRespectToCell(const MetaCell& cell);

    // ---- the merge ----
    bool TryActivateMatch();
    bool TryFindAndTriggerAnyMerges();
    bool IsMatchLeader() const;
    int NumItemsUsedInMatch() const { return int(m_matchPartners.size()) + 1 - m_tally.leftovers; }

    // What a number of inputs gives: rolls of the recipe, and inputs given back.
    struct Tally {
        int rolls = 0, triples = 0, fives = 0, leftovers = 0;  // the first roll counts as neither triple nor five
    };
    static Tally TallyMergeOutputs(int inputs);
    // The main result takes over what was its leader's own.
    virtual void InheritFrom(const DrawnObject& /*leader*/) {}

    uint64_t MatchChainOriginatorGuid = 0;  // the leader that began its chain; 0 outside one
    int ChainReactionDepth = 0;             // 0 for what no merge made
    bool CreatedByMatch = false;
    bool MasterCreatedByMatch = false, WasTheMasterMatchOutput = false;  // the merge's main result
    bool IsLeftoverFromMatch = false;

    void PlayMatchCreatedSound();
    void TryPlayUniqueAppearSound();
    void CheckOpenBuildFix();

protected:
    void TryChainReactionMatch();
    void Update_Matching();

private:
    void CheckForMatchPartners_CellBased();
    void AddVisualsToPotentialMatchPartners(size_t firstNew);
    void SetToMatchingState(DrawnObject& leader);
    void TallyInputs();
    void Update_Matching_MatchSlaveUpdate();
    void Update_Matching_CheckForFinaleReadiness();
    bool PartnersArrived();
    void CallOff();
    static DrawnObject* CreateOutputs(Merge& merge, std::vector<std::string> names);
    static Routine OpenBuildFixDelay(Ref<DrawnObject> object);

    std::vector<Ref<DrawnObject>> m_matchPartners;
    Ref<DrawnObject> m_matchTarget;  // the leader; the leader points to itself
    Tally m_tally;
    bool m_readyToBeDestroyedOnMatchComplete = false;
    bool m_checkedForChainReactions = false;
};

// One merge, from the moment in which all have gathered.
struct Merge {
    const MatchObjectDefinition& input;   // the kind that merges
    const MatchObjectDefinition* leader;  // the leader's own, which may be the wildcard
    ObjectMerging::Tally tally;
    int inputs;
    Vec2 place;
    int depth;
    uint64_t originator;
    Ref<SceneObject> from;                  // reads until the frame ends
    int dragonPower = 0;                    // of all outputs
    std::vector<Ref<DrawnObject>> bonuses;  // what each five gave on top
};
