// Receives what the publisher tells of the units that it loads and shows.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/sdk/ads/AdType.h"

struct EventData {
    std::string channel, unit;  // the network, and its name for the unit
    AdType type{}, poolType{};
    int code = 0;
    std::string message;

    explicit EventData(const std::string& text);
};

// The publisher knows it by its object's name.
class LoadEvents : public Component {
    DESCRIBED(LoadEvents, Component)
public:
    static void Create();

    void onLoadSuccess(std::string text);
    void onLoadFail(std::string text);
    void onStartShow(std::string text);
    void onPlaySuccess(std::string text);
    void onPlayFail(std::string text);
    void onClose(std::string text);

protected:
    void Created() override { Object().SurviveScenes(); }
};

// The publisher may ask for a film of its own. There is none.
class ADChargeCallback : public Component {
    DESCRIBED(ADChargeCallback, Component)
public:
    static void newInstance();
    void showAd(std::string) {}

protected:
    void Created() override { Object().SurviveScenes(); }
};

// Tells the publisher's statistics of players who like films.
class VideoEvents {
public:
    static void sendEventLogs(AdType pool);
};
