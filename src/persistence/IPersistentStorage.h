#pragma once

#include <string>
#include <string_view>

namespace persistence {

// The format of a save in its file. Any thread may use it.
class IPersistentStorage {
public:
    virtual ~IPersistentStorage() = default;

    virtual std::string Encode(std::string_view contents) const = 0;

    // Throws when the bytes have another format; the path is for the message. Zero bytes may follow the
    // contents.
    virtual std::string Decode(std::string_view path, std::string_view bytes) const = 0;
};

}  // namespace persistence
