// The part of the book that belongs to one activity, in a dialog. Activities may bring a template of their own for it.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

struct SingleAtlasDefinition : ModalDialogDefinition {
    explicit SingleAtlasDefinition(std::string activityLevel, std::string prefabName = "SingleAtlasPop")
        : ModalDialogDefinition(std::move(prefabName)), typeName(std::move(activityLevel)) {}
    std::string typeName;  // the level that stands for the activity
};

class SingleAtlasPop : public ModalDialog {
    DESCRIBED(SingleAtlasPop, ModalDialog)
public:
    Ref<Rows> uiTable;
    void OnClickSure() override;  // both call-backs hear of it

protected:
    void Fill() override;
};
