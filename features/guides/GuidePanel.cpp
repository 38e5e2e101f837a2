/*
 * Shows a guide's step in the UI and leads from it to the next. ShowGuide keeps the row in static
 * fields and opens or refreshes the panel; ShowGuidePanel then clears what was shown, looks for
 * the UI element if the step needs one, and brings up a text, a talk or a panel. What a tap on the
 * mask does is held in maskCall, which each text replaces, and null means that the tap does
 * nothing. A step ends through EndText, or through EndElement when an element was tapped or
 * dragged. Both ask GuideManager for a next guide first, and record and end the guide when there
 * is none.
 */
#include "features/guides/GuidePanel.h"

#include "engine/host/Clock.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UIPanel.h"
#include "features/activities/puzzle/MainJigsaw.h"
#include "features/activities/ship/ShipActivityManager.h"
#include "features/collection/SkinManager.h"
#include "features/guides/GuideFingerMono.h"
#include "features/guides/GuideManager.h"
#include "game/assets/ABMgr.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/PopPanelBase.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/hud/TvTamselHud.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/panels/UIPanelManager.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(GuidePanel, clickMask, uiMask, more, m_TipObject, m_DialogueObject, m_MergeDrawnObject, m_ShowTipTextLabel,
         m_ShowDialogueTextLabel, m_TipBg, m_TipHeadImg, m_TipBody, m_DialogueRole, m_DialogueRoleNameLabel,
         m_MergeDrawnImg1, m_MergeDrawnImg2, m_UIArrowObj, ClickMask)

// ---- for the guide manager ----

static GuidePanel* Find() {
    return UIPanelManager::Exists() ? dynamic_cast<GuidePanel*>(UIPanelManager::Instance()->GuidePanel.Get()) : nullptr;
}

void GuidePanel::ShowGuide(const GuideData& guide) {
    panel = Find();
    // Row and flag are set before the panel opens, because OnShow reads both.
    curGuideData = &guide;
    isShowGameMask = guide.IsOnBoard() || SkinManager::m_IsPreviewing;
    if (!panel) return;
    // The copy, arrow and finger of the step before must go while the panel stays open, as OnHide
    // doesn't run in between.
    panel->ResetGuideArrowUI();
    if (IsOpen())
        panel->UpdateUI(guide);
    else
        UIPanelManager::Instance()->ShowGuidePanel();
}

bool GuidePanel::IsOpen() { return panel && panel->Object().IsActive(); }
void GuidePanel::Close(bool openChchePanel) {
    if (IsOpen()) panel->OnHide(openChchePanel);
}
void GuidePanel::ShowMergePreview() {
    if (IsOpen()) panel->ShowMergeDrawn();
}
bool GuidePanel::PointsAt(const SceneObject& element) { return panel && panel->element == &element; }

bool GuidePanel::IsPossible() {
    if (!IsOpen()) return false;
    if (!NeedsElement(*curGuideData)) return true;
    // Whoever doesn't get there, as in a list that was scrolled away, may go on by any tap.
    constexpr int longWait = 20;
    // The wait is counted in calls, and ShowUI sets the count back to 0.
    if (++panel->secondsShown == longWait) panel->maskCall = [] { panel->EndText(); };
    if (panel->hightLightObj && panel->element->IsActiveInTree()) return true;
    // It may only have come now.
    panel->ShowGuidePanel();
    return panel->hightLightObj;
}

void GuidePanel::EndStep() {
    if (panel)
        panel->EndText();
    else if (!GuideManager::TryNextGuide()) {
        GuideManager::RecordGuide();
        GuideManager::SetGuideEnd();
    }
}

SceneObject* GuidePanel::WhatToTap() {
    if (!IsOpen()) return nullptr;
    // The copy lies in front of the dark and takes the tap in place of the element. Null while the
    // element hasn't been found.
    return NeedsElement(*curGuideData) ? panel->hightLightObj : panel->clickMask;
}

