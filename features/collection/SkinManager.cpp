/*
 * Joins two kinds of data: the tables, which define the looks there are, and the saved records,
 * which say for each owner what is listed, unlocked and worn. Most questions go from a look's ID
 * to its definition, from there to the owner's record, and then to a place in its two parallel
 * lists. A look must therefore be listed before it can be unlocked. Lent looks come from tables
 * with an end time and are renewed whenever the tables are loaded; CheckRemoveSkin takes them away
 * again when their time is over.
 */
#include "features/collection/SkinManager.h"

#include "engine/resources/Templates.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/buildings/BuildManager.h"
#include "features/collection/HeadUtils.h"
#include "features/collection/RoleDataManager.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABKey.h"
#include "game/assets/ABMgr.h"
#include "game/core/LoadSequence.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/PlayerRecord.h"
#include "game/text/ScriptLocalization.h"

// The keys tell the fields apart in the save, so a key that is in use must keep its field.
SAVE_FIELDS(SkinData, Key(0, &R::DrawnPrefabName), Key(1, &R::AllSkinIDList), Key(2, &R::AllSkinUnlockList),
            Key(3, &R::CurUseSkinID))
SAVE_FIELDS(SaveData_SingleSkin, Key(0, &R::SkinID), Key(1, &R::IsTimeSkin))

static constexpr int looksKey = 88;
static const bool joined[]{
    PlayerShares::Keep<std::vector<SkinData>>(
        looksKey, "looks", [] { return SkinManager::Instance()->m_UseSkinData; },
        [](const std::vector<SkinData>& saved) {
            std::vector<SkinData>& skins = SkinManager::Instance()->m_UseSkinData = saved;
            // Both lists must be equally long, since a place found in one is used in the other.
            // With 3 ids and 1 flag saved, two flags are added as false.
            for (SkinData& each : skins) each.AllSkinUnlockList.resize(each.AllSkinIDList.size());
        }),
    PlayerShares::Keep<std::vector<SaveData_SingleSkin>>(
        92, "looks that were given", [] { return SkinManager::Instance()->m_SingleSkinList; },
        [](const std::vector<SaveData_SingleSkin>& saved) { SkinManager::Instance()->m_SingleSkinList = saved; }),
    LoadSequence::Join("looks", [] { SkinManager::Instance()->LoadSkinDefinitionData(); }),
};

// ---- a look ----

SkinDefinitionData::SkinDefinitionData(const ExcelRow& row, bool isABSkin)
    : ID(row["ID"]),
      DrawnPrefabName(row["DrawnPrefabName"]),
      SkinIndex(row["SkinIndex"]),
      SkinName(row["SkinName"]),
      SkinDes(row["SkinDes"]),
      ActivityLevelName(row["ActivityLevelName"]),
      IsDecorate(row["IsDecorate"]),
      PreviewCameraZoom(row["PreviewCameraZoom"]),
      IsABSkin(isABSkin) {
    WeatherID = row.Optional("WeatherID");
    Type = row.Optional("SkinType").EnumOr(Type, "Skin");
    AwardedBy = row.Optional("Awarded By").String();
    // Without this column the "B" from the header stays.
    if (row.HasColumn("ResourcesType")) ResourcesType = row["ResourcesType"].String();
    ResourcesFileID = row.Optional("ResourcesFileID");
}

std::string SkinDefinitionData::Name() const { return ScriptLocalization::Get(SkinName); }
std::string SkinDefinitionData::Description() const { return ScriptLocalization::Get(SkinDes); }
static std::string TemplateOf(const SkinDefinitionData& skin, const char* kind) {
    // For an owner "Pond" with look 2, kind "Skin" gives "Skin/Pond/2". From a downloaded group
    // "B" with file 7 it is "Assets/AB/B0071/Skin/Pond/2.prefab": three digits, then a fixed 1.
    if (!skin.IsABSkin) return fmt::format("{}/{}/{}", kind, skin.DrawnPrefabName, skin.SkinIndex);
    return fmt::format("Assets/AB/{}{:03}1/{}/{}/{}.prefab", skin.ResourcesType, skin.ResourcesFileID, kind,
                       skin.DrawnPrefabName, skin.SkinIndex);
}
std::string SkinDefinitionData::BoardTemplate() const { return TemplateOf(*this, "Skin"); }
std::string SkinDefinitionData::UITemplate() const { return TemplateOf(*this, "Skin_UI"); }
std::string SkinDefinitionData::IconName() const { return fmt::format("{}_Skin_{}", DrawnPrefabName, SkinIndex); }
std::string SkinDefinitionData::Picture() const {
    // A missing entry is logged and gives an empty name, so callers needn't check a pointer.
    if (const auto* entry = MatchObjectDefinition::GetUIAtlasData(IconName())) return entry->HalfImg;
    DebugTool::Log("图集表中获取不到{}的数据定义", IconName());
    return "";
}
std::string SkinDefinitionData::Group() const {
    // File 0 stands for no group. File 7 of type "B" gives "B007", without the 1 that ends the
    // folder's name in TemplateOf.
    return ResourcesFileID ? fmt::format("{}{:03}", ResourcesType, ResourcesFileID) : "";
}

