// The objects to which the publisher's SDK sends what nobody asked for. They live for the run.
#pragma once

#include <memory>

#include "game/sdk/ketra/SDKCallback.h"
#include "game/sdk/results/BaseResult.h"

// News that may come before anybody listens: the first listener gets what waits for him.
class KeptEvent {
public:
    void Add(CallOwner owner, std::function<void(const std::string&)> handler);
    void operator()(const std::string& data);

private:
    Event<const std::string&> event;
    std::vector<std::string> waiting;
};

// The SDK finds it by its object's name.
class SDKLinkUI : public Component {
    DESCRIBED(SDKLinkUI, Component)
public:
    static SDKLinkUI& Instance();
    Callback<const std::string&> uploadRankCB, getRanksDataCB;

    void giveUserReward(std::string data);
    void AddItem(std::string data) { giveUserReward(data); }
    void reduceUserItems(std::string items);
    void getNeverReadMailNum(std::string);
    void OnUploadRankScoreResultReceiver(std::string data) { uploadRankCB(data); }
    void OnGetRankDataResultReceiver(std::string data) { getRanksDataCB(data); }
    void KetraMissionOrders(std::string data);
    void MissionOrders(std::string data);
    void RefuseStoragePermission(std::string data);

protected:
    void Created() override { Object().SurviveScenes(); }
};

// The same, for what the game has to do.
class SDKCallbackInf : public Component {
    DESCRIBED(SDKCallbackInf, Component)
public:
    std::unique_ptr<SDKCallback> callback;

    void onMailCountChanged(std::string count);
    void giveUserReward(std::string data);
    void reduceUserItems(std::string items);
    void onGotCDKey(std::string data);
    void onGotPackListData(std::string data);
    void jumpPage(std::string page) { callback->JumpPage(page); }
    void UseUIMode(std::string mode);
    void commonMethod(std::string data);

protected:
    void Created() override { Object().SurviveScenes(); }
};
