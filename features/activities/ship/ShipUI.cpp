// The hold of the ship, in the panel of its event: what it wants lies there in up to four places, the rest waits beside
// it. A tap tells whether there is enough; then a claw takes it aboard.
#include "engine/animation/Figure.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Sprite.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/activities/ship/OptionalRewardUI.h"
#include "features/activities/ship/ShipActivityManager.h"
#include "features/activities/track/TrackPanel.h"
#include "features/guides/GuideManager.h"
#include "features/orders/MaterialCell.h"
#include "game/assets/AudioManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"

// A load goes like this: a tap marks a bag and opens the tip, the tip's button loads the line
// through LoadShip at once, and Catch then merely plays what has already happened. Meanwhile
// isTweening keeps Fill from redrawing, so the cells still show the hold as it was; the Refresh at
// the end brings in the new state.
class ShipUI : public TrackView {
    DESCRIBED(ShipUI, TrackView)
public:
    int maxRow = 4;                                      // places
    float everyMoveTime = 0.5f, delay = 0.5f;            // of the claw: each way, and the pause after it
    float catching = 1.8f, closesAt = 0.8f, lift = 300;  // its clip: when it has the cargo, and how far that rises
    std::string expPrefab;                               // what flies for the point
    Ref<SceneObject> expTarget;                          // where it lands

    void Fill(TrackPanel& to) override {
        panel = to;
        // The claw is working with one of these cells, so they must stay as they are until it is
        // done.
        if (isTweening) return;
        Parts parts(Object());
        // After the end there are no lines, which shows "Finished" below.
        lines = to.isFinalUI ? Lines() : ShipActivityManager::ShipOrderData();
        std::vector<size_t> open;
        for (size_t i = 0; i < lines.size(); ++i)
            if (!lines[i].isAlreadlyLade) open.push_back(i);
        const size_t shown = std::min(open.size(), size_t(maxRow));
        const std::vector<size_t> bags(open.begin(), open.begin() + long(shown)),
            waiting(open.begin() + long(shown), open.end());
        parts.Get<Rows>("Room/Bags").Show(bags, [&](Parts cell, size_t line) {
            MaterialCell::Fill(cell, lines[line].Cargo());
            cell.Shown("Chosen", false);
            cell.Is(lines[line].Cargo().kind);
            cell.OnClick("", [this, line, bag = Ref(cell.whole)] { OnClickBagItem(line, *bag); });
        });
        parts.Get<Rows>("Next/Bags").Show(waiting, [&](Parts cell, size_t line) {
            MaterialCell::Fill(cell, lines[line].Cargo());
        });
        parts.Shown("Next", !waiting.empty());
        parts.Shown("Full", !lines.empty() && open.empty());
        parts.Shown("Finished", lines.empty());
        parts.Shown("Room/Claw", !open.empty());
        ShowChoice(parts);
        // The cells may stand for other lines now, so the old selection can't be kept.
        CloseTip();
    }
    bool IsPlaying() const override { return isTweening; }

    void Closed() override {
        // The next opening may ask for the prize again.
        isChoosing = false;
        // A full ship sails when the panel closes, not while it is open; the ship on the board
        // waits for a free view before it shows the change.
        ShipActivityManager::CheckCompleteCurShipAllOrder();
    }

    // The tip's button: what is there is taken, the rest costs gems.
    void OnClickSwitch() {
        if (isTweening || !selected) return;
        const size_t line = selectedLine;
        // The price comes from the lines as they were shown, so LoadShip refuses if the line has
        // become dearer.
        if (!ShipActivityManager::LoadShip(line, lines[line].Price())) {
            // It may have become dearer since it was shown.
            const Lines now = ShipActivityManager::ShipOrderData();
            // A player who is merely short of gems finds the same price, and the tip stays open.
            if (line >= now.size() || now[line].Price() != lines[line].Price()) panel->Refresh();
            return;
        }
        Run(Catch(*selected));
    }
    void OnClickOptionReawrdUI() {
        if (const int level = LevelToChoose(); level && !GuideManager::isGuiding()) Choose(level);
    }

protected:
    void Created() override {
        // Created notes where claw and cargo rest; Restore and the way back in Catch depend on
        // these values.
        claw = Object().Find("Room/Claw");
        held = claw->Find("Held");
        hand = claw->GetInChildren<Figure>(SceneObject::WithInactive);
        initPosX = claw->LocalPosition().x;
        low = held->LocalPosition();
    }
    void Disabled() override {
        // The claw may be cut short before it clears this itself, and Fill would then go on
        // returning early.
        isTweening = false;
        Restore();
    }
    // Who hasn't chosen his prize yet does so first.
    void EachFrame() override {
        if (isChoosing || !panel || !panel->isOnShow || panel->isShowTween || panel->isFinalUI ||
            GuideManager::isGuiding())
            return;
        // Set even when there is nothing to choose, so the search is made once for each opening
        // instead of in every frame.
        isChoosing = true;
        const int level = LevelToChoose();
        // level is tested first because LevelOf(0) would index far outside the track.
        if (level && !OptionalRewardUI::AllRewardSelected(LevelOf(level))) Choose(level);
    }

private:
    using Lines = std::vector<ShipActivityManager::Line>;

    static const TrackLevel& LevelOf(int number) {
        return MainlandActivityManager::eventMgr.track.levels[size_t(number) - 1];
    }

    // ---- the prize ----

