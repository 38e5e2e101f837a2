/*
 * Moves a decorative fish from shore to shore without end. The shores come from a table read while
 * loading, GetStartPos picks where a new fish appears, and Started sends it off. From then on the
 * end of each SwimTo calls ComeAnew, which places the fish on a shore and calls SwimTo again.
 */
#include "features/ocean/FishDrawnDecorate.h"

#include <cmath>

#include "engine/tween/Tweens.h"
#include "features/ocean/MaxFishOptionUI.h"
#include "features/ocean/PetBag.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"

DESCRIBE(FishDrawnDecorate, m_MoveSpeedMin, m_MoveSpeedMax)

// ---- where they come from and go to ----

static struct FishBoardData { std::vector<std::array<int, 2>> UpBoard, DownBoard, LeftBoard, RightBoard; } shores;

static const bool loads = LoadSequence::Join("levels", [] {
    ReadTables({"_Data_FishPoolBoard"}, "UpBoard", [](const ExcelRow& row) {
        // Each row replaces all four shores, so with several rows the last one counts.
        shores = {row["UpBoard"].Matrix(), row["DownBoard"].Matrix(), row["LeftBoard"].Matrix(),
                  row["RightBoard"].Matrix()};
    });
});

static Vec3 AnyOf(const std::vector<std::array<int, 2>>& shore) {
    // A shore without places gives the origin.
    if (shore.empty()) return {};
    std::array<int, 2> place = Globals::RandomElement(shore);
    return {float(place[0]), float(place[1]), 0};
}

Vec3 FishDrawnDecorate::GetStartPos() { return AnyOf(Globals::CoinFlip() ? shores.LeftBoard : shores.UpBoard); }

// ---- swimming ----

void FishDrawnDecorate::Started() { SwimTo(AnyOf(Globals::CoinFlip() ? shores.RightBoard : shores.DownBoard)); }

void FishDrawnDecorate::SwimTo(Vec3 place) {
    Vec3 way = place - Object().Position();
    // The angle is in degrees from the x axis. Swimming straight left gives 180, which would turn
    // the fish upside down; the negative y scale below rights it.
    Object().SetLocalAngles({0, 0, std::atan2(way.y, way.x) * 180 / float(M_PI)});
    Object().SetLocalScale({1, way.x < 0 ? -1.0f : 1.0f, 1});  // never on its back
    // An older movement would go on pulling the fish towards its former goal.
    Tweens::Stop(Object());
    Tweens::MoveTo(Object(), place, Globals::Random(m_MoveSpeedMin, m_MoveSpeedMax))
        .AtSpeed()
        .InWorld()
        .Ease(Ease::Linear)
        .OnEnd(this, [this] { ComeAnew(); });
}

void FishDrawnDecorate::ComeAnew() {
    // One toss decides both ends, so the fish goes from left to right or from up to down. The
    // first trip tosses for each end separately.
    bool across = Globals::CoinFlip();
    Object().SetPosition(AnyOf(across ? shores.LeftBoard : shores.UpBoard));
    SwimTo(AnyOf(across ? shores.RightBoard : shores.DownBoard));
}

void FishDrawnDecorate::On_GameObject_Tapped() {
    if (!PetBagPanel::IsInPetBagMode()) MaxFishOptionUI::OnShow(*this);
}
