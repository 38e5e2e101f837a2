// What the world map asks after a won level: for a rating in the store, or whether reminders may come.
#pragma once

#include "engine/scene/Enumeration.h"

// Why the store's prompt couldn't be shown.
ENUMERATION(RatingFailure, BundleIdDoesNotMatchAppStore, AppNotFoundOnAppStore, NotTheLatestVersion, Network,
            AppStoreIDNotFound)

namespace WinPrompts {

// The store's own prompt. A desktop has no store, so none is ever due.
struct StoreRating {
    static inline bool isDue = false;
    static void Declined() { isDue = false; }
    static void Show();
    static void Failed(RatingFailure why);
};

bool TryShowRatingDialog();
void TryAskForNotificationPermission();
void ShowPreRateDialog();

}  // namespace WinPrompts
