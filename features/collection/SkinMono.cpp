/*
 * Dresses board objects and decorations in the look chosen in SkinManager, offers a tapped
 * decoration its other looks, and drives the idling of characters. A look is a model made from a
 * prefab and hung under a SkinMono; DrawnSkin and DrawnDecorate pass it the owner's name and an
 * index. Board objects are dressed when the ObjectAppeared moment comes, decorations when they
 * start. For a preview both can be given another index, and SetCurSkin without an index puts the
 * chosen look back.
 */
#include "features/collection/SkinMono.h"

#include <set>

#include "engine/animation/Figure.h"
#include "engine/host/Clock.h"
#include "engine/host/Random.h"
#include "engine/input/Collider.h"
#include "engine/render/MeshRenderable.h"
#include "engine/render/SpriteRenderer.h"
#include "features/collection/SkinChangePanel.h"
#include "features/collection/SkinManager.h"
#include "features/guides/GuideManager.h"
#include "game/board/CameraManager.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/InWorldPop.h"

DESCRIBE(SkinMono)
DESCRIBE(DrawnSkin)
DESCRIBE(DrawnDecorate)
DESCRIBE(Ui_Component_DecorateSkin, ClickViewSkin)
DESCRIBE(ActiveInPreview)
DESCRIBE(RoleSpineControl, changeRandomTime, showSpineIndex)

// ---- a look ----

SceneObject* SkinMono::SetSkin(const std::string& owner) {
    return SetSkinByIndex(owner, SkinManager::Instance()->GetCurDrawnSkinIndex(owner));
}
// The old model goes before the new one is made, so a prefab that can't be created leaves the
// owner without a model, and the caller gets null. Without a definition the name is built from the
// arguments: owner "Fox" and index 2 give "Skin/Fox/2".
SceneObject* SkinMono::SetSkinByIndex(const std::string& owner, int skinIndex) {
    const SkinDefinitionData* skin = SkinManager::Instance()->GetSkinDefinition(owner, skinIndex);
    if (SceneObject* before = Object().Child(0)) {
        before->SetActive(false);
        before->Destroy();
    }
    const std::string name = skin ? skin->BoardTemplate() : fmt::format("Skin/{}/{}", owner, skinIndex);
    SceneObject* made = Globals::CreateFromPrefab(name);
    if (!made) return nullptr;
    made->SetName(name);
    made->SetParent(&Object(), false);
    made->SetLocalPosition({});
    return made;
}

// ---- on a board object ----

static const bool joined = Moments::ObjectAppeared.Join(ObjectTurn::Skins, "looks", [](DrawnObject& object) {
    if (auto* skin = object.Get<DrawnSkin>()) skin->SetCurSkin();
});

const std::string& DrawnSkin::Owner() const { return Get<DrawnObject>()->Definition->PrefabName; }

// A look whose time is past is replaced by the default in SkinManager first; only then is the
// index read, or the expired look would be put on again.
void DrawnSkin::SetCurSkin() {
    SkinManager& skins = *SkinManager::Instance();
    if (skins.IsPast(skins.GetCurDrwanSkinID(Owner()))) skins.SetDefultSkin(Owner());
    SetCurSkin(skins.GetCurDrawnSkinIndex(Owner()));
}
// The model follows skinIndex, but the deadline comes from the definition found by the owner's
// name alone. Trying on another look therefore doesn't change when the worn one runs out.
void DrawnSkin::SetCurSkin(int skinIndex) {
    Ref(Object().GetInChildren<SkinMono>(SceneObject::WithInactive))->SetSkinByIndex(Owner(), skinIndex);
    SkinManager& skins = *SkinManager::Instance();
    const SkinDefinitionData* worn = skins.GetSkinDefinition(Owner());
    cutdownSkinTime = worn && skins.IsTimeSkin(worn->ID) ? worn->SkinTimeStamp : std::nullopt;
}
// An expired look stays until the object is idle, so it doesn't change in the middle of something.
// SetCurSkin then sets the deadline anew, or empties it for a look without a time limit.
void DrawnSkin::EachFrame() {
    if (!cutdownSkinTime || !cutdownSkinTime->Done() || !Get<DrawnObject>()->Idle()) return;
    SetCurSkin();
}

// ---- in the sea ----

static std::set<std::string> decorateDefinitions;
static const bool loads = LoadSequence::Join("decorations", DrawnDecorate::LoadDecorateDefinition);

// Emptied first, so that loading again doesn't keep names that have left the table.
void DrawnDecorate::LoadDecorateDefinition() {
    decorateDefinitions.clear();
    ReadTables({"_Data_DrawnDecorate Definition"}, "PrefabName",
               [](const ExcelRow& row) { decorateDefinitions.insert(row["PrefabName"].String()); });
}
std::vector<DrawnDecorate*> DrawnDecorate::All(const std::string& name) {
    std::vector<DrawnDecorate*> found;
    // A name outside the table returns here, which spares the search through the whole scene.
    if (!decorateDefinitions.contains(name)) return found;
    for (DrawnDecorate* each : Scene::FindAll<DrawnDecorate>())
        if (each->Object().Name() == name) found.push_back(each);
    return found;
}

