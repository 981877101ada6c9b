#pragma once

#include <cstddef>
#include <new>
#include <type_traits>
#include <utility>

template<class Signature>
class Callback;

// Holds one callable and owns it. Captures up to the size of four pointers are kept in place; larger ones go
// to the heap. It does what std::function does, without its copies and without its header.
template<class R, class... A>
class Callback<R(A...)> {
public:
    Callback() = default;

    template<class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Callback> &&
             std::is_invocable_r_v<R, std::decay_t<F>&, A...>)
        Callback(F&& callable) {  // implicit, so that callers can pass a plain lambda
        using Callable = std::decay_t<F>;
        if constexpr (fits<Callable>) {
            new (_place) Callable(std::forward<F>(callable));
        } else {
            *reinterpret_cast<Callable**>(_place) = new Callable(std::forward<F>(callable));
        }
        _kind = &kindOf<Callable>;
    }

    Callback(Callback&& other) noexcept { Take(other); }
    Callback& operator=(Callback&& other) noexcept {
        if (this != &other) {
            Clear();
            Take(other);
        }
        return *this;
    }
    ~Callback() { Clear(); }

    explicit operator bool() const { return _kind != nullptr; }

    R operator()(A... arguments) const { return _kind->call(_place, std::forward<A>(arguments)...); }

private:
    struct Kind {
        R (*call)(std::byte*, A&&...);
        void (*move)(std::byte* from, std::byte* to);
        void (*destroy)(std::byte*);
    };

    static constexpr std::size_t room = 4 * sizeof(void*);

    template<class F>
    static constexpr bool fits = sizeof(F) <= room &&
                                 alignof(F) <= alignof(void*) && std::is_nothrow_move_constructible_v<F>;

    template<class F>
    static F& In(std::byte* place) {
        if constexpr (fits<F>) {
            return *std::launder(reinterpret_cast<F*>(place));
        } else {
            return **reinterpret_cast<F**>(place);
        }
    }

    template<class F>
    static constexpr Kind kindOf = {
        [](std::byte* place, A&&... arguments) -> R { return In<F>(place)(std::forward<A>(arguments)...); },
        [](std::byte* from, std::byte* to) {
            if constexpr (fits<F>) {
                new (to) F(std::move(In<F>(from)));
                In<F>(from).~F();
            } else {
                *reinterpret_cast<F**>(to) = &In<F>(from);
            }
        },
        [](std::byte* place) {
            if constexpr (fits<F>) {
                In<F>(place).~F();
            } else {
                delete &In<F>(place);
            }
        },
    };

    void Take(Callback& other) {
        if (other._kind) {
            other._kind->move(other._place, _place);
            _kind = std::exchange(other._kind, nullptr);
        }
    }

    void Clear() {
        if (const Kind* kind = std::exchange(_kind, nullptr)) {
            kind->destroy(_place);
        }
    }

    alignas(void*) mutable std::byte _place[room];
    const Kind* _kind = nullptr;
};
