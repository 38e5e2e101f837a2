/*
 * Makes texts from templates, places them in the world and lets them rise, drift and tilt until
 * they destroy themselves. The public makers choose a template and a motion; the text is then
 * made, measured, placed and handed to Begin, which adds the component and starts its tweens. From
 * there EachFrame counts down the lifetime and starts the closing moves. A maker returns null when
 * its template can't be made or has no TextMesh, so callers check before they chain further calls.
 */
#include "game/ui/flights/FloatingText.h"

#include "engine/host/Clock.h"
#include "engine/render/TextMesh.h"
#include "engine/resources/Templates.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Widget.h"
#include "game/assets/AudioManager.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/widgets/GuiManager.h"

DESCRIBE(FloatingText)
DESCRIBE(FloatingTextManager, ChainTextPrefabs, PointsAmountPrefabs)

// ---- one text ----

static SceneObject* MakeText(const std::string& text, const std::string& prefab) {
    SceneObject* made = Templates::Make(prefab);
    auto* mesh = made ? made->GetInChildren<TextMesh>() : nullptr;
    if (mesh) {
        mesh->text = text;
        return made;
    }
    Log::Error("Could not instantiate Text from FloatingText::Create(): {}", text);
    // A template without a TextMesh was still made, and would stay in the scene.
    if (made) made->Destroy();
    return nullptr;
}

// It stands on the place.
FloatingText* FloatingText::Create(const std::string& text, const std::string& prefab, Vec3 position,
                                   const Motion& motion, Entry entry) {
    SceneObject* made = MakeText(text, prefab);
    if (!made) return nullptr;
    // Half the height up, so that the lower edge touches the place: a text 2 high is raised by 1.
    // It is measured before Begin, which may scale the text to nothing and so leave no height.
    made->SetPosition(position + Vec3{0, Renderable::BoundsOfTree(*made).Size().y / 2, 0});
    return Begin(*made, motion, entry);
}

FloatingText* FloatingText::Begin(SceneObject& made, const Motion& motion, Entry entry) {
    // The object must stand in its place by now, because the rise is relative to it.
    FloatingText& floating = made.Add<FloatingText>();
    floating.Init(motion, entry);
    return &floating;
}

void FloatingText::Init(const Motion& motion, Entry entry) {
    // A tilt of 6 gives an angle between -6 and 6 degrees.
    Object().SetLocalAngles({0, 0, Globals::Random(-motion.tilt, motion.tilt)});
    // growTo counts only here. A text that is there at once keeps the scale of its template.
    if (entry == Grows) {
        Object().SetLocalScale({0, 0, 1});
        Tweens::ScaleTo(Object(), {motion.growTo, motion.growTo, 1}, 0.5f, Axes::XY).Name("Floating Text - Scale Up");
    }
    // As long as the lifetime before any flight is added. The ease spends most of the rise early,
    // so the text lingers near its top.
    Tweens::MoveBy(Object(), {Globals::Random(-motion.drift, motion.drift), motion.rise}, 2)
        .Name("Floating Text - Rise")
        .Ease(Ease::OutQuint);
}

// At its end it flies to its target, and flattens into a line.
void FloatingText::EachFrame() {
    // With a flight of 0.5 seconds the lifetime is 2.5: the rise ends at 2, where 0.5 is left and
    // the flight begins, the flattening starts at 2.35, and the text ends at 2.5. The flags are
    // exchanged last in their conditions, so that they are set only when the time has come, and
    // each tween starts once.
    m_lifetime.Update(Clock::FrameTime());
    float left = m_lifetime.TimeLeft();
    if (_additionalTravelTime > 0 && left <= _additionalTravelTime && !std::exchange(m_startedToMoveToPosition, true))
        Tweens::MoveTo(Object(), _targetPosition, _additionalTravelTime, Axes::XY).InWorld();
    // The height goes to 0 and the width to 1, so a text that grew beyond 1 also becomes narrower.
    if (left <= 0.15f && !std::exchange(m_startedScaleOut, true))
        Tweens::ScaleTo(Object(), {1, 0, 1}, 0.15f, Axes::XY).Name("Floating Text - Scale Out");
    if (left <= 0) End();
}

void FloatingText::End() {
    // The callback is taken out before it runs, so it can't run twice, and the object still exists
    // while it does.
    std::exchange(_callback, {})();
    Object().Destroy();
}

