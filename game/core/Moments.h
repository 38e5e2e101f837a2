// What happens in the game, in the order of a day in it. Who tells of a moment knows nobody who hears of it.
#pragma once

#include "game/core/Moment.h"

class DrawnObject;
class Level;
enum class DeathReasonID : int;
struct Deed;
struct Merge;
struct SaveFiles;

namespace Moments {

// It stands, and the HUD knows its land.
inline Moment<Level&> LevelEntered;
inline Moment<Level&> LevelWon, LevelLost;
// Nothing that stood in the scene may be kept.
inline Moment<> SceneLeft;

// At the end of its initialisation; ends with the object.
inline Moment<DrawnObject&> ObjectAppeared;
// Made on living land, healed, or alive when play begins.
inline Moment<DrawnObject&> ObjectLives;
inline Moment<DrawnObject&, DeathReasonID> ObjectGone;
inline Moment<DrawnObject&> Tapped;
// With the main result.
inline Moment<const Merge&, DrawnObject&> Merged;

// The player has done something that tasks may count; see Deeds.h.
inline Moment<const Deed&> Done;

// Who owns a file of its own adds it to those that are written together.
inline Moment<SaveFiles&> Saving;

inline Moment<> EachSecond;
inline Moment<> NewDay;

}  // namespace Moments
