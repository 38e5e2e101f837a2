// What the player wins or buys in a panel: his at once, then seen to fly to where it is counted. Board objects go into
// the panel's FlysCtrl, or without one into an orb on the island; a currency flies to the given bar, or else to the
// HUD's.
//
//     Gain({CurrencyID::Emblems, 50}, row["Take"]);
#pragma once

#include "game/economy/Reward.h"

class Component_CurrencyBar;
class SceneObject;

void Gain(const Reward& reward, SceneObject& from, Component_CurrencyBar* bar = nullptr);
