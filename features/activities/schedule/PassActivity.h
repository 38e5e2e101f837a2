// An event whose pass can be bought: it opens the other side of its track. Whenever the payment is confirmed, nothing
// is lost: after the end the bought side of the levels that were reached is paid all the same, and a pass that could be
// for nothing is for the next round.
#pragma once

#include "features/activities/schedule/MainActivity.h"

class PassActivity : public MainActivity {
public:
    // Its late pass is saved under that key and the next one.
    PassActivity(MainActivityMainType slot, const char* id, std::vector<const char*> icons, int lateKey);

    void PurchaseBegins() override;
    void OnBuyBattlePass();
    void PayLate();  // once its group is here
    void OnClear() override;

protected:
    void Adopted() override;
    void GoOn(const TvSyncObject& settled) override;

private:
    SaveData_LimitedBuild late;  // one that ended while its pass was awaited; its name is empty otherwise
    bool isPaidAhead = false;    // a pass that came when there was nothing it could be for: the next one has it
};
