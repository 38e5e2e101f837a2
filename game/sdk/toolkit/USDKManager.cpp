/*
 * Finds the channel for the build's symbol and passes the wish to leave the game to the SDK. Table
 * lookups serve both directions, from symbol to channel and back, so a new channel needs its row
 * here as well as its enum value.
 */
#include "game/sdk/toolkit/USDKManager.h"

#include "engine/text/Text.h"
#include "game/sdk/ketra/KetraSDK.h"

static constexpr struct {
    UGameChannel channel;
    const char* symbol;
} channels[]{{UGameChannel::Qihoo, "Qihoo"}, {UGameChannel::Baidu, "Baidu"}, {UGameChannel::PPS, "PPS"},
             {UGameChannel::AnZhi, "AnZhi"}, {UGameChannel::Momo, "Momo"},   {UGameChannel::LeTV, "LeTV"}};

void USDKManager::Initialize(std::string_view scriptDefineSymbol) {
    // Reset first, so that an unknown symbol does not leave the channel of an earlier call
    // standing.
    curChannel = UGameChannel::None;
    for (const auto& [channel, symbol] : channels)
        if (Text::ToLower(symbol) == Text::ToLower(scriptDefineSymbol)) curChannel = channel;
}
std::string USDKManager::GetChannelSymbol(UGameChannel channel) {
    for (const auto& each : channels)
        if (each.channel == channel) return each.symbol;
    return "";
}

void USDKManager::ExitGame() { KetraSDK::ExitGame(); }
void USDKManager::ExitGameWithCallback(Callback<> ended) {
    // Stored before the exit is asked for, as the SDK may answer at once through OnExitGame. A
    // later call replaces the listener.
    exitListener = std::move(ended);
    ExitGame();
}
