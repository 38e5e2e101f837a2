/*
 * Reads the tile sets and the maps that refer to them. Each set is built from an XML document and
 * then completed by the rows of a sheet; the manager owns the sets and finds a tile by its number
 * in a map. A map resolves each number once, while it is parsed, and keeps bare pointers to the
 * tiles. The sets must therefore be loaded before a map is built, and a map must not be used after
 * they are cleared. Additive maps are merged after the base layers, and the decorations are read
 * last.
 */
#include "game/board/MapData.h"

#include "game/assets/ABKey.h"
#include "game/assets/ABMgr.h"
#include "game/assets/GPABMgr.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/DebugTool.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/tables/XmlData.h"

// ---- tiles ----

TiledTile::TiledTile(const XmlDataItem& element) : ID(element.AttributeInt32("id")) {
    StorePropertyFromXML(element.Attribute("name"), element.Attribute("value"));
    IsLeftWall = element.Attribute("wall") == "Left";
    IsRightWall = element.Attribute("wall") == "Right";
}

// Called with a single name and value. For IsFiller the mere name counts and the value is ignored,
// whereas for Other the value chooses the flag and an unknown value passes without a message.
void TiledTile::StorePropertyFromXML(std::string_view name, std::string_view value) {
    if (name == "prefab")
        PrefabName = value;
    else if (name == "IsFiller")
        IsFiller = true;
    else if (name == "Fog" || name == "KeyObject")
        FogGroup = Globals::GetEnumValue<FogGroupID>(value, "TiledTile");
    else if (name != "Other")
        Log::Error("Unhandled property in TMX tile: {}", name);
    else if (value == "cameraStart")
        IsStartingCameraLocation = true;
    else if (value == "DeathLockFog")
        IsDeathFog = true;
}

void TiledTile::StorePropertiesFromSpreadsheetData(const ExcelRow& row) {
    // A tile made from a row alone takes its number here; one that came from the XML keeps the
    // number it has.
    if (ID == k_TILE_ID_NOT_SET) ID = row["Tile ID"];
    if (const ExcelCell& prefab = row.Optional("Prefab"); prefab.HasValue()) {
        if (!PrefabName.empty())
            Log::Error(
                "Prefab data set in both tileset XML and Spreadsheet data. It should only be set in one. Prefab: {}",
                PrefabName);
        // When both sources name a prefab, the clash is logged and the sheet's name replaces the
        // one from the XML.
        PrefabName = prefab.String();
    }
    DeadLevelValue = row.Optional("Dead Level");
    // Reading a tile also registers its dead level with Component_FilledWithDeath. Zero, the value
    // for ordinary tiles, registers nothing.
    if (DeadLevelValue > 0)
        Component_FilledWithDeath::AddDeadLevel(DeadLevelValue, row["Dead HP"], row["Dead Saturation"],
                                                row["Dead Brightness"], row["Revival Score"], row["Fog Death"],
                                                row["Effect Death"]);
}

// ---- tile sets ----

std::unique_ptr<TiledTileset> TiledTileset::Load(const std::string& name) {
    bool isPack = GPABMgr::IsGPPath(name);
    // A pack name loses its first three characters before the path test. The XML is still loaded
    // by the full name, and the sheet's path is turned back into a pack path at the end.
    if (std::string path = isPack ? name.substr(3) : name; ABMgr::IsABPath(path)) {
        // Its sheet lies with the group's tables: ".../Config/_Data_Tiles_NormalActivity_12.txt".
        std::string file = name.substr(name.rfind('/') + 1);
        // For "NormalActivity_12.xml" the ending is cut off and
        // "Config/_Data_Tiles_NormalActivity_12.txt" results. A name without a dot is taken whole,
        // since substr up to npos reaches the end.
        std::string sheet = "Config/" + (k_DataResourceFileName + file.substr(0, file.rfind('.')) + ".txt");
        std::string place = ABKey::PathIn(ABKey::GroupOf(path), ABKey::PART_TAG_0, sheet);
        return std::make_unique<TiledTileset>(LoadedXmlData(name), isPack ? ExtensionUtils::ToGPPath(place) : place);
    }
    // A plain name such as "Land" leads to the document "Levels/Land" and the sheet
    // "_Data_Tiles_Land".
    return std::make_unique<TiledTileset>(LoadedXmlData("Levels/" + name), k_DataResourceFileName + name);
}

