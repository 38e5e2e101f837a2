/*
 * Trades an order's things for new ones in one call. Room is checked before the order takes
 * anything, so a refusal leaves the board as it was.
 */
#include "features/orders/Exchange.h"

#include "features/orders/Guest.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/objects/DrawnObject.h"

bool Exchange::HasRoom() const {
    // Each piece needs its own cell, so counts of 2 and 3 ask for 5.
    int cells = 0;
    for (const Reward& each : things) cells += each.count;
    return Board::Instance()->BoardFreeCount() >= cells;
}

bool Exchange::Make(const DrawnObject& guest, Vec2 place) {
    if (!HasRoom() || !order.Take(*guest.m_root)) return false;
    for (const Reward& each : things)
        for (int i = 0; i < each.count; ++i)
            if (DrawnObject* made = DrawnObject::CreateAtPointBySameName(each.object, place, {.allowFlyPlane = false}))
                made->MainInitialization();
    AudioManager::Instance()->PlayByClipName("SFX_MissionComplete");
    Guest::LookAgain();
    return true;
}
