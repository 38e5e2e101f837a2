/*
 * Picks from the offered groups those that the player needs, and for each of them the
 * configuration, the templates or both. Choose first follows the chain and magic islands by
 * number, then goes through the whole list by the rules of the letters. Both passes end in Add,
 * which gathers the result in one ABChoice. That result points into the list it was made from, so
 * the list must outlive it unchanged.
 */
#include "game/assets/ABChoice.h"

#include "engine/text/Numbers.h"
#include "game/core/DebugTool.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"

namespace {

// Stands for a home level that isn't reached: by the rules an A group gets its configuration only,
// and its templates come through AddIsland.
constexpr int never = 1000;

// From which level of the home island on a group's parts are needed.
struct Rule {
    char letter;
    int configurationFrom, templatesFrom;
    bool isTimed = false;  // only while it is open, or when the player has been there
    bool isWorn = false;   // or wears something of it
    bool isStatic = false;
};
// An F group at home level 5 gives its configuration alone, and from level 8 on its templates too.
constexpr Rule rules[]{
    {'A', 0, never},
    {.letter = 'B', .configurationFrom = 0, .templatesFrom = 0, .isTimed = true, .isWorn = true, .isStatic = true},
    {.letter = 'C', .configurationFrom = 8, .templatesFrom = 8, .isTimed = true, .isStatic = true},
    {'D', 0, 0},
    {.letter = 'E', .configurationFrom = 8, .templatesFrom = 8, .isTimed = true, .isWorn = true, .isStatic = true},
    {'F', 0, 8},
};

// An empty name matches no letter, so it has no rule and is passed over.
const Rule* RuleOf(const std::string& group) {
    for (const Rule& rule : rules)
        if (rule.letter == group[0]) return &rule;
    return nullptr;
}

bool Has(const std::vector<std::string>& all, const std::string& one) {
    return std::find(all.begin(), all.end(), one) != all.end();
}
bool IsOfFamily(const QGameResItem& item) {
    return item.ResourceId == QGameResItem::ChainFamily || item.ResourceId == QGameResItem::MagicFamily;
}
// It is open, or will be soon: the game may stay open until then.
bool IsInTime(const QGameResItem& item, Date now) {
    constexpr int daysAhead = 7;
    // A group that starts on day 10 and has its limit on day 20 counts from day 3 until just
    // before day 20.
    return item.StartTime <= now.AddDays(daysAhead) && now < item.LimitEndTime;
}

// Whether a timed group is needed: the sun island needs its activity as long as it is remembered.
bool IsWanted(const std::string& group, const Rule& rule, const QGameResItem& item, const ABPlayer& player) {
    if (IsInTime(item, player.now)) return true;
    if (!player.played) {
        if (rule.isWorn) DebugTool::Log("没有存档数据是全新用户，无需判断下载以前资源");
        return false;
    }
    // Having taken part once keeps a group needed after its end.
    if (Has(*player.played, group)) return true;
    if (group == "C005" && (Has(*player.played, "B019") || Has(*player.played, "E006"))) return true;
    // The looks count only while a record exists but is still empty.
    return rule.isWorn && player.played->empty() && Has(player.looks, group);
}

// "Level_Activity_12" gives 12; a name without "_" gives nothing.
std::optional<int> NumberOf(const std::string& level) {
    size_t mark = level.rfind('_');
    return mark == level.npos ? std::nullopt : Numbers::ParseInt(level.substr(mark + 1));
}

struct Chooser {
    const std::vector<QGameResItem>& list;
    const ABPlayer& player;
    ABChoice choice;

    // Items of the same Type share one entry, and a part is listed once however often it is added.
    // So islands may be added repeatedly, and a later call can supply the templates that an
    // earlier one left out.
    void Add(const QGameResItem& item, bool configuration = true, bool templates = true) {
        std::vector<const QGameResItemPart*> parts;
        for (const QGameResItemPart& part : item.ConfigParts)
            if (part.IsInCludeConfig ? configuration : templates) parts.push_back(&part);
        if (parts.empty()) return;
        for (ABChoice::Group& group : choice.groups)
            if (group.item->Type == item.Type) {
                for (const QGameResItemPart* part : parts)
                    if (std::find(group.parts.begin(), group.parts.end(), part) == group.parts.end())
                        group.parts.push_back(part);
                return;
            }
        choice.groups.push_back({&item, std::move(parts)});
    }

