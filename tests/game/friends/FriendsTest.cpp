// Who is seen among friends, what they give, and that a look at a camp changes nothing at home.
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/InputField.h"
#include "features/collection/DragonBook.h"
#include "features/creatures/OwnedMonsterManager.h"
#include "features/creatures/TvWanderer.h"
#include "features/friends/Competitions.h"
#include "features/friends/Component_Ui_CampProfilePic.h"
#include "features/friends/ReportDialogs.h"
#include "features/friends/TvCamp.h"
#include "features/friends/TvFriendUtils.h"
#include "features/friends/TvGiftManager.h"
#include "game/board/Level.h"
#include "game/core/framework/TvServices.h"
#include "game/economy/Currencies.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/PersistencyService.h"
#include "game/ui/widgets/Rows.h"
#include "tests/game/creatures/DragonIsland.h"

// Runs the friends' features in the live game and reads the results from static state, from
// dialogs found in the scene and from the board. Dialog tests show a popup, run some frames so
// that it is built, then look for its component. Several tests replace something that later tests
// share, such as the breeds, the reporting switch or the picture loader, and set it again before
// they end. The visit to a camp leaves the home level and comes back to it, so what is to be
// compared is noted before leaving.
class FriendsTest : public DragonIsland {
protected:
    // A failed ASSERT_TRUE leaves only this helper and not the test that calls it, so the caller
    // checks again that a TvCamp is there.
    static void GoToOwnCamp() {
        ASSERT_TRUE(TvCamp::VisitOwn());
        ASSERT_TRUE(Until([] { return Game::GameState == Enums::GameStateID::InFriendCamp; }));
        Frames(5);
    }
};

TEST_F(FriendsTest, ListsThoseWhoMayBeSeen) {
    struct Case {
        bool canReport, isEdited, isHidden, isBlocked, isDisabled;
        int type;
        bool isListed;
    };
    // While editing with reporting on, a friend must be blocked to be listed: the fourth and fifth
    // rows differ in that alone. With reporting off, a hidden friend is listed while editing.
    // Outside editing, being hidden or blocked keeps a friend out. Type 1 and disabled friends are
    // listed in none of their rows.
    for (const Case& each :
         {Case{true, false, false, false, false, 0, true}, Case{true, false, true, false, false, 0, false},
          Case{true, false, false, true, false, 0, false}, Case{true, true, false, false, false, 0, false},
          Case{true, true, false, true, false, 0, true}, Case{true, true, true, true, false, 1, false},
          Case{false, true, true, false, false, 0, true}, Case{false, true, false, false, false, 1, false},
          Case{false, false, false, false, true, 0, false}, Case{false, true, false, true, true, 0, false}}) {
        SCOPED_TRACE(
            fmt::format("{} {} {} {} {}", each.canReport, each.isEdited, each.isHidden, each.isBlocked, each.type));
        TvServices::GetDB()->SetBool("reporting_enabled", each.canReport, false);
        TvUserModel::Friend user;
        user.IsHidden = each.isHidden, user.IsBlocked = each.isBlocked, user.Disabled = each.isDisabled;
        user.ProfileType = each.type;
        EXPECT_EQ(user.ShouldAppear(each.isEdited), each.isListed);
    }
    // Later tests find reporting on, whatever the last row has left.
    TvServices::GetDB()->SetBool("reporting_enabled", true, false);
}

TEST_F(FriendsTest, TellsHowLongABanLasts) {
    constexpr int minute = 60, hour = 3600, day = 86400;
    // From an hour up the seconds are dropped, so 93780 seconds give "1d 2h 3m" and 10800 give "3h
    // 0m". Below an hour minutes and seconds are shown, and the minutes stay even at zero. Only
    // the first entry spells out std::pair; the braced ones take their type from it.
    for (auto [left, text] :
         {std::pair{day + 2 * hour + 3 * minute, "1d 2h 3m"}, {3 * hour, "3h 0m"}, {hour - 1, "59m 59s"}, {1, "0m 1s"}})
        EXPECT_EQ(Component_Ui_ModalBanReceived::CountDown(left), text);

    auto shows = [](UserStateData user) {
        PopupManager::Show(std::make_shared<ModalBanReceivedDefinition>(user), PopupAdditionMode::STACK);
        Frames(30);
        auto* dialog = Scene::FindFirst<Component_Ui_ModalBanReceived>();
        // The text is copied before the cleanup takes the dialog away. "gone" stands for no dialog
        // being there after the 30 frames.
        std::string text = dialog ? dialog->countDownLabel->Text() : "gone";
        PopupManager::SceneExitCleanup();
        Frames(30);
        return text;
    };
    // The same expireTimestamp of 5 ends an ordinary ban but not a permanent one, which has no
    // countdown. Without a timestamp the label shows only dots.
    EXPECT_EQ(shows({.expireTimestamp = 5, .state = "BANNED_PERMANENTLY", .reasonId = "other"}), "∞");
    EXPECT_EQ(shows({.state = "BANNED"}), "...");
    EXPECT_EQ(shows({.expireTimestamp = 5, .state = "BANNED"}), "gone") << "it is over";
}

