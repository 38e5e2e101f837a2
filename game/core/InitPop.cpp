/*
 * Shows notices and questions in one shared window, which is made from a template at first need
 * and then reused. The special calls pack their texts and actions into a Content for Show(), which
 * fills the labels, hides what is empty and keeps the Content for later. A button or the back key
 * then closes the window and runs the matching action, which may itself show the next notice. A
 * call to Show() while the window is open drops the earlier actions without running them.
 */
#include "game/core/InitPop.h"

#include "engine/host/Frame.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/ui/Grid.h"
#include "engine/ui/UIRoot.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(InitPop, title, tip, extra, okayLabel, cancelLabel, okay, cancel, OnClickOkay, OnClickCancel)

static std::string Say(std::string_view term) { return ScriptLocalization::Get(term); }

static Ref<InitPop> open;

// Closing just switches the window off, so that it exists doesn't mean that it is open.
bool InitPop::IsOpen() { return open && open->Object().IsActiveInTree(); }

void InitPop::Show(Content content) {
    if (!open) {
        SceneObject* made = Templates::Make("InitPop", &UIRoot::Instance()->Object());
        open = made ? made->Get<InitPop>() : nullptr;
        if (!open) throw std::runtime_error("there is no template InitPop");
    }
    InitPop& pop = *open;
    pop.title->SetText(content.title.empty() ? Say(ConstUtils::HintTipKey) : content.title);
    pop.tip->SetText(content.tip);
    pop.extra->SetText(content.extra);
    pop.extra->Object().SetActive(!content.extra.empty());
    pop.okayLabel->SetText(content.okay.empty() ? ScriptLocalization::Script::Button_Okay() : content.okay);
    pop.cancelLabel->SetText(content.cancel);
    pop.cancel->SetActive(!content.cancel.empty());
    // Moved last, because the lines above still read its strings.
    pop.content = std::move(content);
    pop.Object().SetActive(true);
    if (RowLayout* buttons = pop.okay->Parent()->Get<RowLayout>()) buttons->Reposition();
}

void InitPop::Close(const std::function<void()>& then) {
    Object().SetActive(false);
    // `then` refers into content, which a Show() from within the action would overwrite while the
    // action is still running; the copy outlives that.
    std::function<void()> kept = then;  // it may show the next one
    if (kept) kept();
}
void InitPop::OnClickOkay() { Close(content.onOkay); }
void InitPop::OnClickCancel() { Close(content.onCancel); }

void InitPop::EachFrame() {
    if (!content.backCancels || !Game::AndroidBackButtonOrESCPressed()) return;
    if (content.cancel.empty())
        OnClickOkay();
    else
        OnClickCancel();
}

void InitPop::ShowResDownload(float downloadSize, std::function<void()> download) {
    // Rounded to two decimals: 5400000 bytes are 5.1498 megabytes, shown as 5.15M.
    float megabytes = std::nearbyint(downloadSize / 1024 / 1024 * 100) / 100;
    Show({.tip = Text::Format(Say("Dialogs/Activity_Resource_Update"), Numbers::ToText(megabytes) + "M"),
          .cancel = Say("Dialogs/Leave_Game"),
          .onOkay = std::move(download),
          .onCancel = Frame::Quit,
          .backCancels = false});
}

void InitPop::ShowWeakline() {
    Show({.tip = Say("Dialogs/Weak_Network"),
          .cancel = Say("Dialogs/Leave_Game"),
          .onCancel = Frame::Quit,
          .backCancels = false});
}

void InitPop::ShowQuitGame() {
    // There is no onCancel, so staying, by button or back key, just closes the window.
    Show({.tip = Say("Dialogs/ExitGame"),
          .title = Say("Dialogs/SeeYouSoon"),
          .okay = Say("Dialogs/Leave_Game"),
          .cancel = Say("Dialogs/Stay"),
          .onOkay = Frame::Quit});
}

void InitPop::ShowLoginTip(const std::string& tipKey, const std::string& titleKey, const std::string& extra) {
    Show({.tip = Say(tipKey), .extra = extra, .title = titleKey.empty() ? "" : Say(titleKey)});
}

void InitPop::ShowFailure(const std::string& tipKey, const std::string& code, std::function<void()> retry) {
    std::string extra = code.empty() ? "" : Text::Format(Say("Dialogs/Code"), code);
    std::string leave = Say("Dialogs/Leave_Game");
    // Without a retry the single button leaves the game, and the back key is off so that the
    // window can't be passed by.
    if (!retry)
        return Show({.tip = Say(tipKey), .extra = extra, .okay = leave, .onOkay = Frame::Quit, .backCancels = false});
    Show({.tip = Say(tipKey),
          .extra = extra,
          .okay = Say("Dialogs/Try_Again"),
          .cancel = leave,
          .onOkay = std::move(retry),
          .onCancel = Frame::Quit,
          .backCancels = false});
}
