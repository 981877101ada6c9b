#include "persistence/GzipUtils.h"

#include "engine/core/Expect.h"

#include <zlib.h>

#include <array>
#include <stdexcept>

namespace persistence {

namespace {

constexpr int gzip = 16 + MAX_WBITS;

Bytef* ZlibBytes(std::string_view data) {
    return reinterpret_cast<Bytef*>(const_cast<char*>(data.data()));  // zlib only reads it
}

z_stream StreamOf(std::string_view data) {
    z_stream stream{};
    stream.next_in = ZlibBytes(data);
    stream.avail_in = static_cast<uInt>(data.size());
    return stream;
}

struct Inflating {
    explicit Inflating(std::string_view data) : stream(StreamOf(data)) {
        Expect(inflateInit2(&stream, gzip) == Z_OK, "There is memory to unpack something.");
    }
    ~Inflating() { inflateEnd(&stream); }
    Inflating(const Inflating&) = delete;

    z_stream stream;
};

}  // namespace

std::string Compress(std::string_view data) {
    z_stream stream = StreamOf(data);
    Expect(deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzip, 8, Z_DEFAULT_STRATEGY) == Z_OK,
           "There is memory to pack something.");
    std::string packed(deflateBound(&stream, data.size()), '\0');
    stream.next_out = ZlibBytes(packed);
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::string Decompress(std::string_view data, std::size_t mostBytes) {
    std::string unpacked;
    if (data.empty()) {
        return unpacked;
    }
    Inflating inflating(data);
    std::array<char, 65536> part;
    for (int state = Z_OK; state != Z_STREAM_END;) {
        inflating.stream.next_out = reinterpret_cast<Bytef*>(part.data());
        inflating.stream.avail_out = part.size();
        state = inflate(&inflating.stream, Z_NO_FLUSH);
        if (state != Z_OK && state != Z_STREAM_END) {
            throw std::runtime_error("This isn't a whole gzip stream.");
        }
        unpacked.append(part.data(), part.size() - inflating.stream.avail_out);
        if (unpacked.size() > mostBytes) {
            throw std::runtime_error("More was packed than is allowed.");
        }
    }
    return unpacked;
}

}  // namespace persistence
