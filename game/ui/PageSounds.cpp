/*
 * Takes the calls for page sounds and hands both to UNBUILT with one shared description.
 */
#include "game/ui/PageSounds.h"

#include "engine/host/Log.h"

void PageSounds::PlayOpen() { UNBUILT("the sounds of pages"); }
void PageSounds::PlayClose() { UNBUILT("the sounds of pages"); }
