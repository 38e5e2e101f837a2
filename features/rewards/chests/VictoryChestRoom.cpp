/*
 * Draws the chest slots and turns taps on them into calls to VictoryChestManager. Each view
 * remembers the state it last drew; when a frame finds that the wait has run out, it fires
 * UpdatedChests and the listening views redraw. Opening, from the room or from the question,
 * empties the slot and puts the object on the home board or into the home level's orb. The static
 * entries tie odds and marks to their buttons, and a last function counts chests for the
 * spectator.
 */
#include "features/rewards/chests/VictoryChestRoom.h"

#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "features/rewards/chests/ChestSpectator.h"
#include "features/worldmap/WorldMap_UIEventHandler.h"
#include "game/assets/AudioManager.h"
#include "game/board/CameraManager.h"
#include "game/board/LevelData.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootInfoButton.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(VictoryChestView, chest, isQuestion, OnClickUnlock, OnClickAsk, OnClickOpen)
DESCRIBE(VictoryChestRoom)
DESCRIBE(VictoryChestQuestion)
DESCRIBE(VictoryChestMarks)
DESCRIBE(Component_Ui_VictoryChestsEntryButton, Event_Pressed)

using Chests = VictoryChestManager;
using enum VictoryChestState;

// ---- a slot ----

namespace {
// Refresh walks this list to show one button and hide the others, so a button named in the table
// below has to be here as well.
constexpr std::string_view buttons[]{"Unlock", "Ask", "Price", "Collect"};
// One row per state, and a second for Locked while another chest unlocks. In the room a locked
// chest offers Unlock, or Ask if it has to wait; in the question both rows offer Price.
constexpr struct Look {
    VictoryChestState state;
    bool waits;  // another one unlocks
    const char* note;
    std::string_view button, inQuestion;
} looks[]{
    {Empty, false, "", "", ""},
    {Locked, false, "Chests/Wins", "Unlock", "Price"},
    {Locked, true, "Chests/OtherUnlocks", "Ask", "Price"},
    {Unlocking, false, "Chests/Unlocks", "Ask", "Price"},
    {Ready, false, "Chests/Ready", "Collect", "Collect"},
};
const Look& LookOf(VictoryChestState state) {
    // An unlocking chest itself makes CanStartUnlocking false. Without the test for Locked it
    // would look for a waiting Unlocking row, which the table lacks, and the end of the table
    // would be dereferenced. A new state needs a row for the same reason.
    bool waits = state == Locked && !Chests::CanStartUnlocking();
    return *std::ranges::find_if(looks, [&](const Look& each) { return each.state == state && each.waits == waits; });
}
}  // namespace

void VictoryChestView::Enabled() {
    Chests::UpdatedChests.Add(this, &VictoryChestView::Refresh);
    // The event tells only of later changes, so the present state is drawn at once.
    Refresh();
}

void VictoryChestView::Refresh() {
    // EachFrame and ShowTime go by this remembered state, so it is set before anything is drawn.
    shown = Slot().GetState();
    const Look& look = LookOf(shown);
    const auto* kind = MatchObjectDefinition::Find(Slot().m_chestPrefabName);
    Parts nodes = Object();
    nodes.Shown("Item", kind);
    nodes.Shown("None", !kind);
    nodes.Shown("Odds", kind && KessaryAppConfig::LOOT_BOX_INFO_ENABLED);
    // The slot number serves as the type, the same cast as in TellsOdds, so each slot's button
    // meets the odds joined for that slot.
    nodes.Get<Component_Ui_LootInfoButton>("Odds").Type = Enums::LootInfoType(chest);
    if (kind) {
        Sprite& picture = nodes.Get<Sprite>("Item");
        ExtensionUtils::SetSprite(picture, kind->PrefabName);
        ExtensionUtils::SetSpriteByType(picture, 270, SpriteSizeType::WidthAndHeight);
        nodes.Text("Name", kind->Name());
    } else
        nodes.Term("Name", "Chests/Empty");
    nodes.Shown("Note", kind);
    if (kind) nodes.Term("Note", look.note);
    std::string_view button = isQuestion ? look.inQuestion : look.button;
    for (std::string_view each : buttons) nodes.Shown(each, each == button);
    if (kind) nodes.Get<PriceTag>("Price").Show({CurrencyID::Premium, kind->OnTapGemCost});
    nodes.Shown("Bar", shown != Empty);
    ShowTime();
}

