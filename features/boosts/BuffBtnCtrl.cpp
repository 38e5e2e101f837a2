// The boosts that run, as buttons of the HUD with the time that is left. A tap tells what they do.
#include "engine/ui/Label.h"
#include "features/boosts/BuffManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/HudButton.h"

using Enums::BuffType;

// Only one shows, as they would lie on each other.
static void ToggleTip(const char* button, BuffType kind) {
    static Ref<SceneObject> last;
    SceneObject* tip = Ref(HudButton::Find(button))->Find("Tip");
    const bool opens = !tip->IsActive();
    if (last) last->SetActive(false);
    tip->SetActive(opens);
    last = tip;
    tip->Find("Text")->Get<Label>()->SetText(
        ScriptLocalization::Get(BuffManager::GetBuffDefinitionData(kind).BuffDesKey));
}

static std::string TimeLeft(const BuffData& boost) {
    const int left = boost.SecondsLeft();
    return left < 24 * 3600 ? ExtensionUtils::ParseTimer(left) : ExtensionUtils::ParseTimerByUnit(left, true);
}

static bool Join(const char* button, BuffType kind) {
    auto running = [kind] { return BuffManager::Instance()->GetBuffData(kind); };
    return HudButton::Shows(button, [running] { return running() != nullptr; }) &&
           HudButton::Badge(button, [running] { return TimeLeft(*running()); }) &&
           HudButton::Taps(button, [button, kind] { ToggleTip(button, kind); });
}

static const bool joined[]{
    Join("buffEnergyFly", BuffType::ExtraEnergyFly),
    Join("buffExtraFloat", BuffType::AddMainFloatingCountByHomeBuild),
    Join("buffEnergyRecover", BuffType::ReduceMainEnergyRecoverTime),
    Join("buffEnergyMax", BuffType::AddMainMaxEnergyCount),
};
