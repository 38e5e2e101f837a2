/*
 * Mends loaded save data that an older version of the game has written. OnLoad, a step of the load
 * sequence, compares the version in the player's data with the running one and hands five files to
 * Repair. Repair goes through the table of repairs in order, runs those that fit the saved version
 * and the platform, and drops the files that came out unchanged. OnLoad then puts the rest back in
 * one synchronous action. The repairs share small helpers that walk the things of a level or the
 * texts of a list and change only the values.
 */
#include "features/oldsaves/GameVersionDealManager.h"

#include "engine/host/Log.h"
#include "engine/text/Text.h"
#include "game/core/ConstUtils.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/LoadSequence.h"
#include "game/core/VersionCtrl.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/save/storage/TvSyncUtils.h"

namespace {

using Saves = GameVersionDealManager::Saves;

// Each text of the list.
template <class Change>
void ChangeTexts(TvSyncObject list, Change&& change) {
    for (const std::string& key : list.GetKeys()) list.SetValue(key, change(list.GetString(key)));
}

// Keys in the saved data: things is key 2 of a level, kind and loot are keys 1 and 11 of an
// object, and lootNames is key 0 of its loot, as in BinaryForms.cpp.
constexpr int things = 2, kind = 1, loot = 11, lootNames = 0, outputs = 39, ball = 44;

template <class Change>
void ChangeThings(Saves& saves, const char* file, Change&& change) {
    // If the file isn't among the saves, saves[file] adds an empty entry and nothing is walked.
    // Repair throws such entries out at its end.
    for (TvSyncObject& thing : saves[file].GetSyncObjectReference(things).GetUnorderedList()) change(thing);
}

// ---- things of the weekly islands got the name of their island in front ----

constexpr struct {
    const char *file, *prefix;
} weeklyIslands[]{{ConstUtils::Level_Activity_1, "AC1\\"}, {ConstUtils::Level_Activity_2, "AC2\\"}};

bool IsOfIsland(const std::string& name) { return name.find("ActivityIsland") != name.npos; }
// "ActivityIsland_1_x" with the prefix of island 1 becomes "AC1\ActivityIsland_1_x". A name with
// "AC" anywhere stays, so a second run changes nothing; the "Ac" in "ActivityIsland" doesn't
// count, as the search minds the case.
std::string Prefixed(const std::string& name, const std::string& prefix) {
    return IsOfIsland(name) && name.find("AC") == name.npos ? prefix + name : name;
}

template <class Change>
void ChangeNames(TvSyncObject& thing, Change&& change) {
    for (int key : {kind, ball})
        if (std::string name = thing.GetString(key); IsOfIsland(name)) thing.SetValue(key, change(name));
}

void NameThings(Saves& saves) {
    for (const auto& [file, prefix] : weeklyIslands)
        ChangeThings(saves, file, [&, prefix = prefix](TvSyncObject& thing) {
            ChangeNames(thing, [&](const std::string& name) { return Prefixed(name, prefix); });
        });
}
void NameLoot(Saves& saves) {
    for (const auto& [file, prefix] : weeklyIslands)
        ChangeThings(saves, file, [&, prefix = prefix](TvSyncObject& thing) {
            ChangeTexts(thing.GetSyncObjectReference(loot).GetSyncObjectReference(lootNames),
                        [&](const std::string& name) { return Prefixed(name, prefix); });
        });
}
// Here the name itself tells the island: "ActivityIsland_2_…".
void NameDiscoveries(Saves& saves) {
    for (int list : {0, 1, 2})
        ChangeTexts(saves[TvSaveLoad::OBJECT_STATES].GetSyncObjectReference(list), [](const std::string& name) {
            // "ActivityIsland_2_x" splits into "ActivityIsland", "2" and "x", which gives the
            // prefix "AC2\". A name without "_" has no second part and stays; those of other
            // places pass through Prefixed unchanged.
            const std::vector<std::string> parts = Text::Split(name, "_");
            return parts.size() < 2 ? name : Prefixed(name, "AC" + parts[1] + "\\");
        });
}

// ---- the others ----

// Looks stood twice in their owner's list, and with them whether they are had.
void DropDoubleLooks(Saves& saves) {
    for (TvSyncObject& owner : saves[TvSaveLoad::PLAYER].GetSyncObjectReference(88).GetUnorderedList()) {
        std::vector<int> ids = TvSyncUtils::TryDeserializeList<int>(owner, 1), left;
        std::vector<bool> had = TvSyncUtils::TryDeserializeList<bool>(owner, 2), leftHad;
        // The two lists go side by side by index. A missing mark becomes false, so had[i] below is
        // always in range.
        had.resize(ids.size());
        for (size_t i = 0; i < ids.size(); ++i)
            if (std::ranges::count(left, ids[i]) == 0) {
                // The first of several equal looks stays, with its own mark: 4, 7, 4 with true,
                // false, true becomes 4, 7 with true, false.
                left.push_back(ids[i]);
                leftHad.push_back(had[i]);
            }
        // Nothing stood twice, so the owner isn't touched and doesn't make the file count as
        // changed.
        if (left.size() == ids.size()) continue;
        owner.SetValue(1, TvSyncUtils::SerializeList(left));
        owner.SetValue(2, TvSyncUtils::SerializeList(leftHad));
    }
}

// The school stood without its number among the building sites, and some things of the home gave out nothing.
void MendBuildings(Saves& saves) {
    TvSyncObject sites = saves[TvSaveLoad::PLAYER].GetSyncObjectReference(64);
    for (const std::string& key : sites.GetKeys())
        if (sites.GetInt(key) == 0) sites.SetValue(key, 9);
    ChangeThings(saves, ConstUtils::Level_Home, [](TvSyncObject& thing) {
        ChangeTexts(thing.GetSyncObjectReference(outputs),
                    [](const std::string& name) { return name.empty() ? "Magic_Coin_1_Root" : name; });
    });
}

// What that version and older ones have saved needs it.
constexpr struct {
    const char *version, *name;
    bool isForAndroid;
    void (*repair)(Saves&);
} repairs[]{
    {"1.0.5", "looks", false, DropDoubleLooks},           {"1.0.6", "things of weekly islands", false, NameThings},
    {"1.0.7", "loot of weekly islands", false, NameLoot}, {"1.0.8", "discoveries", false, NameDiscoveries},
    {"1.0.9", "buildings", true, MendBuildings},
};

}  // namespace

