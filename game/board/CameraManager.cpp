#include "game/board/CameraManager.h"

DESCRIBE(CameraManager)
