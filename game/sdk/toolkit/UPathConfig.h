// Where the toolkit keeps files of each kind.
#pragma once

#include "engine/io/Files.h"
#include "engine/resources/Resources.h"

// The values index the folder names in getDirPath, so both must keep the same order.
enum class UConfigType { NONE, XML, PREFAB, TEXT, IMAGE };

struct UPathConfig {
    static std::string PATH_DIR_LOCAL() { return Resources::BuiltInFolder().string(); }
    static std::string PATH_DIR_EXTERN() { return Files::DataFolder().string(); }
    static std::string PATH_DIR_TEMP() { return PATH_DIR_EXTERN() + "/temp/"; }
    static std::string getDirPath(UConfigType type) {
        constexpr const char* folders[]{"/", "/XML/", "/PREFAB/", "/TEXT/", "/IMG/"};
        // A value beyond the array falls back to index 0, the same "/" that NONE gets.
        return PATH_DIR_EXTERN() + folders[size_t(type) < std::size(folders) ? size_t(type) : 0];
    }
};
