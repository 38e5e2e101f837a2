// The debug object: switches for building and testing that many features read, and what testers do by hand. The
// developer console runs its operations, and its panel shows all that is described.
#pragma once

#include "game/core/Singletons.h"
#include "game/economy/CurrencyID.h"

// The languages that a device may have, as far as the game has texts in them.
ENUMERATION(SystemLanguage, English = 10, French = 14, German = 15, Indonesian = 20, Italian = 21, Japanese = 22,
            Korean = 23, Portuguese = 28, Russian = 30, Spanish = 34, Turkish = 37, ChineseSimplified = 40,
            ChineseTraditional = 41, Unknown = 42)

class CheatManager : public Component, public SingleMono<CheatManager> {
    DESCRIBED(CheatManager, Component)
public:
    NESTED_ENUMERATION(Platform, IPhonePlayer = 8, Android = 11)
    NESTED_ENUMERATION(LanguageTypeEnum, Null, English, ChineseSimplified, ChineseTraditional, German, French, Korean,
                       Japanese, Portuguese, Turkish, Spanish, Italian, Indonesian, Russian)

    // The game was started for a developer: it has the console, and the switches for islands out of their time count.
    static inline bool isDeveloper = false;

    int targerFrameRate = 60;
    bool useServerTime = true;                // the server's login time rules the clock
    bool UseEastTime = false;                 // the game reads the time of UTC+8
    bool IsOpenDebug = false;                 // the game's messages reach the console
    bool isUncheckStandingTimeout = false;    // a long stay in the background is forgiven
    bool isSaveData = true;                   // the saves are copied to the cloud
    bool openTestSmooth = false;              // the settings have a button that tries things out
    bool openLanguageSwitch = false;          // and one for the language, which some packs lack
    static inline bool JumpGuide = false;     // no guide starts, and all count as done
    static inline int m_FirstChainIndex = 0;  // the islands that follow each other begin with that one; 0: as usual
    // For whoever reviews the game for a store: the shop has all packs that ever come, and no time runs.
    static inline bool isAuditPack = false;
    static inline bool closeActivityLand = false;  // the islands that come and go are shut
    static inline Platform testPlatform = Platform::Android;

    // Islands, passes and races are open outside their time; the chain island may come at any time.
    static inline bool skipTravelCheck = false, opneChainActivityInEditor = false;
    static bool SkipsTravelCheck() { return isDeveloper && skipTravelCheck; }
    static bool OpensChain() { return isDeveloper && opneChainActivityInEditor; }

    LanguageTypeEnum m_LanguageType = LanguageTypeEnum::Null;
    SystemLanguage m_LanguageCode = SystemLanguage::Unknown;  // taken for the device's language

    // ---- what is done by hand ----
    void SetFramRate();
    void SetDebugTool();
    void SetTestLanguage();
    void ShowLevelScoreInfo();
    int addScore = 100;
    void AddLevelScore();
    CurrencyID currencyID = CurrencyID::Worker;
    int addCurrncyValue = 1;
    void GetCurrencyCount();
    void AddCurrency();
    void CheckVipWorker();  // sends the hired one away when his time is over
    void TextEnterLevel(const std::string& levelName);
    void TestDownLoadGroup();

protected:
    void Created() override;
    void EachFrame() override;

private:
    // What is copied to where it holds, whenever a developer changes it.
    struct Applied {
        int rate = 0;
        bool isDebugOpen = false;
        LanguageTypeEnum language{};
        bool operator==(const Applied&) const = default;
    } applied;
    void Apply();

    bool isDownloadTold = false;
};
