// Repairs, digs, houses and parcels, with the island's own kinds.
#include "features/activities/beach/Ui_Component_SunExchange.h"
#include "features/buildings/BuildManager.h"
#include "features/buildings/BuildingParts.h"
#include "features/buildings/Component_FixBuild.h"
#include "features/buildings/Component_RemoveFactory.h"
#include "features/buildings/ExcavateManager.h"
#include "features/buildings/Houses.h"
#include "features/buildings/WorkPops.h"
#include "features/buildings/WorkerManager.h"
#include "features/collection/RoleDataManager.h"
#include "features/gifts/GiftDefinitionManager.h"
#include "features/ocean/Ui_Component_SaveFish.h"
#include "features/shops/workers/SubscribeUtil.h"
#include "game/economy/Currencies.h"
#include "game/objects/ObjectSaving.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/save/storage/TvSaveLoad.h"
#include "tests/game/objects/IslandTest.h"

// Takes repairs, digs, houses and parcels from their start to their end and checks that nothing is
// lost or given twice on the way. Many tests follow the worker count: a worker is taken when work
// begins and must be back once when it ends, whether the game was open or closed meanwhile. Others
// lead pieces into a foundation, through its repair to a house that gains stars, or draw from gift
// tables. Workers, the hired worker's time and the awake character are static state that outlasts
// the board, so tests that change the last two put them back.
class VillageTest : public IslandTest {};

// However a repair or a dig ends, its worker comes home, and that once.
TEST_F(VillageTest, AWorkerComesHomeOnce) {
    struct End {
        const char* name;
        std::function<void(DrawnObject&)> end;
    };
    // Each row ends the same running repair in another way. Some end it twice, since the worker
    // may come home on the first end only.
    const End ends[] = {
        {"finished", [](DrawnObject& site) { site.Get<Component_FixBuild>()->FinishBuilding(); }},
        {"finished twice",
         [](DrawnObject& site) {
             // Held across both calls, so the second one goes to the same repair after the first
             // has ended it.
             Ref<Component_FixBuild> repair = site.Get<Component_FixBuild>();
             repair->FinishBuilding();
             repair->FinishBuilding();
         }},
        {"stopped", [](DrawnObject& site) { site.Get<Component_FixBuild>()->StopFix(); }},
        {"stopped, then finished",
         [](DrawnObject& site) {
             // Stopping already sends the worker home; finishing afterwards must find nothing more
             // to return.
             site.Get<Component_FixBuild>()->StopFix();
             site.Get<Component_FixBuild>()->FinishBuilding();
         }},
        {"sold", [](DrawnObject& site) { site.DestroyDrawnObject(DeathReasonID::Sold); }},
        {"put into an orb",
         [](DrawnObject& site) {
             LootOrb::CreateFromInstance(site);
             site.DestroyDrawnObject_Immediate();
         }},
        {"replaced", [](DrawnObject& site) { site.DestroyAndReplaceWith(*MatchObjectDefinition::Find("Post_1")); }},
        {"its time is over", [](DrawnObject& site) { Clock::Drive(site.Get<Component_FixBuild>()->LeftTime() + 1); }},
    };
    for (const End& each : ends) {
        SCOPED_TRACE(each.name);
        int workers = Currencies::Worker();
        DrawnObject& site = Put("Post_Resources_FixCar", 0, 0);
        // Taken by hand, since StartBuild does not charge a worker itself. Without this line the
        // return would lift the count above where it began.
        Currencies::Charge(CurrencyID::Worker, 1);
        site.Get<Component_FixBuild>()->StartBuild(true);
        Frames(2);
        each.end(site);
        Frames(5);
        EXPECT_EQ(Currencies::Worker(), workers);
        // Whatever the end has left, such as a finished car or a site still standing, is destroyed
        // too. That must not bring a second worker, so the count is compared once more.
        for (DrawnObject* left : DrawnObject::GetAllDrawnObjects()) left->DestroyDrawnObject();
        Frames(3);
        EXPECT_EQ(Currencies::Worker(), workers);
    }
}

