// On a character of the home island: it orders, and a sign above it shows the dish and how far that is. A tap takes the
// finished dish, or leads to the orders.
#pragma once

#include "engine/render/SpriteRenderer.h"

class DrawnObject;

class FoodMakeMono : public Component {
    DESCRIBED(FoodMakeMono, Component)
public:
    Ref<SceneObject> FoodMakeParent;  // the sign
    Ref<SpriteRenderer> RoleFoodImg;
    Ref<SceneObject> MakingFoodTag, CanMakeTag, MakeFoodSuccessTag;

    // There is no room for the dish: it is red until there is.
    static void ShowFullBoardTag(DrawnObject& role);
    // It got its dish a moment ago: the second of two quick taps means nothing more.
    static bool WasJustServed(const DrawnObject& role);

protected:
    void Created() override;
    void EachFrame() override;

private:
    static constexpr float pauseSeconds = 10;  // from one order to the next
    float pause = pauseSeconds;
    int shownFood = 0;
    bool isRefused = false;
};

// What the food button shows, on the home island: what the first order that needs the player can do now.
enum class FoodRed { None, CanMake, Finished };
class FoodRedUtils {
public:
    static FoodRed HaveFoddRed();
};

// On the food button.
class FoodButtonMarks : public Component {
    DESCRIBED(FoodButtonMarks, Component)
public:
    Ref<SceneObject> canMake, finished;

protected:
    void EachFrame() override;
};
