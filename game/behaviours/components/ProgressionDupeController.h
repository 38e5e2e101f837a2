// Offers a copy of a merge's result for sale.
#pragma once

#include "engine/host/Log.h"

class DrawnObject;

class ProgressionDupeController {
public:
    static void TryMakeCaseFor(DrawnObject& object) { UNBUILT("copies of merge results for sale"); }
};
