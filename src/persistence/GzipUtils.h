#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace persistence {

constexpr std::size_t mostProfileBytes = 16 << 20;  // the largest save that the game and its server accept

// The format in which the profile is sent. Any thread may call both functions.

std::string Compress(std::string_view data);

// Empty data gives an empty text. Throws when the data isn't a whole gzip stream, or holds more than this.
std::string Decompress(std::string_view data, std::size_t mostBytes);

}  // namespace persistence
