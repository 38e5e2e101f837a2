// The whole game without a window, from its loading scene on.
#pragma once

#include "engine/host/Frame.h"
#include "engine/resources/Templates.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "features/missions/Missions.h"
#include "features/shops/coin/ShopGoods.h"
#include "game/assets/ABMgr.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Level.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/Game.h"
#include "game/core/InitPop.h"
#include "game/core/Singletons.h"
#include "game/core/framework/TvServices.h"
#include "game/devtools/CheatManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/LanguageManager.h"
#include "game/text/Localization.h"
#include "game/text/ScriptLocalization.h"
#include "tests/game/save/Saving.h"

class GameTest : public Saving {
protected:
    GameTest() {
        Date::SetNow(Date(2024, 1, 5, 12, 0, 0));  // Lantern Bay is open
        Resources::AddFolder(Resources::BuiltInFolder());
        ABMgr::Reset();  // other tests may have asked for its list before the groups were there
        Game::GameState = Enums::GameStateID::GameLoad;
        Game::IsShuttingDown = false;
        Missions::comeWithoutGuides = false;
        CheatManager::JumpGuide = true;  // tests of guides switch it off
        Scene::Load("Scene__GameLoader");
    }
    ~GameTest() override {
        DebugTool::OpenDebug = false;
        Game::IsShuttingDown = true;  // an open panel gives nothing more
        Scene::Reset();               // while what its objects use is still there
        Game::IsShuttingDown = false;
        TvServices::Reset();
        DrawnObject::SceneChangeCleanup();
        PrefabDB::ClearPoolList();
        for (ShopGoods::List* goods :
             {&ShopGoods::shopSpecialDatas, &ShopGoods::shopHouseDatas, &ShopGoods::shopIngredientDatas})
            goods->clear();
        MatchObjectDefinition::Clear();
        Component_FilledWithDeath::Clear();
        Managers::Forget();
        Localization::Reset();
        Templates::Clear();
        Resources::Clear();
    }

    static bool Until(const std::function<bool()>& test, int frames = 600) {
        for (; frames > 0 && !test(); --frames) {
            Worker::EndAll();
            Clock::Drive(1.0 / 60);
            Frame::Run(1.0f / 60);
        }
        return test();
    }
    // From now on mistakes in tables are errors too.
    static void HearMistakes() {
        LanguageManager::Initialize();
        CheatManager::Instance()->IsOpenDebug = true;
        CheatManager::Instance()->SetDebugTool();
    }
    static bool UntilInLevel() {
        return Until([] { return Game::GameState == Enums::GameStateID::InLevel; });
    }
    static bool UntilToldOf(const std::string& what) {
        return Until([&] {
            SceneObject* tip = InitPop::IsOpen() ? Scene::Find("UIRoot/InitPop/Box/Tip") : nullptr;
            return tip && tip->Get<Label>()->Text() == ScriptLocalization::Get(what);
        });
    }
    static void Press(const char* button) {
        Scene::Find("UIRoot/InitPop/Box/Buttons/" + std::string(button))->Get<Button>()->Click();
    }
};
