// The track of the puzzle: paints that were collected fill it and uncover a picture piece by piece. Its pass can be
// bought; when that is confirmed after the end, the bought side is paid all the same.
#pragma once

#include "features/activities/schedule/MainActivity.h"

class LimitedIslandBuild : public MainActivity {
public:
    LimitedIslandBuild();

    // ---- the picture ----
    int PieceCount() const { return pieceCount; }  // that the player has
    void AddPieceCount(int count);
    // In their order: the place of each.
    const std::vector<int>& PiecePos() const { return piecePos; }
    bool AllUnLocked() const { return infoData && pieceCount >= infoData->pieceCount; }
    // All levels are complete: further paints bring coins.
    bool IsWhole() const { return infoData && track.Completed() == int(track.levels.size()); }
    bool IsPieceUnlocked(int place) const { return unlockPieceMark & MarkOf(place); }  // seen to be uncovered
    void OnPieceUnLocked(int place) { unlockPieceMark |= MarkOf(place); }

    // ---- the pass ----
    std::string Pack() const override { return "Main Island Puzzle"; }
    void PurchaseBegins() override;
    void OnBuyBattlePass();
    void PayLate();  // once its group is here

    std::string Description() const override;
    BattlePassIconBase::Exp IconExp() const override;
    void OpenPanel() override;
    void PanelClosed() override;
    void OnClear() override;

protected:
    void Adopted() override;

private:
    static uint32_t MarkOf(int place) { return 1u << ((place + 31) % 32); }
    void ReportLevel() const;
    SaveData_LimitedBuild Save() const;
    void Restore(const SaveData_LimitedBuild& saved);

    int pieceCount = 0;
    std::vector<int> piecePos;
    uint32_t unlockPieceMark = 0;
    SaveData_LimitedBuild late;  // one that ended while its pass was awaited; its name is empty otherwise
    bool isPaidAhead = false;    // a pass that came when there was nothing it could be for: the next one has it
};
