/*
 * Gives the guide character a face, a voice and two speech bubbles, and hooks her up to the game's
 * moments at the end. A face request passes the chance test, then the checks on the scene, and
 * ends in the routine Play, which holds the expression for a few seconds and returns to the normal
 * face. The flag isAnimating lets one face run at a time; a request that comes meanwhile is
 * dropped, not queued. Bubbles go another way: they ignore that flag and close by a timed routine
 * of their own.
 */
#include "game/ui/hud/TvTamselHud.h"

#include "engine/scene/Scene.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/merge/ObjectMerging.h"
#include "game/ui/hud/HudSide.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(TvGoalSpeechBubble, icon, countLabel)
DESCRIBE(TvGenericSpeechBubble, iconSprite, textLabel, infoLabel)
DESCRIBE(TvTamselHud, faceSprite, eyelids, animator, goalBubble, genericBubble, OnTapGoalBubble, OnTapTamselWorldMap)

// ---- faces ----

// Her drawings and sounds are called by the expression; the normal face is silent.
void TvTamselHud::Show(Sprite& face, Expression expression) {
    // The names stand in the order of the enumeration, so a new expression needs its name at the
    // same place. The remainder keeps the index inside the array: a value of 6 would show "normal"
    // again.
    static constexpr const char* names[]{"normal", "happy", "excited", "worried", "surprised", "impressed"};
    UiAtlasUtils::SetSprite(face, "tamsel", names[size_t(expression) % std::size(names)]);
}
void TvTamselHud::PlayRandomSound(Expression expression) {
    if (expression != Expression::Normal)
        AudioManager::Instance()->PlayByBundle("SFX_Bundle_Tamsel_" + ToText(expression), BundlePlayTypeID::Random);
}

void TvTamselHud::SetExpression(Expression expression, float chance) {
    // The roll must not exceed the chance, so a higher chance lets more requests through.
    if (chance < Globals::RandomFloat()) return;
    if (auto* character = Scene::FindFirst<TvTamselHud>()) character->SetExpression(expression);
}
void TvTamselHud::SetExpression(Expression expression) {
    // Home and event areas are shut out here, while CanSpeak shuts out event areas only.
    if (!Object().IsActiveInTree() || isAnimating || Game::InAHomeArea() || Game::InAnEventArea()) return;
    // A number cast to the enumeration without a name of its own stops here, before a sound bundle
    // is looked up by that name.
    if (!NamesOf(expression).Find(int(expression)))
        return Log::Info("[TamselHUD] Expression is not found: {}", ToText(expression));
    Run(Play(expression, Globals::Random(K_EXPRESSION_DURATION_MIN, K_EXPRESSION_DURATION_MAX)));
}

Routine TvTamselHud::Play(Expression expression, float seconds) {
    // Set before the wait and cleared after it, so SetExpression turns others away for the whole
    // two to five seconds.
    isAnimating = true;
    if (animator) animator->Trigger("Bounce");
    PlayRandomSound(expression);
    Face(expression);
    co_await WaitSeconds(seconds);
    Face(Expression::Normal);
    isAnimating = false;
}

void TvTamselHud::Face(Expression expression) {
    if (faceSprite) Show(*faceSprite, expression);
    SetShown(eyelids, expression == Expression::Normal);
}

void TvTamselHud::Created() {
    SetShown(goalBubble, false);
    SetShown(genericBubble, false);
}
// Her routine has ended with her.
void TvTamselHud::Disabled() {
    HideGenericBubble();
    // When she is disabled during the wait, the last lines of Play don't run. The exchange clears
    // the flag in their place, without which she would refuse every later expression, and the face
    // is put back only if one was showing.
    if (std::exchange(isAnimating, false)) Face(Expression::Normal);
}

// ---- bubbles ----

