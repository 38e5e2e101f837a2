// Pages that explain something, in a row: a tap leads on to the last one, and then back to the first.
//
//     <node name="Pages" from="InfoPager"><node name="Sheets"><node name="First">…</node><node
//     name="Second">…</node></node></node>
#pragma once

#include <map>
#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "game/ui/widgets/Rows.h"

class InfoPager : public Component {
    DESCRIBED(InfoPager, Component)
public:
    Ref<SceneObject> pages;   // hang below it
    Ref<Rows> dots;           // one for each
    Ref<SceneObject> arrows;  // may be none
    int offSetX = 1000;       // from one to the next
    float moveTime = 0.5f;

    void OnClickSwitch();
    int Current() const { return current; }

protected:
    void Enabled() override;

private:
    int Count() const { return int(pages->Children().size()); }
    void Place(int but = -1);
    void ShowDots();

    // The next time, pages of that name begin where the player has left them.
    static inline std::map<std::string, int> left;
    int current = 0;
    bool isMoveLeft = true;
    TweenHandle moving;
};
