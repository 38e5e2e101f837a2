// The energy shops of earlier activity islands. They keep what they sold under keys of their own, outside the saves,
// and begin anew each day.
#pragma once

#include <string>

#include "features/shops/energy/EnergyShopMgr.h"

class KeyedEnergyShop : public EnergyShopMgr {
public:
    // Of CurrentActivityLand or LastActivityLand.
    explicit KeyedEnergyShop(LandType land);

private:
    void Changed() override;
    std::string Key(const char* key, int number = 0) const;
    SaveData_ShopEnergy record;
};
