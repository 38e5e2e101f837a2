/*
 * Checks how the game picks a language, finds texts in it and tells bound objects when it changes.
 * The fixture lays down a small tab-separated table and a device locale.
 * LanguageManager::Initialize then decides by the stored preference or the locale, and lookups
 * read the table's column for that language, so table and locale have to be in place before it is
 * called. Language, sources and LC_ALL belong to the whole process, which is why the fixture's
 * destructor clears them after each test. The font test reads the game's real content instead of
 * the fixture's table.
 */
#include <gtest/gtest.h>

#include <fstream>

#include <ft2build.h>
#include FT_FREETYPE_H

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Preferences.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Templates.h"
#include "engine/text/Fonts.h"
#include "engine/text/Terms.h"
#include "engine/text/Unicode.h"
#include "game/core/Globals.h"
#include "game/core/Singletons.h"
#include "game/text/LanguageAdapterDefinitionManager.h"
#include "game/text/LanguageManager.h"
#include "game/text/Localization.h"
#include "game/text/Localization_TextObjectToggler.h"
#include "game/text/Modal_LanguageSelector.h"
#include "game/text/ScriptLocalization.h"
#include "tests/game/DataFolder.h"

namespace {

class LocalizationTest : public testing::Test {
protected:
    // The cells after the key are English, simplified Chinese, traditional Chinese and German.
    // Rows end in \r\n, so the bare \n in "Lines" belongs to its text, and the last row has no end
    // at all. The other odd rows bring a key with blanks and a backslash, a key that comes twice,
    // and empty cells.
    LocalizationTest() {
        Resources::AddText("_Data_Lumo",
                           "Script/Button_Okay\tOkay\t好的\t好\tOK\r\n"
                           "Dialogs/Language\tLanguage\t语言\t語言\tSprache\t\r\n"
                           "Script/Time Limit\tTime\t时间\t\t\r\n"
                           " Default/Misc\\Odd \tOdd\tA\t\r\n"
                           "Twice\tfirst\t1\t1\r\nTwice\tsecond\t2\t2\r\n"
                           "Lines\tone\ntwo\t\t\r\n"
                           "Empty\t\t\t\r\n"
                           "Last\tlast\t最后\t");
        // A fixed locale makes the tests begin in English, whatever the machine is set to.
        Device("en_GB.UTF-8");
    }
    // Sources and language outlive the test object, so without this the next test would begin with
    // what this one left.
    ~LocalizationTest() override {
        Scene::Reset();
        Localization::Reset();
        Managers::Forget();
        Resources::Clear();
        unsetenv("LC_ALL");
    }
    // LC_ALL outranks LANG and the other LC_ variables, and the last argument lets it replace an
    // earlier value. A test that calls this needs an Initialize or Restart afterwards to see the
    // effect.
    void Device(const char* locale) { setenv("LC_ALL", locale, 1); }
    // What a new start of the game finds.
    void Restart() {
        // Initialize comes last because it decides by the preferences, which are read anew just
        // before. The texts in Resources stay, so the table needn't be added again.
        Scene::Reset();
        Localization::Reset();
        Preferences::Reload();
        LanguageManager::Initialize();
    }

    // As a member it exists before the constructor's body runs and goes after the destructor's
    // body has ended.
    DataFolder folder;
};

TEST_F(LocalizationTest, FindsTextsByKey) {
    // Without a language a getter gives back its key, not an empty text.
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "Script/Button_Okay") << "before the language is known";
    LanguageManager::Initialize();
    // The row " Default/Misc\Odd " is stored as "Misc/Odd": trimmed, with a slash, and without
    // "Default/". What is asked for isn't treated so, hence " Last" and "Default/Misc/Odd" come
    // back unchanged, as does a key in the wrong case. Of two rows with one key the later wins. An
    // empty English cell is a text of its own and gives "", unlike an unknown key.
    struct {
        const char *key, *text;
    } cases[] = {{"Script/Button_Okay", "Okay"},
                 {"Misc/Odd", "Odd"},
                 {"Default/Misc/Odd", "Default/Misc/Odd"},
                 {"Twice", "second"},
                 {"Lines", "one\ntwo"},
                 {"Empty", ""},
                 {"Last", "last"},
                 {"", ""},
                 {"script/button_okay", "script/button_okay"},
                 {" Last", " Last"}};
    for (auto& [key, text] : cases) EXPECT_EQ(ScriptLocalization::Get(key), text);
    EXPECT_EQ(ScriptLocalization::Script::Time_Limit(), "Time");
    // German is the fourth text cell. "Script/Button_Okay" has "OK" there, while "Script/Time
    // Limit" ends with two empty cells, the second of them German.
    LanguageManager::SetCurrentLangaugeCode("deu");
    EXPECT_EQ(ScriptLocalization::Script::Button_Okay(), "OK");
    EXPECT_EQ(ScriptLocalization::Script::Time_Limit(), "Time") << "English where German lacks it";
    EXPECT_EQ(LanguageManager::GetEnglish("Script/Button_Okay"), "Okay");
    // GetEnglish marks an unknown key with a fixed text, where Get returns the key itself.
    EXPECT_EQ(LanguageManager::GetEnglish("Nowhere"), "KEY NOT FOUND");
}

