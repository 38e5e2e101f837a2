/*
 * Translates between the publisher's way of answering and the plain yes or no of `QAdsAPI`.
 */
#include "game/sdk/ads/Push.h"

#include "game/sdk/ads/InternalHelper.h"
#include "game/sdk/pay/Payment.h"

Callback<bool> Push::Told(int position, Result result) {
    return [position, result = std::move(result)](bool ok) {
        using enum AdPlayResultCode;
        // Without success, `wasShown` decides: Skipped if something had started, NoData if not.
        AdPlayResultCode code = ok ? Success : InternalHelper::Instance()->wasShown ? Skipped : NoData;
        result(ok, position < 0 ? PushType::Video : PushType::AD, code, 0);
    };
}

void Push::ShowAdAndVideo(int position, Result result) {
    Callback<bool> told = Told(position, std::move(result));
    // Answers here, because `QAdsAPI::ShowAd` returns without calling back when `closeAds` is set.
    // In test mode the answer is true and nothing is shown.
    if (Payment::test || QAdsAPI::closeAds) return told(Payment::test);
    QAdsAPI::ShowAd(position, std::move(told));
}

void Push::SetIsVIP(bool isVIP) { InternalHelper::SetVIP(isVIP); }

std::vector<int> Push::getVideoDisplayPosInfo() {
    std::vector<int> positions;
    for (const Json& each : JsonHelper::Parse(QAdsAPI::getDisplayPosInfo(AdType::Video))) positions.push_back(each);
    return positions;
}
