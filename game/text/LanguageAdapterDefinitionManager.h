// Texts differ in length from language to language: a table tells where the objects of some screens stand in each, and
// AdapterLanagueUITool puts them there.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"

class AdapterLanagueUITool;

class LanguageAdapterDefinitionManager : public SingletonMgr<LanguageAdapterDefinitionManager> {
public:
    void LoadConfig() { LoadLanguageAdapterConfig("_Data_LanguageUIAdapate"); }
    void LoadLanguageAdapterConfig(const std::string& configName);
    // Where the objects of that row stand in the current language; empty when nothing is told.
    std::vector<Vec3> GetCurLanguageAdapterPos(int id) const;

    void AdapterAllTool();  // after the language changed
    void AddAdapterToolMono(AdapterLanagueUITool& tool);
    void RemoveAdapterToolMono(AdapterLanagueUITool& tool);

private:
    using Positions = std::map<std::string, std::vector<Vec3>, std::less<>>;  // by language code
    UberDictionary<int, Positions> rows{"LanguageAdapterDefinitionManager", "LanguageAdapterDefinitionData.cs"};
    std::vector<Ref<AdapterLanagueUITool>> tools;
};

class AdapterLanagueUITool : public Component {
    DESCRIBED(AdapterLanagueUITool, Component)
public:
    void AdapterLanaguagePos();

protected:
    void Started() override;
    void Destroyed() override;

private:
    std::vector<Ref<SceneObject>> m_AdapterTraList;
    int m_AdapterdDataID = 0;
};
