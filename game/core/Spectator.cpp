/*
 * Reads the state of the board, the level, the camera and the windows, and answers with plain
 * values gathered afresh on each call. Level is the gate: Things, Belongings, Land, LevelProgress,
 * CellPlace and Camera ask it first and give an empty answer while no level is played.
 * IsBoardAtRest, Panel, Dialogs and Currencies answer without it. Nothing is kept between calls,
 * so an answer holds only for the moment it was asked for.
 */
#include "game/core/Spectator.h"

#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/panels/UIUtil.h"

std::string Spectator::Level() {
    // Both must hold: a level may be there while the game is in another state. After a non-empty
    // answer the callers can use CurrentLevel without a check of their own.
    bool isPlayed = Game::GameState == Enums::GameStateID::InLevel && Game::CurrentLevel();
    return isPlayed ? Game::CurrentLevel()->ID : "";
}

// Pieces of an island that comes and goes by what its folder calls them: "Material_1_2"; those of an event with their
// folder, as several run at once: "C002/Material_1_2".
static void TellKind(Spectator::Thing& thing, const std::string& kind) {
    // A kind that belongs to neither group keeps its whole name and island 0.
    thing.name = kind;
    for (std::string_view group : {"ActivityIsland_", "MainActivity_"}) {
        // The last occurrence counts, so a folder of the same name further left in the path
        // doesn't matter. "ActivityIsland_3_Material_1_2.prefab" gives number 3, as atoi stops at
        // the underscore, and the name starts behind that underscore: "Material_1_2". With
        // "MainActivity_2_" in front it would be "C002/Material_1_2".
        size_t at = kind.rfind(group);
        if (at == kind.npos) continue;
        int number = std::atoi(kind.c_str() + at + group.size());
        // Without a further underscore, npos + 1 wraps to 0 and the name starts at the front of
        // the path. Without ".prefab" it runs to the end.
        size_t name = kind.find('_', at + group.size()) + 1;
        thing.name = kind.substr(name, kind.find(".prefab") - name);
        if (group[0] == 'A')
            thing.island = number;
        else
            thing.name = fmt::format("C{:03}/{}", number, thing.name);
    }
}

std::vector<Spectator::Thing> Spectator::Things() {
    std::vector<Thing> things;
    if (Level().empty()) return things;
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) {
        if (each->IsABeing() && !each->Object().IsActiveInTree()) continue;  // it sleeps in a house
        Thing& thing = things.emplace_back();
        // An object without a definition is still listed, under its own prefab name, but it can't
        // move, merge or give.
        TellKind(thing, each->Definition ? each->Definition->PrefabName : each->PrefabName);
        thing.state = ToText(each->State());
        thing.isDead = each->Dead();
        thing.object = each->Object();
        thing.canMove = each->Definition && each->Definition->Draggable && each->Idle() && !each->Dead();
        thing.canMerge = each->Definition && each->Definition->Matchable();
        thing.gives = each->Definition && each->Definition->TapBehavior && each->Idle() && !each->Dead() &&
                      each->HasTapsAvailable() && !each->OnTapRequiresPayment();
        // Off the grid the cell is false, and place and size stay 0.
        if (const MetaCell& cells = each->m_metaCell) {
            thing.x = cells.m_xCellIndexLowerLeft;
            thing.y = cells.m_yCellIndexLowerLeft;
            thing.width = cells.m_widthInCells;
            thing.height = cells.m_heightInCells;
        }
    }
    return things;
}

// The keys are full prefab names, not the short ones that Things makes. Four sources are added up:
// loot owed to the level, loot inside objects, outputs still pending, and the objects themselves.
std::map<std::string, int> Spectator::Belongings() {
    std::map<std::string, int> count;
    if (Level().empty()) return count;
    if (const SaveData_BringHome* owed = LootOrbManager::GetLootorb(Level()))
        for (const std::string& name : owed->m_DrawnObjectName) ++count[name];
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) {
        if (!each->Definition) continue;
        // HasCustomLoot is asked before the bundle is touched, on each round.
        for (int i = 0; each->HasCustomLoot() && i < each->CustomLootBundle().Count(); ++i)
            ++count[each->CustomLootBundle().GetPrefabAtIndex(i)];
        if (auto* pending = each->Get<PendingOutputs>())
            for (const std::string& name : pending->OutputResourcesName) ++count[name];
        const std::string& name = each->Definition->PrefabName;
        // An orb isn't counted itself, but what it holds was counted above. An orb with two seeds
        // adds two seeds and no orb.
        if (!each->HasCategory(CategoryID::LootOrbs) && !name.starts_with("FloatingSeed")) ++count[name];
    }
    return count;
}

