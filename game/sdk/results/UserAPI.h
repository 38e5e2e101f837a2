// The account of the player with the publisher: login, heartbeat, logout.
#pragma once

#include "game/sdk/results/BaseResult.h"

struct UserInfo {
    std::string Uid, NickName;
    int64_t RegTimeTs = 0;
    int64_t LoginTimeTs = 0;    // the server's clock at login, in Unix seconds
    int64_t ArchiveTimeTs = 0;  // when the cloud archive changed last
    int ArchiveVersion = 0;
};

class LoginResult : public BaseResult {
public:
    UserInfo User;
    bool Parse(const Json& map) override;
};

class HeartStatus : public BaseResult {
public:
    int64_t CurrentTimeTs = 0;
    bool HasMail = false;
    float PaySum = 0;   // all the account ever paid
    int HeartRate = 0;  // minutes; no answer carries it so far
    bool Parse(const Json& map) override;
};

class UserAPI {
public:
    static void DoLogin(bool guest, Callback<const LoginResult&> callback);
    static void DoHeart(Callback<const HeartStatus&> callback);
    static void checkNetWork(Callback<bool> callback);  // whether the server can be reached
    static void logout();
};

class FerrowickHelper {
public:
    // The account has logged in on another device.
    static bool CheckIsDiffLogin(const BaseResult& result) { return result.StatusCode == 10004; }
};
