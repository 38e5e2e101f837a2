/*
 * Shows the ring and the buttons over a piece, swaps and enters the house, and works out which
 * piece is drawn in front. Ring and buttons come from a pool and are kept in a field from showing
 * to closing. The buttons act on what MarketInputManager holds: a click is handed on to it, or
 * opens a LotteryItemPanel for the held piece.
 */
#include "features/decoration/HaskSceneManager.h"

#include "engine/ui/Sprite.h"
#include "features/decoration/HomeTownBagPanel.h"
#include "features/decoration/MarketInputManager.h"
#include "features/guides/GuideManager.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/InWorldPop.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(Ui_Component_HaskEditorUI, ClickReset, ClickRotate, ClickBag, ClickInfo, ClickSale, ClickSure)

static MarketInputManager& Hand() { return *MarketInputManager::Instance(); }

static constexpr const char* ringName = "Ui_InWorld_ProgressMeter_HaskEditorProgress";
static constexpr const char* buttonsName = "Ui_InWorld_ProgressMeter_HaskEditorUI";
// The field is cleared as the object is handed back, so closing twice does nothing. The name must
// be the one the object was fetched by.
static void Return(const char* name, Ref<SceneObject>& shown) {
    if (SceneObject* pop = std::exchange(shown, nullptr)) PrefabDB::ReturnPrefabPool(name, *pop);
}

// ---- the long press ----

void HaskSceneManager::ShowHaskEditorProgress(DrawnObject& over) {
    ring = DrawnObjectManager::Instance()->GetComponentPop(ringName, over.DrawnCenter());
    if (!ring) return;
    InWorldPop::PlaceInView(*ring);
    // A ring from the pool may still carry the fill of its last use.
    UpdateHaskEditorProgress(0);
}
void HaskSceneManager::UpdateHaskEditorProgress(float share) {
    if (ring) ring->Find("Ring")->Get<Sprite>()->fill = share;
}
void HaskSceneManager::CloseHaskEditorProgress() { Return(ringName, ring); }

// ---- the buttons ----

void HaskSceneManager::ShowHaskEditorHud() {
    // Something must be in the hand here. Buttons that are already up are kept, and just their
    // state is worked out again.
    if (!buttons) buttons = DrawnObjectManager::Instance()->GetComponentPop(buttonsName, Hand().Held()->Position());
    if (buttons) buttons->Get<Ui_Component_HaskEditorUI>()->ShowRotateState();
}
void HaskSceneManager::CloseHaskEditorHud() { Return(buttonsName, buttons); }

void Ui_Component_HaskEditorUI::ShowRotateState() {
    const DrawnObject& held = *Hand().Held();
    auto show = [&](const char* button, bool works) {
        Sprite& sprite = *Object().Find(button)->Get<Sprite>();
        // The same buttons serve one piece after another, so the grey of the last one is taken off
        // first.
        sprite.material = nullptr;
        if (!works) UiAtlasUtils::SetSpriteGrey(sprite);
    };
    const bool isSpecial = held.HasCategory(CategoryID::HomeSpecialBuild);
    show("Flip", !held.HasCategory(CategoryID::WallDrawn));
    show("Store", !isSpecial);
    show("Sell", !isSpecial);
    // Placed at once, rather than at the next frame.
    LateFrame();
}

void Ui_Component_HaskEditorUI::LateFrame() {
    const DrawnObject* held = Hand().Held();
    if (!held) return;
    // Above the piece, or else above the bag.
    constexpr float uiToWorld = 1 / 240.0f, bag = 0.33f;
    Object().SetLocalScale({uiToWorld, uiToWorld, 1});
    // Centred on the piece's X, at the upper edge of its bounds. This runs each frame, so the
    // buttons follow a piece that moves.
    Object().SetPosition({held->X(), Globals::GetBoundJustMainObject(*held).max.y, 0});
    InWorldPop::PlaceInView(Object(), held, bag);
}

void Ui_Component_HaskEditorUI::ClickReset() {
    DebugTool::Log("点击取消");
    Hand().PutBack();
}
void Ui_Component_HaskEditorUI::ClickRotate() {
    DebugTool::Log("点击旋转物体");
    Hand().Flip();
}
void Ui_Component_HaskEditorUI::ClickBag() {
    DebugTool::Log("点击背包");
    Hand().Store();
}
void Ui_Component_HaskEditorUI::ClickInfo() {
    if (const DrawnObject* held = Hand().Held()) LotteryItemPanel::OnShow(*held->Definition);
}
void Ui_Component_HaskEditorUI::ClickSale() {
    DebugTool::Log("点击售卖");
    const DrawnObject* held = Hand().Held();
    // Grey is only a look and doesn't stop the click, so the category is checked here again.
    if (held && !held->HasCategory(CategoryID::HomeSpecialBuild)) LotteryItemPanel::OnSell(*held->Definition);
}
void Ui_Component_HaskEditorUI::ClickSure() {
    if (!Hand().Confirm()) return;
    // From now on HomeTownBagPanel::ClickClose asks before it closes.
    if (auto* panel = UIUtil::Get<HomeTownBagPanel>("HomeTownBagPanel")) panel->HaveClickSureBtn = true;
}

