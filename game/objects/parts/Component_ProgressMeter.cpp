/*
 * Keeps a bar hovering over a scene object. Init hangs the bar under the root of the in-world
 * interface and not under the object, so LateFrame has to carry it along and Destroyed has to
 * remove it. EachFrame checks that bar and slider are still there and then runs the optional
 * callback, through which an owner can update the meter. Setters whose part of the bar is absent
 * do nothing.
 */
#include "game/objects/parts/Component_ProgressMeter.h"

#include "engine/render/Renderable.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/board/Board.h"
#include "game/core/Globals.h"

DESCRIBE(Component_ProgressMeter)

void Component_ProgressMeter::Init(SceneObject& positionRelativeTo, const std::string& barPrefabName,
                                   float verticalDisplacement, bool searchForLabelToUpdate) {
    // If the prefab gives no object, the meter stays without a bar, and the next Verify detaches
    // it.
    if (SceneObject* bar = Globals::CreateFromPrefab(barPrefabName))
        Init(positionRelativeTo, *bar, verticalDisplacement, searchForLabelToUpdate);
}

void Component_ProgressMeter::Init(SceneObject& positionRelativeTo, SceneObject& bar, float verticalDisplacement,
                                   bool searchForLabelToUpdate) {
    m_positionRelativeTo = positionRelativeTo;
    m_verticalDisplacement = verticalDisplacement;
    ProgressBar = bar;
    bar.SetActive(true);
    SceneObject* root = Board::InWorldUIRoot();
    // The parent comes first: the layer is taken from it, and the angles and scale set below are
    // relative to it.
    bar.SetParent(root, false);
    if (root) Globals::SetLayerOnAll(bar, root->layer);
    bar.SetLocalAngles({});
    bar.SetLocalScale(k_UitoWorldProgressMeterScale);
    ProgressBarSlider = bar.Get<Slider>();
    if (searchForLabelToUpdate) OptionalLabel = bar.GetInChildren<Label>();
    // Placed at once, or the bar could show at its old place until the first LateFrame.
    UpdatePosition();
}

void Component_ProgressMeter::Destroyed() {
    if (ProgressBar) ProgressBar->Destroy();
}

void Component_ProgressMeter::SetProgress(float share) {
    // An unchanged share isn't written again, as callers such as DragonWork call this every frame
    // while work goes on.
    if (ProgressBarSlider && ProgressBarSlider->Value() != share) ProgressBarSlider->SetValue(share);
}
void Component_ProgressMeter::SetLabel(std::string_view text) {
    if (OptionalLabel && OptionalLabel->Text() != text) OptionalLabel->SetText(text);
}
int Component_ProgressMeter::BarWidth() const {
    const Widget* widget = ProgressBar ? ProgressBar->Get<Widget>() : nullptr;
    return widget ? widget->Width() : 0;
}
void Component_ProgressMeter::SetBarWidth(int width) {
    if (Widget* widget = ProgressBar ? ProgressBar->Get<Widget>() : nullptr) widget->SetWidth(width);
}
Component_ProgressMeter& Component_ProgressMeter::CallOnUpdate(std::function<void(Component_ProgressMeter&)> call) {
    // There is one callback at a time: a new one replaces the last, and an empty one ends the
    // calls.
    callback = std::move(call);
    return *this;
}

void Component_ProgressMeter::UpdateSortLayer(int sort) {
    if (!ProgressBar) return;
    // The number is added, not set, so the parts of the bar keep their order among themselves and
    // calls add up: 5 and then -5 restores the start.
    for (Renderable* renderer : ProgressBar->GetAllInChildren<Renderable>()) renderer->sortingOrder += sort;
}
void Component_ProgressMeter::ChangeSortName(const SortingLayer& layer) {
    if (!ProgressBar) return;
    for (Renderable* renderer : ProgressBar->GetAllInChildren<Renderable>()) renderer->sortingLayer = layer;
}

void Component_ProgressMeter::ShowFreeBtn(bool on, Callback<> clicked) {
    SceneObject* button = ProgressBar ? ProgressBar->Find("Free") : nullptr;
    // The handler is set only when the button changes from hidden to shown; another one passed
    // while it is already shown is ignored.
    if (!button || button->IsActive() == on) return;
    button->SetActive(on);
    if (on) button->Get<Button>()->click.Set(this, [clicked] { clicked(); });
}

bool Component_ProgressMeter::Verify() {
    // Init looks for the slider on the bar's own object, so a bar without one there is detached in
    // its first frame.
    if (ProgressBar && ProgressBarSlider) return true;
    DetachProgressBar();
    return false;
}
void Component_ProgressMeter::EachFrame() {
    if (Verify() && callback) callback(*this);
}
void Component_ProgressMeter::LateFrame() {
    if (Verify()) UpdatePosition();
}

void Component_ProgressMeter::UpdatePosition() {
    if (!ProgressBar || !m_positionRelativeTo) return;
    // The extra 0.3 goes on top of the displacement given to Init: with 2, the bar stands 2.3
    // above the object's position.
    Vec3 place = m_positionRelativeTo->Position() + Vec3(0, m_verticalDisplacement + 0.3f, k_meterZAddition);
    // Spares the bar a new position while its object stands still.
    if (place == m_lastPosition) return;
    m_lastPosition = place;
    ProgressBar->SetPosition(place);
}
