// Things on the board that are worth something and fly to it when they are tapped. The worth is the object's strength.
#pragma once

#include "engine/scene/SceneObject.h"

class Component_PointsObject : public Component {
    DESCRIBED(Component_PointsObject, Component)
public:
    void Event_PointsHitUI();  // points of the level
};

class Component_PremiumCurrency : public Component {
    DESCRIBED(Component_PremiumCurrency, Component)
public:
    void Event_PremiumCurrencyHitUI();
};
