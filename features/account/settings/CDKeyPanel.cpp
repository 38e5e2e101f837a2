#include "features/account/settings/CDKeyPanel.h"

#include "engine/io/Json.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "engine/ui/InputField.h"
#include "features/rewards/ServerReward.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/ui/dialogs/TipsManager.h"

DESCRIBE(CDKeyPanel, uiInput, OnClickRedeed, OnClickClose)

void CDKeyPanel::Enabled() { uiInput->SetValue(""); }

void CDKeyPanel::OnClickRedeed() {
    if (uiInput->Value().empty()) return TipsManager::ShowCodeFail();
    USDKUtils::UCommon::GetCDKeyDataWithDealResultByGame(
        uiInput->Value(), {this, [this](bool isAccepted, const std::string& reply) { OnReply(isAccepted, reply); }});
}

void CDKeyPanel::OnReply(bool isAccepted, const std::string& reply) {
    Json answer = isAccepted ? JsonHelper::ParseToJson(reply) : Json();
    const Json* entries = JsonExtension::optArray(answer, "data");
    if (!entries || entries->empty() || JsonExtension::optString(answer, "status") == "0")
        return TipsManager::ShowCodeFail();
    for (const Json& entry : *entries) {
        std::vector<std::string> parts = Text::Split(JsonHelper::PlainText(entry), "_");
        if (parts.size() < 3) continue;
        ServerReward reward{Numbers::ParseInt(parts[1]).value_or(0), Numbers::ParseInt(parts[2]).value_or(0)};
        if (reward.id < 200 || reward.id > 10000) ServerReward::Give({reward}, Object());
    }
    TvSaveLoad::AutoSaveLevel();  // the code is used up
    TipsManager::ShowCodeSuccess();
    OnClickClose();
}
