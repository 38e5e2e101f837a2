// The binary forms of all save files, in the order in which they lie in each other.
#include "features/creatures/CreatureRecords.h"
#include "features/oldsaves/BinaryForm.h"
#include "features/rewards/eggs/TvEggBankManager.h"
#include "game/core/time/SyncTime.h"
#include "game/core/time/TimeStamp.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncUtils.h"

using namespace BinaryItemKinds;

namespace {

// ---- what lies in many others ----

const BinaryForm timeStamp{1, {Id(0)}};
// Where there was none, the file has the time 0.
BinaryItem Stamp(int key) {
    // Wraps the pass of an ordinary timeStamp record, so the bytes are the same as those of
    // Record. Only reading differs: a time of 0 leaves the key missing in data.
    return {key, [pass = Record(key, timeStamp).pass](BinaryWay& way, TvSyncObject& data, const SyncKey& at) {
                if (way.Writes()) return pass(way, data, at);
                // Read even if the time turns out to be 0, since the way has to get past its bytes
                // before the next item.
                TvSyncObject read;
                pass(way, read, at);
                if (read.GetSyncObjectReference(at).GetLong(0)) data.SetValue(at, read.GetSyncObject(at));
            }};
}
const BinaryForm range{1, {Float(0), Float(1)}};
const BinaryForm timer{1, {Float(0), Float(1), Maybe(2, {Record(2, range)})}};
const BinaryForm camera{1, {Place(0), Float(1)}};

// ---- things ----

extern const BinaryForm object;

// The forms are built from top to bottom, so a part has to stand above the whole that takes it:
// timer before constructible, cell before board.
const BinaryForm constructible{1, {Text(0), Record(1, timer), Int(2), Record(3, timeStamp)}};
const BinaryForm label{1, {Text(0)}};
// Loot and monster hold objects, and an object holds loot and a monster; the extern declaration
// above breaks this circle. Object isn't built yet here, so Record and Records may keep its
// address but must not look into it.
const BinaryForm loot{2, {MarkedTexts(0), Records(1, object).From(2)}};
const BinaryForm monster{2, {Text(0), Text(1), Maybe(2, {Record(2, object)}), Int(3), Text(4).From(2)}};
const BinaryForm monsterHome{
    1, {List(0, PassValue<uint64_t>), List(1, PassValue<uint64_t>), Maybe(2, {Record(2, timeStamp)})}};
const BinaryForm enemyNexus{1, {Text(0), Flag(1)}};

// Items stand in the order of the file, not of their keys: 6 comes before 5, and 13 after 18.
// Moving one makes all behind it read the wrong bytes. A new item needs a From above 6, or files
// already written would be read as if they had it.
const BinaryForm object{6,
                        {Id(0),
                         Text(1),
                         Maybe(2, {Place(2)}),
                         Maybe(3, {Int(3), Int(4)}),
                         Maybe(6, {Record(6, timer)}),
                         Flag(5),
                         Maybe(7, {Int(7), Int(8)}),
                         Maybe(10, {Record(10, constructible)}),
                         Maybe(11, {Record(11, loot)}),
                         Maybe(12, {Int(12)}),
                         Maybe(14, {Record(14, label)}),
                         Maybe(15, {Record(15, monster)}),
                         Dropped({If(0, {MarkedTexts(1)})}).Until(2),
                         Maybe(16, {Record(16, enemyNexus)}),
                         Float(18),
                         Maybe(13, {Float(13)}),
                         Maybe(17, {Record(17, monsterHome)}),
                         Flag(19),
                         Flag(20).From(2),
                         Maybe(21, {Text(21), Long(22)}).From(4),
                         Int(23).From(5),
                         Int(24).From(5),
                         Flag(25).From(5),
                         Flag(26).From(6),
                         Mark(27, 6)}};

// ---- the board ----

const BinaryForm death{1, {Int(0), Int(1), Int(2), Int(3), Float(4)}};
const BinaryForm cell{2, {Int(0), Int(1), Maybe(2, {Record(2, death)}), If(3, {Flag(4), Text(5), Text(6)}).From(2)}};

// The file has all names in one list, column by column.
void PassFog(BinaryWay& way, TvSyncObject& data, const SyncKey& key) {
    // Serves both directions. In memory the fog is a list of columns, each with its names by y;
    // writing flattens them and reading cuts the flat list up again.
    std::vector<TvSyncObject> columns;
    if (way.Writes()) columns = data.GetSyncObjectReference(key).GetUnorderedList();
    // The first column alone gives the height, so all columns must be equally high. Without
    // columns both are 0. When reading, both start at 0 and Pass fills them.
    int width = int(columns.size()), height = width ? columns[0].GetCount() : 0;
    way.Pass(width);
    way.Pass(height);
    TvSyncObject names;
    const PassAt passNames = MarkedTexts(0).pass;
    if (way.Writes()) {
        TvSyncObject all;
        // GetCount is the next free index. With columns of height 2, row 1 of column 2 lands at 2
        // * 2 + 1 = 5, where the reading below looks for it.
        for (const TvSyncObject& column : columns)
            for (int y = 0; y < height; ++y) all.AddValue(all.GetCount(), column.GetString(y));
        names.AddValue(0, std::move(all));
        return passNames(way, names, 0);
    }
    passNames(way, names, 0);
    const std::vector<std::string> all = names.GetSyncObjectReference(0).GetStrings();
    // Must come before the loops, because all[...] doesn't check its index. The product is made in
    // 64 bits, so large numbers from a broken file can't wrap round. Counting a height of 0 as 1
    // bounds the width too: a width of 2000000000 would otherwise pass as 0 cells and build that
    // many empty columns.
    if (width < 0 || height < 0 || int64_t(width) * std::max(height, 1) > int64_t(all.size()))
        throw std::runtime_error("the fog of " + way.file + " has too few cells");
    TvSyncObject map;
    for (int x = 0; x < width; ++x) {
        TvSyncObject column;
        for (int y = 0; y < height; ++y) column.AddValue(y, all[size_t(x * height + y)]);
        map.AddValue(x, std::move(column));
    }
    data.AddValue(key, std::move(map));
}
const BinaryForm fog{1, {{0, PassFog}}};
const BinaryForm board{1, {Records(0, cell), Record(1, fog)}};

// ---- a level ----

const BinaryForm goal{2, {Text(0), Int(1), Flag(2), Flag(3).From(2)}};
const BinaryForm enemyDirector{
    1,
    {Name<EnemyDirectorSpawnStateID>(0), Name<Enums::OnslaughtStateID>(1), Float(2), Int(3), Int(4), Int(5), Int(6),
     Int(7), Int(8), Record(9, range), Record(10, timer), Record(11, timer), Record(12, timer), Int(13)}};
// Key 8 leads the file though it came only with number 5. The second argument of From is what a
// level of an older number gets, such as -1 for key 8. Key 2 is the list of things that
// ChangeThings in GameVersionDealManager.cpp goes through.
const BinaryForm level{
    8,
    {Int(8).From(5, -1), Int(0), Record(1, board), Records(2, object), Record(3, camera).From(2),
     Records(4, goal).From(3).OrNothing(), Record(5, timer).From(4, SaveData_Timer{1, 1, {}}).OrNothing(),
     Maybe(6, {Record(6, enemyDirector)}).From(4).OrNothing(), Flag(7).From(4).OrNothing(), Flag(9).From(6).OrNothing(),
     Float(10).From(7, -1.0f), Int(11).From(7), Text(12).From(8)}};
const BinaryForm levelStats{4,
                            {Int(0), Int(1), Int(2), Int(3), Float(4), Dropped({MarkedTexts(0), Int(1)}).Until(2),
                             Int(5).From(2), Int(6).From(2), Int(7).From(4, 1)}};
const BinaryForm homeStats{2,
                           {Int(0), Int(1), Int(2), Int(3), Int(4), Text(5), Text(6), Text(7), Int(8),
                            Int(9).From(2, 1), Text(10).From(2, std::string("MonsterHouse_1"))}};

// ---- what the player's file holds ----

const BinaryForm increments{1, {Counts(0)}};
const BinaryForm floatingSeeds{1, {Long(0), Int(1), Long(2)}};
const BinaryForm victoryChest{1, {Text(0), Long(1), Flag(2)}};
// Key 1 lies before key 0 in the file. What Or puts in, 28800 as the time and 0 for key 1, stands
// for a record that isn't there.
const BinaryForm purpleStars = BinaryForm(1, {Int(1), Record(0, timeStamp)}).Or([](TvSyncObject& data) {
    SaveForm::Put(data, 0, TimeStamp(8 * 3600));
    SaveForm::Put(data, 1, 0);
});

// Its times are UTC, which a mark tells.
const BinaryForm dailyPass =
    BinaryForm(2,
               {Mark(-1, 2), Int(0).From(1), Int(1).From(1), Int(2).From(1), Int(3).From(1), Long(4).From(1),
                Long(5).From(1), Long(6).From(2), Then([](TvSyncObject& data) {
                    // Key 6 came with number 2, so a pass of number 1 takes the value of key 5 for
                    // it. Asking ContainsKey leaves a stored 0 alone. This has to stand behind the
                    // items, as it needs 5 and 6 to be read.
                    if (!data.ContainsKey(6)) SaveForm::Put(data, 6, data.GetLong(5));
                })},
               0)
        .Or([](TvSyncObject& data) {
            // Key -1 gets the same 2 as in Mark above, so a new pass counts as one with UTC times;
            // the next line must therefore use UtcNow and not local time.
            for (auto [key, value] : {std::pair{-1, 2}, {0, 25}, {1, 30}, {2, 0}, {3, 30}}) data.SetValue(key, value);
            for (int key : {4, 5, 6}) SaveForm::Put(data, key, TvDate::UtcNow().Ticks());
        });

const BinaryForm limitedItem{1, {Text(0), Int(1), Text(2), Flag(3), Flag(4), Flag(5)}};
const BinaryForm timedShopEntry{1, {Text(0), Text(1), Int(2), Int(3)}};
const BinaryForm shop{
    14,
    {Texts(0), Texts(1).From(2), Maybe(2, {Record(2, dailyPass)}).From(3), Flag(3).From(4), Flag(4).From(5),
     Texts(5).From(6), Texts(6).From(7), Texts(7).From(8), Records(8, timedShopEntry).From(9), Flag(9).From(10),
     Flag(10).From(10), Records(11, limitedItem).From(11), Long(12).From(12), Records(13, limitedItem).From(13),
     Records(14, limitedItem).From(14)}};

// Read alike whatever its number.
const BinaryForm dailyQuest{
    1,
    {Mark(-1, 1), Int(0), Int(1), Flag(2), Flag(3), Flag(4), Long(5), Text(6),
     If(7, {Text(8), Text(9), Text(10), Int(11), Int(12), Text(13), Int(14), Float(15), Text(16), Int(17)})},
    0};

const BinaryForm event{3,
                       {Text(0), Int(1), Flag(2), Long(3), Long(4), Flag(5), Flag(6), Text(7).From(2), Texts(8).From(2),
                        Ints(9).From(2), Flag(10).From(2), Flag(11).From(2), Text(12).From(3), Text(13).From(3)}};
// Used only inside a Dropped of player: the challenges have to be read to reach what lies behind
// them, but they are not kept.
const BinaryForm challenge{2, {Text(0), Flag(1), Long(2), Flag(3), Text(4), Int(5).From(2)}};

// The file starts with key 3, and 2, 0 and 1 follow only after 15. The Dropped groups use keys
// from 0 to 5, which are also the player's own, so their values must not be stored here. Keys 64,
// 88 and 90, which GameVersionDealManager.cpp reads, are not in this form.
const BinaryForm player{
    18,
    {Id(3),
     Int(4),
     Int(5),
     Int(6),
     Int(7),
     Int(8),
     Int(9),
     Int(10),
     Int(11),
     Stamp(12),
     Int(13),
     Text(14),
     Flag(15),
     Flag(2),
     If(16, {Text(17)}),
     Flag(0),
     Flag(1),
     Record(18, increments),
     Record(55, shop),
     Record(71, floatingSeeds),
     Record(19, purpleStars).Until(1),
     Flag(21).From(3),
     Flag(22).From(3),
     Ints(23).From(4),
     Texts(24).From(4),
     Int(25).From(4),
     Int(26).From(5),
     Long(27).From(6),
     Texts(28).From(7),
     Long(29).From(8),
     Long(30).From(9),
     Int(31).From(9),
     Records(32, victoryChest).From(9),
     Record(20, dailyQuest).From(9),
     Records(33, event).From(10),
     Flag(34).From(11),
     Dropped({Int(0), Int(1), Record(2, timeStamp), Int(3), Int(4), Records(5, challenge)}).From(12),
     Dropped({Int(0), Int(1), Int(2)}).From(13),
     Flag(44).From(14),
     Flag(45).From(14, true),
     Stamp(46).From(15),
     Int(47).From(16, -1),
     Int(48).From(17),
     Int(49).From(17),
     Stamp(50).From(17),
     Int(51).From(17),
     Stamp(52).From(17),
     Stamp(53).From(18),
     Texts(54).From(18),
     Int(56),
     Int(58),
     Stamp(59),
     Int(60)}};

// ---- the other files ----

const BinaryForm settings{8,
                          {Flag(0), Flag(1), Flag(2), Flag(3), Float(4).From(2, 1.0f), Flag(5).From(3),
                           Flag(6).From(4, true), Text(7).From(5), Int(8).From(6), Long(9).From(6), Int(10).From(6),
                           Long(11).From(6), Flag(12).From(7), Flag(13).From(8)}};
const BinaryForm objectStates{2, {MarkedTexts(0), MarkedTexts(1), MarkedTexts(2).From(2)}};
const BinaryForm tutorial{1, {Texts(0)}};
// IfAny asks for key 2, so Int(2) has to stay in front of it.
const BinaryForm metrics{
    7,
    {Int(0), Int(1), Int(2), Int(3), Flag(4), Record(5, timeStamp), IfAny(2, {Record(6, timeStamp)}),
     Record(7, timeStamp).From(2), Int(9).From(3), Flag(12).From(4), Flag(10).From(4), Flag(11).From(4),
     Flag(13).From(4), Flag(14).From(4), Flag(15).From(4), Flag(16).From(4), Int(17).From(5),
     // Before purchases were verified, half of them counted.
     Then([](TvSyncObject& data) {
         // Half is rounded down: a count of 9 gives 4, and a negative one gives 0. A key 17 that
         // was read as 0 is filled as well, not only a missing one.
         if (!data.GetInt(17)) data.SetValue(17, std::max(data.GetInt(9), 0) / 2);
     }).From(5),
     Flag(18).From(6), Flag(19).From(6), Flag(20).From(6), Int(21).From(7), Flag(22).From(7), Flag(23).From(7),
     Flag(24).From(7), Flag(25).From(7)}};
const BinaryForm ownedMonsters{1, {Records(0, object)}};
const BinaryForm worldMap{1, {Record(0, camera), Text(1)}};
const BinaryForm dragonBook{1, {Texts(0), Texts(1)}};
const BinaryForm mailDelList{1, {Texts(0)}};
// What was owed to a level came into the player's file, and the home's statistics got a file of another name.
const BinaryForm bringHome{1, {Rest()}};
// Needs its own entry in the table below: "Level_Home_homeStats" starts with "Level_" and doesn't
// end in "_stats", so Of would otherwise take it for a level.
const BinaryForm replaced{0, {Rest()}};
// The bank has room for six.
void KeepFirstEggs(TvSyncObject& data) {
    std::vector<std::string> eggs = TvSyncUtils::TryDeserializeList<std::string>(data, 0);
    // Returns before anything is set, so a list that fits stays as it was read.
    if (eggs.size() <= TvEggBankManager::MaxEggs) return;
    Log::Error("[EggBank] Tried to load more than MaxEggs from save data, count={}", eggs.size());
    // The first eggs stay and those at the end are lost: with room for six, a list of eight loses
    // its last two.
    eggs.resize(TvEggBankManager::MaxEggs);
    data.SetValue(0, TvSyncUtils::SerializeList(eggs));
}
// Then has to follow Texts(0), because KeepFirstEggs works on the list under key 0.
const BinaryForm eggBank{0, {Texts(0), Then(KeepFirstEggs)}};
const BinaryForm purchases{0, {Counts(0)}};
// These came with the database; before, their files were empty.
const BinaryForm nothing{0, {}};

}  // namespace