void GuidePanel::FindTriggleMethod(const std::string& name) {
    // The names have to be spelled as in the guide's data, odd spelling included; an unknown one
    // does nothing.
    if (name == "Coustom_FindChangMainDrawn") MainJigsaw::ChangeMainActivityJigsawMaterial();
    if (name == "Coustom_CheckChangeShip") ShipActivityManager::ChangeShip();
    if (name == "Coustom_FindLottery") BouncingArrow::Enable(HelpArrowTypeID::Tip_Click_LotteryBtn);
}

// ---- the panel ----

void GuidePanel::UpdateUI(const GuideData&) {
    ShowUI();
    ShowGuidePanel();
}

void GuidePanel::OnShow() {
    NormalUIPanel::OnShow();
    Object().SetActive(true);
    ShowUI();
    ShowGuidePanel();
}

void GuidePanel::OnHide(bool openChchePanel) {
    // FindElement has set it; left as it is, the button would stay sought after the guide.
    HudButton::sought.clear();
    ResetGuideArrowUI();
    CloseOtherGudiePanle();
    Object().SetActive(false);
    NormalUIPanel::OnHide(openChchePanel);
}

bool GuidePanel::NeedsElement(const GuideData& guide) {
    return guide.GuideResultsOperaion == GuideTriggerOperation::ClickUIBtn ||
           guide.GuideResultsOperaion == GuideTriggerOperation::DragUI;
}

// Panels that wait may open when neither a mission nor another guide follows.
bool GuidePanel::CanCheckChacePanel() const {
    return curGuideData->TriggerMissionID.empty() && curGuideData->NextGuideID == 0;
}

void GuidePanel::ShowUI() {
    secondsShown = 0;
    // When the board is dark the taps have to reach it, so the mask stays off until a text with a
    // successor needs it.
    clickMask->SetActive(!isShowGameMask);
}

void GuidePanel::HideAll() {
    for (const Ref<SceneObject>& part : {m_MergeDrawnObject, m_TipObject, m_DialogueObject, more})
        if (part) part->SetActive(false);
}

void GuidePanel::Clear() {
    if (!IsOpen()) return;
    panel->HideAll();
    // The mask may still take taps, but they lead nowhere until something is shown again.
    panel->maskCall = nullptr;
}

void GuidePanel::ShowGuidePanel() {
    HideAll();
    CloseOtherGudiePanle();
    // By default a tap ends the step. A step with an element gets no such call, or a tap beside
    // the element would skip it; the texts below may replace either through LeadOn.
    maskCall = [this] { EndText(); };
    if (NeedsElement(*curGuideData)) maskCall = nullptr;
    // These two come before the test below, since they make the copy that it looks for.
    if (curGuideData->GuideResultsOperaion == GuideTriggerOperation::ClickUIBtn) ShowClickUI();
    if (curGuideData->GuideResultsOperaion == GuideTriggerOperation::DragUI) ShowDragUI();
    // Until what it points at is there, it neither speaks nor darkens the screen.
    const bool isThere = !NeedsElement(*curGuideData) || hightLightObj;
    uiMask->SetActive(isThere && !isShowGameMask);
    if (!isThere) return;
    switch (curGuideData->GuideResultsPanel) {
        case GuideTriggerPanel::OpenPanel:
            OpenSingleGuideItemPanel(curGuideData->TriggerPanelName);
            break;
        case GuideTriggerPanel::DialogueText:
            ShowDialogueText(curGuideData->TriggerTextInt);
            break;
        case GuideTriggerPanel::TipText:
            ShowTipText(curGuideData->TriggerTextInt);
            break;
        case GuideTriggerPanel::NONE:
            break;
    }
    if (curGuideData->GuideResultsOperaion == GuideTriggerOperation::MergeSomething) ShowMergeDrawn();
}

// A tap that was on its way when the text appeared doesn't take it away unread.
void GuidePanel::ClickMask() {
    constexpr double deaf = 0.5;
    // A tap 0.3 seconds after the text came is dropped, one after 0.6 seconds counts.
    if (Clock::GameTime() - textSince < deaf) return;
    // Runs a copy, because the call itself may put another function into maskCall, as the next
    // text does.
    if (auto call = maskCall) call();
}

