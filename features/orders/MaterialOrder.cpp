/*
 * Reads orders from a table row, counts what the board holds for them and takes it away. Counting
 * and taking both go through FreeOnes, so they agree on what may be used. What flies to the
 * receiver is a separate object with the same picture, since the thing itself is destroyed at
 * once.
 */
#include "features/orders/MaterialOrder.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/tween/Tweens.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/ChainNameManager.h"

MaterialOrder MaterialOrder::Read(const ExcelRow& row, int event) {
    MaterialOrder order;
    std::vector<int> chains = row["NeedMaterialID"], steps = row["NeedMaterialOrder"],
                     counts = row["NeedMaterialCount"];
    // The three columns run side by side and the shortest decides: two chains, two steps and one
    // count give one material.
    for (size_t i = 0; i < std::min({chains.size(), steps.size(), counts.size()}); ++i)
        order.materials.push_back(
            {ChainNameManager::GetActivityMaterialName(false, 0, chains[i], steps[i], event), counts[i]});
    return order;
}

// What merges just now, or is about to go, is spoken for.
static DrawnObject::List FreeOnes(const std::string& kind) {
    DrawnObject::List things = DrawnObjectManager::Instance()->GetDrawnObjectOfNameInBorad(kind, false);
    // Relies on the order of MatchStateID: states behind PostSwoopStillSelected leave the list,
    // that one itself stays.
    std::erase_if(things, [](DrawnObject* each) { return each->State() > MatchStateID::PostSwoopStillSelected; });
    return things;
}

void MaterialOrder::Count() {
    for (Material& each : materials) each.present = int(FreeOnes(each.kind).size());
}
// An order without materials has 0 of 0 and counts as complete.
int MaterialOrder::CompleteCount() const { return int(std::ranges::count_if(materials, &Material::IsComplete)); }

// Its picture leaves it and flies there.
static void ShowFlight(DrawnObject& thing, const SceneObject& to, float delay) {
    const auto* shown = thing.Object().GetInChildren<SpriteRenderer>();
    if (!shown) return;
    SceneObject& flight = SceneObject::Create("HandedOver");
    auto& picture = flight.Add<SpriteRenderer>();
    picture.picture = shown->picture;
    picture.sortingLayer = shown->sortingLayer;
    picture.sortingOrder = 100;
    flight.SetPosition(thing.Position());
    Tweens::ScaleTo(flight, 0.5f, 0.5f).Delay(delay);
    Tweens::MoveTo(flight, to.Position() + Vec3(0, 0.6f, 0), 0.5f)
        .Ease(Ease::InQuad)
        .Delay(delay)
        .OnEnd(&flight, [&flight] { flight.Destroy(); });
}

bool MaterialOrder::Take(const SceneObject& to) {
    Count();
    if (!IsComplete()) return false;
    TakePresent(to);
    return true;
}
void MaterialOrder::TakePresent(const SceneObject& to) {
    int flights = 0;
    for (const Material& each : materials) {
        DrawnObject::List things = FreeOnes(each.kind);
        // Never lengthens the list, which would add null pointers: with 3 needed, 5 there become
        // 3, and 2 stay 2.
        things.resize(std::min(things.size(), size_t(each.needed)));
        for (DrawnObject* thing : things) {
            // Comes before the thing is destroyed, as its picture and place are read here. The
            // delay runs on across kinds: the third flight starts after 0.16 seconds.
            ShowFlight(*thing, to, 0.08f * float(flights++));
            thing->DestroyDrawnObject();
        }
    }
}
