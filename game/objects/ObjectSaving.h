// A board object's record in the level's save, and the way back.
#pragma once

#include <memory>
#include <vector>

#include "game/objects/ObjectDuty.h"

class MatchObjectDefinition;
struct SaveData_DrawnObject;
class TvSyncObject;

class ObjectSaving : public ObjectDuty<ObjectSaving> {
public:
    virtual bool ShouldSave() const;
    bool ShouldSaveToLevelFile() const;
    virtual bool CanBringHome() const;

    std::shared_ptr<SaveData_DrawnObject> GetSaveDataObject();
    void InitFromSaveData(const SaveData_DrawnObject& record);

    // The restored object, or a loot orb that holds the record when the kind can't be made.
    static std::string NameToday(const std::string& saved);  // of a kind that was renamed
    static DrawnObject* LoadFromSave_Entity(const std::shared_ptr<SaveData_DrawnObject>& record,
                                            bool droppedFromInstanceLoot);
    // The record of a fresh object that never stands on the board.
    static std::shared_ptr<SaveData_DrawnObject> Create_SaveData(const MatchObjectDefinition& definition);

    static std::vector<DrawnObject*> GetSaveList();
    static std::vector<std::shared_ptr<SaveData_DrawnObject>> GetSaveDataForAllDrawnObjects();
    static std::vector<DrawnObject*> GetCanBringHomeList();

    virtual bool IsMergeableFromDragonBookUI() const;
    static bool IsTypeMergeableFromDragonBook(const MatchObjectDefinition& definition);
    static int CountMergesForDragonBookPIP();

protected:
    std::shared_ptr<const SaveData_DrawnObject> m_placeholderRecord;  // of what a placeholder stands for

private:
    void SaveUse(SaveData_DrawnObject& data) const;
    void RestoreUse(const SaveData_DrawnObject& data);

    int m_version = 6;                             // of the form in which it was saved last
    std::shared_ptr<const TvSyncObject> m_others;  // what this version of the game doesn't know of it
};
