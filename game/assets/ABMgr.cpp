#include "game/assets/ABMgr.h"

#include "game/assets/ABGameManager.h"
#include "game/core/LoadSequence.h"

#include "engine/host/Log.h"

ABMgr* ABMgr::Inst() {
    static ABMgr one;
    return &one;
}
std::optional<std::string> ABMgr::LoadText(std::string_view) {
    UNBUILT("downloaded resource groups");
    return std::nullopt;
}

GPABMgr* GPABMgr::Instance() {
    static GPABMgr one;
    return &one;
}
std::optional<std::string> GPABMgr::LoadText(std::string_view) {
    UNBUILT("store packs");
    return std::nullopt;
}

static const bool loads = LoadSequence::Join("groups", ABGameManager::PrepareGroups);
