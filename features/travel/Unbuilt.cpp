// Where the islands will join once they are built. Who builds one takes its line from here.
#include "game/core/Deeds.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/touch/TapPopups.h"

UNBUILT_LOADER("island activities", "IslandActivityManager.Load");

UNBUILT_SHARE(LevelEntered, LevelTurn::IslandEvents, "passes and races of the islands on the HUD");
UNBUILT_SHARE(IslandOpens, AnyTurn, "LevelActivityRewardData: the looks that the island can give are shown");
UNBUILT_SHARE(LevelEntered, LevelTurn::ActivityRoles, "CheckActivityRole");
UNBUILT_SHARE(LevelEntered, LevelTurn::RolePanels, "CheckRolePanel");
UNBUILT_SHARE(LevelEntered, LevelTurn::RoleIcons, "ActivityRoleIconCtrl.InitInfo");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::ActivityLevels, "ShowACLvDrawn");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::ActivityRoles, "ShowActivityRoleState");
UNBUILT_SHARE(ObjectLives, AnyTurn, "CheckActivityRole for what was healed");
UNBUILT_SHARE(EachSecond, SecondTurn::Events, "passes and races of the islands on the HUD");

static const bool countsMade = Moments::Done.Join("characters of islands", [](const Deed& deed) {
    if (deed.id == DeedID::MakeObject) UNBUILT("CheckActivityRole for what was made");
});

UNBUILT_POPUP(
    Races, [](DrawnObject& object) { return object.HasCategory(CategoryID::Cap); }, "races");
