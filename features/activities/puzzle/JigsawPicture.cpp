// The picture of the puzzle in its panel: covers lie over it, and one goes with each piece that was won.
#include "engine/tween/After.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Widget.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/activities/track/TrackPanel.h"
#include "game/ui/hud/HudSide.h"

class JigsawPicture : public TrackView {
    DESCRIBED(JigsawPicture, TrackView)
public:
    float alphaTime = 1;             // for which a cover fades
    Ref<SceneObject> pieceParticle;  // sparkles where one goes; the last one's, when there are several

    void Closed() override { SetShown(pieceParticle, false); }
    void Fill(TrackPanel&) override {
        LimitedIslandBuild& puzzle = MainlandActivityManager::buildMgr;
        std::vector<int> places = puzzle.PiecePos();
        std::ranges::sort(places);
        const Rows* covers = Object().GetInChildren<Rows>();
        if (covers->Count() != int(places.size())) Object().GetInChildren<Rows>()->Show(places, [](Parts, int) {});
        for (int place : places) {
            auto piece = std::ranges::find(puzzle.PiecePos(), place) - puzzle.PiecePos().begin();
            SceneObject& cover = *(*covers)[place];
            if (piece >= puzzle.PieceCount() && !puzzle.IsPieceUnlocked(place)) {
                Tweens::Stop(cover);
                cover.Get<Widget>()->color.a = 1;
            } else if (puzzle.IsPieceUnlocked(place)) {
                if (Tweens::Count(cover) == 0) cover.Get<Widget>()->color.a = 0;
            } else {
                puzzle.OnPieceUnLocked(place);
                constexpr float panelSlides = 0.4f;
                Tweens::FadeTo(cover, 0, alphaTime).Delay(panelSlides);
                if (!pieceParticle) continue;
                After(this, panelSlides, [this, &cover] {
                    pieceParticle->SetPosition(cover.Position());
                    pieceParticle->SetActive(false);
                    pieceParticle->SetActive(true);
                });
            }
        }
    }
};
DESCRIBE(JigsawPicture, alphaTime, pieceParticle)
