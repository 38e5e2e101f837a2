/*
 * Sends login, heartbeat and logout to the account class and reads the answers into results.
 * DoLogin and DoHeart first create a callback object, because the request carries its name and the
 * answer is delivered to that name. When Send returns false, the same object gets an empty answer,
 * so a failure takes the same path as a reply.
 */
#include "game/sdk/results/UserAPI.h"

using namespace JsonExtension;

static SdkClass accountApi("com.vantic.sdks.ferrowick.account.AccountAPI");

bool LoginResult::Parse(const Json& map) {
    ParseFromJson(map);
    const Json* data = optJson(map, "data");
    const Json* user = data ? optJson(*data, "user") : nullptr;
    if (!user) return false;
    const Json* archive = optJson(*user, "archive");
    // A user without an archive still counts as parsed: the two archive reads below then go to
    // this null value instead of through a null pointer.
    const Json none;
    User.Uid = optString(*user, "uid");
    User.NickName = optString(*user, "nickname");
    User.RegTimeTs = optLong(*user, "regTime");
    User.LoginTimeTs = optLong(*user, "time");
    User.ArchiveTimeTs = optLong(archive ? *archive : none, "time");
    User.ArchiveVersion = optInt(archive ? *archive : none, "version");
    return true;
}

bool HeartStatus::Parse(const Json& map) {
    ParseFromJson(map);
    const Json* data = optJson(map, "data");
    if (!data) return false;
    CurrentTimeTs = optLong(*data, "time");
    HasMail = optInt(*data, "mail") == 1;
    PaySum = optFloat(*data, "pay");
    return true;
}

void UserAPI::DoLogin(bool guest, Callback<const LoginResult&> callback) {
    StringCallback& answer = CallHelper::CreateCallback<LoginResult>("DoLogin", std::move(callback));
    if (!accountApi.Send("accountLogin", guest, answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}

void UserAPI::DoHeart(Callback<const HeartStatus&> callback) {
    StringCallback& answer = CallHelper::CreateCallback<HeartStatus>("heart", std::move(callback));
    if (!accountApi.Send("heartBeat", answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}

// A heartbeat of which only the network outcome is passed on.
void UserAPI::checkNetWork(Callback<bool> callback) {
    DoHeart([callback = std::move(callback)](const HeartStatus& status) { callback(status.NetSuccess()); });
}

void UserAPI::logout() { accountApi.Send("quitGameLogin"); }
