/*
 * Switches on the title that suits the current language code: both Chinese codes share one,
 * English has its own, and all others get the third.
 */
#include "game/ui/panels/TitleInfo.h"

#include "game/text/LanguageManager.h"
#include "game/ui/widgets/SetShown.h"

DESCRIBE(TitleInfo, cnTitle, enTitle, foreignTitle)

void TitleInfo::Show() const {
    std::string code = LanguageManager::CurrentLangaugeCode();
    bool isChinese = code == LanguageManager::CHINESESIMLANGUAGECODE || code == LanguageManager::CHINESETRALANGUAGECODE;
    bool isEnglish = code == LanguageManager::ENLANGUAGECODE;
    // All three are set, so the title of a former language goes.
    SetShown(cnTitle, isChinese);
    SetShown(enTitle, isEnglish);
    SetShown(foreignTitle, !isChinese && !isEnglish);
}
void TitleInfo::Hide() const {
    for (SceneObject* title : {cnTitle.Get(), enTitle.Get(), foreignTitle.Get()}) SetShown(title, false);
}
