/*
 * The creating functions all end in None and return null, whatever text, colour or place they are
 * given. A caller must therefore test the pointer before it chains anything. The modifiers return
 * the object they were called on, so that calls can be strung together on an existing text.
 */
#include "game/ui/FloatingText.h"

DESCRIBE(FloatingText)
DESCRIBE(FloatingTextManager, ChainTextPrefabs, PointsAmountPrefabs)

static FloatingText* None() {
    // Shared by all the creating functions, so the report and the null result stay the same for
    // each.
    UNBUILT("texts over the board");
    return nullptr;
}

FloatingText* FloatingText::CreateInfoText(std::string, InfoTextColorID, DrawnObject&, bool) { return None(); }
FloatingText* FloatingText::CreateInfoText(const std::string&, InfoTextColorID, DrawnObject&, bool, const InfoMotion&) {
    return None();
}
FloatingText* FloatingText::CreateInfoText(const std::string&, InfoTextColorID, Vec3, bool) { return None(); }
FloatingText* FloatingText::CreateOverheadSpeech(const std::string&, const SceneObject&, Vec3, SceneObject&, bool) {
    return None();
}
FloatingText* FloatingText::CreateChainText(const std::string&, int, Vec3, bool) { return None(); }
FloatingText* FloatingText::CreateCelebrationText(Vec3, bool) { return None(); }
// The object is passed by pointer, unlike the references above, and is not dereferenced here, so
// null is accepted.
FloatingText* FloatingText::CreateDragonPowerUp(DrawnObject*, bool) { return None(); }
FloatingText* FloatingText::CreateDragonPowerUp(DrawnObject*, int, bool) { return None(); }
FloatingText* FloatingText::CreateDragonPowerUpAtLocation(Vec3, int, bool) { return None(); }
FloatingText* FloatingText::CreateEventCurrencyAtLocation(Vec3, int, bool) { return None(); }
FloatingText* FloatingText::CreateCurrencyFloatingText(const std::string&, CurrencyID, Vec3, int, bool) {
    return None();
}
FloatingText* FloatingText::CreateBonusPointsText(const std::string&, int, const SceneObject&, Vec3, int, bool) {
    return None();
}
FloatingText* FloatingText::CreateDeathHealedPointsText(int, const SceneObject&, Vec3, bool) { return None(); }
// This and the next three modifiers leave the text unchanged; their arguments are unused.
FloatingText& FloatingText::FlyToPosition(Vec2, float) { return *this; }
FloatingText& FloatingText::OverUI(const Widget&) { return *this; }
FloatingText& FloatingText::Reparent(SceneObject&) { return *this; }
// The callback is neither stored nor called, so no further step may depend on it.
FloatingText& FloatingText::AddCompleteCallback(Callback<>) { return *this; }
// Gives null for every currency, so the result needs a check before use.
const SceneObject* FloatingTextManager::GetCurrencyFloatingText(CurrencyID) const { return nullptr; }
