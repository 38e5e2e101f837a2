/*
 * Follows chain reactions in one shared dictionary, keyed by the GUID of the leader whose merge
 * began the chain. MasterCreatedAMatch opens or extends the record, and MatchOutputCreated then
 * enters each matchable output as a candidate, so the two must run in that order. Candidates leave
 * when they lead a merge, fail to find one or die as partners. When CheckForChainEnd finds no
 * candidate left, it shows the combo text and drops the record.
 */
#include "game/objects/merge/ChainMatchInfo.h"

#include "game/core/Globals.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/flights/FloatingText.h"

UberDictionary<uint64_t, ChainMatchInfo> ChainMatchInfo::ChainMatchInfos{"ChainMatchInfos", "ChainMatchInfo"};

// An originator of 0 means no chain and is never looked up. Pass a null complaint where a missing
// chain is a normal case.
ChainMatchInfo* ChainMatchInfo::Find(uint64_t originator, const char* complaint) {
    ChainMatchInfo* chain = originator ? ChainMatchInfos.Find(originator) : nullptr;
    if (!chain && complaint) DebugTool::LogError("{}", complaint);
    return chain;
}

bool ChainMatchInfo::Leave(const DrawnObject& object) {
    return std::erase_if(m_activePotentialMatchers, [&](auto& each) { return each == &object; }) > 0;
}

void ChainMatchInfo::MasterCreatedAMatch(const DrawnObject& leader, const std::string& name) {
    // A leader without an originator starts a chain under its own GUID. If its GUID is 7, its
    // outputs carry 7, and a merge led by one of them raises record 7 to a count of 2.
    uint64_t originator = leader.MatchChainOriginatorGuid ? leader.MatchChainOriginatorGuid : leader.GUID();
    ChainMatchInfo& chain = ChainMatchInfos.GetOrAdd(originator);
    if (chain.ChainCount == 0) {
        chain.MatchOriginatorGUID = originator;
        chain.OriginatorPrefabName = name;
    }
    chain.MostRecentMatchLeaderPosition = leader.Position();
    ++chain.ChainCount;
}

void ChainMatchInfo::MatchOutputCreated(DrawnObject& output) {
    // Outputs that can't merge are never candidates; they ping instead, so that a chain with
    // nobody waiting can end.
    if (!output.Definition || !output.Definition->Matchable()) return;
    ChainMatchInfo* chain = Find(output.MatchChainOriginatorGuid,
                                 "Got an object in ChainMatchInfo that has an invalid match originator guid.");
    if (chain) chain->m_activePotentialMatchers.push_back(output);
}

void ChainMatchInfo::MatchLeaderRetired(uint64_t originator, const DrawnObject& leader) {
    // The leader of a first merge has no originator and was never a candidate, so 0 is no error
    // here.
    if (!originator) return;
    ChainMatchInfo* chain = Find(originator,
                                 "In ChainMatchInfo::MatchLeaderRetired(), the match leader to retire doesn't have an "
                                 "originator guid that that's in the match info list.");
    if (chain) chain->Leave(leader);
}

void ChainMatchInfo::ObjectFailedToChain(DrawnObject& object) {
    // The object gives up its chain at once; the local copy still serves for the lookup and the
    // end check.
    uint64_t originator = std::exchange(object.MatchChainOriginatorGuid, 0);
    ChainMatchInfo* chain = Find(originator,
                                 "In ChainMatchInfo::ObjectFailedToChain(), the drawnObject doesn't have an originator "
                                 "guid that that's in the match info list.");
    if (!chain) return;
    chain->Leave(object);
    CheckForChainEnd(originator);
}

void ChainMatchInfo::PingFromNonMatchableMatchOutput(const DrawnObject& object) {
    CheckForChainEnd(object.MatchChainOriginatorGuid);
}

void ChainMatchInfo::PingFromDyingMatchSlaveInput(const DrawnObject& object) {
    // It has to leave before the check, or it could keep its own chain open.
    if (ChainMatchInfo* chain = Find(object.MatchChainOriginatorGuid, nullptr)) chain->Leave(object);
    CheckForChainEnd(object.MatchChainOriginatorGuid);
}

void ChainMatchInfo::CheckForChainEnd(uint64_t originator) {
    ChainMatchInfo* chain = Find(originator, nullptr);
    if (!chain) return;
    // Candidates that vanished without leaving must not hold the chain open.
    std::erase_if(chain->m_activePotentialMatchers, [](auto& each) { return !each; });
    if (!chain->m_activePotentialMatchers.empty()) return;
    if (DEBUG::PrintMatchChains)
        DebugTool::Log("[{0}] Match Chain Length from Originator [{1}] for guid: chainInfo.MatchOriginatorGUID",
                       chain->ChainCount, chain->OriginatorPrefabName);
    // The celebration reads the record, so it comes before Remove, after which the pointer must
    // not be used.
    chain->ChainEndCelebration();
    ChainMatchInfos.Remove(originator);
    if (!DEBUG::CheckErrors_ThisIsASlowOperation) return;
    for (const auto& [guid, rest] : ChainMatchInfos) {
        std::string names;
        for (const auto& each : rest.m_activePotentialMatchers)
            if (each) names += fmt::format("[{}]", each->Object().Name());
        Log::Error(
            ">>> Remaining Match Chain Info for originator: {0}; it has {1} lingering objects in the potential match "
            "list {2}",
            guid, rest.m_activePotentialMatchers.size(), names);
    }
}

// One of three texts for each length; eight merges and more share theirs.
void ChainMatchInfo::ChainEndCelebration() const {
    if (ChainCount < 2) return;
    // A count of 3 and a roll of 1 give "Misc/Combo_3B". A count of 10 picks a text for 8, but the
    // real 10 is still passed on.
    std::string key = fmt::format("Misc/Combo_{}{}", std::min(ChainCount, 8), char('A' + Globals::RandomInt(0, 2)));
    Vec3 place = MostRecentMatchLeaderPosition;
    FloatingText::CreateChainText(key, ChainCount, {place.x, place.y, -2});
}
