/*
 * Sends a pooled balloon to a random living cell to deliver one object. Send fills the balloon and
 * moves the camera; the rest follows from the animations, where the end of "appear" releases the
 * object and the end of "disappear" gives the balloon back. The HUD is hidden from Init until
 * EndAniCompleteCall, so both animations must finish for it to return.
 */
#include "game/objects/parts/CreatDrawnBallMono.h"

#include "engine/animation/Figure.h"
#include "engine/render/SpriteRenderer.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Cell.h"
#include "game/objects/DrawnObject.h"
#include "game/ui/hud/Hud.h"

DESCRIBE(CreatDrawnBallMono, m_Ball, m_CreatDrawnSpr)

static constexpr const char* pool = "CreatDrawnBalloon";

CreatDrawnBallMono* CreatDrawnBallMono::Send(const std::string& creatDrawnPrefabName, std::function<void()> landed) {
    auto* balloon = PrefabDB::GetPrefabFromPool<CreatDrawnBallMono>(pool);
    // Without a balloon nothing is delivered and `landed` never runs, so a caller that waits for
    // it must look at the result.
    if (!balloon) return nullptr;
    balloon->landed = std::move(landed);
    balloon->Object().SetActive(true);
    balloon->Init(creatDrawnPrefabName);
    // Read after Init, which moves the balloon to its cell.
    Vec3 place = balloon->Object().Position();
    CameraManager::Instance()->SwoopTo(place.x, place.y);
    return balloon;
}

void CreatDrawnBallMono::Init(const std::string& creatDrawnPrefabName) {
    if (Ref<Hud> hud = Hud::Instance()) hud->HideAllByTween();
    if (Cell* cell = Board::Instance()->GetRandomLivingCell(true)) Object().SetPosition(Vec3(cell->Center()));
    prefabName = creatDrawnPrefabName;
    const SpriteRenderer* shown = PrefabDB::GetSpriteRendererFromPrefab(prefabName);
    // Set both ways, because a balloon from the pool may still carry the state of its last trip.
    m_CreatDrawnSpr->Object().SetActive(shown);
    if (shown) m_CreatDrawnSpr->picture = shown->picture;
    m_Ball->Play("appear", false, {this, [this] { StartAniCompleteCall(); }});
}

void CreatDrawnBallMono::StartAniCompleteCall() {
    m_CreatDrawnSpr->Object().SetActive(false);
    DrawnObject::CreateAtPointAndSwoopToFreeCell(prefabName, Object().Position().Flat());
    // Emptied before the call, so it runs once and the pooled balloon keeps nothing of its caller.
    if (landed) std::exchange(landed, {})();
    m_Ball->Play("disappear", false, {this, [this] { EndAniCompleteCall(); }});
}

void CreatDrawnBallMono::EndAniCompleteCall() {
    if (Ref<Hud> hud = Hud::Instance()) hud->ShowAllByTween();
    PrefabDB::ReturnPrefabPool(pool, Object());
}
