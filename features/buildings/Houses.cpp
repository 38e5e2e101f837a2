/*
 * Counts what foundations, houses and carts have received and shows it as marks. A piece arrives
 * by being dropped or by flying after a tap. Either way Houses::Takes is asked first, then the
 * piece is destroyed, and Houses::Give counts it or turns it into experience. The static bools
 * join these handlers to drops, taps and moments during static initialization. Further handlers
 * redraw the marks when objects appear or go, and carry a cart's progress over to its replacement.
 */
#include "features/buildings/Houses.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Sprite.h"
#include "features/buildings/BuildingParts.h"
#include "features/buildings/Component_FixBuild.h"
#include "features/buildings/ExcavateManager.h"
#include "features/buildings/HousePanels.h"
#include "game/board/CameraManager.h"
#include "game/core/Deeds.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/DropTakers.h"
#include "game/objects/touch/TapPopups.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/flights/FloatingText.h"

DESCRIBE(FillingMarks)

void FillingMarks::Show(float filled, int ready) {
    // Mark i stands for the stretch from i to i + 1. With filled 1 and ready 2, the first mark is
    // on, the second and third show "Ready", and the fourth shows neither. A mark that is partly
    // filled does not show "Ready". A child without "On" is skipped but keeps its place in the
    // count.
    for (size_t i = 0; i < Object().Children().size(); ++i) {
        SceneObject* on = Object().Child(i)->Find("On");
        if (!on) continue;
        float share = std::clamp(filled - float(i), 0.0f, 1.0f);
        on->SetActive(share > 0);
        if (auto* drawn = on->GetInChildren<SpriteRenderer>()) drawn->fill = share;
        if (auto* drawn = on->Get<Sprite>()) drawn->fill = share;
        if (SceneObject* waits = Object().Child(i)->Find("Ready"))
            waits->SetActive(share == 0 && float(i) < filled + float(ready));
    }
}

// Finds inactive marks too, so they are up to date once they are shown. An object without marks is
// left alone.
static void ShowMarks(DrawnObject& object, float filled, int ready = 0) {
    if (auto* marks = object.Object().GetInChildren<FillingMarks>(SceneObject::WithInactive))
        marks->Show(filled, ready);
}

// ---- what it has ----

static int PriceOfNextStar(const DrawnObject& house) {
    // 0 means that there is no next star to pay for; AddBuildExp stops at it and ShowFilled adds
    // no fraction.
    const ExcavateData* row = ExcavateManager::Of(house);
    return row ? row->ResourcesBuildLVExp : 0;
}

static void ShowFilled(DrawnObject& object) {
    const ExcavateData* row = ExcavateManager::Of(object);
    // A total of 0 gives an empty share instead of a division by zero.
    auto share = [](int done, int all) { return all > 0 ? float(done) / float(all) : 0.0f; };
    if (auto* foundation = object.Get<CompoundFour>()) {
        const std::vector<std::string>& names = object.Definition->BuildFourName;
        // Pieces that are lying about count as ready: with one given and two drawn, the second and
        // third marks wait to be filled.
        int pieces = names.empty() ? 0 : DrawnObjectManager::Instance()->GetDrawnCount(names[0], false);
        ShowMarks(object, float(foundation->buildFourCount), pieces);
    }
    // The whole part is the stars, the fraction the way to the next: star 1 with 50 of 200 gives
    // 1.25.
    if (auto* house = object.Get<BuildingStars>())
        ShowMarks(object, float(house->buildStar) + share(house->buildExp, PriceOfNextStar(object)));
    if (auto* car = object.Get<ResourcesCar>())
        ShowMarks(object,
                  float(car->resourcesCarStar) + share(car->resourcesCarExcavateRound, row ? row->ExcavateRound : 0));
}
// Pieces come and go, and wake on dead land.
static void CheckCompondFourBuildState(const DrawnObject& piece) {
    // Each foundation shows how many pieces are ready, so one piece that comes or goes can change
    // the marks of several. They are all redrawn without checking which kind of piece each needs.
    if (piece.HasCategory(CategoryID::CompoundFourLast))
        for (DrawnObject* each : DrawnObject::ObjectsOf(CategoryID::CompoundFour)) ShowFilled(*each);
}
static const bool shows = Moments::ObjectAppeared.Join(ObjectTurn::FourPieces, "marks of houses",
                                                       [](DrawnObject& object) {
                                                           ShowFilled(object);
                                                           CheckCompondFourBuildState(object);
                                                       }) &&
                          Moments::ObjectLives.Join("marks of houses", CheckCompondFourBuildState) &&
                          Moments::ObjectGone.Join("marks of houses", [](DrawnObject& object, DeathReasonID) {
                              CheckCompondFourBuildState(object);
                          });