void VictoryChestView::ShowTime() {
    const auto* kind = MatchObjectDefinition::Find(Slot().m_chestPrefabName);
    if (!kind) return;
    // At least 1, because the bar divides by it.
    int whole = std::max(int(kind->TimedUnlockSeconds), 1);
    // A locked chest shows its full wait, as its stored start means nothing yet. With 3600 in all
    // and 900 left the bar stands at 0.75; a ready chest has 0 left and fills it.
    int left = shown == Locked ? whole : Slot().TimeToUnlockInSeconds();
    Parts nodes = Object();
    nodes.Get<Slider>("Bar").SetValue(1 - float(left) / float(whole));
    nodes.Text("Bar/Text", shown == Ready ? ScriptLocalization::Get("Script/Victory_Chest_Misc_5")
                                          : Chests::FormatTimeSpanWithUnits(left));
}

// Catches the one frame in which the wait ends. The event calls Refresh, which moves the
// remembered state on, so the sound is not repeated in the next frame. Other views need the event
// too: a locked chest that had to wait can now offer Unlock.
void VictoryChestView::EachFrame() {
    if (shown != Unlocking) return;
    if (Slot().GetState() == Unlocking) return ShowTime();
    AudioManager::Instance()->PlayByClipName("SFX_ChestReady");
    Chests::UpdatedChests();
    Tween::PunchScale(Parts(Object())["Item"], "Punch Chest", 1.5f, 0.25f);
}

void VictoryChestView::OnClickUnlock() {
    // Asked again at the tap, since StartUnlocking itself checks neither the slot nor whether
    // another chest is unlocking.
    if (Slot().IsNotEmpty() && Chests::CanStartUnlocking()) Chests::StartUnlocking(chest);
}
void VictoryChestView::OnClickAsk() {
    PopupManager::Show(std::make_shared<PurchaseConfirmationDefinition>(chest), PopupAdditionMode::STACK);
}

// ---- a chest is opened ----

// At home it lies on the board at once, elsewhere it waits there. It was waited or paid for, so taps are free.
static void Give(int chest) {
    // Copied, not referenced: CollectChest clears the slot that holds the name.
    std::string name = Chests::chestsInventory[size_t(chest)].m_chestPrefabName;
    Chests::CollectChest(chest);
    // Away from home nothing is created, and a creation that yields null at home takes the same
    // way through the orb, so the chest is not lost after its slot was emptied.
    DrawnObject* made = Game::InHomeCampArea() ? DrawnObject::Create(name) : nullptr;
    if (made) {
        made->SetRootPosition(CameraManager::Instance()->ScreenCenterWorldCoords().Flat());
        Globals::JumpDropToFreeMetaCell_OrShoveIntoOrb(*made, true, nullptr, false, true);
    } else {
        LootOrbManager::AddLootorb(Globals::k_homeLevelID, name);
        Component_Ui_LevelLootWorldButton::Count();
        TipsManager::ShowTipKey("Chests/AtHome");
    }
    // Comes last, when the slot is already empty and the object already has its new place.
    TvSaveLoad::AutoSaveLevel();
}

// It may have become ready while the question was open.
void VictoryChestView::OnClickOpen() {
    const auto* kind = MatchObjectDefinition::Find(Slot().m_chestPrefabName);
    if (!kind) return;
    // The state is read afresh, not taken from the last drawing. A ready chest never reaches Pay,
    // and a payment that fails leaves before the slot is touched.
    if (Slot().GetState() != Ready && !PriceTag::Pay({CurrencyID::Premium, kind->OnTapGemCost})) return;
    Give(chest);
    if (!isQuestion && !Game::InHomeCampArea()) return;  // on the map there is nothing to see behind the room
    // From the question there are two dialogs: the room is taken out by its name, and the one that
    // holds this view is closed through its parent.
    PopupManager::RemoveFromQueue(VictoryChestRoom::dialog);
    Object().GetInParents<ModalDialog>()->OnClickClose();
}

PurchaseConfirmationDefinition::PurchaseConfirmationDefinition(int chest)
    : ModalDialogDefinition("ModalDialog_VictoryChestRoom_PurchaseConfirmation"), ChestId(chest) {
    showAfterNormalUI = false;
}
void VictoryChestQuestion::Fill() {
    auto& view = Parts(Object()).Get<VictoryChestView>("Chest");
    // Set before Refresh, because the view starts out on slot 0 and may already have drawn that
    // one.
    view.chest = Told<PurchaseConfirmationDefinition>().ChestId;
    view.Refresh();
}

