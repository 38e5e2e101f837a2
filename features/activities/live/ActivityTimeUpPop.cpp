/*
 * Fills and answers the dialog about a closing island. Whether time is over is worked out anew
 * from the definition at each question, so a dialog opened with time left can turn into the closed
 * one, and its buttons then lead home.
 */
#include "features/activities/live/ActivityTimeUpPop.h"

#include "features/travel/TravelUtils.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/CountdownLabel.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(ActivityTimeUpPop)

double ActivityTimeUpDefinition::LeftTime() const {
    // The leftTime passed in is only a switch: zero or less means over, while a positive value
    // hands the question to TravelManager. A land that isn't past, or has no level, also counts as
    // over.
    if (leftTime <= 0 || !Land::Of(landType).isPast || TravelManager::On(landType).level.empty()) return 0;
    return std::max(TravelManager::On(landType).Left().TotalSeconds(), 0.0);
}

void ActivityTimeUpPop::Fill() {
    const auto& told = Told<ActivityTimeUpDefinition>();
    Parts parts(Object());
    parts.Text("Title", told.levelData ? told.levelData->LevelBanner() : ScriptLocalization::Get("Dialogs/Shop_Tip"));
    // Runs ShowState once more when the count ends, so the texts change while the dialog is open.
    parts.Get<CountdownLabel>("Time").Count([&told] { return told.LeftTime(); }, {this, [this] { ShowState(); }});
    ShowState();
}
void ActivityTimeUpPop::ShowState() {
    const bool isOver = IsTimeOver();
    Parts parts(Object());
    parts.Term("Body", isOver ? "Events/Island_Over" : "Events/Island_Closes");
    parts.Term("Buttons/Sure", isOver ? "Script/Button_Okay" : "Events/Island_Go");
}

static void GoHome() {
    const Level* here = Game::CurrentLevel();
    if (here && !here->IsHomeLevel()) Game::Instance()->LoadLevel(ConstUtils::Level_Home);
}
void ActivityTimeUpPop::OnClickSure() {
    const auto& told = Told<ActivityTimeUpDefinition>();
    const Level* here = Game::CurrentLevel();
    if (!Close()) return;
    if (IsTimeOver())
        GoHome();
    else if (!here || here->ID != TravelManager::On(told.landType).level)
        TravelUtils::Go(told.landType);
    told.ConfirmCallback();
}
void ActivityTimeUpPop::OnClickClose() {
    if (!Close()) return;
    if (IsTimeOver())
        GoHome();
    else
        UIUtil::CloseCurrentView();
    Told<ActivityTimeUpDefinition>().CloseCallback();
}
