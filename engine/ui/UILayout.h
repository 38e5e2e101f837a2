// Finishes all panels before others follow them and before they are drawn: what was asked to be laid out, anchors,
// colours that pass down, windows, and the order of drawing.
#pragma once

class UILayout {
public:
    // The frame's share. Whoever needs it earlier asks the one widget: UpdateAnchors(), Reposition().
    static void Run();

    // Widgets are drawn in steps of four render queues from here on, so that something can stand between two of them.
    // Whatever else hangs below a panel is drawn after the widget before it in the tree, unless it has a queue of its
    // own.
    static constexpr int firstQueue = 3004, queueStep = 4;

private:
    class Walk;
    friend class UIPanel;
    static void Join(class UIPanel& panel);
    static void Leave(class UIPanel& panel);
};
