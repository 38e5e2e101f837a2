// The groups of resources that the publisher offers for download: which there are, which are here, and what lies in
// them, by path: "Assets/AB/", the group, the digit of its part, "/" and the rest.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Event.h"
#include "game/assets/ABChoice.h"
#include "game/assets/ABGroup.h"

class ABMgr : public Tracked {
public:
    static ABMgr* Inst();
    static void Reset();  // as before the first use

    static bool IsABPath(std::string_view path) { return path.starts_with("Assets") && path.size() >= 15; }
    // The text at a path; none when the group, its part or the text isn't here.
    std::optional<std::string> LoadText(std::string_view path) const;

    // ---- the start ----

    bool HasList() const { return resInitStart; }  // the publisher has answered, if only with nothing
    const std::vector<QGameResItem>& List() const { return m_AllResourcesList; }
    // Chooses what this player needs. Answers how many bytes must be downloaded before the game can begin.
    float InitServerConfig(const ABPlayer& player);
    // Downloads them all. Tells how many bytes of all are here, and at the end whether all went well.
    void DownLoadAllNeedResources(Callback<float, float> progress, Callback<bool> ended);
    // Opens the groups that were chosen, but for those that aren't here. False when one was damaged: it was deleted,
    // and can be chosen and downloaded anew.
    bool OpenGroups();
    std::vector<std::string> GetABList();  // what is open, in the publisher's order
    // Those that are there for the whole game are downloaded now, once the player is known, and entered later.
    void InitStaticResources(const ABPlayer& player);
    void LoadStaticRes();

    IABGroup* GetABGroup(std::string_view groupName) const;  // none when it isn't open
    void RenewDates();                                       // asks the publisher when each is open now

    // The groups of the present chain island; empty without one.
    const std::string& ChainIslandAGroupName() const { return choice.chainA; }
    const std::string& ChainIslandBGroupName() const { return choice.chainB; }
    // Whether an island is one of a family's: QGameResItem::ChainFamily.
    bool IsOfFamily(const std::string& level, std::string_view family) const {
        auto found = families.find(level);
        return found != families.end() && found->second == family;
    }

private:
    void Start();
    void TakeList(const std::vector<QGameResItem>& list);
    void TakeFromBeside();

    bool resInitStart = false;
    std::vector<QGameResItem> m_AllResourcesList;
    std::map<std::string, std::string> families;  // by level
    ABChoice choice;
    std::vector<QGameResItemPart> m_NeedDownLoadResources;
    std::vector<std::unique_ptr<ConfigItem>> groups;
    std::vector<IABGroup*> staticABList;
};
