/*
 * Implements the range functions that need the random source, the save record or text formatting,
 * which keeps their includes out of the header.
 */
#include "game/core/tables/Range.h"

#include "game/core/Globals.h"
#include "game/save/records/SmallRecords.h"

RangeF::RangeF(const SaveData_RangeF& data) : Min(data.m_min), Max(data.m_max) {}
SaveData_RangeF RangeF::GetSaveDataObject() const { return {Min, Max}; }
float RangeF::Span() const { return std::abs(Max - Min); }
float RangeF::Random() const { return Globals::Random(Min, Max); }
// Moves only the lower end: (1, 3) clamped at 2 becomes (2, 3), while a clamp at 0 changes
// nothing.
void RangeF::ClampMinAt(float clamp) { Min = std::max(Min, clamp); }
std::string RangeF::ToString() const { return fmt::format("RangeF: ({}, {})", Min, Max); }

int RangeI::Random() const { return Globals::RandomInt(Min, Max); }
std::string RangeI::ToString() const { return fmt::format("RangeI: [{}, {}]", Min, Max); }
std::string RangeI::ToReadableString() const {
    return Min == Max ? std::to_string(Min) : fmt::format("{}-{}", Min, Max);
}
