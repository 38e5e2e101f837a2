// What counts as found, what the book lists of it, and what it pays.
#include "engine/ui/Sprite.h"
#include "features/collection/AtlasInfoItem.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/collection/SingleAtlasPop.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/ui/widgets/UiAtlasUtils.h"
#include "tests/game/objects/IslandTest.h"

using enum DiscoveryItemStateID;

// Kinds and chains are made from table rows, as the game's own are. The tests set what has been
// found by hand or put things on the board, and then look at the chains, the pages and the
// dialogs.
class BookTest : public IslandTest {
protected:
    // Adds one kind to a chain, as a row with the given cells. The kind is called after the chain
    // and its position, and its pay is ten times the position, so "Doll_2" pays 20 and a sum of
    // coins tells which piece was paid for.
    static MatchObjectDefinition& Step(const std::string& chain, int position, const std::string& categories = "",
                                       const std::string& level = "Level_Home", Cells more = {}) {
        more.insert(more.end(), {{"Key - Chain", chain},
                                 {"Chain Order", std::to_string(position)},
                                 {"Categories", categories},
                                 {"LevelName", level},
                                 {"BookCoin", std::to_string(10 * position)}});
        return Kind(chain + "_" + std::to_string(position), more);
    }
    // Takes the first piece of each chain, so a chain listed here must have one. Each name ends
    // with a space, which lets a test look for two chains in a row.
    static std::string Names(const std::vector<const DiscoveryChain*>& chains) {
        std::string names;
        for (const DiscoveryChain* each : chains) names += each->Chain[0]->PrefabName + " ";
        return names;
    }
};

TEST_F(BookTest, AChainKeepsItsOrderWhateverTheTablesHave) {
    // The second piece is added before the first, so the order has to come from the position and
    // not from the row. Only this piece names Level_Test, and that is enough to list the whole
    // chain there.
    MatchObjectDefinition& second = Step("Ring", 2, "Build,ActivityType", "Level_Home,Level_Test");
    MatchObjectDefinition& first = Step("Ring", 1, "Build", "Level_Home");
    MatchObjectDefinition& third = Step("Ring", 3);
    const DiscoveryChain& ring = *DiscoveryChainManager::DiscoveryChains["Ring"];
    EXPECT_EQ(ring.ChainMatchObjectDefinition(), (std::vector{&first, &second, &third}));
    EXPECT_EQ(ring.GetNextAfter(second), &third);
    EXPECT_EQ(ring.GetNextAfter(third), nullptr);
    EXPECT_EQ(second.ChainObj, &ring);
    EXPECT_EQ(DiscoveryChainManager::GetLevelDiscoverChains(CategoryID::Build, "Level_Test")->Count(), 1);
    EXPECT_EQ(DiscoveryChainManager::GetLevelDiscoverChains(CategoryID::Build, "Level_Nowhere"), nullptr);
    // Positions count from 1, so 3 is the third piece; 0 and 4 lie outside and give null.
    EXPECT_EQ(DiscoveryChainManager::GetChainSiblingAtIndex(&first, 3), &third);

    EXPECT_EQ(DiscoveryChainManager::GetChainSiblingAtIndex(&first, 0), nullptr);
    EXPECT_EQ(DiscoveryChainManager::GetChainSiblingAtIndex(&first, 4), nullptr);
    // Two rows claim places that are taken and one claims a place far past the end. Whoever came
    // first keeps the place, and the chain stays as it was.
    Kind("Thief", {{"Key - Chain", "Ring"}, {"Chain Order", "2"}});
    MatchObjectDefinition& other = Kind("Rival", {{"Key - Chain", "Ring"}, {"Chain Order", "1"}});
    Kind("Outside", {{"Key - Chain", "Ring"}, {"Chain Order", "19"}});
    EXPECT_EQ(ring.ChainMatchObjectDefinition(), (std::vector{&first, &second, &third}));
    // A kind that was turned away must not point to the chain, or it would pass for one of its
    // pieces.
    EXPECT_NE(other.ChainObj, &ring);
}

TEST_F(BookTest, AnEggAloneIsNoBreed) {
    MatchObjectDefinition &egg = Step("Newt", 1, "", "", {{"Is Egg", "x"}}), &young = Step("Newt", 2);
    // An egg counts while it is newly found, but no longer once it has been collected; from then
    // on the young one must have been found too.
    for (auto [ofEgg, ofYoung, isMet] : {std::tuple{Undiscovered, Undiscovered, false},
                                         {JustDiscoveredAndUnlockable, Undiscovered, true},
                                         {Discovered, Undiscovered, false},
                                         {Discovered, Discovered, true}}) {
        egg.m_discoveryState = ofEgg;
        young.m_discoveryState = ofYoung;
        EXPECT_EQ(DiscoveryChainManager::IsDiscoveredBreed("Newt"), isMet);
    }
}

