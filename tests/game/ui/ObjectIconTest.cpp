// Board objects shown in the UI.
#include "engine/input/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/widgets/Component_Ui_DrawnObjectIcon.h"
#include "tests/game/ui/Screen.h"

// Places a board object in a box of the UI, 200 wide and 100 high, and checks that the icon
// component scales it to fit, centred and standing on the lower edge. The fixture hangs the
// object's root directly on the box, and Bounds measures it in the box's own units.
class ObjectIconTest : public LevelScreenTest {
protected:
    ObjectIconTest() {
        box.Add<BoxCollider>().size = {200, 100};
        box.SetLocalPosition({300, -200});
        SceneObject& made = SceneObject::Create("Thing", &box);
        made.Add<SpriteRenderer>().picture = "ui|Coin";
        object = made.Add<DrawnObject>();
        object->SetDefinition(&kind);
        object->SetMatchState(MatchStateID::Icon);
        object->Root()->SetParent(&box, false);
        object->Root()->SetLocalPosition({});
    }
    // In units of the UI, from the middle of the box.
    Box Bounds() const {
        // World bounds are taken relative to the box and divided by its scale, so its lower edge
        // is -50 whatever the screen's scale.
        Box bounds = Globals::GetTotalBounds(*object->Root());
        float unit = box.WorldScale().x;
        return {(bounds.min - box.Position()) / unit, (bounds.max - box.Position()) / unit};
    }

    SceneObject& box = SceneObject::Create("Box", screen);
    DrawnObjectDefinition kind;
    Ref<DrawnObject> object;
};

TEST_F(ObjectIconTest, FillsItsBox) {
    auto& icon = box.Add<Component_Ui_DrawnObjectIcon>();
    icon.AttachDrawnObject(*object, true);
    Play(0.1f);
    // Height is the limit here: the picture reaches the full 100 and may stay narrower than 200.
    EXPECT_NEAR(Bounds().Size().y, 100, 0.1f);
    EXPECT_LE(Bounds().Size().x, 200.1f);
    EXPECT_NEAR(Bounds().Center().x, 0, 0.1f);
    EXPECT_NEAR(Bounds().min.y, -50, 0.1f);
    icon.SetIconScale(0.5f);
    Play(0.1f);
    EXPECT_NEAR(Bounds().Size().y, 50, 0.1f);
}
