// Buttons with which players could tell their friends of the game. Desktops have no such network, so nothing is sent.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

class ShareMission : public Component {
    DESCRIBED(ShareMission, Component)
public:
    void OnClickShareImage();
    void OnClickShareToFriend();
    void OnClickShareToTimeLine();

private:
    std::string imagePath = "https://pictures.kessary.example/share.png";
};

class TvAppRateUtils {
public:
    // Whether the store's own rating can be shown within the game; else the game asks first.
    static constexpr bool SupportsInsideAppReview() { return false; }
};