// ---- pieces ----

static bool IsPieceOf(const DrawnObject& foundation, const MatchObjectDefinition& piece) {
    const std::vector<std::string>& names = foundation.Definition->BuildFourName;  // the piece, and what comes of four
    // Both names must exist, because Give reads the second one without a test.
    return names.size() >= 2 && names[0] == piece.PrefabName && foundation.Get<CompoundFour>();
}
static bool IsExperienceFor(const DrawnObject& house, const MatchObjectDefinition& piece) {
    // The piece must be of the house's own chain, but not the house's own kind, which is told
    // apart by address.
    return house.Get<BuildingStars>() && piece.HasChain() && piece.ChainLocID() == house.Definition->ChainLocID() &&
           &piece != house.Definition;
}

bool Houses::Takes(const DrawnObject& house, const MatchObjectDefinition& piece) {
    if (house.Dead() || house.IsDying()) return false;
    const auto* stars = house.Get<BuildingStars>();
    // The stars are read only after IsExperienceFor has found that component, so the pointer is
    // not null there. A foundation has no such limit here.
    return IsPieceOf(house, piece) || (IsExperienceFor(house, piece) && stars->buildStar < BuildingStars::maxStar);
}

static void AddBuildExp(DrawnObject& house, int amount) {
    auto& stars = *house.Get<BuildingStars>();
    // Over its roof a time may stand.
    FloatingText::CreateInfoText(fmt::format("+{}", amount), InfoTextColorID::Gold, house,
                                 {.moveY = true, .location = TextAppearLocationID::Right});
    stars.buildExp += amount;
    // A large piece is worth several stars, each at its own price.
    while (stars.buildStar < BuildingStars::maxStar) {
        // Asked anew in each pass, since the row depends on the star just reached. With prices of
        // 100, 300 and 600, a house at star 1 that gets 500 pays 100, then 300, and stands at star
        // 3 with 100 left, if maxStar allows it.
        int price = PriceOfNextStar(house);
        // A price of 0 must end the loop, or the house would rise to the last star for nothing.
        if (price <= 0 || stars.buildExp < price) break;
        stars.buildExp -= price;
        ++stars.buildStar;
    }
    // Nothing is left to pay for at the last star, so the surplus is dropped.
    if (stars.buildStar == BuildingStars::maxStar) stars.buildExp = 0;
    ShowFilled(house);
}

// Expects that Takes has just said yes: whatever is not a foundation is treated as a house with
// BuildingStars, without a test.
void Houses::Give(DrawnObject& house, const MatchObjectDefinition& piece) {
    auto* foundation = house.Get<CompoundFour>();
    if (!foundation) return AddBuildExp(house, int(piece.Strength));
    // The first three pieces only fill a mark; the fourth goes on to the replacement.
    if (++foundation->buildFourCount < 4) return ShowFilled(house);
    const MatchObjectDefinition* next = MatchObjectDefinition::Find(house.Definition->BuildFourName[1]);
    if (!next) return ShowFilled(house);
    // The foundation is gone after this, so the house reference must not be used any more. The new
    // object may be null, which the next line allows for.
    DrawnObject* made = house.DestroyAndReplaceWith(*next, DrawnObject::WasConstructed);
    Deeds::Tell({.id = DeedID::MakeObject, .kind = next, .object = made ? &made->Object() : nullptr});
}

