#include "persistence/EncryptedFileStorage.h"

#include "persistence/ProfileSerializationException.h"

#include <fmt/format.h>

#include <cstdint>

namespace persistence {

namespace {

constexpr std::int32_t binaryFormatVersion = 1;
constexpr std::size_t versionSize = 4;

// Lowest byte first, on every machine.
std::string VersionBytes() {
    std::string bytes;
    for (std::size_t i = 0; i < versionSize; ++i) {
        bytes += static_cast<char>(binaryFormatVersion >> 8 * i);
    }
    return bytes;
}

std::int32_t VersionOf(std::string_view bytes) {
    std::uint32_t version = 0;
    for (std::size_t i = 0; i < versionSize; ++i) {
        version |= static_cast<std::uint32_t>(static_cast<unsigned char>(bytes[i])) << 8 * i;
    }
    return static_cast<std::int32_t>(version);
}

}  // namespace

std::string EncryptedFileStorage::Encode(std::string_view contents) const {
    return VersionBytes() + _cipher.Encrypt(contents);
}

std::string EncryptedFileStorage::Decode(std::string_view path, std::string_view bytes) const {
    if (bytes.size() < versionSize) {
        throw ProfileSerializationException(std::string(path) + ": The file ends within its version");
    }
    if (const std::int32_t version = VersionOf(bytes); version != binaryFormatVersion) {
        throw ProfileSerializationException(
            fmt::format("{}: File version mismatch: loadedVersion={}, currentVersion={}", path, version,
                        binaryFormatVersion));
    }
    return _cipher.Decrypt(bytes.substr(versionSize));
}

}  // namespace persistence
