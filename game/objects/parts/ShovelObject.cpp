/*
 * Runs the shovel from the drag on its button to the removal of an object. AddTo makes one shovel
 * the shared `instance`, which OnHoverAni, AskToDig and ForceComplete work on; without it they do
 * nothing. A yes to the question leads through DoDigging and its animation to Complete, while a no
 * puts the shovel away.
 */
#include "game/objects/parts/ShovelObject.h"

#include "engine/animation/Figure.h"
#include "engine/ui/Sprite.h"
#include "game/assets/AudioManager.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(ShovelObject)
DESCRIBE(ChanchuPopPanel)
DESCRIBE(ShovelTipUIPanel)
DESCRIBE(ShovelButton, OnDragStartShovel, OnDragShovel)

void ShovelObject::AddTo(DrawnObject& shovel) { instance = shovel.Object().GetOrAdd<ShovelObject>(); }

void ShovelObject::OnHoverAni(DrawnObject* under) {
    if (!instance) return;
    DrawnObject* diggable = under && under->Definition->Shovelable ? under : nullptr;
    // Goes on only when the target changes; otherwise each call over the same object would start
    // the animation again.
    if (diggable == instance->target) return;
    instance->target = diggable;
    Figure& figure = *Ref(instance->Object().GetInChildren<Figure>());
    if (diggable)
        figure.Play("show", true);
    else
        figure.Restart();
}

void ShovelObject::AskToDig(DrawnObject& object) {
    if (!instance) return;
    // Shovelable is not checked here, so the caller has to pass something that may be dug up.
    instance->target = object;
    auto question = std::make_shared<ChanchuDefinition>(*object.Definition);
    // The callback holds its own reference to this shovel, so the yes goes to the one that asked,
    // even if `instance` has changed since.
    question->SetCallbacks({instance.Get(), [shovel = instance] { shovel->DoDigging(); }},
                           {instance.Get(), [] { MasterObjectMover::Instance()->RemoveShovelObject(); }});
    PopupManager::Show(question, PopupAdditionMode::STACK);
}

void ShovelObject::DoDigging() {
    // The object may have vanished while the question was open.
    if (!target) return MasterObjectMover::Instance()->RemoveShovelObject();
    isDigging = true;
    HangUnder(target->Object(), "ShovelEffect");
    AudioManager::Instance()->PlayAt("SFX_RemoveFactory", target->Position(), 1);
    Ref(Object().GetInChildren<Figure>())->Play("working", false, {this, [this] { Complete(); }});
}

void ShovelObject::Complete() {
    // The animation's end and ForceComplete both lead here. The first to come clears the flag and
    // does the work; the other, or a call before any digging, does nothing.
    if (!std::exchange(isDigging, false)) return;
    // Copied first, because removing the shovel may take this component and its `target` along.
    Ref<DrawnObject> dug = target;
    MasterObjectMover::Instance()->RemoveShovelObject();
    if (dug && !dug->IsDying()) dug->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
}

void ShovelObject::ForceComplete() {
    if (instance) instance->Complete();
}

// What it can clear shines while the shovel is held.
static const bool marks =
    Moments::ObjectAppeared.Join(ObjectTurn::Renderers, "the shovel's marks", [](DrawnObject& object) {
        // The check for an existing effect keeps an object that appears again from getting a
        // second one.
        if (object.Definition->Shovelable && !object.m_ShovelHighlightEffect)
            object.m_ShovelHighlightEffect = HangUnder(*object.m_root, "ShovelHighlightEffect");
    });

// ---- the question ----

void ChanchuPopPanel::Fill() {
    const MatchObjectDefinition& kind = Told<ChanchuDefinition>().kind;
    Parts nodes = Object();
    // Shows the object in question, so the player sees what would be lost.
    UiAtlasUtils::SetCreateItemSprite(nodes.Get<Sprite>("Icon"), &kind, true);
    nodes.Text("Name", kind.Name());
}

// ---- the button ----

void ShovelButton::OnDragStartShovel() { shovelStart = !Questions::IsGuiding(); }
void ShovelButton::OnDragShovel() {
    // The first drag event after the start creates the shovel and clears the flag, so the many
    // that follow create no more. A drag begun during guidance never sets it.
    if (std::exchange(shovelStart, false)) MasterObjectMover::Instance()->CreateShovelObjectFromGUI();
}
