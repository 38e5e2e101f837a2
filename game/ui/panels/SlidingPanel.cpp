/*
 * Created gathers the parts below "Dialog"; OnShow slides it in and opens a tab, whose content
 * comes from the derived Fill. OnHide starts the way out and passes the turn on at once, while End
 * switches the object off when the slide is done. During both slides isShowTween holds off the
 * close button and the back key.
 */
#include "game/ui/panels/SlidingPanel.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "game/assets/AudioManager.h"
#include "game/core/Game.h"
#include "game/ui/flights/FlysCtrl.h"
#include "game/ui/widgets/TabButtons.h"

DESCRIBE(SlidingPanel, tweenInfo, currentTabIndex, OnClickClose)

void SlidingPanel::Created() {
    // Parts that the template has switched off must be found, too.
    constexpr auto all = SceneObject::WithInactive;
    dialog = Object().Find("Dialog");
    empty = dialog->Find("Empty");
    rows = dialog->GetInChildren<Rows>(all);
    time = dialog->GetInChildren<CountdownLabel>(all);
    flysCtrl = Object().GetInChildren<FlysCtrl>(all);
    if (SceneObject* close = dialog->Find("Close")) close->Get<Button>()->click.Add(this, &SlidingPanel::OnClickClose);
    for (auto* each : dialog->GetAllInChildren<Component_Ui_UberShop_Tab>(all)) {
        // The index is read before the button is added, so the first tab gets 0. Pages and the
        // virtual tab methods count in the same way.
        int index = int(TabButtons.size());
        each->Get<Button>()->click.Add(this, [this, index] { OnTabClicked(index); });
        TabButtons.push_back(each);
    }
    if (SceneObject* below = dialog->Find("Pages")) pages.assign(below->Children().begin(), below->Children().end());
    // What the template set is kept. Otherwise the dialog slides to where it stands now, which
    // must be read before anything moves it.
    if (!tweenInfo.IsNull()) return;
    tweenInfo.tweenTr = dialog;
    tweenInfo.toPos = dialog->LocalPosition().Flat();
}

// ---- it comes and goes ----

// What slides takes no touch: the second of two quick taps would reach whatever passes below the finger.
void SlidingPanel::SetSliding(bool on) {
    isShowTween = on;
    if (SceneObject* shield = dialog->Find("Shield")) shield->SetActive(on);
}

void SlidingPanel::OnShow() {
    NormalUIPanel::OnShow();
    Object().SetActive(true);
    isLeaving = false;
    if (flysCtrl) flysCtrl->OnHide();
    if (SceneObject* backdrop = Object().Find("Backdrop")) {
        backdrop->SetActive(true);
        backdrop->Get<Widget>()->color.a = 0;
        Tweens::FadeTo(*backdrop, 0.75f, tweenInfo.moveTime);
    }
    SetSliding(true);
    // If it was still sliding out, this stops that tween, so End can't switch off the panel that
    // has come back.
    tweenInfo.ShowTween({this, [this] { SetSliding(false); }});

    // Finds the first tab there is: if only the last of three is there, it stops at 2. The last is
    // taken without a test, and a panel without tabs gets 0.
    int first = 0;
    while (first + 1 < int(TabButtons.size()) && !GetIsActiveAtIndex(first)) ++first;
    // A fallback goes to OpenTab only and leaves currentTabIndex alone, so the player's choice
    // returns once its tab does.
    OpenTab(GetIsActiveAtIndex(currentTabIndex) ? currentTabIndex : first);
}

void SlidingPanel::OnClickClose() {
    if (!isShowTween) OnHide(true);
}

// The next panel, which may be this one again, doesn't wait for the slide.
void SlidingPanel::OnHide(bool openNext) {
    // A second call while it leaves does nothing; OnShow clears the flag.
    if (std::exchange(isLeaving, true)) return;
    // Set before the tween, because HideTween may call End at once, which must have the last word.
    SetSliding(true);
    if (SceneObject* backdrop = Object().Find("Backdrop")) backdrop->SetActive(false);
    // While scenes change there is no slide, and Closed runs before this call returns.
    if (Game::IsChangingScenes)
        End();
    else
        tweenInfo.HideTween({this, [this] { End(); }});
    NormalUIPanel::OnHide(openNext);
}

void SlidingPanel::End() {
    SetSliding(false);
    Object().SetActive(false);
    if (flysCtrl) flysCtrl->OnHide();
    Closed();
}

// ---- what it shows ----

void SlidingPanel::Refresh() {
    Fill();
    // Asked after Fill, which decides how many rows there are.
    if (empty && rows) empty->SetActive(rows->Count() == 0);
    RefreshAllPips();
}

void SlidingPanel::OpenTab(int index) {
    tab = index;
    for (int i = 0; i < int(TabButtons.size()); ++i) TabButtons[size_t(i)]->SetSelected(i == tab);
    for (int i = 0; i < int(pages.size()); ++i) pages[size_t(i)]->SetActive(i == tab);
    Refresh();
    // The new tab starts at its beginning, not where the last one was scrolled to.
    for (ScrollView* view : dialog->GetAllInChildren<ScrollView>()) view->ResetPosition();
}

void SlidingPanel::OnTabClicked(int index) {
    if (index == tab) return;
    if (!GetIsActiveAtIndex(index)) return RefreshAllPips();  // what it showed has ended meanwhile
    currentTabIndex = index;
    OpenTab(index);
    AudioManager::Instance()->PlayByClipName("SFX_EmptyStarAppearsOnWinScreen");
}

void SlidingPanel::RefreshAllPips() {
    for (int i = 0; i < int(TabButtons.size()); ++i) {
        Component_Ui_UberShop_Tab& button = *TabButtons[size_t(i)];
        // Tabs can come and go while the panel is open, so this is set on each refresh and not
        // only on opening.
        button.SetObjActive(GetIsActiveAtIndex(i));
        if (auto* marks = button.Get<Component_Ui_ShopButton>()) marks->SetRedTipShow(TabRedShow(i));
    }
    // Hidden tabs would leave gaps. All tabs are taken to share the parent of the first.
    if (!TabButtons.empty())
        if (auto* layout = TabButtons[0]->Object().Parent()->Get<RowLayout>()) layout->RepositionLater();
}