TEST_F(LocalizationTest, LargeNumbersReadAsThePlayerIsUsedTo) {
    LanguageManager::Initialize();
    // The separator follows the current language, so the code has to be set before the number is
    // formatted. French takes a no-break space, which keeps the number on one line.
    for (auto [code, text] :
         {std::pair{"en", "12,345"}, {"jap", "12,345"}, {"deu", "12.345"}, {"fran", "12\u00A0345"}}) {
        LanguageManager::SetCurrentLangaugeCode(code);
        EXPECT_EQ(Globals::FormatWithCommas(12345), text);
    }
}

TEST_F(LocalizationTest, TheBuiltInTableWinsOverLaterOnes) {
    // "Last" is in the fixture's table too, "New" is only here, and "Short" has a single cell
    // after its key.
    Resources::AddText("More", "Last\tother\t\t\r\nNew\tnew\t\t\r\nShort\tx");
    LanguageManager::Initialize();
    Localization::tables.push_back("More");
    Localization::UpdateSources();
    // The second call must add nothing: two sources remain, and the faulty line "Short" isn't
    // reported again.
    Localization::UpdateSources();
    EXPECT_EQ(Localization::Sources().size(), 2u);
    EXPECT_EQ(ScriptLocalization::Get("Last"), "last");
    EXPECT_EQ(ScriptLocalization::Get("New"), "new");
    EXPECT_EQ(ScriptLocalization::Get("Short"), "x");
    EXPECT_EQ(Log::ErrorCount(), 1) << "a line without translations is reported";
}

// What the player has chosen before counts, then the device, then English.
TEST_F(LocalizationTest, StartsInTheLanguageOfPlayerOrDevice) {
    struct {
        // An empty "stored" means that there is no entry at all; "keeps" is the entry expected
        // after the start. A device language that the game has leaves no entry, but Dutch, which
        // it hasn't, leaves "English". The old name "Portuguese (Brazil)" is rewritten as
        // "Portuguese", while the unknown "Klingon" stays and the device decides.
        const char *stored, *locale, *code, *keeps;
    } cases[] = {{"", "en_US.UTF-8", "en", ""},
                 {"", "C", "en", ""},
                 {"", "zh_CN.UTF-8", "zh-CN", ""},
                 {"", "zh_TW", "zh-TW", ""},
                 {"", "de_DE.UTF-8", "deu", ""},
                 {"", "fr_CA.UTF-8", "fran", ""},
                 {"", "ko_KR.UTF-8", "kor", ""},
                 {"", "ja_JP.UTF-8", "jap", ""},
                 {"", "pt_BR@euro", "portu", ""},
                 {"", "tr_TR.UTF-8", "turk", ""},
                 {"", "es_MX.UTF-8", "span", ""},
                 {"", "it_IT.UTF-8", "ital", ""},
                 {"", "id_ID.UTF-8", "indo", ""},
                 {"", "ru_RU.UTF-8", "rus", ""},
                 {"", "nl_NL.UTF-8", "en", "English"},
                 {"French", "de_DE.UTF-8", "fran", "French"},
                 {"English", "zh_CN.UTF-8", "en", "English"},
                 {"Chinese (Traditional)", "en_US.UTF-8", "zh-TW", "Chinese (Traditional)"},
                 {"Portuguese (Brazil)", "en_US.UTF-8", "portu", "Portuguese"},
                 {"Klingon", "ru_RU.UTF-8", "rus", "Klingon"}};
    for (auto& [stored, locale, code, keeps] : cases) {
        SCOPED_TRACE(fmt::format("{} on {}", stored, locale));
        // The start before may have written an entry, which would otherwise win over this row's
        // locale.
        Preferences::DeleteAll();
        if (*stored) Preferences::SetText("Language", stored);
        Device(locale);
        Restart();
        EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), code);
        EXPECT_EQ(Preferences::GetText("Language"), keeps) << "what the next start finds";
    }
    // The name is accepted with a carriage return at its end. The device is still Russian from the
    // last row, so French after the restart can only come from the preferences.
    LanguageManager::PlayerSelectedNewLanguage("Français\r");
    Restart();
    EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), "fran") << "the player's choice stays";
}

