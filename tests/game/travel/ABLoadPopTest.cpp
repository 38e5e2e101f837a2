// The dialog that downloads islands: how far several groups are together, and one kind at a time.
#include "features/travel/ABLoadPop.h"
#include "tests/game/ui/Screen.h"

namespace {

// A group whose state changes only when the test sets it, as its actions do nothing. The total is
// fixed at 2 MB, so percent has to be given to match: 1 MB is 50.
struct Group : IABGroup {
    Group(ABLoadingState state, float megabytes, float percent) {
        State = state, downProgress = percent;
        downSizeCurr = megabytes * 1024 * 1024, downSizeTotal = 2 * 1024 * 1024;
    }
    void Download() override {}
    void Enter() override {}
    void Exit() override {}
};

class ABLoadPopTest : public LevelScreenTest {};

TEST_F(ABLoadPopTest, TellsHowFarAllGroupsAre) {
    using enum ABLoadingState;
    // Sizes are added and percentages averaged: (100 + 50) / 2 is 75, and (50 + 25) / 2 is 37.5.
    // One loading group makes the whole count as loading, even beside a failed one; failure in
    // turn outranks completion. No groups at all are complete at 0 percent.
    Group complete(COMPLETE, 2, 100), half(LOADING, 1, 50), failed(ERROR, 0.5f, 25);
    struct {
        std::vector<IABGroup*> groups;
        ABLoadingState state;
        float percent;
        const char* sizes;
    } cases[]{{{}, COMPLETE, 0, "0M/0M"},
              {{&complete, &half}, LOADING, 75, "3M/4M"},
              {{&half, &failed}, LOADING, 37.5f, "1.5M/4M"},
              {{&complete, &failed}, ERROR, 62.5f, "2.5M/4M"}};  // the missing one can be asked for again
    for (auto& each : cases) {
        ABLoadPop::Progress progress = ABLoadPop::Of(each.groups);
        EXPECT_EQ(progress.state, each.state) << each.sizes;
        EXPECT_EQ(progress.percent, each.percent) << each.sizes;
        EXPECT_EQ(progress.sizes, each.sizes);
    }
}

TEST_F(ABLoadPopTest, WhileOneKindLoadsNoOtherIsOffered) {
    // Static, because its address is handed to ABLoadDefinition and must stay valid after the
    // test.
    static Group build(ABLoadingState::LOADING, 1, 50);
    ABLoadDefinition::SetABLoadState(ABLoadType::LimitedBuild, &build);
    EXPECT_FALSE(ABLoadDefinition::CanShowPop(ABLoadType::ServerActivity));
    EXPECT_TRUE(ABLoadDefinition::CanShowPop(ABLoadType::LimitedBuild));
    // A failed download no longer holds back the other kinds.
    build.State = ABLoadingState::ERROR;
    EXPECT_TRUE(ABLoadDefinition::CanShowPop(ABLoadType::ServerActivity));
}

}  // namespace
