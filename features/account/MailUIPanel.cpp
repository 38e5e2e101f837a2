/*
 * Shows the mails, marks the envelope on the HUD and hands out what a letter brings. Entering a
 * level fetches the mails to set the mark and to note paid packs. Opening the panel first has the
 * claimed mails deleted, then fetches the list; Fill draws it and passes the chosen letter to
 * ShowLetter. OnReceiveAndDelete gives the goods, has CloudAccount note the claim and drops the
 * letter from the list. CloudAccount's record of claimed mails filters both fetches, so a letter
 * that the server still holds isn't offered twice.
 */
#include "features/account/MailUIPanel.h"

#include "engine/io/Preferences.h"
#include "engine/text/Text.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "features/account/CloudAccount.h"
#include "features/shops/purchases/MailUtils.h"
#include "features/shops/purchases/PayUtils.h"
#include "game/core/DebugTool.h"
#include "game/core/Moments.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(MailUIPanel, OnReceiveAndDelete)

// ---- the envelope on the HUD ----

static void SetRed(bool on) {
    // Set before the refresh, since the buttons read this flag through the function joined as a
    // mark below.
    MailUIPanel::isMailRed = on;
    HudButton::RefreshAll();
}
static std::vector<MailItem> Unclaimed(std::vector<MailItem> mails) {
    std::erase_if(mails, [](const MailItem& mail) { return CloudAccount::isPreDelMail(mail.Id); });
    return mails;
}
// What was paid for isn't sold again, and a newcomer gets at it.
static void Await(const std::vector<MailItem>& letters) {
    for (const MailItem& each : letters)
        if (each.Type == MailType::Pay)
            for (const std::string& pack : MailUtils::PacksOf(each)) PayUtils::late.insert(pack);
}
// The player looks for it where the envelope is. He is told once of each letter.
static void TellWhereItIs(const std::vector<MailItem>& letters) {
    if (!Hud::Instance() || Hud::Instance()->isMainLand()) return;
    constexpr const char* toldKey = "PaidMailsTold";
    std::vector<std::string> told = Text::Split(Preferences::GetText(toldKey), "|"), paid;
    for (const MailItem& each : letters)
        if (each.Type == MailType::Pay) paid.push_back(each.Id);
    auto isTold = [&](const std::string& id) { return std::find(told.begin(), told.end(), id) != told.end(); };
    // Also true when there is no paid letter at all, so then nothing is shown or stored.
    if (std::all_of(paid.begin(), paid.end(), isTold)) return;
    // The stored list is replaced, not extended, so ids of letters that are gone drop out. With
    // "a|b" stored and b and c waiting, c is new: the tip is shown and "b|c" is stored.
    Preferences::SetText(toldKey, Text::Join(paid, "|"));
    PopupManager::Show(std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Mail/AtHome")),
                       PopupAdditionMode::ENQUEUE);
}
static void LookForMail(Level&) {
    // News of a mail turns the mark on without a fetch; the fetch below then sets it by what is
    // really unclaimed.
    if (Ref<CloudAccount> account = CloudAccount::Instance()) account->BindNewMailEvent([] { SetRed(true); });
    MailAPI::Get([](const MailGetResult& result) {
        // A failed answer says nothing about the mails, so the mark stays as it was.
        if (!result.Success()) return;
        std::vector<MailItem> letters = Unclaimed(result.Mails);
        SetRed(!letters.empty());
        Await(letters);
        // These can't be opened yet, so they neither turn the mark on nor bring the tip, but their
        // packs are held back from sale already.
        Await(result.Coming);
        TellWhereItIs(letters);
    });
}
// The array only serves to run these calls at the start of the program.
static const bool joined[]{
    HudButton::Marks("MailUIPanel", [] { return MailUIPanel::isMailRed; }),
    HudButton::Taps("MailUIPanel",
                    [] {
                        if (!USDKUtils::UCommon::IsHaveInternet()) return TipsManager::ShowTipKey("Dialogs/NoInternet");
                        UIUtil::OpenView(UIUtil::GetNormalUIPanel("MailUIPanel"));
                    }),
    HudButton::OpensEarly("MailUIPanel", PayUtils::IsAnyAwaited),
    Moments::LevelEntered.Join("new mails", LookForMail),
};

// ---- the list ----

// What the server hasn't deleted yet is asked for first, so that it doesn't come again.
void MailUIPanel::OnShow() {
    mails.clear();
    isAnswered = isListed = false;
    SlidingPanel::OnShow();
    // The call-back also comes when there is nothing to delete or when writing fails, so a failed
    // deletion doesn't keep the list from being fetched.
    CloudAccount::Instance()->ClearPreDelMailList(
        {this, [this] {
             MailAPI::Get({this, [this](const MailGetResult& result) { ShowMail(result); }});
         }});
}

void MailUIPanel::ShowMail(const MailGetResult& result) {
    mails = Unclaimed(result.Mails);
    isAnswered = true;
    isListed = result.Success();
    Refresh();
}

