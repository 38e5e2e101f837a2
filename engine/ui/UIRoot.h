// The screen as a widget: 1440 units high and as wide as the screen is. All panels hang below it, and so does the
// camera that sees them.
#pragma once

#include "engine/ui/Widget.h"

class Camera;

class UIRoot : public Widget {
    DESCRIBED(UIRoot, Widget)
public:
    static constexpr int screenHeight = 1440;
    static constexpr float unit = 1.0f / 720;  // of the world

    // The one in the present scene, or none.
    static UIRoot* Instance();
    Camera* GetCamera() const;

protected:
    void Enabled() override;

private:
    Vec2 Measure(Vec2 told) const override;
};
