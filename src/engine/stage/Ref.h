#pragma once

#include "engine/core/Expect.h"

#include <cstddef>
#include <cstdint>
#include <type_traits>

// The base of objects and components of the stage, by which a reference can tell whether they still exist.
class Tracked {
public:
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

    struct Handle {
        std::uint32_t slot = 0;  // slot 0 is never alive
        std::uint32_t generation = 0;

        bool operator==(const Handle&) const = default;
    };

    static bool Alive(Handle handle);
    Handle GetHandle() const { return _handle; }

protected:
    Tracked();
    virtual ~Tracked();

    void Forget();  // from now on every reference reads as null, though the memory is still there

private:
    Handle _handle;
};

// A reference to an object, a component or an interface of a component, which reads as null from the moment
// its target is destroyed. Anything that lives longer than a frame keeps one of these, never a pointer.
template<class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : _target(target) {
        if (target) {
            _handle = TrackedOf(*target).GetHandle();
        }
    }
    Ref(T& target) : Ref(&target) {}

    T* Get() const { return Tracked::Alive(_handle) ? _target : nullptr; }
    explicit operator bool() const { return Tracked::Alive(_handle); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* const target = Get();
        Expect(target, "A reference leads to nothing: its target was never named, or is gone.");
        return *target;
    }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }

private:
    static const Tracked& TrackedOf(const T& target) {
        if constexpr (std::is_base_of_v<Tracked, T>) {
            return target;
        } else {
            return dynamic_cast<const Tracked&>(target);
        }
    }

    T* _target = nullptr;
    Tracked::Handle _handle;
};
