// Switches and numbers that aren't in the tables. Most can be set from outside; each read looks at its source.
//
//     if (elapsed > KessaryAppConfig::AUTO_SAVE_INTERVAL) …
#pragma once

#include "engine/scene/Enumeration.h"

// Enough to declare EGG_BANK_DATA below; whoever calls that needs the whole struct, since it is
// returned by value.
struct TvEggBankVariant;

ENUMERATION(ChallengeLevelV2VariantID, Variant1_Easier, Variant2_Normal, Variant3_Harder, Variant4_EasierFirstPartOnly,
            Variant5_V1TimesPlus2Levels)

class KessaryAppConfig {
    // A value of the persistency service.
    template <class T>
    struct Stored {
        // Only the pointer is kept, so the text has to live as long as the entry, as the literals
        // below do. Entries are filled by position: the key, then the missing value.
        const char* key;
        T missing;
        // Lets an entry stand where a T is expected, and runs at each such use. `auto x =
        // AUTO_SAVE_INTERVAL` copies the entry and not the number; write `int x` to hold one value
        // through a calculation.
        operator T() const;
    };
    // A value of the context of settings.
    template <class T>
    struct Setting {
        const char* key;
        T missing;
        operator T() const;
    };

public:
    // The only data member here that can be assigned while the game runs; `inline` makes it one
    // variable for the whole program.
    static inline bool COMPLETE_TRANSACTIONS = true;  // developers can switch it

    static constexpr bool PREMIUM_LAND_ENABLED = true;
    static constexpr bool STARTER_PACK_ENABLED = true;
    static constexpr bool LOCAL_NOTIFICATIONS_ENABLED = true;
    static constexpr bool REWARDED_VIDEO_ENABLED = true;
    static constexpr bool RETENTION_CHESTS_ENABLED = true;
    static constexpr bool DAILY_QUEST_ENABLED = true;
    static constexpr bool CHALLENGE_LEVELS_ENABLED = true;
    static constexpr bool CHALLENGE_LEVEL_VERSION_2_ACTIVE = true;
    static constexpr int CHALLENGE_LEVEL_VERSION_2_VARIANT = 1;
    // Nothing ties this to the number above: who changes the variant has to look at both.
    static constexpr ChallengeLevelV2VariantID CHALLENGE_LEVEL_VARIANT = ChallengeLevelV2VariantID::Variant1_Easier;
    // A state and not a switch: as a bare condition 1 and 2 both count as true, so compare it with
    // a number.
    static constexpr int PREMIUM_LAND_2_STATE = 2;
    static constexpr int PREMIUM_SHOP_2_STATE = 1;
    static constexpr bool MANUAL_WAKE_SLEEP_ENABLED = false;

    // The entry is constexpr but its conversion isn't, so unlike the constants above it can't
    // decide an `if constexpr`.
    static constexpr Stored<bool> PROGRESS_LOSS_DETECTION_ENABLED{"ploss_detection_enabled", false};
    static constexpr Stored<bool> USE_EOS_FOR_EVENTS{"use_eos_for_events", true};
    static constexpr Stored<int> RV_CHALICE_REWARD{"rv_chalice_reward", 1};
    static constexpr Stored<int> RV_CHALICE_COOLDOWN{"rv_chalice_cooldown", -1};  // minutes
    // The key says limit where the constant says threshold. Renaming the constant touches only
    // code, but another key asks for another value.
    static constexpr Stored<int> RV_CHALICE_DAILY_THRESHOLD{"rv_chalice_daily_limit", 2};
    // A whole day: 24 * 60 minutes.
    static constexpr Stored<int> RV_DRAGON_SLEEP_COOLDOWN{"rv_dragon_sleep_cooldown", 1440};  // minutes
    static constexpr Stored<int> RV_DRAGON_SLEEP_DAILY_THRESHOLD{"rv_dragon_sleep_limit", 2};
    static constexpr Stored<bool> ASSET_BUNDLE_ENABLED{"asset_bundle_enabled", false};
    static constexpr Stored<bool> MINUTE_TRACKING_ENABLED{"minute_tracking_enabled", true};
    static constexpr Stored<bool> LOOT_BOX_INFO_ENABLED{"lootBoxInfoEnabled", false};
    static constexpr Stored<bool> UPDATE_OPTIMISATION_ENABLED{"update_optimisation_enabled", true};
    static constexpr Stored<int> FRIENDS_NOTIFICATIONS_POLLING_INTERVAL{"friendsNotificationsPollingInterval_v2", 30};
    static constexpr Stored<bool> UPLOAD_CAMP_TO_NAKAMA_ENABLED{"upload_camp_to_nakama_enabled", false};
    static constexpr Stored<bool> FRIEND_REPORTING_ENABLED{"reporting_enabled", true};
    static constexpr Stored<int> AUTO_SAVE_INTERVAL{"autoSaveInterval", 60};                           // seconds
    static constexpr Stored<int> PROGRESSION_HOME_DUPE_DURATION{"progressionDupeDurationHome", 3600};  // seconds
    static constexpr Stored<int> PROGRESSION_EVENT_DUPE_DURATION{"progressionDupeDurationEvent", 600};

    static constexpr Setting<bool> ALARM_BONUSES_ENABLED{"abonus_enabled", false};
    static constexpr Setting<bool> TIMED_BUNDLE_CHESTS_ENABLED{"timed_bundle_chests_enabled", false};
    static constexpr Setting<int> PREMIUM_TIMED_BUNDLE_CHESTS_STATE{"premium_timed_bundle_chests_state", 1};
    static constexpr Setting<bool> CHALLENGE_LEVELS_OPTIONAL{"challenge_levels_optional", false};
    static constexpr Setting<int> PURPLE_STARS_AB_TEST{"purple_star_drop_rate", 0};
    // LoadSettings in LoadSteps.cpp reads it after the saved settings, and if it's true switches
    // the player's own flag on; it doesn't switch that off.
    static constexpr Setting<bool> IN_TOBBEL_TEST{"tobbel_enabled", false};
    static constexpr Setting<bool> IN_BUNDLE_TEST{"download_asset_bundles", false};
    static constexpr Setting<bool> REMOTE_TIMED_BUNDLES_ENABLED{"remote_bundles_enabled", false};
    static constexpr Setting<float> LOCKED_CHEST_APPEARANCE_MULTIPLIER{"locked_chest_appearance", 1};
    static constexpr Setting<float> LOCKED_CHEST_FREQUENCY_MULTIPLIER{"locked_chest_frequency", 1};
    static constexpr Setting<float> LOCKED_CHEST_TIER_CONST{"locked_chest_tier", 2};
    static constexpr Setting<int> MIREN_REFRESH_TIME{"miren_refresh_time", 24};  // hours
    static TvEggBankVariant EGG_BANK_DATA();

    static bool TOBBEL_ENABLED();  // of the player
};
