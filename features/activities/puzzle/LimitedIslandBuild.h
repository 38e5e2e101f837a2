// The track of the puzzle: paints that were collected fill it and uncover a picture piece by piece.
#pragma once

#include "features/activities/schedule/PassActivity.h"

class LimitedIslandBuild : public PassActivity {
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

    std::string Pack() const override { return "Main Island Puzzle"; }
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
};
