// The core without any feature: the home island is entered, played for a while, saved and entered again. Whatever the
// core needs of a feature fails here, most of it already when this program is linked.
#include <cstdio>

#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/io/MainThread.h"
#include "engine/scene/Scene.h"
#include "game/core/Game.h"
#include "game/core/Spectator.h"
#include "game/core/StartGame.h"
#include "game/save/storage/SaveOwner.h"

namespace {

// In the account's place.
class Nobody : public SaveOwner {
    const std::string& SaveId() const override { return id; }
    int64_t CopyTime() const override { return 0; }
    bool IsCopied(std::string_view) const override { return false; }
    void FetchCopy(std::function<void(const StoredFiles*)> callback) override { callback(nullptr); }
    void BeganAnew() override {}
    const std::string id = "nobody";
};

void Play(int seconds) {
    for (int i = 0; i < 60 * seconds; ++i) {
        Worker::EndAll();
        Clock::Drive(1.0 / 60);
        Frame::Run(1.0f / 60);
    }
}

}  // namespace

int main() {
    Files::Path folder = std::filesystem::temp_directory_path() / fmt::format("alone_{}", getpid());
    Files::SetDataFolder(folder);
    Nobody owner;
    StartGame();
    Scene::Load("Scene__GameLoader");
    Play(20);
    size_t things = Spectator::Things().size();
    if (things) Game::Instance()->LoadLevel(Spectator::Level());
    Play(10);
    size_t again = Spectator::Things().size();
    std::printf("%zu things without a feature, %zu after a save, %d errors\n", things, again, Log::CaughtCount());
    bool isWell = things && again == things && !Log::CaughtCount();
    Scene::Reset();
    std::filesystem::remove_all(folder);
    return isWell ? 0 : 1;
}
