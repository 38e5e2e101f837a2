// The buttons of the decoration island, as far as their templates can't say it.
#include "game/assets/ABGameManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"

static const bool joined[]{
    HudButton::Marks("lotteryBtn",
                     [] {
                         UNBUILT("free draws of the lottery");
                         return false;
                     }),
    HudButton::Taps("haskBagBtn",
                    [] {
                        Hud::Instance()->HideAllByTween();
                        UIUtil::OpenView(UIUtil::GetNormalUIPanel("HomeTownBagPanel"));
                        UNBUILT("the editor of the decoration island");
                    }),
    HudButton::Shows("haskSwitchBtn", [] { return Hud::Instance()->IsHaskHouse(); }),
    HudButton::Taps("haskSwitchBtn",
                    [] {
                        if (IABGroup* group = ABGameManager::GetGroupByGameLevelName(ConstUtils::Level_Hask)) {
                            group->Enter();
                            Game::Instance()->LoadLevel(ConstUtils::Level_Hask);
                        }
                        UIUtil::CloseCurrentView();
                    }),
};
