// Balloons that drift over the board with something that the player may want: an offer, or a gift. A merge or a
// finished building far up its chain brings one, once there is a dialog that sells what it carries.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/save/records/SaveFields.h"

class Figure;
class MatchObjectDefinition;
class SpriteRenderer;

class PushBall : public Component {
    DESCRIBED(PushBall, Component)
public:
    Ref<SpriteRenderer> m_PushDrawnRenderer;
    Ref<Figure> m_BallSpineAni;

    void Init(const std::string& pushName, bool isGiftPush);
    void Restored() { Init(m_ballDrawnName, m_IsGiftPush); }
    std::string m_ballDrawnName;  // what it carries
    bool m_IsGiftPush = false;    // a gift, not a thing that is shown
    static const SaveFields<PushBall> fields;
};

class GameDrawnPushManager {
public:
    // If that was far enough up its chain.
    static void PushBalloon(const MatchObjectDefinition& made, Vec2 position);
    static void PushGiftBallon(const std::string& giftCostName, Vec2 position);
    static bool HasSameNameBallInBoard(const std::string& ballPrefabName);

    static bool IsWorthABall(const MatchObjectDefinition& made);

private:
    // The zero vector stands for the middle of the screen.
    static void CreatPushBall(const std::string& pushName, Vec2 position, bool isGiftPush);
};
