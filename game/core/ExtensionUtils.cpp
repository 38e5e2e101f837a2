/*
 * Turns seconds into countdown texts, prices a wait, cleans up texts and names, and places, swells
 * and sizes scene objects and sprites. The functions keep nothing between calls except the unit
 * words, which are fetched on first use and shared by the texts that carry units. ClearTimeStr has
 * to run when the language changes, or those texts go on showing the old words.
 */
#include "game/core/ExtensionUtils.h"

#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Sprite.h"
#include "game/core/time/Timer.h"
#include "game/devtools/CheatManager.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/LanguageManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/UiAtlasUtils.h"

// ---- waiting times ----

std::string ExtensionUtils::ParseTimer(int seconds) {
    // A wait that is already over shows as "00:00" rather than with minus signs.
    seconds = std::max(seconds, 0);
    if (seconds < 3600) return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

// From a day up, minutes and seconds are dropped; below that, zero parts stay, so 3605 seconds
// give "1h0m5s". Under a minute the seconds are shown even with `isIgnoreSeconds`, since nothing
// else would be left, and they are not padded.
std::string ExtensionUtils::ParseTimerByUnit(int seconds, bool isIgnoreSeconds, bool keep2Num) {
    auto part = [&](int number, const std::string& unit) {
        return (keep2Num && number < 10 ? "0" : "") + std::to_string(number) + unit;
    };
    if (seconds < 60) return std::to_string(seconds) + SecondsStr();
    if (seconds >= 86400) return part(seconds / 86400, DayStr()) + part(seconds / 3600 % 24, HourStr());
    std::string text = seconds >= 3600 ? part(seconds / 3600, HourStr()) : "";
    text += part(seconds / 60 % 60, MinutesStr());
    return isIgnoreSeconds ? text : text + part(seconds % 60, SecondsStr());
}

std::string ExtensionUtils::GetDisplayString(double seconds, bool addLeadingZeros, int numberOfSignificantSections) {
    if (numberOfSignificantSections < 1 || numberOfSignificantSections > 3)
        Log::Error("Timer.GetDisplayString() only handles 1-3 significant sections. You are asking for: {}",
                   numberOfSignificantSections);
    return CountdownText(int(seconds), addLeadingZeros, numberOfSignificantSections,
                         {HourStr(), MinutesStr(), SecondsStr()}, "");
}

static std::string units[4];
static const std::string& Unit(int which, std::string_view term) {
    // An empty slot means not fetched yet. Callers get a reference to the slot itself, so
    // ClearTimeStr empties what they hold too; copy the word to keep it.
    if (units[which].empty()) units[which] = ScriptLocalization::Get(term);
    return units[which];
}
const std::string& ExtensionUtils::DayStr() { return Unit(0, "Script/Time_Abbreviation_Days"); }
const std::string& ExtensionUtils::HourStr() { return Unit(1, "Script/Time_Abbreviation_Hours"); }
const std::string& ExtensionUtils::MinutesStr() { return Unit(2, "Script/Time_Abbreviation_Minutes"); }
const std::string& ExtensionUtils::SecondsStr() { return Unit(3, "Script/Time_Abbreviation_Seconds"); }
void ExtensionUtils::ClearTimeStr() {
    for (std::string& unit : units) unit.clear();
}

int ExtensionUtils::GetCostByTime(int seconds) {
    // One per full minute up to ten minutes, at least 1 even for zero seconds, then one more per
    // full two minutes. Both halves meet at 10: 600 gives 10, 720 gives 11, 3600 gives 35.
    return seconds <= 600 ? std::max(1, seconds / 60) : (seconds - 600) / 120 + 10;
}

// ---- texts ----

std::vector<int> ExtensionUtils::ParseToList(std::string_view text, char separator) {
    std::vector<int> numbers;
    // Parts that are skipped leave no gap, so later numbers move forward: "1,x,3" gives 1 and 3,
    // and an index need not match the position in the text.
    for (const std::string& part : Text::Split(text, {&separator, 1}))
        if (std::optional<int> number = Numbers::ParseInt(part)) numbers.push_back(*number);
    return numbers;
}

std::string ExtensionUtils::ToABLevelID(int levelID) { return fmt::format("{:03}", levelID); }

std::string ExtensionUtils::NameFormat(const std::string& name) {
    size_t mark = name.find("(Clone)");
    // Everything from the first mark on is cut. A name that starts with the mark is kept whole, as
    // nothing would remain of it.
    return mark == name.npos || mark == 0 ? name : name.substr(0, mark);
}

// ---- scene objects ----

void ExtensionUtils::SetParentNormal(SceneObject& object, SceneObject& parent) {
    object.SetParent(&parent, false);
    // Reset after the parent is set, because these values are relative to it.
    object.SetLocalPosition({});
    object.SetLocalAngles({});
    object.SetLocalScale(1);
    object.layer = parent.layer;
}

void ExtensionUtils::SetLocalX(SceneObject& object, float x) {
    Vec3 place = object.LocalPosition();
    object.SetLocalPosition({x, place.y, place.z});
}

void ExtensionUtils::SetLocalY(SceneObject& object, float y) {
    Vec3 place = object.LocalPosition();
    object.SetLocalPosition({place.x, y, place.z});
}

void ExtensionUtils::AddLocalZ(SceneObject& object, float z) {
    object.SetLocalPosition(object.LocalPosition() + Vec3(0, 0, z));
}

void ExtensionUtils::DoScaleBack(SceneObject& object, float scale, float backScale, float time) {
    // A swell still running would pull at the scale along with the new one. The way back waits for
    // the first half: with a time of 0.4 it starts at 0.2.
    Tweens::Stop(object);
    Tweens::ScaleTo(object, scale, time / 2);
    Tweens::ScaleTo(object, backScale, time / 2).Delay(time / 2);
}

// ---- pictures ----

void ExtensionUtils::SetSprite(Sprite& sprite, const std::string& objectName) {
    UiAtlasUtils::SetCreateItemSprite(sprite, MatchObjectDefinition::Find(objectName));
}

void ExtensionUtils::SetSpriteByType(Sprite& sprite, float maxSize, SpriteSizeType type) {
    int size = int(maxSize);
    // Clears the size set earlier, so that the sides compared next are not those of the last call.
    sprite.SetSize(0, 0);
    bool byWidth = type == SpriteSizeType::WidthAndHeight ? sprite.Width() > sprite.Height()
                                                          : type == SpriteSizeType::BasedOnWidth;
    // Only one side is given; the zero leaves the other to the picture's proportions. A 200 by 100
    // picture with a `maxSize` of 50 goes by width and becomes 50 by 25; a square one goes by
    // height.
    sprite.SetSize(byWidth ? size : 0, byWidth ? 0 : size);
    sprite.Object().SetLocalScale(1);
}

// ---- player ----

std::string ExtensionUtils::GetIngredientName(IngredientType type) {
    // Relies on the ingredients lying between these two in the enum; one added outside them would
    // get an empty name.
    return type >= IngredientType::牛奶 && type <= IngredientType::蘑菇 ? ChainNameManager::GetIngredientChainName(type) : "";
}

bool ExtensionUtils::IsCNLanguage() {
    std::string code = LanguageManager::CurrentLangaugeCode();
    return code == "zh-CN" || code == "zh-TW";
}
bool ExtensionUtils::IsIosPlatform() { return CheatManager::testPlatform == CheatManager::Platform::IPhonePlayer; }
bool ExtensionUtils::IsRussiaLanguage() { return LanguageManager::CurrentLangaugeCode() == "rus"; }
