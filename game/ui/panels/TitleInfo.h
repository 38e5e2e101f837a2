// A title that is drawn by hand in some languages.
#pragma once

#include "engine/scene/SceneObject.h"

struct TitleInfo {
    RECORD(TitleInfo)
    Ref<SceneObject> cnTitle, enTitle, foreignTitle;  // Chinese, English, all others; each may be missing

    void Show() const;  // that of the current language
    void Hide() const;
};
