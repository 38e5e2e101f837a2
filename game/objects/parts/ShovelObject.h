// The shovel that clears rubbish away. It is dragged from its button onto the board, asks, and digs; a tap on the
// button tells how.
#pragma once

#include <string>

#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/panels/SlidingPanel.h"

class DrawnObject;
class MatchObjectDefinition;

class ShovelObject : public Component {
    DESCRIBED(ShovelObject, Component)
public:
    // ---- for the object mover; there is one at a time ----
    static void AddTo(DrawnObject& shovel);
    static void OnHoverAni(DrawnObject* under);  // it is held over that, or over nothing
    static void AskToDig(DrawnObject& object);
    static void ForceComplete();  // one that still digs is done at once

private:
    void DoDigging();
    void Complete();

    static inline Ref<ShovelObject> instance;
    Ref<DrawnObject> target;
    bool isDigging = false;
};

// Whether that may go.
class ChanchuDefinition : public ModalDialogDefinition {
public:
    explicit ChanchuDefinition(const MatchObjectDefinition& kind) : ModalDialogDefinition("chanchu"), kind(kind) {}
    const MatchObjectDefinition& kind;
};
class ChanchuPopPanel : public ModalDialog {
    DESCRIBED(ChanchuPopPanel, ModalDialog)

protected:
    void Fill() override;
};

class ShovelTipUIPanel : public SlidingPanel {
    DESCRIBED(ShovelTipUIPanel, SlidingPanel)

protected:
    void Fill() override {}
};

// On the HUD's button.
class ShovelButton : public Component {
    DESCRIBED(ShovelButton, Component)
public:
    void OnDragStartShovel();
    void OnDragShovel();

private:
    bool shovelStart = false;  // one drag makes one shovel
};
