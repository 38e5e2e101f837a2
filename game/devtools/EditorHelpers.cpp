/*
 * Gives scene builders a few small components that work apart from each other: a note that is
 * written to an XML element and read back, a tool that snaps an object to the grid, one that
 * removes listed components at its start, and one that shows or sets drawing order. Their
 * descriptions let the console reach fields and operations by name. The metadata of a save is read
 * here as well.
 */
#include "game/devtools/EditorHelpers.h"

#include "engine/io/Json.h"
#include "engine/render/Renderable.h"
#include "engine/text/Text.h"
#include "game/core/DebugTool.h"
#include "game/devtools/CheatManager.h"

DESCRIBE(Note, text, expanded, height, managerHeight, maxHeight, lockHeight, wordWrap, scrollPos, managerScrollPos,
         iconPath, tags, isPrefab, title)
DESCRIBE(StagingTool_CenterOnGridScript, m_tilesWide, m_tilesDeep, SnapToGameGrid)
DESCRIBE(EditorComponentDisabler, m_componentsToDisable)
DESCRIBE(TestMonoScript, testLayerName, testLayerSort, ShowReneder, SetReneder)

// ---- notes ----

std::string Note::tagsStr() const { return Text::Join(tags, "; "); }
std::string Note::title() { return (isPrefab ? "Prefab: " : "") + Object().Name(); }
int Note::instanceID() {
    // Numbers are given from 1 on at the first request, over all notes together, so they depend on
    // the order of asking. SetNode does not read them back.
    static int last = 0;
    if (_instanceID == unset) _instanceID = ++last;
    return _instanceID;
}

pugi::xml_node Note::GetNode(pugi::xml_node document) {
    pugi::xml_node node = document.append_child("Note");
    auto put = [&](const char* name, const Text::Value& value) {
        node.append_attribute(name) = Text::Format("{0}", value).c_str();
    };
    put("id", instanceID());
    put("expanded", expanded);
    put("height", height);
    put("icon", iconPath);
    put("lockHeight", lockHeight);
    put("managerHeight", managerHeight);
    put("managerScrollPosX", managerScrollPos.x);
    put("managerScrollPosY", managerScrollPos.y);
    put("scrollPosX", scrollPos.x);
    put("scrollPosY", scrollPos.y);
    put("wordWrap", wordWrap);
    // Joined without the space that tagsStr adds, since SetNode splits at ";" alone and would keep
    // a space in front of the tags.
    put("tags", Text::Join(tags, ";"));
    node.append_child(pugi::node_cdata).set_value(text.c_str());
    return node;
}

void Note::SetNode(pugi::xml_node node) {
    // A missing attribute reads as an empty text, so a node without "height" gives 0 and not the
    // default of 45; a missing switch is off.
    auto number = [&](const char* name) { return Numbers::ParseFloat(node.attribute(name).value()).value_or(0); };
    auto isOn = [&](const char* name) { return Text::EqualIgnoringCase(node.attribute(name).value(), "True"); };
    text = node.text().get();
    iconPath = node.attribute("icon").value();
    expanded = isOn("expanded");
    height = number("height");
    lockHeight = isOn("lockHeight");
    managerHeight = number("managerHeight");
    managerScrollPos = {number("managerScrollPosX"), number("managerScrollPosY")};
    scrollPos = {number("scrollPosX"), number("scrollPosY")};
    wordWrap = isOn("wordWrap");
    const std::string joined = node.attribute("tags").value();
    tags = joined.empty() ? std::vector<std::string>() : Text::Split(joined, ";");
}

// ---- cells ----

float StagingTool_CenterOnGridScript::Snap(float coordinate, int tiles) {
    // Odd counts go to the middle of the cell: 2.3 gives 2.5 and -2.3 gives -2.5. Even counts go
    // to the nearest whole number: 2.7 gives 3 and -2.7 gives -3, while an exact half goes towards
    // zero, 2.5 to 2.
    const float whole = std::trunc(coordinate), rest = coordinate - whole;
    if (tiles % 2) return whole + (rest >= 0 ? 0.5f : -0.5f);
    return whole + float(rest > 0.5f) - float(rest < -0.5f);
}
void StagingTool_CenterOnGridScript::SnapToGameGrid() {
    const Vec3 place = Object().Position();
    // Snapping happens in grid coordinates and is then turned back into a position; z is kept.
    const Vec2 at = grid.GridPointAt(place.Flat());
    Object().SetPosition({grid.GetPosition2D({Snap(at.x, m_tilesWide), Snap(at.y, m_tilesDeep)}), place.z});
}
// Players have no use for it.
void StagingTool_CenterOnGridScript::Started() {
    if (!CheatManager::isDeveloper) Destroy();
}

// ---- components and drawing ----

void EditorComponentDisabler::Started() {
    if (m_componentsToDisable.empty()) DebugTool::LogError("EditorComponentDisabler had no component to disable.");
    for (Component* each : m_componentsToDisable)
        if (each) each->Destroy();
    Destroy();
}

void TestMonoScript::ShowReneder() {
    if (const auto* drawn = Get<Renderable>())
        Log::Info("展示渲染层级 {} | {} | {}", drawn->sortingLayer.Place(), drawn->sortingLayer.Name(),
                  drawn->sortingOrder);
}
void TestMonoScript::SetReneder() {
    auto* drawn = Get<Renderable>();
    if (!drawn) return Log::Error("待显示渲染物体没有Renderer组件");
    // The name is replaced in the field itself, so it reads "default" from then on.
    if (testLayerName.empty()) testLayerName = "default";
    drawn->sortingLayer = testLayerName;
    drawn->sortingOrder = testLayerSort;
}

// ---- saves ----

GameMetadata GameData::GetMetadata() const {
    const Json read = JsonHelper::ParseToJson(metadata);
    // The values fill GameMetadata by position. Stars and power have the same type, so swapping
    // them would still compile.
    return {JsonExtension::optString(read, "date"), JsonExtension::optLong(read, "stars"),
            JsonExtension::optLong(read, "dragonPower")};
}
