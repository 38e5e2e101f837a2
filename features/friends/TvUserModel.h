// Who is who among friends, and what they send each other. Nothing in the game makes friends: these records come from
// whoever shows a camp.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct TvUserModel {
    std::string Id, Tag;  // a player is created once he has a tag
    std::string Name, CampName;
    std::string ServotovId;     // with the friends' own service
    std::string ProfilePicUrl;  // an address, or the name of a built-in picture
    int DragonPower = 0, DragonsDiscovered = 0, Score = 0, StarCount = 0;
    std::string BestLevelId;
    bool Disabled = false;

    struct Friend;
    struct Player;

    virtual ~TvUserModel() = default;
    virtual std::string ToString() const;
    // Whether the list of friends has him, as it is looked at or edited.
    virtual bool ShouldAppear(bool /*editMode*/) const { return true; }
};

struct TvUserModel::Friend : TvUserModel {
    bool IsHidden = false, IsBlocked = false;
    int ProfileType = 0;
    std::string Source;
    int Status = 0;

    Friend() = default;
    explicit Friend(const TvUserModel& user) : TvUserModel(user) {}
    bool ShouldAppear(bool editMode) const override;
};

struct TvUserModel::Player : TvUserModel {
    int RewardsClaimed = 0, InvitesSent = 0;
    int64_t InviteResetTimestamp = 0, GiftResetTimestamp = 0;
    std::vector<std::string> GiftRecipients;  // ids

    int GiftsSent() const { return int(GiftRecipients.size()); }
    bool IsCreated() const { return !Tag.empty(); }
    bool ShouldAppear(bool editMode) const override { return !editMode; }
};

// ---- from one to the other ----

struct TvBaseRequestModel {
    std::shared_ptr<TvUserModel> From, To;
    std::string RequestKey;
};
struct TvFriendRequestModel : TvBaseRequestModel {
    std::string SenderId;  // where `From` isn't known
    std::string FriendSource;
    int FriendRequestStatus = 0;
};
struct TvGiftRequestModel : TvBaseRequestModel {
    std::string SenderID, GiftID;  // the former as above
};

// ---- as the friends' service tells them ----

struct PlayerMetaProfileRO {
    int StarCount = 0, DragonPower = 0, Score = 0, DragonsDiscovered = 0;
    std::string BestLevelId;
};
struct PlayerProfileRO {
    std::string TvClientID, PlayerTag, ProfilePictureURL, PlayerName, CampName;
    int ProfileType = 0;
    PlayerMetaProfileRO MetaProfile;
};
struct FriendPlayerProfileRO {
    PlayerProfileRO ProfileData;
    std::string Source;
    int Status = 0;
};
struct ActiveFriendRequestRO {
    PlayerProfileRO RequesterPlayerProfile;
    int RequestStatus = 0;
    std::string FriendSource, RequestKey;
};
struct SendFriendRequestRO {
    std::string PlayerID1, PlayerID2;
    int Status = 0;
    std::string Source, RequestKey;
};
struct GiftRequestRO {
    PlayerProfileRO ParticipantPlayerProfile;
    std::string GiftID;
    int Status = 0, Type = 0;
    std::string RequestKey;
};
