// Where the player chooses a name. In builds whose texts are reviewed it holds once the review is over, and the second
// name costs gems; in all others it holds at once, for nothing.
#pragma once

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

class Button;
class InputField;
class Label;
struct SensitivityCheckResultItem;

class CustomNamePop : public Component {
    DESCRIBED(CustomNamePop, Component)
public:
    static constexpr int premiumCostCount = 100;
    static inline Event<> OnNameChange;

    int minNameLength = 2, maxNameLength = 12;
    Ref<InputField> uiInput;
    Ref<Label> tipText;
    Ref<Button> freeBtn, chargeBtn;

    void OnClickSetUserName() { Submit(); }
    void OnClickSetUserNameByCost();
    void OnClickClose() { Object().SetActive(false); }

    // The term that says why a name is refused; none when it may be used.
    const char* NameMatch(const std::string& name) const;
    static int CheckNameAmount(std::string_view name);  // a Chinese letter counts twice

protected:
    void Enabled() override;

private:
    void RefreshState();
    void Submit();
    void SetModifyNameItem(const SensitivityCheckResultItem& item);

    // As they were when it opened.
    bool isNameChecking = false;
    int nameSetCount = 0;
};