// ---- texts ----

void GuidePanel::ShowTipText(int id) {
    const GuideTipData* tip = GuideManager::m_GuideTipDataList[id];
    if (!tip) return;
    m_TipObject->SetActive(true);
    m_DialogueObject->SetActive(false);
    // A hidden head isn't switched off but tinted black, together with the body.
    Color color = tip->IsHideTipHead ? Color(0, 0, 0) : Color(1, 1, 1);
    m_TipHeadImg->SetTint(color);
    m_TipBody->SetTint(color);
    m_TipHeadImg->Object().SetName(tip->TipHead);
    auto face = FromText<TvTamselHud::Expression>(tip->TipHead);
    TvTamselHud::Show(*m_TipHeadImg, face);
    TvTamselHud::PlayRandomSound(face);
    m_ShowTipTextLabel->SetText(ScriptLocalization::Get(tip->TipTextKey));
    PlaceTip(tip->TipPosition);
    LeadOn(tip->NextTipID, &GuidePanel::ShowTipText);
}

// A positive x moves the left side to the left, a positive y the lower side up. From the initial
// -201 and -35 an offset of (50, 20) gives -251 and -15. Fractions are cut off.
void GuidePanel::PlaceTip(Vec3 offset) {
    m_TipBg->left = Anchor(1, initLeftTipAnchorAbsolute - int(offset.x));
    m_TipBg->bottom = Anchor(0, initBottomtTipAnchorAbsolute + int(offset.y));
    m_TipBg->UpdateAnchors();
}

void GuidePanel::TestUpdateTip() {
    Log::Info("测试引导位置");
    // The base values themselves change, so calls add up: the left goes from -201 to -231 and
    // -261, the bottom from -35 to 25 and 85. Later tips start from there as well.
    initLeftTipAnchorAbsolute -= 30;
    initBottomtTipAnchorAbsolute += 60;
    PlaceTip({});
}

void GuidePanel::ShowDialogueText(int id) {
    const GuideDialogueData* line = GuideManager::m_GuideDialogueDataList[id];
    if (!line) return;
    m_DialogueObject->SetActive(true);
    m_TipObject->SetActive(false);
    m_ShowDialogueTextLabel->SetText(ScriptLocalization::Get(line->DialogueText));
    for (size_t i = 0; i < m_DialogueRole.size(); ++i) {
        Sprite& role = *m_DialogueRole[i];
        // The list of pictures may be shorter than the row of portraits; a portrait without a
        // picture is hidden.
        bool isThere = i < line->RoleImg.size() && !line->RoleImg[i].empty();
        role.Object().SetActive(isThere);
        if (!isThere) continue;
        // RoleIndex counts from 1: 2 lights the portrait at index 1, and 0 leaves all of them dim
        // and small.
        bool speaks = int(i) == line->RoleIndex - 1;
        ExtensionUtils::SetSprite(role, line->RoleImg[i]);
        role.SetTint(speaks ? Color(1, 1, 1) : Color(0.5f, 0.5f, 0.5f));
        role.Object().SetLocalScale(speaks ? 1 : 0.9f);
        // Portraits and name labels share the index, so the template needs a label for each
        // portrait.
        Label& name = *m_DialogueRoleNameLabel[i];
        // The label's parent is switched, so whatever else hangs under it comes and goes with the
        // name.
        name.Object().Parent()->SetActive(speaks);
        if (i < line->RoleNameKey.size()) name.SetText(ScriptLocalization::Get(line->RoleNameKey[i]));
    }
    LeadOn(line->NextDialogueID, &GuidePanel::ShowDialogueText);
}

