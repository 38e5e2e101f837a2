/*
 * Joins two shared record files to the saving moment. Each save loads the file's last record
 * first, because RecordShares carries unclaimed keys and the values of failing features over from
 * it; a record left without entries isn't written.
 */
#include "game/save/records/Shares.h"

#include "game/core/Moments.h"
#include "game/save/storage/TvSaveLoad.h"

SAVE_FIELDS(SaveData_ActivityLevel, )
SAVE_FIELDS(SaveData_Collect, )

template <class Record>
static bool JoinSaves(const char* file) {
    return Moments::Saving.Join(file, [file](SaveFiles& files) {
        std::shared_ptr<Record> record = TvSaveLoad::Load<Record>(file);
        if (!record) record = std::make_shared<Record>();
        RecordShares<Record>::Save(*record);
        if (!record->others.IsEmpty()) files.emplace_back(file, record);
    });
}

static const bool joined =
    JoinSaves<SaveData_ActivityLevel>(TvSaveLoad::TravelData) && JoinSaves<SaveData_Collect>(TvSaveLoad::COLLECTDATA);
