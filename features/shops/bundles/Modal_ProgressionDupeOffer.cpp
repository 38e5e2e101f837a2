/*
 * Sells the item in a glass case for gems while the timer of the case runs. Show wraps the case
 * and the item in a definition, Fill draws the dialog from it, and EachFrame moves the countdown
 * and closes the dialog when the case or its time is gone. A purchase records the id of the case,
 * stops its timer and replaces the case with another object.
 */
#include "features/shops/bundles/Modal_ProgressionDupeOffer.h"

#include "features/shops/bundles/TvProgressionDupeController.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/economy/Reward.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(Modal_ProgressionDupeOffer, drawnObjectIcon, itemName, description, timer, slider, purchaseButtonLabel,
         OnPurchase)

class ProgressionDupeDefinition : public ModalDialogDefinition {
public:
    // The timer must have been added under the id that GetDupeId gives for this case, or the
    // dialog closes on its first frame after being filled.
    ProgressionDupeDefinition(DrawnObject& glassCase, const MatchObjectDefinition& item)
        : ModalDialogDefinition("Modal_ProgressionDupeOffer"),
          id(TvProgressionDupeController::GetDupeId(glassCase)),
          glassCase(&glassCase),
          item(item) {}
    std::string Words() const override { return id; }

    const std::string id;  // of the case, and of its timer
    const Ref<DrawnObject> glassCase;
    // Only a reference, so the definition of the item has to outlive the dialog.
    const MatchObjectDefinition& item;
    // Worked out anew at each call, because the cost depends on whether the player is in an event
    // area.
    ItemData Price() const { return {CurrencyID::Premium, item.GetDupeCostGems(Game::InAnEventArea())}; }
};

void Modal_ProgressionDupeOffer::Show(DrawnObject& glassCase, const MatchObjectDefinition& itemInCase) {
    PopupManager::Show(std::make_shared<ProgressionDupeDefinition>(glassCase, itemInCase), PopupAdditionMode::STACK);
}

void Modal_ProgressionDupeOffer::Fill() {
    const auto& told = Told<ProgressionDupeDefinition>();
    // Copied out of the definition for EachFrame, which does nothing as long as this is empty.
    timerId = told.id;
    glassCase = told.glassCase;
    std::string name = told.item.Name();
    // The level is added only to the heading; the description below uses the plain name.
    if (told.item.HasVisibleLevel()) name += " " + told.item.GetVisibleLevelTextShortParenthetical();
    drawnObjectIcon->Show(Reward(told.item.PrefabName));
    itemName->SetText(name);
    description->SetText(Text::Format(ScriptLocalization::Script::ProgressionDupe_TimerLabel(), told.item.Name()));
    purchaseButtonLabel->Show(told.Price());
}

// The case goes with its time, and the offer with it.
void Modal_ProgressionDupeOffer::EachFrame() {
    if (timerId.empty()) return;
    const TimerData* time = TvServices::GetTimerService()->GetTimer(timerId);
    // The case can vanish in other ways than by a purchase here, so it is checked in each frame
    // along with the timer.
    if (!glassCase || !time || time->Status == EnumTimerStatus::EXPIRED) return (void)Close();
    // The slider fills up as time passes: with a quarter of the time left it stands at 0.75.
    slider->SetValue(float(1 - time->GetRemainingTimePercentage()));
    timer->SetText(ExtensionUtils::ParseTimer(time->RemainingTime));
}

void Modal_ProgressionDupeOffer::OnPurchase() {
    const ProgressionDupeDefinition told = Told<ProgressionDupeDefinition>();  // it goes with the dialog
    // The order matters: paying comes last, so that no gems are taken when the dialog is already
    // closed or the case is gone. If the payment fails, the dialog stays open.
    if (!IsOpen() || !glassCase || !PriceTag::Pay(told.Price())) return;
    Close();
    ShopSaveManager::PurchasedProgressionDupe(told.id);
    // The case is about to be replaced, so its countdown must not run on under this id.
    TvServices::GetTimerService()->StopTimer(told.id);
    glassCase->Deselect();
    // The replacement is chosen by the item that was in the case, not by the case itself. It has
    // to exist, since the result is used without a check.
    glassCase->DestroyAndReplaceWith(
        *MatchObjectDefinition::Find(TvProgressionDupeController::GetPrefabForWidthAndHeight(told.item, true)));
}
