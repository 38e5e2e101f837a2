// Starts the framework and gives its services.
#pragma once

#include <functional>
#include <string>

struct ServiceEntry;
class IPersistencyService;
class ITimerService;

class TvServices {
public:
    // Starts settings, services and frame counter, then calls back, all before it returns.
    static void Init(std::function<void()> callback);
    static bool isReady();

    // None before the start.
    static IPersistencyService* GetDB();
    static ITimerService* GetTimerService();

    // A feature's own service; it is made and started with the others.
    static bool Join(ServiceEntry (*make)());
    // For tests: as before the start.
    static void Reset();
};

class AppSettings {
public:
    static constexpr const char* version = "28";
    static constexpr int buildNumber = 9;
    static constexpr const char* bundleIdentifier = "com.sabr.plotvane";
    static constexpr const char* CurrentLocale = "en_US";
};