// ---- the house ----

DrawnObject* HaskSceneManager::CurHaskHouse() {
    const auto& houses = DrawnObject::ObjectsOf(CategoryID::HaskHouse);
    return houses.empty() ? nullptr : houses.front();
}

void HaskSceneManager::RepleaseCurHaskHouse(const MatchObjectDefinition& house) {
    // Comes before the checks: the held piece goes back even if the house then stays the same.
    Hand().PutBack();
    DrawnObject* old = CurHaskHouse();
    if (!old || old->Definition == &house) return;
    // Read before the replacement, which destroys the old house.
    const bool isFlip = old->m_IsFlip;
    if (auto* made = dynamic_cast<Portable*>(old->DestroyAndReplaceWith(house))) made->SetFlip(isFlip);
    UpdateDrawnDepth();
}

// "Assets\AB\F0011\Prefab\HaskHouse1.prefab" leads into "Level_HaskHouse1".
std::string HaskSceneManager::LevelOf(const std::string& house) {
    // Without a backslash rfind gives npos, and npos + 1 wraps to 0, so the whole string is used.
    // The name ends at the first dot.
    const std::string file = house.substr(house.rfind('\\') + 1);
    return "Level_" + file.substr(0, file.find('.'));
}

void HaskSceneManager::Enter(const DrawnObject& house) {
    // May return without a change of level. Callers can tell by Game::IsChangingScenes afterwards.
    if (!GuideManager::IsCanClickHaskHouse() || Game::IsChangingScenes) return;
    UIUtil::CloseCurrentView();
    const std::string level = LevelOf(house.Definition->PrefabName);
    IABGroup* group = ABGameManager::GetGroupByGameLevelName(level);
    if (!group) return;
    group->Enter();
    Game::Instance()->LoadLevel(level);
}

// ---- who is in front ----

static bool IsBehind(const MetaCell& one, const MetaCell& other) {
    // Zero or more means that one starts at or past the right or upper edge of the other. If the
    // other starts at 2 and is 3 wide, a piece at 5 gives 0 and is behind, one at 4 gives -1 and
    // isn't. Two pieces set diagonally can each be behind the other, which the caller treats as no
    // order.
    const int dx = one.m_xCellIndexLowerLeft - other.m_xCellIndexLowerLeft - other.m_widthInCells,
              dy = one.m_yCellIndexLowerLeft - other.m_yCellIndexLowerLeft - other.m_heightInCells;
    return dx >= 0 || dy >= 0;
}

void HaskSceneManager::UpdateDrawnDepth() {
    struct Standing {
        Portable* piece;
        bool isDone = false;
    };
    std::vector<Standing> all;
    // A piece fills several cells but is taken at its anchor alone, so it's listed once.
    for (Cell* cell : Board::Instance()->AllCells)
        if (auto* piece = dynamic_cast<Portable*>(cell->m_occupant.Get()); piece && piece->m_metaCell.Anchor() == cell)
            all.push_back({piece});

    // Whatever is behind a piece comes before it. Beside each other none is behind.
    float last = std::numeric_limits<float>::max();
    // Goes depth first: all that is behind a piece gets its depth before the piece does. The mark
    // is set before going deeper, so a ring of pieces behind one another still comes to an end.
    auto put = [&](auto& self, Standing& standing) -> void {
        if (std::exchange(standing.isDone, true)) return;
        const MetaCell& cells = standing.piece->m_metaCell;
        for (Standing& other : all)
            if (!other.isDone && IsBehind(other.piece->m_metaCell, cells) && !IsBehind(cells, other.piece->m_metaCell))
                self(self, other);
        // Each depth is the piece's Y, but at least 0.001 below the one given before. With Y 3 and
        // then Y 5 the depths are 3 and 2.999, so the later piece stays in front.
        last = std::min(standing.piece->Y(), last - 0.001f);
        standing.piece->SetDepth(last);
    };
    for (Standing& each : all) put(put, each);
}
