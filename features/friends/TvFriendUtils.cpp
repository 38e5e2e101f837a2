/*
 * Helps with gifts, blocking and the connection error for friends. Gifts go into one orb in the
 * current level, or to the home level when none is played. Blocking is asked through a dialog that
 * carries the action to run, for which there is a default.
 */
#include "features/friends/TvFriendUtils.h"

#include "features/friends/ReportDialogs.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"

DrawnObject* TvFriendUtils::DropGiftsInCamp(const std::vector<std::string>& names) {
    std::vector<std::shared_ptr<SaveData_DrawnObject>> gifts;
    for (const std::string& name : names) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
        if (!kind)
            Log::Error("Tried to collect friend gift but definition does not exist: {}", name);
        else if (!Game::CurrentLevel())
            LootOrbManager::AddLootorb(ConstUtils::Level_Home, name);
        else if (auto gift = DrawnObject::Create_SaveData(*kind))
            gifts.push_back(gift);
    }
    // Null doesn't mean that nothing was given: without a current level, the gifts were handed to
    // the home level one by one.
    DrawnObject* orb = gifts.empty() ? nullptr : Level::CreateLevelLootOrb(gifts);
    if (!orb) return nullptr;
    orb->SetLabel("Dialogs/Friend_Gift_Orb_Label");
    Level::DropLevelLootOrb(*orb);
    return orb;
}

std::function<void()> TvFriendUtils::GetDefaultBlockAction(const std::shared_ptr<TvUserModel>& user) {
    // Captures the shared pointer, so the user lives as long as the action. Anybody who is no
    // Friend is left as he is.
    return [user] {
        if (auto* blocked = dynamic_cast<TvUserModel::Friend*>(user.get())) blocked->IsBlocked = true;
    };
}

bool TvFriendUtils::ShowBlockOrReportUser(const std::shared_ptr<TvUserModel>& user, std::function<void()> onBlock) {
    auto known = std::dynamic_pointer_cast<TvUserModel::Friend>(user);
    // A blocked friend isn't asked about again, so this dialog can't be used to unblock him.
    if (!known || known->ProfileType == 1 || known->IsBlocked || !KessaryAppConfig::FRIEND_REPORTING_ENABLED)
        return false;
    PopupManager::Show(std::make_shared<ModalBlockOrReportDefinition>(known, std::move(onBlock)),
                       PopupAdditionMode::STACK);
    return true;
}

void TvFriendUtils::ShowGenericError() {
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::Simple1Button("", ScriptLocalization::Get("Dialogs/Friends_Connection_Error")),
        PopupAdditionMode::STACK);
}
