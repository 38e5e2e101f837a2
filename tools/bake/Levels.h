// Levels, written as rows of letters:
//
//     g  ground Cell_Grass            what each letter stands for; "." is nothing
//     F  ground Cell_Grass, object Flower_1
//     2  dead 2                       also: fog A, key Key_A, leftwall NAME, rightwall NAME, camera
//     s  ground Cell_Sand/Cell_Shells two that take turns, as on a chessboard
//
//     map
//     .ggF
//     ggg.
//
//     map                             laid over the first: each thing has a layer of its own
//     .2..
//     ....
//
//     T  object Tree_*                a chain; in a map of "steps" each cell takes two characters
//
//     steps
//     . . T1T2
//     . . . T1
//
//     objects                         what has no letter, by its cell; 0 0 is the lower left one
//     Castle_1 3 0
//
//     decorations                     templates Decorate/NAME: place; then, where they differ, angles and scale
//     Cloud_1 2.5,-1,0 0,0,15 1.2,1.2,1
//
// An object of several cells stands where its lower left one is.
#pragma once

#include <filesystem>

class Results;
struct BakeOptions;

// Also makes the tile sets, which number everything that any level names. The numbers of what lies below stay.
void BakeLevels(const std::filesystem::path& source, const BakeOptions& options, Results& results);
