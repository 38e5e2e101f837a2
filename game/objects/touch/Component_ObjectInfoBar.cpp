/*
 * Fills the bar for the selected object, fits its size to the content, and passes button presses
 * on to that object. A selection goes through ShowFor() to Tell(), which stores the object, writes
 * the texts, chooses the buttons and measures last. The stored object is shared by nearly all of
 * this: the button handlers that act on it do nothing when it is null, and its destruction clears
 * it. Folding is apart from that and lives in a flag of Game, so the content is kept up while the
 * bar is folded.
 */
#include "game/objects/touch/Component_ObjectInfoBar.h"

#include "engine/ui/Sprite.h"
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/Modal_LanguageSelector.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/dialogs/SecondTap.h"
#include "game/ui/widgets/SetShown.h"

DESCRIBE(Component_ObjectInfoBar, ObjectInfoPanel, ObjectName, ObjectDesc, Button_Action_Text, Button_Sell_Amount,
         Label_DragonPower, Button_Action, Button_Sell, Button_Chain, SellIcon, TrashIcon, Button_DragonPower,
         ShowHideButton_LeftArrow, ShowHideButton_RightArrow, TryTriggerObjectAction, TrashSellButtonClicked,
         DragonPowerClicked, ShowHideButtonPressed, ObjectChainInfoButtonClicked)

void Component_ObjectInfoBar::Started() {
    ClearInfo();
    UpdateVisibility(false);
    // Told of each destroyed object, whichever it is; Forget() picks out the one described here.
    DrawnObject::OnObjectDestroy.Add(this, &Component_ObjectInfoBar::Forget);
    Modal_LanguageSelector::OnLanguageChange.Add(this, &Component_ObjectInfoBar::SayAgain);
}

void Component_ObjectInfoBar::SayAgain() {
    if (m_activeInfoObject)
        Tell(*m_activeInfoObject);
    else
        ClearInfo();
}

void Component_ObjectInfoBar::Forget(DrawnObject* gone) {
    if (m_activeInfoObject == gone) ClearInfo();
}

void Component_ObjectInfoBar::HideButtons() {
    SetShown(Button_Action, false);
    SetShown(Button_Sell, false);
    SetShown(Button_Chain, false);
    SetShown(Button_DragonPower, false);
    FitTexts();
}

// Measures the text as laid out on its own, rounded up with 2 to spare: 41.3 becomes 44.
static int WidthOf(const Label& label) {
    TextLayout line;
    line.Set(label.Text(), {.size = label.size, .bold = label.bold});
    return int(std::ceil(line.Size().x)) + 2;
}
// Sizes the bar from the texts and the buttons that are active now, so it has to run after both
// are set. With no buttons, a name of 200 and a description of 400, the width is 78 + max(220,
// 400) + 50 = 528. Without description and buttons the bar takes the low height.
void Component_ObjectInfoBar::FitTexts() {
    constexpr int widest = 1010, start = 78, edge = 50, high = 196, oneLine = 96;
    int end = edge;
    // The button reaching furthest in from the right decides. One 120 wide with an offset of -30
    // needs 120 + 30 + 20 = 170.
    for (Button* each : {Button_Sell.Get(), Button_Action.Get(), Button_DragonPower.Get()})
        if (const Widget* button = each && each->Object().IsActive() ? each->Get<Widget>() : nullptr)
            end = std::max(end, button->Width() - button->right.offset + 20);
    // Both texts are held to what the widest bar leaves; the name gives up 20 more, which are
    // added again as its margin below.
    int room = widest - start - end, name = std::min(WidthOf(*ObjectName), room - 20);
    int text = std::min(ObjectDesc->Text().empty() ? 0 : WidthOf(*ObjectDesc), room);
    ObjectInfoPanel->Get<Widget>()->SetSize(start + std::max(name + 20, text) + end,
                                            text || end > edge ? high : oneLine);
    ObjectName->Get<Sprite>()->SetWidth(name + 40);
    // Ends the description where the space for the buttons begins.
    ObjectDesc->right = Anchor(1, -end);
}

void Component_ObjectInfoBar::Describe(const MatchObjectDefinition& kind, const std::string& text) {
    ObjectName->SetText(kind.InfoPanelHeadlineText());
    (kind.Rarity ? *kind.Rarity : *RarityRecord::Find(RarityID::Common)).FormatRarityLabel(*ObjectName);
    // Brings back the plate that ClearInfo() takes away.
    ObjectName->Get<Sprite>()->fill = 1;
    ObjectDesc->SetText(text);
}

void Component_ObjectInfoBar::ShowFor(DrawnObject& selected) {
    // Selecting the same object again changes nothing. SayAgain() calls Tell() directly and so
    // gets past this.
    if (m_activeInfoObject == &selected) return;
    UIEvents::Rest(Object());
    Tell(selected);
}

