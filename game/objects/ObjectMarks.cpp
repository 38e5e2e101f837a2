/*
 * Handles what shows on an object and what happens around it as it appears or is sold: shrinking
 * with use, lock, arrows and label, then goals, bonus orbs and dragon power, then the sale. Marks
 * are separate scene objects hung on the drawn one; those kept in a field are made at most once
 * and cleared on removal. Most methods test the object's state first and return quietly when they
 * don't apply, so callers needn't ask beforehand.
 */
#include "game/objects/ObjectMarks.h"

#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/GameActionHandler.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/touch/Component_ObjectLabel.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/motion/Tween.h"

DEFINE_DUTY(ObjectMarks)

// ---- shrinking with use ----

void ObjectMarks::RefreshShrinkScaleFromTapOrHarvest() {
    // The scale follows the share of uses left, with harvest charges and taps added together. With
    // 1 of 4 charges and 2 of 2 taps left that is 3 of 6, halfway between the smallest scale and
    // the full one.
    DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.Definition;
    bool withTaps = kind.TapBehavior && kind.TapBehavior->ShrinkOnTap;
    if (self.State() == MatchStateID::BeingCarried || self.IsIcon || !(kind.ShrinkWithHarvest || withTaps)) return;
    int total = 0, left = 0;
    if (kind.ShrinkWithHarvest && self.m_startingHarvestCharges > 0) {
        total = self.m_startingHarvestCharges;
        left = self.m_harvestChargesLeft;
    }
    if (withTaps && self.m_startingTaps > 0) {
        total += self.m_startingTaps;
        left += self.m_tapsLeft;
    }
    if (total == 0) {
        DebugTool::LogError(
            "Requesting RefreshShrink due to harvest or tap, but {} has no starting number of taps or harvest charges "
            "recorded.",
            self.Object().Name());
        return;
    }
    // An unchanged count leaves scale and tween alone, so repeated calls don't restart the motion.
    if (left == m_lastHarvestTapChargeTotalForShrink) return;
    m_lastHarvestTapChargeTotalForShrink = left;
    float factor = k_MIN_SHRINK_SCALE_FROM_TAP_AND_HARVEST +
                   float(left) / float(total) * (1 - k_MIN_SHRINK_SCALE_FROM_TAP_AND_HARVEST);
    // Always worked out from the original scale, not the present one, or each use would shrink an
    // already shrunken object. Depth keeps its scale.
    self.m_restingScale = self.m_originalScale * Vec3{factor, factor, 1};
    Tween::EaseBackToOriginalScale(self);
}

// ---- lock and arrows ----

SceneObject* ObjectMarks::AddMark(const char* name, const char* what) {
    // The mark isn't attached yet: the caller has to parent it and set its local position. Null is
    // logged here, so callers just return.
    SceneObject* mark = Globals::CreateFromPrefabAt(name, Drawn().DrawnCenter());
    if (!mark) DebugTool::LogError("Tried to create {} on object: {} but it failed.", what, Drawn().Object().Name());
    return mark;
}

void ObjectMarks::ScaleMarkWhileCarried(SceneObject& mark) {
    DrawnObject& self = Drawn();
    if (self.State() != MatchStateID::BeingCarried || self.m_restingScale.x == 0) return;
    float factor = self.Object().LocalScale().x / self.m_restingScale.x;
    mark.SetLocalScale(mark.LocalScale() * Vec3{factor, factor, 1});
}

bool ObjectMarks::IsLockedTimedBundleChest() const {
    // isUnpaid is tested before it is called, so without it no chest counts as locked.
    return isUnpaid && Drawn().Definition->PrefabName.starts_with("TimedBundleChest_") && isUnpaid(Drawn());
}

void ObjectMarks::TryAddLock() {
    DrawnObject& self = Drawn();
    // An existing lock ends this at once, so it can be called again at any time. Otherwise either
    // reason is enough: an unpaid chest or a tap that costs something.
    if (m_lock || !(IsLockedTimedBundleChest() || self.OnTapRequiresPayment())) return;
    SceneObject* lock = AddMark("Lock", "lock");
    if (!lock) return;
    m_lock = lock;
    ScaleMarkWhileCarried(*lock);
    lock->SetParent(&self.Object());
    // Centred sideways and drawn in front; only the height from where it was created is kept.
    lock->SetLocalPosition({0, lock->LocalPosition().y, -2});
}

void ObjectMarks::TryRemoveLock() {
    if (m_lock) m_lock->Destroy();
    m_lock = nullptr;
}

static Routine DestroyLater(Ref<SceneObject> mark) {
    co_await WaitSeconds(5);
    // The arrow can be removed during the wait, so the reference is tested again after it.
    if (mark) mark->Destroy();
}