    // The numbers of the islands that the chain has led to or leads to next.
    std::vector<int> ChainIslands() {
        std::vector<int> islands;
        // The order of adding is kept, and it matters: each chain island that AddIsland finds
        // overwrites chainA, so the last one stands.
        auto add = [&](int number) {
            if (std::find(islands.begin(), islands.end(), number) == islands.end()) islands.push_back(number);
        };
        if (!player.chain) return islands;
        const ABPlayer::Chain& chain = *player.chain;
        // The recorded time of leaving isn't past yet on the player's clock, so the island that
        // was left is still wanted.
        bool leftLater = chain.lastLeft && *chain.lastLeft >= player.now;
        if (chain.running.empty()) {
            if (std::optional<int> last = NumberOf(chain.last)) {
                // After island 7 this gives 8 alone if 7 is among the visited ones, otherwise 7
                // and 8.
                if (!Has(chain.visited, chain.last) || leftLater) add(*last);
                add(*last + 1);
                choice.resetsChainGuide = true;
            }
            constexpr int first = 3;
            // Reached without a usable last level: the special level 2 then leads to island 3,
            // unless a developer's index replaces it.
            if (islands.empty() && Has(chain.specials, "Level_Activity_2")) {
                add(player.firstChainIndex ? player.firstChainIndex : first);
                choice.resetsChainGuide = true;
            }
        } else if (std::optional<int> running = NumberOf(chain.running)) {
            add(*running);
            if (leftLater) add(*running - 1);
            constexpr int daysOfAnIsland = 4;
            // Island 12, refreshed 5 days ago, brings 13 along as well; after exactly 4 days it
            // doesn't yet.
            if (chain.lastRefreshed && (player.now - *chain.lastRefreshed).TotalDays() > daysOfAnIsland) {
                add(*running);
                add(*running + 1);
                choice.resetsChainGuide = true;
            }
        }
        return islands;
    }

    // The island's own group and its companion; where an island has none, those of the next that has.
    void AddIsland(int number, std::string_view family, int last) {
        // For 12 it looks for "A012", then "A013" and so on, and stops at the first that the list
        // has. Beyond `last` nothing is added.
        for (; number <= last; ++number) {
            std::string digits = fmt::format("{:03}", number);
            for (const QGameResItem& item : list) {
                if (item.ResourceId != family || item.GroupName() != "A" + digits) continue;
                Add(item);
                bool isChain = family == QGameResItem::ChainFamily;
                if (isChain) choice.chainA = item.GroupName();
                for (const QGameResItem& companion : list)
                    if (companion.Type == "b" + digits) {
                        Add(companion);
                        if (isChain) choice.chainB = companion.GroupName();
                        break;
                    }
                return;
            }
        }
    }

    void Choose() {
        constexpr int lastChain = 42, lastMagic = 80, magicFrom = 9;
        for (int island : ChainIslands()) AddIsland(island, QGameResItem::ChainFamily, lastChain);
        if (player.homeLevel >= magicFrom)
            for (const QGameResItem& item : list)
                if (item.ResourceId == QGameResItem::MagicFamily)
                    if (std::optional<int> number = Numbers::ParseInt(item.GroupName().substr(1)))
                        AddIsland(*number, QGameResItem::MagicFamily, lastMagic);

        // The second pass, by letter. Islands of the chain and magic families are skipped here
        // because only the first pass may decide on them; otherwise the rule for A would bring in
        // the configuration of each one.
        for (const QGameResItem& item : list) {
            std::string group = item.GroupName();
            const Rule* rule = RuleOf(group);
            if (!rule || (rule->letter == 'A' && IsOfFamily(item))) continue;
            bool configuration = player.homeLevel >= rule->configurationFrom,
                 templates = player.homeLevel >= rule->templatesFrom;
            // The level for the configuration decides on the whole group: templates are not taken
            // without it.
            if (!configuration || (rule->isTimed && !IsWanted(group, *rule, item, player))) continue;
            Add(item, configuration, templates);
            // With an empty record and outside its time, such a group can only have been wanted
            // for the player's looks. It is noted for the record, because the looks are no longer
            // asked once the record has entries.
            if (rule->isWorn && player.played && player.played->empty() && !IsInTime(item, player.now))
                choice.playedByLooks.push_back(group);
        }
    }
};

}  // namespace

ABPlayer ABPlayer::Present() {
    ABPlayer player;
    // The time is set before the features fill in the rest, so they can go by it.
    player.now = TvDate::Now();
    Moments::GroupsWanted(player);
    return player;
}

ABChoice ABChoice::Of(const std::vector<QGameResItem>& list, const ABPlayer& player) {
    Chooser chooser{list, player, {}};
    chooser.Choose();
    // A member isn't moved out by a plain return, hence the explicit move.
    return std::move(chooser.choice);
}

// Goes by the letter and by IsWanted, not by the home level. Only B, C and E can be static.
bool ABChoice::IsStatic(const QGameResItem& item, const ABPlayer& player) {
    std::string group = item.GroupName();
    const Rule* rule = RuleOf(group);
    return rule && rule->isStatic && IsWanted(group, *rule, item, player);
}
