/*
 * Gives access to the bag of the current level, which holds the content itself. Each change that
 * succeeds is told to OnChange and the HUD.
 */
#include "features/ocean/BagDrawnManager.h"

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/ui/hud/HudButton.h"

static DrawnBag* Bag() { return Game::CurrentLevel() ? &Game::CurrentLevel()->bag : nullptr; }

static void Tell() {
    BagDrawnManager::Instance()->OnChange();
    HudButton::RefreshAll();
}

void BagDrawnManager::SetDrawnToBag(const std::string& prefabName) {
    if (!Bag()) return;
    Bag()->SetDrawnToBag(prefabName);
    Tell();
}
bool BagDrawnManager::TakeFish(const std::string& prefabName) {
    if (!Bag() || !Bag()->GetDrawnFromBag(prefabName)) return false;
    Tell();
    return true;
}
std::vector<SaveData_BagDrawn> BagDrawnManager::Fish() const {
    return Bag() ? Bag()->content : std::vector<SaveData_BagDrawn>();
}

// Counts only names that contain "Fish": two of such a kind and three of another make 2.
int BagDrawnManager::GetBagFishCount() const {
    int count = 0;
    for (const auto& [name, each] : Fish()) count += name.find("Fish") != name.npos ? each : 0;
    return count;
}
// Without a level it is 1 against a count of 0, so the bag doesn't look full.
int BagDrawnManager::BagCapcity() const { return Game::CurrentLevel() ? Game::CurrentLevel()->curBagCapcity : 1; }