FloatingText& FloatingText::FlyToPosition(Vec2 target, float seconds) {
    _targetPosition = target;
    _additionalTravelTime = seconds;
    // The flight prolongs the life instead of cutting into the rise. With 0 seconds there is no
    // flight, since EachFrame asks for more than 0.
    m_lifetime.AddTime(seconds);
    return *this;
}
FloatingText& FloatingText::OverUI(const Widget& widget) {
    // The layer is set on the whole tree, and each renderer in it is sorted one step after the
    // widget. The place given at creation is dropped for the origin of the parent.
    Globals::SetLayerOnAll(Object(), widget.Object().layer);
    Object().SetLocalPosition({});
    for (Renderable* each : Object().GetAllInChildren<Renderable>()) {
        each->sortingLayer = widget.sortingLayer;
        each->renderQueue = widget.renderQueue + 1;
    }
    return *this;
}
FloatingText& FloatingText::Reparent(SceneObject& to) {
    Object().SetParent(&to);
    // The place in the world is given up: the text goes to the origin of its new parent.
    Object().SetLocalPosition({});
    return *this;
}
FloatingText& FloatingText::AddCompleteCallback(Callback<> call) {
    // One callback is kept; a later call replaces it.
    _callback = std::move(call);
    return *this;
}

// ---- information ----

static std::string InfoPrefab(InfoTextColorID color) { return "FloatingTextPro_InfoNormal_" + ToText(color); }

FloatingText* FloatingText::CreateInfoText(const std::string& text, InfoTextColorID color, Vec3 position, Entry entry) {
    // The random rise and drift pull texts apart that start from the same place.
    return Create(text, InfoPrefab(color), position, {.rise = Globals::Random(0.5f, 1), .drift = 0.5f, .tilt = 6},
                  entry);
}

// ---- speech and praise ----

FloatingText* FloatingText::CreateOverheadSpeech(const std::string& text, const std::string& prefab, Vec3 position,
                                                 SceneObject& attachTo, Entry entry) {
    FloatingText* speech = Create(text, prefab, position, {.rise = 0.25f, .drift = 0.1f, .tilt = 2}, entry);
    // Not through Reparent, which would move the speech to the origin of the speaker.
    if (speech) speech->Object().SetParent(&attachTo);
    return speech;
}

static const std::string& ChainPrefab(int chainCount) {
    // Static, because a reference to it is returned.
    static const std::string none;
    const std::vector<std::string>& prefabs = FloatingTextManager::Instance()->ChainTextPrefabs;
    // With four templates a chain of 7 takes index 3, and a negative count takes index 0.
    return prefabs.empty() ? none : prefabs[std::clamp(chainCount, 0, int(prefabs.size()) - 1)];
}
FloatingText* FloatingText::CreateChainText(const std::string& key, int chainCount, Vec3 position, Entry entry) {
    return Create(ScriptLocalization::Get(key), ChainPrefab(chainCount), position,
                  {.rise = 1.5f, .drift = 0.2f, .tilt = 22, .growTo = 1.2f}, entry);
}
FloatingText* FloatingText::CreateCelebrationText(Vec3 position, Entry entry) {
    static const char* const keys[]{"Misc/Combo_3B", "Misc/Combo_3C", "Misc/Combo_4B", "Misc/Combo_4C",
                                    "Misc/Combo_5B", "Misc/Combo_6B", "Misc/Combo_8A", "Misc/Combo_8C"};
    int chains = int(FloatingTextManager::Instance()->ChainTextPrefabs.size());
    // Key and template are drawn independently of any real chain. The ranges run up to the last
    // index, 7 for the eight keys; max keeps the second one from ending at -1 when the list is
    // empty.
    return CreateChainText(keys[Globals::RandomInt(0, 7)], Globals::RandomInt(0, std::max(chains - 1, 0)), position,
                           entry);
}

// ---- amounts: greater ones grow larger, by their logarithm ----

static float LogShare(int amount, int most) { return std::log(float(std::max(amount, 1))) / std::log(float(most)); }

FloatingText* FloatingText::CreateDragonPowerUpAtLocation(Vec3 position, int amount, Entry entry) {
    // An amount of 1 or less grows to 1, about 65 to 2.5 and 4200 to 4, because 65 is near the
    // square root of 4200 and so has half its logarithm. Beyond 4200 it goes on growing slowly.
    return Create(fmt::format("+{}", amount), "FloatingTextPro_DragonPower_Up", position,
                  {.rise = 1, .drift = 0.1f, .growTo = LogShare(amount, 4200) * 3 + 1}, entry);
}

FloatingText* FloatingText::CreateEventCurrencyAtLocation(Vec3 position, int amount, Entry entry) {
    // 1 to 6 is short and 9 or more is long. The rest, such as 7 and 8, takes the medium sound. It
    // plays even when no text can be made.
    bool isLong = amount >= 9, isShort = amount >= 1 && amount <= 6;
    AudioManager::Instance()->PlayByClipName(isLong    ? "SFX_PointsEarned_Long_2"
                                             : isShort ? "SFX_PointsEarned_Short_2"
                                                       : "SFX_PointsEarned_Medium");
    FloatingText* text = Create(fmt::format("+{}", amount), "FloatingTextPro_EngagementEventCurrency", position,
                                {.rise = 1, .drift = 0.1f, .growTo = 1.5f}, entry);
    SceneObject* bar = HudButton::Find("LiveEventIcon");
    // The bar lies in the UI and the text in the world, so its place is converted first. Without a
    // bar the text just ends after its 2 seconds.
    if (text && bar) text->FlyToPosition(GuiManager::GetWorldPositionOfGUI(*bar).Flat(), 0.5f);
    return text;
}

