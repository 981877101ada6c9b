#pragma once

#include "persistence/IPersistentStorage.h"

namespace persistence {

// The contents as they are, to be read by developers.
class PlainFileStorage final : public IPersistentStorage {
public:
    std::string Encode(std::string_view contents) const override { return std::string(contents); }
    std::string Decode(std::string_view, std::string_view bytes) const override { return std::string(bytes); }
};

}  // namespace persistence
