// The hand of who furnishes the decoration island. A piece is on the board, in the bag or in the hand.
//
// What is seen in the hand is a copy. Until the player confirms, the piece itself keeps its cells, or its place in the
// bag: so it can always go back, and each save is sound.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "features/decoration/Portable.h"
#include "game/board/MetaCell.h"
#include "game/core/Singletons.h"

class MarketInputManager : public SingletonMgr<MarketInputManager> {
public:
    bool IsDragMarket = false;  // the bag is open: a tap takes a piece into the hand

    // ---- what it holds ----
    Portable* Held() const { return copy; }  // none when it is empty
    bool IsHeld(const DrawnObject& object) const { return piece && piece == &object; }
    bool IsFromBag(const std::string& prefabName) const;
    const MetaCell& Cells() const { return target; }  // where it would stand
    bool IsCanSetPos() const;                         // it may

    // ---- into the hand; what it held is confirmed first, and where that may not stand, nothing happens ----
    bool Take(Portable& piece);
    bool TakeFromBag(const MatchObjectDefinition& kind, Vec2 place);

    void MoveTo(Vec2 place);
    void Settle();  // glides to its cells
    void Flip();

    // ---- out of it ----
    bool Confirm();  // says so where it may not stand
    void PutBack();
    void Store();
    int Sell();  // for so many coins, which the caller gives

    // Straight out of the bag to a free place in sight.
    bool PutOnBoard(const MatchObjectDefinition& kind);

    // ---- what missions count when the bag closes or the game saves: pieces out of the bag that still stand ----
    int PutDrawnCount() const;
    void AddPutDrawnMission();

    void LeaveScene();
    Event<> OnChange;  // of hand or bag

private:
    struct Spot {
        int x, y;
        bool isFree;
    };
    std::vector<Spot> Spots() const;
    void ShowCells();
    void HideCells();
    void ShowOthers(bool areLined);
    void Hold(Portable& held, const MetaCell& place);
    void Release();
    Portable* TakeOut(const MatchObjectDefinition& kind);

    // Since the bag opened. One that counted and went back into it doesn't count again.
    struct Placed {
        const MatchObjectDefinition* kind;
        Ref<Portable> piece;
        bool isCounted = false;
    };

    Ref<Portable> copy, piece;  // the piece: none when it is out of the bag
    MetaCell target;
    std::vector<Ref<SceneObject>> cells;
    std::vector<Placed> m_PutDrawnList;
};
