#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace persistence {

constexpr std::size_t mostProfileBytes = 16 << 20;  // the largest save that the game and its server take

// The form in which the profile travels. Both may be used by any thread.

std::string Compress(std::string_view data);

// Zero bytes unpack to zero bytes. Throws when the data is no whole gzip stream, or holds more than this.
std::string Decompress(std::string_view data, std::size_t mostBytes);

}  // namespace persistence
