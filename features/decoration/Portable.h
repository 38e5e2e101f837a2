// A piece of furniture. Flipped it is mirrored, and its width and height change places.
//
// Who moves one has a copy of it in the hand (MarketInputManager.h): the piece itself keeps its cells until he
// confirms.
#pragma once

#include <optional>

#include "game/objects/DrawnObject.h"

class Portable : public DrawnObject {
    DESCRIBED(Portable, DrawnObject)
public:
    // A copy that is no part of the board, in front of all that is.
    static Portable* CreateCopy(const MatchObjectDefinition& kind);

    void SetFlip(bool isFlip);
    void SetDepth(float z);  // for good, whatever its place says

    // The line around its cells, while another one is moved.
    void AddDrawnBoundLine();
    void RemoveDrawnBoundLine();

    void MainInitialization() override;
    void Select() override;
    void Deselect() override;
    void Tapped() override;
    void DoubleTapped() override;

protected:
    void EachFrame() override;
    void LateFrame() override;

private:
    std::optional<float> depth;
    Ref<SceneObject> m_BoundLine;
};
