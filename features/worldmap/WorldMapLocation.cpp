/*
 * Runs one marker on the world map: finds its level by the object's name, works out whether it is
 * unlocked, shows that state and passes taps on to WorldMapManager. Init has to succeed first,
 * because Unlocked and the name text use the regular level's data without a check.
 * UpdateElementVisibility can run again whenever progress changes, and renews the node art, the
 * greyness and the stars from the level data.
 */
#include "features/worldmap/WorldMapLocation.h"

#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextMesh.h"
#include "features/worldmap/GrubbetTowers.h"
#include "features/worldmap/WorldMapManager.h"
#include "game/board/Level.h"
#include "game/core/KessaryAppConfig.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/ObjectDuty.h"
#include "game/save/records/LevelRecords.h"
#include "game/text/Modal_LanguageSelector.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/motion/GameObjectTouchScale.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(WorldMapLocation, m_challengeLevelID, nameTerm, MainIcon, m_challengeIconLocator, InProgress, BigHomeStar,
         Arrow, LevelName, BigHomeStar_StarCount, Sprite_NotComplete, Sprite_Complete, Sprite_NodeDecor)
DESCRIBE(Component_MapStarSet)

// ---- what it stands for ----

bool WorldMapLocation::IsChallengeOpen() const {
    // After one win the challenge is still open in version 2, which allows three, but closed
    // otherwise.
    return KessaryAppConfig::CHALLENGE_LEVELS_ENABLED && m_challengeLevelData &&
           m_challengeLevelData->TimesWon < (KessaryAppConfig::CHALLENGE_LEVEL_VERSION_2_ACTIVE ? 3 : 1);
}

bool WorldMapLocation::IsCamp() const { return ActiveLevelData().IsAHomeArea; }

bool WorldMapLocation::Unlocked() const { return IsUnlocked(*m_regularLevelData, m_challengeLevelData); }

// The order matters: a level that starts visible or was ever won, or whose challenge was won,
// stays open whatever the towers guard. Only then do towers and parents count.
bool WorldMapLocation::IsUnlocked(const LevelData& level, const LevelData* challenge) {
    if (level.StartsVisible || DEBUG::UnlockAllLevels || level.EverCompleted()) return true;
    if (challenge && challenge->EverCompleted()) return true;
    if (WorldMapLayout::Current().hasTowers) {
        // Remaining gives 0 until GrubbetTowers::Created has collected the towers, so asking
        // earlier would make a guarded level look free.
        auto isGuarded = [](const char* type) { return GrubbetTowers::Instance()->Remaining(type) > 0; };
        // The camp depends on its towers alone; its parents aren't looked at.
        if (level.IsAHomeArea) return !isGuarded("camp");
        if (level.LevelID == "Level_Grasslands_8" && isGuarded("star")) return false;
    }
    // One won parent is enough. A level without parents never opens this way.
    return std::any_of(level.Parents.begin(), level.Parents.end(),
                       [](const LevelData* parent) { return parent->EverCompleted(); });
}

bool WorldMapLocation::ShouldBeVisible() const { return Unlocked() || !WorldMapLayout::Current().hidesLocked; }

std::string WorldMapLocation::LevelNameText() const {
    return nameTerm.empty() ? m_regularLevelData->LevelBanner() : ScriptLocalization::Get(nameTerm);
}

// ---- set-up ----

bool WorldMapLocation::Init() {
    m_levelID = Object().Name();
    m_regularLevelData = LevelDataManager::LevelData[m_levelID];
    if (!m_regularLevelData) {
        Log::Info("Level Marker has invalid regular level ID: {}", m_levelID);
        // Without a regular level the marker removes itself, and false tells the caller not to use
        // it. A wrong challenge ID is only logged, and the marker works on without a challenge.
        Object().Destroy();
        return false;
    }
    m_challengeLevelData = LevelDataManager::LevelData[m_challengeLevelID];
    if (!m_challengeLevelData && !m_challengeLevelID.empty())
        Log::Info("Level Marker has invalid challenge level ID: {}", m_challengeLevelID);

    m_originalPosition = Object().Position();
    m_originalScale = Object().LocalScale();
    ShowTexts();
    Modal_LanguageSelector::OnLanguageChange.Add(this, &WorldMapLocation::ShowTexts);
    InProgress->SetActive(!IsCamp() && Level::LevelSaveFileExists(ActiveLevelID()));
    const auto& home = ActiveLevelData().HomeStats;
    BigHomeStar->SetActive(home && home->m_starsEarned > 0);
    if (home) BigHomeStar_StarCount->text = std::to_string(home->m_starsEarned);
    ShowChallenge();
    UpdateElementVisibility();
    Object().SetActive(ShouldBeVisible());
    return true;
}

void WorldMapLocation::ShowTexts() {
    LevelName->text = LevelNameText();
    InProgress->Get<TextMesh>()->text = ScriptLocalization::Get("Script/Level_InProgressLabel");
}

