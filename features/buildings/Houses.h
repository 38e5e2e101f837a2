// How a house comes to be and grows: a foundation takes four pieces, a worker finishes it, and pieces of its chain make
// it rise star by star.
#pragma once

#include "engine/scene/SceneObject.h"

class DrawnObject;
class MatchObjectDefinition;

namespace Houses {

// Whether it takes a piece of that kind now.
bool Takes(const DrawnObject& house, const MatchObjectDefinition& piece);
// The piece is used up by whoever gives it.
void Give(DrawnObject& house, const MatchObjectDefinition& piece);

}  // namespace Houses

// Marks on a thing that fill one after the other, such as stars or the pieces of a foundation: a child node for each,
// with "On" in it, and "Ready" for what could be filled now.
class FillingMarks : public Component {
    DESCRIBED(FillingMarks, Component)
public:
    void Show(float filled, int ready = 0);  // 2.5: two, and half of the third
};
