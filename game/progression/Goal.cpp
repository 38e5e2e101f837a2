/*
 * Copies a goal's progress into its save record and back.
 */
#include "game/progression/Goal.h"

#include "game/save/records/LevelRecords.h"

// Filled by position, so the order must follow the members of SaveData_Goal.
SaveData_Goal Goal::GetSaveDataObject() const { return {LocalID, TimesDoneSoFar, m_completed, m_everViewed}; }

// LocalID is left alone, so the caller must have matched the record to this goal already.
void Goal::InitFromSaveData(const SaveData_Goal& saved) {
    TimesDoneSoFar = saved.m_timesDoneSoFar;
    m_completed = saved.m_completed;
    m_everViewed = saved.m_everViewed;
}