TEST_F(BookTest, WhatCountsAsFound) {
    // Meeting a kind makes it newly found if it has a chain or is an ingredient, and a plain kind
    // stays unknown. One that was known from the start must not fall back to newly found, or it
    // could pay again.
    for (auto [name, row, state] :
         {std::tuple{"Chained", Cells{{"Key - Chain", "C"}, {"Chain Order", "1"}}, JustDiscoveredAndUnlockable},
          {"Plain", Cells{}, Undiscovered},
          {"Milk", Cells{{"Categories", "Ingredient"}}, JustDiscoveredAndUnlockable},
          {"Known", Cells{{"Key - Chain", "K"}, {"Chain Order", "1"}, {"Prediscovered?", "x"}}, Discovered}}) {
        MatchObjectDefinition& kind = Kind(name, row);
        // Standing on the board once is enough. Destroying the thing frees the cell for the next
        // kind.
        Put(name, 0, 0).DestroyDrawnObject();
        EXPECT_EQ(kind.m_discoveryState, state) << name;
    }
    MatchObjectDefinition& late = Step("Late", 1);
    // The same step that would count in a running level is put down after its end. The state is
    // set back so that nothing later sees a finished level.
    Game::CurrentLevel()->m_state = Enums::LevelStateID::Complete;
    Put("Late_1", 1, 0);
    EXPECT_EQ(late.m_discoveryState, Undiscovered) << "the level is over";
    Game::CurrentLevel()->m_state = Enums::LevelStateID::Playing;
}

// Parcels hold no first pieces.
TEST_F(BookTest, WhoeverIsAwakeHasBeenInAllHisPieces) {
    const MatchObjectDefinition &first = Step("Miren", 1, "Role"), &worker = Step("Digger", 1, "NormalWorker");
    Step("Miren", 2, "Role");
    Step("Miren", 3, "Role,RoleEnd");
    Step("Digger", 2, "NormalWorker");
    // The second of three pieces isn't the end of the role, so nothing is concluded about the
    // first.
    Put("Miren_2", 0, 0);
    EXPECT_EQ(first.m_discoveryState, Undiscovered);
    // The piece marked RoleEnd shows that the others were joined to make it, so the first counts
    // as found though it never lay on the board. A worker needs no such mark: his second piece is
    // enough.
    Put("Miren_3", 1, 0);
    Put("Digger_2", 2, 0);
    EXPECT_EQ(first.m_discoveryState, JustDiscoveredAndUnlockable);
    EXPECT_EQ(worker.m_discoveryState, JustDiscoveredAndUnlockable);
}

TEST_F(BookTest, EachIslandHasItsPages) {
    // All kinds known so far are marked as collected, so that only those made below can raise a
    // red mark.
    for (auto [name, kind] : MatchObjectDefinition::Definitions) kind->m_discoveryState = Discovered;
    // Both chains name only the home. Gold is also in Coins and therefore belongs in every
    // island's book, while Trunk, with Currency alone, stays at home.
    Step("Gold", 1, "Coins,Currency");
    Step("Trunk", 1, "Currency");
    MatchObjectDefinition& palm = Step("Palm", 1, "ActivityType", "Level_Atoll");
    Step("Palm", 2, "ActivityType", "Level_Atoll");
    auto listed = [](const char* level) {
        std::string all;
        for (const AtlasPage& page : AtlasRedUtils::pages) all += Names(page.ChainsOn(level));
        return all;
    };
    EXPECT_NE(listed("Level_Home").find("Trunk_1"), std::string::npos);
    EXPECT_EQ(listed("Level_Home").find("Palm_1"), std::string::npos);
    // The two names stand side by side, so this checks the order as well: the coins come right
    // before the island's own chain.
    EXPECT_NE(listed("Level_Atoll").find("Gold_1 Palm_1"), std::string::npos) << listed("Level_Atoll");
    EXPECT_EQ(listed("Level_Atoll").find("Trunk_1"), std::string::npos) << "only what is spent everywhere";

    // Gold was made after the loop above and is still unknown, so it is set by hand.
    MatchObjectDefinition::Find("Gold_1")->m_discoveryState = Discovered;
    EXPECT_FALSE(AtlasRedUtils::HaveRedByLevelName("Level_Atoll"));
    // One newly found piece of the island marks its book and its activity, but must not reach the
    // book at home.
    palm.m_discoveryState = JustDiscoveredAndUnlockable;
    EXPECT_TRUE(AtlasRedUtils::HaveRedByLevelName("Level_Atoll"));
    EXPECT_TRUE(AtlasRedUtils::HaveActivityRed("Level_Atoll"));
    EXPECT_FALSE(AtlasRedUtils::HaveRed()) << "at home";
    EXPECT_FLOAT_EQ(AtlasRedUtils::GetLevelAtlasProgress("Level_Atoll"), 0.5f);
    // A level that no chain names gives 0, not a division by nothing.
    EXPECT_FLOAT_EQ(AtlasRedUtils::GetLevelAtlasProgress("Level_Nowhere"), 0);
}

