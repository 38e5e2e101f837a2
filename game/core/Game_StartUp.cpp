// From the loading scene to the first level: services, saves, downloads, and all data.
#include "engine/host/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "game/assets/ABMgr.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/GameLoader.h"
#include "game/core/Globals.h"
#include "game/core/InitPop.h"
#include "game/core/LoadSequence.h"
#include "game/core/framework/TvServices.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManagerSQLite.h"
#include "game/sdk/TvNotifications.h"
#include "game/text/ScriptLocalization.h"

// Brings the game from the loading scene to loaded data. StartUp opens the saves first, because
// the home level in them goes into the player description that decides what must be downloaded;
// the tables are loaded last, when the groups have been dealt with. OpenSaves, DownloadResources
// and LoadGameData each wait and retry by themselves, and an exception caught in StartUp begins
// the whole order again. The routines wait for callbacks by polling members once they have reset
// them: saves for opening, download for a transfer, tryAgain for the player's answer. As tryAgain
// is shared by the dialogs, only one of them may be awaited at a time.
Routine Game::StartUp() {
    while (true) {
        std::string problem;
        try {
            TvSyncManager::SetEnabled(true);
            TvServices::Init([] {});
            Notifications = std::make_shared<TvNotifications>();
            Notifications->ClearAllNotifications();
            Notifications->OnLaunch();

            ABMgr::Inst();  // asks what there is to download
            co_await OpenSaves();
            std::shared_ptr<SaveData_Level> home = TvSaveLoad::LoadLevelData(Globals::k_homeLevelID);
            // The list of downloads has come by now, unless the network is slow.
            for (float patience = 10; !ABMgr::Inst()->HasList() && patience > 0; patience -= Clock::UnscaledFrameTime())
                co_await NextFrame();
            // Made only after the wait above, and completed with the home level before
            // InitServerConfig sees it. Without a home save, or with a stored level below 1, the
            // level counts as 1.
            ABPlayer player = ABPlayer::Present();
            player.homeLevel = home ? std::max(home->m_CurLevel, 1) : 1;
            // A group that turns out to be damaged is fetched anew.
            for (int tries = 2; tries > 0; --tries) {
                // The result is the number of bytes still to fetch. At 0 the download and its
                // dialog are skipped, and the groups are opened at once.
                float bytes = ABMgr::Inst()->InitServerConfig(player);
                if (bytes > 0) co_await DownloadResources(bytes);
                // A false result leads to one more round, in which InitServerConfig counts the
                // bytes again. After the second failure the loop simply ends and the start goes on
                // to the game data.
                if (ABMgr::Inst()->OpenGroups()) break;
            }
            co_await LoadGameData();
            // Set only after LoadGameData has come to its end, so a start that fails earlier
            // leaves it as it was.
            m_gameDataLoaded = true;
            co_return;
        } catch (const std::exception& error) {
            // The text is carried out of the handler because C++ allows no co_await inside a catch
            // block; the dialog is awaited after it.
            problem = error.what();
        }
        Log::Error("the start has failed: {}", problem);
        co_await AskToTryAgain("Dialogs/Load_Failed", problem);
    }
}

// Shows what is wrong until the player wants to try again.
Routine Game::AskToTryAgain(std::string tip, std::string code) {
    // Must be cleared before the dialog is shown. A true left over from an earlier dialog would
    // end the wait at once, without an answer.
    tryAgain = false;
    InitPop::ShowFailure(tip, code, [this] { tryAgain = true; });
    co_await Until([this] { return tryAgain; });
}

// ---- the saved state ----

