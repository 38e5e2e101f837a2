/*
 * Exchanges a typed code for gifts. The code goes to the server, and OnReply() turns the answer
 * into items, hands them to the reward panel, notes the code as used and saves. Every refusal
 * returns before anything is given or noted.
 */
#include "features/account/settings/CDKeyPanel.h"

#include "engine/io/Json.h"
#include "engine/text/Text.h"
#include "engine/ui/InputField.h"
#include "features/rewards/ServerReward.h"
#include "features/rewards/panels/MergeItemsRewardPanel.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(CDKeyPanel, uiInput, OnClickRedeed, OnClickClose)

void CDKeyPanel::Enabled() { uiInput->SetValue(""); }

static std::vector<std::string> used;
static const bool kept = PlayerShares::Keep(110, "exchange codes", &used);

void CDKeyPanel::OnClickRedeed() {
    // The same form is sent and remembered, so " ab12 " and "AB12" are one code.
    std::string code = Text::ToUpper(Text::Trim(uiInput->Value()));
    if (code.empty()) return TipsManager::ShowCodeFail();
    USDKUtils::UCommon::GetCDKeyDataWithDealResultByGame(
        code, {this, [this, code](bool isAccepted, const std::string& reply) { OnReply(code, isAccepted, reply); }});
}

void CDKeyPanel::OnReply(const std::string& code, bool isAccepted, const std::string& reply) {
    Json answer = isAccepted ? JsonHelper::ParseToJson(reply) : Json();
    const Json* entries = JsonExtension::optArray(answer, "data");
    // A refused code leaves an empty answer without "data" and ends here, too. Status "0" is a
    // failure even when entries came along.
    if (!entries || entries->empty() || JsonExtension::optString(answer, "status") == "0")
        return TipsManager::ShowCodeFail();
    // The player's own list decides here, even if the server accepts the code again.
    if (std::ranges::count(used, code)) return TipsManager::ShowTipKey("Settings/CodeUsed");
    std::vector<RewardDataItem> gifts;
    for (const Json& entry : *entries)
        if (auto gift = ServerReward::Read(JsonHelper::PlainText(entry)).Item(); gift && gift->CanGive())
            gifts.push_back(*gift);
    // The code isn't noted yet, so it can be tried again later.
    if (gifts.empty()) return TipsManager::ShowTipKey("Settings/CodeNotYet");
    MergeItemsRewardPanel::AddRewards(gifts);
    // Noted before the save is asked for, so the gifts and the used code are both in place by
    // then.
    used.push_back(code);
    TvSaveLoad::AutoSaveLevel();
    TipsManager::ShowCodeSuccess();
    OnClickClose();
    UIUtil::CloseCurrentView();  // the gift is next
}
