/*
 * Shows ads_Cn in the Chinese package, ads_GP in any other.
 */
#include "game/sdk/AdsItem.h"

#include "game/core/VersionCtrl.h"

DESCRIBE(AdsItem, ads_GP, ads_Cn)

void AdsItem::Enabled() {
    ads_Cn->SetActive(VersionCtrl::isCnPack);
    ads_GP->SetActive(!VersionCtrl::isCnPack);
}
