/*
 * Chooses one source by the form of the name and returns its answer as it is, without trying
 * another source on failure.
 */
#include "game/core/tables/TextResource.h"

#include "engine/resources/Resources.h"
#include "game/assets/ABMgr.h"
#include "game/assets/GPABMgr.h"

std::optional<std::string> LoadTextResource(std::string_view name, std::string_view builtInFolder) {
    if (ABMgr::IsABPath(name)) return ABMgr::Inst()->LoadText(name);
    if (GPABMgr::IsGPPath(name)) return GPABMgr::Instance()->LoadText(name);
    return Resources::Text(std::string(builtInFolder).append(name));
}