// Whose time ends while he works leaves afterwards, and stays with nobody; nor does another come meanwhile.
TEST_F(VillageTest, AHiredWorkerFinishesHisWorkAndLeaves) {
    int workers = Currencies::Worker();
    SubscribeUtil::HireWorker(600);
    // One round more than the own workers, so the hired one is busy as well and nobody is left.
    for (int i = 0; i <= workers; ++i) EXPECT_TRUE(WorkerManager::UseWorker(nullptr));
    EXPECT_FALSE(WorkerManager::HaveAvailabelWorker());
    Clock::Drive(601);
    EXPECT_FALSE(WorkerManager::HaveAvailabelWorker());
    for (int i = 0; i <= workers; ++i) {
        WorkerManager::ResetWorker();
        // The time has run out, so the last to come home is the hired one, and he leaves. With two
        // own workers the count goes 1, 2, 2.
        EXPECT_EQ(Currencies::AvailableWorker(), std::min(i + 1, workers));
    }

    SubscribeUtil::HireWorker(600);
    EXPECT_TRUE(WorkerManager::UseWorker(nullptr));
    Clock::Drive(601);
    // Hired anew while one is still out from the time before. He counts as busy until he is reset,
    // so with two own workers there are 2 free now, 3 after the reset, and 2 again when the time
    // is over.
    SubscribeUtil::HireWorker(600);
    EXPECT_EQ(Currencies::AvailableWorker(), workers);
    WorkerManager::ResetWorker();
    EXPECT_EQ(Currencies::AvailableWorker(), workers + 1);
    Clock::Drive(601);
    EXPECT_EQ(Currencies::AvailableWorker(), workers);
    // Static, so without this the next test could begin with a hired worker.
    Currencies::s_vipWorkerEffectTime.reset();
}

TEST_F(VillageTest, WorkersOfALostIslandAreAtHome) {
    SubscribeUtil::HireWorker(600);
    Put("Post_Resources_FixCar", 0, 0).Get<Component_FixBuild>()->StartBuild(true);
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(WorkerManager::UseWorker(nullptr));
    // Saved first, because those at work are counted from the saved levels. Three are marked busy,
    // but one repair is saved, so two come back.
    TvSaveLoad::SaveLevel(*Game::CurrentLevel());
    WorkerManager::BringBackLost();
    EXPECT_EQ(Currencies::AvailableWorker(), 2) << "one is at work";
    TvSaveLoad::ClearLevelData(Game::CurrentLevel()->ID);
    // With the level's data gone its repair holds nobody any more: the two own workers and the
    // hired one are all at home.
    WorkerManager::BringBackLost();
    EXPECT_EQ(Currencies::Worker(), 2);
    EXPECT_EQ(Currencies::VipWorker(), 1);
    Currencies::s_vipWorkerEffectTime.reset();
}

TEST_F(VillageTest, ARepairThatWaitsShowsWhoCanStartIt) {
    DrawnObject& site = Put("Post_Resources_FixCar", 0, 0);
    auto shown = [&] {
        // A hidden tag is an answer too, so the search has to include inactive objects. The super
        // worker's tag is asked before the ordinary one is assumed.
        const auto& tag = *site.Object().GetInChildren<FixBuildTag>(SceneObject::WithInactive);
        return !tag.Object().IsActive()         ? WorkerType::空
               : tag.superWorkerTag->IsActive() ? WorkerType::超级工人
                                                : WorkerType::普通工人;
    };
    Frames(2);
    EXPECT_EQ(shown(), WorkerType::普通工人);
    // Takes workers until none is free.
    while (WorkerManager::UseWorker(nullptr)) {
    }
    EXPECT_EQ(shown(), WorkerType::空);
    DrawnObject& super = Put("SuperWorker_5", 2, 0);
    // From here on no frame passes between a change and its check, so the tag has to follow at
    // once.
    EXPECT_EQ(shown(), WorkerType::超级工人);
    // The super worker goes to the second site. The first loses its tag again, since nobody is
    // left who could start it.
    EXPECT_TRUE(WorkerManager::SendSuperWorker(super, Put("Post_Resources_FixCar", 0, 2)));
    EXPECT_EQ(shown(), WorkerType::空);
    SubscribeUtil::HireWorker(600);
    EXPECT_EQ(shown(), WorkerType::普通工人);
    Currencies::s_vipWorkerEffectTime.reset();
}

