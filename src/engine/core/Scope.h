#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Turns.h"
#include "engine/core/Type.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Holds the objects of one part of the program and brings them together: the whole run, a level, a level's
// scene. A class is named in a table; its object is made when somebody first needs it, with what its own
// description lists. Each scope sees those outside of it, and the nearest one answers.
//
//     scope.Add<ShopMediator, QuestHelper>().AddNow<GlobalQuests>().Publish<NoticeMediator>();
//     scope.Start();
//
// What a constructor may take:
//     T&             the one object of that class or interface
//     Every<I>       all that implement it, outer scopes first
//     Maybe<T>       may be absent
//     Later<T>       looked up at its first use: breaks a cycle
//     Holder<T>      an inner scope's object, for as long as it is there
//     Named<T, Id>   one of several objects of a class
//     Lifetime&, Scope&   those of the scope in which the object lives
class Scope {
public:
    explicit Scope(std::string name, Scope* outer = nullptr);
    ~Scope() { End(); }
    Scope(const Scope&) = delete;

    // The tables. Forward declarations are enough.
    template<class... T>
    Scope& Add() {
        (Add(TypeOf<T>(), false), ...);
        return *this;
    }
    template<class... T>
    Scope& AddNow() {  // made at the start
        (Add(TypeOf<T>(), true), ...);
        return *this;
    }
    template<class... T>
    Scope& Publish() {  // fills the Holder<T> of the outer scopes from the start to the end of this one
        (_published.push_back(&TypeOf<T>()), ...);
        return *this;
    }
    Scope& Add(const TypeList& types) {
        for (const Type* type : types.All()) {
            Add(*type, false);
        }
        return *this;
    }

    // An object that was made elsewhere and outlives the scope; or a shared one. `which` tells several of a
    // class apart.
    template<class T>
    Scope& Give(T& object, int which = 0) {
        return Give(std::shared_ptr<T>(std::shared_ptr<T>(), &object), which);
    }
    template<class T>
    Scope& Give(std::shared_ptr<T> object, int which = 0) {
        Give(IdOf<T>(), CompilerName<T>(), std::move(object), which);
        return *this;
    }

    // Makes what has to exist, fills the holders, then calls all OnInitialise. If anything fails, the scope
    // ends and the exception goes on to the caller.
    void Start();
    void Tick(float seconds);
    void LateTick(float seconds);

    // Ends the lifetime, empties the holders, calls OnDispose and destroys, the youngest first. Never from
    // inside one of its own calls: ask for it with AtFrameEnd.
    void End();

    template<class T>
    T& Get() {
        return *static_cast<T*>(Require(IdOf<T>(), CompilerName<T>(), 0));
    }
    template<class Interface>
    Interface& Get(const Type& type) {  // a class that is known only at run time
        return *static_cast<Interface*>(type.As(IdOf<Interface>(), Require(type.id, type.name, 0)));
    }
    template<class T>
    std::shared_ptr<T> Make() {  // a fresh object that belongs to the caller
        return std::static_pointer_cast<T>(TypeOf<T>().make(this));
    }

    // Makes nothing. Every need that nobody meets and every cycle, each as a sentence.
    std::vector<std::string> Check() const;

    const std::string& Name() const { return _name; }

    Lifetime life;

    // For the forms of arguments.
    void* Find(ClassId id, int which);  // makes it if it must; null when nobody has it
    void* Require(ClassId id, std::string_view name, int which);
    std::vector<void*> FindAll(ClassId id);
    struct Held {
        void* object = nullptr;
    };
    Held& HeldFor(ClassId id) { return _held[id]; }

private:
    struct Entry {
        const Type* type;  // null for given objects
        ClassId id;
        int which;
        std::string_view name;
        bool now;
        bool making = false;
        std::shared_ptr<void> object;

        void* As(ClassId wanted) const {
            return type ? type->As(wanted, object.get()) : id == wanted ? object.get() : nullptr;
        }
        bool Is(ClassId wanted) const { return type ? type->Is(wanted) : id == wanted; }
    };

