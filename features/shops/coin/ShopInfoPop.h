// Tells what gift boxes may hold, over whatever is open: a line for each kind of things, ShopPieceItem.
#pragma once

#include "game/economy/Reward.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

class MatchObjectDefinition;
struct GiftData;

class ShopInfoPop : public ModalDialog {
    DESCRIBED(ShopInfoPop, ModalDialog)
public:
    static void Show(const GiftData& gift);
    static void Show(const MatchObjectDefinition& box, Callback<> closed = {});
    // Several that are sold together; the first line of each shows the box, too.
    static void Show(const std::string& titleName, const std::vector<Reward>& boxes, Callback<> closed = {});

    Ref<Rows> rows;

protected:
    void Fill() override;
};