TiledTileset::TiledTileset(const LoadedXmlData& xml, const std::string& id) : ID(id) {
    XmlDataItem set = xml.Data().GetFirstElementWithName("tileset");
    startId = set.AttributeInt32("start");
    endId = set.AttributeInt32("end");
    for (const XmlDataItem& element : set.DataItems("tile")) {
        auto tile = std::make_unique<TiledTile>(element);
        // Read before the move: in a single call the pointer could be emptied before its ID is
        // fetched, as the order of arguments is not fixed.
        int number = tile->ID;
        Tiles.Set(number, std::move(tile));
    }
    // Rows come after the XML so that they can complete its tiles. A row whose number the XML
    // lacks makes a new tile, and a row without a number is skipped.
    for (const ExcelRow& row : ExcelTextDatabase({id}).Rows) {
        if (!row["Tile ID"].HasValue()) continue;
        if (TiledTile* tile = Tiles[row["Tile ID"].Int32()])
            tile->StorePropertiesFromSpreadsheetData(row);
        else
            Tiles.Set(row["Tile ID"], std::make_unique<TiledTile>(row));
    }
}

void TilesetManager::LoadTileFile() {
    // Both stores are emptied before reading, because loading a set adds its dead levels again.
    // Maps built earlier hold pointers into the old sets and must be built anew.
    ClearTitleFile();
    Component_FilledWithDeath::Clear();
    for (const std::string& name : tilesetNames) GetTileset(name);
}

const TiledTileset* TilesetManager::GetTileset(const std::string& name) {
    // Loaded on first request and kept. A set that is not in tilesetNames can be fetched this way,
    // but GetTile does not search it.
    if (!Tilesets.ContainsKey(name)) Tilesets.Add(name, TiledTileset::Load(name));
    return Tilesets[name];
}

// The first set that claims the number decides, even when it has no such tile.
const TiledTile* TilesetManager::GetTile(int gid) const {
    // Both ends of the range belong to the set, and tiles are numbered from its start: with
    // startId 100, gid 105 is tile 5.
    for (const std::string& name : tilesetNames)
        if (const TiledTileset* set = Tilesets[name]; set && set->startId <= gid && gid <= set->endId)
            return set->TryTile(gid - set->startId);
    return nullptr;
}

// ---- maps ----

MapData::MapData(const LoadedXmlData& xmlData, const std::vector<std::string>& additiveMapResourceNames,
                 const LoadedXmlData* mapDerotateXmlData) {
    XmlDataItem map = xmlData.Data().GetFirstElementWithName("map");
    m_widthInCells = map.AttributeInt32("width");
    m_heightInCells = map.AttributeInt32("height");
    // Checked before the layers are sized, so a document without a usable size allocates no grids.
    // Both sides must lie between 1 and 512.
    if (std::min(m_widthInCells, m_heightInCells) < 1 || std::max(m_widthInCells, m_heightInCells) > k_maxSizeInCells)
        throw std::runtime_error(fmt::format("this is no map: it has {} by {} cells", m_widthInCells, m_heightInCells));
    if (map.HasAttribute("camera")) {
        Vec3 start = map.AttributeVector3("camera");
        cameraStart = {int(start.x), int(start.y)};
    }
    for (Tiles& layer : layers) layer = {m_widthInCells, m_heightInCells};
    for (const XmlDataItem& layer : map.DataItems("layer")) ParseXmlMapLayer(layer);

    // An additive map is built without a list of its own, so merging goes one level deep. Names
    // are taken in order, and the first to fill a cell keeps it. Empty names and documents that
    // fail to load are passed over.
    for (const std::string& name : additiveMapResourceNames)
        if (!name.empty())
            if (LoadedXmlData additive(name); !additive.HadLoadError()) AdditiveMergeFrom(MapData(additive), name);
    if (mapDerotateXmlData && !mapDerotateXmlData->HadLoadError()) ParseMapDecorateXML(*mapDerotateXmlData);
}

