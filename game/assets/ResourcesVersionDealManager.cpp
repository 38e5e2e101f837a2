/*
 * Reads the groups' version from a text among the assets and raises a flag when it is above what
 * this game understands; without a readable number the flag stays as it was.
 */
#include "game/assets/ResourcesVersionDealManager.h"

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/assets/ABMgr.h"
#include "game/core/DebugTool.h"

void ResourcesVersionDealManager::Load() {
    std::optional<std::string> text = ABMgr::Inst()->LoadText(RESOURCESVERSIONPATH);
    if (!text) return DebugTool::LogError("没有当前服务器版本资源 {}", RESOURCESVERSIONPATH);
    std::optional<int> version = Numbers::ParseInt(Text::Trim(*text));
    if (!version) return Log::Error("the groups' version is no number: {}", *text);
    if (*version > MinContain) m_IsNeedUpdateClient = true;
}
