#include "game/board/InputManager.h"

void InputManager::LateUpdate_PlayingState() {}
void InputManager::LateUpdate_WorldMap() {}
void InputManager::FinalUpdate() {}