void Component_ObjectInfoBar::Tell(DrawnObject& selected) {
    // Stored first, because UpdateActionButtonState() reads it.
    m_activeInfoObject = selected;
    const MatchObjectDefinition& kind = *selected.Definition;
    Describe(kind, selected.GetDescriptionForInfoBar());
    UpdateActionButtonState();

    bool sellable = kind.GetIsSellable(Game::InAnEventArea());
    int value = selected.SellValue();
    // A value of 5 shows the sell icon with the number; a value of 0 shows the trash icon alone,
    // on the same button.
    Button_Sell_Amount->SetText(std::to_string(value));
    SetShown(Button_Sell, sellable);
    SetShown(SellIcon, value > 0);
    SetShown(Button_Sell_Amount, value > 0);
    SetShown(TrashIcon, value < 1);

    SetShown(Button_Chain, kind.HasChain());
    SetShown(Button_DragonPower, selected.IsAMonster());
    if (Label_DragonPower) Label_DragonPower->SetText(std::to_string(kind.DragonPower));
    FitTexts();
}

void Component_ObjectInfoBar::ShowForDefinition(const MatchObjectDefinition& kind) {
    Describe(kind, kind.DescriptionShort_Base());
    UpdateActionButtonState();
    SetShown(Button_Sell, false);
    SetShown(Button_DragonPower, false);
    FitTexts();
}

void Component_ObjectInfoBar::ClearInfo() {
    m_activeInfoObject = nullptr;
    ObjectName->SetText(ScriptLocalization::Get("Script/Selection_Nothing"));
    RarityRecord::Find(RarityID::Common)->FormatRarityLabel(*ObjectName);
    ObjectName->color.a = 0.6f;
    ObjectName->Get<Sprite>()->fill = 0;  // no plate for no name
    ObjectDesc->SetText("");
    HideButtons();
}

// A kind without an action text has no button at all, while one whose taps are used up keeps it,
// but disabled.
void Component_ObjectInfoBar::UpdateActionButtonState() {
    if (!m_activeInfoObject) return;
    std::string action = m_activeInfoObject->Definition->ActionText();
    SetShown(Button_Action, !action.empty());
    Button_Action_Text->SetText(action);
    Button_Action->SetEnabled(m_activeInfoObject->HasTapsAvailable());
}

// ---- buttons ----

static bool StandsOnLivingLand(const DrawnObject& object) {
    // Kinds that need no cells may act anywhere. Others must lie within the board, which is asked
    // before their cells are looked up, and a single dead cell under them is enough to refuse.
    if (!object.Definition->RequiresCellPlacement) return true;
    const Board& board = *Board::Instance();
    if (!board.InBounds_WorldSpaceByPos(object.Position2D(), true, object.HasCategory(CategoryID::WallDrawn)))
        return false;
    return !board.GetMetaCell_CenteredOnDrawn(object.X(), object.Y(), object, false, object.m_metaCell)
                .HasAnyDeadCells();
}

void Component_ObjectInfoBar::TryTriggerObjectAction() {
    // The state is checked at the press, as the object may have changed since the bar was filled.
    if (m_activeInfoObject && m_activeInfoObject->IsInASelectableState() && StandsOnLivingLand(*m_activeInfoObject))
        m_activeInfoObject->TriggerTapBehavior();
}

void Component_ObjectInfoBar::TrashSellButtonClicked() {
    if (!m_activeInfoObject || !m_activeInfoObject->IsInASellableState(false)) return;
    m_activeInfoObject->TrySell(false, false);
    if (SecondTap* taps = SecondTap::Instance().Get()) taps->Catch();  // the button may be gone
}

void Component_ObjectInfoBar::ObjectChainInfoButtonClicked() {
    if (m_activeInfoObject) AsksForChain(*m_activeInfoObject->Definition);
}

void Component_ObjectInfoBar::DragonPowerClicked() {
    if (!m_activeInfoObject || !m_activeInfoObject->IsAMonster()) return;
    std::string header = fmt::format("{}: {}", ScriptLocalization::Get("Script/DragonPower"),
                                     m_activeInfoObject->Definition->DragonPower);
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(
                           header, ScriptLocalization::Get("Script/Dialog_DragonPowerInfo_Body"),
                           ScriptLocalization::Get("Script/Button_GotIt"), false),
                       PopupAdditionMode::STACK);
}

void Component_ObjectInfoBar::ShowHideButtonPressed() {
    // A reference, so the flip is written straight into Game, where UpdateVisibility() reads it.
    bool& shown = Game::Instance()->ShowingObjectInfoBar;
    shown = !shown;
    UpdateVisibility(true);
    // Only folding the bar away asks for the tip, not unfolding it.
    if (!shown) Moments::TipAsked("Tip_InfoBar");
}

void Component_ObjectInfoBar::UpdateVisibility(bool sounds) {
    // Before there is a Game the bar counts as unfolded.
    bool shown = !Game::Instance() || Game::Instance()->ShowingObjectInfoBar;
    if (shown)
        ObjectInfoPanel->Show(sounds);
    else
        ObjectInfoPanel->HideWithParamsEx(sounds, false);
    SetShown(ShowHideButton_LeftArrow, shown);
    SetShown(ShowHideButton_RightArrow, !shown);
}