// The first row of the document is the board's highest.
void MapData::ParseXmlMapLayer(const XmlDataItem& element) {
    auto id = Globals::GetEnumValue<Enums::MapTileLayerID>(element.Attribute("name"), "MapData");
    std::vector<XmlDataItem> cells = element.DataItems("data");
    // The cells come either as data elements directly under the layer, or as tile elements inside
    // a single data element.
    if (cells.size() == 1) cells = cells.front().DataItems("tile");
    // In a map 3 wide and 2 high, cells 0 to 2 land at (0,1) to (2,1) and cell 3 at (0,0).
    int x = 0, y = m_heightInCells - 1;
    for (const XmlDataItem& cell : cells) {
        // Cells beyond width times height are ignored.
        if (y < 0) return;
        // Number 0 means an empty cell. An unknown number is logged and leaves the cell empty, as
        // a filler tile does without a message.
        if (int gid = cell.AttributeInt32("gid")) {
            const TiledTile* tile = TilesetManager::Instance()->GetTile(gid);
            if (!tile)
                Log::Error(
                    "Trying to access tile ID [{0}] that doesn't exist. For map layer: {1} at cell[{2}, {3}] Is there "
                    "a multi-tile object that doesn't have its additional cells set to IsFiller? They need an IsFiller "
                    "property (mark 'x' in value).\nOr maybe you deleted a tile from a tileset that this map is still "
                    "trying to use.",
                    gid, ToText(id), x, y);
            else if (!tile->IsFiller)
                layers[int(id)].Set(x, y, tile);
        }
        if (++x == m_widthInCells) x = 0, --y;
    }
}

void MapData::AdditiveMergeFrom(const MapData& additive, const std::string& name) {
    if (additive.m_widthInCells != m_widthInCells || additive.m_heightInCells != m_heightInCells)
        DebugTool::Log(
            "Error loading additive map file {0}. Dimensions of + ({1}, {2}) do not match base map file dimensions of "
            "+ ({3}, {4})",
            name, additive.m_widthInCells, additive.m_heightInCells, m_widthInCells, m_heightInCells);
    for (int id = 0; id < int(std::size(layers)); ++id)
        for (int x = 0; x < m_widthInCells; ++x)
            for (int y = 0; y < m_heightInCells; ++y) {
                const TiledTile* tile = additive.layers[id].Get(x, y);
                if (!tile) continue;
                // A tile already in the base map stands; the additive one is reported and dropped.
                if (!layers[id].At(x, y))
                    layers[id].Set(x, y, tile);
                else
                    DebugTool::Log(
                        "Additive map {0} has a tile that conflicts with a tile in the destination on the {1} layer at "
                        "location ({2}, {3})",
                        name, ToText(Enums::MapTileLayerID(id)), x, y);
            }
}

void MapData::ParseMapDecorateXML(const LoadedXmlData& xmlData) {
    // The attribute is spelled "Postion" in the document too, so the reading must keep that
    // spelling. Order matters, since the level lays decorations in this order and stops at the
    // first missing prefab.
    for (const XmlDataItem& data : xmlData.Data().GetFirstElementWithName("Decorate").DataItems("data"))
        MapDerotateDataList.push_back({std::string(data.Attribute("PrefabName")), data.AttributeVector3("Postion"),
                                       data.AttributeVector3("Rotation"), data.AttributeVector3("Scale")});
}

// Joins the load sequence when the program's statics are set up, so nobody has to call
// LoadTileFile by hand.
static const bool loads = LoadSequence::Join("tile sets", [] { TilesetManager::Instance()->LoadTileFile(); });
