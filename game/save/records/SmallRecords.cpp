#include "game/save/records/SmallRecords.h"

#include "engine/host/Log.h"

void SaveData_TimeStamp::Write(TvBinaryWriter&) const { UNBUILT("binary saves"); }
void SaveData_TimeStamp::Read(TvBinaryReader&) { UNBUILT("binary saves"); }
