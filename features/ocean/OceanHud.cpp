// The buttons of the ocean island: leaves of kelp in stock, thanks for feeding, and how many fish the lagoon takes.
#include "engine/text/Text.h"
#include "engine/ui/Slider.h"
#include "features/guides/GuideManager.h"
#include "features/ocean/FishIslandManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/hud/HudButton.h"

// Fetched at each use, as the registrations at the end of the file run at program start, while
// their functions are called later.
static FishIslandManager& Fish() { return *FishIslandManager::Instance(); }
// Without a current level the lagoon counts as having one place, so the texts always have a number
// to show.
static int Capacity() { return Game::CurrentLevel() ? Game::CurrentLevel()->curFishBoxCapcity : 1; }

// ---- thanks for feeding: the bar counts each time double ----

static constexpr int fullBox = 2 * FishIslandManager::FeedingsForGift;
static int FeedGiftCount() { return 2 * Fish().m_FeedCount; }
static bool CanExchange() { return FeedGiftCount() >= fullBox; }

// Keeps the bar on the gift button in step with the feedings. It looks at the count every frame,
// so nobody has to tell it of a change.
class PetBoxBtn : public Component {
    DESCRIBED(PetBoxBtn, Component)
public:
    Ref<Slider> slider;

    // For developers: free boxes, and a feeding that takes no leaf.
    void AddBoxGift(int count) {
        const char* gift = ConstUtils::Mission_OpenDaily_Free_Gift;
        // Gives nothing if the definition of the box is not found.
        if (MatchObjectDefinition::Find(gift)) Gain(Reward(gift, count), Object());
    }
    void TestAdd() { AddBoxGift(Globals::CoinFlip() ? 1 : 2); }
    void SimulateRerefresh() {
        ++Fish().m_FeedCount;
        HudButton::RefreshAll();
    }

protected:
    void EachFrame() override {
        // The cast matters: dividing the whole numbers would give 0 until the box is full.
        // Feedings beyond a full box stay at 1.
        float share = std::min(float(FeedGiftCount()) / fullBox, 1.0f);
        // Sets the slider only when the share has changed, not on every frame.
        if (slider->Value() != share) slider->SetValue(share);
    }
};
DESCRIBE(PetBoxBtn, slider, TestAdd, SimulateRerefresh)

static void OnClickExchange() {
    // While a guide runs, the button does nothing.
    if (GuideManager::isGuiding()) return;
    // With too few feedings the player gets the feeding popup instead, and the count stays as it
    // is.
    if (!CanExchange())
        return PopupManager::Show(ModalDialogDefinition::Create("FeedFoodPop")->SetShowOrder(false),
                                  PopupAdditionMode::STACK);
    // The exchange is given the button's scene object, so it does not take place if that is not
    // found.
    if (SceneObject* button = HudButton::Find("petBoxBtn")) Fish().ExchangeFeedGiftBox(*button);
    HudButton::RefreshAll();
}

// Registers the texts, marks and taps by button name at program start. The functions are asked
// again later, so they read the counts of that moment.
static const bool joined[]{
    HudButton::Badge("petFoodItem", [] { return std::to_string(Fish().m_KelpCount); }),
    HudButton::Badge("petBoxBtn",
                     [] {
                         return CanExchange() ? ScriptLocalization::Get("Dialogs/Messaging_Claim")
                                              : fmt::format("{}/{}", FeedGiftCount(), fullBox);
                     }),
    HudButton::Marks("petBoxBtn", CanExchange),
    HudButton::Taps("petBoxBtn", OnClickExchange),
    HudButton::Badge("seaContainerBtn", [] { return fmt::format("{}/{}", Fish().FishCountInPool(), Capacity()); }),
    HudButton::Taps("seaContainerBtn",
                    [] {
                        TipsManager::ShowTip(Text::Format(ScriptLocalization::Get("Ocean/Lagoon_Count"),
                                                          Fish().FishCountInPool(), Capacity()));
                    }),
};
