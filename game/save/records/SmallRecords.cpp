/*
 * Binds the members of each small record to the keys they are stored under. Both directions go by
 * these keys, so a member may be renamed freely, but under a changed key its value in existing
 * saves isn't found.
 */
#include "game/save/records/SmallRecords.h"

#include "game/save/records/SaveFields.h"

SAVE_FIELDS(SaveData_RangeF, Key(0, &R::m_min), Key(1, &R::m_max))
SAVE_FIELDS(SaveData_Timer, Key(0, &R::m_timeLeft), Key(1, &R::m_originalTime), Key(2, &R::m_timeRange))
SAVE_FIELDS(SaveData_TimeStamp, Key(0, &R::m_timestamp))
SAVE_FIELDS(SaveData_PermaCostIncs, Key(0, &R::PermaIncrements))
SAVE_FIELDS(SaveData_PurpleStarManager, Key(0, &R::m_purpleStarAppt), Key(1, &R::m_purpleStarsLeft))
SAVE_FIELDS(SaveData_Wallet, Key("emblems", &R::m_emblems), Key("premium", &R::m_premium), Key("stone", &R::m_stone),
            Key("energy", &R::m_energy), Key("cap_emblems", &R::m_cap_emblems), Key("cap_premium", &R::m_cap_premium),
            Key("cap_stone", &R::m_cap_stone), Key("cap_energy", &R::m_cap_energy))
