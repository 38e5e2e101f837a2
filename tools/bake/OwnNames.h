// What a group calls its own things, and what the game calls them. Its sources hold neither its number nor names that
// no other group may have; so a copy of its folder is another island. Inside A102:
//
//     Material_1_3           Assets\AB\A1021\Prefab\ActivityIsland_102_Material_1_3.prefab: a kind, and its drawing
//     SnowMerges             SnowMerges_102: a sound
//     Wish/Role_1_1          A102/Wish/Role_1_1: a term of its texts
//     Island                 Level_Activity_102: its level
//     @1                     102001: the number of a guide, a mission, a talk
//     @Wall                  Assets/AB/A1021/Prefab/Wall.prefab: a template, for panels, effects and scenery
//
// Groups that bring looks and heads keep their names, but for the last two.
#pragma once

#include <filesystem>
#include <map>
#include <string>

class OwnNames {
public:
    // What lies in its baked folder.
    OwnNames(const std::string& group, const std::filesystem::path& baked);

    // Of a file in that folder: its bytes with the game's names, and where the game looks for it.
    std::string Told(const std::filesystem::path& file, std::string bytes) const;
    std::filesystem::path PathOf(const std::filesystem::path& file) const;

    // Whether it is part of the game itself: nobody downloads the first islands.
    static bool IsPartOfGame(const std::string& group) { return group == "A001" || group == "A002"; }

private:
    std::string Piece(const std::string& name) const;
    std::string InWords(const std::string& text) const;
    std::string InFirstCells(const std::string& lines) const;

    std::string group;
    int number;
    std::map<std::string, std::string, std::less<>> names;
};
