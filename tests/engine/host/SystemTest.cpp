// Programs that the game starts.
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <thread>

#include "engine/host/System.h"
#include "engine/io/Files.h"

TEST(SystemTest, NothingIsLeftOfAProgramThatOpenedAPage) {
    namespace fs = std::filesystem;
    const fs::path folder = fs::temp_directory_path() / "KessaryPages";
    fs::create_directories(folder);
    // Stands in for the desktop's own program, being first in PATH, and writes the address that it
    // gets into a file beside itself.
    Files::Write(folder / "xdg-open", "#!/bin/sh\necho \"$1\" >\"${0%/*}/page\"\n");
    fs::permissions(folder / "xdg-open", fs::perms::owner_all);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (folder.string() + ":" + path).c_str(), 1);

    System::OpenUrl("https://example.com/?a=1&b=2");
    // Succeeds as long as there is any child, running or ended. WNOWAIT leaves an ended one
    // unreaped, so the test doesn't do the cleaning up that it checks.
    auto isLeft = [] { return waitid(P_ALL, 0, nullptr, WEXITED | WNOHANG | WNOWAIT) == 0; };
    for (int i = 0; i < 500 && isLeft(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_FALSE(isLeft());
    EXPECT_EQ(Files::Read(folder / "page"), "https://example.com/?a=1&b=2\n");

    setenv("PATH", path.c_str(), 1);
    fs::remove_all(folder);
}