// A tap shows the next text; the last one ends the guide, unless that waits for something else.
void GuidePanel::LeadOn(int nextID, void (GuidePanel::*show)(int)) {
    textSince = Clock::GameTime();
    // On a dark board the last text lets taps through to the board, while the texts before it
    // still take them.
    bool takesTaps = nextID != 0 || !isShowGameMask;
    clickMask->SetActive(takesTaps);
    if (nextID != 0) maskCall = [this, nextID, show] { (this->*show)(nextID); };
    // After the last text a tap ends the step only if neither the board nor an element is waited
    // for; those end it themselves.
    if (nextID == 0)
        maskCall =
            isShowGameMask || NeedsElement(*curGuideData) ? nullptr : std::function<void()>([this] { EndText(); });
    // Set after maskCall is settled, so the sign shows just when a tap leads on.
    more->SetActive(maskCall != nullptr);
}

void GuidePanel::EndText() {
    // The row is held here because the calls below may set curGuideData to another guide.
    const GuideData& guide = *curGuideData;
    if (GuideManager::TryNextGuide()) return;
    Close(CanCheckChacePanel());
    GuideManager::RecordGuide();
    GuideManager::SetGuideEnd();
    // The mission comes last, when the panel is closed and the guide recorded and ended.
    if (!guide.TriggerMissionID.empty()) GuideManager::HandsOver(guide.TriggerMissionID);
}

// ---- a merge to come ----

void GuidePanel::ShowMergeDrawn() {
    const GuideMergeOperationData* step = GuideManager::CurMergeOperatiopnData();
    m_MergeDrawnObject->SetActive(step && step->IsShowUI);
    if (!step || !step->IsShowUI) return;
    std::string whole = step->MegrePrefabName;
    // The product's name may carry a mark that its place in the chain doesn't know: "Mill_Fix" is
    // looked up as "Mill". The second picture below still uses the full name.
    if (size_t fix = whole.find("_Fix"); fix != whole.npos) whole.erase(fix, 4);
    const auto* made = MatchObjectDefinition::Find(whole);
    auto show = [&](Sprite& image, const MatchObjectDefinition* kind, size_t which) {
        // An unknown kind leaves the sprite as it was, and a missing scale counts as 1.
        if (kind) UiAtlasUtils::SetCreateItemSprite(image, kind);
        image.Object().SetLocalScale(which < step->ShowUIScale.size() ? step->ShowUIScale[which] : 1);
    };
    show(*m_MergeDrawnImg1,
         made ? DiscoveryChainManager::GetChainSiblingAtIndex(made, made->ChainPosition - 1) : nullptr, 0);
    show(*m_MergeDrawnImg2, MatchObjectDefinition::Find(step->MegrePrefabName), 1);
}

// ---- an element of the UI ----

// An active object by names, each somewhere below the one before.
static SceneObject* FindIn(const std::vector<SceneObject*>& tops, std::string_view path) {
    // Goes depth first. For "Shop/Buy" it takes an active Shop and then looks for Buy at any depth
    // below it. Inactive objects are passed over with all their children.
    size_t slash = path.find('/');
    std::string_view name = path.substr(0, slash);
    for (SceneObject* each : tops) {
        if (!each->IsActiveInTree()) continue;
        // Objects made from a prefab may end in "(Clone)"; that is cut off, so "Shop(Clone)"
        // matches "Shop". Without the suffix find gives npos and the whole name is compared.
        if (each->Name().substr(0, each->Name().find("(Clone)")) == name) {
            if (slash == path.npos) return each;
            if (SceneObject* found = FindIn(each->Children(), path.substr(slash + 1))) return found;
        }
        // If the rest of the path isn't below this match, the full path is tried further down, so
        // an inner object of the same name gets its turn.
        if (SceneObject* found = FindIn(each->Children(), path)) return found;
    }
    return nullptr;
}

bool GuidePanel::FindElement() {
    const GuideUIData* tap = GuideManager::m_GuideUIDataList[curGuideData->GuideUIID];
    const GuideDragUIData* drag = GuideManager::m_GuideDragUIDataList[curGuideData->DragUIID];
    // A tap row goes before a drag row; with neither the path is empty.
    std::string path = tap ? tap->ShowUIName : drag ? drag->ShowUIName : "";
    // Told to the buttons before the search, because FindIn sees active objects only.
    HudButton::sought = path;
    HudButton::RefreshAll();
    element = FindIn(Scene::Roots(), path);
    if (!element) DebugTool::LogWarning("展示点击UI为空请检查路径是否正确: {}", path);
    return element;
}

