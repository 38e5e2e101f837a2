// Panels and dialogs turn like pages.
#pragma once

namespace PageSounds {

void PlayOpen();
void PlayClose();

}  // namespace PageSounds
