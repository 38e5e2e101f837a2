/*
 * Takes requests to put a picture on a sprite and leaves the sprite as it was. The four setters
 * that choose a picture report through UNBUILT with the same words; greying does nothing.
 */
#include "game/ui/UiAtlasUtils.h"

#include "engine/host/Log.h"

void UiAtlasUtils::SetSprite(Sprite&, const std::string&, const std::string&) {
    UNBUILT("pictures by what they stand for");
}
void UiAtlasUtils::SetSpriteByAtlas(Sprite&, const std::string&) { UNBUILT("pictures by what they stand for"); }
void UiAtlasUtils::SetCreateItemSprite(Sprite&, const MatchObjectDefinition*) {
    UNBUILT("pictures by what they stand for");
}
void UiAtlasUtils::SetCurrenySprite(Sprite&, CurrencyID, bool) { UNBUILT("pictures by what they stand for"); }
void UiAtlasUtils::SetSpriteGrey(Sprite&) {}
