// A button at an edge of the HUD. It lies with its feature, as a template "Hud/EDGE/NAME", which the HUD finds by
// itself:
//
//     <node name="Hud/Left/taskObj" from="HudButton"><HudButton lands="MainLand" guide="16" panel="TaskUIPanel"/>
//         <node name="Icon"><Sprite picture="ui|List"/></node>
//     </node>
//
// What a template can't say, the feature joins in its own source, by the button's name or its panel's:
//
//     static const bool joined = HudButton::Marks("TaskUIPanel", [] { return TaskRedUtils::HaveDailyTaskRed(); });
//
// All is asked each second, and when the land or a guide changes.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/lands/LandType.h"

class Component_Ui_CloseWithExternalTap;
class Label;

class HudButton : public Component {
    DESCRIBED(HudButton, Component)
public:
    std::vector<LandType> lands;  // where it stands; everywhere when none
    std::vector<int> guide;       // what must be done before, for each of the lands in their order
    int opens = 0;                // until this guide is done it is there, but says on a tap that it isn't open yet
    int order = 0;                // in its row
    // The full-screen panel, or else dialog, that it opens. As long as there is none, neither is the button.
    std::string panel;
    Ref<SceneObject> mark;
    Ref<Label> badge;

    // Whether it is there; all must agree. Whether something new waits behind it; one is enough.
    static bool Shows(const char* button, std::function<bool()> isThere);
    static bool Marks(const char* button, std::function<bool()> isNew);
    // A short text on it, such as a time left or "3/5"; none while it is empty.
    static bool Badge(const char* button, std::function<std::string()> text);
    // Whether it opens before the guide that opens it otherwise; never while one runs.
    static bool OpensEarly(const char* button, std::function<bool()> isOpen);
    // What a tap does in place of opening the panel.
    static bool Taps(const char* button, std::function<void()> answer);
    // The one that a guide seeks: it takes the place of another, rather than wait behind "…".
    static inline std::string sought;

    // The one that shows on the HUD, or behind which it waits; or none.
    static SceneObject* Find(std::string_view button);
    static void RefreshAll();

    void OnClick();  // a guide may hold it back
    // For a button that no template stands for; a long time is cut to its first unit.
    void ShowBadge(const std::string& text);

private:
    friend class HudButtons;
    bool Is(std::string_view button) const { return button == Object().Name() || button == panel; }
    bool HasAnswer() const;
    bool IsOpen() const;
    bool IsThere() const;
    bool IsPointedAt() const;
    void Refresh();

    bool wasAsked = false, isThere = false;
};

// A row of such buttons: those whose templates begin with one of these texts. Where there are more than it has room
// for, the last place unfolds the others, until something opens.
class HudButtons : public Component {
    DESCRIBED(HudButtons, Component)
public:
    std::vector<std::string> of;
    int room = 0;
    Ref<SceneObject> more;  // none: it has room for all

    void Refresh();
    void OnClickMore();

protected:
    void Created() override;

private:
    void Fold(const std::vector<HudButton*>& there);
    Ref<Component_Ui_CloseWithExternalTap> unfolded;  // while all show
};
