// The one entry to the publisher's SDK. Features reach it through USDKUtils, QCommonAPI and their like.
#pragma once

#include <map>

#include "game/sdk/ads/Push.h"
#include "game/sdk/ketra/GameShowData.h"
#include "game/sdk/ketra/Logs.h"
#include "game/sdk/ketra/Receivers.h"
#include "game/sdk/ketra/User.h"
#include "game/sdk/pay/Payment.h"

class KetraSDK : public User, public Analystics, public LogSender, public Promotion, public Payment, public Push {
public:
    // Starts the SDK, once; `callback` is how it reaches the game.
    static void Init(std::unique_ptr<SDKCallback> callback);
    static Ref<SDKCallbackInf> Receiver() { return receiver; }  // none before the start
    static bool isFirstOpenDay();
    static UPlatType SDKPlat() { return KetraControl::mPlat; }

    // What the store tells of a charge, or else what our own list does. None when that has no such charge.
    static std::optional<SkuDetails> getChargeDetailImmediate(int cId, bool returnDefAfterAPIFail = true);
    static std::optional<GP_ChargeItem> getChargeInfo(int chargeId) { return U3DPayConfig::GetPayItem(chargeId); }
    static int GetChargeIndexByProductId(std::string_view productId) {
        return U3DPayConfig::GetChargeIndexByProductId(productId);
    }
    using Payment::GetChargesDetail;
    static void GetChargesDetail(Callback<const std::map<int, SkuDetails>&> callback) {
        GetChargesDetail(U3DPayConfig::getAllChargeIds(), std::move(callback));
    }

    // What the publisher set for this player, else what it set for all, else the default.
    static bool GetServerParamB(std::string_view key, bool missing);
    static int GetServerParamI(std::string_view key, int missing);
    static float GetServerParamF(std::string_view key, float missing);
    static std::string GetServerParamS(std::string_view key, std::string_view missing);
    // The message that brings them at the start.
    static void TakePackageList(const std::string& data);
    static inline Event<const std::string&> OnGotPackageListDataEvent;

    // Orders that were paid and didn't arrive.
    static inline KeptEvent OnKetraMissOrderEvent, OnIOSMissOrderEvent;
    static inline KeptEvent OnRefuseStoragePermissionEvent;
    // Shows the tips when the player refuses the storage in which this resource lies.
    static void checkObbStoragePermission(const std::string& testRes, const std::string& tips);

private:
    static inline Ref<SDKCallbackInf> receiver;
    static inline std::map<std::string, std::string, std::less<>> serverDynamicData;
};
