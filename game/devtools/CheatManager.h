// The debug object: switches for building and testing that many features read.
#pragma once

#include "game/core/Singletons.h"

// The languages that a device may have, as far as the game has texts in them.
ENUMERATION(SystemLanguage, English = 10, French = 14, German = 15, Indonesian = 20, Italian = 21, Japanese = 22,
            Korean = 23, Portuguese = 28, Russian = 30, Spanish = 34, Turkish = 37, ChineseSimplified = 40,
            ChineseTraditional = 41, Unknown = 42)

class CheatManager : public Component, public SingleMono<CheatManager> {
    DESCRIBED(CheatManager, Component)
public:
    bool useServerTime = true;                // the server's login time rules the clock
    bool UseEastTime = false;                 // the game reads the time of UTC+8
    bool IsOpenDebug = false;                 // the game's messages reach the console
    bool isUncheckStandingTimeout = false;    // a long stay in the background is forgiven
    bool isSaveData = true;                   // the saves are copied to the cloud
    bool openTestSmooth = false;              // the settings have a button that tries things out
    static inline bool JumpGuide = false;     // no guide starts, and all count as done
    static inline int m_FirstChainIndex = 0;  // the islands that follow each other begin with that one; 0: as usual
    // For whoever reviews the game for a store: the shop has all packs that ever come, and no time runs.
    static inline bool isAuditPack = false;

    SystemLanguage m_LanguageCode = SystemLanguage::Unknown;  // taken for the device's language

    void SetDebugTool();

protected:
    void Created() override;
};
