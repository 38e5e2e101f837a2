// Areas of the world outside which nothing shows: scroll panels and masks. Vertices carry the number of theirs.
#pragma once

#include "engine/scene/Vector.h"

class Clips {
public:
    static constexpr int limit = 256;

    // A number of one's own; 0, which clips nothing, when all are taken.
    static int Take();
    static void Release(int number);
    // The area may change at any time; it is cut to that of the outer clip when drawing.
    static void Set(int number, const Box& area, int outer = 0);
    // As it stands now, cut to the outer ones.
    static Box Area(int number);
};
