// Where lotteries and rewards will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"

UNBUILT_LOADER("daily chests", "DailyChestDefinition.LoadDailyChestDefinitions");
