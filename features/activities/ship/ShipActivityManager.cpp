/*
 * Runs the ship event on two saved values: the number of the present ship and a flag for each line
 * of its cargo. ShipOrderData joins them with the ship's table row and a count of the board;
 * LoadShip takes the goods and gems for one line, sets its flag and adds a point;
 * CheckCompleteCurShipAllOrder moves on to the next ship once the hold is full and the stage
 * allows it. ShipPlay ties this to the event's begin, visits and end, to taps and to merges, and
 * registers what is saved.
 */
#include "features/activities/ship/ShipActivityManager.h"

#include "features/activities/schedule/ActivityGuest.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/activities/ship/Component_MainActivityShip.h"
#include "features/guides/GuideManager.h"
#include "features/orders/Guest.h"
#include "game/board/Board.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/merge/ObjectMerging.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/widgets/PriceTag.h"

static constexpr ActivityGuest mooring{CategoryID::MainActivityShip, 1, "TransparentStaticShipTycoon"};
static LimitedEvent& Trade() { return MainlandActivityManager::eventMgr; }
// Until its last second: whoever has its panel open then pays nothing more for it.
static bool IsOn() { return Trade().IsTriggle(MainActivityType::ShipTycoon) && Trade().SecondsLeft() > 0; }

// ---- the ships ----

static std::vector<MaterialOrder> ships;
void ShipActivityManager::LoadMainActivityShipData(const std::string& table) {
    ships.clear();
    // The event's definition must be set before its table is read.
    const int event = Trade().activityDefinition->MainActivityID;
    ReadTables({table}, "ID", [&](const ExcelRow& row) { ships.push_back(MaterialOrder::Read(row, event)); });
}
// After the last one it comes again.
static const MaterialOrder* CargoOf(int ship) {
    // With five rows, ship 7 gives min(7, 5) - 1 = 4, the last row; 0 is raised to 1 and gives the
    // first. The pointer is good until the table is loaded again.
    return ships.empty() ? nullptr : &ships[std::min(size_t(std::max(ship, 1)), ships.size()) - 1];
}

// ---- its hold ----

int ShipActivityManager::Line::Price() const { return std::max(Cargo().needed - Cargo().present, 0) * OneItemPrice; }

std::vector<ShipActivityManager::Line> ShipActivityManager::ShipOrderData() {
    std::vector<Line> lines;
    const MaterialOrder* cargo = IsOn() ? CargoOf(shipIndex) : nullptr;
    if (!cargo) return lines;
    // New entries start as not loaded and existing ones are kept. This also gives LoadShip a flag
    // to set for each valid index.
    CurShipCollectState.resize(cargo->materials.size());
    for (const MaterialOrder::Material& each : cargo->materials) {
        // lines.size() is read before the new line is added, so it is the index of this very line:
        // 0 for the first.
        Line& line = lines.emplace_back(Line{{{each}}, CurShipCollectState[lines.size()]});
        // Price depends on this count: 5 needed and 3 present make 2 * 50 = 100 gems.
        line.order.Count();
    }
    return lines;
}
// Asked for each thing on the board, so it doesn't count them.
bool ShipActivityManager::HasCurMaterial(const std::string& kind) {
    const MaterialOrder* cargo = IsOn() ? CargoOf(shipIndex) : nullptr;
    // After a ship has sailed the flags are empty until ShipOrderData resizes them; a missing flag
    // counts as not loaded.
    for (size_t i = 0; cargo && i < cargo->materials.size(); ++i)
        if (cargo->materials[i].kind == kind && !(i < CurShipCollectState.size() && CurShipCollectState[i]))
            return true;
    return false;
}
bool ShipActivityManager::IsFull() {
    std::vector<Line> lines = ShipOrderData();
    // all_of is true for an empty list, so without the first test an event that is off would have
    // a full ship.
    return !lines.empty() && std::ranges::all_of(lines, &Line::isAlreadlyLade);
}

bool ShipActivityManager::LoadShip(size_t index, int price) {
    std::vector<Line> lines = ShipOrderData();
    const DrawnObject* ship = mooring.Here();
    // price is the most the player agreed to. If he saw 100 and a thing has since left the board,
    // the line costs 150 and is refused; if one was added, it goes through for 50.
    if (!ship || index >= lines.size() || lines[index].isAlreadlyLade || lines[index].Price() > price) return false;
    // The last thing that can refuse, so nothing has been taken from the board when it does.
    if (!PriceTag::Pay({CurrencyID::Premium, lines[index].Price()})) return false;
    lines[index].order.TakePresent(*ship->m_root);
    CurShipCollectState[index] = true;
    Trade().track.AddExp(1);
    Guest::LookAgain();
    return true;
}

