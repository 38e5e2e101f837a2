/*
 * Keeps the dragons that sleep or relax in a home and lets them out again. They come in through
 * EnterHome, which hides them, and leave through ExitHome, on which all the ways of waking and
 * ejecting end. Sleepers rest one after the other: currentSleeper is the one whose rest
 * sleepAppointmentFinishTime measures, and UpdateSleep moves on to the next when it is done. Time
 * that passed without frames is made up by CheckForAppointmentProgress. The progress bar follows
 * currentSleeper, so whatever changes the sleepers calls RefreshBar afterwards.
 */
#include "features/creatures/Component_MonsterHome.h"

#include "engine/host/Clock.h"
#include "engine/render/Particles.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "features/creatures/Component_DragonSleepControl.h"
#include "features/creatures/CreatureRecords.h"
#include "features/creatures/Monster.h"
#include "features/creatures/MonsterDefinition.h"
#include "features/creatures/Shouts.h"
#include "features/gifts/WindLoot.h"
#include "features/guides/TomeTip.h"
#include "features/shops/bundles/TvAlarmClockManager.h"
#include "game/assets/MusicManager.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/economy/Currencies.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/sdk/Track.h"
#include "game/sdk/TvPlayer.h"
#include "game/sdk/VideoUtil.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/motion/ObjectAnim.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(Component_MonsterHome, m_doorLocator, m_zzzParticles, m_chimneySmoke)
SAVE_FIELDS(Component_MonsterHome, Key(17, &R::GetSaveDataObject, &R::InitFromSaveData))

static constexpr int k_mostBonus = 15;

static const bool joined[]{
    Moments::Held.Join("dragon homes",
                       [](DrawnObject& object) {
                           if (auto* home = object.Get<Component_MonsterHome>()) home->MakeFocusedHome();
                       }),
    // Templates bring it.
    ObjectParts::Keep<Component_MonsterHome>([](const MatchObjectDefinition&) { return false; }),
    CustomCalls::AddTap("CustomCall_MonsterHomeTapped",
                        [](Component_OnTapBehavior& tap) {
                            if (auto* home = tap.Owner().Get<Component_MonsterHome>()) home->Tapped();
                        }),
    CustomCalls::AddDestroyed("Destroyed_MonsterHome",
                              [](DrawnObject& object, DeathReasonID) {
                                  if (auto* home = object.Get<Component_MonsterHome>())
                                      home->EjectAllMonstersWithoutRest();
                                  else
                                      DebugTool::LogError(
                                          "Could not find Component_MonsterHome on what is supposed to be a Monster "
                                          "Home in the custom Destroyed_MonsterHome method. {}",
                                          object.Object().Name());
                              }),
    Questions::DragonsAsleep.Join("dragon homes",
                                  [] {
                                      float asleep = 0;
                                      // Homes rest side by side, so the longest counts and not the
                                      // sum: with 300 and 120 seconds left the answer is 300.
                                      for (const auto* home : Scene::FindAll<Component_MonsterHome>())
                                          asleep = std::max(asleep, home->GetSleepSecondsLeftForAllOccupants());
                                      return asleep;
                                  }),
};

// ---- its life ----

void Component_MonsterHome::Created() {
    m_drawnObject = Get<DrawnObject>();
    // Entered here and taken out in Destroyed, so that WithFreeBeds, which follows these plain
    // pointers, meets no home that is gone.
    homes.push_back(this);
}
void Component_MonsterHome::Destroyed() { std::erase(homes, this); }

void Component_MonsterHome::Started() {
    if (m_drawnObject->LoadedFromSave) CheckForAppointmentProgress();
    if (KessaryAppConfig::MANUAL_WAKE_SLEEP_ENABLED && !m_drawnObject->IsIcon)
        Component_DragonSleepControl::CreateFor(*this);
}

static void Show(const Ref<Particles>& effect, bool on) {
    // Called every frame, so it acts only on a change; a home may also lack the effect.
    if (!effect || effect->IsEmitting() == on) return;
    if (on)
        effect->Play();
    else
        effect->StopEmission();
}

