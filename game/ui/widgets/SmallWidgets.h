// Small parts of panels and of the notes over the board.
#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/text/TextLayout.h"

class Label;
class Slider;
class TextMesh;

// Counts down to something that spoils. Its owner sets how long it is still good.
class ProgressMeter_TimeDown : public Component {
    DESCRIBED(ProgressMeter_TimeDown, Component)
public:
    NESTED_ENUMERATION(TimeDownEndStateID, KillMeter, ShowExpired)
    TimeDownEndStateID m_endState = TimeDownEndStateID::ShowExpired;
    Ref<SceneObject> m_sprite_clock, m_sprite_skull;
    Ref<Label> m_label_header, m_label_timer;
    Ref<Slider> m_meter;
    float m_duration = 0, m_secondsLeft = 0;

protected:
    void EachFrame() override;

private:
    void Expire();
    bool m_expired = false;
};

// The score stands out more where it decides.
class ScoreBackdrop : public Component {
    DESCRIBED(ScoreBackdrop, Component)
protected:
    void EachFrame() override;
};

class LoadingIndicator : public Component {
    DESCRIBED(LoadingIndicator, Component)
public:
    float speed = 200;  // degrees a second

protected:
    void EachFrame() override;
};

// How a label looks.
struct TextAttr {
    RECORD(TextAttr)
    Color color, effctColor;
    TextEffect effect = TextEffect::None;
    Vec2 effectiveSpacing{1, 1};
    void SetAttr(Label& label) const;
};

// A text that several meshes show together.
class TextMeshRich : public Component {
    DESCRIBED(TextMeshRich, Component)
public:
    std::vector<Ref<TextMesh>> m_TextMeshList;
    void Updatetext(std::string_view text);
};

class Component_FreeButton : public Component {
    DESCRIBED(Component_FreeButton, Component)
public:
    void Init(Callback<> click) { freeBtnEvent = std::move(click); }
    void Clicked() { freeBtnEvent(); }

private:
    Callback<> freeBtnEvent;
};
