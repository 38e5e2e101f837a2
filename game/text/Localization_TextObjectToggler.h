// Shows the text of a term on text meshes, with fixed text around it.
#pragma once

#include <string>
#include <vector>

#include "engine/render/TextMesh.h"

class Localization_TextObjectToggler : public Component {
    DESCRIBED(Localization_TextObjectToggler, Component)
public:
    // `unlocalizedReplace` takes the place of each "{#}" in the text.
    void SetText_ByLocKey(const std::string& locKey, const std::string& unlocalizedPrepend = "",
                          const std::string& unlocalizedAppend = "", const std::string& unlocalizedReplace = "");
    // A text that is no term.
    void SetText(const std::string& text, const std::string& unlocalizedPrepend = "",
                 const std::string& unlocalizedAppend = "");
    std::string GetText() const;
    bool IsTextMeshActive() const;
    SceneObject* GetActiveTextObject() const;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void ShowTerm();
    void FollowLanguage();
    void ShowOnAll(const std::string& text);

    std::vector<Ref<TextMesh>> m_textMeshObjs;
    bool m_pollForLanguageUpdate = false;  // follows changes of the language; otherwise it takes that of its creation
    std::string m_locKey, m_unlocalizedPrepend, m_unlocalizedAppend, m_unlocalizedReplace;
    std::string shownLanguage;
};
