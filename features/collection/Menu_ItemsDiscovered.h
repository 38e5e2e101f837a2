// The first time that the player has a thing, and the dialog that shows one chain thing by thing.
#pragma once

#include "game/core/Moment.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

class DrawnObject;
class JumpScrollView;
class Label;
class MatchObjectDefinition;

ENUMERATION(DiscoveryMenuTypeID, Discovery, ChainInfo)  // opened for something new, or to look at a chain

struct DiscoveryMenuDefinition : ModalDialogDefinition {
    DiscoveryMenuDefinition(const MatchObjectDefinition& kind, DiscoveryMenuTypeID type)
        : ModalDialogDefinition("ModalDiscovery"), Definition(&kind), Type(type) {}
    const MatchObjectDefinition* Definition;  // its chain is shown
    DiscoveryMenuTypeID Type;
};

class Menu_ItemsDiscovered : public ModalDialog {
    DESCRIBED(Menu_ItemsDiscovered, ModalDialog)
public:
    // ---- new things ----
    // The object lives: a box for its kind waits in the book from now on, unless there was one before.
    static void TryItemDiscovered(DrawnObject& object);
    // Whoever lets something happen when a kind is met for the first time joins here; it isn't in the book yet.
    static inline Moment<DrawnObject&> Discovers;

    // ---- the dialog ----
    Ref<Label> m_labelChain, m_headerDiscovery, m_headerChainInfo;
    Ref<Rows> m_grid;

protected:
    void Fill() override;

private:
    void ShowEntry(Parts entry, MatchObjectDefinition& kind, bool isLast);
    static void ShowAsDiscovered(Parts entry, const MatchObjectDefinition& kind, bool rays);
    static void UpdateDescriptionState(Parts entry, const MatchObjectDefinition& kind);
};
