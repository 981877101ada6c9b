#pragma once

#include <stdexcept>

namespace persistence {

// A profile, or a part of one, that can't be saved or loaded.
class ProfileSerializationException final : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace persistence
