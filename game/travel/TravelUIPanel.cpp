// The map from which the player sails to the islands that are open now.
#include "engine/io/Preferences.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/text/ScriptLocalization.h"
#include "game/travel/ABLoadPop.h"
#include "game/travel/TravelManager.h"
#include "game/ui/panels/SlidingPanel.h"

// Fill builds one row per open island, and a row's button leads to OnClickJump, which either
// enters the level or puts a download prompt in front of it.
class TravelUIPanel : public SlidingPanel {
    DESCRIBED(TravelUIPanel, SlidingPanel)

    void Fill() override {
        TravelManager& travel = *Game::Instance()->TravelManager;
        // Comes before the levels are read below, so that the rows are built from the refreshed
        // schedule.
        travel.CheckRefresh_Server();
        std::vector<const LevelData*> islands;
        // The order here is the order of the rows, home first. A land whose level has no data is
        // left out.
        for (LandType land : {LandType::MainLand, LandType::ActivityLand_Server})
            if (const LevelData* level = LevelDataManager::LevelData[travel.On(land).level]) islands.push_back(level);
        rows->Show(islands, [this](Parts row, const LevelData* level) {
            // With no current level this is false for each row, so all of them offer "Go".
            // Otherwise "Here" and "Go" are exclusive.
            bool isHere = Game::CurrentLevel() && Game::CurrentLevel()->ID == level->LevelID;
            std::string name = level->LevelBanner();
            row.Text("Name", name.empty() ? ScriptLocalization::Get("WorldMap/Home") : name);
            if (!level->travelBgPath.empty()) row.Picture("Picture", level->travelBgPath);
            row.Shown("Here", isHere);
            row.Shown("Go", !isHere);
            // The ID is copied into the handler, which therefore doesn't depend on the level
            // pointer when the click comes later.
            row.OnClick("Go", [this, id = level->LevelID] { OnClickJump(id); });
        });
    }

    // Levels outside the AB groups go straight to loading. The others pass only once their group
    // is COMPLETE; until then the method ends at the prompt, with the panel still open and nothing
    // recorded.
    void OnClickJump(const std::string& id) {
        if (ABGameManager::IsABLevel(id)) {
            IABGroup* group = ABGameManager::GetGroupByGameLevelName(id);
            if (group) group->Enter();
            // The state is read after Enter, so a group that becomes complete during that call
            // needs no prompt. An AB level without a group also gets the prompt.
            if (!group || group->State != ABLoadingState::COMPLETE) {
                auto download = std::make_shared<ABLoadDefinition>(false, ABLoadType::ServerActivity);
                // Confirming runs the same check again with the same ID instead of loading
                // directly, so an incomplete group leads back to the prompt.
                download->ConfirmCallback = {this, [this, id] { OnClickJump(id); }};
                download->SetShowOrder(false);
                return PopupManager::Show(download, PopupAdditionMode::STACK);
            }
        }
        Preferences::SetInt("HaveEnterLevel_" + id, 1);
        OnClickClose();
        Game::Instance()->LoadLevel(id);
    }
};
DESCRIBE(TravelUIPanel)
