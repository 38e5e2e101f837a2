// After a won level the player chooses what to take home: gifts of the level, and things that lie on its board. What is
// chosen is paid and owed to the home at once, so nothing is lost however the game ends.
#pragma once

#include <vector>

#include "game/ui/dialogs/ModalDialog.h"

class LevelData;
class Parts;

struct BringHomeOffer {
    const MatchObjectDefinition* kind = nullptr;
    bool isFree = false;
    int count = 1;
    bool isChosen = false;
    bool isCollected = false;  // a chest that has its slot already

    int Cost() const;  // in gems
    // False, with nothing changed, when the player can't pay.
    bool Choose();
    void Unchoose();
};

class BringHomeMenu : public ModalDialog {
    DESCRIBED(BringHomeMenu, ModalDialog)
public:
    // Opens it, or lets the level end when it has nothing to offer.
    static void Trigger();
    // The gifts that a level has drawn for so many places, then forced and other things of its board.
    static std::vector<BringHomeOffer> Offers(const LevelData& level, int allowed);
    void OnClickSure() override;
    void OnClickClose() override { OnClickSure(); }

protected:
    void Fill() override;

private:
    void Refresh();
    std::vector<BringHomeOffer>* offers = nullptr;  // of the definition
};
