// Groups of resources that are offered for download: their files, their choice and their way here.
#include <gtest/gtest.h>

#include <fstream>

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/resources/Bundle.h"
#include "game/assets/ABKey.h"
#include "game/assets/ABStream.h"
#include "game/assets/download/QGameResItem.h"

TEST(ABStreamTest, ReadsWhatWasScrambledFromAnyPlace) {
    std::filesystem::path file = std::filesystem::temp_directory_path() / fmt::format("stream-{}", getpid());
    std::string plain;
    for (int i = 0; i < 40000; ++i) plain += char(i * 7 % 251);
    std::string stored = plain;
    ABKey::Scramble(stored.data(), int64_t(stored.size()), 0);
    EXPECT_NE(stored[52], plain[52]);
    EXPECT_EQ(stored.substr(255), plain.substr(255));
    ASSERT_TRUE(Files::Write(file, stored));

    ABStream stream(file);
    for (auto [start, count] : {std::pair{0, 100}, {200, 100}, {255, 50}, {16300, 20000}, {40, 1}, {39990, 10}}) {
        std::string read(size_t(count), 0);
        stream.seekg(start);
        stream.read(read.data(), count);
        EXPECT_EQ(read, plain.substr(size_t(start), size_t(count))) << start;
        EXPECT_EQ(stream.tellg(), start + count);
    }
    stream.seekg(0, std::ios::end);
    EXPECT_EQ(stream.tellg(), 40000);
    Files::Delete(file);
    EXPECT_FALSE(ABStream(file));
}

static std::string ListOf(const std::string& fields, const std::string& url = "http://x/b019/b0191.ab?v=2") {
    return R"({"status": 1, "data": [5, {"config_type": "b019", "start_time": "2024-01-01 00:00:00",
        "end_time": "2024-02-01", "preview_time": "2024-01-01", )" +
           fields + R"("resource": [{"url": ")" + url + R"(", "file_size": 7, "is_contain_config": 2}]}]})";
}

TEST(QGameResItemTest, ReadsWhatCanBeStoredSafely) {
    auto items = QGameResItem::ReadList(ListOf(R"("resource_id": 20, "limit_time": "", )"));
    ASSERT_TRUE(items && items->size() == 1);
    const QGameResItem& item = items->front();
    EXPECT_EQ(item.ResourceId, "20");
    EXPECT_EQ(item.GroupName(), "B019");
    EXPECT_EQ(item.LimitEndTime, Date(2024, 2, 1));
    EXPECT_FALSE(item.ConfigParts[0].IsInCludeConfig);
    EXPECT_EQ(item.ConfigParts[0].SavePath, QGameResItem::Folder() / "b019/b0191");

    struct {
        std::string answer;
        std::optional<size_t> items;
    } cases[]{
        {"", 0},
        {"no list", 0},
        {R"({"status": 0, "data": []})", 0},
        {ListOf(R"("config_type": "../..", )"), 0},
        {ListOf(R"("config_type": "/etc", )"), 0},
        {ListOf("", "http://x/.."), 0},
        {ListOf("", "http://x/b019/"), 0},
        {ListOf(R"("end_time": "soon", )"), std::nullopt},
    };
    for (auto& [answer, count] : cases) {
        auto read = QGameResItem::ReadList(answer);
        EXPECT_EQ(read ? std::optional(read->size()) : std::nullopt, count) << answer;
    }
    EXPECT_EQ(QGameResItem::FixResourcesName("a5"), "A005");
    Log::Clear();
}