// What the game can't do without and couldn't read; all of it when nothing could be read.
static std::string DamagedParts() {
    // Pairs of a save file and the term for its name in the player's language. A further file that
    // the game can't do without needs only a row here.
    constexpr std::pair<const char*, const char*> parts[]{{TvSaveLoad::PLAYER, "OldSaves/Player"},
                                                          {Globals::k_homeLevelID, "OldSaves/Home"},
                                                          {TvSaveLoad::MONSTERS, "OldSaves/Dragons"}};
    std::vector<std::string> all, damaged;
    for (auto [file, term] : parts) {
        all.push_back(ScriptLocalization::Get(term));
        if (TvSaveLoad::IsDamaged(file)) damaged.push_back(all.back());
    }
    // If only the monsters' file is damaged, the text holds that one name. If no single file is
    // marked, because the store as a whole failed, it holds all three, separated by commas.
    return Text::Join(damaged.empty() ? all : damaged, ", ");
}

// There is no copy that is whole.
static void AskToGoWithout(const std::string& parts, const std::string& code, std::function<void()> goOn) {
    // Both buttons call goOn and so end the caller's wait; they differ only in GoesWithout. The
    // choice that gives up progress is on the cancel button, and trying again is on the okay
    // button.
    InitPop::Show({.tip = Text::Format(ScriptLocalization::Get("OldSaves/Damaged"), parts),
                   .extra = Text::Format(ScriptLocalization::Get("Dialogs/Code"), code),
                   .okay = ScriptLocalization::Get("Dialogs/Try_Again"),
                   .cancel = ScriptLocalization::Get("OldSaves/Go_On"),
                   .onOkay = goOn,
                   .onCancel =
                       [goOn] {
                           // Has to be set before goOn, since the next round of OpenSaves begins
                           // after that and must find it.
                           TvSyncManager::GoesWithout = true;
                           goOn();
                       },
                   .backCancels = false});
}

// Never begins a new game over saves that can't be read, unless the player wants it: his progress would be lost.
Routine Game::OpenSaves() {
    while (true) {
        // Remembered before the attempt. If opening fails although the copy was already asked for,
        // the copy isn't offered a second time, which would lead round in circles.
        const bool tookCopy = TvSyncManager::TakesCopy;
        // Reset before anything can call back. The wait below ends as soon as the value is another
        // one, so a late reset could wipe out a result and wait for ever.
        saves = Opening;
        std::string code;
        try {
            TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), Object());
            // The handlers are added anew in each round, because a failed round destroys the
            // instance that they were added to.
            TvSyncManager::Instance()->OnSyncErrorEvent.Add(this, &Game::OnSyncError);
            TvSyncManager::Instance()->OnUnwritableEvent.Add(this, &Game::AskForRoom);
            auto loaded = [this](bool well) { saves = well ? Open : Unreadable; };
            // Two steps in a chain: old save files are moved into the manager first, and the state
            // is loaded only if that went well. Either failure ends in Unreadable, so the wait
            // below sees one result for both.
            TvSaveLoad::MigrateAllSaveFilesToSyncManager([loaded](bool well) {
                if (well)
                    TvSyncManager::Instance()->LoadGameState(loaded);
                else
                    loaded(false);
            });
        } catch (const std::exception& error) {
            saves = Unreadable;
            code = error.what();
        }
        co_await Until([this] { return saves != Opening; });
        // The player's consent counts for one attempt. It is cleared only after the wait, as
        // loading may still be running until then, and it is cleared after a success too.
        TvSyncManager::GoesWithout = false;
        if (saves == Open) co_return;

        // The text of an exception takes precedence. Otherwise the manager's own error is read
        // here, before DestroyInstance takes it away; the manager can be none when creating it has
        // failed.
        if (TvSyncManager* manager = TvSyncManager::Instance(); manager && code.empty())
            code = fmt::format("{} {}", manager->ErrorCode(), manager->ErrorMessage());
        Log::Error("关卡加载进度出错啦！！！！！！！！！！！ {}", code);
        // Asked while the manager still exists; the result is kept for the dialog further down.
        const std::string damaged = DamagedParts();
        TvSyncManager::DestroyInstance();
        enum Copy { Awaited, Unknown, Missing, There };
        // Shared with the callback, which may answer in a later frame. A copy is sought only when
        // the store itself is damaged; for other errors the state is Unknown from the beginning
        // and the wait below ends at once.
        auto copy = std::make_shared<Copy>(TvSyncManager::IsStoreDamaged ? Awaited : Unknown);
        if (*copy == Awaited)
            SaveOwner::Current()->FetchCopy([copy](const StoredFiles* files) {
                *copy = !files ? Unknown : files->contains(TvSaveLoad::PLAYER) ? There : Missing;
            });
        auto isKnown = [copy] { return *copy != Awaited; };
        co_await Until(isKnown);
        // Three ways on. A copy with the player's file that hasn't been tried yet is offered. If
        // it was tried, or lacks that file, the player may go on without the damaged parts. If
        // nothing is known about a copy, because none was sought or the fetch gave no files, he
        // can only try again, so that a mere network failure never offers to give up progress.
        if (*copy == There && !tookCopy)
            co_await AskForCopy(code);
        else if (*copy != Unknown) {
            tryAgain = false;
            AskToGoWithout(damaged, code, [this] { tryAgain = true; });
            co_await Until([this] { return tryAgain; });
        } else
            co_await AskToTryAgain(
                code.starts_with("SAVE_FAILED") ? "Dialogs/Save_Unwritable" : "Dialogs/Save_Unreadable", code);
    }
}