TEST_F(VillageTest, ARepairGoesOnWhileTheGameIsClosed) {
    DrawnObject* site = &Put("Post_Resources_FixCar", 0, 0);
    Currencies::Charge(CurrencyID::Worker, 1);
    // Read after the charge, so it is the count with one worker out; it must hold until the repair
    // ends.
    int out = Currencies::Worker();
    site->Get<Component_FixBuild>()->StartBuild(true);
    int needed = site->Get<Component_FixBuild>()->LeftTime();
    // The first absence is 5 seconds, and the repair must still be running after it.
    ASSERT_GT(needed, 10);
    site = &Reload(*site, 5);
    EXPECT_NEAR(site->Get<Component_FixBuild>()->LeftTime(), needed - 5, 1);
    EXPECT_EQ(Currencies::Worker(), out);
    // Together with the 5 seconds before, this is longer than the whole repair, so it ends while
    // the game is closed. The car stands there and the worker is home.
    Reload(*site, needed);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Post_Resources_FixCar"), 0);
    EXPECT_EQ(Count("Post_Resources_Car"), 1);
    EXPECT_EQ(Currencies::Worker(), out + 1);
}

// As with all waits: none is longer than its full length.
TEST_F(VillageTest, AClockSetBackLetsNobodyWaitLonger) {
    constexpr int month = 30 * 86400;
    Component_FixBuild& repair = *Put("Post_Resources_FixCar", 0, 0).Get<Component_FixBuild>();
    repair.StartBuild(true);
    // Written into the repair's own record, as a stamp looks after the clock was set back by a
    // month. Within a few frames it is cut to the full building time.
    repair.m_BuildFixInfo->m_timeStampLeft = TimeStamp(month).GetSaveDataObject();
    Frames(3);
    EXPECT_NEAR(repair.LeftTime(), repair.BuildSeconds(), 1);

    DrawnObject& house = Put("Post_End", 2, 0);
    BuildingStars& stars = *house.Get<BuildingStars>();
    // The house cuts a rest that is too long as it begins, so no frame is needed before the check.
    stars.Rest(month);
    EXPECT_TRUE(stars.IsResting());
    EXPECT_EQ(stars.buildOutResourcesCD->SecondsLeft(), ExcavateManager::Of(house)->ExcavateCDSecond);
}

TEST_F(VillageTest, ASuperWorkerKeepsWhatHeDidNotNeed) {
    DrawnObject& site = Put("Post_Resources_FixCar", 0, 0);
    site.Get<Component_FixBuild>()->SuperWorkeSpeed(1000);
    // What the repair needs is taken from the 1000 seconds, and the rest comes back on the board
    // as a super worker. Were 300 needed, he would carry 700.
    int needed = site.Get<Component_FixBuild>()->LeftTime();
    EXPECT_TRUE(Until([] { return Count("SuperWorker_5") == 1; }));
    EXPECT_NEAR(First("SuperWorker_5").Get<SuperWorker>()->superWorkerTime, 1000 - needed, 1);
    EXPECT_EQ(Count("Post_Resources_Car"), 1);

    Kind("Test_Site", {{"Catalog Build SaveID", "Nowhere"}});
    // The name leads to no repair, so the call answers false.
    EXPECT_FALSE(Put("Test_Site", 2, 0).Get<Component_FixBuild>()->SuperWorkeSpeed(1000)) << "nothing to repair";
}

TEST_F(VillageTest, ADigGivesOnTheNextTap) {
    DrawnObject* pile = &Put("Post_Resources_Move_1", 0, 0);
    Currencies::Charge(CurrencyID::Worker, 1);
    int out = Currencies::Worker();
    pile->Get<Component_RemoveFactory>()->StartRemove(true);
    // The output is drawn when the dig ends, not when it begins.
    EXPECT_EQ(PendingOutputs::CountIn(*pile), 0);
    // 5000 seconds away are enough to end the dig. The worker comes home by himself, but what was
    // dug up stays in the pile until it is tapped.
    pile = &Reload(*pile, 5000);
    EXPECT_FALSE(pile->Get<Component_RemoveFactory>()->IsRunning());
    EXPECT_GT(PendingOutputs::CountIn(*pile), 0);
    EXPECT_EQ(Currencies::Worker(), out + 1);
    int before = int(DrawnObject::GetAllDrawnObjects().size());
    Tap(*pile);
    EXPECT_TRUE(UntilRest());
    // The pile may go with the tap, which takes one from the count; at least one thing has to make
    // up for it.
    EXPECT_GT(int(DrawnObject::GetAllDrawnObjects().size()), before - 1);
}

