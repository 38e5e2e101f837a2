// The tests keep their files apart from the player's.
#include <gtest/gtest.h>

#include "engine/io/Files.h"
#include "publisher/Server.h"

class OwnDataFolder : public testing::Environment {
    void SetUp() override { Files::SetDataFolder(folder); }
    // The service may still be opening its file.
    void TearDown() override {
        Server::Reset();
        std::filesystem::remove_all(folder);
    }

    Files::Path folder = std::filesystem::temp_directory_path() / fmt::format("game_tests_{}", getpid());
};
[[maybe_unused]] static auto* ownDataFolder = testing::AddGlobalTestEnvironment(new OwnDataFolder);