void Component_MonsterHome::EachFrame() {
    constexpr float chanceToLeave = 0.05f;
    if (m_drawnObject->IsIcon || !Game::CurrentLevel() || Game::IsSimulationPaused()) return;
    // Dragons that are gone leave empty references behind. They must go before UpdateSleep and
    // EjectRelaxer take the front of a list and use it unasked.
    for (Dragons* list : {&sleepers, &relaxers}) std::erase_if(*list, [](auto& each) { return !each; });
    if (!sleepers.empty()) UpdateSleep();
    // The chance is drawn anew each frame: once the board has room for one more, a relaxer leaves
    // after about 20 frames on average.
    if (!relaxers.empty() && !Monster::WouldBoardBeTooFullOfActiveMonstersWithNMore(1) &&
        Globals::Chance(chanceToLeave))
        EjectRelaxer();
    Show(m_zzzParticles, !sleepers.empty());
    Show(m_chimneySmoke, !relaxers.empty());
    UpdateBar();
}

// ---- sleep ----

float Component_MonsterHome::SleepSeconds() const {
    // The definition gives minutes and the reduction is in percent: 10 minutes with a reduction of
    // 25 make 10 * 60 * 0.75 = 450 seconds. A reduction of 100 or more gives 0, which the callers
    // have to allow for before they divide by it.
    float share = 1 - float(TvAlarmClockManager::totalSleepReduction) / 100;
    return m_drawnObject->Definition->FloatRegister2 * 60 * std::max(share, 0.0f);
}
// Strength is the number of beds. Relaxers take none, so a home full of them still has room for
// sleepers.
bool Component_MonsterHome::HasSleepSpace() const { return int(sleepers.size()) < int(m_drawnObject->Strength()); }
bool Component_MonsterHome::HasFreeBed() const {
    return !m_drawnObject->IsIcon && m_drawnObject->AvailableForGeneralUse() && HasSleepSpace();
}
std::vector<DrawnObject*> Component_MonsterHome::WithFreeBeds() {
    std::vector<DrawnObject*> found;
    for (const Component_MonsterHome* each : homes)
        if (!each->m_drawnObject->IsDoomed() && each->HasFreeBed()) found.push_back(each->m_drawnObject);
    return found;
}

void Component_MonsterHome::UpdateSleep() {
    // Event_SpeedUpConfirmed only sets the flag; the waking happens here, in the home's own frame,
    // and nothing else of the sleep is worked on in that frame.
    if (std::exchange(m_spedUp, false)) {
        WakeAllForGems();
        return RefreshBar();
    }
    int longest = int(SleepSeconds());
    // The clock may have been set back.
    if (sleepAppointmentFinishTime && sleepAppointmentFinishTime->SecondsLeft() > longest)
        sleepAppointmentFinishTime->ResetTo(longest);
    // Nobody's rest is being timed, so the first in line begins a full one. This is also how the
    // next sleeper starts after the one before has left.
    if (!currentSleeper) {
        currentSleeper = sleepers.front();
        sleepAppointmentFinishTime = TimeStamp(longest);
        RefreshBar();
    } else if (sleepAppointmentFinishTime && -sleepAppointmentFinishTime->SecondsLeft() > longest) {
        // Overdue by more than a whole rest, so more than one dragon may be done. With less than
        // that, the branch below lets out just the current one.
        return CheckForAppointmentProgress();  // the machine has slept, too
    } else if (sleepAppointmentFinishTime && sleepAppointmentFinishTime->Done()) {
        // Emptying currentSleeper makes the next frame choose a new one and set a fresh
        // appointment; until then RefreshBar takes the bar away.
        Monster& rested = *std::exchange(currentSleeper, nullptr);
        std::erase(sleepers, Ref(rested));
        rested.RefreshWorkCapacity(NewPlayerBonus());
        ExitHome(rested, {.spreadOut = false, .setToWander = Monster::IsBoardTooFullOfActiveMonsters()});
        RefreshBar();
    }
    m_ellipsisTimer.Update(Clock::FrameTime());
    if (!m_ellipsisTimer.Done()) return;
    // Runs through 0, 1, 2 and 3, the number of dots that UpdateBar puts behind the header.
    m_ellispisCount = (m_ellispisCount + 1) % 4;
    m_ellipsisTimer.Reset();
}

