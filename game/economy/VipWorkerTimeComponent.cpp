#include "game/economy/VipWorkerTimeComponent.h"

DESCRIBE(VipWorkerTimeComponent, timeLeft)