// ---- tables ----

void SkinManager::LoadSkinDefinitionData() {
    // Starts from empty tables, so that it can run again. AddTimeSkin has to come last: it looks
    // up the definitions of the lent looks, which may stand in the game's own table or in a
    // downloaded one.
    SkinDefinitionDataList.Clear();
    TimeSkinDefinitionDataList.Clear();
    LoadSkinToResNameConfig();
    LoadSkinConfig("_Data_Skin Definition", false);
    ABGameManager::EachTable("_Data_Skin Definition",
                             [this](const std::string& table) { LoadSkinConfig(table, true); });
    ABGameManager::EachTable("_Data_TimeSkin Definition", [this](const std::string& table) {
        // The end time belongs to the whole group, so each row of its table gets the same seconds.
        // A group that has ended adds nothing.
        double left = (ABMgr::Inst()->GetABGroup(ABKey::GroupOf(table))->LimitEndTime - SyncTime::Now()).TotalSeconds();
        if (left > 0) LoadTimeSkinConfig(table, float(left));
    });
    AddTimeSkin();
}

// Characters need no templates for their looks: each is the same figure in another skin, on the board and large.
static std::string RoleTemplates(const SkinDefinitionData& skin) {
    // Role 3 gives "hr_3" for its first look and "hr_3_2" for its second.
    std::string figure = fmt::format("hr_{}", DrawnObjectManager::GetRoleID(skin.DrawnPrefabName));
    if (skin.SkinIndex > 1) figure += fmt::format("_{}", skin.SkinIndex);
    std::string templates;
    // A template that exists already is kept. The two made here differ in name and scale alone.
    for (const auto& [name, scale] : {std::pair(skin.BoardTemplate(), 1), std::pair(skin.UITemplate(), 380)})
        if (!Templates::Has(name))
            templates += fmt::format(
                R"(<node name="{}" scale="{}"><Figure shape="figures/Role" skin="{}"/><RoleSpineControl/></node>)",
                name, scale, figure);
    return templates;
}

void SkinManager::LoadSkinConfig(const std::string& configName, bool isABSkin) {
    std::string templates;
    ReadTables({configName}, "ID", [&](const ExcelRow& row) {
        SkinDefinitionData skin(row, isABSkin);
        SkinDefinitionDataList.Add(skin.ID, skin);
        // The texts are gathered and added once after the table. Looks from downloaded groups are
        // left out here.
        if (skin.Type == SkinType::Role && !isABSkin) templates += RoleTemplates(skin);
    });
    if (!templates.empty()) Templates::AddText("<templates>" + templates + "</templates>", configName);
}
void SkinManager::LoadSkinToResNameConfig() {
    // Cleared here as well, because GroupsOfSavedSkins loads this table before
    // LoadSkinDefinitionData does so again.
    SkinToResNameList.Clear();
    ReadTables({"_Data_SkinToResourcesName"}, "ID",
               [this](const ExcelRow& row) { SkinToResNameList.Add(row["ID"], row["ResName"].String()); });
}
void SkinManager::LoadTimeSkinConfig(const std::string& configName, float timeLeft) {
    ReadTables({configName}, "ID", [&](const ExcelRow& row) {
        TimeSkinDefinitionDataList.Add(row["ID"], TimeSkinDefinition{row["ID"], row["TimeSkinID"], timeLeft});
    });
}