// What is damaged here may be whole in the copy.
Routine Game::AskForCopy(std::string code) {
    // Both answers lead to another round of OpenSaves. Only the okay button sets TakesCopy; the
    // other one tries the same store again.
    tryAgain = false;
    std::string time = Date::FromUnixSeconds(SaveOwner::Current()->CopyTime()).ToLocal().ToText();
    InitPop::Show({.tip = ScriptLocalization::Get("Dialogs/Save_Unreadable") + "\n" +
                          Text::Format(ScriptLocalization::Get("Dialogs/Save_Copy"), time),
                   .extra = Text::Format(ScriptLocalization::Get("Dialogs/Code"), code),
                   .okay = ScriptLocalization::Get("Dialogs/Use_Copy"),
                   .cancel = ScriptLocalization::Get("Dialogs/Try_Again"),
                   .onOkay = [this] { TvSyncManager::TakesCopy = tryAgain = true; },
                   .onCancel = [this] { tryAgain = true; },
                   .backCancels = false});
    co_await Until([this] { return tryAgain; });
}

// Saving has stopped for good. Going on would lose all that follows.
void Game::OnSyncError(std::string code, std::string message) {
    // Called through OnSyncErrorEvent, which OpenSaves connects. The running scene change is
    // stopped before the error scene is loaded, so that it can't go on to load a scene of its own,
    // and syncError is filled before that scene can ask for it.
    Log::Error("saving has failed: {} {}", code, message);
    GameState = Enums::GameStateID::Error;
    currentLevel.reset();
    sceneChange.Stop();
    IsChangingScenes = true;  // all goes with its scene, and nothing was lost
    syncError = fmt::format("{} {}", code, message);
    Scene::Load("Scene__Error");
}

// ---- downloads ----

namespace {

// Shows how all tries of a download come along, and tells the player once when it stands still.
class DownloadProgress {
public:
    // Takes the size in bytes and keeps it in megabytes: 5242880 becomes 5. The loading screen
    // must exist at this point, while Show also copes with its absence.
    explicit DownloadProgress(float bytes) : wanted(bytes / megabyte) { Screen()->UpdateServerLoadPro(0, wanted); }

