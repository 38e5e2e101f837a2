// Board objects that a panel gives: they fly into a ship, a bag or a chest on it, and come out on the island when the
// panel closes. Until then they are owed, so that nothing is lost however the game ends.
//
//     flysCtrl->AddItemInfos("Chest_1", row.Position(), 2);
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/tween/Ease.h"
#include "game/core/Moment.h"
#include "game/objects/Rarity.h"
#include "game/ui/widgets/UIShowItem.h"

using ObjectsByIsland = std::map<std::string, std::vector<std::string>>;

// Slots on a picture, and cells to lie in them.
class FlySlots : public Component {
    DESCRIBED(FlySlots, Component)
public:
    std::vector<Ref<SceneObject>> itemPos;
    Ref<UIShowItem> cloneItem;
    Ref<SceneObject> flyTran;  // the picture
    float initSacale = 0.6f, inShipIconSize = 150;

    void OnHide() { Object().SetActive(false); }

protected:
    void Created() override;
    void Disabled() override;

    // One that shows nothing now, or a new one.
    static SceneObject& Free(std::vector<Ref<SceneObject>>& pool, SceneObject& original);
    void PutIntoSlot(SceneObject& icon);

    std::vector<Ref<SceneObject>> rewardItems;
    size_t addIndex = 0;  // the next slot
};

// Stands for an object of unknown kind.
class FlyShowItem : public Component {
    DESCRIBED(FlyShowItem, Component)
public:
    Ref<Sprite> showIcon;
    Ref<Label> countLabel;
    Ref<SceneObject> rareObj, epicObj;

    void ShowByType(RarityID rarity);
};

class FlysCtrl : public FlySlots {
    DESCRIBED(FlysCtrl, FlySlots)
public:
    Ref<FlyShowItem> flyShowItem;
    float moveTime = 0.5f, scaleTime = 0.5f, flyInterval = 0.1f;
    Ease moveEaseX = Ease::OutQuad, moveEaseY = Ease::InOutQuad;
    float showIconSize = 180;  // on the way

    // Starts are places in the world. An empty level is the current one.
    void AddItemInfo(const std::string& object, Vec3 start, const std::string& rewardLevel = "");
    void AddItemInfos(const std::string& object, Vec3 start, int count, const std::string& rewardLevel = "");
    void AddSelectItem(RarityID rarity, const std::string& object, Vec3 start, int count,
                       const std::string& rewardLevel = "");
    // Owed from now on, without an icon.
    void AddData(const std::string& object, const std::string& rewardLevel);
    // Things were gained that wait on other islands.
    static inline Moment<const ObjectsByIsland&> WentElsewhere;

protected:
    void Created() override;
    void Disabled() override;

private:
    Routine IShowItemFly(std::string object, Vec3 start, int count);
    Routine IShowSelectItemFly(RarityID rarity, Vec3 start, int count);
    void ShowItem(const MatchObjectDefinition& definition, Vec3 start);
    void Fly(SceneObject& icon, Vec3 start);
    void AddFlyReward();

    std::vector<Ref<SceneObject>> flyShowItems;
    ObjectsByIsland rewardByLevelDicts;
};

// The same slots, filled without a flight.
class FlyShow : public FlySlots {
    DESCRIBED(FlyShow, FlySlots)
public:
    void AddItemByRewardPanel(std::vector<std::string> objects) { rewardPrefabName = std::move(objects); }
    void OnShow();

private:
    void Place(const std::vector<std::string>& objects);
    std::vector<std::string> rewardPrefabName;
};