// As if they had slept one after the other while the game was closed or the machine slept.
void Component_MonsterHome::CheckForAppointmentProgress() {
    if (!sleepAppointmentFinishTime) return;
    int cycle = int(SleepSeconds());
    int overdue = -sleepAppointmentFinishTime->SecondsLeft();
    if (overdue < 0) return;
    // With a rest of 600 seconds and an appointment 1300 overdue, 1300 / 600 + 1 = 3 have rested:
    // they were done 1300, 700 and 100 seconds ago. The fourth has used 100 of its own rest, so
    // the appointment is set to 600 - 100 = 500. A rest of 0 would divide by zero; there all
    // sleepers are done.
    int rested = cycle > 0 ? overdue / cycle + 1 : int(sleepers.size());
    if (cycle > 0) sleepAppointmentFinishTime->ResetTo(cycle - overdue % cycle);
    Wake_N_Sleepers(rested, 0);
}

std::vector<Monster*> Component_MonsterHome::Wake_N_Sleepers(int numToWake, int bonusEnergy) {
    std::vector<Monster*> woken;
    while (int(woken.size()) < numToWake && !sleepers.empty()) {
        Monster* dragon = sleepers.front();
        sleepers.erase(sleepers.begin());
        // An empty reference is dropped without counting, so numToWake means dragons that really
        // come out.
        if (!dragon) continue;
        dragon->RefreshWorkCapacity(bonusEnergy);
        ExitHome(*dragon);
        woken.push_back(dragon);
    }
    // The next in line takes over the appointment as it stands and gets no full rest of its own.
    // CheckForAppointmentProgress relies on this and sets the remaining time before it calls here.
    if (!woken.empty()) currentSleeper = sleepers.empty() ? nullptr : sleepers.front();
    RefreshBar();
    return woken;
}
int Component_MonsterHome::WakeAllSleepers() { return int(Wake_N_Sleepers(int(sleepers.size()), 0).size()); }

void Component_MonsterHome::ForceWakeAllDragons() {
    Wake_N_Sleepers(int(sleepers.size()), NewPlayerBonus());
    // Relaxers come out too, with their capacity refreshed but without the bonus. The list is
    // emptied before the loop, so nothing ExitHome sets off can change what is being walked
    // through.
    for (const Ref<Monster>& each : std::exchange(relaxers, {})) {
        if (!each) continue;
        each->RefreshWorkCapacity(0);
        ExitHome(*each);
    }
}

// While the player's dragons are still weak they wake with more.
int Component_MonsterHome::NewPlayerBonus() {
    int power = DrawnObject::TotalDragonPower;
    if (Monster::NumMonsters() == 0 || power > 9) return 0;
    // Less power and fewer dragons give more: power 4 with 4 dragons makes 0.6 * 35 / 4 = 5.25,
    // cut to 5, plus 1 is 6. Power 1 with a single dragon would make 32 and is held at
    // k_mostBonus.
    return std::min(k_mostBonus, int(float(10 - power) / 10 * 35 / float(Monster::NumMonsters())) + 1);
}

// ---- in and out ----

