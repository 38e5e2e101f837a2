/*
 * Ties the fields of the home island's event records to numeric keys and joins the moment of
 * saving, where the shares are gathered into one record and handed on with the other files.
 */
#include "features/activities/schedule/MainActivityRecord.h"

#include "game/core/Moments.h"
#include "game/save/storage/TvSaveLoad.h"

SAVE_FIELDS(SaveData_MainActivity, )
SAVE_FIELDS(SaveData_LimitedBuild, Key(0, &R::eventName), Key(1, &R::normalRewardMak), Key(2, &R::totalExp),
            Key(3, &R::haveHandleLastEventData), Key(4, &R::pieceCount), Key(5, &R::piecePos),
            Key(6, &R::unlockPieceMark), Key(7, &R::extraRewardMak), Key(8, &R::haveBuyBattlePass))
SAVE_FIELDS(SaveData_LimitedEvent, Key(0, &R::eventName), Key(1, &R::normalRewardMak), Key(2, &R::totalExp),
            Key(3, &R::haveHandleLastEventData), Key(4, &R::buffEndTime), Key(5, &R::logMark), Key(6, &R::curStage),
            Key(7, &R::optionalRewards).Missing({-1, -1, -1}), Key(8, &R::optionalIds).Missing({-1, -1, -1}))

static const bool saves = Moments::Saving.Join(TvSaveLoad::MAINACTIVITYKEY, [](SaveFiles& files) {
    // Saving starts from the record that loading gives, or from an empty one when there is none,
    // and Save then puts the present shares into it.
    std::shared_ptr<SaveData_MainActivity> record = TvSaveLoad::LoadMainActivityData();
    if (!record) record = std::make_shared<SaveData_MainActivity>();
    MainActivityShares::Save(*record);
    files.emplace_back(TvSaveLoad::MAINACTIVITYKEY, record);
});
