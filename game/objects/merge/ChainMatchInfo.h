// The count of one chain reaction, from the merge that began it to the last output that merged no more.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Ref.h"
#include "engine/scene/Vector.h"
#include "game/core/tables/UberDictionary.h"

class DrawnObject;

class ChainMatchInfo {
public:
    // By the GUID of the leader that began the chain.
    static UberDictionary<uint64_t, ChainMatchInfo> ChainMatchInfos;

    static void MasterCreatedAMatch(const DrawnObject& leader, const std::string& name);
    static void MatchOutputCreated(DrawnObject& output);
    static void MatchLeaderRetired(uint64_t originator, const DrawnObject& leader);
    static void ObjectFailedToChain(DrawnObject& object);
    static void PingFromNonMatchableMatchOutput(const DrawnObject& object);
    static void PingFromDyingMatchSlaveInput(const DrawnObject& object);

    uint64_t MatchOriginatorGUID = 0;
    std::string OriginatorPrefabName;
    Vec3 MostRecentMatchLeaderPosition;
    int ChainCount = 0;

private:
    static ChainMatchInfo* Find(uint64_t originator, const char* complaint);
    static void CheckForChainEnd(uint64_t originator);
    bool Leave(const DrawnObject& object);
    void ChainEndCelebration() const;

    std::vector<Ref<DrawnObject>> m_activePotentialMatchers;  // outputs that have yet to try
};
