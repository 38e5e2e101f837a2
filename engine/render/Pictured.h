// Whatever shows one picture that others may exchange: sprites in the world and in the UI.
#pragma once

#include "engine/render/Picture.h"

class Pictured {
public:
    virtual const PictureRef& ShownPicture() const = 0;
    virtual void ShowPicture(const PictureRef& picture) = 0;

protected:
    ~Pictured() = default;
};
