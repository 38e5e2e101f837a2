/*
 * Shows the publisher's notices in two ways: a panel with a tab and a downloaded picture for each,
 * and a window with plain text. The panel works on PostNoticeUtil::list, which ServiceUtils fills,
 * and opens from the HUD or once by itself when a level is entered. The numbers already seen, the
 * player's wish not to be shown and the day of the last reset are kept through UPlayerUtils: the
 * checks before opening read them, and closing the panel writes them. Only one picture is loaded
 * at a time.
 */
#include "features/account/PostNotice.h"

#include "engine/io/Http.h"
#include "engine/resources/Templates.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UIRoot.h"
#include "features/account/ServiceUtils.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(PostNoticePanel, OnClickImg)
DESCRIBE(AnnouncementTips, CloseTips)

// ---- when they open ----

std::vector<QGameNoticeItem> PostNoticeUtil::list;

static constexpr const char *notShow = "PostNoticeNotShow", *redShow = "PostNoticeRedShow",
                            *lastTime = "LastPostNoticeTime", *known = "PostNoticesKnown";

bool PostNoticeUtil::HaveClickNotShow() { return UPlayerUtils::GetInt(notShow) == 1; }
void PostNoticeUtil::SetNotShow(bool on) { UPlayerUtils::Save(notShow, int(on)); }
void PostNoticeUtil::SetPostNoticeRedRead() { UPlayerUtils::Save(redShow, 1); }

void PostNoticeUtil::CheckPopShow() {
    Date last = Date::Parse(UPlayerUtils::GetString(lastTime)).value_or(Date());
    // The stored time is a midnight, so more than 24 hours have passed as soon as the next day has
    // begun: opened on Monday at 15:00, it is reset from Tuesday 00:00 on. The absolute value also
    // resets it when the clock was set back by more than a day.
    if (std::abs((TvDate::Now() - last).TotalHours()) <= 24) return;
    UPlayerUtils::Save(redShow, 0);
    SetNotShow(false);
    UPlayerUtils::Save(lastTime, TvDate::Now().Midnight().ToText());
}

// Many return each week, with the same number.
static std::vector<std::string> Unread() {
    // Closed() writes each number with a comma after it, as in "12,15,". An empty part after the
    // last comma would equal no number.
    const std::vector<std::string> seen = Text::Split(UPlayerUtils::GetString(known), ",");
    std::vector<std::string> unread;
    for (const QGameNoticeItem& each : PostNoticeUtil::list)
        if (std::string id = std::to_string(each.id); !std::ranges::count(seen, id)) unread.push_back(id);
    return unread;
}

bool PostNoticeUtil::ShouldShowNoticePop() {
    const Level* level = Game::CurrentLevel();
    if (!ShowFromLoginPanel || list.empty() || !level || !level->IsHomeLevel() || level->curLevel <= 5) return false;
    // This must come before the player's choice is read, as it clears a choice made on an earlier
    // day. So asking here can also write to the saved values.
    CheckPopShow();
    return !HaveClickNotShow() && !Unread().empty();
}

static PostNoticePanel* Panel() { return UIUtil::Get<PostNoticePanel>("PostNoticePanel"); }

// The array only makes these registrations run at program start. The lambdas look at the list when
// they are called, since it is still empty now.
static const bool joined[]{
    HudButton::Shows("noticeBtn", [] { return !PostNoticeUtil::list.empty(); }),
    HudButton::Taps("PostNoticePanel",
                    [] {
                        if (PostNoticeUtil::list.empty()) return TipsManager::ShowTipKey("Dialogs/NoInformation");
                        PostNoticeUtil::SetPostNoticeRedRead();
                        UIUtil::OpenView(Panel());
                    }),
    Moments::LevelEntered.Join(LevelTurn::Notices, "news",
                               [](Level&) {
                                   if (!PostNoticeUtil::ShouldShowNoticePop()) return;
                                   // Cleared before the panel is fetched, so this is tried once a
                                   // run even if there is no panel.
                                   PostNoticeUtil::ShowFromLoginPanel = false;
                                   if (PostNoticePanel* panel = Panel()) {
                                       // Closed() reads this to tell an opening by itself from a
                                       // tap on the bell.
                                       panel->isAutoShow = true;
                                       UIUtil::OpenView(panel);
                                   }
                               }),
};

// ---- the panel ----

void PostNoticePanel::OnShow() {
    SlidingPanel::OnShow();
    dialog->Find("NotShow")->Get<Toggle>()->Set(PostNoticeUtil::HaveClickNotShow());
    if (!PostNoticeUtil::list.empty()) ShowNotice();
}

void PostNoticePanel::Fill() {
    size_t index = 0;
    rows->Show(PostNoticeUtil::list, [&](Parts row, const QGameNoticeItem& notice) {
        row.Text("Name", ScriptLocalization::Get(notice.title));
        row.Shown("Chosen", index == current);
        // The index is copied into the handler, so each row keeps its own number while the counter
        // goes on.
        row.OnClick("", [this, index] { OnClickTab(index); });
        ++index;
    });
}