void Component_MonsterHome::EnterHome(Monster& dragon, HomeEnterReasonID reason, bool loadedFromSave) {
    (reason == HomeEnterReasonID::Sleep ? sleepers : relaxers).push_back(dragon);
    if (reason == HomeEnterReasonID::Relax) TomeTip::ShowGameTip("Tip_DragonsChill");
    // The first sleeper to come back from a save goes on with the saved appointment. Were
    // currentSleeper left empty, UpdateSleep would start a full rest and the time already slept
    // would be lost.
    bool goesOn = reason == HomeEnterReasonID::Sleep && loadedFromSave && sleepers.size() == 1;
    if (goesOn && sleepAppointmentFinishTime) {
        currentSleeper = dragon;
        RefreshBar();
    }
    dragon.HomeCurrentlyInside = this;
    dragon.SetActiveState(false);
    // What follows is for dragons that go in during play; a level that is still loading must not
    // announce that all are asleep.
    if (loadedFromSave || !Game::CurrentLevel() || !Game::CurrentLevel()->LoadComplete()) return;
    Tween::StopTweensOn(dragon);
    if (Monster::ActiveMonsters.empty()) AllAsleep();
}

void Component_MonsterHome::LayDown(Monster& dragon) {
    // Turns a relaxer into a sleeper without it leaving the house. It joins the end of the line,
    // and a dragon that isn't relaxing here is left alone.
    if (std::erase(relaxers, Ref(dragon))) sleepers.push_back(dragon);
}

void Component_MonsterHome::AllAsleep() {
    constexpr float fade = 5;
    // Without the manual buttons, two or more sleepers bring up the general tip; if that reports
    // it wasn't shown, more than four get the other one. A single sleeper gets no tip at all.
    if (KessaryAppConfig::MANUAL_WAKE_SLEEP_ENABLED) {
        if (sleepers.size() > 4) TomeTip::ShowGameTip("Tip_WakeTest_AllAsleep");
    } else if ((sleepers.size() <= 1 || !TomeTip::ShowGameTip("Tip_AllAsleep")) && sleepers.size() > 4)
        TomeTip::ShowGameTip("Tip_ManySleep");
    MusicManager::AudioPlayer().FadeOut(fade, 0, true);
    if (WindLoot* wind = WindLoot::Here()) wind->AllCampMonstersAsleep();
    if (InLevel_UIEventHandler* screen = InLevel_UIEventHandler::Instance())
        screen->ShowBanner(ScriptLocalization::Get("Script/Headline_AllAsleep"), false);
    BouncingArrow::Enable(HelpArrowTypeID::MapButton, true);
}

// Brings a dragon back onto the board, at the door if the home has one. It doesn't touch the
// lists: the caller must have taken the dragon out of sleepers or relaxers already, or it would
// stand outside and still count as an occupant.
void Component_MonsterHome::ExitHome(Monster& dragon, HomeExit exit) {
    ObjectAnim::PlaySpawnedSomething(*m_drawnObject);
    dragon.SetActiveState(true);
    dragon.SetDrawnPosition(m_doorLocator ? m_doorLocator->Position() : m_drawnObject->Position());
    ObjectAnim::PlayNewObjectAppear(dragon);
    // Called while HomeCurrentlyInside is still set, so the dragon can tell there which home it is
    // leaving.
    dragon.ExitedHome(exit.setToWander, *m_drawnObject);
    dragon.HomeCurrentlyInside = nullptr;
    if (exit.spreadOut) Globals::SwoopDropToFreeMetaCell(dragon);
    MusicManager::Instance()->TryStartOrContinueTrack();
}

void Component_MonsterHome::EjectRelaxer() {
    constexpr float chanceToGreet = 0.5f;
    // Takes the front unasked, so callers check first that relaxers isn't empty.
    Monster& dragon = *relaxers.front();
    relaxers.erase(relaxers.begin());
    ExitHome(dragon, {.setToWander = true});
    if (Globals::Chance(chanceToGreet))
        Shouts::Shout(Enums::ShoutCategoryID::Hi, Enums::ShoutPrefabID::FloatingTextPro_ShoutYelloPurple, dragon);
}
void Component_MonsterHome::Tapped() {
    if (!relaxers.empty()) EjectRelaxer();
}