void WorldMapLocation::ShowChallenge() {
    if (!KessaryAppConfig::CHALLENGE_LEVELS_ENABLED || !m_challengeLevelData) return;
    const WorldMapLayout& layout = WorldMapLayout::Current();
    // Wins pick one of four trophies, 0 to 3, so 5 wins still give the last. Outside version 2 a
    // single win already gives trophy 3.
    size_t wins = size_t(std::clamp(m_challengeLevelData->TimesWon, 0, 3));
    if (wins > 0 && !KessaryAppConfig::CHALLENGE_LEVEL_VERSION_2_ACTIVE) wins = 3;
    HangUnder(*m_challengeIconLocator, layout.trophies[wins]);
    if (layout.hidesLocked) MainIcon->SetActive(false);
}

// ---- how it looks ----

void WorldMapLocation::UpdateElementVisibility() {
    if (WorldMapLayout::Current().hasTowers) ShowNodeArt();
    UpdateDeadState();
    if (auto* stars = Object().GetInChildren<Component_MapStarSet>(SceneObject::WithInactive))
        stars->UpdateVisibility(*this);
}

void WorldMapLocation::ToggleLockedState(bool isLocked) {
    Sprite_NotComplete->SetActive(isLocked);
    Sprite_Complete->SetActive(!isLocked);
}

void WorldMapLocation::ShowNodeArt() {
    bool isUnlocked = Unlocked(), isNext = isUnlocked && !ActiveLevelData().EverCompleted();
    MainIcon->SetActive(false);
    Sprite_NodeDecor->SetActive(!m_challengeLevelData);
    if (m_challengeLevelData) {
        Sprite_NotComplete->SetActive(false);
        Sprite_Complete->SetActive(false);
    } else
        ToggleLockedState(IsCamp() ? !isUnlocked : !ActiveLevelData().EverCompleted());
    // A camp keeps its name and full size even while locked; other locked places shrink to 0.66
    // and lose their name.
    bool isFull = isUnlocked || IsCamp();
    LevelName->Object().SetActive(isFull);
    // Scaled from the size stored by Init, so repeated calls don't shrink the marker further.
    Object().SetLocalScale(m_originalScale * (isFull ? 1 : 0.66f));
    // The indicator is hung once; without the check on m_nextNodeVFX, each update would add
    // another.
    if (!isNext || IsCamp() || m_nextNodeVFX) return;
    m_nextNodeVFX = HangUnder(Object(), m_challengeLevelData                    ? "NextLevel_Callenge_Indicator"
                                        : m_regularLevelData->HasGrubbetTower() ? "NextLevel_Grubbet_Indicator"
                                                                                : "NextLevel_Normal_Indicator");
    if (m_nextNodeVFX) m_nextNodeVFX->SetLocalPosition({0.038f, 0.059f, 0.05f});
}

// The less was reached in its level, the greyer it is.
void WorldMapLocation::UpdateDeadState() {
    if (IsCamp() || m_challengeLevelData) return;
    int dead = ActiveLevelData().GetMapLocationDeadLevel();
    // With towers MainIcon is hidden, so the grey goes on the node's decoration instead.
    SceneObject& art = *(WorldMapLayout::Current().hasTowers ? Sprite_NodeDecor : MainIcon);
    for (SpriteRenderer* sprite : art.GetAllInChildren<SpriteRenderer>(SceneObject::WithInactive))
        sprite->material = dead > 0 ? Material::Find(fmt::format("Map/Dead_{}", std::min(dead, 4))) : nullptr;
}

void Component_MapStarSet::UpdateVisibility(const WorldMapLocation& location) {
    const LevelData& level = location.ActiveLevelData();
    const WorldMapLayout& layout = WorldMapLayout::Current();
    constexpr float width = 0.42f;
    int count = level.IsAHomeArea ? 0 : level.IsChallenge ? 3 : int(level.ActiveStarGoals.size());
    // Adds only the pairs still missing, so later updates reuse them. The return when nothing
    // could be hung keeps this loop from running forever.
    while (int(Object().Children().size()) < count)
        if (!HangUnder(Object(), layout.starPair)) return;
    for (int i = 0; i < count; ++i) {
        SceneObject& pair = *Object().Child(size_t(i));
        pair.Find("Filled")->SetActive(i < level.DisplayStars());
        pair.Find("Unfilled")->SetActive(i >= level.DisplayStars());
        // Centres the row: three pairs stand at x -0.42, 0 and 0.42, two at -0.21 and 0.21.
        pair.SetLocalPosition({(float(i) - float(count - 1) / 2) * width, 0, -0.02f});
    }
    Object().SetActive(count > 0 && (!layout.hasTowers || location.Unlocked()));
}

// ---- touching it ----

void WorldMapLocation::OnClick() {
    // Doesn't check the lock itself; On_GameObject_Tapped does so before calling it.
    WorldMapManager::Instance()->LevelClicked(ActiveLevelID());
    Tween::PunchScale(Object(), "LevelTapped", 1.5f, 0.3f);
}
void WorldMapLocation::On_GameObject_Tapped() {
    if (Unlocked()) OnClick();
}
// A locked place gives no touch feedback, in keeping with its tap doing nothing. The scale
// component is optional.
void WorldMapLocation::On_GameObject_Held() {
    if (auto* scale = Object().GetInChildren<GameObjectTouchScale>(); scale && Unlocked()) scale->Pressed();
}
void WorldMapLocation::On_GameObject_Hovered() {
    if (auto* scale = Object().GetInChildren<GameObjectTouchScale>(); scale && Unlocked()) scale->Hovered();
}
