/*
 * Takes a name from the input field, tests it, and sets it at once or hands it to a review
 * service, depending on the build. An accepted submission sets TravelManager::IsNameChecking,
 * which outlives the panel; the next opening asks for the verdict, and SetModifyNameItem carries
 * it out. NameSetCount grows when a name passes review and decides between the free and the paid
 * button.
 */
#include "features/account/settings/CustomNamePop.h"

#include <algorithm>

#include "engine/text/Unicode.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/core/DebugTool.h"
#include "game/core/VersionCtrl.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/services/SensitivityAPI.h"
#include "game/text/IllegalWordsDetection.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"

DESCRIBE(CustomNamePop, minNameLength, maxNameLength, uiInput, tipText, freeBtn, chargeBtn, OnClickSetUserName,
         OnClickSetUserNameByCost, OnClickClose)

void CustomNamePop::Enabled() {
    // The copies, not the statics, drive what is shown: a verdict clears the static flag, yet the
    // tip with the result stays up until the panel opens again.
    isNameChecking = TravelManager::IsNameChecking;
    nameSetCount = TravelManager::NameSetCount;
    uiInput->SetValue("");
    RefreshState();
    if (!isNameChecking) return;
    SensitivityAPI::getSensitivityResult({this, [this](const std::vector<SensitivityCheckResultItem>& items) {
                                              // Goes from the last item to the first; the first
                                              // final nickname verdict clears IsNameChecking, and
                                              // the remaining items are then ignored.
                                              for (auto item = items.rbegin(); item != items.rend(); ++item)
                                                  SetModifyNameItem(*item);
                                          }});
}

void CustomNamePop::RefreshState() {
    uiInput->Object().SetActive(!isNameChecking);
    tipText->Object().SetActive(isNameChecking);
    freeBtn->Object().SetActive(!isNameChecking && nameSetCount < 1);
    chargeBtn->Object().SetActive(!isNameChecking && nameSetCount > 0);
}

// ---- what a name may be ----

int CustomNamePop::CheckNameAmount(std::string_view name) {
    int amount = 0;
    // '?' counts two, like everything outside ASCII: "ab?" makes 4, and six Chinese letters reach
    // the default limit of 12.
    for (char16_t unit : Unicode::ToUtf16(name)) amount += unit < 0x80 && unit != u'?' ? 1 : 2;
    return amount;
}

static bool HaveInValidChar(std::string_view name) {
    std::u16string units = Unicode::ToUtf16(name);
    return !std::all_of(units.begin(), units.end(), [](char16_t unit) {
        // The test for < 0x80 has to precede isalnum, which is undefined for values that don't fit
        // an unsigned char. Spaces and surrogate halves fail.
        return (unit >= 0x4E00 && unit <= 0x9FA5) || unit == '_' || (unit < 0x80 && std::isalnum(unit));
    });
}

const char* CustomNamePop::NameMatch(const std::string& name) const {
    if (name.empty()) return "Dialogs/NickName_1";
    if (name == TravelManager::CustomUserName) return "Dialogs/NickName_3";
    int amount = CheckNameAmount(name);
    DebugTool::Log("count:{0}", amount);
    if (amount < minNameLength || amount > maxNameLength) return "Dialogs/NickName_5";
    bool isInvalid = HaveInValidChar(name);
    if (isInvalid) DebugTool::Log("用户名包含非法字符!");
    return isInvalid || IllegalWordsDetection::IsExistIllegalWords(name) ? "Dialogs/NickName_4" : nullptr;
}

// ---- a name is given ----

static void SetUserName(const std::string& name) {
    // Set before the event, because listeners such as SettingPopPanel::ShowPlayer read the name
    // from here.
    TravelManager::CustomUserName = name;
    CustomNamePop::OnNameChange();
}

// Accepted means taken in for review, not passed: a paid name is charged here, and the verdict
// comes at a later opening. It gets plain values instead of the panel, which Submit closes without
// waiting for the answer.
static void ModifyNickNameHandler(bool isAccepted, bool costs) {
    if (isAccepted && costs) Currencies::Charge(CurrencyID::Premium, CustomNamePop::premiumCostCount);
    if (!isAccepted) DebugTool::LogError("设置昵称失败");
    TipsManager::ShowTipKey(isAccepted ? "Dialogs/NickName_6" : "Dialogs/NickName_7");
    TravelManager::IsNameChecking = isAccepted;
    TvSaveLoad::AutoSaveLevel();
}

void CustomNamePop::OnClickSetUserNameByCost() {
    if (!Currencies::CanAfford(CurrencyID::Premium, premiumCostCount)) return TipsManager::ShowNotEnoughDiamond();
    Submit();
}

void CustomNamePop::Submit() {
    std::string name = uiInput->Value();
    if (const char* refusal = NameMatch(name))
        TipsManager::ShowTipKey(refusal);
    else if (VersionCtrl::isCnPack)
        SensitivityAPI::modifyNickName(
            name, [costs = nameSetCount > 0](bool isAccepted) { ModifyNickNameHandler(isAccepted, costs); });
    else {
        SetUserName(name);
        TvSaveLoad::AutoSaveLevel();
    }
    uiInput->SetValue("");
    OnClickClose();
}

// ---- what its review said ----

void CustomNamePop::SetModifyNameItem(const SensitivityCheckResultItem& item) {
    // One answer counts, also when it is told again before the service knows that it arrived.
    if (item.type != SensitivityCheckType::Nickname || !TravelManager::IsNameChecking) return;
    // UnderReview and unknown values return with the flag still set, so the next opening asks
    // again; Rejected and Passed break to the lines that end the review.
    switch (item.is_sensitivity) {
        case SensitivityCheckResult::UnderReview:
            return tipText->SetTerm("Dialogs/NickName_11");
        case SensitivityCheckResult::Rejected:
            // A rejection doesn't raise the count, so 1 or more still means that this name was a
            // paid one.
            tipText->SetTerm(nameSetCount >= 1 ? "Dialogs/NickName_10" : "Dialogs/NickName_9");
            if (nameSetCount >= 1)
                Hud::Instance()->PlayCurrencyTween(CurrencyID::Premium, premiumCostCount, chargeBtn->Object(),
                                                   FliesFrom::Screen);
            break;
        case SensitivityCheckResult::Passed:
            tipText->SetTerm("Dialogs/NickName_8");
            ++TravelManager::NameSetCount;
            SetUserName(item.content);
            break;
        default:
            return;
    }
    TravelManager::IsNameChecking = false;
    TvSaveLoad::AutoSaveLevel();
    SensitivityAPI::notifyAccepted(item.content, {});
}