void DrawnDecorate::Started() { SetCurSkin(); }
void DrawnDecorate::SetCurSkin() { SetCurSkin(SkinManager::Instance()->GetCurDrawnSkinIndex(Object().Name())); }
void DrawnDecorate::SetCurSkin(int skinIndex) {
    SetSkinCollider(Ref(Object().GetInChildren<SkinMono>())->SetSkinByIndex(Object().Name(), skinIndex));
}
// Gives the decoration itself the outline of its new model. With no model, or one without a
// polygon, the previous outline stays.
void DrawnDecorate::SetSkinCollider(SceneObject* skin) {
    if (const auto* shape = skin ? skin->Get<PolygonCollider>() : nullptr)
        Object().GetOrAdd<PolygonCollider>().path = shape->path;
}

// Sprites that are to stay keep their layer, all else goes up.
void DrawnDecorate::ChangeSort() {
    // A second call would note "GuideMask" as the old layer, and ResortSort could no longer bring
    // the real ones back.
    if (!oldSortLayers.empty()) return;
    for (Renderable* each : Object().GetAllInChildren<Renderable>()) {
        oldSortLayers.emplace_back(each, each->sortingLayer);
        if (!dynamic_cast<SpriteRenderer*>(each) || !each->Get<ActiveInPreview>())
            each->sortingLayer = SortingLayer("GuideMask");
    }
}
void DrawnDecorate::ResortSort() {
    // The exchange empties the list, which lets ChangeSort work again. Renderables that no longer
    // exist, such as those of a replaced model, are passed over.
    for (auto& [each, layer] : std::exchange(oldSortLayers, {}))
        if (each) each->sortingLayer = layer;
}

void DrawnDecorate::On_GameObject_Tapped() {
    // On other levels no look can be put on.
    if (Game::InAHomeArea() && !GuideManager::isGuiding() && SkinManager::Instance()->GetDrawnSkinData(Object().Name()))
        Ui_Component_DecorateSkin::Show(*this);
}

void Ui_Component_DecorateSkin::Show(DrawnDecorate& decoration) {
    DrawnObjectManager& manager = *DrawnObjectManager::Instance();
    if (manager.IsAnyPopOpen()) return;
    SceneObject* made =
        manager.GetDrawnPop("Ui_InWorld_BtnDecoarateSkin", InputManager::MouseFingerPositionWorldSpace().Flat(), 0);
    if (!made) return;
    made->Get<Ui_Component_DecorateSkin>()->decoration = decoration;
    made->SetActive(true);
    InWorldPop::PlaceInView(*made);
    Tween::PunchScale(*made, "PunchConfirmPopup", 1, 0.00025f);
}
void Ui_Component_DecorateSkin::ClickViewSkin() {
    Vec3 place = decoration->Object().Position();
    DrawnObjectManager::Instance()->CloseAllPop();
    constexpr float abovePanel = 1.6f;
    // The view centres on a point 1.6 below the decoration, to keep it clear of the panel: at y 5
    // the camera goes to 3.4.
    CameraManager::Instance()->SwoopTo(place.x, place.y - abovePanel);
    SkinChangePanel::Open(decoration->Object().Name(), true);
}

// ---- a character ----

void RoleSpineControl::Created() {
    // ChangeTime starts at 0, so without this the first frame would already leave "idle".
    ChangeTime = Random::Range(changeRandomTime.x, changeRandomTime.y);
    PlaySpine("idle", true);
}
// One countdown serves both phases: a random pause while "idle" plays, then the length of the show
// clip, then "idle" again.
void RoleSpineControl::EachFrame() {
    ChangeTime -= Clock::FrameTime();
    if (ChangeTime > 0) return;
    Figure& figure = *Get<Figure>();
    if (figure.Playing() == "idle") {
        // With showSpineIndex 3, Range gets 1 and 4 for "show1" to "show3"; this relies on its
        // whole-number form leaving out the upper bound.
        const std::string show = fmt::format("show{}", Random::Range(1, showSpineIndex + 1));
        PlaySpine(show, false);
        ChangeTime = figure.Length(show);
    } else {
        PlaySpine("idle", true);
        ChangeTime = Random::Range(changeRandomTime.x, changeRandomTime.y);
    }
}
void RoleSpineControl::Greet() {
    PlaySpine("show1", false);
    // Replaces what was left of the pause, which could otherwise run out early; EachFrame returns
    // to "idle" once the clip is over.
    ChangeTime = Get<Figure>()->Length("show1");
}
static const bool greets = Moments::Merged.Join("characters greet", [](const Merge&, DrawnObject& made) {
    if (auto* character = made.Object().GetInChildren<RoleSpineControl>()) character->Greet();
});

void RoleSpineControl::PlaySpine(const std::string& name, bool isLoop) { Get<Figure>()->Play(name, isLoop); }
