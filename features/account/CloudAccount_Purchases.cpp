// A purchase that is paid waits here for its mail. Its goods and the mail's id are saved together, so whenever the game
// ends, the player has the goods once, or still has the mail.
#include "features/account/CloudAccount.h"
#include "features/shops/purchases/MailUtils.h"
#include "game/core/DebugTool.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/services/MailAPI.h"

static constexpr double DefaultPayHeartRate = 3;  // seconds
static constexpr int DefaultPayHeartCount = 3;

void CloudAccount::BindPayCallbackAction(const std::string& payId, const std::string& boughtOn,
                                         Callback<Purchase> callback) {
    DebugTool::Log("绑定支付回调，计费点id是: {}", payId);
    payCallback.push_back({++lastOrder, payId, boughtOn, std::move(callback)});
}

void CloudAccount::DoPayQuickHeart() { Run(AwaitMail(lastOrder)); }

Routine CloudAccount::AwaitMail(int order) {
    auto find = [this, order] {
        return std::find_if(payCallback.begin(), payCallback.end(), [&](auto& each) { return each.number == order; });
    };
    isPaying = true;
    for (int i = 0; i <= DefaultPayHeartCount && find() != payCallback.end(); ++i) {
        co_await WaitSeconds(DefaultPayHeartRate);
        if (i < DefaultPayHeartCount && find() != payCallback.end())
            UserAPI::DoHeart({this, [this](const HeartStatus& status) {
                                  if (status.HasMail) CheckMailList();
                              }});
    }
    if (auto late = find(); late != payCallback.end()) {
        DebugTool::Log("没有收到支付成功的邮件");
        End(size_t(late - payCallback.begin()), Purchase::Late);
    }
}

void CloudAccount::End(size_t order, Purchase how) {
    Callback<Purchase> callback = std::move(payCallback[order].callback);
    payCallback.erase(payCallback.begin() + long(order));
    isPaying = !payCallback.empty();
    Guard("the end of a purchase", [&] { callback(how); });
}

void CloudAccount::CheckMailList() {
    MailAPI::Get({this, [this](const MailGetResult& result) {
                      for (const MailItem& mail : result.Mails)
                          if (mail.Type == MailType::Pay && !isPreDelMail(mail.Id)) GiveAwaited(mail);
                  }});
}

// False when nobody waits for it, or it can't be given now; then the player takes it himself.
bool CloudAccount::GiveAwaited(const MailItem& mail) {
    auto isOfMail = [&](const PendingPurchase& order) {
        return std::any_of(mail.RewardValues.begin(), mail.RewardValues.end(),
                           [&](const RewardItem& reward) { return reward.ProductId == order.payId; });
    };
    auto order = std::find_if(payCallback.begin(), payCallback.end(), isOfMail);
    if (order == payCallback.end()) return false;
    {
        TvSaveLoad::Together together;
        if (!MailUtils::AddPayMailRewards(mail, order->boughtOn)) return false;
        DebugTool::Log("领取支付奖励，邮件: {}", mail.Id);
        DeleteMailList({mail.Id});
    }
    End(size_t(order - payCallback.begin()), Purchase::Given);
    return true;
}
