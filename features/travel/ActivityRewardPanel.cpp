/*
 * Shows the look that the current island gives for full progress, and hands it out. Fill draws the
 * panel from the island's row; the main button either claims through Receive or leads to what is
 * left to do. Owning the look and the island's received mark together decide between the look,
 * gems and nothing. A prize still waiting is saved with the island under k_look, and GiveOwedLook
 * settles it when the island is left for good.
 */
#include "features/travel/ActivityRewardPanel.h"

#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/collection/DrawnSkinPreviewPanel.h"
#include "features/collection/HeadUtils.h"
#include "features/collection/SkinChangePanel.h"
#include "features/collection/SkinManager.h"
#include "features/rewards/panels/MergeItemsRewardPanel.h"
#include "features/travel/ActivityRole.h"
#include "features/travel/ActivityRolePanel.h"
#include "features/travel/LevelActivityRewardData.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(ActivityRewardPanel, OnClickFindAndReceive, OnClickJump, OnClickDetail)

static constexpr int gemsForOwned = 450;  // when the player has the look already

// Empty without a level, so callers can pass it on without a check.
static std::string Here() { return Game::CurrentLevel() ? Game::CurrentLevel()->ID : ""; }

void ActivityRewardPanel::Fill() {
    const LevelActivityRewardData* row = LevelActivityRewardData::Here();
    if (!row) return Log::Error("[Level_Activity_Reward]获取关卡{}奖励数据为空", Here());
    Parts parts = *dialog;
    parts.Term("Title", row->title);
    parts.Term("Text", row->des);
    UiAtlasUtils::SetSpriteByAtlas(parts.Get<Sprite>("Island"), row->pop_IconPath);
    const SkinDefinitionData* skin = SkinManager::Instance()->GetSkinDefinition(row->SkinID);
    // An unknown skin is logged and only its part is hidden; progress, time and buttons are still
    // filled.
    if (!skin) Log::Error("获取不到皮肤定义：{}", row->SkinID);
    parts.Shown("Look", skin);
    if (skin) {
        parts.Shown("Look/Info", !skin->IsDecorate);
        parts.Text("Look/Name", skin->Name());
        parts.Picture("Look/Icon", skin->Picture());
    }
    float progress = AtlasRedUtils::GetLevelProgress(Here());
    parts.Get<Slider>("Bar").SetValue(progress);
    // The conversion cuts off, so 0.999 shows as 99% and 100% doesn't appear before the prize can
    // be claimed.
    parts.Text("Bar/Text", fmt::format("{}%", int(progress * 100)));
    time->Count([] { return TravelManager::On(TravelManager::LandOf(Here())).Left().TotalSeconds(); });

    // Who had it before the first island asks for nothing.
    bool isDone = progress >= 1, owns = SkinManager::Instance()->HasDrawnSkin(row->SkinID);
    // Has to come before the button is decided below, which reads the same mark: done, owned and
    // received hides it.
    if (HeadUtils::IsFirstChangeReceive() && isDone && owns) HeadUtils::SetLandSkinReceivedMark(Here());
    // The island may have given another look when its prize was taken.
    parts.Shown("Take", !isDone || !owns || !HeadUtils::IsLandSkinReceived(Here()));
    // The same limit of 1 decides in OnClickFindAndReceive, so the words match what a tap does.
    parts.Term("Take", isDone ? "Dialogs/Messaging_Claim" : "Dialogs/Task_Find");
    parts.Shown("Try", SkinManager::Instance()->CanPreviewSkin(row->SkinID));
}

void ActivityRewardPanel::Receive(const LevelActivityRewardData& row) {
    SkinManager& skins = *SkinManager::Instance();
    // Read before the mark is set in the next line; afterwards it would be false every time and no
    // gems would be given.
    const bool isFirst = !HeadUtils::IsLandSkinReceived(Here());
    HeadUtils::SetLandSkinReceivedMark(Here());
    // An owned look is turned into gems, but only on the first claim of this island. A look not
    // owned is given below even if the mark was set already.
    if (skins.HasDrawnSkin(row.SkinID)) {
        OnClickClose();
        if (isFirst)
            CommomTipDefinition::Give(
                ScriptLocalization::Get("Dialogs/Shop_Tip"),
                fmt::format(fmt::runtime(ScriptLocalization::Get("Dialogs/Convert_GreenBanknotes")), gemsForOwned),
                CurrencyID::Premium, gemsForOwned);
        return;
    }
    OnClickClose();
    MergeItemsRewardPanel::AddRewards({{RewardDataType::Skin, row.SkinID}});
    // Worn only after it has been added as a reward.
    skins.WearSkin(row.SkinID);
    TipsManager::ShowTipKey("Dialogs/ReceiveSuccess");
}