void Component_MonsterHome::ForceDragonOutOfHome(Monster& dragon, HomeExit exit) {
    if (!std::erase(relaxers, Ref(dragon)) && !std::erase(sleepers, Ref(dragon)))
        return DebugTool::LogError("Trying to force a dragon out of a home that it's not in.");
    // If it was the one being timed, the next sleeper starts a full rest in the next frame; if
    // another was, that one's appointment runs on undisturbed.
    if (currentSleeper == &dragon) currentSleeper = nullptr;
    ExitHome(dragon, exit);
    RefreshBar();
}

int Component_MonsterHome::EjectAllMonstersWithoutRest() {
    int left = 0;
    // No capacity is refreshed, since nobody finished a rest. Only former relaxers are set to
    // wander. The result is the number of dragons put out.
    for (Dragons* list : {&sleepers, &relaxers})
        for (const Ref<Monster>& each : std::exchange(*list, {})) {
            if (!each) continue;
            ExitHome(*each, {.setToWander = list == &relaxers});
            ++left;
        }
    currentSleeper = nullptr;
    RefreshBar();
    return left;
}

// ---- waking for gems ----

int Component_MonsterHome::GetSpeedUpCost() const {
    constexpr float perMinute = 0.5f;
    // 0 means there is nothing to buy, and Event_SpeedUpClicked then asks nothing. Otherwise the
    // price is at least 1, even in the last seconds of a rest.
    if (sleepers.empty() || !sleepAppointmentFinishTime) return 0;
    int minutes = sleepAppointmentFinishTime->SecondsLeft() / 60;
    return std::max(1, int(perMinute * float(minutes) + SleepSeconds() / 60 * float(sleepers.size() - 1)));
}

void Component_MonsterHome::Event_SpeedUpClicked() {
    // The price is fixed when the question is asked and handed on to the confirmation, so the
    // player pays what the dialog showed, however long the answer takes.
    int cost = GetSpeedUpCost();
    if (cost == 0) return;
    PopupManager::Show(ModalDialogDefinition::PurchaseConfirmation(
                           ScriptLocalization::Get("Script/Dialog_WakeAll_Title"),
                           ScriptLocalization::Get("Script/Dialog_WakeAll_Body"), CurrencyID::Premium, cost, nullptr,
                           {this, [this, cost] { Event_SpeedUpConfirmed(cost); }}),
                       PopupAdditionMode::STACK);
}

// All may have woken while the player thought it over.
void Component_MonsterHome::Event_SpeedUpConfirmed(int agreedCost) {
    if (sleepers.empty()) return;
    if (!Currencies::CanAfford(CurrencyID::Premium, agreedCost))
        return DebugTool::LogError("Somehow confirmed a speed up when the player can't afford it. Cost: {0}, {1}",
                                   agreedCost, ToText(CurrencyID::Premium));
    // Sleepers are known to be left here, so EachFrame will reach UpdateSleep, which does the
    // waking.
    m_spedUp = true;
    Currencies::Charge(CurrencyID::Premium, agreedCost);
    Track::Event("SpendGems", Game::CurrentLevel()->ID, agreedCost, "Sleep Speed Up");
}

void Component_MonsterHome::WakeAllForGems() {
    // A pool of 100 is shared among all the dragons: 20 of them get 5 each, 5 would get 20 and are
    // held at 15, and 200 still get 1. The new player's bonus comes on top, but the sum stays
    // within k_mostBonus as well.
    int forAll = std::clamp(100 / std::max(Monster::NumMonsters(), 1), 1, k_mostBonus);
    Wake_N_Sleepers(int(sleepers.size()), std::min(k_mostBonus, forAll + NewPlayerBonus()));
    FloatingText::CreateInfoText(ScriptLocalization::Get("Script/Info_BonusEnergy"), InfoTextColorID::Green,
                                 *m_drawnObject);
}

// ---- waking one for a film ----

// Whoever wakes within the minute anyway isn't worth another's film.
constexpr int soon = 60;

