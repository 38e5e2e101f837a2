// Offers the download of an island or an activity, and shows how far it is. It may be closed meanwhile.
//
//     PopupManager::Show(std::make_shared<ABLoadDefinition>(false, ABLoadType::ServerActivity), …);
//
// For an island TravelUtils::Go does it by itself.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/assets/ABGroup.h"
#include "game/core/time/Timer.h"
#include "game/lands/LandType.h"
#include "game/ui/dialogs/ModalDialog.h"

ENUMERATION(ABLoadType, ServerActivity = 0, LimitedBuild, LimitedEvent, GPActivity, ChainActivity, HaskLand,
            MagicActivity)

// Its confirm call-back runs when the dialog closes and all is here.
class ABLoadDefinition : public ModalDialogDefinition {
public:
    ABLoadDefinition(bool checkUI, ABLoadType loadType)
        : ModalDialogDefinition("ABLoadPop"), loadType(loadType), checkUI(checkUI) {}
    bool CanShowPop() const override { return CanShowPop(loadType); }

    // Not while something of another kind is loading: a note says so.
    static bool CanShowPop(ABLoadType abloadType);
    static ABLoadType TypeOf(LandType land);
    static void SetABLoadState(ABLoadType abloadType, IABGroup* abGroup) { abloadDicts[abloadType] = abGroup; }

    ABLoadType loadType;
    bool checkUI;  // panels that wait behind it open when it closes

private:
    static inline std::map<ABLoadType, IABGroup*> abloadDicts;  // what was started last, of each kind
};

class ABLoadPop : public ModalDialog {
    DESCRIBED(ABLoadPop, ModalDialog)
public:
    void OnClickDownLoad();
    void OnClickClose() override;

    // How far several are together. While nothing loads and something is missing, that is an error, or the beginning.
    struct Progress {
        ABLoadingState state;
        float percent;
        std::string sizes;  // "1.5M/12.25M"
    };
    static Progress Of(const std::vector<IABGroup*>& groups);

protected:
    void Fill() override;
    void EachFrame() override;
    void Disabled() override;

private:
    void Refresh();

    Ref<Label> toloadText, loadProgressText, sizeText;
    Ref<SceneObject> toLoadObj, loadingParent, loadComplete;  // one of them shows
    Ref<Slider> progressSprite;
    Ref<SceneObject> spineObj;  // the boat on the bar
    std::vector<IABGroup*> levelGroupList;
    Timer refreshTimer{0.2f};
    bool canRefresh = true, opensWaiting = false;
};
