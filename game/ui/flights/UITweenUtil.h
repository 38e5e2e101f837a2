// The icon of a kind of object flies to a button of the HUD that keeps such things.
#pragma once

#include <string>

#include "engine/scene/Event.h"
#include "engine/scene/Vector.h"
#include "game/ui/flights/FliesFrom.h"

class MatchObjectDefinition;

class UITweenUtil {
public:
    static void PlayDrawnFlyTween(const std::string& prefabName, const MatchObjectDefinition& definition, Vec3 start,
                                  Vec3 end, FliesFrom from, float seconds, Callback<> landed = {});
    // Into the bag of the pets, and to the islands.
    static void PlayCollectDrawnTween(const MatchObjectDefinition& definition, Vec3 start, FliesFrom from,
                                      Callback<> landed = {});
    static void PlayCollectDrawnTweenToTravel(const MatchObjectDefinition& definition, Vec3 start, FliesFrom from,
                                              Callback<> landed = {});
};
