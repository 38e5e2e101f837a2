// The dragon book: a tab for each breed, and below the chosen one a card for each dragon that the book holds.
#pragma once

#include <optional>

#include "features/collection/DragonBook.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

class Label;

class DragonBookView : public ModalDialog {
    DESCRIBED(DragonBookView, ModalDialog)
public:
    Ref<Label> discoveriesLabel, dragonPowerLabel;
    Ref<Rows> tabs, cards;

    static void ShowDragonBook();

protected:
    void Fill() override;

private:
    void SwitchTab(const std::string& breedId);
    void ShowTabs();
    void ShowCards();
    void ShowCard(Parts card, const DragonBookItem& item);
    void OnRename(const DragonBookItem& item);
    void OnMerge(const DragonBookItem& item);
    void MergeConfirmed(const DragonBookItem& item, int count);
    static void OnInfo(const DragonBookItem& item);

    std::optional<DragonBook> book;
    std::string activeBreed;
};
