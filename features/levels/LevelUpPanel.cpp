/*
 * Shows a risen level with its rewards, then lets the icons fly to the HUD. Celebrate notes the
 * span of levels and queues the panel; OnShow adds up the rewards, holds the bars and runs the
 * animation, which ends by releasing the bars and sending off the icons. Closing goes on to a new
 * recipe or the level-up guide. Whoever holds the bars must see that they are released, by
 * FlyRewards or by OnHide.
 */
#include "features/levels/LevelUpPanel.h"

#include "engine/io/Preferences.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "features/account/LogUtils.h"
#include "features/fog/Component_FogArea.h"
#include "features/food/FoodManager.h"
#include "features/guides/GuideManager.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/economy/IslandLevels.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/flights/FlightTarget.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(LevelUpPanel, title, levelText, particle, reward, tapClose, middle, titleMoveTime, titleToScaleTime,
         titleToScale, titleTweenTime, midTweenTime, OnClickClose)

static const bool joined = Moments::RiseShown.Join("new level", LevelUpPanel::Celebrate);

void LevelUpPanel::Celebrate(int newLevel, int shownBefore) {
    auto* panel = UIUtil::Get<LevelUpPanel>(ConstUtils::LevelUpPanel);
    if (!panel) return;
    // Only the first call of a wait sets where the span begins. Rising from 4 to 5 and then to 6
    // before the panel shows leaves lastLevel at 4 and currentLevel at 6.
    if (!std::exchange(panel->isWaiting, true)) panel->lastLevel = shownBefore;
    panel->currentLevel = newLevel;
    Level* level = Game::CurrentLevel();
    LogUtils::Send(level && level->IsOceanLevel() ? "FishislandStage" : "stage", {{"id", newLevel}});
    UIUtil::OpenView(panel);
}

void LevelUpPanel::OnShow() {
    NormalUIPanel::OnShow();
    // From here on, another rise begins a span of its own.
    isWaiting = false;
    Object().SetActive(true);
    AudioManager::Instance()->PlayByClipName("SFX_MasteryLevelUp");
    // Comes before SetBarsFollow, which goes through the items gathered here.
    FillRewards();
    SetBarsFollow(false);
    Run(PlayShow());
}

// Of all levels that were left behind, each currency once.
std::vector<ItemData> LevelUpPanel::GetItemDatas() const {
    std::vector<ItemData> all;
    const Level* level = Game::CurrentLevel();
    // A reward belongs to the level left behind, so the new one is not included: from 4 to 6,
    // those of 4 and 5 are paid. Without a level the list stays empty.
    for (int left = lastLevel; level && left < currentLevel; ++left)
        for (const ItemData& item : IslandLevels::GetLevelReward(level->ID, left)) {
            auto same =
                std::find_if(all.begin(), all.end(), [&](auto& each) { return each.currencyID == item.currencyID; });
            if (same == all.end())
                all.push_back(item);
            else
                same->itemCount += item.itemCount;
        }
    return all;
}

void LevelUpPanel::FillRewards() {
    levelText->SetText(std::to_string(currentLevel));
    // Removes the copies of the last showing; the template they were made from stays.
    for (SceneObject* cell : cells) cell->Destroy();
    cells.clear();
    // items and cells run side by side: cells[i] shows items[i], and FlyRewards counts on it.
    items = GetItemDatas();
    for (const ItemData& item : items) {
        SceneObject& cell = SceneObject::Copy(*reward, reward->Parent());
        UiAtlasUtils::SetCurrenySprite(*cell.Find("Icon")->Get<Sprite>(), item.currencyID, true);
        cell.Find("Count")->Get<Label>()->SetText(std::to_string(item.itemCount));
        cell.SetActive(true);
        cells.push_back(cell);
    }
    reward->Parent()->Get<Table>()->RepositionLater();
}

