/*
 * Releases the names an object holds, either all of them or a number from the front. Both ways go
 * through ReleaseOutput, which takes a name off the list and then creates the object here or files
 * it with LootOrbManager for its own level. The names and their marks are parallel lists, so
 * whatever changes one has to change the other at the same index. After a change the icon is
 * refreshed, and after a release GaveOut is announced once for the whole batch.
 */
#include "game/objects/loot/PendingOutputs.h"

#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/Component_GiftResourceShow.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/HudButton.h"

DESCRIBE(PendingOutputs)
SAVE_FIELDS(PendingOutputs, Key(39, &R::OutputResourcesName).IfAny(), Key(47, &R::OutIsLVDrawnList).IfAny())

static const bool kept =
    ObjectParts::Keep<PendingOutputs>([](const MatchObjectDefinition& kind) { return bool(kind.TapBehavior); });

void PendingOutputs::ShowOutResourcesIcon(bool isRed) {
    Component_GiftResourceShow::ShowOutResourcesIcon(*Get<DrawnObject>(), isRed);
}

void PendingOutputs::Hold(std::vector<std::string> names, std::vector<bool> raised) {
    OutputResourcesName = std::move(names);
    OutIsLVDrawnList = std::move(raised);
    // Brings the marks to the length of the names: missing ones become false, surplus ones go.
    OutIsLVDrawnList.resize(OutputResourcesName.size());
    ShowOutResourcesIcon();
}

void PendingOutputs::OutResources() {
    // A release erases the name, so the next one slides into the same index. Only a name that
    // stayed moves the index on.
    for (size_t i = 0; i < OutputResourcesName.size();)
        if (!ReleaseOutput(i)) ++i;
    ShowOutResourcesIcon();
    Moments::GaveOut(*Get<DrawnObject>());
}

void PendingOutputs::OutResources(int outCount) {
    // Runs backwards so that erasing doesn't shift the names still to come: 3 of 5 releases
    // indices 2, 1, 0. An unknown name among them stays and no later one takes its place.
    for (size_t i = std::min(size_t(outCount), OutputResourcesName.size()); i-- > 0;) ReleaseOutput(i);
    ShowOutResourcesIcon();
    Moments::GaveOut(*Get<DrawnObject>());
}

// On the board, or owed to the level where it belongs. One whose kind isn't known stays.
bool PendingOutputs::ReleaseOutput(size_t index) {
    DrawnObject& self = *Get<DrawnObject>();
    // A copy, because the erase below would leave a reference pointing at another name or past the
    // end.
    const std::string name = OutputResourcesName[index];
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    if (!kind) return false;
    OutputResourcesName.erase(OutputResourcesName.begin() + index);
    const bool isRaised = index < OutIsLVDrawnList.size() && OutIsLVDrawnList[index];
    if (index < OutIsLVDrawnList.size()) OutIsLVDrawnList.erase(OutIsLVDrawnList.begin() + index);

    DrawnObjectManager& manager = *DrawnObjectManager::Instance();
    if (manager.IsInSameScene(kind->LevelName)) {
        // At position 3 of a chain of 5, a marked object comes as position 4. At position 5 there
        // is nothing higher, so it comes as itself and Raised stays silent.
        const MatchObjectDefinition* next =
            isRaised && kind->ChainObj && kind->ChainPosition < kind->ChainObj->ChainSize
                ? DiscoveryChainManager::GetChainSiblingAtIndex(kind, kind->ChainPosition + 1)
                : nullptr;
        DrawnObject* made = DrawnObject::CreateAtPointBySameName(next ? next->PrefabName : name, self.Position2D());
        if (made) made->MainInitialization();
        if (made && next) Raised(*made);
    } else {
        // Only the flight depends on the button; the debt is filed without it too.
        if (SceneObject* map = HudButton::Find("travelObj"))
            FlyTween::PlayCreateTween(*kind, self.Object(), *map, FliesFrom::Board);
        LootOrbManager::AddLootorb(kind->LevelName.front(), name);
    }
    // Counts the name that was held, even if a higher object was made from it.
    manager.CheckMissionCompleteState(name);
    return true;
}

std::string PendingOutputs::OutputHeadIconName() const {
    const MatchObjectDefinition* first = nullptr;
    for (const std::string& name : OutputResourcesName) {
        // The lowest chain position wins, and on a tie the earlier name. Unknown names are passed
        // over.
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
        if (kind && (!first || kind->ChainPosition < first->ChainPosition)) first = kind;
    }
    return first ? first->PrefabName : "";
}

int PendingOutputs::CountIn(const DrawnObject& object) {
    const auto* outputs = object.Get<PendingOutputs>();
    return outputs ? int(outputs->OutputResourcesName.size()) : 0;
}
