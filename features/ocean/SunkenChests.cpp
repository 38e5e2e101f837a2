// Each species has a chest that lies sunken on the ocean island. It opens when the last step of the species is found.
#include <array>

#include "features/collection/Menu_ItemsDiscovered.h"
#include "game/assets/Silence.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/hud/Hud.h"

static bool IsHere() {
    const Level* level = Game::CurrentLevel();
    return level && level->Data().m_SubislandType == SubislandType::Fish;
}

// ---- what they hold ----

using FishSourvenirDefition = std::array<std::string, 4>;
// By the name of the chest, the four prefabs that come out of it; OutSourvenirBox makes them in
// this order.
static UberDictionary<std::string, FishSourvenirDefition> chests{"_Data_Fish_Souvenir", "SunkenChests"};
static const bool loads = LoadSequence::Join("ingredients and fish", [] {
    // Emptied first, so that loading the tables again doesn't meet the names of the last time.
    chests.Clear();
    ReadTables({"_Data_Fish_Souvenir"}, "PrefabName", [](const ExcelRow& row) {
        chests.Add(row["PrefabName"].String(),
                   {row["SouvenirPrefabName"].String(), row["NormalFishGiftPrefabName"].String(),
                    row["CurrencyPrefabName"].String(), row["FourthOutPrefabName"].String()});
    });
});

static void OutSourvenirBox(DrawnObject& chest) {
    const std::string name = chest.Definition->PrefabName;
    const FishSourvenirDefition* held = chests.Find(name);
    if (!held) return Log::Error("未设置当前沉船宝箱数据 {}", name);
    // Read before the chest is destroyed, since the four are made where it lay. A chest without a
    // row in the table has returned above and stays.
    Vec2 place = chest.Position2D();
    chest.DestroyDrawnObject();
    DebugTool::Log("沉船宝箱产出 {} | {} | {} | {}", (*held)[0], (*held)[1], (*held)[2], (*held)[3]);
    for (const std::string& each : *held)
        if (DrawnObject* made = DrawnObject::CreateAtPointBySameName(each, place)) made->MainInitialization();
}

// ---- when they open ----

// Before the kind counts as found, so that both are saved together.
static void CheckOpenSouvenirBox(DrawnObject& found) {
    const MatchObjectDefinition& kind = *found.Definition;
    if (IsHere() && kind.HasCategory(CategoryID::SouvenirBox))
        DebugTool::Log("首次获得某一个乘船，打开对应沉船携带的鱼类界面 {}", kind.PrefabName);
    // A chain of 5 lets only the fish at position 5 through; earlier steps, fish without a chain
    // and other islands end here.
    if (!IsHere() || !kind.HasCategory(CategoryID::Fish) || !kind.ChainObj ||
        kind.ChainPosition != kind.ChainObj->ChainSize)
        return;
    // Cuts the step off at the last underscore: Fish_Clown_5 looks for Fish_Clown_SouvenirBox.
    const std::string name = kind.PrefabName.substr(0, kind.PrefabName.rfind('_')) + "_SouvenirBox";
    const DrawnObject::List& there = DrawnObject::ObjectsOf(MatchObjectDefinition::Find(name));
    if (!there.empty()) {
        CameraManager::Instance()->SwoopTo(there.front()->X(), there.front()->Y());
        // After the camera has taken its place, because the chest is gone afterwards. Only the
        // first one opens if several lie there.
        OutSourvenirBox(*there.front());
    }
    // Plays whether or not a chest lay there.
    constexpr int moreRoom = 3;
    if (Hud::Instance())
        Hud::Instance()->PlayCurrencyTween(CurrencyID::FishBoxCapcity, moreRoom, found.Object(), FliesFrom::Board);
}

// Those whose fish was found before there was a chest.
static void FixSeaSouvenirBox(Level&) {
    if (!IsHere()) return;
    const Silence silence;
    // Goes over a copy, because replacing a chest changes the list of those on the board.
    for (DrawnObject* each : DrawnObject::List(DrawnObject::ObjectsOf(CategoryID::SouvenirBox))) {
        const std::string& name = each->Definition->PrefabName;
        const auto* fish = MatchObjectDefinition::Find(ChainNameManager::GetFishMaxOrderPrefabNameBySouvenirBox(name));
        // Cuts from the last "Box" on: Fish_Clown_SouvenirBox gives way to Fish_Clown_Souvenir,
        // instead of the four that an opening makes. If the fish is still undiscovered, or one of
        // the two names has no definition, the chest stays.
        const auto* find = MatchObjectDefinition::Find(name.substr(0, name.rfind("Box")));
        if (fish && find && fish->m_discoveryState != DiscoveryItemStateID::Undiscovered)
            each->DestroyAndReplaceWith(*find);
    }
}

static const bool joined[]{
    Menu_ItemsDiscovered::Discovers.Join("sunken chests", CheckOpenSouvenirBox),
    Moments::LevelEntered.Join(LevelTurn::SouvenirBoxes, "sunken chests", FixSeaSouvenirBox),
};
