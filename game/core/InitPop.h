// The small windows of the first two scenes, before the game's own dialogs exist: a title, a text, one or two buttons.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"

class InitPop : public Component {
    DESCRIBED(InitPop, Component)
public:
    struct Content {
        std::string tip, extra;   // what it is about; a code or the like in small letters
        std::string title, okay;  // "Notice" and "Okay" when empty
        std::string cancel;       // empty: only one button
        std::function<void()> onOkay, onCancel;
        bool backCancels = true;  // the back key works like cancel, or like okay when there is no cancel
    };
    // Shows it over all else; what it showed before is gone.
    static void Show(Content content);
    static bool IsOpen();

    // How large the download is, in bytes; it begins with a yes, and a no leaves the game.
    static void ShowResDownload(float downloadSize, std::function<void()> download);
    static void ShowWeakline();
    static void ShowQuitGame();
    // With the texts of these terms.
    static void ShowLoginTip(const std::string& tipKey, const std::string& titleKey, const std::string& extra);
    // Something the game can't go on without has failed. Without `retry` it can only be left.
    static void ShowFailure(const std::string& tipKey, const std::string& code, std::function<void()> retry);

    void OnClickOkay();
    void OnClickCancel();

protected:
    void EachFrame() override;

private:
    void Close(const std::function<void()>& then);

    Ref<Label> title, tip, extra, okayLabel, cancelLabel;
    Ref<SceneObject> okay, cancel;
    Content content;
};
