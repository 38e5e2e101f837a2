// Layers that follow the view, tilts of the device, the snow in a glass ball, and a teaser that few may see.
#include "engine/input/Sensors.h"
#include "game/core/framework/TvServices.h"
#include "game/save/storage/PersistencyService.h"
#include "game/text/HypeConstants.h"
#include "game/ui/dialogs/RareDialogs.h"
#include "game/ui/motion/ParallaxLayer.h"
#include "game/ui/motion/SnowGlobe.h"
#include "game/ui/motion/Tilt.h"
#include "tests/game/objects/IslandTest.h"

// Moves the camera, the device's tilt or a whole globe, lets frames pass and then checks where the
// layers and the snow have gone; two further tests show rare dialogs and a teaser with a limited
// count. Layer builds its pieces around the place where the camera stands, so shifts count from
// zero there. The tilt and the teaser's counters are shared state, so the tests that change them
// put them back at their end.
class DepthTest : public IslandTest {
protected:
    SceneObject& Layer(ParallaxTypeID type, bool wraps) {
        SceneObject& origin = SceneObject::Create("Origin");
        origin.SetPosition(CameraManager::Instance()->Position());
        SceneObject& layer = SceneObject::Create("Layer");
        for (float x : {-4.0f, 4.0f}) {
            SceneObject& piece = SceneObject::Create("Piece", &layer);
            piece.SetPosition(origin.Position() + Vec3{x, 0, 0});
        }
        auto& parallax = layer.Add<ParallaxLayer>();
        parallax.m_cameraOriginPoint = &origin;
        parallax.m_parallaxType = type;
        // Half the way: if the camera moves by 2, a background layer follows by 1 and a foreground
        // layer goes back by 1.
        parallax.m_movementFactor = 0.5f;
        parallax.m_wrapX = wraps;
        return layer;
    }
};

TEST_F(DepthTest, LayersFollowTheViewOrRunAgainstIt) {
    SceneObject &behind = Layer(ParallaxTypeID::Background, false), &before = Layer(ParallaxTypeID::Foreground, false);
    SceneObject& wrapped = Layer(ParallaxTypeID::Background, true);
    Frames(2);
    SceneObject& view = CameraManager::Instance()->Object();
    float start = view.Position().x;
    view.SetPosition(view.Position() + Vec3{2, 0, 0});
    Frames(1);
    // Measured and not taken as 2, since the frame in between may move the camera as well.
    float moved = view.Position().x - start;
    EXPECT_NEAR(behind.LocalPosition().x, moved / 2, 0.01f);
    EXPECT_NEAR(before.LocalPosition().x, -moved / 2, 0.01f);
    // The pieces stay around the view however far it goes.
    wrapped.Get<ParallaxLayer>()->m_cameraOriginPoint->SetPosition(view.Position() - Vec3{100, 0, 0});
    // A distance of 100 would shift the layer by 50 at this factor. Its pieces can be within 10 of
    // the view only by wrapping.
    Frames(2);
    for (SceneObject* piece : wrapped.Children())
        EXPECT_LE(std::abs(piece->Position().x - CameraManager::Instance()->X()), 10.01f);
}

TEST_F(DepthTest, TiltsCountFromWhereTheViewCameToRest) {
    SceneObject& layer = SceneObject::Create("Tilted");
    layer.Add<AccelerometerParallaxLayer>().m_acclerometerSensitivity = 2;
    Frames(60);
    EXPECT_NEAR(layer.LocalPosition().x, 0, 0.001f);
    // The rest position was taken in the 60 frames before. A tilt of 0.5 from it, times the
    // sensitivity of 2, gives the shift of 1.
    Sensors::acceleration = {0.5f, 0, -1};
    Frames(20);
    EXPECT_NEAR(layer.LocalPosition().x, 1, 0.001f);
    Sensors::acceleration = {0, 0, -1};
}

TEST_F(DepthTest, SnowStaysInItsGlobe) {
    Templates::AddText(R"(<node name="TestGlobe"><SnowGlobeSnowSystem m_sideMarker_left="L" m_sideMarker_right="R"/>
        <node name="L" position="-1,0"/><node name="R" position="1,0"/>
        <node name="Flake"><SnowGlobeSnowParticle/></node></node>)",
                       "test");
    SceneObject& globe = SceneObject::Copy(*Templates::Find("TestGlobe"));
    for (int i = 0; i < 200; ++i) {
        // Shakes the globe by 1 in each frame. The flake is measured from its parent, so the
        // shaking itself does not count, and it must stay within the distance of 1 that the side
        // markers set.
        globe.SetPosition({float(i % 2), 0, 0});
        Frames(1);
        EXPECT_LT(globe.Find("Flake")->LocalPosition().Flat().Length(), 1);
    }
}

TEST_F(DepthTest, ATeaserComesOnlyAsOftenAsAllowed) {
    auto shown = [] { return TvServices::GetDB()->GetInt(HypeConstants::HYPE_POPUP_SHOWN, 0); };
    Modal_Hype::Show({"VIPER_USER"});
    // Nothing yet, even for the right audience: as long as no count is allowed, the teaser does
    // not come.
    EXPECT_EQ(shown(), 0);
    TvServices::GetDB()->SetInt(HypeConstants::HYPE_POPUP_MAX_SHOW_COUNT, 1, true);
    Modal_Hype::Show({"OTHERS"});
    EXPECT_EQ(shown(), 0);
    Modal_Hype::Show({"VIPER_USER"});
    Modal_Hype::Show({"VIPER_USER"});
    EXPECT_EQ(shown(), 1);
    PopupManager::SceneExitCleanup();
    TvServices::GetDB()->SetInt(HypeConstants::HYPE_POPUP_MAX_SHOW_COUNT, 0, true);
    TvServices::GetDB()->SetInt(HypeConstants::HYPE_POPUP_SHOWN, 0, true);
}

TEST_F(DepthTest, RareDialogsComeAndGo) {
    SceneObject& tip = SceneObject::Copy(*Templates::Find("AgeTips"));
    tip.Get<AgeTips>()->OnShow();
    Frames(60);
    EXPECT_TRUE(tip.IsActive());
    tip.Get<AgeTips>()->OnHide();
    tip.Get<AgeTips>()->OnHide();
    Frames(60);
    EXPECT_FALSE(tip.IsActive());

    int goesOn = 0;
    Component_Ui_VideoFailed::Show({&tip, [&] { ++goesOn; }});
    Frames(60);
    auto* failed = Scene::FindFirst<Component_Ui_VideoFailed>();
    ASSERT_TRUE(failed);
    // Two answers to one dialog; only the first may call back.
    failed->OnClickSure();
    failed->OnClickClose();
    Frames(60);
    EXPECT_EQ(goesOn, 1);
}
