// The tests keep their files apart from the player's.
#include <gtest/gtest.h>

#include "engine/io/Files.h"

class OwnDataFolder : public testing::Environment {
    void SetUp() override { Files::SetDataFolder(folder); }
    void TearDown() override { std::filesystem::remove_all(folder); }

    Files::Path folder = std::filesystem::temp_directory_path() / fmt::format("game_tests_{}", getpid());
};
[[maybe_unused]] static auto* ownDataFolder = testing::AddGlobalTestEnvironment(new OwnDataFolder);
