// What the world map asks after a won level: for a rating in the store, or whether reminders may come.
#pragma once

namespace WinPrompts {

// The store's own prompt. A desktop has no store, so none is ever due.
struct StoreRating {
    static inline bool isDue = false;
    static void Declined() { isDue = false; }
    static void Show();
};

bool TryShowRatingDialog();
void TryAskForNotificationPermission();
void ShowPreRateDialog();

}  // namespace WinPrompts
