// A look that is tried on where its owner stands: the view goes there, and all else makes room until the player has
// seen enough.
#include "features/collection/SkinManager.h"
#include "features/collection/SkinMono.h"
#include "features/guides/GuideOperation.h"
#include "features/levels/GameEnvironmentManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Cell.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/motion/IdleMotion.h"
#include "game/ui/panels/NormalUIPanel.h"
#include "game/ui/panels/UIUtil.h"

class PreviewSkinPanel : public NormalUIPanel {
    DESCRIBED(PreviewSkinPanel, NormalUIPanel)
public:
    void OnShow() override {
        NormalUIPanel::OnShow();
        Object().SetActive(true);
    }
    // Hiding the panel is what ends the preview: the owners get their worn look back, and the HUD
    // returns. The ID comes from previewSkinID, which StartPreview has set before the panel opens.
    void OnHide(bool openNext) override {
        NormalUIPanel::OnHide(openNext);
        Object().SetActive(false);
        SkinManager::Instance()->EndPreviewSkin(SkinManager::Instance()->previewSkinID);
    }
    void OnClickClose() { OnHide(true); }
};
DESCRIBE(PreviewSkinPanel, OnClickClose)

// ---- whom it is about ----

// Shows the look on all that wear it here; the place of the first is where one can see it.
template <class OnDecoration, class OnObject>
static std::optional<Vec2> OnOwners(const SkinDefinitionData& skin, OnDecoration onDecoration, OnObject onObject) {
    // Stays empty if no owner stands here, which PreviewSkin takes as a sign to give up.
    std::optional<Vec2> place;
    if (skin.IsDecorate) {
        for (DrawnDecorate* each : DrawnDecorate::All(skin.DrawnPrefabName)) {
            onDecoration(*each);
            if (!place) place = each->Object().Position().Flat();
        }
    } else if (DrawnObject* object = DrawnObjectManager::Instance()->FindDrawn(skin.DrawnPrefabName)) {
        // An object without a DrawnSkin is not dressed, yet its place still counts.
        if (auto* wearer = object->Get<DrawnSkin>()) onObject(*object, *wearer);
        place = object->Position().Flat();
    }
    return place;
}

// Weather belongs to the level and not to an owner, so it goes another way and returns early. For
// the rest the choice has to be stored before SetCurSkin, which reads the index back from
// SkinManager. An unknown ID changes nothing.
void SkinManager::WearSkin(int skinID) {
    const SkinDefinitionData* skin = GetSkinDefinition(skinID);
    if (!skin) return;
    if (skin->Type == SkinType::Weather) return GameEnvironmentManager::Instance()->SetLevelWeatherSkin(skinID);
    SetDrawnSkin(skinID);
    OnOwners(
        *skin, [](DrawnDecorate& decoration) { decoration.SetCurSkin(); },
        [](DrawnObject&, DrawnSkin& wearer) { wearer.SetCurSkin(); });
}

// ---- the preview ----

static void Lift(const DrawnObject& object, bool up) {
    // An object that stands on no cell has no cell sorting to change, so it is left as it is.
    const Cell* cell = object.m_metaCell ? object.m_metaCell.Anchor() : nullptr;
    if (!cell) return;
    if (up)
        Board::Instance()->ChangeCellSort(cell->m_xIndex, cell->m_yIndex, true, true);
    else
        Board::Instance()->ResetCellSort(cell->m_xIndex, cell->m_yIndex, true, true);
}

// The flag and the ID are set before PreviewSkin, since that may end the preview at once and clear
// the flag again. The panel is opened by the callback handed to the HUD, not here.
void SkinManager::StartPreview(int skinID) {
    SkinManager& skins = *Instance();
    m_IsPreviewing = true;
    skins.previewSkinID = skinID;
    skins.PreviewSkin(
        skinID, {Hud::Instance().Get(), [] { UIUtil::OpenView(UIUtil::GetNormalUIPanel("PreviewSkinPanel"), false); }});
}