// Gives null for a name that is no save, and CopyIn in TvLocalSaveManager.cpp relies on this to
// leave such files alone. The forms live as long as the program, so callers don't delete them.
const BinaryForm* BinaryForm::Of(std::string_view file) {
    static const std::map<std::string_view, const BinaryForm*> forms{
        {TvSaveLoad::PLAYER, &player},
        {TvSaveLoad::TUTORIAL, &tutorial},
        {TvSaveLoad::OBJECT_STATES, &objectStates},
        {TvSaveLoad::METRICS, &metrics},
        {TvSaveLoad::SETTINGS, &settings},
        {TvSaveLoad::COLLECTDATA, &nothing},
        {TvSaveLoad::TravelData, &nothing},
        {TvSaveLoad::MAINACTIVITYKEY, &nothing},
        {TvSaveLoad::HOME_STATS, &homeStats},
        {TvSaveLoad::BRING_HOME, &bringHome},
        {TvSaveLoad::MONSTERS, &ownedMonsters},
        {TvSaveLoad::WORLD_MAP, &worldMap},
        {TvSaveLoad::DRAGON_BOOK, &dragonBook},
        {TvSaveLoad::EGG_BANK, &eggBank},
        {TvSaveLoad::PURCHASE_HISTORY, &purchases},
        {TvSaveLoad::MailDelList, &mailDelList},
        {"Level_Home_homeStats", &replaced},
    };
    if (auto known = forms.find(file); known != forms.end()) return known->second;
    // The game names none with a space: "Level_Home (1)" is a copy that somebody made for himself.
    if (!file.starts_with("Level_") || file.find(' ') != file.npos) return nullptr;
    // "Level_Home" gets level and "Level_Home_stats" gets levelStats. What follows "Level_" isn't
    // looked up, so a new island needs no entry here.
    return file.ends_with("_stats") ? &levelStats : &level;
}