static const bool takesPieces = DropTakers::Join(DropTurn::Pieces, [](DrawnObject& piece, DrawnObject& onto) {
    if (!IsPieceOf(onto, *piece.Definition) || !Houses::Takes(onto, *piece.Definition)) return false;
    // Give needs the kind after the piece is destroyed, so it is fetched first. The piece goes
    // before Give redraws the marks, or it could count both as given and as ready.
    const MatchObjectDefinition& kind = *piece.Definition;
    piece.DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    Houses::Give(onto, kind);
    return true;
});
static const bool takesExperience = DropTakers::Join(DropTurn::Experience, [](DrawnObject& piece, DrawnObject& onto) {
    if (!IsExperienceFor(onto, *piece.Definition)) return false;
    // A refused piece is not destroyed, and the player is told why.
    if (!Houses::Takes(onto, *piece.Definition)) {
        FloatingText::CreateInfoText(ScriptLocalization::Get("Dialogs/BuildExpFull"), InfoTextColorID::Gold, onto);
        return false;
    }
    const MatchObjectDefinition& kind = *piece.Definition;
    Deeds::Tell({.id = DeedID::FeedBuilding, .kind = &kind, .object = &onto.Object()});
    piece.DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    Houses::Give(onto, kind);
    return true;
});
static const bool takesSuperWorkers = DropTakers::Join(DropTurn::SuperWorkers, WorkerManager::SendSuperWorker);

// ---- a tap on a foundation or on its last piece ----

static const bool explains = TapPopups::Join(
    PopupTurn::FourPieces, [](DrawnObject& object) { return object.HasCategory(CategoryID::CompoundFour); },
    [](DrawnObject& object) { MergeBuildTipPanel::Open(object); });

// Sends a tapped last piece to a building that can use it. If there is none, the panel explains
// how a house is built.
static void FlyToItsPlace(DrawnObject& piece) {
    DrawnObject* target = DrawnObjectManager::Instance()->FindCompleteFourBuild(*piece.Definition);
    if (!target) return MergeBuildTipPanel::Open(piece);
    if (auto* repair = target->Get<Component_FixBuild>()) {
        // A building under repair takes nothing yet. A tap is passed on to it only if the repair
        // has not started, then the camera shows it.
        if (!repair->IsStart()) target->Tapped();
        CameraManager::Instance()->SwoopTo(target->X(), target->Y());
        return TipsManager::ShowTipKey("Dialogs/CompleteBuild");
    }
    if (!Houses::Takes(*target, *piece.Definition)) {
        CameraManager::Instance()->SwoopTo(target->X(), target->Y());
        if (target->Get<BuildingStars>()) TipsManager::ShowTipKey("Dialogs/BuildExpFull");
        return;
    }
    // Either one may vanish during the flight, so the callback holds Refs and asks Takes again on
    // arrival.
    Ref<DrawnObject> flies = piece, house = target;
    CameraManager::Instance()->SetFollowTarget(&piece, true);
    piece.MoveDrawnToTargePos(target->Position(),
                              {&piece,
                               [flies, house] {
                                   // Another may have been quicker; then it returns to its cells.
                                   if (!house || !Houses::Takes(*house, *flies->Definition))
                                       return flies->TrySwitchToSwooping();
                                   const MatchObjectDefinition& kind = *flies->Definition;
                                   flies->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
                                   Houses::Give(*house, kind);
                               }},
                              true);
}
static const bool flies = TapPopups::Join(
    PopupTurn::LastPieces, [](DrawnObject& object) { return object.HasCategory(CategoryID::CompoundFourLast); },
    FlyToItsPlace);

// ---- a cart that was unloaded is broken, and better once it is repaired often enough ----

static const bool goesOn = Moments::Replaced.Join("carts", [](DrawnObject& old, DrawnObject& made) {
    const auto* was = old.Get<ResourcesCar>();
    auto* is = made.Get<ResourcesCar>();
    if (!was || !is) return;
    // Copied at each replacement of one cart by another, so the progress survives both breaking
    // and repair.
    is->resourcesCarStar = was->resourcesCarStar;
    is->resourcesCarExcavateRound = was->resourcesCarExcavateRound;
    // Only a replacement of an object in this category counts as a round, and a cart at its last
    // star counts no more.
    if (!old.HasCategory(CategoryID::ResourcesCar) || was->resourcesCarStar >= ResourcesCar::maxStar) return;
    const ExcavateData* row = ExcavateManager::Of(old);
    // With an ExcavateRound of 3, two rounds only raise the count; the third resets it and adds a
    // star.
    if (++is->resourcesCarExcavateRound < (row ? row->ExcavateRound : 0)) return;
    is->resourcesCarExcavateRound = 0;
    ++is->resourcesCarStar;
});
