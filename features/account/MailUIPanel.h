// The player's letters: a list, the chosen one beside it, and what it brings. What was claimed is the account's
// business, so it goes on when the panel closes.
#pragma once

#include "features/rewards/ServerReward.h"
#include "game/sdk/services/MailAPI.h"
#include "game/ui/panels/SlidingPanel.h"

class MailUIPanel : public SlidingPanel {
    DESCRIBED(MailUIPanel, SlidingPanel)
public:
    static inline bool isMailRed = false;  // letters wait

    void OnShow() override;
    void OnReceiveAndDelete();

    // What the cells show for a purchase.
    static std::vector<ServerReward> GoodsOfCharge(int chargeId);

protected:
    void Fill() override;
    void Closed() override;

private:
    void ShowMail(const MailGetResult& result);
    void ShowLetter(const MailItem& mail);

    std::vector<MailItem> mails;
    std::string chosen;  // the id of the one that is read
    bool isAnswered = false, isListed = false;  // the server may be out of reach
};