SkinDefinitionData* SkinManager::GetSkinDefinition(int skinID) { return SkinDefinitionDataList.Find(skinID); }
SkinDefinitionData* SkinManager::GetSkinDefinition(const std::string& owner, int skinIndex) {
    for (auto [id, skin] : SkinDefinitionDataList)
        if (skin.DrawnPrefabName == owner && skin.SkinIndex == skinIndex) return &skin;
    return nullptr;
}
SkinDefinitionData* SkinManager::GetSkinDefinition(const std::string& owner) {
    // Without a record the ID asked for is 0.
    return GetSkinDefinition(GetCurDrwanSkinID(owner));
}
std::string SkinManager::GetSkinToResourcesName(int skinID) {
    const std::string* name = SkinToResNameList.Find(skinID);
    return name ? *name : "";
}
int SkinManager::GetDrawnDefaultSkin(const std::string& owner) {
    // The owner's own look is the one with index 1, whatever its ID. If there is none, the error
    // is logged and 0 returned.
    const SkinDefinitionData* skin = GetSkinDefinition(owner, 1);
    if (!skin) DebugTool::LogError("{} has looks, but none that is its own", owner);
    return skin ? skin->ID : 0;
}
std::vector<std::string> SkinManager::GroupsOfSkins() {
    std::vector<std::string> groups;
    // Drops empty names and repeated ones, so looks that share a group ask for it once; the order
    // of first appearance stays.
    auto add = [&](const std::string& name) {
        if (!name.empty() && std::find(groups.begin(), groups.end(), name) == groups.end()) groups.push_back(name);
    };
    for (const SkinData& record : m_UseSkinData)
        for (int id : record.AllSkinIDList) {
            add(GetSkinToResourcesName(id));
            if (const SkinDefinitionData* skin = GetSkinDefinition(id)) add(skin->Group());
        }
    return groups;
}

std::vector<std::string> SkinManager::GroupsOfSavedSkins(const SaveData_PlayerData& saved) {
    // Reads the records straight from the save under the same key that the share above uses. Of
    // the tables it loads just the resource names, which GroupsOfSkins needs to turn ids into
    // groups.
    if (!SaveForm::Has(saved.others, looksKey)) return {};
    SaveForm::Take(saved.others, looksKey, m_UseSkinData);
    LoadSkinToResNameConfig();
    return GroupsOfSkins();
}

// ---- questions ----

SkinData* SkinManager::GetDrawnSkinData(const std::string& owner) {
    // The pointer leads into m_UseSkinData: adding or erasing a record can make it invalid, so
    // don't keep it across such a call.
    for (SkinData& each : m_UseSkinData)
        if (each.DrawnPrefabName == owner) return &each;
    return nullptr;
}
int SkinManager::GetCurDrwanSkinID(const std::string& owner) {
    const SkinData* record = GetDrawnSkinData(owner);
    return record ? record->CurUseSkinID : 0;
}
int SkinManager::GetCurDrawnSkinIndex(const std::string& owner) {
    const SkinDefinitionData* skin = GetSkinDefinition(owner);
    return skin ? skin->SkinIndex : 1;
}
int SkinManager::GetSkinListIndex(const SkinData& skinData, int skinIndex) {
    // Compares the index in the definition, not the ID, and passes over ids whose definition is
    // gone. The answer is a place in both lists, or -1.
    for (size_t i = 0; i < skinData.AllSkinIDList.size(); ++i) {
        const SkinDefinitionData* skin = GetSkinDefinition(skinData.AllSkinIDList[i]);
        if (skin && skin->SkinIndex == skinIndex) return int(i);
    }
    return -1;
}

bool SkinManager::HasDrawnSkin(int skinID) {
    const SkinDefinitionData* skin = GetSkinDefinition(skinID);
    const SkinData* record = skin ? GetDrawnSkinData(skin->DrawnPrefabName) : nullptr;
    int place = record ? GetSkinListIndex(*record, skin->SkinIndex) : -1;
    // A place of 0 or more can only come from an existing record, so the record needs no check of
    // its own.
    return place >= 0 && record->AllSkinUnlockList[size_t(place)];
}
bool SkinManager::IsTimeSkin(int skinID) const {
    return std::any_of(m_SingleSkinList.begin(), m_SingleSkinList.end(),
                       [&](const SaveData_SingleSkin& each) { return each.SkinID == skinID && each.IsTimeSkin; });
}
bool SkinManager::IsPast(int skinID) {
    const SkinDefinitionData* skin = GetSkinDefinition(skinID);
    // A lent look without a definition or a time stamp counts as past. The stamp isn't saved; it
    // is set anew by AddDrawnSkin, so a look whose table no longer offers it has none after the
    // next start.
    return IsTimeSkin(skinID) && (!skin || !skin->SkinTimeStamp || skin->SkinTimeStamp->Done());
}

