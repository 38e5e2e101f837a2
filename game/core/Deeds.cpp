/*
 * Tests whether a deed meets a table row's two conditions: the name is matched against its kind
 * alone, the category against what led it, or the kind if nothing did.
 */
#include "game/core/Deeds.h"

#include "game/objects/definitions/MatchObjectDefinition.h"

bool Deeds::IsWith(const Deed& deed, const char* only, CategoryID category) {
    if (only && !(deed.kind && deed.kind->PrefabName == only)) return false;
    const MatchObjectDefinition* thing = deed.with ? deed.with : deed.kind;
    return category == CategoryID::ANY || (thing && thing->HasCategory(category));
}
