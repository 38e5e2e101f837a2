// A friend's camp: his home island as he saved it, to look at. His things are mere pictures, and some of his dragons
// wander. Nothing here touches the player's own island, book or dragons.
//
//     TvCamp::Visit(user, std::make_shared<TvFriendCamp>(level, monsters));
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "features/friends/TvFriendCamp.h"

class Board;
class Component_Ui_CampProfilePic;
class DrawnObject;
class Label;
struct TvDestination;
struct TvUserModel;

class TvCamp : public Component {
    DESCRIBED(TvCamp, Component)
public:
    // ---- the way there and back ----

    static void Visit(std::shared_ptr<TvUserModel> user, std::shared_ptr<const TvFriendCamp> camp);
    // The player's own, as others would see it; it is saved first. False when there is none.
    static bool VisitOwn();
    void QuitCamp();

    // ---- what can be done there ----

    void InviteFriendFromCamp();
    void OnReportClicked();

    Ref<Component_Ui_CampProfilePic> photoImage;
    Ref<Label> dragonPowerLabel, scoreLabel, starsLabel, nameLabel;
    Ref<SceneObject> inviteButton, inviteSent;

    // ---- what is seen ----

    void LoadCamp(std::shared_ptr<TvUserModel> user, std::shared_ptr<const TvFriendCamp> camp);
    std::vector<TvIndex> visibleIndices, foggedIndices;
    std::shared_ptr<TvUserModel> user;
    std::shared_ptr<const TvFriendCamp> friendCampData;

protected:
    void Created() override { SetEnabled(false); }  // until there is something to see
    void Enabled() override;
    void Disabled() override;
    void EachFrame() override;

private:
    void ShowOwner();
    void LayGround(Board& board);
    void PutThing(const SaveData_DrawnObject& record);
    void PutDragon(const SaveData_DrawnObject& record);
    TvDestination GetDragonDestination() const;
    void SetUpCamera(const Board& board) const;
    Routine StartMusic();
};
