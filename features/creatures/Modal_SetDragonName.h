// The dialog in which the player names a dragon.
//
//     PopupManager::Show(std::make_shared<SetDragonNamePopupDefinition>(false, dragon, told),
//     PopupAdditionMode::STACK);
#pragma once

#include <optional>

#include "engine/ui/InputField.h"
#include "game/ui/dialogs/ModalDialog.h"

class Component_Ui_DrawnObjectIcon;
class Label;
class Monster;

class SetDragonNamePopupDefinition : public ModalDialogDefinition {
public:
    // Told is the new name, or none when the player has closed it.
    using Told = Callback<std::optional<std::string>>;
    SetDragonNamePopupDefinition(bool isFirstDragon, Monster& dragon, Told callback = {})
        : ModalDialogDefinition("ModalSetDragonName"),
          IsFirstDragon(isFirstDragon),
          Dragon(dragon),
          Named(std::move(callback)) {}
    bool IsFirstDragon;
    Ref<Monster> Dragon;
    Told Named;
};

class Modal_SetDragonName : public ModalDialog {
    DESCRIBED(Modal_SetDragonName, ModalDialog)
public:
    Ref<Label> Header;
    Ref<SceneObject> FirstDragonLabel;
    Ref<InputField> Input;
    Ref<Component_Ui_DrawnObjectIcon> DragonIconObj;

    static std::string k_NO_NAME_FLAG();
    void OnClickSure() override;
    void OnClickClose() override;

    // What a dragon may be called: letters, digits, marks and blanks.
    static bool IsValid(std::string_view name);
    static std::string Quoted(std::string name);

protected:
    void Fill() override;

private:
    void ResetInputDefaults();
};