TEST_F(BookTest, WhatAGroupBringsIsInTheBookOfItsIsland) {
    // Without the count the test would pass even if no kind matched and nothing had been compared.
    int count = 0;
    for (auto [name, kind] : MatchObjectDefinition::Definitions)
        for (const std::string& level : kind->LevelName)
            if (kind->HasChain() && AtlasPage::IslandOf(level) == AtlasPage::Other) {
                // The last page is the one for such groups, so a kind without its category would
                // be on no page at all.
                EXPECT_TRUE(kind->HasCategory(AtlasRedUtils::pages.back().category)) << name;
                ++count;
            }
    EXPECT_GT(count, 0);
}

TEST_F(BookTest, ABoxPaysOnce) {
    for (int i = 1; i <= 7; ++i) Step("Doll", i);
    const DiscoveryChain& chain = *DiscoveryChainManager::DiscoveryChains["Doll"];
    // The first piece is already paid, the second waits to be collected, and the other five are
    // unknown.
    chain.Chain[0]->m_discoveryState = Discovered;
    chain.Chain[1]->m_discoveryState = JustDiscoveredAndUnlockable;
    SceneObject& row = *Templates::Make("BookRow");
    AtlasInfoItem& item = *row.Get<AtlasInfoItem>();
    int told = 0;
    // The row gets an owner and a callback, which must run once for each box that is really paid.
    item.InitInfo(chain, {&row, [&] { ++told; }});
    // Icon, Locked, Box, aRrow.
    auto seen = [&](int index) {
        // Puts the visible parts of an entry into a short word: "IR" is a picture with an arrow
        // behind it, and "BR" a box with one.
        Parts entry(*(*item.uiGrid)[index]);
        std::string all;
        for (auto [part, letter] : {std::pair{"Icon", 'I'}, {"Locked", 'L'}, {"Box", 'B'}, {"Arrow", 'R'}})
            if (entry[part].IsActive()) all += letter;
        return all;
    };
    // The piece right after the last one found, index 2, shows its picture without a lock; those
    // behind it are locked. Index 6 ends the chain and has no arrow, nor has index 4.
    for (auto [index, what] : {std::pair{0, "IR"}, {1, "BR"}, {2, "IR"}, {3, "ILR"}, {4, "IL"}, {5, "ILR"}, {6, "IL"}})
        EXPECT_EQ(seen(index), what) << index;

    int coins = Currencies::Emblems();
    Button& box = Parts(*(*item.uiGrid)[1]).Get<Button>("Box");
    box.Click();
    // The second click comes at once, before any frame. The piece pays 10 times its position, so
    // the coins must rise by 20 and not by 40.
    box.Click();
    EXPECT_EQ(Currencies::Emblems(), coins + 20);
    EXPECT_EQ(seen(1), "IR");
    EXPECT_EQ(told, 1);
    // Both found pieces count as finished now, and as no other box is left, the red mark is gone.
    EXPECT_EQ(item.finisheCount, 2);
    EXPECT_FALSE(item.haveRed);

    chain.Chain[2]->m_discoveryState = JustDiscoveredAndUnlockable;
    // A row that only shows must draw a newly found piece with its picture, not with a box that
    // could be clicked.
    item.isOnlyShow = true;
    item.OnRefresh();
    EXPECT_EQ(seen(2), "IR") << "nothing is collected here";
}

TEST_F(BookTest, ARowWithADescriptionTellsItAtTheEnd) {
    for (int i = 1; i <= 2; ++i) Step("Perch", i);
    const DiscoveryChain& chain = *DiscoveryChainManager::DiscoveryChains["Perch"];
    SceneObject& row = SceneObject::Copy(*Templates::Find("OceanPage")->Find("View/Rows/Row"));
    row.SetActive(true);
    AtlasInfoItem& item = *row.Get<AtlasInfoItem>();
    // The description appears only when every piece has been collected. In the second case the
    // last one is found, but its box is still waiting, so the grid has to stay.
    for (auto [first, last, tells] : {std::tuple{Discovered, Undiscovered, false},
                                      {Discovered, JustDiscoveredAndUnlockable, false},
                                      {Discovered, Discovered, true}}) {
        chain.Chain[0]->m_discoveryState = first;
        chain.Chain[1]->m_discoveryState = last;
        // The same row is filled again for each case, so it must also undo what the case before it
        // had shown.
        item.InitInfo(chain);
        EXPECT_EQ(item.roleDesText->Object().IsActive(), tells);
        EXPECT_EQ(item.uiGrid->Object().IsActive(), !tells);
        EXPECT_EQ(item.switchBtn->IsActive(), tells);
    }
    // The button leads back from the description to the pieces, which could otherwise not be seen
    // again.
    item.OnClickSwitch();
    EXPECT_TRUE(item.uiGrid->Object().IsActive());
}

