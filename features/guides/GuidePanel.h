// What the running guide says and shows in the UI: texts of the guide character, lines of a talk, a merge to come, and
// the element that the player shall tap or drag, which stands out of the dark with an arrow. GuideManager opens it.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/guides/GuideTables.h"
#include "game/ui/panels/NormalUIPanel.h"

class Button;
class PopPanelBase;

class GuidePanel : public NormalUIPanel {
    DESCRIBED(GuidePanel, NormalUIPanel)
public:
    // ---- for the guide manager; without a panel in the scene they do nothing ----
    static void ShowGuide(const GuideData& guide);
    static void ShowMergePreview();
    static void Clear();  // nothing is said for a moment
    static void Close(bool openChchePanel);
    static bool IsOpen();
    // It waits until an element of the UI is tapped or dragged.
    static bool NeedsElement(const GuideData& guide);
    // Whether the player can still get on with it here.
    static bool IsPossible();
    static void EndStep();
    static SceneObject* WhatToTap();  // to get on
    // The guide waits for a tap on this element.
    static bool PointsAt(const SceneObject& element);
    // An action that a guide runs at its end.
    static void FindTriggleMethod(const std::string& name);

    // ---- the panel ----
    void UpdateUI(const GuideData& guide);
    void OnShow() override;
    void OnHide(bool openChchePanel) override;
    void _OnUpdate() override;
    void ShowMergeDrawn();
    void ClickMask();
    void TestUpdateTip();  // for developers: the box goes up and left, to find its place

    // ---- set by the template ----
    Ref<SceneObject> clickMask, uiMask;  // takes all taps; darkens the screen
    Ref<SceneObject> more;               // a tap leads on
    Ref<SceneObject> m_TipObject, m_DialogueObject, m_MergeDrawnObject;
    Ref<Label> m_ShowTipTextLabel, m_ShowDialogueTextLabel;
    Ref<Widget> m_TipBg;  // its left and lower side place the box
    Ref<Sprite> m_TipHeadImg, m_TipBody;
    std::vector<Ref<Sprite>> m_DialogueRole;
    std::vector<Ref<Label>> m_DialogueRoleNameLabel;
    Ref<Sprite> m_MergeDrawnImg1, m_MergeDrawnImg2;
    Ref<SceneObject> m_UIArrowObj;

private:
    void ShowUI();
    void HideAll();
    void ShowGuidePanel();
    void ShowTipText(int id);
    void ShowDialogueText(int id);
    void PlaceTip(Vec3 offset);
    void LeadOn(int nextID, void (GuidePanel::*show)(int));
    void EndText();

    bool FindElement();
    SceneObject& Highlight();
    void ShowClickUI();
    void ShowDragUI();
    void LeadFinger();
    void EndClickUI();
    void EndDragUI();
    void EndElement(std::function<void()> act);
    void ResetGuideArrowUI();
    void OpenSingleGuideItemPanel(const std::string& name);
    void CloseOtherGudiePanle();

    bool CanCheckChacePanel() const;

    static inline Ref<GuidePanel> panel;
    static inline const GuideData* curGuideData = nullptr;  // also when the manager has let go of it
    static inline bool isShowGameMask = false;              // the board is dark, not the screen

    std::function<void()> maskCall;
    int secondsShown = 0;
    double textSince = 0;  // the game's time
    Ref<SceneObject> element, hightLightObj, m_UseArrowObj, m_DragUIFingle;
    std::optional<Vec3> fingerFrom;
    Ref<PopPanelBase> curGuideSigleItemPop;
    int initLeftTipAnchorAbsolute = -201, initBottomtTipAnchorAbsolute = -35;
};