Monster* Component_MonsterHome::GetBestMonster() const {
    if (sleepAppointmentFinishTime && sleepAppointmentFinishTime->SecondsLeft() <= soon) return currentSleeper;
    Monster* best = nullptr;
    // With >= the later of two equals wins: of capacities 5, 8 and 8 the last is chosen. Without a
    // living sleeper the result is null, on which Event_VideoClicked gives up.
    for (const Ref<Monster>& each : sleepers)
        if (each && (!best || each->MonsterDef().WorkCapacity >= best->MonsterDef().WorkCapacity)) best = each;
    return best;
}

void Component_MonsterHome::Event_VideoClicked() {
    Monster* best = GetBestMonster();
    if (!best) return;
    // It may wake while the film runs.
    auto watched = [this, dragon = Ref(best)](bool isWhole) {
        // Checked after the film, for by then the dragon may be gone, out on the board or in
        // another home. Only a film seen to its end that really wakes a dragon is counted for the
        // player.
        if (!isWhole || !dragon || dragon->HomeCurrentlyInside != this) return;
        ForceWakeUpDragon(*dragon);
        Game::Instance()->player->IncrementRvDragonSleepCount();
    };
    auto play = [this, watched] { VideoUtil::PlayVideo(VideoType::NORMAL_DRAGON_SLEEP, {this, watched}); };
    std::string name = best->FirstName().empty() ? best->Definition->Name() : best->FirstName();
    std::string body =
        ScriptLocalization::Format("Script/RV_Wake_GetDialog_Body_2", name, best->MonsterDef().WorkCapacity);
    PopupManager::Show(ModalGeneric2ButtonDefinition::Simple2Button(ScriptLocalization::Get("Script/RV_VideoWatch"),
                                                                    body, ScriptLocalization::Get("Script/Button_Okay"),
                                                                    ScriptLocalization::Get("Script/Button_Cancel"),
                                                                    {this, play}, best->Definition),
                       PopupAdditionMode::STACK);
}

// Gives the dragon its capacity without a bonus, then sends it out through ForceDragonOutOfHome,
// which also clears currentSleeper if it was this one.
void Component_MonsterHome::ForceWakeUpDragon(Monster& dragon) {
    dragon.RefreshWorkCapacity(0);
    ForceDragonOutOfHome(dragon);
    FloatingText::CreateInfoText(ScriptLocalization::Format("Script/Rewarded_Woke_Up_N_Dragons", 1),
                                 InfoTextColorID::Blue, *m_drawnObject);
}

Component_MonsterHome* Component_MonsterHome::GetRewardedVideoCandidateHome(
    const std::vector<Component_MonsterHome*>& allHomes) {
    Component_MonsterHome* best = nullptr;
    // Below any real capacity, so that even a sleeper with 0 can be chosen. As only a higher value
    // replaces the best, the earlier home wins a tie; if no home qualifies, the result is null.
    int most = -1;
    for (Component_MonsterHome* home : allHomes) {
        if (!home->sleepAppointmentFinishTime || home->sleepAppointmentFinishTime->SecondsLeft() <= soon) continue;
        for (const Ref<Monster>& each : home->sleepers)
            if (each && each->MonsterDef().WorkCapacity > most) {
                best = home;
                most = each->MonsterDef().WorkCapacity;
            }
    }
    return best;
}

float Component_MonsterHome::GetSleepSecondsLeftForAllOccupants() const {
    // The current sleeper counts with what is left, the others with a full rest each: 200 seconds
    // left and 3 sleepers at 600 make 200 + 2 * 600 = 1400. An overdue appointment counts as 0.
    int left = currentSleeper && sleepAppointmentFinishTime ? sleepAppointmentFinishTime->SecondsLeft() : 0;
    return float(std::max(left, 0)) + SleepSeconds() * float(std::max(int(sleepers.size()) - 1, 0));
}

// ---- the bar ----

