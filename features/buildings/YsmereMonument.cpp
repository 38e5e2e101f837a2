/*
 * Lets a monument gather work and replaces it with the next of its chain when the work is done.
 * Started sets the amount and finds the successor, EachFrame waits for the end, and a tap asks the
 * player before sending the monsters. The last of a chain has no successor, so it takes no work
 * and ignores taps.
 */
#include "features/buildings/YsmereMonument.h"

#include "features/creatures/Monster.h"
#include "game/core/DebugTool.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_Constructible.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"

DESCRIBE(YsmereMonument)

float YsmereMonument::WorkRequired(const MatchObjectDefinition& monument) {
    // Indexed by ItemLevel, so level 3 needs 200; levels outside 0 to 13 are clamped to the ends.
    // The test before it looks at ChainPosition: beyond 13 an error is logged and 50000 is used.
    constexpr float perLevel[]{0, 10, 100, 200, 400, 1000, 2000, 3500, 5000, 7500, 10000, 15000, 25000, 50000};
    constexpr int last = int(std::size(perLevel)) - 1;
    if (monument.ChainPosition <= last) return perLevel[std::clamp(monument.ItemLevel, 0, last)];
    DebugTool::LogError(
        "Hit the end of the Work Required per Level array in DragonMonument component for Monument with chain "
        "position: {}",
        monument.ChainPosition);
    return perLevel[last];
}

void YsmereMonument::Started() {
    const MatchObjectDefinition& kind = *Get<DrawnObject>()->Definition;
    m_workable = Get<WorkableOn>();
    m_workable->Init(WorkRequired(kind));
    if (kind.ChainObj) m_nextMonumentDef = kind.ChainObj->GetNextAfter(kind);
    // Nobody tires himself out on the last one.
    if (!HasNextMonument()) Get<DrawnObject>()->WorkableComponent = nullptr;
}

void YsmereMonument::EachFrame() {
    // The successor is checked before it is dereferenced; without one the monument stays, even if
    // its work is done.
    if (m_workable->Done() && HasNextMonument()) Get<DrawnObject>()->DestroyAndReplaceWith(*m_nextMonumentDef);
}

void YsmereMonument::Tapped() {
    if (!HasNextMonument()) return;
    PopupManager::Show(ModalGeneric2ButtonDefinition::Simple2Button(
                           ScriptLocalization::Get("Script/Dialog_Monument_Title"),
                           ScriptLocalization::Get("Script/Dialog_Monument_Body"),
                           ScriptLocalization::Get("Script/Dialog_Monument_Button"), true,
                           {this, [this] { Monster::SendAllAvailableToWorkOn(*Get<DrawnObject>()); }}),
                       PopupAdditionMode::STACK);
}

static const bool tapped = CustomCalls::AddTap("CustomCall_TapMonument", [](Component_OnTapBehavior& tap) {
    // A tap on an object without this component does nothing.
    if (auto* monument = tap.Get<YsmereMonument>()) monument->Tapped();
});
