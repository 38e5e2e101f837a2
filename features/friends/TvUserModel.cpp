#include "features/friends/TvUserModel.h"

#include <fmt/format.h>

#include "game/core/KessaryAppConfig.h"

std::string TvUserModel::ToString() const { return fmt::format("Id:{}, Tag:{}, Name:{}", Id, Tag, Name); }

bool TvUserModel::Friend::ShouldAppear(bool editMode) const {
    if (Disabled) return false;
    if (!editMode) return !IsHidden && !IsBlocked;
    // Who can be reported is edited only to let him in again.
    if (KessaryAppConfig::FRIEND_REPORTING_ENABLED && !IsBlocked) return false;
    return ProfileType != 1;
}
