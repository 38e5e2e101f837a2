// The map from which the player sails to the islands that are open now.
#include "engine/ui/Sprite.h"
#include "features/travel/TravelUtils.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/TravelManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/panels/SlidingPanel.h"
#include "game/ui/widgets/CountdownLabel.h"
#include "game/ui/widgets/UiAtlasUtils.h"

class TravelUIPanel : public SlidingPanel {
    DESCRIBED(TravelUIPanel, SlidingPanel)

    void Fill() override {
        TravelManager& travel = *Game::Instance()->TravelManager;
        travel.CheckRefresh_Server();
        std::vector<const LevelData*> islands;
        for (LandType land : {LandType::MainLand, LandType::ActivityLand_Server})
            if (const LevelData* level = LevelDataManager::LevelData[travel.On(land).level]) islands.push_back(level);
        std::optional<TravelUtils::Preview> next = TravelUtils::GetPreviewActivity();
        if (const LevelData* level = next ? LevelDataManager::LevelData[next->level] : nullptr)
            islands.push_back(level);
        constexpr int two = 1230, three = 1790, height = 970;
        dialog->Get<Widget>()->SetSize(islands.size() > 2 ? three : two, height);
        rows->Show(islands, [&](Parts row, const LevelData* level) {
            ShowIsland(row, *level);
            bool isToCome = next && level->LevelID == next->level;
            row.Shown("Opens", isToCome);
            if (!isToCome) return;
            row.Shown("Go", false);
            row.Get<CountdownLabel>("Opens").Count(
                [opens = next->opens] { return (opens - TvDate::Now()).TotalSeconds(); },
                {this, [this] { Refresh(); }});
        });
        bool isNew = !TravelUtils::HaveEntered(travel.On(LandType::ActivityLand_Server).level);
        if (isNew)
            BouncingArrow::Enable(HelpArrowTypeID::TravelItem_Server_Arrow);
        else
            BouncingArrow::Disable(HelpArrowTypeID::TravelItem_Server_Arrow);
    }

    void ShowIsland(Parts row, const LevelData& level) {
        const std::string& id = level.LevelID;
        bool isHere = Game::CurrentLevel() && Game::CurrentLevel()->ID == id;
        std::string name = level.LevelBanner();
        row.Text("Name", name.empty() ? ScriptLocalization::Get("WorldMap/Home") : name);
        if (!level.travelBgPath.empty()) row.Picture("Picture", level.travelBgPath);
        row.Shown("Here", isHere);
        row.Shown("Go", !isHere);
        row.OnClick("Go", [this, id] { OnClickJump(id); });

        LandType land = Game::Instance()->TravelManager->LandOf(id);
        row.Shown("RedMark", !isHere && TravelUtils::HaveRed(land));
        row.Shown("HelpArrow", land == LandType::ActivityLand_Server);
        // What is owed to the island; the first things say enough.
        const SaveData_BringHome* owed = isHere ? nullptr : LootOrbManager::GetLootorb(id);
        std::vector<std::string> things = owed ? owed->m_DrawnObjectName : std::vector<std::string>();
        constexpr size_t shown = 4;
        things.resize(std::min(things.size(), shown));
        row.Get<Rows>("Waiting").Show(things, [](Parts thing, const std::string& kind) {
            UiAtlasUtils::SetCreateItemSprite(thing.Get<Sprite>("Icon"), MatchObjectDefinition::Find(kind));
        });
    }

    void OnClickJump(const std::string& id) {
        if (ABGameManager::IsABLevel(id) && ResourcesVersionDealManager::IsNeedUpdateClient()) {
            auto tip = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Mall_download"));
            tip->SetShowOrder(false);
            return PopupManager::Show(tip, PopupAdditionMode::STACK);
        }
        if (!TravelUtils::IsReady(id, {this, [this, id] { OnClickJump(id); }})) return;
        OnClickClose();
        TravelUtils::Travel(id);
    }
};
DESCRIBE(TravelUIPanel)