TEST_F(VillageTest, ACartComesBackBetter) {
    DrawnObject* cart = &Put("Post_Resources_Car", 0, 0);
    int rounds = ExcavateManager::Of(*cart)->ExcavateRound;
    ASSERT_GT(rounds, 1);
    for (int round = 1; round <= rounds; ++round) {
        EXPECT_EQ(cart->Get<ResourcesCar>()->resourcesCarStar, 1);
        // The replacement is a new object, so the pointer moves on to it, and its round and star
        // must have come along from the old one.
        cart = cart->DestroyAndReplaceWith(*MatchObjectDefinition::Find("Post_Resources_FixCar"));
        // The last round turns to 0 instead of reaching the full number: with three rounds it
        // reads 1, 2, 0. Until then the star stays at 1.
        EXPECT_EQ(cart->Get<ResourcesCar>()->resourcesCarExcavateRound, round % rounds);
        Frames(2);
        cart = cart->DestroyAndReplaceWith(*MatchObjectDefinition::Find("Post_Resources_Car"),
                                           DrawnObject::WasConstructed);
        Frames(2);
    }
    EXPECT_EQ(cart->Get<ResourcesCar>()->resourcesCarStar, 2);
}

TEST_F(VillageTest, FourPiecesMakeAHouseThatRises) {
    DrawnObject& foundation = Put("Post_End_CompoundFour", 0, 0);
    EXPECT_TRUE(BuildManager::Instance()->HasConstrucrBuild());
    const MatchObjectDefinition& piece = *MatchObjectDefinition::Find("Post_7");
    for (int i = 0; i < 4; ++i) {
        // The foundation stands before each of the four pieces, so it is the fourth that turns it
        // into a site to repair.
        ASSERT_EQ(Count("Post_End_CompoundFour"), 1);
        ASSERT_TRUE(Houses::Takes(foundation, piece));
        Houses::Give(foundation, piece);
    }
    Frames(3);
    ASSERT_EQ(Count("Post_End_Fix"), 1);
    First("Post_End_Fix").Get<Component_FixBuild>()->StartBuild(false);
    First("Post_End_Fix").Get<Component_FixBuild>()->FinishBuilding();
    Frames(3);
    ASSERT_EQ(Count("Post_End"), 1);
    EXPECT_TRUE(BuildManager::Instance()->IsOpenBuildLimit(BuildType::邮局, 1));

    DrawnObject& house = First("Post_End");
    BuildingStars& stars = *house.Get<BuildingStars>();
    // One short of the price of the next star. The smallest piece is worth 1, so it brings the
    // star and leaves nothing over.
    stars.buildExp = ExcavateManager::Of(house)->ResourcesBuildLVExp - 1;
    Houses::Give(house, *MatchObjectDefinition::Find("Post_1"));
    EXPECT_EQ(stars.buildStar, 2);
    EXPECT_EQ(stars.buildExp, 0);
    // A large piece is worth several, each at its own price.
    ASSERT_EQ(int(piece.Strength), 720);
    // The 720 pay 250 for the third star, and 470 stay as a beginning for the next one.
    Houses::Give(house, piece);
    EXPECT_EQ(stars.buildStar, 3);
    EXPECT_EQ(stars.buildExp, 720 - 250);
    stars.buildStar = BuildingStars::maxStar;
    // At the highest star a piece would be lost, so none is taken.
    EXPECT_FALSE(Houses::Takes(house, piece));
}