TEST_F(BookTest, AnActivityShowsItsPartInADialog) {
    Step("Palm", 1, "ActivityType", "Level_Atoll");
    std::string told;
    // The dialog is made for a level's name and finds the chains itself; here there is just the
    // one with Palm.
    auto about = std::make_shared<SingleAtlasDefinition>("Level_Atoll");
    about->SetCallbacks([&] { told += "sure "; }, [&] { told += "closed "; });
    PopupManager::Show(about, PopupAdditionMode::ENQUEUE);
    // A dialog in the queue isn't up at once, so the test waits for its name before looking for it
    // in the scene.
    ASSERT_TRUE(Until([] { return PopupManager::ShownName() == "SingleAtlasPop"; }));
    SingleAtlasPop* shown = Scene::FindAll<SingleAtlasPop>().front();
    EXPECT_EQ(shown->uiTable->Count(), 1);
    shown->OnClickSure();
    shown->OnClickClose();
    // One text gathers both callbacks, so it shows that each ran once and in the order of the
    // clicks.
    EXPECT_EQ(told, "sure closed ");
}

// Each chain stands on one page of its island's book, without gaps; each kind pays and has a picture, and no two have
// one name.
TEST_F(BookTest, TheGamesOwnChainsAreWhole) {
    LanguageManager::Initialize();  // chains are told apart by their English names
    // The chains are thrown away and built anew now that the language is there. Each kind needs
    // its English name before it is added, since that name decides which chain it joins.
    DiscoveryChainManager::Clear();
    for (auto [name, kind] : MatchObjectDefinition::Definitions) {
        if (kind->HasChain()) kind->EnglishChainName = LanguageManager::GetEnglish(kind->ChainLocID());
        kind->ChainObj = DiscoveryChainManager::AddToChain(*kind);
    }
    // Counts how often each kind is met on the pages; the second map keeps the first kind to bear
    // a name in each level.
    std::map<const MatchObjectDefinition*, int> pages;
    std::map<std::string, std::string> names;
    for (const auto& [book, level] :
         {std::pair{&AtlasRedUtils::pages, "Level_Home"}, std::pair{&AtlasRedUtils::oceanPages, "Level_Townland"}})
        for (const AtlasPage& page : *book)
            for (const DiscoveryChain* chain : page.ChainsOn(level))
                for (const MatchObjectDefinition* kind : chain->ChainMatchObjectDefinition()) {
                    ++pages[kind];
                    // An entry that exists is left as it is, so a second kind with the same name
                    // gets the first one's prefab name back and fails. A kind that is met twice
                    // only finds itself. The level is part of the key, so the two books may share
                    // names.
                    const std::string& namesake =
                        names.try_emplace(level + kind->Name(), kind->PrefabName).first->second;
                    EXPECT_EQ(kind->PrefabName, namesake) << kind->Name();
                }
    for (auto [term, chain] : DiscoveryChainManager::DiscoveryChains) {
        // A missing position would make the list of pieces shorter than the size the chain claims.
        EXPECT_EQ(int(chain->ChainMatchObjectDefinition().size()), chain->ChainSize) << term;
        for (const MatchObjectDefinition* kind : chain->ChainMatchObjectDefinition()) {
            if (kind->PrefabName.find("ActivityIsland_") != std::string::npos) continue;  // in the book of its island
            // The ocean's book has no page for parcels.
            bool isHidden = kind->HaveLevelName("Level_Townland") && kind->HasCategory(CategoryID::Gift);
            // Asking for a kind that no page listed adds it with 0, so it fails here just like one
            // that stands on two pages.
            EXPECT_EQ(pages[kind], isHidden ? 0 : 1) << kind->PrefabName;
            EXPECT_GT(kind->BookCoin, 0) << kind->PrefabName;
            // A new sprite for each kind: on a shared one, the picture of the kind before could
            // hide that this one has none.
            Sprite& icon = SceneObject::Create("Icon").Add<Sprite>();
            UiAtlasUtils::SetCreateItemSprite(icon, kind);
            EXPECT_TRUE(icon.picture.Get()) << kind->PrefabName;
        }
    }
}
