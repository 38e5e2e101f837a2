/*
 * Packs and unpacks gzip data held in memory, with zlib. Both directions point a z_stream at the
 * caller's bytes and at a growing or pre-sized string, and release zlib's state before they judge
 * the result. A failure to pack throws, while a failure to unpack answers none.
 */
#include "engine/io/Gzip.h"

#include <zlib.h>

namespace {

constexpr int gzipFormat = 15 + 16;  // the largest window, with gzip's header and checksum

// zlib declares its input pointer without const, though it only reads from it; the cast serves
// input and output alike.
Bytef* Bytes(std::string_view text) { return reinterpret_cast<Bytef*>(const_cast<char*>(text.data())); }

}  // namespace

std::string Gzip::Compress(std::string_view bytes) {
    z_stream stream{};
    if (bytes.size() > UINT_MAX ||
        deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipFormat, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("can't compress");
    // The bound covers the worst case for these settings, so it is asked after the setup, and one
    // call with Z_FINISH can complete the stream.
    std::string gzip(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = Bytes(bytes);
    stream.avail_in = uInt(bytes.size());
    stream.next_out = Bytes(gzip);
    stream.avail_out = uInt(gzip.size());
    int result = deflate(&stream, Z_FINISH);
    gzip.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw std::runtime_error("can't compress");
    return gzip;
}

std::optional<std::string> Gzip::Decompress(std::string_view gzip, size_t limit) {
    z_stream stream{};
    if (gzip.size() > UINT_MAX || inflateInit2(&stream, gzipFormat) != Z_OK) return std::nullopt;
    stream.next_in = Bytes(gzip);
    stream.avail_in = uInt(gzip.size());
    std::string bytes;
    int result = Z_OK;
    // With a limit of 10 the first room is 11 bytes: an eleventh byte ends the loop and the answer
    // is none. Under a large limit the buffer starts at 64 KiB and doubles. A stream that is cut
    // short makes inflate return something other than Z_OK once it gets no further.
    while (result == Z_OK && bytes.size() <= limit) {
        // One byte beyond the limit tells a full stream from one that goes on.
        size_t room = std::min(std::max<size_t>(bytes.size(), 1 << 16), limit + 1 - bytes.size());
        size_t filled = bytes.size();
        bytes.resize(filled + room);
        stream.next_out = Bytes(bytes) + filled;
        stream.avail_out = uInt(room);
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.resize(filled + room - stream.avail_out);
    }
    inflateEnd(&stream);
    if (result != Z_STREAM_END || bytes.size() > limit) return std::nullopt;
    return bytes;
}

bool Gzip::IsGzip(std::string_view bytes) { return bytes.starts_with("\x1f\x8b"); }
