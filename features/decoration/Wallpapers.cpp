/*
 * Papers the walls slot by slot, with the level's list as the source of what hangs where. Put
 * writes that list and then calls Show, which destroys the slot's old pieces and builds new ones
 * along each of its segments. Setting a paper takes it from the bag, and removing one returns it.
 * The pieces map only tracks drawn objects so that they can be replaced.
 */
#include "features/decoration/Wallpapers.h"

#include <map>

#include "engine/scene/SceneObject.h"
#include "features/decoration/HaskObjectDefinitionManager.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/TipsManager.h"

using Layer = Enums::BoardPointType;
using Structs::WallBound;

static std::map<int, std::vector<Ref<SceneObject>>> pieces;  // that are drawn, by slot

// The left wall runs along x and the right one along y.
static int Along(TvIndex cell, Layer wall) { return wall == Layer::LeftWall ? cell.x : cell.y; }

std::vector<int> Wallpapers::PiecesOn(const WallBound& segment, Layer wall, int width) {
    std::vector<int> numbers;
    // Both ends are included: cells 3 to 7 with a width of 3 give 1, 2, 3, 1, 2. A width of 0 is
    // treated as 1, which avoids a division by zero.
    for (int cell = Along(segment.firstCellIndex, wall); cell <= Along(segment.endPaperCellIndex, wall); ++cell)
        numbers.push_back(int(numbers.size()) % std::max(width, 1) + 1);
    return numbers;
}

template <class Visit>
static void EachSegment(int slot, Visit&& visit) {
    const Board& board = *Board::Instance();
    for (Layer wall : {Layer::LeftWall, Layer::RightWall})
        if (const auto& segments = wall == Layer::LeftWall ? board.m_LeftWallBoundList : board.m_RightWallBoundList)
            for (const WallBound& segment : *segments)
                if (segment.wallPaperID == slot) visit(segment, wall);
}

// "Assets\AB\F0011\Prefab\Stripes.prefab" has its pieces below "Stripes".
static std::string NameOf(const std::string& paper) {
    // Without a backslash, rfind gives npos and adding 1 wraps to 0, so the whole name is kept.
    const std::string file = paper.substr(paper.rfind('\\') + 1);
    return file.substr(0, file.find('.'));
}

static void Show(int slot) {
    // The old pieces go before the paper is looked up, so an empty slot or an unknown kind leaves
    // the wall bare. Removal relies on that.
    for (SceneObject* each : std::exchange(pieces[slot], {}))
        if (each) each->Destroy();
    const std::string& paper = Wallpapers::On(slot);
    const MatchObjectDefinition* kind = paper.empty() ? nullptr : MatchObjectDefinition::Find(paper);
    if (!kind) return;
    const Board& board = *Board::Instance();
    EachSegment(slot, [&](const WallBound& segment, Layer wall) {
        const bool isLeft = wall == Layer::LeftWall;
        TvIndex cell = segment.firstCellIndex;
        // The start stays fixed while the cell moves on, since each position is worked out from
        // both.
        const int start = Along(cell, wall);
        for (int number : Wallpapers::PiecesOn(segment, wall, kind->WidthInTiles())) {
            SceneObject* made =
                Globals::CreateFromPrefabAt(ChainNameManager::GetHaskWallPaperName(NameOf(paper), number),
                                            board.GetWallPaperPos(cell.x, cell.y, start, wall));
            // The step comes before the null check, so a piece that can't be made leaves a gap and
            // the next ones keep their places.
            ++(isLeft ? cell.x : cell.y);
            if (!made) continue;
            if (board.m_WallPaperParents) made->SetParent(board.m_WallPaperParents);
            made->SetLocalScale({isLeft ? -1.0f : 1.0f, 1, 1});
            pieces[slot].push_back(made);
        }
    });
}

void Wallpapers::CreatWallpapers() {
    for (size_t slot = 0; slot < Game::CurrentLevel()->m_WallPaperIDList.size(); ++slot) Show(int(slot));
}
void Wallpapers::LeaveScene() { pieces.clear(); }

int Wallpapers::SlotAt(Vec2 place) {
    const Board::WallHit hit = Board::Instance()->CheckWallType(place);
    return hit.wallBound ? hit.wallBound->wallPaperID : -1;
}

const std::string& Wallpapers::On(int slot) {
    // The result is a reference, so the empty answer must outlive the call.
    static const std::string none;
    const auto& all = Game::CurrentLevel()->m_WallPaperIDList;
    return slot >= 0 && slot < int(all.size()) ? all[size_t(slot)] : none;
}

static void Put(int slot, const std::string& paper) {
    // The level comes first, because Show reads the paper back from it.
    Game::CurrentLevel()->SetWallPaperID(slot, paper);
    Show(slot);
}
static bool IsFree(int slot) {
    // Only an occupied slot is explained; beside the walls the refusal is silent.
    if (slot >= 0 && !Wallpapers::On(slot).empty()) TipsManager::ShowTip("请先移除原有墙纸");
    return slot >= 0 && Wallpapers::On(slot).empty();
}

bool Wallpapers::SetWallPaper(int slot, const MatchObjectDefinition& paper) {
    // The slot is checked before the bag gives anything up, so a refusal leaves the bag as it was.
    if (!IsFree(slot) || !HaskObjectDefinitionManager::bag.GetDrawnFromBag(paper.PrefabName)) return false;
    Put(slot, paper.PrefabName);
    return true;
}
void Wallpapers::RemoveWallPaper(int slot) {
    if (On(slot).empty()) return;
    // The bag must get the name before Put overwrites it, as On refers to the level's own entry.
    HaskObjectDefinitionManager::bag.SetDrawnToBag(On(slot));
    Put(slot, "");
}