// From the farm to the workshop: all that tables and templates derive from a house's name is there.
TEST_F(VillageTest, EachHouseStandsInTheEndAndItsParcelsHoldWhatExists) {
    // Names are put together from the house's name and an ending, so a missing kind or table row
    // shows here and not first in play.
    for (int number = 1; number <= int(BuildType::修理厂); ++number) {
        const BuildType type{number};
        const std::string house = ChainNameManager::GetBuildEndName(type);
        SCOPED_TRACE(house);
        DrawnObject& foundation = Put(house + "_CompoundFour", 0, 0);
        const MatchObjectDefinition* piece = MatchObjectDefinition::Find(ChainNameManager::GetBuildChainName(type, 7));
        for (int i = 0; i < 4; ++i) Houses::Give(foundation, *piece);
        Frames(3);
        ASSERT_EQ(Count(house + "_Fix"), 1);
        First(house + "_Fix").Get<Component_FixBuild>()->StartBuild(false);
        First(house + "_Fix").Get<Component_FixBuild>()->FinishBuilding();
        Frames(3);
        ASSERT_EQ(Count(house), 1);
        EXPECT_TRUE(BuildManager::Instance()->IsOpenBuildLimit(type, 1));
        ASSERT_TRUE(ExcavateManager::Of(First(house)));
        for (int size = 1; size <= 3; ++size) {
            const auto* box = MatchObjectDefinition::Find(ChainNameManager::GetGiftChainName(type, size));
            ASSERT_TRUE(box);
            GiftData gift = GiftDefinitionManager::Instance()->GetGiftData(box->GiftMenuID, *box);
            // A parcel may offer much, but something for building has to be among it.
            EXPECT_FALSE(gift.layers[size_t(GiftLayer::Building)].candidates.empty());
            for (const GiftData::Layer& layer : gift.layers)
                for (const GiftData::Candidate& each : layer.candidates)
                    EXPECT_TRUE(MatchObjectDefinition::Find(each.name)) << box->PrefabName << ": " << each.name;
        }
        // The next foundation goes to the same cell, so the house has to leave first.
        First(house).DestroyDrawnObject();
        Frames(3);
    }
}

// As many as are sold at once, merged by who waits for five.
TEST_F(VillageTest, FiveHatBoxesWakeWhoeverComesNext) {
    const MatchObjectDefinition& box = *MatchObjectDefinition::Find("Roles_plinters_Gift");
    const int awake = RoleDataManager::curUnlockRoleID;
    for (int next = 2; next <= RoleDataManager::MaxRoleCount(); ++next) {
        // The one before is the last awake, so the boxes should hold pieces of the next character.
        RoleDataManager::curUnlockRoleID = next - 1;
        // The same seed for each character keeps the result from changing between runs.
        Globals::SeedRandom(1);
        std::map<std::string, int> found;
        for (int i = 0; i < 5; ++i)
            for (const std::string& each : GiftDefinitionManager::Instance()->GetGiftData(box.GiftMenuID, box).Draw())
                ++found[each];
        int pieces = 0;
        // Merges step by step what was found: five make two of the next step, and a rest of three
        // or four makes one. Eight become 2 + 1 = 3, while seven become 2 and the rest is lost.
        // What is left at the last step is the character.
        for (int step = 1; MatchObjectDefinition::Find(ChainNameManager::GetRoleChainName(next, step)); ++step)
            pieces = pieces / 5 * 2 + (pieces % 5 >= 3) + found[ChainNameManager::GetRoleChainName(next, step)];
        EXPECT_GT(pieces, 0) << "character " << next;
    }
    RoleDataManager::curUnlockRoleID = awake;
}

TEST_F(VillageTest, APieceTooManyFliesBack) {
    DrawnObject& foundation = Put("Post_End_CompoundFour", 0, 0);
    // One piece is missing, and two are sent before a frame has passed. Both are on their way when
    // the first completes the foundation.
    foundation.Get<CompoundFour>()->buildFourCount = 3;
    DrawnObject &first = Put("Post_7", 4, 0), &second = Put("Post_7", 4, 4);
    first.Tapped();
    second.Tapped();
    Frames(10);
    EXPECT_TRUE(UntilRest());
    Frames(90);
    EXPECT_EQ(Count("Post_End_CompoundFour"), 0);
    ASSERT_EQ(Count("Post_7"), 1);
    // The second piece returns to its own cell, and exactly to its centre, not merely near it.
    EXPECT_EQ(CellOf(First("Post_7")), (TvIndex{4, 4}));
    EXPECT_EQ(First("Post_7").Position2D(), First("Post_7").m_metaCell.Center);
}

