// A gift box of the ocean island. It shows how many fish of each rarity it holds, or else what it may hold, and opens
// if the player wants to. From another kind of box he chooses a species, and gets so many of it.
#pragma once

#include "features/gifts/GiftDefinitionManager.h"
#include "game/ui/panels/SlidingPanel.h"

class DrawnObject;

class OpenGiftPanel_Ocean : public SlidingPanel {
    DESCRIBED(OpenGiftPanel_Ocean, SlidingPanel)
public:
    static void Open(DrawnObject& box);
    static void LetChoose(DrawnObject& box);

    void ClickOpen();
    void OnClickHint();

protected:
    void Fill() override;
    void Closed() override;

private:
    static void Show(DrawnObject& box, std::optional<GiftData> gift);
    void OnClickSelectItem(const std::string& kind);

    Ref<DrawnObject> box;
    std::optional<GiftData> giftData;  // none where he chooses
    bool isOpenGift = false;           // he wants to
};

// A panel that nothing opens now.
class OceanGiftPanel : public SlidingPanel {
    DESCRIBED(OceanGiftPanel, SlidingPanel)
public:
    void OnClickTipBtn() { Log::Info("OnClickTipBtn"); }

protected:
    void Fill() override {}
};