void Component_MonsterHome::RefreshBar() {
    bool needed = currentSleeper && !sleepers.empty();
    // Goes on only when the bar has to come or go, so it may be called after any change, and the
    // buttons of one bar don't get their click handlers twice.
    if (needed == m_drawnObject->HasProgressMeter()) return;
    if (!needed) return m_drawnObject->DetachProgressBar();
    m_drawnObject->AttachProgressBar("Ui_InWorld_ProgressMeter_Sleep", false, 0);
    // A new bar has to be filled at once; -1 differs from the progress of a running rest, so
    // UpdateBar won't take it for already shown.
    m_shownProgress = -1;
    SceneObject* bar = m_drawnObject->m_meter ? m_drawnObject->m_meter->ProgressBar.Get() : nullptr;
    if (!bar) return;
    if (SceneObject* wake = bar->Find("WakeAll"))
        wake->Get<Button>()->click.Add(this, [this] { Event_SpeedUpClicked(); });
    if (SceneObject* film = bar->Find("Film")) film->Get<Button>()->click.Add(this, [this] { Event_VideoClicked(); });
}

void Component_MonsterHome::UpdateBar() {
    SceneObject* bar = m_drawnObject->m_meter ? m_drawnObject->m_meter->ProgressBar.Get() : nullptr;
    if (!bar || !sleepAppointmentFinishTime || !currentSleeper) return;
    int left = sleepAppointmentFinishTime->SecondsLeft();
    float progress = SleepSeconds() > 0 ? 1 - float(left) / SleepSeconds() : 1;
    // The time left is in whole seconds, so the bar and its texts are rebuilt about once a second
    // and not every frame. New dots in the header wait for that, too. With 150 of 600 seconds left
    // the progress is 0.75.
    if (std::exchange(m_shownProgress, progress) == progress) return;
    m_drawnObject->m_meter->SetProgress(progress);
    std::string header = ScriptLocalization::Get("Script/Sleeping") + std::string(size_t(m_ellispisCount), '.');
    if (sleepers.size() > 1) header = fmt::format("({}) {}", sleepers.size(), header);
    if (SceneObject* text = bar->Find("Header")) text->Get<Label>()->SetText(header);
    if (SceneObject* text = bar->Find("Time")) text->Get<Label>()->SetText(Timer::GetDisplayString(float(left), false));
}

// ---- its record ----

SaveData_MonsterHome Component_MonsterHome::GetSaveDataObject() const {
    SaveData_MonsterHome data;
    for (const Ref<Monster>& each : sleepers)
        if (each) data.m_sleeperGuids.push_back(each->GUID());
    for (const Ref<Monster>& each : relaxers)
        if (each) data.m_relaxerGuids.push_back(each->GUID());
    // An appointment outlives the last sleeper in memory. It is saved only with someone to use it,
    // or the first dragon loaded later would go on with an old one.
    if (sleepAppointmentFinishTime && !sleepers.empty())
        data.m_sleepTimeAppointment = sleepAppointmentFinishTime->GetSaveDataObject();
    return data;
}

void Component_MonsterHome::InitFromSaveData(const SaveData_MonsterHome& data) {
    // The dragons aren't put in here; it is only noted by GUID which home each belongs to, and
    // they join the lists through EnterHome. If two homes claim the same dragon, the first keeps
    // it and the second is logged.
    auto expect = [this](auto& homes, const std::vector<uint64_t>& guids, const char* map) {
        for (uint64_t guid : guids)
            if (homes.ContainsKey(guid))
                DebugTool::LogWarning("Tried to add duplicate monster to Monster.{}: {}", map, guid);
            else
                homes.Add(guid, m_drawnObject->GUID());
    };
    expect(Monster::LoadingSleeperToHomeGuidMap, data.m_sleeperGuids, "LoadingSleeperToHomeGuidMap");
    expect(Monster::LoadingRelaxerToHomeGuidMap, data.m_relaxerGuids, "LoadingRelaxerToHomeGuidMap");
    if (data.m_sleepTimeAppointment) sleepAppointmentFinishTime = TimeStamp(*data.m_sleepTimeAppointment);
}