// ---- the ways there ----

void VictoryChestRoom::Open() {
    PopupManager::Show(ModalDialogDefinition::Create(dialog)->SetShowOrder(false), PopupAdditionMode::STACK);
}

static int CountOf(VictoryChestState state) {
    return int(std::ranges::count_if(Chests::chestsInventory, [&](auto& slot) { return slot.GetState() == state; }));
}

// Its odds, by its slot.
static bool TellsOdds(int chest) {
    // The slot is read when the odds are asked for, not when this joins, so they follow whichever
    // chest lies there. An empty slot sets no object.
    return Component_Ui_LootInfoButton::Join(Enums::LootInfoType(chest), [chest](Component_Ui_LootInfoButton& odds) {
        if (const auto* kind = MatchObjectDefinition::Find(Chests::chestsInventory[size_t(chest)].m_chestPrefabName))
            odds.SetObject(*kind);
    });
}

// One odds entry per slot, so a change of chestCount needs a change here. The mark appears for a
// ready chest, or for a locked one that could start now; a locked chest that has to wait brings
// none.
static const bool joined[]{
    TellsOdds(0),
    TellsOdds(1),
    TellsOdds(2),
    HudButton::Shows(VictoryChestRoom::dialog, LevelDataManager::UnlockedRewardsYet),
    HudButton::Marks(VictoryChestRoom::dialog,
                     [] { return CountOf(Ready) || (CountOf(Locked) && Chests::CanStartUnlocking()); }),
};

void Component_Ui_VictoryChestsEntryButton::Created() {
    if (!Chests::FeatureIsActive() || !LevelDataManager::UnlockedRewardsYet()) Object().SetActive(false);
}

void VictoryChestMarks::EachFrame() {
    // The exchange stores the current second and yields the last one drawn, so the work is done
    // about once a second. Enabled sets it to 0, which forces a drawing in the first frame.
    // Changes to the slots are picked up here, without the event.
    if (std::exchange(shownSecond, SyncTime::TotalSecondsUTC()) == SyncTime::TotalSecondsUTC()) return;
    Parts nodes = Object();
    int next = 0, number = 0;
    for (VictoryChestVO& slot : Chests::chestsInventory) {
        VictoryChestState state = slot.GetState();
        if (state == Unlocking) next = slot.TimeToUnlockInSeconds();
        // Nodes count from 1: slot 0 is "1", with children such as "1/Locked". The children are
        // found through the text of the state, so both have to stay alike.
        std::string node = std::to_string(++number);
        nodes.Shown(node, state != Empty);
        for (VictoryChestState each : {Locked, Unlocking, Ready})
            nodes.Shown(fmt::format("{}/{}", node, ToText(each)), state == each);
    }
    // The running time goes first, even if another chest is ready; then ready, then locked. If
    // none applies the text is empty and the badge is hidden.
    std::string text = next              ? ExtensionUtils::ParseTimer(next)
                       : CountOf(Ready)  ? ScriptLocalization::Get("Script/Victory_Chest_Misc_5")
                       : CountOf(Locked) ? ScriptLocalization::Get("Chests/New")
                                         : "";
    nodes.Shown("Badge", !text.empty());
    nodes.Text("Badge/Text", text);
}

// ---- for those who look on ----

Spectator::Chests Spectator::WonChests() {
    if (!Game::IsLoaded()) return {};
    // In here Chests means the spectator's own type, which hides the alias above; that is why the
    // manager is written out further down.
    Chests found{.gems = Currencies::Premium()};
    auto add = [&](const std::string& name) {
        const auto* kind = MatchObjectDefinition::Find(name);
        // A negative unlock time marks a thing that is no chest, and it is skipped.
        if (!kind || kind->TimedUnlockSeconds < 0) return;
        ++found.won;
        found.gems += kind->OnTapGemCost;
    };
    if (const SaveData_BringHome* owed = LootOrbManager::GetLootorb(Globals::k_homeLevelID))
        for (const std::string& name : owed->m_DrawnObjectName) add(name);
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) {
        add(each->PrefabName);
        for (const std::string& name : each->CustomLootBundle().PrefabLoot) add(name);
    }
    // Chests in slots are counted but add no gems. With 50 gems, two chests on the board at 10
    // each and one empty slot, won is 4 and gems is 70.
    found.won += int(VictoryChestManager::chestCount) - CountOf(Empty);
    return found;
}
