// Who comes to the home board with an event. He stands where its menu tells, and when he leaves, something of his keeps
// the place until he is back.
//
//     constexpr ActivityGuest farmer{CategoryID::MainActivityHarvestRole, 1, "TransparentStaticHarvest"};
#pragma once

#include <string>

#include "game/objects/definitions/CategoryID.h"

class DrawnObject;
class MainActivity;

struct ActivityGuest {
    CategoryID category;
    int number;  // among the event's guests, from 1
    const char* keepsPlace;

    std::string KindIn(const MainActivity& event) const;
    DrawnObject* Here() const;
    // Who is here already stays. None when there is no place for him.
    DrawnObject* Come(const MainActivity& event) const;
    void Leave(const MainActivity& event) const;
};