void ShipActivityManager::CheckCompleteCurShipAllOrder() {
    // TryAddShipStage is asked only when the ship is full.
    if (!IsFull() || !Trade().TryAddShipStage()) return;
    DebugTool::Log("ship {0} sails", shipIndex);
    ++shipIndex;
    // The flags go by line number, so old ones would mark lines of the next ship as loaded.
    // LookAgain comes after both changes, so guests see the new ship.
    CurShipCollectState.clear();
    Guest::LookAgain();
    // Each of the first ones has its own.
    Trade().TriggleGuide(size_t(shipIndex) - 1);
}

void ShipActivityManager::ChangeShip() {
    DrawnObject* ship = mooring.Here();
    if (auto* look = ship ? ship->Get<Component_MainActivityShip>() : nullptr) look->ChengeShip(shipIndex);
}

// ---- its course ----

struct ShipPlay {
    using Ship = ShipActivityManager;

    static void Reset() {
        Ship::shipIndex = 1;
        Ship::CurShipCollectState.clear();
    }
    static bool Begin() {
        Reset();
        // Set before the ship comes, so that its component plays the arrival instead of putting
        // the ship there at rest.
        Component_MainActivityShip::arrives = true;
        return mooring.Come(Trade());
    }
    static void Visit() {
        if (Board::Instance()->BoardFreeCount() > 0) mooring.Come(Trade());
        // Saves of other versions may lack the point of what was loaded last.
        if (auto loaded = int(std::ranges::count(Ship::CurShipCollectState, true)); Trade().track.totalExp < loaded)
            Trade().track.AddExp(loaded - Trade().track.totalExp);
        // Comes after the points are made good, because a ship that sails clears the flags they
        // are counted from. With three loaded lines and a totalExp of 2, one point is added first.
        Ship::CheckCompleteCurShipAllOrder();
        // Guide 0 goes with the first ship; the later ones start when a ship changes, guide 1 with
        // ship 2.
        Trade().TriggleGuide(0);
    }
    static void End() {
        mooring.Leave(Trade());
        Trade().ToCoins(CategoryID::MainActivityDailyResource);
        Trade().ToCoins(CategoryID::MainActivityDailyMaterial);
        Reset();
    }
    static void Tap(Component_OnTapBehavior&) {
        if (GuideManager::IsGuideClick()) GuideManager::CompletOperationClick();
        Trade().OpenPanel();
    }
    // Whoever merges good cargo finds toys among it.
    static void Bring(const Merge& merge, DrawnObject& made) {
        if (!IsOn() || !made.HasCategory(CategoryID::MargeCreatMaterial)) return;
        const std::string toy =
            ChainNameManager::GetActivityMaterialName(false, 0, 3, 1, Trade().activityDefinition->MainActivityID);
        const int rolls = merge.tally.rolls;
        // A result at chain position 3 gives one toy for each roll, another one two: with 2 rolls
        // that is 2 or 4 toys.
        for (int left = made.Definition->ChainPosition == 3 ? rolls : 2 * rolls; left > 0; --left)
            DrawnObject::CreateAtPointBySameName(toy, made.Position2D());
    }

    // The entries are made during static initialization, before any event begins. The keys 13 and
    // 16 in keeps are those of the two values saved below; a loaded ship number is raised to at
    // least 1.
    static inline const bool joined[]{
        ActivityKind::Join(MainActivityType::ShipTycoon, {.begin = Begin,
                                                          .visit = Visit,
                                                          .firstResources = {0},
                                                          .table = "_Data_MainActivity_ShipTycoon",
                                                          .readTable = Ship::LoadMainActivityShipData,
                                                          .end = End,
                                                          .keeps = {13, 16}}),
        CustomCalls::AddTap("CustomCall_TapMainACShip", Tap),
        Moments::Merged.Join(MergeTurn::ShipMaterials, "materials of the ship", Bring),
        MainActivityShares::Keep<int>(
            13, "number of the ship", [] { return Ship::shipIndex; },
            [](int saved) { Ship::shipIndex = std::max(saved, 1); }),
        MainActivityShares::Keep(16, "cargo of the ship", &Ship::CurShipCollectState),
    };
};
