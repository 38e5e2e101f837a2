// A small feature that joins the game from this one source, as others do from theirs.
#include "game/core/Deeds.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/ObjectParts.h"
#include "game/save/records/PlayerRecord.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "tests/game/objects/IslandTest.h"
#include "tests/game/ui/Screen.h"

namespace {

// The three buttons cover three cases: Joining has lands and a panel whose template stands below,
// Unbuilt names a panel that no template here provides, and First has no panel, so a tap must be
// answered by code. Its order of -1 has to put it in front of the others.
constexpr const char* templates = R"(
    <node name="Hud/Left/Joining" from="HudButton"><HudButton lands="MainLand, HaskLand" guide="5" panel="JoiningPanel"/></node>
    <node name="Hud/Left/Unbuilt" from="HudButton"><HudButton panel="UnbuiltPanel"/></node>
    <node name="Hud/Left/First" from="HudButton"><HudButton order="-1" lands="OceanLand"/></node>
    <node name="NormalUI/JoiningPanel"><NormalUIPanel/></node>)";

// Shared by the hooks below and the tests. The hooks read it when they are called, so a test
// changes what they answer just by assigning to it. Its address is handed out once, so it has to
// stay one object that is overwritten and never replaced.
struct {
    bool isNew = false;
    std::string done;
    int taps = 0, mergedToday = 0;
} feature;

class Praise : public Component {
    DESCRIBED(Praise, Component)
public:
    int times = 0;
    static const SaveFields<Praise> fields;
};
// The component's field and the player's share below both use the number 120. They don't clash, as
// the two are kept in different records: one with the thing, one with the player.
DESCRIBE(Praise)
SAVE_FIELDS(Praise, Key(120, &R::times))

const bool joined[]{
    // The entries run one after another before main, and the array exists just to make that
    // happen. Nothing reads the values. The feature object is defined above it because its address
    // and fields are used here.
    PlayerShares::Keep(120, "joining", &feature.mergedToday),
    ObjectParts::Keep<Praise>([](const MatchObjectDefinition& kind) { return kind.PrefabName == "Test_Seed"; }),
    HudButton::Marks("JoiningPanel", [] { return feature.isNew; }),
    HudButton::Badge("Joining", [] { return feature.done; }),
    HudButton::Taps("First", [] { ++feature.taps; }),
    Moments::Done.Join("joining", [](const Deed& deed) { feature.mergedToday += deed.id == DeedID::Merge; }),
    Moments::NewDay.Join("joining", [] { feature.mergedToday = 0; }),
};

class JoiningFeature : public LevelScreenTest {
protected:
    // The order matters: the templates have to be known before LevelScreen is made, and the
    // buttons can be looked up only once the Hud exists. Clearing the feature first keeps taps and
    // marks of an earlier test out of this one.
    JoiningFeature() {
        feature = {};
        Scene::Reset();
        Templates::AddText("<templates>" + std::string(templates) + "</templates>", "JoiningFeature");
        screen = Templates::Make("LevelScreen");
        hud = Hud::Instance();
        Stand(LandType::MainLand);
        buttons = hud->Object().Find("Left/Buttons");
    }
    // Sets the land directly, without travelling. The buttons learn of it through RefreshAll, and
    // the short play lets the change take effect before a test looks.
    void Stand(LandType land) {
        hud->curLandType = land;
        HudButton::RefreshAll();
        Play(0.05f);
    }
    SceneObject& Button(const char* name) { return *buttons->Find(name); }
    Ref<Hud> hud;
    Ref<SceneObject> buttons;
};

TEST_F(JoiningFeature, ItsButtonStandsOnItsLandsWithMarkAndText) {
    SceneObject& button = Button("Joining");
    EXPECT_TRUE(button.IsActive());
    EXPECT_FALSE(button.Find("RedMark")->IsActive());
    EXPECT_FALSE(button.Find("Badge")->IsActive());
    // The assignment also sets taps and mergedToday back to zero. No refresh is asked for: the
    // mark and the text have to appear by themselves while 1.1 seconds pass.
    feature = {.isNew = true, .done = "3/5"};
    Play(1.1f);
    EXPECT_TRUE(button.Find("RedMark")->IsActive());
    EXPECT_EQ(button.Find("Badge/Text")->Get<Label>()->Text(), "3/5");
    // OceanLand isn't among the lands of Joining, but it is the one land of First, so the two
    // change places.
    Stand(LandType::OceanLand);
    EXPECT_FALSE(button.IsActive());
    EXPECT_TRUE(Button("First").IsActive());
}

