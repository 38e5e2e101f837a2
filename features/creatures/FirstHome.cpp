// With the first dragon of the home island comes a house for it. Who has dragons from before there were houses gets it
// when he enters the island.
#include "features/creatures/Monster.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/PlayerRecord.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FloatingText.h"

static bool hasCome = false;

static void BringHome() {
    constexpr const char* kind = "MonsterHouse_1";
    const Level* level = Game::CurrentLevel();
    if (hasCome || Monster::Monsters.empty() || !level || level->ID != Globals::k_homeLevelID ||
        Questions::IsGuiding() || !MatchObjectDefinition::Find(kind))
        return;
    DrawnObject* home = DrawnObject::CreateAtPointAndSwoopToFreeCell(kind, CameraManager::Instance()->Position2D());
    if (!home) return;
    hasCome = true;
    FloatingText::CreateInfoText(ScriptLocalization::Get("Script/Info_DragonHome"), InfoTextColorID::Green, *home);
}

static const bool joined[]{PlayerShares::Keep(112, "first house for dragons", &hasCome),
                           Moments::EachSecond.Join("first house for dragons", BringHome)};
