/*
 * Runs the beach, where castles of a chain are found and drops of water open new land. The first
 * level of its track is the box of the day, open while there is a mission; each later one is
 * reached when its castle is discovered. Save and Restore pack the track, the box and the mission
 * into one record. BeachPlay at the end joins the course of the activity, the check for a new day
 * and the purchase of the pass.
 */
#include "features/activities/beach/WaterDrop.h"

#include "features/account/LogUtils.h"
#include "features/activities/ActivityTokens.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/fog/Component_FogArea.h"
#include "features/levels/LevelExpManager.h"
#include "features/missions/MissionManager.h"
#include "features/shops/coin/ShopOffers.h"
#include "features/shops/purchases/PaidGoods.h"
#include "game/core/Moments.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/economy/Currencies.h"
#include "game/goals/Goal.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"

// ---- what is saved ----

SAVE_FIELDS(SaveData_WaterDrop, Key(0, &R::eventName), Key(1, &R::normalRewardMak), Key(2, &R::extraRewardMak),
            Key(3, &R::totalExp), Key(4, &R::haveBuyBattlePass), Key(5, &R::haveHandleLastEventData),
            Key(6, &R::logMark), Key(7, &R::lastDailyBoxTime), Key(8, &R::freeBoxMark), Key(9, &R::taskId))

WaterDrop::WaterDrop() : PassActivity(MainActivityMainType::Long, "WaterDrop", {}, 231) {
    MainActivityShares::Keep<SaveData_WaterDrop>(
        102, id, [this] { return Save(); }, [this](const SaveData_WaterDrop& saved) { Restore(saved); });
    track.isReached = [this](int level) {
        // Level 1 needs nothing but a mission.
        if (missionId < 1 || level == 1) return missionId > 0;
        const std::vector<MatchObjectDefinition*> chain = MainChain();
        // Level 2 stands for chain[0]. Levels beyond the last castle are not reached, and level 0
        // wraps to a huge index and fails the same test.
        return size_t(level) - 2 < chain.size() && AtlasRedUtils::IsItemDiscoverd(chain[size_t(level) - 2]);
    };
    track.OnExpChange.Add(this, &WaterDrop::OnExpChange);
}

// Bit 0 of each side belongs to the box and is kept apart from the marks of the other levels:
// received bits 1011 on the first side are saved as normalRewardMak 5 and freeBoxMark 1. For the
// bought side that bit isn't saved; Restore derives it from lastDailyBoxTime.
SaveData_WaterDrop WaterDrop::Save() const {
    return {.eventName = name,
            .normalRewardMak = int(track.received[0] >> 1),
            .extraRewardMak = int(track.received[1] >> 1),
            .totalExp = track.totalExp,
            .haveBuyBattlePass = track.isBought,
            .haveHandleLastEventData = isOver,
            .logMark = logMark,
            .lastDailyBoxTime = lastDailyBoxTime.ToFileTime(),
            .freeBoxMark = int(track.received[0] & 1),
            .taskId = missionId};
}
void WaterDrop::Restore(const SaveData_WaterDrop& saved) {
    name = saved.eventName;
    // A saved 0 becomes the default Date, which the next line takes for a box that was never
    // taken.
    lastDailyBoxTime = saved.lastDailyBoxTime ? TvDate::SavedTime(saved.lastDailyBoxTime) : Date();
    isBoxTaken = lastDailyBoxTime != Date();
    // The way through uint32_t keeps a mark with its highest bit set from filling the upper half
    // with ones when it is widened.
    track.received[0] = uint64_t(uint32_t(saved.normalRewardMak)) << 1 | uint64_t(saved.freeBoxMark & 1);
    track.received[1] = uint64_t(uint32_t(saved.extraRewardMak)) << 1 | uint64_t(isBoxTaken);
    track.totalExp = saved.totalExp;
    track.isBought = saved.haveBuyBattlePass;
    isOver = saved.haveHandleLastEventData;
    logMark = saved.logMark;
    missionId = saved.taskId;
    // Must come last. The saved time outlives its day, so yesterday's box is first restored as
    // taken, and this check opens it again.
    CheckDailyBox();
}

// ---- castles and parcels ----

int WaterDrop::GetCurLevel() const { return int(std::ranges::count_if(MainChain(), AtlasRedUtils::IsItemDiscoverd)); }

std::string WaterDrop::GetCurSunActivityGiftName(SunGiftType kind, int order) const {
    // While the beach isn't on, a normal gift is an ordinary chest. Everything else needs the
    // activity's definition, and without it the name is empty.
    if (kind == SunGiftType::NormalGift && !IsTriggle())
        return ChainNameManager::GetGiftChainName(GiftDifinitionType::藏宝箱, order);
    if (!activityDefinition) return "";
    const int event = activityDefinition->MainActivityID;
    return kind == SunGiftType::NormalGift ? ChainNameManager::GetMainActivityNormalSunGiftName(event, order)
           : kind == SunGiftType::FreeGift ? ChainNameManager::GetMainActivityFreeSunGiftName(event)
                                           : ChainNameManager::GetMainActivitySuperSunGiftName(event);
}

