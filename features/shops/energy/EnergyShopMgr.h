// What the energy shop of one land has sold and given: free energy at fixed hours, big packs that get dearer with each,
// energy for films. All are saved together, in the file "Tutorial".
#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "features/shops/state/SaveData_Tutorial.h"
#include "game/lands/LandType.h"

class EnergyShopMgr {
public:
    static inline SaveData_Tutorial state;  // of all lands, and some hints
    static void LoadTutorial();
    static void SaveTutorial();

    // That of a land, made on first use. Store and chain islands share one.
    static EnergyShopMgr& Of(LandType land);

    explicit EnergyShopMgr(LandType land) : EnergyShopMgr(land, state.EnergyShopOf(land)) {}
    virtual ~EnergyShopMgr() = default;
    const LandType land;
    bool IsOpen() const { return kept; }  // some lands have none, and keep nothing

    // ---- what comes at fixed hours, each once a day ----

    struct Slot {
        int index;
        bool inTiming;   // it can be taken; otherwise it is still to come
        double seconds;  // until it ends, or begins
    };
    // None once it was taken or is over.
    std::optional<Slot> CanReveive(int index) { return At(freeEnergy, index); }
    std::optional<Slot> NextFreeEnergy();
    void OnReceive(int index) { Mark(freeEnergy, index); }

    // ---- the day's cards ----

    static constexpr int LuckyEnergyCount = 12;
    std::vector<int> GetLuckyRandomResult();  // what they hold; drawn when first asked for
    bool IsLuckyPosSelected(int position) { return Today().luckyPosMark >> position & 1; }
    void SetLuckyPosSelecte(int position);

    // ---- big packs bought since the first of a period ----

    int BigEnergyGiftBuyCount();
    void AddBigEnergyGiftBuyCount();
    double GetNextFirstEnergyDuration();  // seconds until the count begins anew

    // ---- energy for films: one every six hours, or at fixed hours ----

    bool HaveVideoReward();
    double GetNextVideoDuration();  // seconds
    void OnVideoReceive();
    std::optional<Slot> HaveVideoReward(int index) { return At(films, index); }
    void OnVideoReceive(int index) { Mark(films, index); }

    // A new period begins with nothing taken. At home whoever asks sees the present day; other lands look when they are
    // first asked, and when a day begins there.
    void RefreshDailyEnergyTime();
    void CheckRefreshFirstBigEnergyBuyTime();

protected:
    EnergyShopMgr(LandType land, SaveData_ShopEnergy* kept) : land(land), kept(kept) {}
    int refreshHours = land == LandType::MainLand ? 24 : 12;
    virtual void Changed() {}

private:
    struct Hours {
        std::array<int, 4> begin;
        int duration;
        int SaveData_ShopEnergy::*taken;
    };
    static const Hours freeEnergy, films;
    std::optional<Slot> At(const Hours& hours, int index);
    void Mark(const Hours& hours, int index);

    SaveData_ShopEnergy& Kept();
    SaveData_ShopEnergy& Today();
    SaveData_ShopEnergy* kept;
    SaveData_ShopEnergy nothing;
    static std::map<LandType, EnergyShopMgr> shops;
};

class EnergyShopRedUtils {
public:
    static bool HaveRed();  // energy waits on the island that is shown
    static bool HaveMainlandFreeEnergy();
};
