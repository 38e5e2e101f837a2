/*
 * Hangs a pair of buttons over one dragon home, to wake it or to send dragons to sleep. CreateFor
 * makes the prefab and ties it to the home through AttachTo; from then on EachFrame follows that
 * home, shows the buttons only while it is the focused one, and enables each by whether there is
 * anyone for it to act on.
 */
#include "features/creatures/Component_DragonSleepControl.h"

#include "engine/ui/Button.h"
#include "features/creatures/Component_MonsterHome.h"
#include "features/creatures/Monster.h"
#include "features/guides/TomeTip.h"
#include "game/board/Board.h"
#include "game/core/Globals.h"

DESCRIBE(Component_DragonSleepControl, ButtonWake, ButtonForceSleeping, OnWake, OnForceSleeping)

using Enums::MonsterStateID;

void Component_DragonSleepControl::CreateFor(Component_MonsterHome& home) {
    SceneObject* made = Globals::CreateFromPrefab("Ui_DragonSleepControl");
    if (!made) return;
    made->SetParent(Board::Instance()->InWorldUIRoot());
    made->Get<Component_DragonSleepControl>()->AttachTo(home);
}

void Component_DragonSleepControl::AttachTo(Component_MonsterHome& home) {
    _target = home;
    PositionOffset.y = home.Get<DrawnObject>()->m_originalHeightOffsetToTop;
    Object().SetLocalScale({1 / 240.0f, 1 / 240.0f, 1});
}

void Component_DragonSleepControl::OnWake() {
    // Dragons whose action target is this home are stopped first. The loop runs over a copy, so a
    // change to Monster::Monsters on the way can't upset it.
    for (Monster* each : std::vector(Monster::Monsters))
        if (each->ActionTarget() == _target->Get<DrawnObject>()) each->SetToIdleIfInterruptible(false);
    _target->WakeAllSleepers();
    TomeTip::ShowGameTip("Tip_WakeTest_WakeButton");
}

std::vector<Monster*> Component_DragonSleepControl::GetNonSleepers() {
    std::vector<Monster*> awake = Monster::Monsters;
    std::erase_if(awake, [](Monster* each) { return each->MonsterState == MonsterStateID::Sleep; });
    return awake;
}
void Component_DragonSleepControl::OnForceSleeping() {
    for (Monster* each : GetNonSleepers()) each->ForceSleep();
    TomeTip::ShowGameTip("Tip_WakeTest_SendToSleepButton");
}

void Component_DragonSleepControl::EachFrame() {
    // Once the home is gone the control removes itself, before anything below reaches through
    // _target.
    if (!_target) return Object().Destroy();
    Object().SetPosition(_target->Object().Position() + PositionOffset);
    // Only over the house that was selected last.
    bool isShown = Component_MonsterHome::FocusedHome == _target.Get();
    for (Button* each : {ButtonWake.Get(), ButtonForceSleeping.Get()}) each->Object().SetActive(isShown);
    ButtonWake->SetEnabled(!_target->Sleepers().empty() || !_target->Relaxers().empty());
    ButtonForceSleeping->SetEnabled(!GetNonSleepers().empty());
}
