#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Type.h"

#include <cstddef>
#include <vector>

// A constructor may take these from the scope in which its object lives. The class's description lists the
// same in `Needs<>`. Functions called with CallWith may take them, too.
//     T&             the one object of that class or interface
//     Every<I>       all that implement it, outer scopes first
//     Maybe<T>       may be absent
//     Later<T>       looked up at its first use: breaks a cycle
//     Holder<T>      an inner scope's object, for as long as it is there
//     Named<T, Id>   one of several objects of a class
//     Lifetime&, Scope&   those of the scope in which the object lives

struct ScopeEntry;

struct Held {
    std::string_view name;
    const ScopeEntry* entry = nullptr;
    void* As(ClassId id) const;
};

// The forms below see only this much of a scope. Most classes see no more of it either, so a change to
// Scope.h recompiles few of them.
struct Supply {
    static void* One(Scope& scope, const Need& need);  // made if necessary; null if an optional one is absent
    static std::vector<void*> All(Scope& scope, ClassId id);
    static const Held& Holder(Scope& scope, const Need& need);
    static Lifetime& Life(Scope& scope);
};

template<class T>
class Every {
public:
    explicit Every(Scope& scope) : _scope(&scope) {}

    auto begin() const { return All().begin(); }
    auto end() const { return All().end(); }
    std::size_t size() const { return All().size(); }

private:
    // Looked up at the first use, so that one of them may need all of them.
    const std::vector<T*>& All() const {
        if (_scope) {
            for (void* one : Supply::All(*_scope, IdOf<T>())) {
                _all.push_back(static_cast<T*>(one));
            }
            _scope = nullptr;
        }
        return _all;
    }

    mutable Scope* _scope;
    mutable std::vector<T*> _all;
};

template<class T>
class Maybe {
public:
    explicit Maybe(Scope& scope)
        : _object(static_cast<T*>(Supply::One(scope, Argument<Maybe>::Described()))) {}

    explicit operator bool() const { return _object; }
    T* operator->() const { return _object; }
    T& operator*() const { return *_object; }

private:
    T* _object;
};

template<class T>
class Later {
public:
    explicit Later(Scope& scope) : _scope(&scope) {}

    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!_object) {
            _object = &Argument<T>::Take(*_scope);
        }
        return *_object;
    }

private:
    Scope* _scope;
    mutable T* _object = nullptr;
};

// Empty while no running inner scope has such an object: test it after every wait.
template<class T>
class Holder {
public:
    explicit Holder(Scope& scope) : _held(&Supply::Holder(scope, Argument<Holder>::Described())) {}

    T* Get() const { return static_cast<T*>(_held->As(IdOf<T>())); }
    explicit operator bool() const { return Get(); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }

private:
    const Held* _held;
};

template<class T, auto Id>
class Named {
public:
    explicit Named(Scope& scope)
        : _object(static_cast<T*>(Supply::One(scope, Argument<Named>::Described()))) {}

    T* operator->() const { return _object; }
    T& operator*() const { return *_object; }

private:
    T* _object;
};

template<class T>
struct Argument {
    static T& Take(Scope& scope) { return *static_cast<T*>(Supply::One(scope, Described())); }
    static Need Described() { return {Need::Kind::One, IdOf<T>(), CompilerName<T>()}; }
};

template<class Form, class T, Need::Kind kind>
struct ArgumentForm {
    static Form Take(Scope& scope) { return Form(scope); }
    static Need Described() { return {kind, IdOf<T>(), CompilerName<T>()}; }
};
template<class T>
struct Argument<Every<T>> : ArgumentForm<Every<T>, T, Need::Kind::Every> {};
template<class T>
struct Argument<Maybe<T>> : ArgumentForm<Maybe<T>, T, Need::Kind::Maybe> {};
template<class T>
struct Argument<Later<T>> : ArgumentForm<Later<T>, T, Need::Kind::Later> {};
template<class T>
struct Argument<Holder<T>> : ArgumentForm<Holder<T>, T, Need::Kind::Holder> {};
template<class T, auto Id>
struct Argument<Named<T, Id>> {
    static Named<T, Id> Take(Scope& scope) { return Named<T, Id>(scope); }
    static Need Described() {
        return {Need::Kind::One, IdOf<T>(), CompilerName<Named<T, Id>>(), static_cast<int>(Id)};
    }
};
template<>
struct Argument<Lifetime> {
    static Lifetime& Take(Scope& scope) { return Supply::Life(scope); }
    static Need Described() { return {Need::Kind::Lifetime, IdOf<Lifetime>(), "Lifetime"}; }
};
template<>
struct Argument<Scope> {
    static Scope& Take(Scope& scope) { return scope; }
    static Need Described() { return {Need::Kind::Scope, IdOf<Scope>(), "Scope"}; }
};

// Calls a function with arguments from the scope.
template<class R, class... A>
R CallWith(Scope& scope, R (*function)(A...)) {
    return function(Argument<std::remove_cvref_t<A>>::Take(scope)...);
}
