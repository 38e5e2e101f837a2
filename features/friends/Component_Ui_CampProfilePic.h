// A player's picture: a built-in one by its name, or one from an address, which has a frame around it.
#pragma once

#include <functional>
#include <string>

#include "engine/io/Http.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Sprite.h"

class Component_Ui_CampProfilePic : public Component {
    DESCRIBED(Component_Ui_CampProfilePic, Component)
public:
    static constexpr const char* builtIn = "Profile_picture_9";

    Ref<Sprite> ProfilePicture;
    Ref<::SpriteRenderer> InWorld;  // where there is none in the UI
    Ref<SceneObject> Highlight, FbFrame;

    void Init(const std::string& url, std::function<void(const std::string&)> onClicked = {});
    void SetIsActive(bool on);
    void OnPictureClicked();

    static inline void (*get)(HttpRequest, Callback<const HttpAnswer&>) = Http::Get;

protected:
    void EachFrame() override;

private:
    void LoadProfileTexture();
    void Show(const PictureRef& picture, bool isFramed);

    std::function<void(const std::string&)> _onProfilePicClicked;
    std::string _pictureUrl;
    bool _waitingToLoadPicture = false;
};
