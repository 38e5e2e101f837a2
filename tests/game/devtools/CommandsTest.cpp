// What the developer console runs, and the helpers that it adds.
#include "game/devtools/Commands.h"

#include "game/core/DebugTool.h"
#include "game/devtools/DEBUG.h"
#include "game/devtools/EditorHelpers.h"
#include "game/devtools/ExampleObject.h"
#include "game/devtools/MarrickFPS.h"
#include "game/devtools/TvSyncObject_TestBehaviour.h"
#include "tests/engine/SceneTest.h"

namespace {

// Feeds lines of text to the console and compares its answers, then tries the helpers that work
// beside it: grid snapping, notes, self tests and the frame rate display. A line runs either a
// joined command or a path of object, component and member. Commands are joined once for the whole
// program, while scene objects are made by the test that needs them.
class CommandsTest : public SceneTest {};

std::string told;

int Add(int a, int b) { return a + b; }
// Returns nothing, so the test sees its arguments through the string it leaves behind.
void Say(const std::string& a, const std::string& b) { told = a + "|" + b; }
std::string One(int) { return "one"; }
std::string Two(int, int) { return "two"; }
std::string Place(Vec3 at, bool isRight) { return fmt::format("{} {} {} {}", at.x, at.y, at.z, isRight); }

// The array exists so that Join runs during static initialization, before the first test. TestF is
// joined twice on purpose: the words of the line choose between the two.
const bool joined[]{Commands::Join("TestAdd", "", Add), Commands::Join("TestSay", "", Say),
                    Commands::Join("TestF", "", One), Commands::Join("TestF", "", Two),
                    Commands::Join("TestPlace", "", Place)};

TEST_F(CommandsTest, WordsBecomeArguments) {
    // Without print a result is dropped. The word print may be in capitals, but a command's name
    // must match exactly. Words that cannot be read bring the usage line, unless another command
    // of that name can take them: "5 x" does not fit two numbers, so the one with a single number
    // runs and x is ignored. A vector with too few parts becomes zero, while one with an
    // unreadable part is refused.
    const std::pair<const char*, const char*> cases[]{
        {"print TestAdd 1 2", "3"},
        {"PRINT TestAdd  1   2", "3"},
        {"TestAdd 1 2", ""},
        {"print testadd 1 2", ""},
        {"print Nothing", ""},
        {"TestAdd 1", "TestAdd NUMBER NUMBER"},
        {"print TestAdd 1 two", "TestAdd NUMBER NUMBER"},
        {"print TestF 5", "one"},
        {"print TestF 5 6", "two"},
        {"print TestF 5 x", "one"},
        {"print TestPlace 1,2.5,3 TRUE", "1 2.5 3 true"},
        {"print TestPlace 1,2 0", "0 0 0 false"},
        {"print TestPlace 1,x,3 0", "TestPlace X,Y,Z true|false"},
    };
    for (auto [line, answer] : cases) EXPECT_EQ(Commands::Run(line), answer) << line;
    // Quotes keep both spaces inside one argument, where plain words would be split and the extra
    // space lost.
    Commands::Run(R"(TestSay "hello  world" x)");
    EXPECT_EQ(told, "hello  world|x");
}

TEST_F(CommandsTest, MembersAreShownSetAndCalled) {
    SceneObject& capsule = SceneObject::Create("Capsule");
    ExampleObject& example = capsule.Add<ExampleObject>();
    example.materials = {std::make_shared<Material>(Material{.name = "Green"})};
    // Unlike names of commands, paths to objects and components are found in small letters too.
    EXPECT_EQ(Commands::Run("capsule.exampleobject.rotateSpeed"), "15");
    EXPECT_EQ(Commands::Run("Capsule.ExampleObject.rotateSpeed fast"), "Failed to set variable of type DECIMAL");
    EXPECT_EQ(Commands::Run("Capsule.ExampleObject.rotateSpeed 20"), "20");
    EXPECT_EQ(example.rotateSpeed, 20);
    Commands::Run("Capsule.ExampleObject.SetMaterial Green");
    // A method's result needs print, whereas a field is shown without it.
    EXPECT_EQ(Commands::Run("print Capsule.ExampleObject.GetCurrentMaterial"), "Green");

    EXPECT_EQ(Commands::Run("DEBUG.EnemiesOff true"), "true");
    // The flag is static, so it is switched off in the same step that checks it.
    EXPECT_TRUE(std::exchange(DEBUG::EnemiesOff, false));
    EXPECT_EQ(Commands::Run("CheatManager.currencyID Premium"), "Premium");

    EXPECT_EQ(Commands::Suggest("print caps").objects, std::vector<std::string>{"Capsule"});
    EXPECT_EQ(Commands::Suggest("Capsule.Ex").components, std::vector<std::string>{"ExampleObject"});
    auto members = Commands::Suggest("Capsule.ExampleObject.r");
    EXPECT_EQ(members.fields, std::vector<std::string>{"rotateSpeed"});
    EXPECT_TRUE(members.methods.empty());
    // "print " has 6 characters and "Capsule." has 8, so the part to complete starts at 14.
    EXPECT_EQ(Commands::StartOfLastPart("print Capsule.Ex"), 14u);
}

TEST_F(CommandsTest, ThingsAreSetIntoCells) {
    using Tool = StagingTool_CenterOnGridScript;
    // An odd size is centred in a cell, so 2.3 becomes 2.5. An even size is centred on a line
    // between cells. Ties are the catch: 2.5 goes to 2 and -0.5 to 0, where std::round would give
    // 3 and -1.
    const struct {
        int tiles;
        float from, to;
    } cases[]{{1, 2.3f, 2.5f}, {1, -0.2f, -0.5f}, {2, 2.5f, 2}, {2, 2.51f, 3}, {2, -0.7f, -1}, {2, -0.5f, 0}};
    for (auto [tiles, from, to] : cases) EXPECT_EQ(Tool::Snap(from, tiles), to) << tiles << " " << from;
    SceneObject& thing = SceneObject::Create("Thing");
    const Vec2 near = Tool::grid.GetPosition2D({1.4f, 0.7f}), middle = Tool::grid.GetPosition2D({1.5f, 0.5f});
    thing.SetPosition({near, 4});
    thing.Add<Tool>().SnapToGameGrid();
    EXPECT_NEAR(thing.Position().x, middle.x, 1e-5);
    EXPECT_NEAR(thing.Position().y, middle.y, 1e-5);
    EXPECT_EQ(thing.Position().z, 4);
}

TEST_F(CommandsTest, ANoteIsWrittenAndReadBack) {
    Note& note = SceneObject::Create("Here").Add<Note>();
    // These characters have a meaning of their own in XML and must survive the way there and back.
    note.text = "a < b ]] &";
    note.expanded = false;
    note.height = 60.5f;
    note.scrollPos = {1, 2};
    note.tags = {"one", "two"};
    // Owns the node that GetNode returns, so it has to live until SetNode has read it.
    pugi::xml_document document;
    Note& other = SceneObject::Create("There").Add<Note>();
    other.SetNode(note.GetNode(document));
    EXPECT_EQ(other.text, note.text);
    EXPECT_FALSE(other.expanded);
    EXPECT_EQ(other.height, 60.5f);
    EXPECT_EQ(other.scrollPos, note.scrollPos);
    EXPECT_EQ(other.tagsStr(), "one; two");
}

TEST_F(CommandsTest, TheSelfTestsPass) {
    DebugTool::OpenDebug = true;
    SceneObject::Create("Tests").Add<TvSyncObject_TestBehaviour>();
    Frames(1);
    DebugTool::OpenDebug = false;
    int passed = 0;
    for (const Log::Line& line : Log::Lines()) passed += line.text.find("PASSED!") != line.text.npos;
    // The exact number also catches a self test that did not run, which would log no error.
    EXPECT_EQ(passed, 20);
    EXPECT_EQ(Log::ErrorCount(), 0);
}

TEST_F(CommandsTest, TheFrameRateFitsTheScreen) {
    // The screen size is passed in, so no window is needed. Results with fractions are compared
    // with a tolerance, whole ones exactly.
    const MarrickFPS::Layout layout = MarrickFPS::LayOut(1920, 1080, 5);
    EXPECT_FLOAT_EQ(layout.labRec.width, 345.6f);
    EXPECT_FLOAT_EQ(layout.labRec.x, 21.6f);
    EXPECT_EQ(layout.fontSize, 83);
    EXPECT_EQ(layout.speedRect.x, 480);
    EXPECT_EQ(layout.speedRect.y, 36);
    EXPECT_EQ(layout.speedRect.width, 240);
}

}  // namespace
