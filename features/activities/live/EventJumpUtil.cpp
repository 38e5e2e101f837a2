/*
 * Link data that isn't empty only raises a flag; the turn each second opens the travel panel once
 * a level or home is there, and wasShown prevents a second time.
 */
#include "features/activities/live/EventJumpUtil.h"

#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/ui/panels/UIUtil.h"

void EventJumpUtil::OnShowDeepLinkUI(const std::string& data) { needShowTravelUI |= !data.empty(); }

void EventJumpUtil::EachSecond() {
    if (!needShowTravelUI || wasShown || !Game::InLevelOrHome()) return;
    wasShown = true;
    UIUtil::OpenView(UIUtil::GetNormalUIPanel("TravelUIPanel"));
}
static const bool joined =
    Moments::EachSecond.Join(SecondTurn::Events, "links from outside", EventJumpUtil::EachSecond);
