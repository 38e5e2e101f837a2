// What is left of the competitions, which are over: their shop for boosters, and pieces of their screens. Nothing opens
// them.
#pragma once

#include <string>

#include "game/economy/CurrencyID.h"
#include "game/ui/dialogs/ModalDialog.h"

class Component_Ui_DrawnObjectIcon;
class Label;
class Rows;
class ScrollView;
class Sprite;

ENUMERATION(TvBoosterType, None, ShovelSelected, BombSelected, SwapperSelected)

// ---- the shop: one booster, or five ----

class Component_Ui_Modal_BoosterShop : public ModalDialog {
    DESCRIBED(Component_Ui_Modal_BoosterShop, ModalDialog)
public:
    struct Offer {
        int count, gems;
        CurrencyID booster;
    };
    static Offer OfferOf(TvBoosterType type, bool isBundle);
    static void Show(TvBoosterType type);

    Ref<Label> header, description;
    Ref<Rows> offers;

protected:
    void Fill() override;
};

// ---- screens that are gone ----

// Stands where a template still has one, and complains.
class RetiredCompetitionView : public Component {
    DESCRIBED(RetiredCompetitionView, Component)
public:
    std::string view;  // which
    // The game's developers hear of most of them, everybody of the two large ones.
    static bool IsForAll(const std::string& view);

protected:
    void Created() override;
};

// ---- pieces ----

class Currency_Lives : public Component {
    DESCRIBED(Currency_Lives, Component)
public:
    Ref<Label> label;

protected:
    void EachFrame() override;
};

class TvCompetitionLeaderboardModal : public Component {
    DESCRIBED(TvCompetitionLeaderboardModal, Component)
public:
    static inline Ref<TvCompetitionLeaderboardModal> Instance;  // shown last
    void Show();
    void Hide();
    static void CloseWindow();

protected:
    void Enabled() override { Instance = this; }
};

// A tier's reward in the leaderboard's list. It is drawn only while its tier is in sight.
class TvCompetitionLeaderboardRewardItem_View : public Component {
    DESCRIBED(TvCompetitionLeaderboardRewardItem_View, Component)
public:
    int tier = 0;
    void Init() { initComplete = true; }
    static bool IsInSight(int tier, float clipOffset);

protected:
    void Started() override;
    void EachFrame() override;

private:
    Ref<Component_Ui_DrawnObjectIcon> icon;
    Ref<ScrollView> scrollView;
    bool initComplete = false;
};

// A reward with its name and number, in the welcome, at the end, and on the wheel; it shows what its template has.
class Component_Ui_CompetitionWelcomeRewardItem : public Component {
    DESCRIBED(Component_Ui_CompetitionWelcomeRewardItem, Component)
public:
    Ref<Component_Ui_DrawnObjectIcon> rewardIcon;
    Ref<Label> rewardDescription, itemCountText, HeaderLabel;
    Ref<Sprite> HeaderSprite, HeaderArrow;
    Ref<SceneObject> highlight;

    void SetRewardIcon(const std::string& reward);
    void Init(const std::string& reward, int count);
    void InitForEventOver(const std::string& reward, int count, int level);  // from Diamond, 0, to Bronze, 4
    void SetHighlight(bool on);
    static std::string TierOf(int level);
};
