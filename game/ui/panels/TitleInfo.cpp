#include "game/ui/panels/TitleInfo.h"

#include "game/text/LanguageManager.h"

DESCRIBE(TitleInfo, cnTitle, enTitle, foreignTitle)

static void SetActive(SceneObject* title, bool on) {
    if (title) title->SetActive(on);
}

void TitleInfo::Show() const {
    std::string code = LanguageManager::CurrentLangaugeCode();
    bool isChinese = code == LanguageManager::CHINESESIMLANGUAGECODE || code == LanguageManager::CHINESETRALANGUAGECODE;
    bool isEnglish = code == LanguageManager::ENLANGUAGECODE;
    SetActive(cnTitle, isChinese);
    SetActive(enTitle, isEnglish);
    SetActive(foreignTitle, !isChinese && !isEnglish);
}
void TitleInfo::Hide() const {
    for (SceneObject* title : {cnTitle.Get(), enTitle.Get(), foreignTitle.Get()}) SetActive(title, false);
}
