// What happens in the game, in the order of a day in it. Who tells of a moment knows nobody who hears of it.
//
// Where features must follow each other, a moment has turns, in their order. Most name a single feature.
#pragma once

#include <string>
#include <vector>

#include "game/core/Moment.h"

class Board;
class DrawnObject;
class Goal;
class Level;
enum class CurrencyID : int;
enum class DeathReasonID : int;
enum class LandType : int;
struct ABChoice;
struct ABPlayer;
struct Deed;
struct Merge;
struct SaveData_Level;
struct SaveFiles;

// clang-format off

// A level has been entered.
enum class LevelTurn {
    // what its land shows
    DailyTasks, ResidentGifts, EndedIslands, Atlas,
    // its first panels
    Guides, MainActivities, SkinPreview, HeadIcons, Notices, IslandEvents, DailyPacks, GuideCharacter,
    // who lives or waits there
    Goals, AlarmClocks, Dragons, LiveEvents,
    // what lies on its board
    SoftGuides, LivingObjects, FirstGoal, SoftExcavation, FishFeeding, GuideChair, SouvenirBoxes, FirstGet
};

// An object has appeared.
enum class ObjectTurn {
    FourPieces, Roles, Tasks, LootOrbs, OpenSites, FinishedSites, Repairs, Renderers, Skins, ActivityLevels,
    ActivityMaterials
};

// Things have merged. The result isn't initialised before its turn.
enum class MergeTurn {
    Copies, FirstDragon, GuideCharacter, Result, ShipMaterials, Guides, Experience, PushBalls, Deeds, Sites, Fish
};

// A second has passed on an island.
enum class SecondTurn { Buttons, NewDay, ShopOffers, TimedPacks, MainActivities, Islands, Events };

enum class DayTurn { EnergyShops, ResidentGifts, Login, VipTasks, Energy };

// clang-format on

namespace Moments {

// Features tell what they know of the player, by which the groups of files that he needs are chosen.
inline Moment<ABPlayer&> GroupsWanted;
inline Moment<const ABChoice&> GroupsChosen;
// The home island's map is read, and what the player has added to it.
inline Moment<std::vector<std::string>&> HomeMapChosen;
// The board has its map and its fog, but no cells yet.
inline Moment<Board&, Level&> BoardBegins;
// What the level's save holds stands on it.
inline Moment<Level&> BoardRestored;
// All stands as the player left it; the HUD doesn't know it yet.
inline Moment<Level&> LevelBegins;
// It stands and is played, and the HUD knows its land.
inline Moment<Level&> LevelEntered;
// Each frame in which its time goes on.
inline Moment<Level&> LevelPlays;
// For each level by which the island rises.
inline Moment<Level&> IslandRose;
inline Moment<Level&> LevelWon, LevelLost;
// The HUD shows that the island has risen: its level now, and the one shown before.
inline Moment<int, int> RiseShown;
// A goal's count is another one.
inline Moment<Goal&> GoalCounted;
// A step towards it was done, or all; the latter shows after so many seconds.
inline Moment<Goal&> GoalNearer;
inline Moment<Goal&, float> GoalReached;
// On that land an island opens for some days.
inline Moment<LandType> IslandOpens;
// The time of a saved island is over: what the player has there comes home, and is struck out in its save. Should a
// wrong clock have ended it, it goes on with the rest.
inline Moment<SaveData_Level&> IslandLeft;
// The world map stands.
inline Moment<> MapEntered;
// Nothing that stood in the scene may be kept.
inline Moment<> SceneLeft;
// The player is back from another program.
inline Moment<> Resumed;
// He was away for so long that the server has forgotten him, and the game must end.
inline Moment<> SessionLost;

// The finger takes an object, or has just pulled it out of a panel.
inline Moment<DrawnObject&> Held;
// Each frame while it rests there, and for how many seconds by now.
inline Moment<DrawnObject&, float> Pressed;
// Each frame.
inline Moment<DrawnObject&> Dragged;
// It rests again, if it's still there.
inline Moment<DrawnObject&> LetGo;

// At the end of its initialisation; ends with the object.
inline Moment<DrawnObject&> ObjectAppeared;
// Made on living land, healed, or alive when a level is entered.
inline Moment<DrawnObject&> ObjectLives;
// Not told when the whole scene goes.
inline Moment<DrawnObject&, DeathReasonID> ObjectGone;
// With what takes its place, before that is initialised.
inline Moment<DrawnObject&, DrawnObject&> Replaced;
// It was tapped, and the player has confirmed that where it asks; it has done what it does by itself.
inline Moment<DrawnObject&> TapConfirmed;
// Likewise, with a second tap, if the first one was nothing to it.
inline Moment<DrawnObject&> DoubleTapped;
// A tap takes it, or what it has brought forth.
inline Moment<DrawnObject&> Collected;
// Whatever the tap does is done; the object may be on its way out.
inline Moment<DrawnObject&> Tapped;
// It has let out what it held.
inline Moment<DrawnObject&> GaveOut;
// With the main result; ends with it.
inline Moment<const Merge&, DrawnObject&> Merged;
// The player may want the tip of that name.
inline Moment<const std::string&> TipAsked;

// The player has more or less of it than before.
inline Moment<CurrencyID> AmountChanged;
// The player has done something that tasks may count; see Deeds.h.
inline Moment<const Deed&> Done;

// He lacks gems; whether the shop stood open.
inline Moment<bool> GemsWanted;
// The publisher gives what he has paid for, by the number of its own.
inline Moment<int> ItemPaid;

// The things on the board are about to be saved: what was only tried goes back.
inline Moment<> BoardSaves;
// Who owns a file of its own adds it to those that are written together.
inline Moment<SaveFiles&> Saving;

inline Moment<> EachSecond;
inline Moment<> NewDay;

}  // namespace Moments