void SkinManager::AskToPreviewAtHome(int skinID, const Callback<>& leaving) {
    auto ask = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Skin_preview"));
    ask->SetShowOrder(false);
    ask->isShowCancelBtn = true;
    // Runs only on confirmation, so cancelling leaves the state untouched. The flag and the ID
    // must be set before the level loads: the LevelEntered handler looks at the flag to decide
    // whether to go on with the preview at home.
    ask->ConfirmCallback = [=] {
        leaving();
        m_IsPreviewing = true;
        Instance()->previewSkinID = skinID;
        Game::Instance()->LoadLevel(ConstUtils::Level_Home);
    };
    PopupManager::Show(ask, PopupAdditionMode::STACK);
}

// On an island that was just entered: its HUD has to stand in its place, and whoever wears the look has to be dressed.
static Routine GoOn() {
    co_await NextFrame();
    co_await NextFrame();
    // Asked again, because the preview may have ended during the two frames of waiting.
    if (SkinManager::m_IsPreviewing) SkinManager::StartPreview(SkinManager::Instance()->previewSkinID);
}

static const bool keepsScreen =
    Questions::KeepsScreen.Join("a look that is tried on", [] { return SkinManager::m_IsPreviewing; });
// A second tap on "Okay" would select something there, or send the view elsewhere.
static const bool holdsStill = Questions::MayTouch.Join(
    "a look that is tried on", [](const DrawnObject*) { return !SkinManager::m_IsPreviewing; });
static const bool goesOn = Moments::LevelEntered.Join(LevelTurn::SkinPreview, "a look that is tried on", [](Level&) {
    if (SkinManager::m_IsPreviewing) Hud::Instance()->Run(GoOn());
});

// With the HUD the player could leave, and nothing would open any more.
static void ShowEye(bool on) {
    if (SceneObject* eye = Hud::Instance() ? Hud::Instance()->Object().Find("Hide") : nullptr) eye->SetActive(on);
}

// Hides what is in the way, dresses every owner found, then moves the camera and sends the HUD
// off. finishAction goes along with the HUD, so it is dropped if there is nobody to show.
void SkinManager::PreviewSkin(int skinID, Callback<> finishAction) {
    ShowEye(false);
    DrawnObjectManager::Instance()->HideAllFlyObject();
    GuideStage::ShowGameMask();
    const SkinDefinitionData* skin = GetSkinDefinition(skinID);
    std::optional<Vec2> place;
    if (skin)
        place = OnOwners(
            *skin,
            [&](DrawnDecorate& decoration) {
                decoration.SetCurSkin(skin->SkinIndex);
                // After SetCurSkin, so that the renderables of the new model are raised too.
                decoration.ChangeSort();
            },
            [&](DrawnObject& object, DrawnSkin& wearer) {
                wearer.SetCurSkin(skin->SkinIndex);
                Lift(object, true);
            });
    // An unknown skin or an absent owner ends up here. EndPreviewSkin undoes the mask, the hidden
    // button and the hidden flying objects from above.
    if (!place) return EndPreviewSkin(skinID);
    constexpr float fixPreviewCameraY = 1.4f;
    CameraManager& camera = *CameraManager::Instance();
    // The camera aims 1.4 above the owner: for a place at y 2 it goes to 3.4.
    camera.SwoopTo(place->x, place->y + fixPreviewCameraY);
    // A zoom of 0 in the definition means that the current zoom is kept. The skin can't be null
    // here, as a place is found only with one.
    if (skin->PreviewCameraZoom != 0) camera.SwoopZoomTo(skin->PreviewCameraZoom);
    Hud::Instance()->HideAll(std::move(finishAction));
}

// Undoes PreviewSkin, and also serves when that gave up halfway, so each step has to bear being
// called without a full preview before it.
void SkinManager::EndPreviewSkin(int skinID) {
    m_IsPreviewing = false;
    ShowEye(true);
    GuideStage::CloseGameMask();
    if (const SkinDefinitionData* skin = GetSkinDefinition(skinID))
        OnOwners(
            *skin,
            [](DrawnDecorate& decoration) {
                // Without an index this puts the worn look back. Its model is new and has its own
                // layers; ResortSort takes care of the parts that were not replaced.
                decoration.SetCurSkin();
                decoration.ResortSort();
            },
            [](DrawnObject& object, DrawnSkin& wearer) {
                wearer.SetCurSkin();
                Lift(object, false);
            });
    if (Ref<Hud> hud = Hud::Instance()) hud->ShowAllByTween();
    DrawnObjectManager::Instance()->ShowAllFlyObject();
    UIUtil::CloseView(nullptr, true);
}
