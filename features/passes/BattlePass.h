// A pass: what players do anyway fills its levels, and each pays a prize, a second one to those who bought it, and some
// energy. It has two periods: the one that runs, and the one before, which only owes. Each pass is a row in the source.
//
//     if (PassPeriod* pass = BattlePass::Here()) pass->AddExp(30);
#pragma once

#include <functional>
#include <memory>

#include "features/activities/UIActivityEnum.h"
#include "features/activities/track/Recurring.h"
#include "features/passes/BattlePassInfo.h"
#include "features/passes/PassRecord.h"

class BattlePass;
class LevelData;
struct Order;

struct PassRow {
    const char *id, *past;  // by which its two periods are found among the events
    Calendar calendar;
    const char* pack;  // among those for money
    std::vector<const char*> icons;
    const char* panel = "BattlePassUI_Activity";
};

class PassPeriod : public EventPeriod {
public:
    PassPeriod(BattlePass& pass, const char* id, std::vector<const char*> icons);

    BattlePass& pass;
    const std::string icon;  // its button on the HUD
    int logMark = 0;         // levels that were reported
    void AddExp(int exp);
    virtual const BattlePassInfoData* Info() const { return BattlePassInfoData::Find(name); }
    const LevelData* Island() const;  // none for a pass of the home island

    // The same levels, once they are known.
    virtual void LoadLevels();
    void Clear();
    // Somebody may have paid for it, and his letter is still to come.
    bool IsAwaited() const;
    // For one that is over, it's enough when the pass pays anything.
    bool Buy();

    bool IsInEventTime() const override;
    void OnClear() override;
    std::string PanelName() const override;
    std::string Title() const override;
    std::string Description() const override;
    std::string Pack() const override;
    std::string HintDialog() const override { return "BattlePassHintUI"; }
    std::string BoughtFor() const override { return level; }
    BattlePassIconBase::Exp IconExp() const override;
    void PanelClosed() override;
};

class BattlePass : public Recurring {
    const std::unique_ptr<PassPeriod> periods[2];

public:
    explicit BattlePass(const PassRow& row);
    static std::vector<BattlePass*>& All();
    static BattlePass &home, &gift;
    static BattlePass* On(LandType land);  // not the gift pass; none where there is no pass
    // The one that is filled where the player is. An island that has just closed fills what its pass owes yet.
    static PassPeriod* Here();

    const PassRow row;
    PassPeriod &running, &past;
    bool isPaidAhead = false;  // the next period is bought already

    // Ends what is over, and begins what is due; each second.
    virtual void CheckRefresh();
    // What fills it now.
    virtual bool Counts(UIActivityEnum activity) const;

    // To the period in which it was paid. Where nothing can be had any more, the next one is bought.
    static void Buy(const Order& order);

    // ---- as it is saved ----
    SaveData_BattlePass Save() const;
    void Restore(const SaveData_BattlePass& saved);

protected:
    // With periods of a kind of its own.
    BattlePass(const PassRow& row, std::unique_ptr<PassPeriod> running, std::unique_ptr<PassPeriod> past);
    EventPeriod& Running() override { return running; }
    EventPeriod& Past() override { return past; }
    void Begun() override;
    void End() override;
    void GoOn() override;
};
