// A cell that presents one thing: its picture, how many, and perhaps a button.
#pragma once

#include "engine/scene/Event.h"
#include "game/core/ExtensionUtils.h"

class Button;
class Label;
class MatchObjectDefinition;
class Sprite;

class UIShowItem : public Component {
    DESCRIBED(UIShowItem, Component)
public:
    int ID = 0;
    Ref<Sprite> showIcon, optionIcon;
    Ref<Label> countLabel, optionLabel;
    Ref<Button> button;
    int count = 0;
    const MatchObjectDefinition* Definition = nullptr;
};

class CreateShowItem : public UIShowItem {
    DESCRIBED(CreateShowItem, UIShowItem)
public:
    SpriteSizeType spriteSizeType = SpriteSizeType::WidthAndHeight;
    float iconSize = 100;
    Ref<SceneObject> extraObj;
    Callback<CreateShowItem&> OnClick;

    void InitInfo(int index) { ID = index; }
    void ShowItemSprite();  // that of its definition

protected:
    void Created() override;
};
