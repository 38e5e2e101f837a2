/*
 * Shows the looks of one owner as a row of icons around a middle index, and lets the middle one be
 * worn or leads to the activity that gives it. Opening sets the owner and the index before the
 * view opens; filling then builds the row, lays it out and shows the middle look's texts, buttons
 * and model. A step changes the index and repeats the last two parts without rebuilding the row.
 * The index counts in a list that is made anew at each call, so rows, index and list must keep the
 * same order.
 */
#include "features/collection/DrawnSkinPreviewPanel.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Sprite.h"
#include "features/collection/RoleDataManager.h"
#include "features/collection/SkinActivity.h"
#include "features/collection/SkinManager.h"
#include "features/guides/GuideManager.h"
#include "game/assets/AudioManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/TapPopups.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(DrawnSkinPreviewPanel, movePos, midScale, ClickNext, ClictLast, ClickChose, ClickUnlock)
DESCRIBE(SkinTabMenu)

// ---- who opens it ----

static const bool opens = TapPopups::Join(
    PopupTurn::Wardrobes,
    [](DrawnObject& object) {
        // A tap opens the wardrobe for finished characters that wear a look at the moment (its id
        // isn't 0), and not while a guide claims the click.
        return object.HasCategory(CategoryID::RoleEnd) && !GuideManager::TakesClick() &&
               SkinManager::Instance()->GetCurDrwanSkinID(object.Definition->PrefabName) != 0;
    },
    [](DrawnObject& object) { DrawnSkinPreviewPanel::Open(object.Definition->PrefabName); });

// Or else on the first: a look from a group that isn't loaded can't be shown.
void DrawnSkinPreviewPanel::Open(const std::string& owner, int look) {
    // The owner must be set before Looks() is asked, since that reads it. CheckRemoveSkin goes
    // ahead of both the list and the worn look, so that whatever it changes is already seen by
    // them.
    SkinManager& skins = *SkinManager::Instance();
    auto* panel = UIUtil::Get<DrawnSkinPreviewPanel>("DrawnSkinPreviewPanel");
    if (!panel) return;
    skins.CheckRemoveSkin(owner);
    panel->owner = owner;
    std::vector<int> looks = panel->Looks();
    // Its other looks were only lent.
    if (looks.empty()) return TipsManager::ShowTipKey("Dialogs/SkinPastTip");
    // A look of 0 means the worn one. With looks 11, 12, 13 and 12 worn, look 0 gives index 1 and
    // look 13 gives index 2; an id that isn't in the list gives index 0.
    auto middle = std::ranges::find(looks, look ? look : skins.GetCurDrwanSkinID(owner));
    panel->curShowSkinIndex = middle == looks.end() ? 0 : int(middle - looks.begin());
    UIUtil::OpenView(panel);
}

// ---- what it shows ----

std::vector<int> DrawnSkinPreviewPanel::Looks() const {
    // An owner without a record has no looks. Ids without a definition are dropped here, which is
    // why Middle() and Fill() may dereference what GetSkinDefinition returns for the ids that are
    // left.
    const SkinData* record = SkinManager::Instance()->GetDrawnSkinData(owner);
    std::vector<int> looks = record ? record->AllSkinIDList : std::vector<int>{};
    std::erase_if(looks, [](int id) { return !SkinManager::Instance()->GetSkinDefinition(id); });
    return looks;
}
const SkinDefinitionData& DrawnSkinPreviewPanel::Middle() const {
    // Needs an index within the list: at() throws on an empty or shorter one. The list is a
    // temporary, but the reference is to the definition and not into the list.
    return *SkinManager::Instance()->GetSkinDefinition(Looks().at(size_t(curShowSkinIndex)));
}

