/*
 * Checks that values given to the service reach the stored preferences although nothing closes it.
 * Each test writes through the service, calls Restart to reread the preferences and replace the
 * service, and reads through the new one. What is expected after a Restart thus speaks of what was
 * stored, and what is expected before it speaks of the running service.
 */
#include "game/save/storage/PersistencyService.h"

#include <gtest/gtest.h>

#include "engine/io/Files.h"
#include "engine/io/Preferences.h"
#include "tests/game/DataFolder.h"

namespace {

class PersistencyServiceTest : public testing::Test {
protected:
    PersistencyServiceTest() { Restart(); }
    // As after a kill: nothing is told that the program ends.
    void Restart() {
        Preferences::Reload();
        service = std::make_unique<PersistencyService>();
        service->Awake();
    }

    DataFolder folder;
    std::unique_ptr<PersistencyService> service;
};

TEST_F(PersistencyServiceTest, EachKindSurvivesAKill) {
    service->SetInt("int", -5, false);
    service->SetLong("long", int64_t(1) << 40, false);
    service->SetFloat("float", 0.1f, false);
    service->SetString("text", "a||b", false);
    service->SetBool("flag", true, false);
    Restart();
    EXPECT_EQ(service->GetInt("int", 0), -5);
    EXPECT_EQ(service->GetLong("long", 0), int64_t(1) << 40);
    EXPECT_EQ(service->GetFloat("float", 0), 0.1f);
    EXPECT_EQ(service->GetString("text", ""), "a||b");
    EXPECT_TRUE(service->GetBool("flag", false));
    EXPECT_EQ(service->GetKeys().size(), 5u);
    // Another kind is missing, the key isn't.
    EXPECT_EQ(service->GetString("int", "none"), "none");
    EXPECT_TRUE(service->HasKey("int"));
}

TEST_F(PersistencyServiceTest, TheKindWrittenLastComesBack) {
    service->SetInt("key", 1, false);
    service->SetString("key", "later", false);
    Restart();
    EXPECT_EQ(service->GetString("key", ""), "later");
    // The text has replaced the number: the fallback 7 comes back, not the 1 written first.
    EXPECT_EQ(service->GetInt("key", 7), 7);
    service->Remove("key");
    EXPECT_FALSE(service->HasKey("key"));
    Restart();
    EXPECT_TRUE(service->GetKeys().empty());
}

TEST_F(PersistencyServiceTest, DeletesEverythingOnTheDevice) {
    // Written past the service, so DeleteAll has to clear more than the keys that were set through
    // it.
    Preferences::SetText("somebody else's", "x");
    service->SetInt("key", 1, true);
    service->DeleteAll();
    EXPECT_FALSE(Preferences::Has("somebody else's"));
    Restart();
    EXPECT_FALSE(service->HasKey("key"));
}

}  // namespace
