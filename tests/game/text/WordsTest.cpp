// Which names are refused, and what is masked.
#include <gtest/gtest.h>

#include "engine/resources/Resources.h"
#include "engine/text/Terms.h"
#include "game/text/IllegalWordsDetection.h"
#include "game/text/ProfanityCheck.h"
#include "game/text/ScriptLocalization.h"
#include "tests/game/core/GameTest.h"

namespace {

class WordsTest : public GameTest {};

TEST_F(WordsTest, OffensiveNamesAreRefusedHoweverTheyAreWritten) {
    struct {
        const char* name;
        bool refused;
    } cases[] = {{"\"Bastard\"", true},
                 {"B4$t@rd", false},  // the dollar goes: "batard"
                 {"84St@rd", true},
                 {"Sir Wanker III", true},
                 {"wan ker", false},  // a blank splits it
                 {"\"Peacock\"", false},
                 {"Peacocky", true},  // only the whole name is safe
                 {"", false},
                 {"火花", false},
                 {"Émile", false}};
    for (auto& each : cases) EXPECT_EQ(ProfanityCheck::IsProfane(each.name), each.refused) << each.name;
}

// Who is named by the game may be renamed so, too.
TEST_F(WordsTest, TheGamesOwnNamesAreHarmless) {
    ASSERT_TRUE(UntilInLevel());
    for (int i = 0; i < 280; ++i) {
        std::string name = ScriptLocalization::Get(fmt::format("DragonName/Name_{}", i));
        EXPECT_FALSE(ProfanityCheck::IsProfane(name)) << name;
    }
}

TEST_F(WordsTest, ListedWordsAreMaskedBetweenOtherMarks) {
    IllegalWordsDetection::Init({"Foo", "foobar", "坏蛋", "extraordinary", " z-z "});
    struct {
        const char *text, *masked;
    } cases[] = {{"A f.O-o!", "A *.*-*!"},
                 {"foobar", "***bar"},  // the shortest word there
                 {"你这坏 蛋", "你这* *"},
                 {"EXTRAORDINARY", "*************"},
                 {"extraordinar", "extraordinar"},
                 {"fo", "fo"},
                 {"ZZZ", "***"},  // they may overlap
                 {"Nothing, here; at all?", "Nothing, here; at all?"},
                 {"", ""}};
    for (auto& each : cases) EXPECT_EQ(IllegalWordsDetection::Filter(each.text, '*'), each.masked);
    EXPECT_FALSE(IllegalWordsDetection::IsExistIllegalWords("foo")) << "abroad nothing is refused";
    IllegalWordsDetection::Init({});
    EXPECT_EQ(IllegalWordsDetection::Filter("foo", '*'), "foo");
}

}  // namespace