void DrawnSkinPreviewPanel::Fill() {
    // A slide that was cut short may have left this set, and the layout below starts no slide
    // whose end would clear it; Step() would then refuse to move.
    isMoving = false;
    SkinManager& skins = *SkinManager::Instance();
    if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(owner))
        Parts(*dialog).Text("Title", kind->Name());
    // Rows come in the order of Looks(), so a row's number is also its value for curShowSkinIndex.
    rows->Show(Looks(), [&](Parts icon, int id) {
        const SkinDefinitionData& skin = *skins.GetSkinDefinition(id);
        Sprite& picture = icon.Get<Sprite>("Icon");
        UiAtlasUtils::SetSpriteByAtlas(picture, skin.Picture(), true);
        ExtensionUtils::SetSpriteByType(picture, 250, SpriteSizeType::BasedOnHeight);
        // All but the first are something special.
        icon.whole.Get<Sprite>()->color = skin.SkinIndex == 1 ? Color() : Color{1, 0.91f, 0.66f, 1};
        // Both marks belong to home areas; elsewhere the looks can be viewed, but nothing tells
        // which are owned or worn.
        icon.Shown("Locked", Game::InAHomeArea() && !skins.HasDrawnSkin(id));
        icon.Shown("Worn", Game::InAHomeArea() && skins.GetCurDrwanSkinID(owner) == id);
    });
    PlaceIcons(false);
    ShowSkinInfo();
}

// Places each icon by its distance from the middle, at once or as a slide. With the default sizes
// and index 1 of four icons, x is -280, 0, 280 and 560, the scale is 1, 1.5, 1 and 1, and the last
// one has alpha 0, being two steps away.
void DrawnSkinPreviewPanel::PlaceIcons(bool slowly) {
    constexpr float moveTime = 0.5f;
    for (int i = 0; SceneObject* icon = (*rows)[i]; ++i) {
        int distance = i - curShowSkinIndex;
        float x = float(distance) * movePos, scale = distance ? 1 : midScale, alpha = std::abs(distance) > 1 ? 0 : 1;
        // An earlier slide would go on pulling the icon to its old place.
        Tweens::Stop(*icon);
        if (slowly) {
            // Each icon reports its own end, but all take the same time, so the first report may
            // already free Step().
            Tweens::MoveTo(*icon, {x, 0, 0}, moveTime).Ease(Ease::InOutQuad).OnEnd(this, [this] { isMoving = false; });
            Tweens::ScaleTo(*icon, scale, moveTime).Ease(Ease::InOutQuad);
            Tweens::FadeTo(*icon, alpha, moveTime);
        } else {
            icon->SetLocalPosition({x, 0, 0});
            icon->SetLocalScale(scale);
            icon->Get<Widget>()->color.a = alpha;
        }
    }
    Parts parts(*dialog);
    // The arrows vanish at the ends of the row, by the same limits that Step() checks.
    parts.Shown("Last", curShowSkinIndex > 0);
    parts.Shown("Next", curShowSkinIndex + 1 < rows->Count());
}

void DrawnSkinPreviewPanel::Step(int by) {
    // There is no wrapping round: with three looks, a step on from index 2 gives 3 and is dropped,
    // as is one back from 0. Taps during a slide are dropped too.
    int next = curShowSkinIndex + by;
    if (isMoving || next < 0 || next >= rows->Count()) return;
    // Set before the slide starts, since the ends of its tweens are what clear it.
    isMoving = true;
    curShowSkinIndex = next;
    AudioManager::Instance()->PlayByClipName("SFX_Bundle_PageFlipSound");
    PlaceIcons(true);
    ShowSkinInfo();
}

void DrawnSkinPreviewPanel::ShowSkinInfo() {
    SkinManager& skins = *SkinManager::Instance();
    const SkinDefinitionData& skin = Middle();
    bool isWorn = skins.GetCurDrwanSkinID(owner) == skin.ID, isOwned = skins.HasDrawnSkin(skin.ID);
    Parts parts(*dialog);
    parts.Text("Name", skin.Name());
    parts.Text("Description", skin.Description());
    // Wear and Win exclude each other through isOwned; outside home areas all three are hidden.
    parts.Shown("Wear", Game::InAHomeArea() && isOwned && !isWorn);
    parts.Shown("Wears", Game::InAHomeArea() && isWorn);
    parts.Shown("Win", Game::InAHomeArea() && !isOwned);
    parts.Shown("Time", skins.IsTimeSkin(skin.ID));
    // Makes the next frame write the time of the new look, as any text differs from an empty one.
    // The label itself is filled in EachFrame().
    shownTime.clear();
    SetSkinByID(skin);
}