TEST_F(JoiningFeature, ItsButtonOpensThePanelOrAnswersItself) {
    // The leading colons are needed, since the fixture's own method Button hides the component
    // type of that name.
    Button("Joining").Get<::Button>()->Click();
    EXPECT_EQ(UIUtil::CurrentName(), "JoiningPanel");
    Button("First").Get<::Button>()->Click();
    EXPECT_EQ(feature.taps, 1);
    EXPECT_EQ(buttons->Find("Unbuilt"), nullptr);  // nothing lies behind it
    EXPECT_EQ(buttons->Children().front()->Name(), "First");
}

class JoiningIsland : public IslandTest {
protected:
    // The test of the new day moves the synchronised time forward, which would otherwise last into
    // later tests.
    ~JoiningIsland() override { SyncTime::Reset(); }
};

TEST_F(JoiningIsland, HearsOfAMergeAndOfANewDay) {
    Kind("Test_Seed", {}, {{"Default Output", "Test_Plant"}});
    Kind("Test_Plant");
    for (int x : {0, 1}) Put("Test_Seed", x, 0);
    // The third seed is dropped on the first of two neighbours, which makes one merge of three.
    // The share adds the result of a comparison, so the merge counts 1 and any other deed 0.
    Drag(Put("Test_Seed", 0, -2), 0, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(feature.mergedToday, 1);
    // A whole day of 86400 seconds is added, so the date changes at whatever hour the test runs.
    SyncTime::Sync(SyncTime::TotalSecondsUTC() + 86400);
    EXPECT_TRUE(Until([] { return feature.mergedToday == 0; }));
}

TEST_F(JoiningIsland, KeepsANumberOfThePlayerAndOneOnAThing) {
    Kind("Test_Seed");
    Kind("Test_Plant");
    // The part is there without being added by the test, because the condition given to
    // ObjectParts accepts this prefab name. The plant below fails the condition and gets none.
    Put("Test_Seed", 0, 0).Get<Praise>()->times = 3;
    EXPECT_FALSE(Put("Test_Plant", 2, 0).Get<Praise>());
    feature.mergedToday = 7;
    // Loading the level has to write both numbers, 3 on the seed and 7 of the player. The seed is
    // then looked up afresh, as the scene was changed.
    Game::Instance()->LoadLevel("Level_Home");
    ASSERT_TRUE(Until([] { return !Game::IsChangingScenes; }));
    EXPECT_EQ(First("Test_Seed").Get<Praise>()->times, 3);
    // Zeroed first, so that the 7 expected below can come only from the stored player data.
    feature.mergedToday = 0;
    PlayerShares::Load(TvSaveLoad::LoadPlayerData().get());
    EXPECT_EQ(feature.mergedToday, 7);
}

TEST(Moment, SharesRunByTurnThenByNameWhileTheirSubjectLives) {
    Moment<std::string&> moment;
    // Each share adds its own digit, so the text heard shows the order in which they ran. They are
    // joined nearly backwards to prove that the order of joining doesn't count: EnergyShops comes
    // before Login, those without a turn come last, and names decide within a turn.
    auto note = [](char name) { return [name](std::string& heard) { heard += name; }; };
    moment.Join("b", note('4'));
    moment.Join("a", note('3'));
    moment.Join(DayTurn::Login, "z", note('2'));
    // It runs before "y" and throws. The error has to be caught and counted once, and the four
    // shares after it still run.
    moment.Join(DayTurn::EnergyShops, "x", [](std::string&) { throw std::runtime_error("broken"); });
    moment.Join(DayTurn::EnergyShops, "y", note('1'));
    std::string heard;
    moment(heard);
    EXPECT_EQ(heard, "1234");
    EXPECT_EQ(Log::CaughtCount(), 1);
    heard.clear();
    // The condition stops the run partway: "x" throws again, "y" gives 1 and "z" gives 2. The size
    // is then 2, so "a" and "b" aren't reached.
    moment.While([&] { return heard.size() < 2; }, heard);
    EXPECT_EQ(heard, "12");
}

TEST(Question, TheFirstAnswerThatDiffersFromTheUsualHolds) {
    Question<int(int)> question{7};
    EXPECT_EQ(question(1), 7);
    // An answer that throws counts as none, so the usual 7 still holds.
    question.Join("broken", [](int) -> int { throw std::runtime_error("broken"); });
    EXPECT_EQ(question(1), 7);
    question.Join("second", [](int asked) { return 20 + asked; });
    // Joined last but asked before "second", as names give the order. For 1 it answers 10, which
    // beats 21. For 2 it answers the usual 7, which counts as no answer, so "second" decides with
    // 20 + 2 = 22.
    question.Join("first", [](int asked) { return asked == 1 ? 10 : 7; });
    EXPECT_EQ(question(1), 10);
    EXPECT_EQ(question(2), 22);
}

}  // namespace
