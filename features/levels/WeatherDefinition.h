// One kind of weather, a row of "_Data_Weather Defition": its effect appears after a while, stays, goes, and comes
// again.
#pragma once

#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/tables/Range.h"

struct WeatherDefinition {
    int ID = 0;
    RangeF CreatTime{0, 0};  // seconds until it appears, drawn anew each time
    int DestoryTime = 0;     // seconds for which it stays
    Vec3 CreatPos;           // below the camera
    std::string WeatherPrefabPath;

    WeatherDefinition() = default;
    explicit WeatherDefinition(const ExcelRow& row)
        : ID(row["ID"]),
          CreatTime(row["CreatTime"].ReadRangeF().value_or(RangeF(0, 0))),
          DestoryTime(row["DestoryTime"]),
          CreatPos(row["CreatPos"].Vec3Value()),
          WeatherPrefabPath(row["WeatherPrefabPath"]) {}
};
