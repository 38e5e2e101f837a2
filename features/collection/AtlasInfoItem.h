// A row of the book: one chain, thing by thing. What was met lies in a closed box; a tap opens it for some coins.
//
// In a long list only those rows have things that are seen; the others keep their room.
//
// A row with a description shows that once all its boxes are open. One with a head is about a character, who stays a
// mystery until all pieces are found.
#pragma once

#include "engine/scene/Event.h"
#include "game/ui/widgets/Rows.h"

class Label;
class Sprite;
class MatchObjectDefinition;
struct DiscoveryChain;

class AtlasInfoItem : public Component {
    DESCRIBED(AtlasInfoItem, Component)
public:
    static constexpr int columsCount = 5;

    Ref<Label> atlasTitle, count;
    Ref<Rows> uiGrid;
    Ref<Label> roleDesText;
    Ref<SceneObject> switchBtn;  // between the description and the things
    Ref<Sprite> roleIcon;
    Ref<SceneObject> lockSprite;
    int headHeight = 100, lineHeight = 230;
    bool isOnlyShow = false;  // what was met is there without a box
    bool showsNames = true;

    void InitInfo(const DiscoveryChain& chain, Callback<> refreshAction = {});
    void OnRefresh();
    void OnClickSwitch();

    bool haveRed = false;
    int totalCount = 0, finisheCount = 0;

protected:
    void EachFrame() override;

private:
    bool IsInWindow() const;
    void ShowEntries();
    void ShowEntry(Parts entry, MatchObjectDefinition& kind);
    void OnClickItem(Parts entry, MatchObjectDefinition& kind);
    void ShowRole(bool isAllMet);
    void ShowDescription(bool on);

    const DiscoveryChain* discoveryChain = nullptr;
    bool isUpToDate = false;  // what its things show
    bool isDescribed = false;
    std::vector<MatchObjectDefinition*> kinds;
    Callback<> refreshAction;
};
