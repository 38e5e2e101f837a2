// After a won level the player chooses what to take home: gifts of the level, and things that lie on its board. What is
// chosen is paid and owed to the home at once, what is free from the start, so nothing is lost however the game ends.
// The menu comes again after a restart.
#pragma once

#include <vector>

#include "game/save/records/SaveFields.h"
#include "game/ui/dialogs/ModalDialog.h"

class Level;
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

    std::string KindName() const;
    void SetKind(const std::string& name);
    static const SaveFields<BringHomeOffer> fields;
};

// What the level that was just won has drawn, until the player leaves it.
struct SaveData_TakeHome {
    std::string levelID;
    std::vector<BringHomeOffer> offers;
    static const SaveFields<SaveData_TakeHome> fields;
};

class BringHomeMenu : public ModalDialog {
    DESCRIBED(BringHomeMenu, ModalDialog)
public:
    // Opens it, or lets the level end when it has nothing to offer.
    static void Trigger();
    static inline SaveData_TakeHome drawn;  // saved with the player, as what is owed
    // The gifts that a level has drawn for so many places, then forced and other things of its board.
    static std::vector<BringHomeOffer> Offers(const LevelData& level, int allowed);
    void OnClickSure() override;
    void OnClickClose() override { OnClickSure(); }

protected:
    void Fill() override;

private:
    static void Draw(Level& level);
    void FlyToRoom(SceneObject& picture);
    void Refresh();
};
