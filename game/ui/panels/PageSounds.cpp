/*
 * Opening plays a random sound of a bundle, closing the same clip each time.
 */
#include "game/ui/panels/PageSounds.h"

#include "game/assets/AudioManager.h"

void PageSounds::PlayOpen() {
    AudioManager::Instance()->PlayByBundle("SFX_Bundle_PageFlipSound", BundlePlayTypeID::Random);
}
void PageSounds::PlayClose() { AudioManager::Instance()->PlayByClipName("SFX_PageTurn3"); }