int WaterDrop::WorthOf(const DrawnObject& castle) {
    return LevelExpManager::GetMainActivitySunValueByExchange(castle.Definition->PrefabName);
}
void WaterDrop::Exchange(DrawnObject& castle) {
    // The worth lands on the board as a token to be tapped. It is read before the castle is
    // destroyed; a worth below 1 leaves nothing behind.
    ActivityToken::CreatMainActivitySunDrawn(WorthOf(castle), castle.Position());
    castle.DestroyDrawnObject();
}

// ---- the new land ----

WaterDrop::Progress WaterDrop::GetSunActivityProgress() const {
    const Component_FogArea* next = Component_FogArea::GetCurSunFog();
    // Without a next fog area the need is 0, which BeachView checks before it divides.
    return {Currencies::WaterCount(), next ? next->FogGoal()->TimesToComplete : 0};
}
bool WaterDrop::IsAllSunLandUnlock() { return !Component_FogArea::Of(FogGroupID::X4); }

// ---- the box of the day ----

// From midnight on there is another. A clock that was ahead holds none back.
void WaterDrop::CheckDailyBox() {
    const Date today = TvDate::Now().Midnight();
    // If today is the 10th, a time on the 15th is set back to the 10th and the next box comes on
    // the 11th. Midnight of the 11th itself is still accepted.
    if (lastDailyBoxTime > today.AddDays(1)) lastDailyBoxTime = today;
    if (!isBoxTaken || lastDailyBoxTime >= today) return;
    isBoxTaken = false;
    track.received[int(TrackSide::Bought)] &= ~uint64_t(1);
    // The bit must be cleared before this call, since OnExpChange copies it into isBoxTaken.
    track.OnExpChange();
}
void WaterDrop::OnExpChange() {
    const bool isTaken = track.IsReceived(1, TrackSide::Bought);
    // The day is noted only at the change from open to taken. Without that test any later gain of
    // drops would note it again, and one just after midnight would hold back the new box.
    if (isTaken && !isBoxTaken) lastDailyBoxTime = TvDate::Now().Midnight();
    isBoxTaken = isTaken;
}

// ---- its course ----

void WaterDrop::Adopted() {
    PassActivity::Adopted();
    ForgetMainChain();  // each beach pays for its own castles
    const size_t steps = MainChain().size();
    // The table needs one level more than there are castles, because the first is the box: 6
    // castles go with 7 levels. A mismatch is only logged.
    if (activityDefinition && track.levels.size() != steps + 1)
        Log::Error("合成链数量和奖励配置数量不一致，请检查 配表:{} || 合成链:{}", track.levels.size(), steps);
}

void WaterDrop::OnClear() {
    // Copied because Restore({}) overwrites missionId, and the mission must still be removed by
    // its number.
    const int mission = missionId;
    PassActivity::OnClear();
    Restore({});
    if (mission > 0) MissionManager::Instance()->RemoveCurMission(mission);
    ShopSpecialUtils::RemoveWaterDropData();
}

std::string WaterDrop::Description() const { return isOver ? ScriptLocalization::Get("Dialogs/Activity_End_1") : ""; }

// How many castles were found is reported when it has changed.
void WaterDrop::OpenPanel() {
    const std::string mark = "WaterDropPanel_" + name;
    // The number last reported is kept under the activity's name, so each beach counts for itself
    // and opening the panel again with the same castles sends nothing.
    if (const int found = GetCurLevel(); !name.empty() && UPlayerUtils::GetInt(mark) != found) {
        UPlayerUtils::Save(mark, found);
        LogUtils::Send("waterdroppass", {{"id", name}, {"rate", found}});
    }
    PassActivity::OpenPanel();
}

// Begin runs when a beach starts and Visit at each visit. Begin only notes the mission's number;
// it is Visit that hands the mission to MissionManager.
struct BeachPlay {
    static WaterDrop& Beach() { return MainlandActivityManager::waterDropMgr; }

    // What stands there yet would be found again at each visit.
    static bool Begin() {
        for (DrawnObject* each : Beach().Things(CategoryID::MainActivitySunMetarial)) WaterDrop::Exchange(*each);
        Beach().ForgetMainChain();
        // Without data the mission is 0, which keeps even level 1 of the track closed.
        Beach().missionId = Beach().infoData ? Beach().infoData->taskId : 0;
        return true;
    }
    static void Visit() {
        ShopSpecialUtils::CheckWaterDropData();
        // Added only if it isn't there yet, so repeated visits don't double it.
        if (const int mission = Beach().missionId; mission > 0 && !MissionManager::Instance()->Find(mission))
            Missions::AddMissions({mission});
        Beach().TriggleGuide(0);
    }

    static inline const bool joined[]{
        ActivityKind::Join(MainActivityType::SunBeach,
                           {.begin = Begin, .visit = Visit, .end = ShopSpecialUtils::RemoveWaterDropData}),
        Moments::EachSecond.Join(SecondTurn::NewDay, "the beach's box", [] { Beach().CheckDailyBox(); }),
        PaidGoods::Join("Water drop pass", [](const Order&) { Beach().OnBuyBattlePass(); }),
    };
};
