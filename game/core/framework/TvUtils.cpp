/*
 * Serves the app with a frame counter, version comparison, the store's page, names for new players
 * and the dialog for credited gems. Versions are turned into four numbers each, so that comparing
 * them is comparing arrays. The frame rate is empty until CreateFPSCounter has run.
 */
#include "game/core/framework/TvUtils.h"

#include "engine/host/Random.h"
#include "engine/host/System.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/text/Unicode.h"
#include "game/core/DebugTool.h"
#include "game/core/Globals.h"
#include "game/core/framework/TvServices.h"
#include "game/devtools/FPSCounterMB.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/hud/HudButton.h"

static Ref<FPSCounterMB> counter;

void TvUtils::CreateFPSCounter() { counter = SceneObject::Create("_tov_fps_counter").Add<FPSCounterMB>(); }
std::string TvUtils::GetFramesPerSecond() { return counter ? counter->FramePerSecond : ""; }

static std::array<int, 4> ReadVersion(std::string_view text) {
    std::vector<std::string> parts = Text::Split(text.empty() ? AppSettings::version : text, ".");
    // The app's own has one number only.
    if (parts.size() > 4 || (parts.size() < 2 && !text.empty()))
        throw std::invalid_argument("no version: " + std::string(text));
    // -1 fills the places that are not given, which puts "1.2" {1,2,-1,-1} below "1.2.0"
    // {1,2,0,-1}.
    std::array<int, 4> version{-1, -1, -1, -1};
    for (size_t i = 0; i < parts.size(); ++i) {
        version[i] = Numbers::ParseInt(parts[i]).value_or(-1);
        // Negative numbers are refused as well, since -1 has to keep its meaning of a missing
        // place.
        if (version[i] < 0) throw std::invalid_argument("no version: " + std::string(text));
    }
    return version;
}

int TvUtils::CompareAppVersions(std::string_view versionNumberA, std::string_view versionNumberB) {
    std::array<int, 4> a = ReadVersion(versionNumberA), b = ReadVersion(versionNumberB);
    // Arrays compare from the first number on, as numbers and not as text: "1.10" is newer than
    // "1.9".
    return a < b ? -1 : a > b ? 1 : 0;
}

void TvUtils::OpenKessaryStorePage() {
    DebugTool::Log("Opening app store page.");
    System::OpenUrl(fmt::format("market://details?id={}", AppSettings::bundleIdentifier));
}

std::string TvUtils::GenerateRandomPlayerName() {
    constexpr int lastName = 277;
    std::string name = ScriptLocalization::Get(fmt::format("DragonName/Name_{}", Globals::RandomInt(0, lastName)));
    std::erase(name, '"');
    // Two draws make the high and the low 16 bits: 0x12 and 0xab give "001200ab".
    name += fmt::format("{:08x}", uint32_t(Random::Range(0, 1 << 16)) << 16 | uint32_t(Random::Range(0, 1 << 16)));
    // The digits take 8 of the 20 places, so a dragon's name longer than 12 pushes the last of
    // them out.
    return Unicode::Part(name, 0, 20);
}

void TvUtils::ShowGemsAwardedPopup(int gemAmount, int, int, bool is30DayOffer) {
    using ScriptLocalization::Format;
    // Runs when the dialog closes, long after this call, so the flag is captured by copy. Without
    // the button on the HUD nothing more happens.
    auto closed = [is30DayOffer] {
        SceneObject* daily = is30DayOffer ? HudButton::Find("DailyPassHudButton") : nullptr;
        if (daily) daily->Get<HudButton>()->OnClick();
    };
    const char* body = is30DayOffer ? "Script/GemCredit_Friends_Body" : "Script/GemCredit_Body";
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::Simple1Button(Format("Script/GemCredit_Header", gemAmount),
                                                     Format(body, gemAmount), "", true, Callback<>(closed)),
        PopupAdditionMode::STACK);
}
