// The account's cloud archive: texts by small numbers.
#pragma once

#include <map>
#include <vector>

#include "game/sdk/results/BaseResult.h"

class ArchiveUploadResult : public BaseResult {
public:
    int64_t ServerTime = 0;
    int UpdateRateSeconds = 0;
    bool Parse(const Json& map) override;
};

class ArchiveGetResult : public BaseResult {
public:
    std::map<int, std::string> Archives;
    bool HasArchive = false;  // an answer without one is a failure, an empty one is none
    bool Parse(const Json& map) override;
};

class ArchiveAPI {
public:
    static void Upload(const std::map<int, std::string>& entries, Callback<const ArchiveUploadResult&> callback);
    static void Get(const std::vector<int>& keys, Callback<const ArchiveGetResult&> callback);
    static void GetAll(Callback<const ArchiveGetResult&> callback);
};
