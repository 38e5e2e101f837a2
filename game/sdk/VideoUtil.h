// Short films that the player may watch for a reward, one at a time.
//
//     VideoUtil::PlayVideo(VideoType::NORMAL_ENERGY, {this, [this](bool watched) { … }});
#pragma once

#include "engine/scene/Enumeration.h"
#include "engine/scene/Event.h"
#include "game/core/Singletons.h"
#include "game/sdk/ads/AdType.h"

// What for. The publisher knows them by these numbers.
ENUMERATION(VideoType, FLOATING_REWARD = -5, BUILD_SPPED_UP = -4, NORMAL_DRAGON_BUILD = -3, NORMAL_DRAGON_SLEEP = -2,
            NORMAL_ENERGY = -1)

class VideoUtil : public Component, public SingleMono<VideoUtil> {
    DESCRIBED(VideoUtil, Component)
public:
    // As it was soon after the start: where no film was there then, none is offered.
    static bool isVideoReady() { return Instance()->isReady; }
    void CheckVideoReady();

    // Tells whether it was watched to its end. If not, the player has been told, too.
    static void PlayVideo(VideoType type, Callback<bool> watched);
    static bool IsPlaying() { return Exists() && !Instance()->haveSuccessCallBack; }

protected:
    void Created() override { Object().SurviveScenes(); }
    void Started() override;

private:
    void End(VideoType type, AdPlayResultCode code);

    bool isReady = false;
    bool haveSuccessCallBack = true;  // false until the answer comes
};
