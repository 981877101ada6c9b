#pragma once

#include <stdexcept>

// Thrown when code breaks the rules of a function or class that it uses. It is not meant to be caught, except
// where one faulty listener or system must not stop the others.
class Fault final : public std::logic_error {
public:
    using std::logic_error::logic_error;
};

[[noreturn]] void Fail(const char* sentence);
[[noreturn]] void Fail(const std::string& sentence);

// For programming mistakes only. Bad data and missing assets are logged and replaced by a default.
inline void Expect(bool condition, const char* sentence) {
    if (!condition) [[unlikely]] {
        Fail(sentence);
    }
}
