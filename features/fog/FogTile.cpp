/*
 * Picks the fog picture for a square from its coordinates, then shows what the map has below, or
 * blinks, as it is told.
 */
#include "features/fog/FogTile.h"

#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"

DESCRIBE(FogTile, pictures, fogPic, fog_Fade)

void FogTile::Started() {
    const Cell* cell = Get<Cell>();
    // The place decides: x 2 and y 1 give 17 % 5 = 2, the third of three pictures.
    if (!pictures.empty())
        Get<SpriteRenderer>()->picture =
            pictures[size_t(cell->m_xIndex * 7 + cell->m_yIndex * 3) % 5 % pictures.size()];
}

void FogTile::ShowWhatLiesBelow(bool show) {
    if (!fogPic) return;
    const Cell* cell = Get<Cell>();
    const TiledTile* below = Board::Instance()->m_mapData->Entities().Get(cell->m_xIndex, cell->m_yIndex);
    // Null when nothing is below, which hides fogPic as well.
    const SpriteRenderer* shown = show && below ? PrefabDB::GetSpriteRendererFromPrefab(below->PrefabName) : nullptr;
    if (shown) fogPic->picture = shown->picture;
    fogPic->Object().SetActive(shown);
}

void FogTile::Blink(bool on) {
    if (fog_Fade) fog_Fade->SetActive(on);
}
