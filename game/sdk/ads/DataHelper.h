// The numbers that the ad module keeps on this device, in a file of its own: how often what was played today, and its
// settings. Each change is written at once.
#pragma once

#include <string_view>

#include "engine/io/Json.h"
#include "game/core/Singletons.h"

class DataHelper : public SingletonMgr<DataHelper> {
public:
    static int GetInt(std::string_view key, int missing);
    static void SetInt(std::string_view key, int value);
    static void Add(std::string_view key) { SetInt(key, GetInt(key, 0) + 1); }

protected:
    // What was counted on another day is left out.
    void Awake() override;

private:
    void save() const;
    Json configMap = Json::object();
};