TEST_F(VillageTest, GiftsKeepToTheirLimit) {
    AddTable("_Data_Gift_gift",
             {{{"ID", "990"}, {"GiftType", "邮局"}, {"GiftChain", "1,1,2"}, {"GiftPro", "30,30,40"}}});
    AddTable("_Data_Gift_Type", {{{"ID", "991"}, {"CoinChain", "1"}, {"CoinProbability", "100"}}});
    AddTable("_Data_Gift_Menu", {{{"ID", "9901"},
                                  {"CurrencyType", "991"},
                                  {"CurrencyCount", "1,3"},
                                  {"ExcavateGiftType", "990"},
                                  {"ExcavateGiftCount", "1,2"},
                                  {"GiftLimitCount", "4"}}});
    GiftDefinitionManager& gifts = *GiftDefinitionManager::Instance();
    // The rows above have to be in the tables before this reads them.
    gifts.Init();
    GiftData gift = gifts.GetGiftData(9901, *MatchObjectDefinition::Find("Post_Gift_1"));
    const auto& parcels = gift.layers[size_t(GiftLayer::Gifts)].candidates;
    ASSERT_EQ(parcels.size(), 2u) << "one offered twice adds up";
    // The chain 1 is listed twice at 30 each, which makes one candidate with 60, beside the other
    // with 40.
    EXPECT_EQ(parcels[0].percent, 60);
    // Counts of up to 3 and up to 2 could add up to 5, so the limit of 4 has to cut some draws.
    // Draws are random, hence fifty of them.
    for (int i = 0; i < 50; ++i) {
        size_t count = gift.Draw().size();
        EXPECT_GE(count, 3u);
        EXPECT_LE(count, 4u);
    }
    // A menu that does not exist gives an empty gift instead of failing.
    EXPECT_TRUE(gifts.GetGiftData(1234567, *MatchObjectDefinition::Find("Post_Gift_1")).Draw().empty());
    EXPECT_EQ(GiftDefinitionManager::GetCropPro(3, true), (std::vector<float>{25, 25, 50}));
}

TEST_F(VillageTest, TapsOnRuinsSunAndFishOpenTheirPopups) {
    auto popup = [](const char* name) { return Board::Instance()->InWorldUIRoot()->Find(name); };
    Kind("Test_Ruin", {{"Categories", "FactoryBreak"},
                       {"Excavate ID", "11"},
                       {"On Tap: Num Taps", "1"},
                       {"On Tap: Custom Script", "CustomCall_TapExcacate"},
                       {"On Tap: Recharge Every N Seconds", "60"},
                       {"On Tap:Need Click Start", "x"},
                       {"On Tap: Destory Num", "1"}});
    DrawnObject& ruin = Put("Test_Ruin", 0, 0);
    int workers = Currencies::Worker();
    Tap(ruin);
    Frames(3);
    ASSERT_TRUE(popup("Ui_InWorld_RemoveFactory"));
    // The tap only opens the popup. The dig begins and takes its worker with this click.
    popup("Ui_InWorld_RemoveFactory")->Get<Ui_Component_RemoveFactory>()->ClickStart();
    EXPECT_TRUE(ruin.Get<Component_RemoveFactory>()->IsRunning());
    EXPECT_EQ(Currencies::Worker(), workers - 1);
    ruin.Get<Component_RemoveFactory>()->StopExcavate();
    Frames(3);

    Kind("Test_Ray", {{"On Tap: Num Taps", "1"}, {"On Tap: Custom Script", "CustomCall_TapMainActivitySunMeterial"}});
    DrawnObject& ray = Put("Test_Ray", 2, 0);
    Tap(ray);
    Frames(3);
    ASSERT_TRUE(popup("Ui_InWorld_SunExchange"));
    // The exchange uses up the ray it was opened for.
    popup("Ui_InWorld_SunExchange")->Get<Ui_Component_SunExchange>()->ClickExchange();
    Frames(3);
    EXPECT_EQ(Count("Test_Ray"), 0);

    Kind("Test_Fish", {{"Categories", "Fish"}});
    InWorldPop::Show("Ui_InWorld_SaveFish", Put("Test_Fish", 0, 2));
    Frames(3);
    auto* fish = popup("Ui_InWorld_SaveFish");
    ASSERT_TRUE(fish);
    EXPECT_FALSE(fish->Find("Buttons/Sea")->IsActive());
    fish->Get<Ui_Component_SaveFish>()->ClickSaveBox();  // the bag is full
    Frames(3);
    // With no room in the bag the fish stays on the board instead of being lost.
    EXPECT_EQ(Count("Test_Fish"), 1);
}