TEST_F(LocalizationTest, AFontHasEachLetterThatWeWrite) {
    // A set, so that each letter is looked up once however often the texts use it.
    std::set<char32_t> letters;
    auto read = [&](const std::filesystem::path& file) {
        std::ifstream stream(file, std::ios::binary);
        const std::string text(std::istreambuf_iterator<char>(stream), {});
        // A missing file reads as empty and would otherwise pass, having no letters to check.
        EXPECT_FALSE(text.empty()) << file;
        // Next moves the position past the letter it returns, so the loop has no step of its own.
        for (size_t at = 0; at < text.size();) letters.insert(Unicode::Next(text, at));
    };
    const std::filesystem::path content = Resources::BuiltInFolder();
    read(content / "texts/_Data_Lumo.txt");
    for (const auto& group : std::filesystem::directory_iterator(content / "kept/groups"))
        if (auto file = group.path() / "texts/_Data_Lumo.txt"; std::filesystem::exists(file)) read(file);
    // The names in the chooser are shown in their own scripts whatever the language is, so their
    // letters count too.
    for (const LanguageManager::Choice& each : LanguageManager::Choices())
        for (size_t at = 0; at < each.name.size();) letters.insert(Unicode::Next(each.name, at));
    std::string missing;
    // Control characters and the blank are passed over. What is missing is gathered in one text,
    // so a failure names all such letters at once.
    for (char32_t letter : letters)
        if (letter > ' ' && !Fonts::Has(letter)) Unicode::Append(missing, letter);
    EXPECT_EQ(missing, "");
    // FT_Get_Char_Index gives 0 for a letter that the face lacks. The font chosen for a Chinese,
    // Japanese or Korean letter needs a blank as well.
    for (char32_t letter : {U'中', U'が', U'한'})
        EXPECT_TRUE(FT_Get_Char_Index(Fonts::Get(Fonts::NumberFor(letter, true)).face, ' ')) << "the space beside it";
}

TEST_F(LocalizationTest, AChangeReachesBoundTextsOnce) {
    LanguageManager::Initialize();
    int changes = 0;
    // The handler holds a reference to the local counter, so it has to be removed before the test
    // ends.
    Terms::OnChange.Add(nullptr, [&] { ++changes; });
    // Of the five names only the first "Deutsch" changes anything: English is current already, two
    // names are unknown, and the last repeats the choice.
    for (const char* name : {"...", "English", "Klingon", "Deutsch", "Deutsch"})
        LanguageManager::PlayerSelectedNewLanguage(name);
    Terms::OnChange.Clear();
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(LanguageManager::GetCurrentLanguageName(), "Deutsch");
    EXPECT_EQ(Terms::Get("Script/Button_Okay"), "OK");
}

