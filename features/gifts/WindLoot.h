// What the wind carries over a level: in waves, from the left edge of the screen to the right end of the board, until
// the player catches it.
#pragma once

#include <map>
#include <string>

#include "engine/scene/SceneObject.h"
#include "game/core/tables/WeightedPicks.h"
#include "game/core/time/Timer.h"
#include "game/objects/loot/LootTableRef.h"

class DrawnObject;
class ExcelRow;

class WindLoot {
public:
    static inline std::map<std::string, WindLoot> ofLevels;
    static WindLoot* Here();  // of the level that is played, or none

    explicit WindLoot(const ExcelRow& row);

    void InitForNewLevel();
    void Update();                 // each frame while the level is played
    void AllCampMonstersAsleep();  // with nobody to watch, the next wave comes sooner

private:
    void ResetSpawnCountForNewWave();
    void SpawnAWindLootItem();
    void SpawnGuests();
    void Release(DrawnObject* seed) const;

    LootTableRef m_loot;
    RangeF m_speed_Range;  // world units a second
    RangeF m_secondDelayBetweenSpawns_Range, m_secondDelayBetweenWaves_Range;
    WeightI m_countPerWave_Range1, m_countPerWave_Range2;  // the latter for who has had many already
    int FloatingWeightChangeCount;                         // so many

    int m_spawnsLeftThisWave = 0;
    Timer m_spawnTimer, m_waveTimer;
    bool m_inWaveDelay = false;
};

// Drifts to the right with the wind, and is lost behind the end of the board.
class Component_WindCarried : public Component {
    DESCRIBED(Component_WindCarried, Component)
public:
    float m_speed = 1;
    float killWhenThisFarPastBoardRatio = 0.1f;

    void PlaceBesideScreen();

protected:
    void EachFrame() override;
};
