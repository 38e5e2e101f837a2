// The bag of furniture along the lower edge of the screen. While it is open the player furnishes: pieces are pulled out
// of it onto the board, and back. The houses he has are here, too.
#pragma once

#include "features/decoration/HaskObjectDefinitionManager.h"
#include "features/decoration/TabSortUI.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/panels/SlidingPanel.h"

class HomeTownBagPanel : public SlidingPanel {
    DESCRIBED(HomeTownBagPanel, SlidingPanel)
public:
    bool HaveClickSureBtn = false;  // something was confirmed over the board since it opened

    static void Open();
    // In the garden, or in the house: the player goes there first.
    static void OpenOutdoors();
    static void OpenIndoors();
    static void LookAt(Vec2 place);  // moves the view there, unless it is well in sight above the bag

    void OnShow() override;
    void OnHide(bool openNext) override;
    void OnClickSureBtn();
    void ClickClose();
    void OnClickTabSelectBtn();  // the menu to sort by
    void OnClickFoldBtn();       // two rows, or one
    void OnClickRemove();        // places what is chosen, or moves into it

protected:
    void Created() override;
    void EachFrame() override;
    void Fill() override;
    void Closed() override;
    bool GetIsActiveAtIndex(int page) const override;

private:
    struct Item {
        const MatchObjectDefinition* kind;
        int count;
        bool isLocked = false, isHere = false;
    };
    using Tag = Enums::HaskInTagType;
    bool IsRoomPage() const { return Tab() == 1; }
    std::vector<Item> Items() const;
    bool IsActiveTag(Tag tag) const;
    void ShowTags();
    void Choose(const MatchObjectDefinition* kind);
    void Fold(bool unfold);
    void OnHandChange();
    void OnScroll();

    Ref<TabSortUI> tabSortUI;
    Ref<SceneObject> removeTr, kinds;
    Tag tag = Tag::ALL;
    const MatchObjectDefinition* chosen = nullptr;
    bool isUnfold = false, isStale = false;
    double removedAt = -1;  // by OnClickRemove, in the game's time
};

// One piece: how large it is, where it fits, and for what it sells.
class LotteryItemPanel : public ModalDialog {
    DESCRIBED(LotteryItemPanel, ModalDialog)
public:
    static void OnShow(const MatchObjectDefinition& kind);
    static void OnSell(const MatchObjectDefinition& kind);  // what is in the hand
    void OnClickSell();

protected:
    void Fill() override;
};
