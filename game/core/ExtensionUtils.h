// Small tools that screens and features share: countdown texts, the price of a wait, placing and sizing.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/host/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Date.h"

class Sprite;
enum class IngredientType : int;

ENUMERATION(SpriteSizeType, WidthAndHeight, BasedOnWidth, BasedOnHeight)

class ExtensionUtils {
public:
    // ---- waiting times, in whole seconds; fractions are cut off ----

    static std::string ParseTimer(int seconds);  // "05:09", "100:00:00"
    static std::string ParseTimer(double seconds) { return ParseTimer(int(seconds)); }
    static std::string ParseTimer(TimeSpan span) { return ParseTimer(span.TotalSeconds()); }
    // "1d1h", "1h2m5s", "2m5s"; `keep2Num` pads the numbers to two digits.
    static std::string ParseTimerByUnit(int seconds, bool isIgnoreSeconds = false, bool keep2Num = false);
    static std::string ParseTimerByUnit(double seconds, bool isIgnoreSeconds = false, bool keep2Num = false) {
        return ParseTimerByUnit(int(seconds), isIgnoreSeconds, keep2Num);
    }
    static std::string ParseTimerByUnit(TimeSpan span, bool isIgnoreSeconds = false, bool keep2Num = false) {
        return ParseTimerByUnit(span.TotalSeconds(), isIgnoreSeconds, keep2Num);
    }
    // "1h2m5s", or fewer sections, the last one rounded up.
    static std::string GetDisplayString(double seconds, bool addLeadingZeros, int numberOfSignificantSections);
    // The units in the player's language, kept until the language changes.
    static const std::string& DayStr();
    static const std::string& HourStr();
    static const std::string& MinutesStr();
    static const std::string& SecondsStr();
    static void ClearTimeStr();
    // What skipping a wait costs in premium currency.
    static int GetCostByTime(int seconds);
    static Date ConvertFromTimestamp(int64_t unixSeconds) { return Date::FromUnixSeconds(unixSeconds).ToLocal(); }

    // ---- texts, numbers, lists ----

    static std::vector<int> ParseToList(std::string_view text, char separator);  // what is no number is left out
    static int IntLerp(float a, float b, float t) { return int(a + (b - a) * std::clamp(t, 0.0f, 1.0f)); }
    static std::string ToABLevelID(int levelID);             // at least three digits
    static std::string NameFormat(const std::string& name);  // without the "(Clone)" of copies
    static std::string ToGPPath(std::string_view path) { return std::string("GP/").append(path); }

    // By the engine's chance, not by that of the rules.
    template <class T>
    static void Shuffle(std::vector<T>& list) {
        for (int left = int(list.size()); left > 1; --left) std::swap(list[Random::Range(0, left)], list[left - 1]);
    }
    static std::vector<int>& RandomList(std::vector<int>& list) {
        Shuffle(list);
        return list;
    }
    template <class T>
    static void RandomList(std::vector<T>& list) {
        for (T& element : list) std::swap(element, list[Random::Range(0, int(list.size()))]);
    }

    static std::string GetIngredientName(IngredientType type);  // of its template; empty for none

    // ---- scene objects ----

    // Below the parent at its origin, and on its layer.
    static void SetParentNormal(SceneObject& object, SceneObject& parent);
    static void SetLocalX(SceneObject& object, float x);
    static void SetLocalY(SceneObject& object, float y);
    static void AddLocalZ(SceneObject& object, float z);
    // Swells the object to a scale and back.
    static void DoScaleBack(SceneObject& object, float scale, float time) { DoScaleBack(object, scale, 1, time); }
    static void DoScaleBack(SceneObject& object, float scale, float backScale, float time);

    // ---- pictures, in their own proportions ----

    static void SetSprite(Sprite& sprite, const std::string& objectName);  // the icon of a board object
    // WidthAndHeight: its larger side becomes that large.
    static void SetSpriteByType(Sprite& sprite, float maxSize, SpriteSizeType type);
    static void SetSpriteByHeight(Sprite& sprite, float height) {
        SetSpriteByType(sprite, height, SpriteSizeType::BasedOnHeight);
    }
    static void SetSpriteNative(Sprite& sprite, float height) { SetSpriteByHeight(sprite, height); }

    // ---- player and device ----

    static bool IsCNLanguage();
    static bool IsRussiaLanguage();
    static bool IsIosPlatform();  // only while a developer says so
    static constexpr bool IsAndroidPlatform() { return true; }
    static constexpr bool IsLiuHaiScreen() {
        return false;
    }  // a notch, which only the other platform's phones are asked for
};