void PostNoticePanel::OnClickTab(size_t index) {
    // No change of tab while a picture loads: the answer calls ShowNotice() for the current
    // notice, which therefore is still the one that was asked for.
    if (isLoading || index == current) return;
    current = index;
    Refresh();
    ShowNotice();
}

void PostNoticePanel::ShowNotice() {
    // The list must not be empty here, as at() throws beyond its end. OnShow() checks that first,
    // and a tab exists only for a notice.
    const QGameNoticeItem& notice = PostNoticeUtil::list.at(current);
    // This local hides the key of the same name above. The cache goes by title, so notices with
    // equal titles share one picture.
    auto known = showCache.find(notice.title);
    Parts view(*dialog->Find("View"));
    view.Shown("Picture", known != showCache.end());
    view.Shown("Loading", known == showCache.end());
    if (known != showCache.end())
        view.Get<Sprite>("Picture").picture = PictureRef(known->second);
    else if (!isLoading)
        ReadPicture(notice);
}

void PostNoticePanel::ReadPicture(const QGameNoticeItem& notice) {
    isLoading = true;
    // The title is copied because the reference points into a list that may be replaced before the
    // answer comes. A failed download or an unreadable picture stores nothing, so the next
    // ShowNotice() asks again.
    Http::Get({.url = notice.imageUrl}, {this, [this, title = notice.title](const HttpAnswer& answer) {
                                             isLoading = false;
                                             auto picture = answer.Succeeded() ? Pictures::Read(answer.body) : nullptr;
                                             if (!picture) return Log::Warning("{}: {}", title, answer.error);
                                             showCache[title] = picture;
                                             ShowNotice();
                                         }});
}

void PostNoticePanel::OnClickImg() {
    const std::string& link = PostNoticeUtil::list.at(current).value;
    if (!isLoading && !link.empty()) ServiceUtils::OpenPage(link);
}

void PostNoticePanel::Closed() {
    std::string seen = UPlayerUtils::GetString(known);
    // All notices in the list count as seen, not just the tabs that were opened. With "12," stored
    // and 12 and 15 in the list, "12,15," is saved.
    for (const std::string& id : Unread()) seen += id + ",";
    UPlayerUtils::Save(known, seen);
    // The exchange also resets the flag, so a later opening from the bell isn't taken for one by
    // itself.
    if (!std::exchange(isAutoShow, false)) PostNoticeUtil::SetPostNoticeRedRead();
    PostNoticeUtil::SetNotShow(dialog->Find("NotShow")->Get<Toggle>()->IsOn());
}

// ---- the start screen ----

static Ref<AnnouncementTips> open;
bool AnnouncementTips::IsOpen() { return open && open->Object().IsActiveInTree(); }

void AnnouncementTips::Open(const std::vector<QGameNoticeItem>& notices) {
    if (!open)
        open = Ref(Templates::Make("InitUI/Game_announcement", &UIRoot::Instance()->Object()))->Get<AnnouncementTips>();
    open->SetContent(notices);
}

void AnnouncementTips::SetContent(std::vector<QGameNoticeItem> notices) {
    list = std::move(notices);
    // Lowest number first, the reverse of the order in the panel's list.
    std::sort(list.begin(), list.end(), [](const auto& a, const auto& b) { return a.id < b.id; });
    Object().SetActive(true);
    Select(0);
    // The resting place of the dialog is noted at the first opening only, before any tween has
    // moved it.
    if (tweenInfo.IsNull()) {
        tweenInfo.tweenTr = Object().Find("Dialog");
        tweenInfo.toPos = tweenInfo.tweenTr->LocalPosition().Flat();
    }
    isShowTween = true;
    tweenInfo.ShowTween({this, [this] { isShowTween = false; }});
}

void AnnouncementTips::Select(size_t index) {
    size_t each = 0;
    Ref(Object().GetInChildren<Rows>())->Show(list, [&](Parts row, const QGameNoticeItem& notice) {
        row.Text("Name", ScriptLocalization::Get(notice.title));
        row.Shown("Chosen", each == index);
        row.OnClick("", [this, each] { Select(each); });
        ++each;
    });
    // With an empty list Select(0) gets here too, and the text stays as it was.
    if (index < list.size()) Parts(Object()).Text("Dialog/Text", ScriptLocalization::Get(list[index].value));
}

void AnnouncementTips::EachFrame() {
    if (Game::AndroidBackButtonOrESCPressed()) CloseTips();
}

void AnnouncementTips::CloseTips() {
    // The flag is true during either tween, so a second tap or the back key does nothing until the
    // running one has ended. The window is switched off only after it has moved out.
    if (std::exchange(isShowTween, true)) return;
    tweenInfo.HideTween({this, [this] {
                             isShowTween = false;
                             Object().SetActive(false);
                         }});
}
