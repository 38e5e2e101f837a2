// Somebody on the board who asks for things there: what it is floats above him, and he looks again when anything has
// changed. The template "ActivityRoleTooglePanel" is what floats.
//
//     void Farmer::Look() { ShowWish(order.IsComplete() ? nullptr : &order); }
#pragma once

#include "engine/scene/SceneObject.h"
#include "features/orders/MaterialOrder.h"

class DrawnObject;

class Guest : public Component {
    DESCRIBED(Guest, Component)
public:
    // What lies on the board has changed: all look again, once in this frame.
    static void LookAgain() { ++changes; }
    DrawnObject& Drawn() const;
    virtual void Tapped() {}

protected:
    virtual void Look() = 0;
    void ShowWish(const MaterialOrder* order);  // none: nothing floats there

    void EachFrame() override;
    void Destroyed() override;

private:
    static inline int changes = 1;
    int seen = 0;
    Ref<SceneObject> wish;
    MaterialOrder shown;  // there
};
