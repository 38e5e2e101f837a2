/*
 * Makes the object touchable, so that the pointer can reach it.
 */
#include "engine/ui/EventTrigger.h"

DESCRIBE(EventTrigger, click, press, release, hover, leave, dragStart, drag, dragEnd)

void EventTrigger::Created() { UIEvents::MakeTouchable(Object()); }