TEST_F(LocalizationTest, PlacesObjectsByLanguage) {
    LanguageManager::Initialize();
    // The 13 columns are the ID and twelve languages. In the row, "d:" fills a cell and "e:" skips
    // as many as it says: 1 for the ID, 1 English, 2 Chinese left empty, 1 German and 8 left empty
    // make 13.
    std::string table = "Num Columns: 13\r\nID\r\n", row = "ROW:1\r\nd:7\r\n";
    for (const char* column :
         {"EnglishPos", "ChineseSimPos", "ChineseTraPos", "GermanPos", "FrenchPos", "KoreanPos", "JapanesePos",
          "PortuguesePos", "TurkishPos", "SpanishPos", "ItalianPos", "IndonesianPos"})
        table += fmt::format("{}\r\n", column);
    Resources::AddText("game_data/_Data_LanguageUIAdapate", table + row + "d:1,2,3|4,5,6\r\ne:2\r\nd:7,8,9\r\ne:8\r\n");
    // The table has to be in Resources before this reads it.
    LanguageAdapterDefinitionManager::Instance()->LoadConfig();
    Templates::AddText(
        R"(<templates><node name="Adapted"><AdapterLanagueUITool m_AdapterTraList="A, B, C" m_AdapterdDataID="7"/>
        <node name="A"/><node name="B"/><node name="C" position="0,0,1"/></node></templates>)",
        "test");
    SceneObject* screen = Templates::Make("Adapted");
    Scene::RunStarted();
    // Positions go to the listed objects in turn. English has two, so A gets 1,2,3 and B gets
    // 4,5,6, while C keeps what its template gave it. German has one, for A.
    EXPECT_EQ(screen->Find("B")->LocalPosition(), Vec3(4, 5, 6));
    EXPECT_EQ(screen->Find("C")->LocalPosition(), Vec3(0, 0, 1));
    LanguageManager::PlayerSelectedNewLanguage("Deutsch");
    EXPECT_EQ(screen->Find("A")->LocalPosition(), Vec3(7, 8, 9));
    LanguageManager::PlayerSelectedNewLanguage("Русский язык");
    EXPECT_EQ(screen->Find("A")->LocalPosition(), Vec3(7, 8, 9)) << "the table has no Russian column";
    // The fixture's destructor doesn't clear templates, so a test that adds some does it itself.
    Templates::Clear();
}

TEST_F(LocalizationTest, TheChooserOffersLanguagesWithTextsOnce) {
    LanguageManager::Initialize();
    Templates::AddText(R"(<templates>
        <node name="LanguageSelectorItem"><LanguageSelectorItem label_languageName="Name" m_selectionHighlight="Mark"/>
            <node name="Name"><Label/></node><node name="Mark"/></node>
        <node name="Chooser"><Widget/><Modal_LanguageSelector m_grid="Grid"/><Component_Ui_UITransition/>
            <node name="Grid"><Grid/></node></node></templates>)",
                       "test");
    auto* chooser = Templates::Make("Chooser")->Get<Modal_LanguageSelector>();
    ModalDialogDefinition definition("Chooser");
    // Filling the chooser a second time must not double its items.
    for (int i = 0; i < 2; ++i) chooser->InitFromDefinition(definition);
    auto items = chooser->Object().GetAllInChildren<LanguageSelectorItem>();
    // Four columns of the fixture's table have texts. The test stops if the count is wrong,
    // because items[3] is read below.
    ASSERT_EQ(items.size(), 4u);
    // Lists the code of each item whose mark is active, so "en " also shows that no second one is
    // marked.
    auto marked = [&] {
        std::string codes;
        for (auto* item : items)
            if (item->Object().Find("Mark")->IsActive()) codes += item->LanguageCode + " ";
        return codes;
    };
    EXPECT_EQ(marked(), "en ");
    items[3]->Event_Tapped();
    EXPECT_EQ(marked(), "deu ");
    EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), "en") << "until it is saved";
    chooser->Event_SaveAndExit();
    EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), "deu");
    EXPECT_FALSE(chooser->Get<Component_Ui_UITransition>()->IsShowing());
    Templates::Clear();
}

TEST_F(LocalizationTest, TextMeshesShowTheirTermWithFixedTextAround) {
    // Added before Initialize, so that the term is known when the sources are read.
    Resources::AddText("_Data_Lumo", "Count\t{#} of {#}\t{#}个\t\r\n");
    LanguageManager::Initialize();
    Templates::AddText(
        R"(<templates><node name="T"><Localization_TextObjectToggler m_textMeshObjs="." m_pollForLanguageUpdate="true"/>
        <TextMesh/></node></templates>)",
        "test");
    auto* text = Templates::Make("T")->Get<Localization_TextObjectToggler>();
    // Each {#} is replaced by the last argument, giving "3 of 3", and the two texts before it are
    // put around the result.
    text->SetText_ByLocKey("Count", "<", ">", "3");
    EXPECT_EQ(text->GetText(), "<3 of 3>");
    text->SetText("plain");
    EXPECT_EQ(text->GetText(), "plain");
    // Plain text doesn't make the object forget its term or the 3. SetText had nothing around its
    // text, so "<" and ">" are gone when the term returns.
    LanguageManager::PlayerSelectedNewLanguage("中文");
    EXPECT_EQ(text->GetText(), "3个") << "the term again, with what stood around the last text";
    Templates::Clear();
}

}  // namespace
