// Where the collection will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"

UNBUILT_SHARE(LevelEntered, LevelTurn::Atlas, "AtlasRedUtils.OnPreloadAtlas");
UNBUILT_SHARE(LevelEntered, LevelTurn::SkinPreview, "the preview of a skin goes on");
UNBUILT_SHARE(LevelEntered, LevelTurn::HeadIcons, "TravelManager.TryAddHeadIcon_Version_1 and 2");
UNBUILT_SHARE(SceneLeft, AnyTurn, "AtlasRedUtils.OnAtlasClear");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::Roles, "AddUnlockRole");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::Skins, "SetCurSkin, and the end of timed skins");
UNBUILT_SHARE(ObjectLives, AnyTurn, "Menu_ItemsDiscovered.TryItemDiscovered");
