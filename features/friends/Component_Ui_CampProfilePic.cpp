/*
 * Shows a built-in picture at once and fetches one from an address later. Init shows what is known
 * by name, or else the default while it waits; the next frame starts the request, and its answer
 * calls Show again.
 */
#include "features/friends/Component_Ui_CampProfilePic.h"

DESCRIBE(Component_Ui_CampProfilePic, ProfilePicture, InWorld, Highlight, FbFrame, OnPictureClicked)

void Component_Ui_CampProfilePic::Init(const std::string& url, std::function<void(const std::string&)> onClicked) {
    _onProfilePicClicked = std::move(onClicked);
    _pictureUrl = url.empty() ? builtIn : url;
    const PictureRef known(_pictureUrl);
    _waitingToLoadPicture = !known;
    Show(known ? known : PictureRef(builtIn), !known);
}

void Component_Ui_CampProfilePic::Show(const PictureRef& picture, bool isFramed) {
    if (ProfilePicture)
        ProfilePicture->picture = picture;
    else if (InWorld && picture) {
        constexpr float width = 0.5f;
        InWorld->picture = picture;
        // Makes pictures of any resolution 0.5 units wide: 200 pixels at 100 per unit get a scale
        // of 0.25.
        InWorld->Object().SetLocalScale(width * picture->pixelsPerUnit / picture->size.x);
    }
    if (FbFrame) FbFrame->SetActive(isFramed);
}

void Component_Ui_CampProfilePic::EachFrame() {
    // The exchange clears the flag, so each Init leads to one request at most.
    if (std::exchange(_waitingToLoadPicture, false)) LoadProfileTexture();
}

void Component_Ui_CampProfilePic::LoadProfileTexture() {
    get({.url = _pictureUrl}, {this, [this, url = _pictureUrl](const HttpAnswer& answer) {
                                   // Init may have run again meanwhile, and a late answer must not
                                   // replace the newer picture.
                                   if (url != _pictureUrl) return;  // another one by now
                                   auto picture = answer.Succeeded() ? Pictures::Read(answer.body) : nullptr;
                                   Show(picture ? PictureRef(picture) : PictureRef(builtIn), bool(picture));
                               }});
}

void Component_Ui_CampProfilePic::SetIsActive(bool on) {
    if (Highlight) Highlight->SetActive(on);
}
void Component_Ui_CampProfilePic::OnPictureClicked() {
    if (!_onProfilePicClicked) return;
    SetIsActive(true);
    _onProfilePicClicked(_pictureUrl);
}
