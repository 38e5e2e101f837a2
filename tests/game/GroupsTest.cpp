// Groups of resources that are offered for download: their files, their choice and their way here.
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "game/assets/ABChoice.h"
#include "game/assets/ABKey.h"
#include "game/assets/ABStream.h"
#include "game/assets/QGameResDownloadAPI.h"
#include "publisher/ResourceServer.h"
#include "tests/game/DataFolder.h"

// Follows a group of resources from the offer to the disk. A server's list is read into items,
// ABChoice picks from them what a player needs by level, time and progress, and
// QGameResDownloadAPI fetches a part; ABStream reads scrambled files as if they were plain. The
// tests of reading and choosing work on lists made up here, while those of the download run
// ResourceServer and let MainThread deliver the frames. A part grows in a file ending in `..temp`
// and gets its final name only when its content has proved right.
TEST(ABStreamTest, ReadsWhatWasScrambledFromAnyPlace) {
    std::filesystem::path file = std::filesystem::temp_directory_path() / fmt::format("stream-{}", getpid());
    std::string plain;
    for (int i = 0; i < 40000; ++i) plain += char(i * 7 % 251);
    std::string stored = plain;
    ABKey::Scramble(stored.data(), int64_t(stored.size()), 0);
    EXPECT_NE(stored[52], plain[52]);
    // Bytes from 255 on are stored as they are, so the pieces below lie before, across and behind
    // that border.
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

// `fields` goes in before the resource and needs a comma at its end. A field given there again
// replaces the one above, which lets a case spoil a single value. The 5 is no group and has to be
// passed over.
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
    // The path is taken without the query and the ending: b0191.ab?v=2 is stored as b0191.
    EXPECT_EQ(item.ConfigParts[0].SavePath, QGameResItem::Folder() / "b019/b0191");

    struct {
        std::string answer;
        // No value means that the whole list is refused, as for a date that can't be read; 0 means
        // that it holds nothing usable.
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
}

// ---- the choice ----

namespace {

struct Offer {
    std::string type, family;
    bool isOpen;
};

std::vector<QGameResItem> ListOf(const std::vector<Offer>& offers, Date now) {
    std::vector<QGameResItem> list;
    for (const auto& [type, family, isOpen] : offers) {
        QGameResItem& item = list.emplace_back();
        item.Type = type, item.ResourceId = family;
        // A closed offer ends at `now` itself: that moment already counts as over.
        item.StartTime = now.AddDays(-10), item.LimitEndTime = now.AddDays(isOpen ? 1 : 0);
        item.ConfigParts.resize(2);
        item.ConfigParts[0].IsInCludeConfig = true;
    }
    return list;
}

// "A001- B002": with its configuration alone, with both parts.
std::string Chosen(const ABChoice& choice) {
    std::string all;
    for (const ABChoice::Group& group : choice.groups)
        all += (all.empty() ? "" : " ") + group.item->Type + (group.parts.size() == 2 ? "" : "-");
    return all;
}

}  // namespace

TEST(ABChoiceTest, EachLetterHasItsLevelAndItsTime) {
    const Date now(2024, 5, 5);
    std::vector<QGameResItem> list = ListOf({{"A101", "", true},
                                             {"B001", "", true},
                                             {"B019", "", false},
                                             {"C001", "", true},
                                             {"C005", "", false},
                                             {"D001", "", false},
                                             {"E006", "", false},
                                             {"F001", "", false},
                                             {"G001", "", true}},
                                            now);
    using Names = std::vector<std::string>;
    // A closed group comes if it was played: B019 does at level 7, but C005 doesn't, since C needs
    // level 8. With an empty list of played ones a look brings B019 as well; with C001 played, the
    // same look doesn't. D001 and F001 come although closed, F001 with its configuration alone
    // below level 8. A101 has only its configuration in each case, and G001 is never chosen.
    const struct {
        int level;
        std::optional<Names> played;
        Names looks;
        std::string chosen;
    } cases[]{
        {1, {}, {}, "A101- B001 D001 F001-"},
        {7, Names{"B019", "C005"}, {}, "A101- B001 B019 D001 F001-"},
        {8, {}, {}, "A101- B001 C001 D001 F001"},
        {8, Names{"E006"}, {}, "A101- B001 C001 C005 D001 E006 F001"},
        {8, Names{}, {"B019"}, "A101- B001 B019 C001 D001 F001"},
        {8, Names{"C001"}, {"B019"}, "A101- B001 C001 D001 F001"},
    };
    for (const auto& [level, played, looks, chosen] : cases) {
        ABPlayer player{.homeLevel = level, .now = now, .played = played, .looks = looks};
        EXPECT_EQ(Chosen(ABChoice::Of(list, player)), chosen) << level;
    }
    for (QGameResItem& item : list) {
        // C001 starts in 6 days and is already chosen; B001 starts in 8 and isn't.
        item.StartTime = now.AddDays(item.Type == "C001" ? 6 : 8);
        item.LimitEndTime = now.AddDays(20);
    }
    EXPECT_EQ(Chosen(ABChoice::Of(list, {.homeLevel = 8, .now = now})), "A101- C001 D001 F001") << "what comes soon";
}

TEST(ABChoiceTest, IslandsOfAChainBringTheirCompanions) {
    const Date now(2024, 5, 5);
    std::vector<Offer> offers;
    for (int island : {3, 7, 8, 11, 12, 13, 42})
        for (const char* type : {"A{:03}", "b{:03}"})
            offers.push_back({fmt::format(fmt::runtime(type), island), "10", false});
    offers.push_back({"A005", "20", false});
    offers.push_back({"B005", "20", false});  // no companion: those are written small
    std::vector<QGameResItem> list = ListOf(offers, now);

    using Chain = ABPlayer::Chain;
    // Without a chain the level decides: 9 brings A005, 8 nothing. An island that isn't offered
    // gives way to the next higher one, 2 to A003 and 40 to A042; beyond 42 there is none. After a
    // last island 7 comes A008, with A007 too unless it was visited. A running 12 brings A012;
    // leaving just now adds A011, a refresh 5 days ago A013, and `present` is then the added one.
    const struct {
        int level;
        std::optional<Chain> chain;
        std::string chosen, present;
    } cases[]{
        {8, {}, "", ""},
        {9, {}, "A005", ""},
        {1, Chain{}, "", ""},
        {1, Chain{.specials = {"Level_Activity_2"}}, "A003 b003", "A003"},
        {1, Chain{.last = "Level_Activity_7"}, "A007 b007 A008 b008", "A008"},
        {1, Chain{.last = "Level_Activity_7", .visited = {"Level_Activity_7"}}, "A008 b008", "A008"},
        {1, Chain{.running = "Level_Activity_12"}, "A012 b012", "A012"},
        {1, Chain{.running = "Level_Activity_12", .lastLeft = now}, "A012 b012 A011 b011", "A011"},
        {1, Chain{.running = "Level_Activity_12", .lastRefreshed = now.AddDays(-5)}, "A012 b012 A013 b013", "A013"},
        {1, Chain{.running = "Level_Activity_40"}, "A042 b042", "A042"},
        {1, Chain{.running = "Level_Activity_43"}, "", ""},
    };
    for (const auto& [level, chain, chosen, present] : cases) {
        ABChoice choice = ABChoice::Of(list, {.homeLevel = level, .now = now, .chain = chain});
        EXPECT_EQ(Chosen(choice), chosen);
        EXPECT_EQ(choice.chainA, present);
    }
}

// ---- the way here ----

// A real server offers real files.
class DownloadTest : public testing::Test {
protected:
    // Only A101 gets through to the items: A102 asks for version 9 where 5 is given, and B001
    // names no resource.
    DownloadTest() {
        for (int i = 0; i < 300'000; ++i) bytes += char(i * 7 % 251);
        std::filesystem::path groups = folder / "content/groups";
        Json part{{"url", "a101/a1011.ab"}, {"md5_file", Digest::Md5(bytes)}, {"file_size", bytes.size()}};
        Json list{{{"config_type", "A101"}, {"resource", {part}}},
                  {{"config_type", "A102"}, {"min_resource_version", 9}},
                  {{"config_type", "B001"}}};
        Files::Write(groups / "a101/a1011.ab", bytes);
        Files::Write(groups / "a101/secret.ab", bytes);
        Files::Write(groups / "list.json", list.dump());
        Resources::AddFolder(folder / "content");
        Json offered{{"status", 1}, {"data", ResourceServer::Groups(5)}};
        auto items = QGameResItem::ReadList(offered.dump());
        EXPECT_TRUE(items && items->size() == 1) << offered;
        this->part = items->at(0).ConfigParts.at(0);
    }
    ~DownloadTest() override {
        // The trouble is the server's own state and would last into the next test. The server
        // stops before Resources forgets the folder it serves from.
        ResourceServer::Trouble(ResourceServer::None);
        ResourceServer::Stop();
        Resources::Clear();
    }
    // The last frame; all others are counted.
    DownloadFrame Download() {
        DownloadFrame last;
        QGameResDownloadAPI::Download(part, [&](const DownloadFrame& frame, float percent) {
            EXPECT_FALSE(last.isDownloadFinish);
            EXPECT_NEAR(percent, frame.totalSz ? 100.0 * double(frame.downloadSz) / double(frame.totalSz) : 0, 0.001);
            last = frame;
            firsts.push_back(frame.downloadSz);
        });
        // Deliver lets the frames through on this thread. The loop gives up after 5000 rounds of
        // at least a millisecond each and then returns a frame that isn't finished.
        for (int i = 0; i < 5000 && !last.isDownloadFinish; ++i) {
            MainThread::Deliver();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return last;
    }
    int64_t Waiting() { return Files::Size(part.SavePath.string() + "..temp"); }

    // Declared first and so destroyed last, after the destructor has stopped the server that reads
    // from it.
    DataFolder folder;
    std::string bytes;
    QGameResItemPart part;
    std::vector<int64_t> firsts;
};

TEST_F(DownloadTest, TheNewestIslandIsOfferedFirst) {
    auto group = [](const char* name, double days) {
        return Json{{"config_type", name}, {"start_time", Date::Now().AddDays(days).ToText()}};
    };
    Json list{group("A005", -9), group("A006", -9), group("A101", -9), group("A102", 30),
              group("A103", 3),  group("A104", -9), group("B001", -9)};
    Files::Write(folder / "content/groups/list.json", list.dump());
    std::string order;
    for (const Json& each : ResourceServer::Groups(5)) order += each["config_type"].get<std::string>() + " ";
    // Islands from A101 on come first: A104 and A101, which have begun, the higher number ahead,
    // then A103 and A102, which haven't. The others keep their order in the list.
    EXPECT_EQ(order, "A104 A101 A103 A102 A005 A006 B001 ");
}

TEST_F(DownloadTest, GoesOnWhereItWasCut) {
    ResourceServer::Trouble(ResourceServer::Cut, 100'000);
    EXPECT_FALSE(Download().isDownloadSucess);
    EXPECT_EQ(Waiting(), 100'000);
    EXPECT_FALSE(Files::Exists(part.SavePath));
    // Each request is cut after another 100,000 bytes, so going on from the waiting file makes
    // 200,000, while a fresh start would end at 100,000 again.
    Download();
    EXPECT_EQ(Waiting(), 200'000);
    ResourceServer::Trouble(ResourceServer::None);
    firsts.clear();
    DownloadFrame last = Download();
    EXPECT_TRUE(last.isDownloadSucess);
    EXPECT_EQ(last.downloadSz, 300'000);
    EXPECT_EQ(last.totalSz, 300'000);
    // The first count is already above what was waiting, so the download didn't start over.
    EXPECT_GT(firsts.front(), 200'000);
    EXPECT_EQ(Files::Read(part.SavePath), bytes);

    int requests = ResourceServer::Requests();
    EXPECT_TRUE(Download().isDownloadSucess) << "it is here";
    EXPECT_EQ(ResourceServer::Requests(), requests);
}

TEST_F(DownloadTest, DamageIsNoticedAndFetchedAnew) {
    ResourceServer::Trouble(ResourceServer::Damage, 100'000);
    EXPECT_FALSE(Download().isDownloadSucess);
    // Damaged bytes don't stay: going on from them could never give the right digest.
    EXPECT_EQ(Waiting(), 0);
    EXPECT_FALSE(Files::Exists(part.SavePath));
    ResourceServer::Trouble(ResourceServer::Refuse);
    EXPECT_FALSE(Download().isDownloadSucess);
    ResourceServer::Trouble(ResourceServer::None);

    // A file under the final name is checked too, and one with wrong content is fetched anew.
    Files::Write(part.SavePath, "damaged on the disk");
    EXPECT_TRUE(Download().isDownloadSucess);
    EXPECT_EQ(Files::Read(part.SavePath), bytes);
}

TEST_F(DownloadTest, NoProxyIsAskedForWhatThisMachineServes) {
    // Through this proxy the download would fail. The variable holds for the whole process, so it
    // is removed again.
    setenv("http_proxy", "http://127.0.0.1:1", 1);
    EXPECT_TRUE(Download().isDownloadSucess);
    unsetenv("http_proxy");
}

TEST_F(DownloadTest, ABrowserThatStaysConnectedKeepsNobodyWaiting) {
    const std::string port = part.Url.substr(strlen("http://127.0.0.1:"));
    sockaddr_in address{
        .sin_family = AF_INET, .sin_port = htons(uint16_t(std::atoi(port.c_str()))), .sin_addr = {}, .sin_zero = {}};
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    const int browser = socket(AF_INET, SOCK_STREAM, 0);
    ASSERT_EQ(connect(browser, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    // Announces a body that never comes, so the server is still waiting for it when Stop is
    // called.
    const std::string_view post = "POST / HTTP/1.1\r\nContent-Length: 1000000000\r\n\r\n";
    EXPECT_EQ(write(browser, post.data(), post.size()), ssize_t(post.size()));
    const auto start = std::chrono::steady_clock::now();
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    ResourceServer::Stop();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3));
    close(browser);
}

TEST_F(DownloadTest, AWholeFileNeedsOnlyItsName) {
    // All bytes are there, so the file only gets its final name, with no request. With 4 bytes too
    // many, as below, the download still has to end with success.
    Files::Write(part.SavePath.string() + "..temp", bytes);
    int requests = ResourceServer::Requests();
    EXPECT_TRUE(Download().isDownloadSucess);
    EXPECT_EQ(ResourceServer::Requests(), requests);
    Files::Delete(part.SavePath);
    Files::Write(part.SavePath.string() + "..temp", bytes + "more");
    EXPECT_TRUE(Download().isDownloadSucess);
}

TEST_F(DownloadTest, NobodyNeedsToTellItsLength) {
    ResourceServer::Trouble(ResourceServer::NoLength);
    // With no length from the list or the server, the digest is left to tell whether the file is
    // whole.
    part.Size = 0;
    EXPECT_TRUE(Download().isDownloadSucess);
    EXPECT_EQ(Files::Read(part.SavePath), bytes);
}

TEST_F(DownloadTest, NoServerFillsTheDisk) {
    // Says 100,000 for a file of 300,000. The download fails without counting past that size and
    // keeps nothing.
    part.Size = 100'000;
    EXPECT_FALSE(Download().isDownloadSucess);
    for (int64_t each : firsts) EXPECT_LE(each, part.Size);
    EXPECT_EQ(Waiting(), 0);
}

TEST_F(DownloadTest, OnlyWhatAListNamesIsServed) {
    std::string url = part.Url;
    // The file exists on the disk, beside the one that is offered. The second address leads to the
    // list itself by way of `..` and must fail as well.
    part.Url.replace(url.find("a1011"), 5, "secret");
    EXPECT_FALSE(Download().isDownloadSucess);
    part.Url = url.substr(0, url.find("/groups")) + "/groups/../groups/list.json";
    EXPECT_FALSE(Download().isDownloadSucess);
}
