/*
 * Reads a scrambled file block by block and puts each block right, by its place in the file,
 * before the stream hands it out.
 */
#include "game/assets/ABStream.h"

#include "game/assets/ABKey.h"

ABStream::ABStream(const std::filesystem::path& filePath) : std::istream(nullptr) {
    // The base is built before buffer exists, so it starts without one; rdbuf also clears the bad
    // state that this left.
    rdbuf(&buffer);
    if (!buffer.Open(filePath)) setstate(failbit);
}

ABStream::Buffer::int_type ABStream::Buffer::underflow() {
    // Asked before sgetn moves on, since Scramble needs the offset of the block's first byte.
    int64_t position = file.pubseekoff(0, std::ios::cur);
    std::streamsize count = file.sgetn(block.data(), block.size());
    if (count <= 0) return traits_type::eof();
    ABKey::Scramble(block.data(), count, position);
    setg(block.data(), block.data(), block.data() + count);
    return traits_type::to_int_type(block[0]);
}

ABStream::Buffer::pos_type ABStream::Buffer::seekoff(off_type by, std::ios::seekdir from, std::ios::openmode) {
    if (from == std::ios::cur) by -= egptr() - gptr();  // the file is ahead by what lies in the block
    pos_type place = file.pubseekoff(by, from);
    // An empty block makes the next read call underflow at the new place.
    setg(block.data(), block.data(), block.data());
    return place;
}
