// The dragons of the board. Until they are built there are none.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "game/objects/core/DrawnObject.h"

// Puts dragons beneath DrawnObject in two layers, each overriding a conversion call to return
// itself, so code that holds a DrawnObject can reach the derived type without a cast.
class Being : public DrawnObject {
    DESCRIBED(Being, DrawnObject)
public:
    Being* AsBeing() override { return this; }
};

class Monster : public Being {
    DESCRIBED(Monster, Being)
public:
    Monster* AsMonster() override { return this; }

    bool IsSummoned() const { return false; }
    bool IsAutonomous() const { return true; }
    // Accepts each request whatever force says, as no state is kept here that could refuse it.
    bool SetToIdleIfInterruptible(bool force) { return true; }
    const std::string& FirstName() const { return firstName; }
    void SetFirstName(std::string name) { firstName = std::move(name); }

    static void TrySendAttackerToTarget(DrawnObject& target) { UNBUILT("dragons that break things"); }
    static void TrySendDragonToInteractWithTarget_FromDoubleTap(DrawnObject& target) { UNBUILT("dragons sent by a double tap"); }

private:
    std::string firstName;
};
