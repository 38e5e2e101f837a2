// How a dragon moves at its work.
#pragma once

class DrawnObject;
class Monster;

class MonsterAnim {
public:
    static void PlayHarvest(Monster& dragon);
    static void StopHarvest(Monster& dragon);
    // It hammers from all sides, and what it works on flashes.
    static void PlayBuild(Monster& dragon);
    static void StopBuild(Monster& dragon);
    // Through the door of its home, which bulges.
    static void PlayGoInside(Monster& dragon, DrawnObject& home, float seconds);
    static void StopGoInside(Monster& dragon);
};
