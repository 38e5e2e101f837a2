// Texts that rise over the board, sway and shrink away: points, gains, warnings, praise for a chain.
//
//     FloatingText::CreateInfoText("Full", InfoTextColorID::Red, object);
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Event.h"
#include "game/core/Singletons.h"
#include "game/core/time/Timer.h"
#include "game/economy/CurrencyID.h"

class DrawnObject;
class Widget;

// Each has a template of its own, "FloatingTextPro_InfoNormal_" and the name.
ENUMERATION(InfoTextColorID, Blue, Green, Red, Red_EmptySpeace, Gold, Gold_Five, Gold_Five_EN)

ENUMERATION(TextAppearLocationID, OverlapObject, Left, Right, Above, Below)

class FloatingText : public Component {
    DESCRIBED(FloatingText, Component)
public:
    enum Entry { AtOnce, Grows };  // it is there at once, or grows from nothing

    // What can't be made gives none.

    // For features and warnings at a board object. Gold_Five and Red_EmptySpeace bring their own text.
    static FloatingText* CreateInfoText(std::string text, InfoTextColorID color, DrawnObject& object,
                                        Entry entry = Grows);
    struct InfoMotion {
        bool parentToObject = false;
        bool moveX = false, moveY = false, rotate = false;
        TextAppearLocationID location = TextAppearLocationID::Above;
    };
    static FloatingText* CreateInfoText(const std::string& text, InfoTextColorID color, DrawnObject& object,
                                        const InfoMotion& motion, Entry entry = Grows);
    static FloatingText* CreateInfoText(const std::string& text, InfoTextColorID color, Vec3 position,
                                        Entry entry = Grows);

    // It follows the speaker.
    static FloatingText* CreateOverheadSpeech(const std::string& text, const std::string& prefab, Vec3 position,
                                              SceneObject& attachTo, Entry entry = Grows);
    static FloatingText* CreateChainText(const std::string& key, int chainCount, Vec3 position, Entry entry = Grows);
    static FloatingText* CreateCelebrationText(Vec3 position, Entry entry = Grows);
    static FloatingText* CreateDragonPowerUp(DrawnObject* object, Entry entry = Grows);
    static FloatingText* CreateDragonPowerUp(DrawnObject* object, int amount, Entry entry = Grows);
    static FloatingText* CreateDragonPowerUpAtLocation(Vec3 position, int amount, Entry entry = Grows);
    // It flies on to the bar of the live event, when there is one.
    static FloatingText* CreateEventCurrencyAtLocation(Vec3 position, int amount, Entry entry = Grows);
    static FloatingText* CreateCurrencyFloatingText(const std::string& text, CurrencyID currency, Vec3 position,
                                                    int itemLevel, Entry entry = Grows);
    static FloatingText* CreateBonusPointsText(const std::string& text, int points, const std::string& prefab,
                                               Vec3 position, Entry entry = Grows);
    static FloatingText* CreateDeathHealedPointsText(int points, const std::string& prefab, Vec3 position,
                                                     Entry entry = Grows);

    // ---- on with a text ----
    FloatingText& FlyToPosition(Vec2 target, float seconds);  // in the world, at the end of its life
    FloatingText& OverUI(const Widget& widget);               // in front of the widget, in its layer
    FloatingText& Reparent(SceneObject& to);
    FloatingText& AddCompleteCallback(Callback<> call);  // as it ends

protected:
    void EachFrame() override;

private:
    // How it moves.
    struct Motion {
        float rise = 0.5f, drift = 0, tilt = 0;  // world units, to either side, and degrees
        float growTo = 1;
    };
    static FloatingText* Create(const std::string& text, const std::string& prefab, Vec3 position, const Motion& motion,
                                Entry entry);
    static FloatingText* Begin(SceneObject& made, const Motion& motion, Entry entry);
    void Init(const Motion& motion, Entry entry);
    void End();

    Timer m_lifetime{2.0f};
    Vec2 _targetPosition;
    float _additionalTravelTime = 0;  // to the target; none without one
    bool m_startedToMoveToPosition = false, m_startedScaleOut = false;
    Callback<> _callback;
};

// What the scene lays out for the texts: names of templates.
class FloatingTextManager : public Component, public SingleMono<FloatingTextManager> {
    DESCRIBED(FloatingTextManager, Component)
public:
    std::vector<std::string> ChainTextPrefabs;     // by the length of the chain; the last one for all longer ones
    std::vector<std::string> PointsAmountPrefabs;  // point texts take the first

    static std::string GetCurrencyFloatingText(CurrencyID currency);  // empty when it has none
};
