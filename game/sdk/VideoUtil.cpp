/*
 * Plays one film at a time through KetraSDK and gives the caller a single yes or no. PlayVideo
 * takes the back key and silences the music; End undoes both once the result comes. The flag
 * haveSuccessCallBack is the lock between them.
 */
#include "game/sdk/VideoUtil.h"

#include "engine/scene/Routine.h"
#include "game/assets/MusicManager.h"
#include "game/sdk/ketra/KetraSDK.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/dialogs/TipsManager.h"

DESCRIBE(VideoUtil)

static Routine CheckSoon(Ref<VideoUtil> films) {
    co_await WaitSeconds(3.5);
    films->CheckVideoReady();
}
void VideoUtil::Started() { Run(CheckSoon(this)); }

void VideoUtil::CheckVideoReady() {
    KetraSDK::checkIsVideoReady([this](bool ready) { isReady = ready; });
}

static void TellFailure(bool wasShown) {
    TipsManager::ShowTipKey(wasShown ? "Dialogs/WatchVideoFailured" : "Film/None");
}

void VideoUtil::PlayVideo(VideoType type, Callback<bool> watched) {
    VideoUtil& films = *Instance();
    // While a film is on, a second request is refused at once: its caller gets false and the
    // running film isn't disturbed.
    if (!films.haveSuccessCallBack) {
        TellFailure(false);
        return watched(false);
    }
    films.haveSuccessCallBack = false;
    BackKey::Enter(films.Object());  // it is the film's now
    MusicManager::AudioPlayer().SetCurrentVolume(0, false);
    KetraSDK::ShowAdAndVideo(int(type),
                             [type, watched = std::move(watched)](bool, PushType, AdPlayResultCode code, int) {
                                 // End comes first, so the lock is free again when the caller is
                                 // told, and it may ask for another film from there.
                                 Instance()->End(type, code);
                                 watched(code == AdPlayResultCode::Success);
                             });
}

void VideoUtil::End(VideoType type, AdPlayResultCode code) {
    Log::Info("视频播放结果：{}|{}", ToText(type), ToText(code));
    haveSuccessCallBack = true;
    BackKey::Leave(Object());
    MusicManager::AudioPlayer().ResetVolume();
    if (code != AdPlayResultCode::Success) TellFailure(code == AdPlayResultCode::Skipped);
}
