// Behind which names the publisher's SDK has its classes on this platform; made when first asked for.
#pragma once

#include "game/sdk/results/BaseResult.h"

enum class UPlatType { GP, IOS, CN };

class KetraControl {
public:
    static inline const UPlatType mPlat = UPlatType::GP;

    static SdkClass& getUserImpl();
    static SdkClass& getPayImpl();
    static SdkClass& getLogImpl();
    static SdkClass& getAnalyImpl();
};