void TvGoalSpeechBubble::SetInfo(const std::string& objPrefabName, int count) {
    // ShowGoalBubble has checked that the definition exists before it gets here; another caller
    // has to do the same.
    UiAtlasUtils::SetCreateItemSprite(*icon, MatchObjectDefinition::Find(objPrefabName));
    countLabel->SetText(std::to_string(count));
}
void TvGenericSpeechBubble::SetInfo(const std::string& iconName, const std::string& text, const std::string& info) {
    iconSprite->ShowPicture(iconName);
    textLabel->SetText(text);
    // Set both ways, since the same bubble is used again: a text without info hides the line, and
    // the next one with info brings it back.
    infoLabel->Object().SetActive(!info.empty());
    infoLabel->SetText(info);
}

bool TvTamselHud::CanSpeak() const { return Object().IsActiveInTree() && !Game::InAnEventArea(); }

// Hidden before, its wait ends with it.
static Routine HideLater(Ref<SceneObject> bubble) {
    co_await WaitSeconds(TvTamselHud::K_GOAL_DURATION);
    // The bubble may have been destroyed during the wait, so the reference is tested again.
    if (bubble) bubble->SetActive(false);
}

void TvTamselHud::ShowGoalBubble(const std::string& goalPrefabName, int count) {
    // A goal whose name has no definition shows no bubble at all, rather than one without a
    // picture.
    if (!CanSpeak() || !goalBubble || !MatchObjectDefinition::Find(goalPrefabName)) return;
    goalBubble->Object().SetActive(true);
    goalBubble->SetInfo(goalPrefabName, count);
    // The wait runs on the bubble and not on her, so the bubble has to be active before this.
    goalBubble->Run(HideLater(goalBubble->Object()));
}
void TvTamselHud::ShowGenericBubble(const std::string& spriteName, const std::string& text, const std::string& info) {
    if (!CanSpeak() || !genericBubble) return;
    genericBubble->Object().SetActive(true);
    genericBubble->SetInfo(spriteName, text, info);
    genericBubble->Run(HideLater(genericBubble->Object()));
}
void TvTamselHud::HideGenericBubble() { SetShown(genericBubble, false); }
void TvTamselHud::OnTapGoalBubble() { SetShown(goalBubble, false); }

// ---- what she hears of ----

static const bool greets = Moments::LevelEntered.Join(LevelTurn::GuideCharacter, "guide character", [](Level& level) {
    const LevelData& row = level.Data();
    for (TvTamselHud* character : Scene::FindAll<TvTamselHud>())
        character->ShowGoalBubble(row.LevelCompletion_PrefabName, row.LevelCompletion_PrefabAmount);
});

static const bool onMap = Moments::MapEntered.Join("guide character", [] {
    // Without such a screen the map is entered and nothing is switched.
    if (auto screen = InLevel_UIEventHandler::Instance())
        screen->SetTamselHudActive(KessaryAppConfig::TOBBEL_ENABLED());
});
static const bool watchesMerges =
    Moments::Merged.Join(MergeTurn::GuideCharacter, "guide character", [](const Merge& merge, DrawnObject& made) {
        using Face = TvTamselHud::Expression;
        int level = made.Definition->ItemLevel;
        auto oneOf = [](Face a, Face b) { return Globals::CoinFlip() ? a : b; };
        // The tests aren't exclusive, and their order ranks them: once Play has set isAnimating,
        // the later requests do nothing. A level 5 result of a merge with depth 1 rolls at 0.5 for
        // Excited or Surprised, then at 0.5 for Excited. A result below level 4 that is no
        // monster, at depth 0, leaves her face alone.
        if (level >= 4 && level <= 7) TvTamselHud::SetExpression(oneOf(Face::Excited, Face::Surprised), 0.5f);
        if (level >= 8) TvTamselHud::SetExpression(Face::Impressed, 1);
        if (made.IsAMonster()) TvTamselHud::SetExpression(oneOf(Face::Excited, Face::Happy), 0.7f);
        if (merge.depth > 0) TvTamselHud::SetExpression(Face::Excited, 0.5f);
    });