bool Spectator::IsBoardAtRest() {
    using enum MatchStateID;
    // These five states count as rest; a single object in another one is enough for false. With no
    // objects at all, only the matching below decides.
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (MatchStateID state = each->State();
            state != Idle && state != Icon && state != Keyhole && state != DrawOnly && state != BeingCarried)
            return false;
    return !DrawnObjectManager::Instance()->IsMatching();
}

std::vector<Spectator::Spot> Spectator::Land() {
    std::vector<Spot> land;
    if (Level().empty()) return land;
    // Occupied or dead cells are listed too, only not as free; fog cells are left out altogether.
    for (const Cell* cell : Board::Instance()->AllCells)
        if (!cell->IsFogCell()) land.push_back({cell->m_xIndex, cell->m_yIndex, cell->EmptyAndAlive()});
    return land;
}

Spectator::Progress Spectator::LevelProgress() {
    if (Level().empty()) return {};
    // The colons are needed, as a bare Level means the function of this namespace.
    const ::Level& level = *Game::CurrentLevel();
    std::vector<std::string> starsLeft;
    // Goals that are complete are left out, so an empty list means that no active goal is open.
    for (const auto& goal : level.Data().ActiveStarGoals)
        if (!goal->Complete())
            starsLeft.push_back(fmt::format("{} {}/{}", goal->LocalID, goal->TimesDoneSoFar, goal->TimesToComplete));
    // The values go by position, so their order must follow the fields of Progress. The size is
    // cast because braces don't allow narrowing.
    return {level.Data().LevelCompletion_PrefabName,
            level.curExp,
            int(Board::Instance()->DeadCells.size()),
            LevelUtils::levelStats.mergeCount,
            std::move(starsLeft),
            level.m_state == Enums::LevelStateID::Complete,
            level.m_state == Enums::LevelStateID::Defeat};
}

std::optional<Vec3> Spectator::CellPlace(int x, int y) {
    // The level is checked before Board::Instance, which would otherwise create a board just
    // because someone looked.
    const Cell* cell = Level().empty() ? nullptr : Board::Instance()->GetCellWithBoard(x, y);
    return cell ? std::optional(cell->Object().Position()) : std::nullopt;
}

Spectator::View Spectator::Camera() {
    CameraManager* camera = Level().empty() ? nullptr : CameraManager::Instance();
    if (!camera) return {};
    const Cell* cell = Board::Instance()->GetCell(camera->Position2D());
    // Beside the board only the cell is -1; the zoom is still the real one.
    return {cell ? cell->m_xIndex : -1, cell ? cell->m_yIndex : -1, camera->Zoom()};
}

std::string Spectator::Panel() { return UIUtil::CurrentName(); }
std::vector<std::string> Spectator::Dialogs() {
    // Only one name is asked for, so the list has one entry at most.
    std::string shown = PopupManager::ShownName();
    return shown.empty() ? std::vector<std::string>{} : std::vector{shown};
}

std::map<std::string, int64_t> Spectator::Currencies() {
    std::map<std::string, int64_t> amounts;
    // Currencies at zero are left out, so a missing name means none.
    for (const auto& [currency, amount] : ::Currencies::CurrencyAmounts)
        if (amount) amounts[ToText(currency)] = amount;
    // Energy is written even at 0, and whenever there is a current level, whatever the state of
    // the game.
    if (const ::Level* level = Game::CurrentLevel()) amounts["Energy"] = level->m_CurLevelEnergy;
    return amounts;
}
