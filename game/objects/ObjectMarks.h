// What hangs on a board object to tell something: lock, tap arrows, label; and how it shrinks with use, is sold and
// reported when it appears.
#pragma once

#include <string>

#include "engine/scene/Ref.h"
#include "game/objects/ObjectDuty.h"

class Component_ObjectLabel;
class SceneObject;

class ObjectMarks : public ObjectDuty<ObjectMarks> {
public:
    static constexpr float k_MIN_SHRINK_SCALE_FROM_TAP_AND_HARVEST = 0.5f;
    void RefreshShrinkScaleFromTapOrHarvest();

    void TryAddLock();
    void TryRemoveLock();
    bool IsLockedTimedBundleChest() const;
    // Shops tell which chests wait to be bought.
    static inline bool (*isUnpaid)(const DrawnObject& chest) = nullptr;
    void TryAddTapArrow(bool showEvenIfItemTypeHadArrowBefore = false, bool isAutoDestory = false);
    void ForceAddTapArrow(bool isAutoDestory = false) { TryAddTapArrow(true, isAutoDestory); }
    void TryRemoveTapArrow();
    bool TryAddDoubleTapArrow();

    void SetLabel(const std::string& newLabel);  // an empty one removes the label
    void ClearLabel() { SetLabel(""); }
    bool HasLabel() const { return bool(ObjectLabel); }
    Ref<Component_ObjectLabel> ObjectLabel;

    // ---- selling ----
    int SellValue() const;
    void SetDynamicSellValue(int coinAmount);
    void TrySell(bool disableConfirm, bool ignoreSellable);
    void Event_TrySellConfirmed();

protected:
    void Init_TrySatisfyGoals();
    void TryCreateChainBonusEssence();
    void TryShowCreationDialog();
    void TryTrackNewDragonPower();

private:
    SceneObject* AddMark(const char* name, const char* what);
    void ScaleMarkWhileCarried(SceneObject& mark);

    int m_lastHarvestTapChargeTotalForShrink = 0;
    bool m_hasDynamicSellValue = false;
    int m_dynamicSellValue = 0;
    bool m_dragonPowerTalliedThisLoad = false;
    Ref<SceneObject> m_lock, m_tapArrow;
};
