// Where the player types an exchange code. Each gives its gift once: the code is saved with what it gave.
#pragma once

#include "engine/scene/SceneObject.h"

class InputField;

class CDKeyPanel : public Component {
    DESCRIBED(CDKeyPanel, Component)
public:
    Ref<InputField> uiInput;

    void OnClickRedeed();
    void OnClickClose() { Object().SetActive(false); }
    // Gives what the server's answer lists, such as "1_3_50"; what can't be given is left out. A code that gives
    // nothing stays good.
    void OnReply(const std::string& code, bool isAccepted, const std::string& reply);

protected:
    void Enabled() override;
};
