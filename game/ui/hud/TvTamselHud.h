// The guide character in a corner of the HUD: she comments on what happens with a face and her voice, and tells in a
// speech bubble what a level asks for.
//
//     TvTamselHud::SetExpression(TvTamselHud::Expression::Worried, 0.2f);   // from anywhere, with that chance
#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

class TvGoalSpeechBubble : public Component {
    DESCRIBED(TvGoalSpeechBubble, Component)
public:
    Ref<Sprite> icon;
    Ref<Label> countLabel;
    void SetInfo(const std::string& objPrefabName, int count);
};

class TvGenericSpeechBubble : public Component {
    DESCRIBED(TvGenericSpeechBubble, Component)
public:
    Ref<Sprite> iconSprite;
    Ref<Label> textLabel, infoLabel;
    void SetInfo(const std::string& iconName, const std::string& text, const std::string& info);
};

class TvTamselHud : public Component {
    DESCRIBED(TvTamselHud, Component)
public:
    NESTED_ENUMERATION(Expression, Normal, Happy, Excited, Worried, Surprised, Impressed)
    static constexpr float K_GOAL_DURATION = 5;                                           // of a bubble, in seconds
    static constexpr float K_EXPRESSION_DURATION_MIN = 2, K_EXPRESSION_DURATION_MAX = 5;  // of a face

    // Does nothing where she isn't.
    static void SetExpression(Expression expression, float chance);
    void SetExpression(Expression expression);

    void ShowGoalBubble(const std::string& goalPrefabName, int count);
    void ShowGenericBubble(const std::string& spriteName, const std::string& text, const std::string& info);
    void HideGenericBubble();
    void OnTapGoalBubble();
    void OnTapTamselWorldMap() { HideGenericBubble(); }

    // Her face alone, wherever she is drawn; and one of the sounds that go with it.
    static void Show(Sprite& face, Expression expression);
    static void PlayRandomSound(Expression expression);

    Ref<Sprite> faceSprite;
    Ref<SceneObject> eyelids;  // they blink with the normal face only
    Ref<Animator> animator;
    Ref<TvGoalSpeechBubble> goalBubble;
    Ref<TvGenericSpeechBubble> genericBubble;

protected:
    void Created() override;
    void Disabled() override;

private:
    bool CanSpeak() const;
    Routine Play(Expression expression, float seconds);
    void Face(Expression expression);

    bool isAnimating = false;
};
