// A group of resources that was offered for download: a part with its tables, maps and texts, which is open while the
// game runs, and one with its templates, drawings and sounds, which is opened when the player gets there.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Ref.h"
#include "game/assets/QGameResItem.h"

class Bundle;

ENUMERATION(ABLoadingState, NONE = 0, LOADING = 1, ERROR = 2, COMPLETE = 3)

class IABGroup {
public:
    virtual ~IABGroup() = default;

    virtual void Download() = 0;  // what is missing, unless it is on its way
    virtual void Enter() = 0;     // from now on the game finds what it holds
    virtual void Exit() = 0;

    std::string Name;   // "A012"
    int GroupType = 0;  // its letter, from 0
    ABLoadingState State = ABLoadingState::NONE;
    Date StartTime, EndTime, OpenPreviewTime, LimitEndTime;
    void TakeDates(const QGameResItem& item) {
        StartTime = item.StartTime, EndTime = item.EndTime;
        OpenPreviewTime = item.OpenPreviewTime, LimitEndTime = item.LimitEndTime;
    }
    int MinGameVersion = 0, MaxGameVersion = 0;
    int64_t Size = 0;                                             // bytes of the part with the templates
    float downSizeTotal = 0, downSizeCurr = 0, downProgress = 0;  // its download: bytes, and percent
};

// One part's file.
class ABItem {
public:
    ABItem(int index, QGameResItemPart part) : ResPart(std::move(part)), index(index) {}

    void LoadLocal();  // throws when the file isn't whole
    void Unload() { IsLoad = false; }
    std::string GetABName() const;
    std::optional<std::string> LoadAsset(std::string_view path) const;
    const std::shared_ptr<const Bundle>& Content() const { return bundle; }

    QGameResItemPart ResPart;
    bool IsLoad = false;

private:
    int index;
    std::shared_ptr<const Bundle> bundle;
};

class ConfigItem : public IABGroup, public Tracked {
public:
    explicit ConfigItem(const QGameResItem& item);

    void Init();  // opens the configuration; throws when the group can't be used
    void Download() override;
    void Enter() override;
    void Exit() override;
    // A text by its full path.
    std::optional<std::string> LoadAsset(std::string_view path) const;

    const std::string Type;

private:
    bool Open();

    ABItem item0, item1;
    bool isKnown = false;  // the game knows its templates
};