void DrawnSkinPreviewPanel::SetSkinByID(const SkinDefinitionData& skin) {
    SceneObject& stage = *dialog->Find("Stage/Model");
    // The stage holds one model, as its first child. The old one is hidden first, so that it can't
    // be seen beside the new one, whenever its removal takes effect.
    if (SceneObject* before = stage.Child(0)) {
        before->SetActive(false);
        before->Destroy();
    }
    SceneObject* model = Globals::CreateFromPrefab(skin.UITemplate());
    // Without a prefab the stage stays empty; texts and buttons are already set by then.
    if (!model) return;
    model->SetName(skin.IconName());
    model->SetParent(&stage, false);
}

void DrawnSkinPreviewPanel::EachFrame() {
    SlidingPanel::EachFrame();
    SkinManager& skins = *SkinManager::Instance();
    // The count is checked before Middle(), which would throw on an empty list. Past this line the
    // look is a timed one, so its time stamp is read for no other kind.
    if (!isOnShow || rows->Count() == 0 || !skins.IsTimeSkin(Middle().ID)) return;
    std::string time = skins.IsPast(Middle().ID) ? ScriptLocalization::Get("Dialogs/SkinPast")
                                                 : ExtensionUtils::ParseTimer(Middle().SkinTimeStamp->SecondsLeft());
    // Runs each frame, but the label is touched only when the text changes; the assignment
    // remembers the new one.
    if (time != shownTime) Parts(*dialog).Text("Time", shownTime = time);
}

void DrawnSkinPreviewPanel::Closed() {
    if (SceneObject* model = dialog->Find("Stage/Model")->Child(0)) model->Destroy();
}

// ---- what the player does ----

void DrawnSkinPreviewPanel::ClickChose() {
    DebugTool::Log("点击选择，切换皮肤");
    // Both refusals return before anything is worn and leave the panel open: first when the
    // character itself isn't the player's yet, then when the look's time is over.
    const SkinDefinitionData& skin = Middle();
    if (!RoleDataManager::HasRole(DrawnObjectManager::GetRoleID(owner)))
        return TipsManager::ShowTipKey("Dialogs/RoleCannotLoclk");
    if (SkinManager::Instance()->IsPast(skin.ID)) return TipsManager::ShowTipKey("Dialogs/SkinPastTip");
    SkinManager::Instance()->WearSkin(skin.ID);
    AudioManager::Instance()->PlayByClipName("SFX_PutOn");
    OnHide(true);
}

void DrawnSkinPreviewPanel::ClickUnlock() {
    DebugTool::Log("点击解锁，跳转场景");
    const std::string activity = Middle().ActivityLevelName;
    if (!SkinActivity::IsOn(activity)) return TipsManager::ShowTipKey("Tips/huodong");
    if (activity.empty()) return;
    // The panel isn't hidden here but in the callback given to Enter, so it stays until that is
    // called.
    SkinActivity::Enter(activity, {this, [this] { OnHide(false); }});
}

// ---- the page of the food panel ----

void SkinTabMenu::Enabled() {
    // The heads are listed anew whenever the page is enabled. Each tap keeps its own copy of the
    // owner's name and doesn't depend on the record behind the head.
    Ref(Object().GetInChildren<Rows>())
        ->Show(SkinManager::Instance()->GetAllRoleSkinData(), [](Parts head, const SkinData* record) {
            UiAtlasUtils::SetRoleIconSprite(head.Get<Sprite>("Icon"), record->DrawnPrefabName);
            head.OnClick("", [owner = record->DrawnPrefabName] {
                DrawnSkinPreviewPanel::Open(owner);
                UIUtil::CloseCurrentView();
            });
        });
}
