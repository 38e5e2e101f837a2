// Where the player chooses his head, its frame, and the weather of his island; and his head on the HUD.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class Sprite;

class HeadDecoratePanel : public SlidingPanel {
    DESCRIBED(HeadDecoratePanel, SlidingPanel)
public:
    static inline Event<> hasClosed;

protected:
    void Fill() override;
    bool TabRedShow(int tab) const override;
    void Closed() override { hasClosed(); }
};

class PlayerHead : public Component {
    DESCRIBED(PlayerHead, Component)
public:
    Ref<Sprite> head, frame;
    float size = 104;  // of the head

protected:
    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void Refresh();
};
