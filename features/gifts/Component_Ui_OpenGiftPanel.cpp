/*
 * Turns a tap on a gift box into a dialog that lists what the box may hold, and on confirmation
 * draws the contents and leaves them held in the box. The tap handler builds an
 * OpenGiftDefinition, which fixes the gift's data at that moment; the list, the info popup and the
 * draw all read that copy, so they rest on the same chances. Unpack puts the drawn names into the
 * box's PendingOutputs, and a box with outputs pending no longer qualifies for the dialog. Bags of
 * seeds without a menu bypass all this and are counted when a tap removes them.
 */
#include "features/gifts/Component_Ui_OpenGiftPanel.h"

#include "engine/ui/Sprite.h"
#include "features/activities/blessing/BuffActivityManager.h"
#include "features/guides/GuideManager.h"
#include "features/levels/LevelExpManager.h"
#include "features/ocean/OpenGiftPanel_Ocean.h"
#include "features/shops/coin/ShopInfoPop.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/objects/touch/TapPopups.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Component_Ui_OpenGiftPanel, ShowInfo)

static const bool opens = TapPopups::Join(
    PopupTurn::Gifts,
    [](DrawnObject& object) { return object.Definition->GiftMenuID != 0 && PendingOutputs::CountIn(object) == 0; },
    [](DrawnObject& box) {
        if (GuideManager::TakesClick()) return box.DestroyDrawnObject();
        if (Game::CurrentLevel()->IsOceanLevel()) return OpenGiftPanel_Ocean::Open(box);
        PopupManager::Show(std::make_shared<OpenGiftDefinition>(box), PopupAdditionMode::STACK);
    });

OpenGiftDefinition::OpenGiftDefinition(DrawnObject& box)
    : ModalDialogDefinition("OpenGiftPanel"),
      box(box),
      gift(GiftDefinitionManager::Instance()->GetGiftData(box.Definition->GiftMenuID, *box.Definition)) {}

std::string OpenGiftDefinition::Words() const { return box ? std::to_string(box->GUID()) : ""; }

void Component_Ui_OpenGiftPanel::Fill() {
    auto& told = Told<OpenGiftDefinition>();
    Parts nodes = Object();
    nodes.Text("Title", told.gift.Name);
    // The picture needs the box itself, but title and list come from the stored gift and are shown
    // even without it.
    if (told.box) ExtensionUtils::SetSprite(nodes.Get<Sprite>("Box"), told.box->Definition->PrefabName);
    nodes.Get<Rows>("List/View/Rows").Show(told.gift.rewardObjectName, [](Parts cell, const std::string& name) {
        cell.Get<ItemCell>("Item").Show(Reward(name));
    });
}

void Component_Ui_OpenGiftPanel::ShowInfo() { ShopInfoPop::Show(Told<OpenGiftDefinition>().gift); }

static DeedID DeedOf(GiftDifinitionType type) {
    using enum GiftDifinitionType;
    return type == 种子袋     ? DeedID::OpenSeedBag
           : type == 免费礼盒 ? DeedID::OpenFreeGift
           : type == 人物礼盒 ? DeedID::OpenCharacterGift
                              : DeedID::OpenGift;
}

// Bags of seeds open by a plain tap, which uses them up.
static const bool countsBags = Moments::ObjectGone.Join("bags of seeds", [](DrawnObject& bag, DeathReasonID reason) {
    const MatchObjectDefinition& kind = *bag.Definition;
    // A bag with a menu is left out because OnClickSure tells of it when it is unpacked.
    if (reason != DeathReasonID::Tapped || kind.GiftMenuID != 0 || !kind.PrefabName.starts_with("Seed_Gift_")) return;
    LevelExpManager::AddGiftActivityOpenExp(kind.PrefabName, bag.m_root);
    Deeds::Tell({.id = DeedID::OpenSeedBag, .kind = &kind, .object = &bag.Object()});
});

bool OpenGiftDefinition::Unpack(DrawnObject* box, const GiftData& gift) {
    // A dying box, or one that still holds outputs, is refused, so confirming twice can't replace
    // the first draw or count its experience again.
    if (!box || box->IsDying()) return false;
    auto* outputs = box->Get<PendingOutputs>();
    if (!outputs || PendingOutputs::CountIn(*box) > 0) return false;
    std::vector<std::string> names = gift.Draw();
    outputs->Hold(names, BuffActivityManager::CreatLVDrawnList(names));
    LevelExpManager::AddGiftActivityOpenExp(box->Definition->PrefabName, box->m_root);
    return true;
}

void Component_Ui_OpenGiftPanel::OnClickSure() {
    auto& told = Told<OpenGiftDefinition>();
    // Both are copied before Close, so that nothing below reads the definition once the dialog is
    // closed.
    Ref<DrawnObject> box = told.box;
    GiftData gift = told.gift;
    if (!Close() || !OpenGiftDefinition::Unpack(box, gift)) return;
    Deeds::Tell({.id = DeedOf(gift.GiftType), .kind = box->Definition, .object = &box->Object()});
    // The tap is confirmed last, when the box already holds what it is to give.
    box->ConfirmedTap();
}
