// Where a flight over the screen starts.
#pragma once

enum class FliesFrom { Screen, Board };