// Adds at most one arrow, and not in score puzzles or on a carried object. A dead object gets one
// only if it removes itself. Unless forced, the kind must ask for an arrow and must never have
// been tapped.
void ObjectMarks::TryAddTapArrow(bool showEvenIfItemTypeHadArrowBefore, bool isAutoDestory) {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.Definition;
    // One that goes by itself shows the way to a thing, wherever that lies.
    if (Game::InAnEventArea_Type2_ScorePuzzle() || (self.Dead() && !isAutoDestory) ||
        self.State() == MatchStateID::BeingCarried || m_tapArrow)
        return;
    if (!showEvenIfItemTypeHadArrowBefore && (!kind.ShowTapArrowBeforeFirstTap || kind.EverTapped)) return;
    SceneObject* arrow = AddMark("TapArrow_Root", "tap arrow");
    if (!arrow) return;
    m_tapArrow = arrow;
    if (isAutoDestory) self.Run(DestroyLater(arrow));
    // Only the height matters here: the top of the main object is set in the world, then read back
    // relative to the root once the arrow hangs there. The other two coordinates are replaced
    // below.
    arrow->SetPosition({0, Globals::GetBoundJustMainObject(self).max.y, 0});
    arrow->SetParent(self.m_root);
    float height = arrow->LocalPosition().y;
    // Picks the slanted arrow: a kind with a tap behavior and 3 taps left gets it, while food and
    // life flower seeds get the straight one above, unless they are RoleEnd.
    bool givesByTaps = !self.HasCategory(CategoryID::Food) && !self.HasCategory(CategoryID::LifeFlowerSeeds) &&
                       kind.TapBehavior && self.m_tapsLeft > 0;
    if (!givesByTaps && !self.HasCategory(CategoryID::RoleEnd)) return arrow->SetLocalPosition({0, height, -2});
    // A bubble hangs over it: beside that, pointing at it.
    arrow->SetLocalPosition({0.1f, height - 0.5f, -2});
    arrow->SetLocalAngles({0, 0, -45});
}

void ObjectMarks::TryRemoveTapArrow() {
    if (m_tapArrow) m_tapArrow->Destroy();
    m_tapArrow = nullptr;
}

// Tells whether an arrow was added. It isn't kept in m_tapArrow, so TryRemoveTapArrow doesn't
// reach it. Its height comes from the bounds of the whole root, not just the main object.
bool ObjectMarks::TryAddDoubleTapArrow() {
    DrawnObject& self = Drawn();
    if (self.Dead() || self.State() == MatchStateID::BeingCarried) return false;
    SceneObject* arrow = AddMark("DoubleTapArrow_Root", "tap arrow");
    if (!arrow) return false;
    arrow->SetPosition({0, Globals::GetTotalBounds(*self.m_root).max.y, 0});
    arrow->SetParent(self.m_root);
    arrow->SetLocalPosition({0, arrow->LocalPosition().y, -2});
    return true;
}

void ObjectMarks::SetLabel(const std::string& newLabel) {
    // An empty text removes the label, a new text reuses the one that is there, and only the first
    // text creates one.
    if (newLabel.empty()) {
        if (ObjectLabel) ObjectLabel->Destroy();
        ObjectLabel = nullptr;
    } else if (ObjectLabel)
        ObjectLabel->SetLabel(newLabel);
    else
        ObjectLabel = Component_ObjectLabel::Create(Drawn(), newLabel);
}

// ---- when it appears ----

void ObjectMarks::Init_TrySatisfyGoals() {
    // A saved object was reported when it first appeared, so only the check for level completion
    // runs for it. One that came with a fresh map counts toward goals but not as something the
    // player created.
    DrawnObject& self = Drawn();
    if (self.State() == MatchStateID::Keyhole) return;
    if (!self.LoadedFromSave) {
        if (!self.CreatedDuringFreshMapLoad && !self.Dead()) {
            GameActionHandler::RegisterAction(GameActionTypeID::Create, &self);
            GameActionHandler::RegisterAction(GameActionTypeID::GetNewMeitrial, &self);
            Moments::ObjectLives(self);
        }
        GoalManager::HaveObjects(self);
    }
    if (self.Definition->PrefabName == DrawnObject::CurrentLevel()->Data().LevelCompletion_PrefabName)
        GoalManager::CheckForLevelCompletion(DrawnObject::ObjectsOf(self.Definition));
}

