/*
 * Runs the weather effect over a level as a cycle of two waits, one until the effect appears and
 * one until it goes. Weather tables are read during loading, and each level entered picks its row
 * from them through SkinManager. A single countdown, secondsLeft, serves both waits, and whether
 * m_CurEnvironmentObj is set tells which of them is running.
 */
#include "features/levels/GameEnvironmentManager.h"

#include "engine/host/Clock.h"
#include "engine/resources/Resources.h"
#include "features/collection/SkinManager.h"
#include "game/assets/ABGameManager.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"

DESCRIBE(GameEnvironmentManager)

static const bool joined[]{
    LoadSequence::Join("weather", GameEnvironmentManager::Load),
    Moments::LevelEntered.Join(
        "weather", [](Level& level) { GameEnvironmentManager::Instance()->SetLevelEnvironmnetData(level.Data()); }),
};

void GameEnvironmentManager::Load() {
    // LoadConfigData only adds, so the list is emptied here before the base table and the further
    // ones are read.
    m_WeatherDefinitionList.Clear();
    LoadConfigData("_Data_Weather Defition");
    ABGameManager::EachTable("_Data_Weather Defition", LoadConfigData);
}
void GameEnvironmentManager::LoadConfigData(const std::string& configName) {
    for (const ExcelRow& row : ExcelTextDatabase({configName}).Rows)
        m_WeatherDefinitionList.Add(row["ID"], WeatherDefinition(row));
}
const WeatherDefinition* GameEnvironmentManager::GetWeatherDefinitionData(int id) {
    return m_WeatherDefinitionList.Find(id);
}

void GameEnvironmentManager::SetLevelEnvironmnetData(const LevelData& level) {
    levelWeatherData =
        GetWeatherDefinitionData(SkinManager::Instance()->GetLevelWeatherID(level.LevelID, level.IslandWeatherID));
    if (levelWeatherData) RestEnvironment();
}

void GameEnvironmentManager::SetLevelWeatherSkin(int skinID) {
    if (!Game::CurrentLevel() || !Game::CurrentLevel()->Data().IsAHomeArea) return;
    // The skin is stored first because the next call asks SkinManager for the weather again.
    SkinManager::Instance()->SetDrawnSkin(skinID);
    SetLevelEnvironmnetData(Game::CurrentLevel()->Data());
    if (levelWeatherData) Appear();  // so that the player sees what was chosen
}

void GameEnvironmentManager::RestEnvironment() {
    if (m_CurEnvironmentObj) m_CurEnvironmentObj->Destroy();
    m_CurEnvironmentObj = nullptr;
    secondsLeft = levelWeatherData ? levelWeatherData->CreatTime.Random() : 0;
}

void GameEnvironmentManager::Appear() {
    // Set before the prefab is made: if that fails, the next try comes only after this time.
    secondsLeft = float(levelWeatherData->DestoryTime);
    m_CurEnvironmentObj = Globals::CreateFromPrefab(levelWeatherData->WeatherPrefabPath);
    if (!m_CurEnvironmentObj) return;
    m_CurEnvironmentObj->SetParent(&CameraManager::Instance()->Object());
    m_CurEnvironmentObj->SetLocalPosition(levelWeatherData->CreatPos);
}

void GameEnvironmentManager::EachFrame() {
    const Level* level = Game::CurrentLevel();
    if (!levelWeatherData || !level || level->m_state != Enums::LevelStateID::Playing || !level->ShouldSimulateLevel())
        return;
    // Time counts only while the level is played and simulated. With a CreatTime of 20 and a
    // DestoryTime of 8, the effect comes after 20 such seconds and goes 8 later, and then a new
    // wait is drawn.
    secondsLeft -= Clock::FrameTime();
    if (secondsLeft > 0) return;
    if (m_CurEnvironmentObj)
        RestEnvironment();
    else
        Appear();
}