    void Show(float done, float all) {
        GameLoader* screen = Screen();
        if (!screen) return;
        float megabytes = done / megabyte;
        // The total is 0 until the first report of a download has come; the test avoids a division
        // by zero.
        screen->SetLoadProgressTo(all > 0 ? done / all : 0);
        screen->UpdateServerLoadPro(megabytes, wanted);
        // The bar moves with every call, but speed and standstill are judged about once a second.
        // Frame times are added up until they reach 1, so what is gained between two judgements
        // serves as megabytes per second.
        if ((second += Clock::FrameTime()) < 1) return;
        second = 0;
        float gained = megabytes - std::exchange(lastMegabytes, megabytes);
        screen->UpdateServerLoadSpeed(gained);
        constexpr int patience = 10;  // seconds without progress
        // The order of the tests matters: a second counts as stalled only when something has
        // arrived before and nothing was gained now. The count isn't reset by progress, so
        // separate standstills add up. Comparing with exactly 10 shows the hint once, as the count
        // only grows.
        if (megabytes <= 0 || gained > 0 || ++stalled != patience) return;
        DebugTool::Log("超过需求加载时长，弹出提示网络链接较差界面");
        InitPop::ShowWeakline();
    }

private:
    static constexpr float megabyte = 1048576;
    static GameLoader* Screen() { return GameLoader::Instance(); }
    const float wanted;
    float second = 0, lastMegabytes = 0;
    int stalled = 0;
};

}  // namespace

Routine Game::DownloadResources(float bytes) {
    GameLoader::Instance()->ShowServerLoadPro(true);
    // Lives outside the loop of tries, so its count of stalled seconds goes on through all of
    // them.
    DownloadProgress progress(bytes);
    tryAgain = false;
    InitPop::ShowResDownload(bytes, [this] { tryAgain = true; });
    co_await Until([this] { return tryAgain; });

    // Parts that failed are tried again by themselves a few times, with longer and longer pauses.
    constexpr int firstPause = 2, longestPause = 16;
    // The pauses are 2, 4, 8 and 16 seconds. After the fifth failure the pause stands at 32, which
    // is above the longest, and the player is asked.
    for (int pause = firstPause;; pause *= 2) {
        // Clears the numbers and the state of the try before; otherwise its Failed would end the
        // loop below before the new download has begun.
        download = {};
        ABMgr::Inst()->DownLoadAllNeedResources(
            {this, [this](float done, float all) { download.done = done, download.all = all; }},
            {this, [this](bool well) { download.state = well ? Download::Done : Download::Failed; }});
        while (download.state == Download::Running) {
            progress.Show(download.done, download.all);
            co_await NextFrame();
        }
        if (download.state == Download::Done) break;
        if (pause <= longestPause) {
            co_await WaitSeconds(pause);
            continue;
        }
        // Groups that aren't here are left out, until the next start.
        bool playsWithout = false;
        tryAgain = false;
        InitPop::Show({.tip = ScriptLocalization::Get("Dialogs/Download_Failed"),
                       .okay = ScriptLocalization::Get("Dialogs/Try_Again"),
                       .cancel = ScriptLocalization::Get("Dialogs/Play_Without"),
                       .onOkay = [this] { tryAgain = true; },
                       .onCancel = [&] { playsWithout = tryAgain = true; },
                       .backCancels = false});
        co_await Until([this] { return tryAgain; });
        if (playsWithout) break;
        // The loop's own step makes 2 of this 1, so the next series has the same pauses as the
        // first.
        pause = firstPause / 2;  // doubled right away
    }
    GameLoader::Instance()->ShowServerLoadPro(false);
}

// ---- all data ----

Routine Game::LoadGameData() {
    LoadSequence sequence(LoadSequence::Steps());
    while (true) {
        LoadSequence::State state = sequence.RunFrame();
        // Done before the state is looked at, so that the bar also shows the progress of the last
        // step. The data loads without a screen as well.
        if (GameLoader* screen = GameLoader::Instance()) screen->SetLoadProgressTo(sequence.Progress());
        if (state == LoadSequence::Done) break;
        // After the player's answer the same sequence is run on, not a new one from the first
        // step.
        if (state == LoadSequence::Failed)
            co_await AskToTryAgain("Dialogs/Load_Failed", sequence.Failure());
        else
            co_await NextFrame();
    }
    // Reached only when the sequence is Done; a failed step keeps the routine in the loop above.
    ABMgr::Inst()->LoadStaticRes();
}

// ---- what follows from the player record ----

void Game::InitManagersFromPlayer(const SaveData_PlayerData*) { TravelManager::Reset(); }