std::vector<const SkinData*> SkinManager::GetAllRoleSkinData() {
    std::vector<const SkinData*> found;
    for (const SkinData& record : m_UseSkinData) {
        // The first listed look decides for the whole record. Type Null counts as a character, as
        // it does in CanPreviewSkin.
        const SkinDefinitionData* first =
            record.AllSkinIDList.empty() ? nullptr : GetSkinDefinition(record.AllSkinIDList.front());
        const bool isRole = first && (first->Type == SkinType::Null || first->Type == SkinType::Role);
        if (isRole && !first->IsDecorate) found.push_back(&record);
    }
    return found;
}
std::vector<int> SkinManager::GetAllUnlockRoleSkinID() {
    std::vector<int> found;
    for (const SkinData* record : GetAllRoleSkinData())
        for (size_t i = 0; i < record->AllSkinIDList.size(); ++i) {
            const SkinDefinitionData* skin = GetSkinDefinition(record->AllSkinIDList[i]);
            // Index 1 is skipped, because everybody has that look.
            if (skin && skin->SkinIndex != 1 && record->AllSkinUnlockList[i]) found.push_back(skin->ID);
        }
    return found;
}

bool SkinManager::CanPreviewSkin(int skinID) {
    const SkinDefinitionData* skin = GetSkinDefinition(skinID);
    if (!skin) return false;
    if (skin->IsDecorate) return true;
    // Pools, grounds and weathers are there from the start; a character must be awake and a
    // building finished. An unknown house gives false.
    switch (skin->Type) {
        case SkinType::Pool:
        case SkinType::Ground:
        case SkinType::Weather:
            return true;
        case SkinType::Null:
        case SkinType::Role:
            return RoleDataManager::HasRole(DrawnObjectManager::GetRoleID(skin->DrawnPrefabName));
        case SkinType::Build: {
            const MatchObjectDefinition* house = MatchObjectDefinition::Find(skin->DrawnPrefabName);
            return house && BuildManager::Instance()->IsCompleteBuild(DrawnObjectManager::GetDrawnBuildType(*house));
        }
    }
    return false;
}

int SkinManager::GetLevelWeatherID(const std::string& levelName, int defaultWeatherID) {
    // "Level_Home" is looked up as the owner "Level_Home_Weather". If it wears nothing that is
    // defined, the caller's default holds.
    const SkinDefinitionData* skin = GetSkinDefinition(levelName + LEVELWEATHERNAME);
    if (!skin) return defaultWeatherID;
    DebugTool::Log("获取当前岛屿的天气ID成功 {0}", skin->WeatherID);
    return skin->WeatherID;
}

// ---- changes ----

bool SkinManager::AddDrawnSkin(const std::string& owner, int addSkinID) {
    SkinData* record = GetDrawnSkinData(owner);
    if (!record) {
        int own = GetDrawnDefaultSkin(owner);
        // A new record begins with the owner's own look, unlocked and worn. If the own look is 10
        // and 12 is added, the ids become {10, 12} and the flags {true, false}. Adding 10 itself
        // ends here with true, since it was new as well.
        record = &m_UseSkinData.emplace_back(SkinData{owner, {own}, {true}, own});
        if (addSkinID == own) return true;
    }
    std::vector<int>& listed = record->AllSkinIDList;
    if (std::find(listed.begin(), listed.end(), addSkinID) != listed.end()) return false;
    listed.push_back(addSkinID);
    // Must follow each added id, to keep the lists equally long. Being listed doesn't unlock a
    // look.
    record->AllSkinUnlockList.push_back(false);
    return true;
}

// Whether it counts as lent is decided once, when it first comes.
bool SkinManager::AddDrawnSkin(int skinID, float time) {
    SkinDefinitionData* skin = GetSkinDefinition(skinID);
    if (!skin) return false;
    // Replaces the stamp at every call, also for a look that is listed already, which is how a
    // running loan gets its current end. Fractions are cut: 59.9 seconds become 59.
    skin->SkinTimeStamp.emplace(int(time));
    if (std::none_of(m_SingleSkinList.begin(), m_SingleSkinList.end(),
                     [&](auto& each) { return each.SkinID == skinID; }))
        m_SingleSkinList.push_back({skinID, time > 0});
    return AddDrawnSkin(skin->DrawnPrefabName, skinID);
}

void SkinManager::ListSkins(const std::string& owner) {
    // Looks that are listed already are refused by AddDrawnSkin, so repeating this changes
    // nothing.
    for (auto [id, skin] : SkinDefinitionDataList)
        if (skin.DrawnPrefabName == owner) AddDrawnSkin(owner, id);
}

void SkinManager::AwardSkins(const std::string& kind) {
    for (auto [id, skin] : SkinDefinitionDataList) {
        if (skin.AwardedBy != kind) continue;
        // Has to come first: UnlockDrawnSkin does nothing for an owner without a record or a look
        // that isn't listed. All looks of that owner are listed, but just the awarded one is
        // unlocked.
        ListSkins(skin.DrawnPrefabName);
        UnlockDrawnSkin(id);
    }
}