// A copy of it, in front of the dark.
SceneObject& GuidePanel::Highlight() {
    const Widget* original = element->Get<Widget>();
    // The copy becomes a child of the element, so it moves along with it, and zero position and
    // angles put it exactly on top.
    SceneObject& copy = SceneObject::Copy(*element, element);
    hightLightObj = copy;
    copy.SetName("Highlight");
    copy.SetLocalPosition({});
    copy.SetLocalAngles({});
    copy.SetLocalScale(1);
    if (Widget* widget = copy.Get<Widget>(); widget && original) {
        int width = original->Width(), height = original->Height();
        // Anchored to all four sides of its parent, the element, so the copy covers the same area.
        widget->left = Anchor(0.0f), widget->right = Anchor(1.0f), widget->bottom = Anchor(0.0f),
        widget->top = Anchor(1.0f);
        widget->SetSize(width, height);
        widget->overhangs = true;
    }
    // A list inside the copy would otherwise scroll by itself, apart from the original.
    for (ScrollArea* each : copy.GetAllInChildren<ScrollArea>(SceneObject::WithInactive)) each->SetEnabled(false);
    // A UIPanel of its own, one deeper than this panel's, brings the copy in front of the mask.
    copy.GetOrAdd<UIPanel>().depth = Object().Get<UIPanel>()->depth + 1;
    return copy;
}

void GuidePanel::ShowClickUI() {
    // Makes repeated calls harmless to the scene: IsPossible comes here again and again until the
    // element is there, and old copies would pile up.
    ResetGuideArrowUI();
    const GuideUIData* row = GuideManager::m_GuideUIDataList[curGuideData->GuideUIID];
    // Opened before the search, as an element in a closed view can't be found. A view that is on
    // show isn't opened twice.
    if (row && !row->OpenUIPath.empty() && !UIUtil::IsOnShow(row->OpenUIPath))
        UIUtil::OpenView(UIUtil::GetNormalUIPanel(row->OpenUIPath), false);
    if (!row || !FindElement()) return;
    SceneObject& copy = Highlight();
    // The copy's button gets the guide's own handler; the original's is run later, in EndClickUI.
    if (Button* button = copy.GetInChildren<Button>()) button->click.Set(this, [this] { EndClickUI(); });

    // ArrowDirection is the index, so it must lie between 0 and 4; 3 turns the arrow by 270
    // degrees.
    static constexpr float angles[]{0, 180, 0, 270, 90};  // by direction
    SceneObject& arrow = SceneObject::Copy(*m_UIArrowObj, &Object());
    m_UseArrowObj = arrow;
    arrow.SetLocalAngles({0, 0, angles[int(row->ArrowDirection)]});
    arrow.SetActive(true);
    // Places the arrow at once instead of leaving it for a moment where the template has it.
    _OnUpdate();
}

// The arrow keeps beside the element, but isn't cut off with it at the edge of a list.
void GuidePanel::_OnUpdate() {
    if (!curGuideData) return;
    LeadFinger();
    const GuideUIData* row = GuideManager::m_GuideUIDataList[curGuideData->GuideUIID];
    if (!m_UseArrowObj || !element || !row) return;
    // Starts from the element each time, so the offset of the row doesn't add up from call to
    // call.
    m_UseArrowObj->SetPosition(element->Position());
    m_UseArrowObj->SetLocalPosition(m_UseArrowObj->LocalPosition() + row->ArrowPosition);
}

