/*
 * Keeps the popups that a tap can open in a map ordered by PopupTurn; TakeTapOn and TryOpenFor
 * both search it through FindFor, so for the same state they settle on the same popup.
 */
#include "game/objects/touch/TapPopups.h"

#include <map>

#include "engine/host/Log.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

struct Popup {
    bool (*takes)(DrawnObject& object);
    void (*open)(DrawnObject& object);
};
// Features join before the game starts.
static std::map<PopupTurn, Popup>& Popups() {
    // Made on the first call, so a Join from another source's static initializer finds the map
    // ready in whatever order the sources are initialized.
    static std::map<PopupTurn, Popup> popups;
    return popups;
}

bool TapPopups::Join(PopupTurn turn, bool (*takes)(DrawnObject&), void (*open)(DrawnObject&)) {
    // emplace keeps what is there: a second Join for a turn changes nothing and returns false.
    return Popups().emplace(turn, Popup{takes, open}).second;
}

static const Popup* FindFor(DrawnObject& object) {
    // std::map runs in ascending turn, so Gifts (4) is asked before Confirmation (7), whichever
    // joined first.
    for (const auto& [turn, popup] : Popups())
        if (popup.takes(object)) return &popup;
    return nullptr;
}

bool TapPopups::TakeTapOn(DrawnObject& object) { return FindFor(object); }
bool TapPopups::TryOpenFor(DrawnObject& object) {
    const Popup* popup = FindFor(object);
    if (popup) popup->open(object);
    return popup;
}

static const bool confirms = TapPopups::Join(
    PopupTurn::Confirmation,
    [](DrawnObject& object) { return object.Definition->ConfirmOnTap && Game::TapConfirmSettingOn; },
    [](DrawnObject& object) { object.ShowConfirmationPopup(); });