TEST_F(FriendsTest, AReportNeedsWords) {
    auto user = std::make_shared<TvUserModel::Friend>();
    PopupManager::Show(std::make_shared<ModalReportDefinition>(user), PopupAdditionMode::STACK);
    Frames(30);
    auto* form = Scene::FindFirst<Component_Ui_ModalReport>();
    ASSERT_TRUE(form);
    // Blanks alone are not words, but one letter after a blank is enough. The accepted text has to
    // stay last, since the click below needs an enabled button.
    for (auto [words, isEnough] : {std::pair{"", false}, {"  ", false}, {" a", true}}) {
        form->detailInput->SetValue(words);
        // Called by hand, so that the check doesn't depend on SetValue telling the form.
        form->OnReasonDetailChanged();
        EXPECT_EQ(form->reportButton->IsEnabled(), isEnough) << words;
    }
    form->reportButton->Click();
    Frames(60);
    EXPECT_EQ(PopupManager::ShownName(), "Modal_ReportOkay");
}

TEST_F(FriendsTest, TwentyDragonsOfAllKindsAreSeen) {
    // A copy, since kind() appends to the shared list; the last line puts it back.
    const std::vector<DragonBreed> breeds = GameData::breeds;
    // Each name becomes a kind, whose row holds the level, and a breed, which holds the rarity.
    auto kind = [](const char* name, RarityID rarity, const char* level) {
        DragonKind(name, {{"iLvl", level}, {"Key - Chain", name}});
        GameData::breeds.push_back({name, {}, rarity, "", 0});
    };
    kind("Event_Old", RarityID::Event, "5");
    kind("Event_Young", RarityID::Event, "4");
    kind("Common_Old", RarityID::Common, "5");
    kind("Common_Young", RarityID::Common, "1");
    kind("Rare_Old", RarityID::Rare, "9");
    // Epic in spite of its name, so Rare and Epic together fill six of the twenty places.
    kind("Rare_Young", RarityID::Epic, "1");

    using Counts = std::map<std::string, int>;
    struct Case {
        const char* name;
        std::vector<std::pair<const char*, int>> owned;
        Counts seen;
        bool isAtHome = true;
    };
    // With sixty dragons of all kinds, Event ones get 12 places, shared evenly, Common ones 2, and
    // Rare with Epic 6, of which the one of level 9 takes 4: 12 + 2 + 6 = 20. These shares don't
    // hold for the first row, where all twenty are Common although ten Event dragons are owned. A
    // kind that is alone fills the places of the others too, so 41 give 20.
    for (const Case& each : {Case{"few", {{"Common_Young", 30}, {"Event_Old", 10}}, {{"Common_Young", 20}}, false},
                             Case{"all kinds",
                                  {{"Event_Old", 10},
                                   {"Event_Young", 10},
                                   {"Common_Old", 10},
                                   {"Common_Young", 10},
                                   {"Rare_Old", 10},
                                   {"Rare_Young", 10}},
                                  {{"Event_Old", 6},
                                   {"Event_Young", 6},
                                   {"Common_Old", 1},
                                   {"Common_Young", 1},
                                   {"Rare_Old", 4},
                                   {"Rare_Young", 2}}},
                             Case{"one kind", {{"Rare_Old", 41}}, {{"Rare_Old", 20}}},
                             Case{"nobody at home", {{"Common_Young", 41}}, {{"Common_Young", 20}}, false}}) {
        SCOPED_TRACE(each.name);
        TvFriendCamp::Dragons owned;
        for (auto [name, count] : each.owned)
            for (int i = 0; i < count; ++i) {
                auto& record = owned.emplace_back(std::make_shared<SaveData_DrawnObject>());
                record->m_prefabName = name;
                SaveData_Monster dragon;
                dragon.m_homeLevelID = "Level_Home";
                // A dragon is at home when its current level is its home level. PutInto comes
                // after both are set, because it carries them into the record.
                dragon.m_currentLevelID = each.isAtHome ? "Level_Home" : "Level_Start_1";
                dragon.PutInto(*record);
            }
        Counts seen;
        // Only kinds that were chosen get an entry, so comparing the maps also fails on a kind
        // that should be absent, while the order of the choice doesn't matter.
        for (const auto& dragon : TvFriendCamp::Choose(owned)) ++seen[dragon->m_prefabName];
        EXPECT_EQ(seen, each.seen);
    }
    GameData::breeds = breeds;
}

TEST_F(FriendsTest, DrawsGiftsByTheirWeight) {
    // The slice of the first gift ends at or before 0.01. A draw of exactly 1 runs off the end and
    // comes out as the same gift as 0.
    for (auto [draw, gift] : {std::pair{0.0f, "Dreamflower_3"},
                              {0.01f, "Dreamflower_2"},
                              {0.5f, "Life_Orb_1_Root"},
                              {0.9999f, "Dragon_Friend_0_Fragment"},
                              {1.0f, "Dreamflower_3"}})
        EXPECT_EQ(TvGiftManager::GiftAt(draw).rewardId, gift) << draw;
}

