// The looks that the player can give to characters, buildings, decorations and weathers: which there are, which are the
// player's and which is worn.
//
// Looks belong to an owner: the name of a board object's kind, of a decoration, or of a level with "_Weather" behind
// it. An owner without a record wears its first look. Features list the looks that they can award when they begin, so
// that the wardrobe shows them, and unlock them as the reward:
//
//     SkinManager& skins = *SkinManager::Instance();
//     skins.AddDrawnSkin(skinID, 0);
//     if (!skins.HasDrawnSkin(skinID)) skins.UnlockDrawnSkin(skinID);
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "game/core/Singletons.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/time/TimeStamp.h"
#include "game/save/records/SaveFields.h"

ENUMERATION(SkinType, Null, Role, Pool, Ground, Build, Weather)

// A look.
struct SkinDefinitionData {
    SkinDefinitionData(const ExcelRow& row, bool isABSkin);

    int ID = 0;
    std::string DrawnPrefabName;  // its owner
    int SkinIndex = 1;            // among the owner's; the first is the one that everybody has
    std::string SkinName, SkinDes;
    std::string ActivityLevelName;  // where it can be won
    bool IsDecorate = false;        // its owner is a decoration
    float PreviewCameraZoom = 0;    // 0 leaves the view as it is
    int WeatherID = 0;
    SkinType Type = SkinType::Null;
    std::string AwardedBy;                   // the character that brings it along
    std::optional<TimeStamp> SkinTimeStamp;  // until then it is lent
    bool IsABSkin = false;                   // from a downloaded group
    std::string ResourcesType = "B";         // the group that has its templates
    int ResourcesFileID = 0;

    std::string Name() const;
    std::string Description() const;
    std::string BoardTemplate() const;
    std::string UITemplate() const;  // the large one
    std::string IconName() const;    // in the table of pictures for screens
    std::string Picture() const;     // its half picture there
    // Under which name its group is asked for; none when the game has it itself.
    std::string Group() const;
};

struct TimeSkinDefinition {
    int ID = 0, TimeSkinID = 0;
    float TimeLeft = 0;
};

// The looks of one owner, as they are saved.
struct SkinData {
    std::string DrawnPrefabName;
    std::vector<int> AllSkinIDList;       // the first is the owner's own
    std::vector<bool> AllSkinUnlockList;  // for each of them
    int CurUseSkinID = 0;
    static const SaveFields<SkinData> fields;
};
struct SaveData_SingleSkin {
    int SkinID = 0;
    bool IsTimeSkin = false;  // it was lent when it first came
    static const SaveFields<SaveData_SingleSkin> fields;
};

struct SaveData_PlayerData;

class SkinManager : public SingletonMgr<SkinManager> {
public:
    static constexpr const char* LEVELWEATHERNAME = "_Weather";

    // ---- tables ----
    void LoadSkinDefinitionData();
    void LoadSkinConfig(const std::string& configName, bool isABSkin);
    void LoadSkinToResNameConfig();
    void LoadTimeSkinConfig(const std::string& configName, float timeLeft);
    SkinDefinitionData* GetSkinDefinition(int skinID);
    SkinDefinitionData* GetSkinDefinition(const std::string& owner, int skinIndex);
    SkinDefinitionData* GetSkinDefinition(const std::string& owner);  // what it wears; none without a record
    std::string GetSkinToResourcesName(int skinID);
    int GetDrawnDefaultSkin(const std::string& owner);
    std::vector<std::string> GroupsOfSkins();  // those that the player's looks need
    std::vector<std::string> GroupsOfSavedSkins(const SaveData_PlayerData& saved);  // before anything is loaded

    // ---- questions ----
    SkinData* GetDrawnSkinData(const std::string& owner);
    const std::vector<SkinData>& GetAllSkinData() const { return m_UseSkinData; }
    int GetCurDrwanSkinID(const std::string& owner);     // 0 without a record
    int GetCurDrawnSkinIndex(const std::string& owner);  // 1 without a record
    int GetSkinListIndex(const SkinData& skinData, int skinIndex);
    bool HasDrawnSkin(int skinID);
    bool IsTimeSkin(int skinID) const;
    bool IsPast(int skinID);  // it was lent, and that time is over
    std::vector<const SkinData*> GetAllRoleSkinData();
    std::vector<int> GetAllUnlockRoleSkinID();
    bool CanPreviewSkin(int skinID);  // its owner is there
    int GetLevelWeatherID(const std::string& levelName, int defaultWeatherID);
    SkinData* GetLevelWeather() { return GetDrawnSkinData(std::string("Level_Home") + LEVELWEATHERNAME); }

    // ---- changes ----
    // Lists a look; false when it is listed already.
    bool AddDrawnSkin(const std::string& owner, int addSkinID);
    bool AddDrawnSkin(int skinID, float time);  // lent for so many seconds, or given with 0
    void ListSkins(const std::string& owner);   // all that there are
    void AwardSkins(const std::string& kind);   // those that a character brings along
    // For good, with its head, which the player then wears, or else finds marked as new.
    void GiveSkin(int skinID, bool wearsHead = true);
    void UnlockDrawnSkin(int skinID);
    void SetDrawnSkin(int skinID);
    void SetDefultSkin(const std::string& owner);
    void RemoveDrawnSkin(int skinID);
    void CheckRemoveSkin(const std::string& owner);  // what was lent and is past
    void AddTimeSkin();
    // From now on its owner wears it, also on the board.
    void WearSkin(int skinID);

    // ---- a look on the board, tried on ----
    static inline bool m_IsPreviewing = false;  // panels wait meanwhile
    int previewSkinID = 0;
    static void StartPreview(int skinID);  // with its panel
    // From another island: asks whether to sail home for it.
    static void AskToPreviewAtHome(int skinID, const Callback<>& leaving);
    // Leads there, and hides all else until the panel of the preview is closed.
    void PreviewSkin(int skinID, Callback<> finishAction);
    void EndPreviewSkin(int skinID);

    // ---- for the save ----
    std::vector<SkinData> m_UseSkinData;
    std::vector<SaveData_SingleSkin> m_SingleSkinList;

private:
    UberDictionary<int, SkinDefinitionData> SkinDefinitionDataList{"SkinManager", "SkinDefinitionData.cs"};
    UberDictionary<int, TimeSkinDefinition> TimeSkinDefinitionDataList{"SkinManager", "TimeSkinDefinition.cs"};
    UberDictionary<int, std::string> SkinToResNameList{"SkinManager", "SkinToResourcesNameDefinition.cs"};
};
