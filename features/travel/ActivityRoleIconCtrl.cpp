// The first two people of an island on the HUD: how much of what they wish for is there. A tap opens the wish.
#include "engine/ui/Sprite.h"
#include "features/travel/ActivityRole.h"
#include "features/travel/ActivityRolePanel.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/hud/HudButton.h"

// Who shows on the button.
class ActivityRoleIconCtrl : public Component {
    DESCRIBED(ActivityRoleIconCtrl, Component)
public:
    int role = 1;

protected:
    void Enabled() override {
        // Looked up whenever the component is enabled. When nobody with this number is there, the
        // icon keeps the picture it had.
        if (const ActivityRole* shown = ActivityRole::Find(role))
            ExtensionUtils::SetSprite(*Object().Find("Icon")->Get<Sprite>(), shown->Drawn().Definition->PrefabName);
    }
};
DESCRIBE(ActivityRoleIconCtrl, role)

template <int id>
static bool Joins() {
    // Each id has statics of its own. The lambdas below capture nothing, so they can reach the
    // lookup only as a static.
    static const std::string button = fmt::format("activityRole_{}", id);
    static auto wish = []() -> const IslandActivityRoleUseData* {
        ActivityRole* role = ActivityRole::Find(id);
        // Somebody frozen counts as having no wish, so his button stays away until he is freed.
        return role && !role->IsFrozen() ? role->RoleUseData() : nullptr;
    };
    HudButton::Shows(button.c_str(), [] { return wish() && !wish()->isCompleteLvDrawn; });
    HudButton::Badge(button.c_str(), [] {
        // With one of three materials complete this gives [FF8A78]1[-]/3. The colour changes only
        // when the whole order is complete.
        const MaterialOrder& order = wish()->order;
        return fmt::format("[{}]{}[-]/{}", order.IsComplete() ? "8CE05A" : "FF8A78", order.CompleteCount(),
                           order.materials.size());
    });
    HudButton::Marks(button.c_str(), [] { return wish() && wish()->order.IsComplete(); });
    return HudButton::Taps(button.c_str(), [] { ActivityRolePanel::Open(id); });
}
static const bool joined[]{Joins<1>(), Joins<2>()};