Routine LevelUpPanel::PlayShow() {
    isShowTween = true;  // it can't be closed yet
    particle->SetActive(false);
    tapClose->SetActive(false);
    middle->color.a = 0;
    levelText->Object().SetLocalScale(0);
    title->Trigger("show");

    co_await WaitSeconds(titleMoveTime);
    co_await Tweens::ScaleTo(levelText->Object(), titleToScale, titleToScaleTime / 2);
    particle->SetActive(true);
    co_await Tweens::ScaleTo(levelText->Object(), 1, titleToScaleTime / 2);
    // titleTweenTime is measured from the start of the title, so what has already passed is taken
    // off: 2 - 0.75 - 0.35 leaves 0.9 seconds.
    co_await WaitSeconds(titleTweenTime - titleMoveTime - titleToScaleTime);
    co_await Tweens::FadeTo(middle->Object(), 1, midTweenTime);
    tapClose->SetActive(true);
    // Cleared before the flight, which releases the bars, so that OnHide won't release them a
    // second time.
    isShowTween = false;
    FlyRewards();
}

// The bars wait for the icons.
void LevelUpPanel::SetBarsFollow(bool follow) {
    // The rewards were credited before the panel opened, so the bars hold their old numbers until
    // the icons set off.
    Hud* hud = Hud::Instance();
    if (!hud) return;
    for (const ItemData& item : items) {
        Ref<FlightTarget> bar = hud->PlaceOf(item.currencyID).bar;
        if (bar && follow)
            bar->CountUp(1);
        else if (bar)
            bar->HoldNumber();
    }
}

// Energy won on the ocean island went home.
void LevelUpPanel::FlyRewards() {
    // Done ahead of the early return, so that the bars are let go even when nothing can fly.
    SetBarsFollow(true);
    Hud* hud = Hud::Instance();
    const Level* level = Game::CurrentLevel();
    if (!hud || !level) return;
    // PaidBefore tells the flight that the amount was credited already.
    for (size_t i = 0; i < items.size(); ++i)
        if (items[i].currencyID != CurrencyID::Energy || !level->IsOceanLevel())
            hud->PlayCurrecyUITween(items[i].currencyID, items[i].itemCount, *cells[i]->Find("Icon"),
                                    HudTween::PaidBefore);
}

void LevelUpPanel::OnClickClose() {
    if (!isShowTween) OnHide(true);
}

void LevelUpPanel::OnHide(bool openNext) {
    // If the panel is hidden in mid-show, FlyRewards hasn't run yet and the bars are still held.
    if (std::exchange(isShowTween, false)) SetBarsFollow(true);
    Object().SetActive(false);
    NormalUIPanel::OnHide(openNext);
    // The level is on its way out, so neither recipe nor guide may start.
    if (Game::IsChangingScenes) return;
    if (const Level* level = Game::CurrentLevel()) {
        // The guide may lead away from the island, so that the recipe would never be told.
        if (!level->IsHomeLevel() || !ShowNewRecipe()) BeginGuide();
        // Asked after BeginGuide, so that a guide that has just started counts.
        if (!GuideManager::isGuiding()) Component_FogArea::CanMoveCamera();
    }
    HudButton::RefreshAll();
}

void LevelUpPanel::BeginGuide() {
    if (const Level* level = Game::CurrentLevel()) GuideManager::TriggerLevelUpGuide(level->GetLevel(), true);
}

// One each time; each is told once.
bool LevelUpPanel::ShowNewRecipe() {
    // Tells the first recipe not yet told and leaves the rest for later calls. True means that the
    // card's callbacks will begin the guide, so OnHide mustn't.
    for (int id : FoodManager::curLevelUnlockFoodList) {
        // This key marks the recipe in the saved preferences; spelled otherwise, every recipe
        // would be told again.
        std::string told = "CurReceipeReceived_" + std::to_string(id);
        if (Preferences::GetInt(told) == 1) continue;
        Preferences::SetInt(told, 1);
        const MatchObjectDefinition& kind = FoodManager::foodDataList[id].Kind();
        auto card = std::make_shared<CommomUIDefinition>(ScriptLocalization::Get("Food/Name/BookUITitle"), &kind);
        card->SetCallbacks({this, BeginGuide}, {this, BeginGuide});
        PopupManager::Show(card, PopupAdditionMode::STACK);
        return true;
    }
    return false;
}