void GameVersionDealManager::Repair(Saves& saves, const std::string& savedBy, Platform platform) {
    // Has to stay as it was while the repairs change saves, since the comparison at the end rests
    // on it.
    const Saves before = saves;
    // Data saved by 1.0.7 gets loot, discoveries and buildings on iOS, but only buildings on
    // Android. Guard keeps a repair that throws from stopping the next ones; what it had changed
    // until then stays.
    for (const auto& [version, name, isForAndroid, repair] : repairs)
        if (VersionCtrl::ToVersion(savedBy) <= VersionCtrl::ToVersion(version) && (isForAndroid || platform == IOS))
            Guard(name, [&, repair = repair] { repair(saves); });
    std::erase_if(saves, [&](const auto& save) {
        auto was = before.find(save.first);
        return was == before.end() || was->second.WriteToJson() == save.second.WriteToJson();
    });
}

// The prefix has four characters, "AC1\" or "AC2\", and they are cut off unseen: each name with
// "ActivityIsland" must carry one. Loot and discoveries are left as they are.
void GameVersionDealManager::RepleceActivityData(Saves& saves) {
    for (const auto& [file, prefix] : weeklyIslands)
        ChangeThings(saves, file, [](TvSyncObject& thing) {
            ChangeNames(thing, [](const std::string& name) { return name.substr(4); });
        });
}

void GameVersionDealManager::OnLoad() {
    TvSyncManager* manager = TvSyncManager::Instance();
    const TvSyncObject& player = manager->GetGameState(TvSaveLoad::PLAYER);
    const std::string savedBy = player.GetString(90);
    const bool isOld = VersionCtrl::ToVersion(savedBy) < VersionCtrl::ToVersion(VersionCtrl::Version);
    if (player.IsEmpty() || !isOld || !(ExtensionUtils::IsAndroidPlatform() || ExtensionUtils::IsIosPlatform())) return;
    Saves saves;
    // These are all the files that the repairs touch. A repair for another one needs it added
    // here, or it would work on an empty entry that is then dropped.
    for (const char* file : {TvSaveLoad::PLAYER, TvSaveLoad::OBJECT_STATES, ConstUtils::Level_Home,
                             ConstUtils::Level_Activity_1, ConstUtils::Level_Activity_2})
        saves[file] = manager->GetGameState(file);
    Repair(saves, savedBy, ExtensionUtils::IsAndroidPlatform() ? Android : IOS);
    if (saves.empty()) return;
    TvSyncAction action(SyncType::Synchronous);
    for (auto& [file, data] : saves) {
        Log::Warning("{} was saved by version {} and is repaired", file, savedBy);
        action.Add(SyncAction_ReplaceFile(file, std::move(data)));
    }
    manager->ApplyActionToGameState(std::move(action));
}

static const bool joined = LoadSequence::Join("repairs", GameVersionDealManager::OnLoad);