    // The level with a choice; 0 without one, and once it was received.
    static int LevelToChoose() {
        // Searched from the top, and the highest level with an offer decides alone: with offers on
        // levels 3 and 7, a received level 7 gives 0 without a look at level 3.
        const LevelTrack& track = MainlandActivityManager::eventMgr.track;
        for (int level = int(track.levels.size()); level > 0; --level)
            if (const int* offers = LevelOf(level).optionalReward; offers[0] > 0 || offers[1] > 0)
                return track.IsReceived(level, TrackSide::Free) ? 0 : level;
        return 0;
    }
    void Choose(int level) {
        CloseTip();
        auto dialog = std::make_shared<OptionalRewardDefinition>(level);
        // Both ways out of the dialog refresh the panel, so the prize cell shows what was chosen.
        dialog->SetCallbacks({this, [this] { panel->Refresh(); }}, {this, [this] { panel->Refresh(); }});
        PopupManager::Show(dialog, PopupAdditionMode::STACK);
    }
    void ShowChoice(Parts parts) {
        const int level = panel->isFinalUI ? 0 : LevelToChoose();
        parts.Shown("Prize", level);
        if (!level) return;
        auto chosen = MainlandActivityManager::eventMgr.Chosen(LevelOf(level));
        parts.Shown("Prize/Cell/Icon", !chosen.empty());
        parts.Shown("Prize/Cell/Count", !chosen.empty());
        parts.Shown("Prize/Cell/Empty", chosen.empty());
        if (!chosen.empty()) chosen.front().Show(parts.Get<ItemCell>("Prize/Cell"));
    }

    // ---- the tip ----

    void OnClickBagItem(size_t line, SceneObject& bag) {
        if (isTweening) return;
        // Compared before CloseTip clears selected. A second tap on the same bag just closes its
        // tip.
        const bool isSame = selected == &bag;
        CloseTip();
        if (isSame) return;
        selected = bag;
        selectedLine = line;
        Parts(bag).Shown("Chosen", true);
        Parts tip = Parts(Object())["Room/Tip"];
        const int price = lines[line].Price();
        const MaterialOrder::Material& cargo = lines[line].Cargo();
        tip.Text("Name",
                 fmt::format("{} {}/{}", MatchObjectDefinition::Find(cargo.kind)->Name(), cargo.present, cargo.needed));
        // With all goods present the button merely loads; otherwise it names the gems: 3 of 4
        // leaves one missing, for 50.
        tip.Shown("Load", price == 0);
        tip.Shown("Buy", price > 0);
        if (price > 0) tip.Get<PriceTag>("Buy").Show({CurrencyID::Premium, price});
        Vec3 place = tip.whole.Position();
        // The tip moves sideways to stand at the bag and keeps its own height.
        tip.whole.SetPosition({bag.Position().x, place.y, place.z});
        tip.whole.SetActive(true);
    }
    void CloseTip() {
        if (selected) Parts(*selected).Shown("Chosen", false);
        selected = nullptr;
        Parts(Object()).Shown("Room/Tip", false);
    }

    // ---- the claw ----

    Routine Catch(Ref<SceneObject> bag) {
        // Set before the first wait, so that taps and Fill are held off for the whole run.
        isTweening = true;
        CloseTip();
        // In world space, because the bag's place is given so; the way back at the end is local,
        // like initPosX. Axes::X leaves the claw's height alone both times.
        co_await Tweens::MoveTo(*claw, bag->Position(), everyMoveTime, Axes::X).Ease(Ease::Linear).InWorld();
        co_await WaitSeconds(delay);
        AudioManager::Instance()->PlayByClipName("ClawGrabs");
        hand->Play("show1");
        co_await WaitSeconds(closesAt);
        // The cargo in the claw borrows the bag's icon, then takes its place in the same step, so
        // one seems to become the other.
        Parts(*claw).Get<Sprite>("Held").picture = Parts(*bag).Get<Sprite>("Icon").picture;
        held->SetActive(true);
        bag->SetActive(false);
        // Not awaited itself: the wait below lasts just as long, 1.8 - 0.8 = 1 second with the
        // default values.
        Tweens::MoveBy(*held, {0, lift, 0}, catching - closesAt).Ease(Ease::InOutSine);
        co_await WaitSeconds(catching - closesAt);
        co_await Tweens::MoveTo(*claw, {initPosX, 0, 0}, everyMoveTime, Axes::X).Ease(Ease::Linear);
        co_await WaitSeconds(delay);
        hand->Play("show2");
        // Lowered over the length of the clip, so the cargo is down just as the hand has finished.
        co_await Tweens::MoveTo(*held, low, hand->Length("show2")).Ease(Ease::InQuad);
        if (expTarget) FlyTween::PlayObjTween(expPrefab, 1, held->Position(), *expTarget, FliesFrom::Screen);
        Restore();
        // Cleared before Refresh, because Fill draws nothing while it is set.
        isTweening = false;
        panel->Refresh();
    }
    // Also when the panel is closed meanwhile: all is aboard already.
    void Restore() {
        // Tweens are stopped first, or one still running would move the parts away from the places
        // set here.
        Tweens::Stop(*held);
        Tweens::Stop(*claw);
        held->SetActive(false);
        held->SetLocalPosition(low);
        Vec3 place = claw->LocalPosition();
        claw->SetLocalPosition({initPosX, place.y, place.z});
        hand->Play("idle", true);
    }

    Ref<TrackPanel> panel;
    Lines lines;  // as they are shown
    Ref<SceneObject> selected, claw, held;
    Ref<Figure> hand;
    size_t selectedLine = 0;
    float initPosX = 0;
    Vec3 low;  // where the claw takes hold
    bool isTweening = false, isChoosing = false;
};
DESCRIBE(ShipUI, maxRow, everyMoveTime, delay, catching, closesAt, lift, expPrefab, expTarget, OnClickSwitch,
         OnClickOptionReawrdUI)
