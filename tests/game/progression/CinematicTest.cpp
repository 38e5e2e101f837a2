// The view glides to what matters, and comes back to how the player had it.
#include "engine/ui/UIPanel.h"
#include "features/creatures/Modal_SetDragonName.h"
#include "features/creatures/OwnedMonsterManager.h"
#include "features/guides/TvCinematicController.h"
#include "game/board/InputManager.h"
#include "game/core/KessaryAppConfig.h"
#include "game/sdk/TvPlayer.h"
#include "game/ui/hud/Hud.h"
#include "tests/game/creatures/DragonIsland.h"

// Starts glides of the camera, directly, from the table or by playing, and checks that zoom and
// HUD return to what they were. While one runs, the player's zoom is barred, and a second one is
// refused. It ends by EndCinematic() or after its own time, and the zoom goes on gliding back for
// a while after IsInCinematic() has turned false. UntilOver() therefore waits some frames more
// before the view is compared with the zoom of 6 that each test starts from.
class CinematicTest : public DragonIsland {
protected:
    CinematicTest() : cinematic(*TvCinematicController::Instance()), camera(*CameraManager::Instance()) {
        camera.SetZoom(6);
    }
    static float HudAlpha() { return Hud::Instance()->Get<UIPanel>()->alpha; }
    void UntilOver() {
        EXPECT_TRUE(Until([this] { return !cinematic.IsInCinematic(); }));
        Frames(90);
    }
    TvCinematicController& cinematic;
    CameraManager& camera;
};

TEST_F(CinematicTest, ItGoesThereAndTheViewComesBack) {
    Vec2 there = camera.Position2D() + Vec2{1.5f, 0.5f};
    bool hasArrived = false;
    EXPECT_TRUE(cinematic.TryStartCinematic(there, {.zoom = 2}, [&] { hasArrived = true; }));
    EXPECT_FALSE(cinematic.TryStartCinematic(there, {.zoom = 4})) << "one at a time";
    EXPECT_TRUE(Until([&] { return hasArrived; }));
    EXPECT_LT((camera.Position2D() - there).Length(), 0.01f);
    EXPECT_NEAR(camera.Zoom(), 2, 0.2f);
    EXPECT_TRUE(InputManager::IsZoomDisabled);
    EXPECT_EQ(HudAlpha(), 0);
    // Up to here it has held its place; arriving alone doesn't end it.
    cinematic.EndCinematic(0);
    EXPECT_TRUE(Until([this] { return !cinematic.IsInCinematic(); }));
    // The next one comes while the zoom still goes back.
    Frames(20);
    // Begun halfway back, it must still remember the player's 6 and not the zoom of that moment,
    // which the check below would show.
    EXPECT_TRUE(cinematic.TryStartCinematic(there, {.moveCamera = false, .zoom = 3}));
    cinematic.EndCinematic(0.5f);
    UntilOver();
    EXPECT_NEAR(camera.Zoom(), 6, 0.01f);
    EXPECT_FALSE(InputManager::IsZoomDisabled);
    EXPECT_EQ(HudAlpha(), 1);
}

TEST_F(CinematicTest, TheTableTellsWhereAndForHowLong) {
    AddTable("_Data_Cinematics", {{{"Cinematics ID", "Look"},
                                   {"Screen Takeover ID", ""},
                                   {"Timing", "After"},
                                   {"ScreenPositionX", "1"},
                                   {"ScreenPositionY", "9"},
                                   {"Zoom", "0"},
                                   {"Target Name", ""},
                                   {"Level ID", ""},
                                   {"Transition Duration", "0.5"},
                                   {"Cinematic Duration", "0.5"},
                                   {"Custom Call", "nothing"}}});
    TvCinematicController::LoadData();
    // A copy, so that the target changed below doesn't get into the shared table.
    CinematicsData row = *TvCinematicController::CinematicsDefinitions.Find("Look");
    EXPECT_EQ(row.Timing, CinematicsTiming::After);
    int completed = 0;
    EXPECT_TRUE(cinematic.TryStartCinematic(row, [&] { ++completed; }));
    // Nobody ends it here: the half second of transition and the half second of stay from the row
    // have to do it.
    UntilOver();
    EXPECT_EQ(completed, 1);
    row.TargetName = "Nobody";
    // A target that can't be found refuses the start, and must do so before the player's zoom is
    // barred, or it would stay barred.
    EXPECT_FALSE(cinematic.TryStartCinematic(row, [&] { ++completed; }));
    EXPECT_FALSE(InputManager::IsZoomDisabled);
}

TEST_F(CinematicTest, TheFirstDragonIsCelebratedAndNamed) {
    Game::Instance()->player->isTobbelEnabled = true;
    Kind("Test_Egg", {}, {{"Default Output", "Test_Dragon"}});
    Put("Test_Egg", 0, 0);
    Put("Test_Egg", 1, 0);
    // The third egg is dropped on one of two neighbours, which merges them into the dragon.
    Drag(Put("Test_Egg", 0, -2), 0, 0);
    EXPECT_TRUE(Until([this] { return cinematic.IsInCinematic(); }));
    EXPECT_TRUE(Until([] { return PopupManager::ShownName() == "ModalSetDragonName"; }));
    // By the time the name is asked for, the glide must be over.
    EXPECT_FALSE(cinematic.IsInCinematic());
    EXPECT_EQ(OwnedMonsterManager::GetOwnedMonstersCount(), 1);
}

TEST_F(CinematicTest, AMysteryEggIsSeenFromNear) {
    Kind("Test_Mystery",
         {{"On Tap: Num Taps", "1"}, {"On Tap: Die", "x"}, {"On Tap: Custom Script", "CustomCall_MysteryEggTapped"}});
    DrawnObject& egg = Put("Test_Mystery", 1, 1);
    // Taken before the tap, since the egg dies of it and can't be asked afterwards.
    Vec2 place = egg.Position2D();
    Tap(egg);
    EXPECT_TRUE(Until([this] { return cinematic.IsInCinematic(); }));
    Frames(80);
    // A wide tolerance, as the view need only be near the egg's place.
    EXPECT_LT((camera.Position2D() - place).Length(), 1);
    EXPECT_NEAR(camera.Zoom(), 2.5f, 0.1f);
    UntilOver();
    EXPECT_NEAR(camera.Zoom(), 6, 0.01f);
}
