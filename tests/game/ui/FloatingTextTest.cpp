// Texts over the board.
#include "game/ui/flights/FloatingText.h"
#include "game/ui/widgets/GuiManager.h"
#include "tests/game/ui/Screen.h"

// Checks how long texts over the board live, what comes back when a template is missing, and how a
// label counts step by step towards a number.
class FloatingTextTest : public LevelScreenTest {};

TEST_F(FloatingTextTest, LiveTwoSecondsAndTheWayToTheirTarget) {
    int ended = 0;
    Ref<FloatingText> stays = FloatingText::CreateInfoText("Here", InfoTextColorID::Red, {1, 2, 0});
    Ref<FloatingText> flies =
        FloatingText::CreateInfoText("There", InfoTextColorID::Blue, {1, 2, 0}, FloatingText::AtOnce);
    // The flight starts when the two seconds are over, so it ends at 2.5: at 2.45 the text is
    // almost there, and at 2.55 it is gone and has called back.
    flies->FlyToPosition({8, 5}, 0.5f).AddCompleteCallback([&] { ++ended; });
    Play(1.9f);
    EXPECT_TRUE(stays && flies);
    EXPECT_GT(stays->Object().Position().y, 2.4f);
    Play(0.2f);
    EXPECT_FALSE(stays);
    Play(0.35f);
    EXPECT_NEAR(flies->Object().Position().x, 8, 0.2f);
    EXPECT_EQ(ended, 0);
    Play(0.1f);
    EXPECT_FALSE(flies);
    EXPECT_EQ(ended, 1);
}

TEST_F(FloatingTextTest, AMissingTemplateGivesNone) {
    EXPECT_EQ(FloatingText::CreateDeathHealedPointsText(5, "Nowhere", {}), nullptr);
    EXPECT_EQ(FloatingText::CreateCurrencyFloatingText("5", CurrencyID::Sun, {}, 1), nullptr);
}

TEST_F(FloatingTextTest, LabelsCountTowardsTheirTarget) {
    Label& label = SceneObject::Create("Points", screen).Add<Label>();
    struct {
        const char* from;
        int target, steps;
        const char* to;
    } cases[]{{"0", 3, 25, "1"},       {"1,000", 0, 2, "500"}, {"999", 2000, 25, "1,039"},
              {"1,000", 1000, 25, ""}, {"none", 5, 25, ""},    {"7", 0, 0, "6"}};
    for (const auto& [from, target, steps, to] : cases) {
        label.SetText(from);
        // A step is the distance divided by steps, but at least 1: 999 to 2000 in 25 gives 1001 /
        // 25 = 40, so 1,039, and 0 to 3 gives 1. Zero steps also move by 1. At the target, or when
        // the text is no number, it returns false and leaves the text alone.
        EXPECT_EQ(GuiManager::UpdateUINumberIncrementally(label, target, steps), *to != 0) << from;
        EXPECT_EQ(label.Text(), *to ? to : from);
    }
}
