// For those who build scenes: a note on an object, a tool that sets it into the middle of cells, and the like. The
// developer console adds them and calls their operations.
#pragma once

#include <pugixml.hpp>

#include "game/board/TvGrid.h"
#include "game/core/Singletons.h"

class Note : public Component {
    DESCRIBED(Note, Component)
public:
    std::string text;
    bool expanded = true;
    float height = 45, managerHeight = 45, maxHeight = 800;
    bool lockHeight = false, wordWrap = false;
    Vec2 scrollPos, managerScrollPos;
    std::string iconPath;
    std::vector<std::string> tags;
    bool isPrefab = false;

    std::string tagsStr() const;
    std::string title();
    int instanceID();
    // As an element "Note", and back.
    pugi::xml_node GetNode(pugi::xml_node document);
    void SetNode(pugi::xml_node element);

private:
    static constexpr int unset = std::numeric_limits<int>::min();
    int _instanceID = unset;
};

class StagingTool_CenterOnGridScript : public Component {
    DESCRIBED(StagingTool_CenterOnGridScript, Component)
public:
    int m_tilesWide = 1, m_tilesDeep = 1;  // the cells that it covers
    static constexpr TvIsometric grid{1.202107f, -0.49975f, 0.261094f, 0.60745f};

    // An odd number of cells has its middle in a cell, an even one at a corner.
    static float Snap(float coordinate, int tiles);
    void SnapToGameGrid();

protected:
    void Started() override;
};

class EditorComponentDisabler : public Component {
    DESCRIBED(EditorComponentDisabler, Component)
public:
    std::vector<Ref<Component>> m_componentsToDisable;

protected:
    void Started() override;
};

// Shows and sets in what order something is drawn.
class TestMonoScript : public Component {
    DESCRIBED(TestMonoScript, Component)
public:
    std::string testLayerName;
    int testLayerSort = 0;
    void ShowReneder();
    void SetReneder();
};

// A save with what is known of it.
struct GameMetadata {
    std::string date;
    int64_t stars = 0, dragonPower = 0;
};
struct GameData {
    std::string save, metadata;
    GameMetadata GetMetadata() const;  // empty when there is none, or none that can be read
};