void GuidePanel::ShowDragUI() {
    ResetGuideArrowUI();
    const GuideDragUIData* row = GuideManager::m_GuideDragUIDataList[curGuideData->DragUIID];
    if (!row || !FindElement()) return;
    SceneObject& copy = Highlight();
    auto *own = element->GetInChildren<EventTrigger>(), *copied = copy.GetInChildren<EventTrigger>();
    if (own && copied) {
        copied->click.Clear();
        // The drag happens on the copy, but the original's handlers do the work. EndDragUI is
        // added behind the original's dragEnd, since it closes the panel and destroys the copy.
        copied->dragStart.Set(own, [own] { own->dragStart.Run(*own); });
        copied->dragEnd.Set(own, [own] { own->dragEnd.Run(*own); });
        copied->dragEnd.Add(this, [this] { EndDragUI(); });
    }
    SceneObject* finger = Globals::CreateFromPrefab("Guide/GuideFingerUI");
    if (!finger) return;
    m_DragUIFingle = *finger;
    // It isn't cut off with the element at the edge of a list.
    finger->SetParent(&Object(), false);
    finger->SetLocalScale(1);
    // An empty value equals no position, so LeadFinger is sure to start the finger.
    fingerFrom.reset();
    LeadFinger();
}

// Its panel may still be sliding in: the finger begins anew until the element rests.
void GuidePanel::LeadFinger() {
    const GuideDragUIData* row = GuideManager::m_GuideDragUIDataList[curGuideData->DragUIID];
    // As long as the element hasn't moved since the last start, the finger's motion is left alone;
    // restarting it on each update would hold it at its beginning.
    if (!m_DragUIFingle || !element || !row || fingerFrom == element->Position()) return;
    fingerFrom = element->Position();
    m_DragUIFingle->SetPosition(*fingerFrom);
    // DragEndPos is an offset from the element, in the local space of this panel.
    m_DragUIFingle->Get<GuideFingerMono>()->MoveFinger(m_DragUIFingle->LocalPosition() + row->DragEndPos, true);
}

// The tap does what the element itself does.
void GuidePanel::EndClickUI() {
    // The panel is closed by the time this runs, so the button is taken from the original element
    // and not from the copy, which is gone.
    EndElement([this] {
        Button* button = element ? element->GetInChildren<Button>() : nullptr;
        if (button && button->click.Count() > 0) button->click.Run(*button, 0);
    });
}
void GuidePanel::EndDragUI() {
    EndElement([] {});
}

// Panels that wait come after what the element has opened.
void GuidePanel::EndElement(std::function<void()> act) {
    // Asked for now, because the calls below may change the current guide.
    bool openNext = CanCheckChacePanel();
    // Close clears the element by way of OnHide. It is kept here and put back for act, then
    // cleared again, so that PointsAt no longer names it.
    Ref<SceneObject> tapped = element;
    Close(false);
    element = tapped;
    act();
    element = nullptr;
    // When another guide follows, this one isn't recorded here and the waiting panels stay back.
    if (GuideManager::TryNextGuide()) return;
    GuideManager::RecordGuide();
    GuideManager::SetGuideEnd();
    if (openNext) UIUtil::OpenWaiting();
}

void GuidePanel::ResetGuideArrowUI() {
    element = nullptr;
    for (Ref<SceneObject>* each : {&hightLightObj, &m_UseArrowObj, &m_DragUIFingle}) {
        // The field is emptied before the object goes, so nothing here can reach it while it is
        // being destroyed.
        if (SceneObject* made = std::exchange(*each, nullptr)) {
            made->SetActive(false);
            made->Destroy();
        }
    }
}

// ---- panels of their own ----

void GuidePanel::OpenSingleGuideItemPanel(const std::string& name) {
    // A bundle path is taken as it is; a plain name such as "Intro" becomes "Guide/Intro".
    std::string path = ABMgr::IsABPath(name) ? name : "Guide/" + name;
    // It doesn't close by itself, so the reference is needed for CloseOtherGudiePanle, which runs
    // at the next step and on hiding.
    curGuideSigleItemPop =
        PopPanelBase::ShowPopPanel(path, Object().Child(0), {.showBackdrop = false, .canAutoClose = false});
}
void GuidePanel::CloseOtherGudiePanle() {
    // Emptied before HideSelf, so a call that comes back here meanwhile finds nothing to hide.
    if (PopPanelBase* shown = std::exchange(curGuideSigleItemPop, nullptr)) shown->HideSelf();
}
