#include "game/board/CameraManager.h"

DESCRIBE(CameraManager)

void CameraManager::Created() { StartingZoom = Zoom(); }
void CameraManager::CheckForZoom() {}
void CameraManager::StayInBounds() {}
void CameraManager::LateUpdate_Custom() {}