TEST_F(FriendsTest, ACampLeavesNoTraceAtHome) {
    Put("Test_Honey", 1, 1);
    Hatch(0, 0);
    const int coins = Currencies::Emblems();
    GoToOwnCamp();
    auto* camp = Scene::FindFirst<TvCamp>();
    ASSERT_TRUE(camp);
    EXPECT_FALSE(camp->visibleIndices.empty());
    EXPECT_FALSE(camp->foggedIndices.empty());
    // In the camp the dragon is a TvWanderer and not a Monster, and nothing there is a
    // DrawnObject. The record of the owned dragon has to outlast the change of scene all the same.
    EXPECT_EQ(Scene::FindAll<TvWanderer>().size(), 1u) << "the dragon";
    EXPECT_TRUE(DrawnObject::GetAllDrawnObjects().empty());
    EXPECT_TRUE(Monster::Monsters.empty());
    EXPECT_EQ(OwnedMonsterManager::GetSaveData()->OwnedMonsters.size(), 1u);

    // What friends give there waits at home.
    errors = 1;
    // The second name belongs to no kind: that is the one error announced above, and it makes the
    // whole call return false.
    EXPECT_FALSE(TvFriendUtils::DropGiftsInCamp({"Test_Honey", "Nothing"}));
    camp->QuitCamp();
    ASSERT_TRUE(UntilInLevel());
    EXPECT_EQ(Game::CurrentLevel()->ID, "Level_Home");
    // This is the honey put down before the visit, with no second one from the friends.
    EXPECT_EQ(DrawnObject::ObjectsOf(MatchObjectDefinition::Find("Test_Honey")).size(), 1u);
    EXPECT_EQ(Monster::Monsters.size(), 1u);
    EXPECT_EQ(Currencies::Emblems(), coins);
    // GetLootorb may give null, which also means that no honey is owed.
    const auto* owed = LootOrbManager::GetLootorb("Level_Home");
    EXPECT_TRUE(!owed || !std::ranges::count(owed->m_DrawnObjectName, "Test_Honey")) << "it came in an orb";
}

TEST_F(FriendsTest, APictureThatCantBeLoadedIsTheBuiltInOne) {
    // Static, so that the lambda below can read it without a capture while the test changes it
    // between the calls of Init.
    static std::string answer;
    Component_Ui_CampProfilePic::get = [](HttpRequest, Callback<const HttpAnswer&> done) {
        done({.status = 200, .body = answer});
    };
    auto& picture = SceneObject::Create("Picture").Add<Component_Ui_CampProfilePic>();
    // Both parts are wired by hand, because the object is made without a template.
    picture.InWorld = picture.Object().Add<SpriteRenderer>();
    picture.FbFrame = SceneObject::Create("Frame", &picture.Object());
    picture.Init("");
    EXPECT_EQ(picture.InWorld->picture.Name(), Component_Ui_CampProfilePic::builtIn);
    EXPECT_FALSE(picture.FbFrame->IsActive());
    // The status stays 200, so only the body can tell that this is no picture.
    answer = "<html>gone</html>";
    picture.Init("https://example.org/me.png");
    Frames(2);
    EXPECT_EQ(picture.InWorld->picture.Name(), Component_Ui_CampProfilePic::builtIn);
    EXPECT_FALSE(picture.FbFrame->IsActive());
    // The loader is static and would go on giving this answer in later tests.
    Component_Ui_CampProfilePic::get = Http::Get;
    picture.Object().Destroy();
}

TEST_F(FriendsTest, BoostersAreBoughtAndKept) {
    using enum TvBoosterType;
    // A known amount, so that the remainder tells the price paid.
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 100, true);
    const int bombs = Currencies::Booster_Bomb();
    Component_Ui_Modal_BoosterShop::Show(BombSelected);
    Frames(30);
    auto* shop = Scene::FindFirst<Component_Ui_Modal_BoosterShop>();
    ASSERT_TRUE(shop);
    (*shop->offers)[1]->Find("Buy")->Get<Button>()->Click();
    Frames(120);
    // The second offer, at index 1, is the bundle: five bombs for k_PremiumCostBundleBomb gems, on
    // top of what the player had before.
    EXPECT_EQ(Currencies::Booster_Bomb(), bombs + 5);
    EXPECT_EQ(Currencies::Premium(), 100 - Currencies::k_PremiumCostBundleBomb);
    EXPECT_EQ(Component_Ui_Modal_BoosterShop::OfferOf(None, true).gems, 5);

    SaveData_PlayerData record;
    PlayerShares::Save(record);
    // Emptied after saving, so that the bombs found after Load can only come from the record.
    Currencies::SetCurrencyAmount(CurrencyID::Booster_Bomb, 0, true);
    PlayerShares::Load(&record);
    EXPECT_EQ(Currencies::Booster_Bomb(), bombs + 5);
}