// The deeper the chain reaction, the better what it leaves for the dead land.
void ObjectMarks::TryCreateChainBonusEssence() {
    // Only the main output of a match at depth 2 or more earns the bonus, and only while there is
    // dead land to use it on.
    DrawnObject& self = Drawn();
    int depth = self.ChainReactionDepth;
    if (depth < 2 || !self.CreatedByMatch || !self.WasTheMasterMatchOutput) return;
    if (Game::InAnEventArea_Type2_ScorePuzzle() || !Board::Instance()->HasDeadCells()) return;
    // Depths 2 and 3 give the first particle, in growing numbers. From depth 4 on it is the second
    // one, and the count starts again at one.
    const std::string& particle = PrefabDB::kPrefabNames_LifeParticles[depth > 3 ? 1 : 0];
    int count = depth == 2   ? Globals::RandomInt(2, 5)
                : depth == 3 ? Globals::RandomInt(6, 9)
                : depth == 4 ? 1
                             : Globals::RandomInt(2, 3);
    DrawnObject* made = LootOrb::Create(particle);
    LootOrb* orb = made ? made->Object().Get<LootOrb>() : nullptr;
    if (!orb) return DebugTool::LogError("Null Loot Orb Component in TryCreateChainBonusEssence()");
    made->SetRootPosition(self.Position2D());
    made->SetLabel(ScriptLocalization::Get("Script/ComboBonus"));
    // Starts at 1 because the orb was created with the first particle already: a count of 3 adds
    // two more.
    for (int i = 1; i < count; ++i) orb->AddTreasure(particle);
    Globals::SwoopDropToFreeMetaCell(*made);
}

// The text is taken by value, so the routine owns it through the wait, whatever becomes of the
// definition.
static Routine ShowDialogLater(std::string dialog) {
    co_await WaitSeconds(2.5);
    Moments::TipAsked(dialog);
}
void ObjectMarks::TryShowCreationDialog() {
    DrawnObject& self = Drawn();
    if (!self.Definition->OnCreatedDialogID.empty()) self.Run(ShowDialogLater(self.Definition->OnCreatedDialogID));
}

void ObjectMarks::TryTrackNewDragonPower() {
    DrawnObject& self = Drawn();
    // The flag is set even if the object doesn't count, so the question is decided at the first
    // call and power can't be added twice.
    if (std::exchange(m_dragonPowerTalliedThisLoad, true) || !self.ShouldCountDragonPower()) return;
    self.AddDragonPower(self.Definition->DragonPower);
    GoalManager::DragonPowerChanged();
}

// ---- selling ----

int ObjectMarks::SellValue() const {
    // Outside home, event areas and small towns everything is worth 0. This goes before a dynamic
    // value too.
    const Level* here = Game::CurrentLevel();
    if (!Game::InAHomeArea() && !Game::InAnEventArea() && !(here && here->IsSmallTown())) return 0;
    return m_hasDynamicSellValue ? m_dynamicSellValue : Drawn().Definition->GetSellValue(Game::InAnEventArea());
}

void ObjectMarks::SetDynamicSellValue(int coinAmount) {
    // A flag of its own lets 0 be a valid dynamic value, distinct from none at all.
    m_hasDynamicSellValue = true;
    m_dynamicSellValue = coinAmount;
}

// Checks in order: a sellable state, not the last of a protected category, then the confirmation.
// Only Event_TrySellConfirmed sells, either directly or from the dialog's button.
void ObjectMarks::TrySell(bool disableConfirm, bool ignoreSellable) {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.Definition;
    if (!self.IsInASellableState(ignoreSellable)) return;
    auto text = [&](const char* term) { return ScriptLocalization::Format(term, kind.Name()); };
    if (kind.PreventSellIfLastInThisCategory != CategoryID::NONE &&
        DrawnObject::ObjectsOf(kind.PreventSellIfLastInThisCategory).size() == 1) {
        PopupManager::Show(
            ModalGeneric1ButtonDefinition::Simple1Button(text("Script/DialogCannotSellLast_Title"),
                                                         ScriptLocalization::Get("Script/DialogCannotSellLast_Body")),
            PopupAdditionMode::STACK);
        return;
    }
    if (!kind.ConfirmSell || disableConfirm) return Event_TrySellConfirmed();
    int value = SellValue();
    // A worthless object is thrown away rather than sold: value 0 picks the "Trash" texts, 1 and
    // more the "Sell" ones.
    const char* what = value < 1 ? "Trash" : "Sell";
    std::string body = text(fmt::format("Script/Dialog_{}Confirm_Body", what).c_str());
    // The placeholder is 8 characters long, braces included. A text without it stays as it is.
    if (size_t at = body.find("{AMOUNT}"); at != body.npos) body.replace(at, 8, std::to_string(value));
    PopupManager::Show(ModalGeneric2ButtonDefinition::Simple2Button(
                           text(fmt::format("Script/Dialog_{}Confirm_Title", what).c_str()), body,
                           ScriptLocalization::Get(fmt::format("Script/Button_{}", what)),
                           ScriptLocalization::Get("Script/Button_Cancel"),
                           Callback<>(&self, [this] { Event_TrySellConfirmed(); }), &kind),
                       PopupAdditionMode::STACK);
}

void ObjectMarks::Event_TrySellConfirmed() {
    DrawnObject& self = Drawn();
    // The value is worked out again, as time may have passed since the dialog was shown, and
    // before the object starts dying. A worthless object still goes, but nothing is credited; if
    // it can't be set to dying, nothing is paid either.
    int value = SellValue();
    if (!self.TrySetToSetToDying(DeathReasonID::Sold) || value <= 0) return;
    Currencies::Credit(CurrencyID::Emblems, value, EnumEconEarnType::SELL);
}
