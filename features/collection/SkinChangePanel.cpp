/*
 * Turns the record of an owner's looks into choices for a Chooser, both in a sliding panel and on
 * the weather page. A choice goes to SkinManager, which puts the look on; then the caller's
 * call-back runs, with which the panel refreshes itself.
 */
#include "features/collection/SkinChangePanel.h"

#include "features/collection/Chooser.h"
#include "features/collection/SkinManager.h"
#include "game/core/Game.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(SkinChangePanel)
DESCRIBE(WeatherTabMenu)

void SkinChangePanel::ShowLooks(Chooser& chooser, const std::string& owner, std::function<void()> chosen) {
    SkinManager& skins = *SkinManager::Instance();
    const SkinData* record = skins.GetDrawnSkinData(owner);
    if (!record) DebugTool::Log("SkinData 数据为空");
    std::vector<Choice> choices;
    // Without a record the list is empty, and the chooser shows no choices.
    for (int id : record ? record->AllSkinIDList : std::vector<int>{}) {
        const SkinDefinitionData* skin = skins.GetSkinDefinition(id);
        if (!skin) {
            DebugTool::Log("获取皮肤ID:{0}为空", id);
            continue;
        }
        // The last value needs both: the look is unlocked, and its owner is there. An unlocked
        // look of a character still asleep gets false.
        choices.push_back({id, skin->Picture(), skin->Name(), skins.HasDrawnSkin(id) && skins.CanPreviewSkin(id)});
    }
    chooser.onlyShows = !Game::InAHomeArea();
    chooser.Show(
        std::move(choices), skins.GetCurDrwanSkinID(owner),
        [chosen](const Choice& choice) {
            SkinManager::Instance()->WearSkin(choice.id);
            if (chosen) chosen();
        },
        [](const Choice& choice) {
            // The definition is there, as ids without one were left out of the choices above.
            const std::string& by = SkinManager::Instance()->GetSkinDefinition(choice.id)->AwardedBy;
            if (const MatchObjectDefinition* character = MatchObjectDefinition::Find(by))
                TipsManager::ShowTip(ScriptLocalization::Format("Looks/BroughtBy", character->ChainName()));
        });
}

// ---- the panel ----

void SkinChangePanel::Open(const std::string& owner, bool hideAll) {
    auto* panel = UIUtil::Get<SkinChangePanel>("SkinChangePanel");
    // Checked before the HUD is hidden: an owner without a record opens nothing, so no closing
    // would bring the HUD back.
    if (!panel || !SkinManager::Instance()->GetDrawnSkinData(owner)) return;
    panel->owner = owner;
    panel->isHideAll = hideAll;
    if (hideAll) Hud::Instance()->HideAllByTween();
    UIUtil::OpenView(panel);
}

void SkinChangePanel::Fill() {
    ShowLooks(*dialog->GetInChildren<Chooser>(), owner, [this] { Refresh(); });
    if (const SkinDefinitionData* worn = SkinManager::Instance()->GetSkinDefinition(owner))
        Parts(*dialog).Text("Title", worn->Name());
}
void SkinChangePanel::Closed() {
    // Resets the flag, so the HUD is brought back once, and just when this panel hid it.
    if (std::exchange(isHideAll, false) && Hud::Instance()) Hud::Instance()->ShowAllByTween();
}

// ---- the weather ----

void WeatherTabMenu::Enabled() {
    SkinChangePanel::ShowLooks(*Object().GetInChildren<Chooser>(),
                               std::string("Level_Home") + SkinManager::LEVELWEATHERNAME);
}