// What is left to do: things to find, or else a building to finish.
void ActivityRewardPanel::OnClickFindAndReceive() {
    const LevelActivityRewardData* row = LevelActivityRewardData::Here();
    // Taps during the panel's tween are ignored, and so are those on an island without a row.
    if (isShowTween || !row) return;
    if (AtlasRedUtils::GetLevelProgress(Here()) >= 1) return Receive(*row);
    OnClickClose();
    bool isBuilding = IslandActivityManager::GetActivityLevelType() == LevelActivityType::LVDrawn;
    // The finds are complete but the whole is below 1, so on an island with a building the rest is
    // up to its builder. In other cases the book opens, if there is one.
    if (isBuilding && AtlasRedUtils::GetLevelAtlasProgress(Here()) >= 1)
        ActivityRolePanel::Open(ActivityRole::Builder);
    else if (NormalUIPanel* book = UIUtil::GetNormalUIPanel("AtlasUIPanel"))
        UIUtil::OpenView(book);
}

// Shown where it belongs, at home.
void ActivityRewardPanel::OnClickJump() {
    const LevelActivityRewardData* row = LevelActivityRewardData::Here();
    if (isShowTween || !row) return;
    // The panel isn't closed here; closing is handed over as a call-back.
    SkinManager::AskToPreviewAtHome(row->SkinID, {this, [this] { OnClickClose(); }});
}

void ActivityRewardPanel::OnClickDetail() {
    const LevelActivityRewardData* row = LevelActivityRewardData::Here();
    // A missing row and an unknown skin both end as null, so one check below covers them.
    const SkinDefinitionData* skin = row ? SkinManager::Instance()->GetSkinDefinition(row->SkinID) : nullptr;
    if (isShowTween || !skin) return;
    OnClickClose();
    if (skin->IsDecorate)
        SkinChangePanel::Open(skin->DrawnPrefabName, false);
    else
        DrawnSkinPreviewPanel::Open(skin->DrawnPrefabName, skin->ID);
}

// ---- on the HUD ----

static bool IsFull() { return LevelActivityRewardData::Here() && AtlasRedUtils::GetLevelProgress(Here()) >= 1; }

// Who has the look already gets gems in its place.
static bool AreGemsWaiting(const std::string& island, int look) {
    // Needs all three: the look is owned, IsFirstChangeReceive doesn't hold, and the island isn't
    // marked as received.
    return SkinManager::Instance()->HasDrawnSkin(look) && !HeadUtils::IsFirstChangeReceive() &&
           !HeadUtils::IsLandSkinReceived(island);
}
static bool IsLookWaiting() {
    // Also makes sure that the row exists, which the next line reads without a check.
    if (!IsFull()) return false;
    const int look = LevelActivityRewardData::Here()->SkinID;
    return !SkinManager::Instance()->HasDrawnSkin(look) || AreGemsWaiting(Here(), look);
}

// What was earned and never collected comes when nobody can return there.
static constexpr int k_look = 42;
// 0 says that nothing is owed, and GiveOwedLook stops at it.
static int OwedLook(const Level&) { return IsLookWaiting() ? LevelActivityRewardData::Here()->SkinID : 0; }
static void GiveOwedLook(SaveData_Level& island) {
    int look = 0;
    // Works from the saved island instead of Here(), because the player may be on another level or
    // none.
    if (SaveForm::Has(island.others, k_look)) SaveForm::Take(island.others, k_look, look);
    if (look == 0) return;
    // Emptied before anything is given, so the saved entry doesn't remain to be paid again.
    island.others.SetValue(k_look, SyncValue());
    // Asked before the mark is set, since a marked island has no gems waiting: an owned look would
    // then be given again instead of the 450 gems.
    const bool areGemsWaiting = AreGemsWaiting(island.m_LevelName, look);
    HeadUtils::SetLandSkinReceivedMark(island.m_LevelName);
    if (areGemsWaiting) return Currencies::Credit(CurrencyID::Premium, gemsForOwned);
    SkinManager::Instance()->GiveSkin(look);
    SkinManager::Instance()->SetDrawnSkin(look);
}

static const bool joined[]{
    // Nothing is done on reading, because on the island itself the claim is worked out from
    // progress and marks; the saved number serves GiveOwedLook.
    LevelShares::Keep<int>(k_look, "look of an island", OwedLook, [](Level&, int) {}),
    Moments::IslandLeft.Join("looks of islands", GiveOwedLook),
    HudButton::Shows("ActivityRewardPanel", [] { return LevelActivityRewardData::Here() != nullptr; }),
    HudButton::Badge("ActivityRewardPanel",
                     [] { return fmt::format("{}%", int(AtlasRedUtils::GetLevelProgress(Here()) * 100)); }),
    HudButton::Marks("ActivityRewardPanel", IsLookWaiting),
};
