/*
 * Turns values into bytes and back. The reader has to ask for the same types in the same order as
 * they were written, since nearly nothing in the data tells what follows.
 */
#include "game/save/records/TvBinaryStreams.h"

// Numbers are copied as they lie in memory, which gives the lowest byte first only on such a
// machine.
static_assert(std::endian::native == std::endian::little);

void TvBinaryWriter::Write(std::string_view text) {
    // Seven bits a byte, the lowest first; the eighth tells that another byte follows.
    for (uint32_t length = uint32_t(text.size()); true; length >>= 7) {
        // A length of 300 becomes 0xAC, 0x02: the low seven bits 0x2C with the eighth set, then
        // 300 >> 7 = 2.
        Put(uint8_t((length & 0x7F) | (length > 0x7F ? 0x80 : 0)));
        if (length <= 0x7F) break;
    }
    bytes.append(text);
}

void TvBinaryWriter::Write(Vec3 value) {
    Put(value.x);
    Put(value.y);
    Put(value.z);
}

void TvBinaryWriter::Write(const std::vector<std::string>& texts) {
    Put(0);
    Put(int(texts.size()));
    for (const std::string& text : texts) Write(text);
}

std::string_view TvBinaryReader::Next(size_t count) {
    // Subtracting can't wrap, as `at` never passes the end; at + count could.
    if (count > bytes.size() - at) throw std::runtime_error("the binary data ends too early");
    at += count;
    return std::string_view(bytes).substr(at - count, count);
}

int TvBinaryReader::ReadCount() {
    int count = Read<int>();
    // Each element takes at least one byte, so a larger count must be damaged; it is refused
    // before anything is read for it.
    if (count > 0 && size_t(count) > bytes.size() - at) throw std::runtime_error("a list is longer than its data");
    return std::max(count, 0);
}

std::string TvBinaryReader::ReadText() {
    uint64_t length = 0;
    for (int shift = 0; true; shift += 7) {
        uint8_t part = Take<uint8_t>();
        length |= uint64_t(part & 0x7F) << shift;
        if (part < 0x80) break;
        // The fifth byte, at shift 28, has to be the last.
        if (shift == 28) throw std::runtime_error("a text's length is malformed");
    }
    return std::string(Next(length));
}
