// What the player does on the board to get on with a guide: one merge or several, a drag, a tap. Meanwhile the board is
// dark but for what it needs, a finger shows the way, and only that way is open.
#pragma once

#include <memory>
#include <vector>

#include "features/guides/GuideTables.h"

class GuideOperation {
public:
    // None for what isn't done on the board.
    static std::shared_ptr<GuideOperation> Of(const GuideData& guide);
    virtual ~GuideOperation() = default;

    virtual void Begin() = 0;
    // Whether it can still be done: things may have gone, or never been there.
    virtual bool IsPossible() const = 0;
    virtual void End() = 0;
    virtual void EachSecond() {}
    // The player can't move the camera meanwhile: it goes there when something else has taken it away.
    void KeepInView() const;

    // ---- what it allows; the board asks ----
    std::vector<GuideCell> pickUp, dropOn, tap;
};

// The merges of a chain follow each other.
class GuideMerge : public GuideOperation {
public:
    explicit GuideMerge(const GuideData& guide);
    void Begin() override;
    bool IsPossible() const override;
    void End() override;
    // What a merge has made. Whether that was the last step.
    bool Take(const std::string& made);

    const GuideMergeOperationData* step;

private:
    void Show(bool isNextTriggle);
};

// The dark over the board, and what points at it. They belong to the scene.
namespace GuideStage {
void ShowGameMask();
void CloseGameMask();                       // and the finger and the arrow with it
void Create(const GuideCreatData* things);  // what a guide lays down
void HideWindDrawn();                       // what drifts by on the wind, and orbs
void ShowWindDrawn();
}  // namespace GuideStage