void MailUIPanel::Fill() {
    auto isChosen = [this](const MailItem& mail) { return mail.Id == chosen; };
    // Falls back to the first letter when the chosen one is gone: of a, b and c, claiming b leads
    // to a. With no mails the old id stays, and OnReceiveAndDelete then finds nothing to give.
    if (!mails.empty() && std::none_of(mails.begin(), mails.end(), isChosen)) chosen = mails[0].Id;
    rows->Show(mails, [&](Parts row, const MailItem& mail) {
        row.Text("Name", ScriptLocalization::Get(mail.Title));
        row.Shown("Chosen", isChosen(mail));
        // The id is copied because the list may be replaced or shortened before the row is
        // clicked.
        row.OnClick("", [this, id = mail.Id] {
            chosen = id;
            Refresh();
        });
    });
    dialog->Find("Letter")->SetActive(!mails.empty());
    // Three cases of an empty list: no text while the answer is awaited, Mail/NotFetched after a
    // failed fetch, Mail/Empty when there really is nothing.
    empty->Get<Label>()->SetTerm(!isAnswered ? "" : isListed ? "Mail/Empty" : "Mail/NotFetched");
    for (const MailItem& mail : mails)
        if (isChosen(mail)) ShowLetter(mail);
}

// The mark goes only when nothing is left.
void MailUIPanel::Closed() {
    // After a failed fetch the list is empty without meaning so, and the mark is left alone.
    if (isListed) SetRed(!mails.empty());
}

// ---- the letter ----

std::vector<ServerReward> MailUIPanel::GoodsOfCharge(int chargeId) {
    constexpr int gems = int(CurrencyID::Premium), coins = int(CurrencyID::Emblems);
    static const std::vector<ServerReward> goods[]{{},
                                                   {{301, 1}},
                                                   {{302, 1}},
                                                   {{gems, 200}},
                                                   {{gems, 500}, {coins, 210}},
                                                   {{gems, 1025}, {coins, 460}},
                                                   {{gems, 2100}, {coins, 920}},
                                                   {{gems, 5400}, {coins, 2240}},
                                                   {{gems, 11000}, {coins, 4550}},
                                                   {{303, 1}}};
    // The charge is the index: 4 gives 500 gems and 210 coins. Anything outside is moved to the
    // nearest end, so -1 gives the empty list and 12 the same as 9.
    return goods[std::clamp(chargeId, 0, 9)];
}

// For a paid mail this is only what the letter shows; the giving goes through MailUtils, so a
// change to the goods of a charge has to fit both.
static std::vector<ServerReward> RewardsOf(const MailItem& mail) {
    std::vector<ServerReward> rewards;
    for (const RewardItem& each : mail.RewardValues) {
        if (mail.Type != MailType::Pay) {
            rewards.push_back({each.RewardItemId, each.RewardCount});
            continue;
        }
        int charge = MailUtils::ChargeOf(each.ProductId);
        if (!charge) DebugTool::LogError("解析邮件标识出错：{0}", each.ProductId);
        // A product that can't be resolved is logged and shown as charge 9, so the letter doesn't
        // look empty.
        for (const ServerReward& part : MailUIPanel::GoodsOfCharge(charge ? charge : 9)) rewards.push_back(part);
    }
    return rewards;
}

void MailUIPanel::ShowLetter(const MailItem& mail) {
    Parts letter(*dialog->Find("Letter"));
    letter.Is(mail.Id);
    letter.Text("Name", ScriptLocalization::Get(mail.Title));
    letter.Text("Text", Text::TrimEnd(ScriptLocalization::Get(mail.Content)));
    letter.Get<Rows>("Rewards").Show(
        RewardsOf(mail), [](Parts cell, const ServerReward& reward) { reward.Show(*cell.whole.Get<ItemCell>()); });
    letter.Get<Table>("Rewards").RepositionLater();
}

// All that a letter brings, or nothing: then it stays, and says so. The goods and the note that they were given are
// saved in one step.
void MailUIPanel::OnReceiveAndDelete() {
    auto mail = std::find_if(mails.begin(), mails.end(), [this](const MailItem& each) { return each.Id == chosen; });
    if (mail == mails.end()) return;
    if (!USDKUtils::UCommon::IsHaveInternet()) return TipsManager::ShowTipKey("Dialogs/NoInternet");
    // A purchase may have claimed this letter while the panel was open. Its goods are given
    // already, so it only leaves the list.
    if (!CloudAccount::isPreDelMail(mail->Id)) {
        DebugTool::Log("领取邮件: {0}", mail->Id);
        SceneObject& from = *Ref(dialog->Find("Letter/Rewards"));
        bool isPaid = mail->Type == MailType::Pay;
        // Has to stand before the giving and live until after DeleteMailList, which saves as well.
        // A refusal returns before the claim is noted, so the letter can be tried again.
        TvSaveLoad::Together together;  // what goes to another island, and that the letter was claimed
        if (isPaid ? !MailUtils::AddPayMailRewards(*mail) : !ServerReward::Give(RewardsOf(*mail), from))
            return TipsManager::ShowTipKey("Mail/NotYet");
        // Notes the id at once, so isPreDelMail holds from here on, though the server deletes the
        // mail only later.
        CloudAccount::Instance()->DeleteMailList({mail->Id});
        for (size_t i = 0; !isPaid && i < mail->RewardValues.size(); ++i)
            TipsManager::ShowTipKey("Dialogs/ReceiveSuccess");
    }
    // Comes last because `mail` points into this list. Refresh then lets Fill choose another
    // letter.
    mails.erase(mail);
    Refresh();
}
