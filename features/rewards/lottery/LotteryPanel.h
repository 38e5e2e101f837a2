// The panel of the lotteries: a tab for each that runs, with pictures of what it holds, its free draws and prices.
#pragma once

#include "features/rewards/lottery/LotteryBase.h"
#include "game/ui/panels/SlidingPanel.h"

class LotteryPanel : public SlidingPanel {
    DESCRIBED(LotteryPanel, SlidingPanel)
public:
    static void Open();

    void OnClickDetail();
    void OnClickPointsBtn();
    void OnClickShowPremiumPanel();  // shops for what draws cost
    void OnClickShowCoinPanel();
    void _OnUpdate() override;

protected:
    void Created() override;
    void Fill() override;
    void OnShow() override;
    void Closed() override;
    bool GetIsActiveAtIndex(int tab) const override;
    bool TabRedShow(int tab) const override;

private:
    static const LotteryBase* OfTab(int tab);
    void ShowFreeDraws(const LotteryBase& lottery);
    void ShowSlide(size_t index);
    void Draw(int count);

    float decorateInterVal = 5, transitionTime = 1;  // seconds of a picture, and of the change to the next
    const LotteryBase* shown = nullptr;
    size_t slideIndex = 0;
    float slideTime = 0;
};
