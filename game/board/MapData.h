// The map of a level as its document tells it: a tile for each cell on each of seven layers, and the decorations.
//
// A map names tiles by number. Which template, dead level or fog group a number stands for is told by the tile sets,
// which are read once for all maps.
#pragma once

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/board/FogGroupID.h"
#include "game/board/TvGrid.h"
#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"

class ExcelRow;
class LoadedXmlData;
class XmlDataItem;

namespace Enums {
ENUMERATION(MapTileLayerID, Ground, Death, Entities, Fog, Keys, LeftWall, RightWall)
}

class TiledTile {
public:
    static constexpr int k_TILE_ID_NOT_SET = -1;

    TiledTile() = default;
    explicit TiledTile(const XmlDataItem& element);
    explicit TiledTile(const ExcelRow& row) { StorePropertiesFromSpreadsheetData(row); }
    void StorePropertyFromXML(std::string_view propertyName, std::string_view propertyValue);
    void StorePropertiesFromSpreadsheetData(const ExcelRow& row);

    int ID = k_TILE_ID_NOT_SET;  // within its set
    std::string PrefabName;
    int DeadLevelValue = 0;
    FogGroupID FogGroup = FogGroupID::NONE;
    bool IsFiller = false;  // a cell that the picture of a larger object covers; it stands for nothing
    bool IsStartingCameraLocation = false;
    bool IsDeathFog = false, IsLeftWall = false, IsRightWall = false;
};

class TiledTileset {
public:
    static constexpr const char* k_DataResourceFileName = "_Data_Tiles_";

    // By its name in the list of the manager: its document, and the sheet that completes it.
    static std::unique_ptr<TiledTileset> Load(const std::string& name);
    TiledTileset(const LoadedXmlData& xml, const std::string& id);

    const TiledTile* TryTile(int number) const { return Tiles[number]; }

    std::string ID;  // the name of the sheet
    UberDictionary<int, std::unique_ptr<TiledTile>> Tiles{"Tiles", "TiledTileset"};
    int startId = 0, endId = 0;  // the numbers in maps that belong to it
};

class TilesetManager : public SingletonMgr<TilesetManager> {
public:
    static inline std::vector<std::string> tilesetNames{
        "Land",      "Loot", "Nature", "Eggs", "Structures", "Dead Stuff", "NormalActivity_1", "NormalActivity_2",
        "NormalFish"};
    void LoadTileFile();
    const TiledTile* GetTile(int gid) const;  // none for a number of no set
    const TiledTileset* GetTileset(const std::string& name);
    void ClearTitleFile() { Tilesets.Clear(); }

private:
    UberDictionary<std::string, std::unique_ptr<TiledTileset>> Tilesets{"Tilesets", "TilesetManager"};
};

struct DerotateData {
    std::string PrefabName;
    Vec3 Position, Rotation, Scale;
};

class MapData {
public:
    using Tiles = TvGrid<const TiledTile*>;
    static constexpr int k_maxSizeInCells = 512;

    // Throws std::runtime_error when the document can't be a map. Additive maps fill what it leaves empty.
    explicit MapData(const LoadedXmlData& xmlData, const std::vector<std::string>& additiveMapResourceNames = {},
                     const LoadedXmlData* mapDerotateXmlData = nullptr);

    int m_widthInCells = 0, m_heightInCells = 0;
    const Tiles& Layer(Enums::MapTileLayerID layer) const { return layers[int(layer)]; }
    const Tiles& Ground() const { return Layer(Enums::MapTileLayerID::Ground); }
    const Tiles& Death() const { return Layer(Enums::MapTileLayerID::Death); }
    const Tiles& Entities() const { return Layer(Enums::MapTileLayerID::Entities); }
    const Tiles& Fog() const { return Layer(Enums::MapTileLayerID::Fog); }
    const Tiles& Keyholes() const { return Layer(Enums::MapTileLayerID::Keys); }
    const Tiles& LeftWall() const { return Layer(Enums::MapTileLayerID::LeftWall); }
    const Tiles& RightWall() const { return Layer(Enums::MapTileLayerID::RightWall); }
    std::optional<TvIndex> cameraStart;             // where the view begins
    std::vector<DerotateData> MapDerotateDataList;  // in the order in which they are laid

private:
    void ParseXmlMapLayer(const XmlDataItem& layer);
    void AdditiveMergeFrom(const MapData& additive, const std::string& name);
    void ParseMapDecorateXML(const LoadedXmlData& xmlData);

    Tiles layers[7];
};
