/*
 * Opens the two parts of a downloaded group and reads texts from them. Init opens the
 * configuration, Download fetches the templates, and Enter opens these once State is COMPLETE.
 * LoadAsset then chooses the part by a digit in the path. When the templates prove damaged and
 * can't be replaced, State becomes ERROR, from which Download can start again.
 */
#include "game/assets/ABGroup.h"

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/resources/Bundle.h"
#include "engine/resources/Resources.h"
#include "engine/text/Text.h"
#include "game/assets/ABKey.h"
#include "game/assets/ABStream.h"
#include "game/assets/QGameResDownloadAPI.h"
#include "game/core/DebugTool.h"

// ---- parts ----

// What turns out to be damaged goes, and is fetched anew.
void ABItem::LoadLocal() {
    // The bundle stays after Unload, so opening the part again only sets the flag. The callback
    // keeps its own copy of the path and so doesn't depend on this item.
    if (!bundle)
        bundle = std::make_shared<Bundle>(std::make_unique<ABStream>(ResPart.SavePath),
                                          [file = ResPart.SavePath] { Files::Delete(file); });
    IsLoad = true;
}

// The name is cut from the bundle's first path: "assets/ab/a0120/…" gives "A012". Needs LoadLocal
// first; empty when there is no path or it is too short.
std::string ABItem::GetABName() const {
    if (bundle->Names().empty() || bundle->Names()[0].size() < ABKey::AB_NAME_INDEX + ABKey::AB_NAME_COUNT) return "";
    return Text::ToUpper(bundle->Names()[0].substr(ABKey::AB_NAME_INDEX, ABKey::AB_NAME_COUNT));
}

std::optional<std::string> ABItem::LoadAsset(std::string_view path) const {
    if (IsLoad) return bundle->Read(path);
    DebugTool::LogError("Need AB Enter():{0}|{1}", index, path);
    return std::nullopt;
}

// ---- groups ----

static const QGameResItemPart& PartOf(const QGameResItem& item, bool isConfiguration) {
    // A group must have exactly two parts, one of each kind; anything else ends the making of the
    // ConfigItem with an exception.
    if (item.ConfigParts.size() == ABKey::AB_PART_AMOUNT)
        for (const QGameResItemPart& part : item.ConfigParts)
            if (part.IsInCludeConfig == isConfiguration) return part;
    throw std::runtime_error(item.Type + ": AB Part Amount Error __Venmarsh");
}

ConfigItem::ConfigItem(const QGameResItem& item)
    : Type(item.Type), item0(0, PartOf(item, true)), item1(1, PartOf(item, false)) {
    Name = item.GroupName();
    TakeDates(item);
    MinGameVersion = item.MinGameVersion, MaxGameVersion = item.MaxGameVersion;
    Size = item1.ResPart.Size;
}

void ConfigItem::Init() {
    if (item0.IsLoad) return;
    item0.LoadLocal();
    // All of it is read at the start, so it may as well be checked before anything goes by it.
    for (const std::string& name : item0.Content()->Names())
        if (!item0.LoadAsset(name)) throw std::runtime_error("it is damaged");
    // The name inside the bundle wins over the one from the list.
    if (std::string name = item0.GetABName(); !name.empty()) Name = name;
    // 'A' gives 0, 'C' gives 2.
    GroupType = Name[0] - ABKey::AB_GROUP_TYPE_START[0];
    // Templates that are already stored count as downloaded, but they are opened only by Enter.
    if (!item1.ResPart.IsStored()) return;
    State = ABLoadingState::COMPLETE;
    downProgress = 100;
    downSizeCurr = downSizeTotal = float(Size);
}

void ConfigItem::Download() {
    if (State == ABLoadingState::LOADING || State == ABLoadingState::COMPLETE) return;
    State = ABLoadingState::LOADING;
    QGameResDownloadAPI::Download(item1.ResPart, {this, [this](const DownloadFrame& frame, float percent) {
                                                      // A frame that is neither a success nor the finish
                                                      // leaves State at LOADING and only moves the
                                                      // progress.
                                                      if (frame.isDownloadSucess)
                                                          State = ABLoadingState::COMPLETE;
                                                      else if (frame.isDownloadFinish)
                                                          State = ABLoadingState::ERROR;
                                                      downSizeTotal = float(frame.totalSz),
                                                      downSizeCurr = float(frame.downloadSz);
                                                      downProgress = percent;
                                                  }});
}

void ConfigItem::Enter() {
    if (State != ABLoadingState::COMPLETE) return DebugTool::Log("资源尚未下载完成 {}", Name);
    // The second Open runs only if TakeFromBeside has provided a file.
    if (Open() || (item1.ResPart.TakeFromBeside(QGameResItem::FixResourcesName(Type)) && Open())) return;
    Log::Error("the group {} must be downloaded again", Name);
    State = ABLoadingState::ERROR;
}

// False when the part with the templates is damaged; its file is gone then.
bool ConfigItem::Open() {
    try {
        item1.LoadLocal();
        // The bundle is handed to Resources once, however often the group is entered and left.
        if (!std::exchange(isKnown, true)) Resources::AddBundle(item1.Content());
        // Checked after the bundle was used, because a bundle that finds damage deletes its file.
        if (item1.ResPart.IsStored()) return true;
    } catch (const std::exception& error) {
        Log::Warning("the group {} is damaged: {}", Name, error.what());
        Files::Delete(item1.ResPart.SavePath);
    }
    // A fresh item drops the damaged bundle, so the next LoadLocal reads the file anew; with
    // isKnown reset, the new bundle is handed over too.
    item1 = ABItem(1, item1.ResPart);
    isKnown = false;
    return false;
}

void ConfigItem::Exit() {
    if (State != ABLoadingState::COMPLETE) return DebugTool::Log("资源尚未下载完成 {}", Name);
    // Only closes LoadAsset for the templates; the bundle is kept for the next Enter.
    item1.Unload();
}

std::optional<std::string> ConfigItem::LoadAsset(std::string_view path) const {
    // In "Assets/AB/A0120/Config/…" the character at index 14 is the 0 of the configuration; any
    // other leads to the templates, which give nothing before Enter. The path must have at least
    // 14 characters, or substr throws.
    bool isConfiguration = path.substr(ABKey::PATH_PART_TAG_INDEX, 1) == ABKey::PART_TAG_0;
    return (isConfiguration ? item0 : item1).LoadAsset(path);
}
