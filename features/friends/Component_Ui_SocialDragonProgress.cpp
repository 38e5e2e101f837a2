/*
 * Shows the reward dragon with the number that is left, and tells about it in a dialog. UpdateUI
 * comes first: it sets _rewardId, on which both the award and the tap depend.
 */
#include "features/friends/Component_Ui_SocialDragonProgress.h"

#include "engine/ui/Label.h"
#include "features/friends/TvFriendUtils.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/widgets/Component_Ui_DrawnObjectIcon.h"

DESCRIBE(Component_Ui_SocialDragonProgress, RewardIcon, ProgressLabel, DragonsLeft, UpdateUI, AwardDragon,
         OnSocialDragonClicked)

void Component_Ui_SocialDragonProgress::Created() { RewardIcon->Object().SetActive(false); }
void Component_Ui_SocialDragonProgress::Enabled() {
    ProgressLabel->SetTerm("Dialogs/Friend_Social_Dragon_Desc_Short_Daily");
}

void Component_Ui_SocialDragonProgress::UpdateUI() {
    // With none left the whole object is hidden, and _rewardId isn't set by this call.
    if (SocialDragonClaimLimit < 1) return Object().SetActive(false);
    _rewardId = "Dragon_Friend_0";
    DrawnObject::CreateIcon_ForUi(_rewardId, {.container = RewardIcon});
    DragonsLeft->SetText(ScriptLocalization::Format("Script/Smart_Timed_Shop_Quantity_Left", SocialDragonClaimLimit));
    RewardIcon->Object().SetActive(true);
}

void Component_Ui_SocialDragonProgress::Tell(const std::string& text) const {
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::About(MatchObjectDefinition::Find(_rewardId),
                                             ScriptLocalization::Get("Script/Friend_Social_Dragon_Title"), text),
        PopupAdditionMode::STACK);
}

void Component_Ui_SocialDragonProgress::AwardDragon() {
    const MatchObjectDefinition* dragon = MatchObjectDefinition::Find(_rewardId);
    // Before UpdateUI has set an id that has a definition, nothing is dropped and nothing is told.
    // The limit isn't lowered here, so the number shown stays the same.
    if (!dragon) return;
    TvFriendUtils::DropGiftsInCamp({_rewardId});
    Tell(ScriptLocalization::Format("Script/Friend_Social_Dragon_Obtained", dragon->Name()));
}

void Component_Ui_SocialDragonProgress::OnSocialDragonClicked() {
    // Without an id there is no dragon to picture in the dialog, so the tap is ignored.
    if (!_rewardId.empty()) Tell(ScriptLocalization::Get("Dialogs/Friend_Social_Dragon_Desc"));
}