    void Add(const Type& type, bool now);
    void Give(ClassId id, std::string_view name, std::shared_ptr<void> object, int which);
    void* MakeEntry(Entry& entry, ClassId wanted);
    const Entry* FindEntry(ClassId id, int which) const;
    template<class Turn, class F>
    void Each(const F& call);
    void FillHolders(bool filled);
    void CheckCycles(const Entry& entry, std::vector<const Entry*>& path,
                     std::vector<std::string>& faults) const;

    std::string _name;
    Scope* _outer;
    std::vector<std::unique_ptr<Entry>> _entries;  // in the order of the tables
    std::vector<Entry*> _made;                     // in the order of making
    std::vector<const Type*> _published;
    std::map<ClassId, Held> _held;
    bool _ended = false;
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
            for (void* one : std::exchange(_scope, nullptr)->FindAll(IdOf<T>())) {
                _all.push_back(static_cast<T*>(one));
            }
        }
        return _all;
    }

    mutable Scope* _scope;
    mutable std::vector<T*> _all;
};

template<class T>
class Maybe {
public:
    explicit Maybe(T* object) : _object(object) {}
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
            _object = &_scope->Get<T>();
        }
        return *_object;
    }

private:
    Scope* _scope;
    mutable T* _object = nullptr;
};

// Empty while the inner scope that publishes the object is not running: test it after every wait.
template<class T>
class Holder {
public:
    explicit Holder(const Scope::Held& held) : _held(&held) {}
    T* Get() const { return static_cast<T*>(_held->object); }
    explicit operator bool() const { return _held->object; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }

private:
    const Scope::Held* _held;
};

template<class T, auto Id>
class Named {
public:
    explicit Named(T& object) : _object(&object) {}
    T* operator->() const { return _object; }
    T& operator*() const { return *_object; }

private:
    T* _object;
};

template<class T>
struct Argument {
    static T& Take(Scope& scope) { return scope.Get<T>(); }
    static Need Described() { return {Need::Kind::One, IdOf<T>(), CompilerName<T>()}; }
};
template<class T>
struct Argument<Every<T>> {
    static Every<T> Take(Scope& scope) { return Every<T>(scope); }
    static Need Described() { return {Need::Kind::Every, IdOf<T>(), CompilerName<T>()}; }
};
template<class T>
struct Argument<Maybe<T>> {
    static Maybe<T> Take(Scope& scope) { return Maybe<T>(static_cast<T*>(scope.Find(IdOf<T>(), 0))); }
    static Need Described() { return {Need::Kind::Maybe, IdOf<T>(), CompilerName<T>()}; }
};
template<class T>
struct Argument<Later<T>> {
    static Later<T> Take(Scope& scope) { return Later<T>(scope); }
    static Need Described() { return {Need::Kind::Later, IdOf<T>(), CompilerName<T>()}; }
};
template<class T>
struct Argument<Holder<T>> {
    static Holder<T> Take(Scope& scope) { return Holder<T>(scope.HeldFor(IdOf<T>())); }
    static Need Described() { return {Need::Kind::Holder, IdOf<T>(), CompilerName<T>()}; }
};
template<class T, auto Id>
struct Argument<Named<T, Id>> {
    static Named<T, Id> Take(Scope& scope) {
        return Named<T, Id>(
            *static_cast<T*>(scope.Require(IdOf<T>(), CompilerName<T>(), static_cast<int>(Id))));
    }
    static Need Described() { return {Need::Kind::One, IdOf<T>(), CompilerName<T>(), static_cast<int>(Id)}; }
};
template<>
struct Argument<Lifetime> {
    static Lifetime& Take(Scope& scope) { return scope.life; }
    static Need Described() { return {Need::Kind::Lifetime, IdOf<Lifetime>(), "Lifetime"}; }
};
template<>
struct Argument<Scope> {
    static Scope& Take(Scope& scope) { return scope; }
    static Need Described() { return {Need::Kind::Scope, IdOf<Scope>(), "Scope"}; }
};
