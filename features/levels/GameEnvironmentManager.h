// The weather over a level: its effect appears after a while, stays, goes, and comes again, as long as the level plays.
#pragma once

#include "engine/scene/SceneObject.h"
#include "features/levels/WeatherDefinition.h"
#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"

class LevelData;

class GameEnvironmentManager : public Component, public SingleMono<GameEnvironmentManager> {
    DESCRIBED(GameEnvironmentManager, Component)
public:
    static void Load();
    static void LoadConfigData(const std::string& configName);
    static const WeatherDefinition* GetWeatherDefinitionData(int id);

    // Chooses the level's weather, by the skin that the player gave it or else by its row.
    void SetLevelEnvironmnetData(const LevelData& level);
    void SetLevelWeatherSkin(int skinID);  // on home islands
    void RestEnvironment();                // it goes, and comes again later

protected:
    void EachFrame() override;

private:
    void Appear();

    static inline UberDictionary<int, WeatherDefinition> m_WeatherDefinitionList{"m_WeatherDefinitionList",
                                                                                 "GameEnvironmentManager"};
    const WeatherDefinition* levelWeatherData = nullptr;
    Ref<SceneObject> m_CurEnvironmentObj;
    float secondsLeft = 0;  // until it appears, or goes
};