FloatingText* FloatingText::CreateCurrencyFloatingText(const std::string& text, CurrencyID currency, Vec3 position,
                                                       int itemLevel, Entry entry) {
    std::string prefab = FloatingTextManager::GetCurrencyFloatingText(currency);
    // The lookup has already logged the currency that has no template.
    if (prefab.empty()) return nullptr;
    // Level 1 grows to 1 and each further level adds 0.2, so level 6 grows to 2.
    return Create(text, prefab, position,
                  {.rise = 0.5f, .drift = 0.1f, .tilt = 6, .growTo = float(itemLevel - 1) * 0.2f + 1}, entry);
}

FloatingText* FloatingText::CreateBonusPointsText(const std::string& text, int points, const std::string& prefab,
                                                  Vec3 position, Entry entry) {
    // 1 point grows to 1, about 725 to 2 and 525000 to 3.
    return Create(text, prefab, position,
                  {.rise = 0.5f, .drift = 0.1f, .tilt = 6, .growTo = LogShare(points, 525000) * 2 + 1}, entry);
}
FloatingText* FloatingText::CreateDeathHealedPointsText(int points, const std::string& prefab, Vec3 position,
                                                        Entry entry) {
    return Create(fmt::format("+{}", points), prefab, position,
                  {.rise = Globals::Random(0.5f, 1), .drift = 0.5f, .tilt = 6}, entry);
}

std::string FloatingTextManager::GetCurrencyFloatingText(CurrencyID currency) {
    switch (currency) {
        case CurrencyID::Emblems:
        case CurrencyID::Stone:
        case CurrencyID::Premium:
        case CurrencyID::Energy:
        case CurrencyID::Winnower:
            // The name of the currency is part of the name of the template, so renaming an
            // enumerator here also needs a renamed template.
            return "FloatingTextPro_" + ToText(currency) + "1";
        default:
            break;
    }
    Log::Error("Could not find a floating text prefab for currency ID: {}", ToText(currency));
    return "";
}

// ---- at board objects ----

FloatingText* FloatingText::CreateInfoText(std::string text, InfoTextColorID color, DrawnObject& object, Entry entry) {
    using enum InfoTextColorID;
    // These colors replace whatever text the caller passed.
    if (color == Gold_Five || color == Gold_Five_EN) text = ScriptLocalization::Get("Dialogs/MergeFiveBouns");
    if (color == Red_EmptySpeace) text = ScriptLocalization::Get("Script/Dialog_NotEnoughSpace_Title");
    // The default motion puts the text above the object, without drift or tilt.
    return CreateInfoText(text, color, object, InfoMotion{}, entry);
}

FloatingText* FloatingText::CreateInfoText(const std::string& text, InfoTextColorID color, DrawnObject& object,
                                           const InfoMotion& motion, Entry entry) {
    // Create can't be used here, since the place depends on the size of the finished text as well
    // as on the object.
    SceneObject* made = MakeText(text, InfoPrefab(color));
    if (!made) return nullptr;
    Box around = Globals::GetTotalBounds(*object.Root());
    Vec3 half = Renderable::BoundsOfTree(*made).Size() / 2, place = object.Position();
    // The text is set edge to edge with the object. If the object spans x from 2 to 4 and the text
    // is 2 wide, Right puts its center at 5 and its left edge at 4. The other axis keeps the
    // position of the object.
    switch (motion.location) {
        case TextAppearLocationID::Left:
            place.x = around.min.x - half.x;
            break;
        case TextAppearLocationID::Right:
            place.x = around.max.x + half.x;
            break;
        case TextAppearLocationID::Above:
            place.y = around.max.y + half.y;
            break;
        case TextAppearLocationID::Below:
            place.y = around.min.y - half.y;
            break;
        case TextAppearLocationID::OverlapObject:
            break;
    }
    made->SetPosition(place);
    // After the position, which was worked out in the world.
    if (motion.parentToObject) made->SetParent(object.LocalPositionAnimTarget());
    // Without moveY it still rises, by 0.2.
    return Begin(*made,
                 {.rise = motion.moveY ? Globals::Random(0.5f, 1) : 0.2f,
                  .drift = motion.moveX ? 0.5f : 0,
                  .tilt = motion.rotate ? 6.0f : 0},
                 entry);
}

FloatingText* FloatingText::CreateDragonPowerUp(DrawnObject* object, int amount, Entry entry) {
    if (!object || !object->Verify()) return nullptr;
    return CreateDragonPowerUpAtLocation(object->Position(), amount, entry);
}
FloatingText* FloatingText::CreateDragonPowerUp(DrawnObject* object, Entry entry) {
    // The definition is read from the object, so null has to be caught before the other overload
    // can do it.
    return object ? CreateDragonPowerUp(object, object->Definition->DragonPower, entry) : nullptr;
}
