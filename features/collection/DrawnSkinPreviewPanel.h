// The wardrobe of a character: its looks beside each other, the middle one large and with its story. What is the
// player's can be put on; for the others a button leads to where they are won.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class Label;
struct SkinData;
struct SkinDefinitionData;

class DrawnSkinPreviewPanel : public SlidingPanel {
    DESCRIBED(DrawnSkinPreviewPanel, SlidingPanel)
public:
    // The looks of an owner, that one in the middle, or else the one that is worn.
    static void Open(const std::string& owner, int look = 0);

    void ClickNext() { Step(1); }
    void ClictLast() { Step(-1); }
    void ClickChose();
    void ClickUnlock();

    float movePos = 280, midScale = 1.5f;  // from one look to the next; how much larger the middle one is

protected:
    void Fill() override;
    void EachFrame() override;
    void Closed() override;

private:
    std::vector<int> Looks() const;
    const SkinDefinitionData& Middle() const;
    void Step(int by);
    void PlaceIcons(bool slowly);
    void ShowSkinInfo();
    void SetSkinByID(const SkinDefinitionData& skin);

    std::string owner;
    int curShowSkinIndex = 0;  // in the middle
    bool isMoving = false;
    std::string shownTime;
};

// A page of the food panel: the heads of all who have looks; a tap leads to their wardrobe.
class SkinTabMenu : public Component {
    DESCRIBED(SkinTabMenu, Component)
protected:
    void Enabled() override;
};
