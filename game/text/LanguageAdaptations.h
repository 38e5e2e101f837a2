// Small components that fit pictures and places to the player's language.
#pragma once

#include "engine/render/TextMesh.h"
#include "engine/ui/Widget.h"

// Pictures and objects of which only those of the language show; any may be missing.
class IconChange : public Component {
    DESCRIBED(IconChange, Component)
protected:
    void Enabled() override;
    void Disabled() override;

private:
    void Refresh();

    Ref<Widget> cnSprite, enSprite;
    Ref<SceneObject> cnObj, enObj, rusObj, foreignObj;
};

// Shows its object in English alone, or in all other languages.
class Localization_ObjectHiderShower : public Component {
    DESCRIBED(Localization_ObjectHiderShower, Component)
protected:
    void Created() override { FollowLanguage(); }
    void Enabled() override;
    void Disabled() override;

private:
    void FollowLanguage();

    bool m_pollForLanguageUpdate = false;  // follows changes of the language while it is shown
    bool m_showInEnglish = false, m_showInNonEnglish = true;
    std::string shownLanguage;
};

// Keeps a tag at the left end of a centred text.
class AdapteTextMeshPosWithTag : public Component {
    DESCRIBED(AdapteTextMeshPosWithTag, Component)
public:
    void Adapte();

private:
    Ref<TextMesh> m_Mesh;
    Ref<SceneObject> m_Tag;
    float startInterval = 0, textMeshFontSize = 0, startTextMeshPos = 0;
};