void SkinManager::GiveSkin(int skinID, bool wearsHead) {
    AddDrawnSkin(skinID, 0);
    const SkinDefinitionData* skin = GetSkinDefinition(skinID);
    if (!skin) return;
    // Asked for before the early return below, so the group is added even when the player has the
    // look already.
    if (std::string group = skin->Group(); !group.empty()) MainlandActivityManager::AddActivityGroup(group);
    if (HasDrawnSkin(skinID)) return;
    UnlockDrawnSkin(skinID);
    DebugTool::Log("add SkinID success {0}", skinID);
    if (skin->IsDecorate) return;
    // Ends at the first head that belongs to the look and could be added. If TryAddHeadIcon
    // refuses one, the search goes on, and nothing is selected for it.
    for (const HeadRow& head : HeadUtils::heads.rows)
        if (head.roleSkinID == skinID && HeadUtils::TryAddHeadIcon(head.id, !wearsHead)) {
            if (wearsHead) HeadUtils::heads.Select(head.id);
            DebugTool::Log("add HeadID success {0}", skinID);
            return;
        }
}

void SkinManager::UnlockDrawnSkin(int skinID) {
    const SkinDefinitionData* skin = GetSkinDefinition(skinID);
    SkinData* record = skin ? GetDrawnSkinData(skin->DrawnPrefabName) : nullptr;
    int place = record ? GetSkinListIndex(*record, skin->SkinIndex) : -1;
    // Changes the flag alone; what the owner wears stays until SetDrawnSkin or WearSkin.
    if (place >= 0) record->AllSkinUnlockList[size_t(place)] = true;
}
void SkinManager::SetDrawnSkin(int skinID) {
    const SkinDefinitionData* skin = GetSkinDefinition(skinID);
    // Doesn't ask whether the look is unlocked or even listed; that is up to the caller. Without a
    // record nothing happens.
    if (SkinData* record = skin ? GetDrawnSkinData(skin->DrawnPrefabName) : nullptr) record->CurUseSkinID = skinID;
}
void SkinManager::SetDefultSkin(const std::string& owner) { SetDrawnSkin(GetDrawnDefaultSkin(owner)); }

// An owner who has nothing else is back to having no record.
void SkinManager::RemoveDrawnSkin(int skinID) {
    const SkinDefinitionData* skin = GetSkinDefinition(skinID);
    SkinData* record = skin ? GetDrawnSkinData(skin->DrawnPrefabName) : nullptr;
    if (!record) return;
    auto place = std::find(record->AllSkinIDList.begin(), record->AllSkinIDList.end(), skinID);
    if (place == record->AllSkinIDList.end()) return;
    // Taking one of two looks away leaves a single one, so the whole record goes. The difference
    // of the pointers is its place in the vector.
    if (record->AllSkinIDList.size() == 2) {
        m_UseSkinData.erase(m_UseSkinData.begin() + (record - m_UseSkinData.data()));
        return;
    }
    // The flag goes first: its place is computed from the iterator into the id list, which the
    // next line makes invalid.
    record->AllSkinUnlockList.erase(record->AllSkinUnlockList.begin() + (place - record->AllSkinIDList.begin()));
    record->AllSkinIDList.erase(place);
}
void SkinManager::CheckRemoveSkin(const std::string& owner) {
    const SkinData* record = GetDrawnSkinData(owner);
    // The worn look must be changed before the removal, as RemoveDrawnSkin leaves CurUseSkinID
    // alone and a record that stays would go on naming a look that is gone.
    if (record && IsPast(record->CurUseSkinID)) SetDefultSkin(owner);
    // The conditional expression makes a copy of the list. The loop needs it, because
    // RemoveDrawnSkin shortens the original and may erase the record itself.
    for (int id : record ? record->AllSkinIDList : std::vector<int>{})
        if (IsPast(id)) RemoveDrawnSkin(id);
}

void SkinManager::AddTimeSkin() {
    for (auto [id, lent] : TimeSkinDefinitionDataList) {
        DebugTool::Log("添加限时皮肤数据 {0}", lent.TimeSkinID);
        // A look that is listed and unlocked already just gets its new time, and what the player
        // wears now is kept. One that is new or still locked is unlocked and put on at once. For
        // an ID without a definition both calls below do nothing.
        if (!AddDrawnSkin(lent.TimeSkinID, lent.TimeLeft) && HasDrawnSkin(lent.TimeSkinID)) continue;
        UnlockDrawnSkin(lent.TimeSkinID);
        SetDrawnSkin(lent.TimeSkinID);
    }
}
