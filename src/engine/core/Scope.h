#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Turns.h"
#include "engine/core/Type.h"

#include <map>
#include <memory>
#include <optional>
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
class Scope final : private LifetimeLink {
public:
    // It ends before the outer one does, whoever owns it.
    explicit Scope(std::string name, Scope* outer = nullptr);
    ~Scope();
    Scope(const Scope&) = delete;

    // The tables, complete before the start. Forward declarations are enough.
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
        (_published.push_back({Argument<T>::Described(), nullptr}), ...);
        return *this;
    }
    Scope& Add(const TypeList& types);

    // The same for a class that a table names at run time.
    enum class As { MadeOnUse, MadeNow, Published };
    Scope& Add(const Type& type, As how);

    // An object that was made elsewhere. The scope calls nothing on it and knows it as T alone; an interface
    // is chosen by `Give<IDevice>(phone)`. If the object has a `life`, it is forgotten when that ends: a
    // class that may outlive it takes it as a Ref<T>. An id tells several of a class apart: who takes a
    // Named<Camera, Lens::World> gets what came with `Give(camera, Lens::World)`.
    template<class T, class... Id>
    Scope& Give(T& object, Id... id) {
        Lifetime* ends = nullptr;
        if constexpr (requires { static_cast<Lifetime&>(object.life); }) {
            ends = &object.life;
        }
        Give(Given<T>(id...), std::shared_ptr<T>(std::shared_ptr<T>(), &object), ends);
        return *this;
    }
    template<class T, class... Id>
    Scope& Give(std::shared_ptr<T> object, Id... id) {  // and is kept alive by the scope
        Give(Given<T>(id...), std::move(object), nullptr);
        return *this;
    }

    // The same for an object of a class that is known only at run time. Holders find it, too.
    Scope& Give(const Type& type, void* object, Lifetime& ends);

    // Makes what has to exist, fills the holders, then calls all OnInitialise. If anything fails, the scope
    // ends and the exception goes on to the caller.
    void Start();
    void Tick(float seconds);
    void LateTick(float seconds);

    // Ends the lifetime, empties the holders, calls OnDispose and destroys, the youngest first. Never from
    // inside a call of one of its objects: ask for it with AtFrameEnd.
    void End();

    template<class T>
    T& Get() {
        return *static_cast<T*>(Find(Argument<T>::Described()));
    }
    template<class Interface>
    Interface& Get(const Type& type) {  // a class that is known only at run time
        return *static_cast<Interface*>(Find(type, IdOf<Interface>()));
    }
    template<class T>
    std::shared_ptr<T> Make() {  // a fresh object that belongs to the caller
        return std::static_pointer_cast<T>(Make(TypeOf<T>()));
    }

    // The classes of this scope that are such, in the order of its tables, whether they were made or not.
    template<class Interface>
    TypeList Classes() const {
        return Classes(IdOf<Interface>());
    }
    TypeList Classes(ClassId interface) const;

    // Whether a class that needs it could be made here as the tables stand. Makes nothing either.
    bool Provides(const Need& need) const { return Look(need).fault.empty(); }

    // Makes nothing. Every need that can't be met and every cycle, each as a sentence.
    std::vector<std::string> Check() const;

    const std::string& Name() const { return _name; }

    Lifetime life;

    // For the forms of arguments below.
    void* Find(const Need& need);  // makes it if it must; null when it is allowed to be absent
    std::vector<void*> FindAll(ClassId id);
    struct Entry;
    struct Held {
        const Entry* entry = nullptr;
        void* As(ClassId id) const;
    };
    const Held& HeldFor(ClassId id) { return _held[id]; }

private:
    class Call;
    struct Found {
        Entry* entry;
        std::string fault;
    };
    struct Published {
        Need need;
        const Entry* entry;
    };

    template<class T, class... Id>
    static Need Given(Id... id) {
        static_assert(sizeof(T) > 0, "include the header of what is given");
        return {Need::Kind::One, IdOf<T>(), CompilerName<T>(), {static_cast<int>(id)...}};
    }

    void LifetimeEnded() override { End(); }
    void Add(const Type& type, bool now);
    void Give(const Need& as, std::shared_ptr<void> object, Lifetime* ends);
    Found Look(const Need& need) const;
    Entry* Provide(const Need& need);
    void* Find(const Type& type, ClassId interface);
    void MakeEntry(Entry& entry);
    std::shared_ptr<void> Make(const Type& type);
    template<class Turn, class F>
    void Each(const F& call);
    void FillHolders();
    void EmptyHolders();
    void CheckCycles(const Type& type, std::vector<const Type*>& path, std::vector<const Type*>& known,
                     std::vector<std::string>& faults) const;

    std::string _name;
    Scope* _outer;
    std::vector<std::unique_ptr<Entry>> _entries;  // in the order of the tables
    std::vector<Entry*> _made;                     // in the order of making
    std::vector<const Type*> _making;              // each for the one before it
    std::vector<Published> _published;
    std::map<ClassId, Held> _held;
    int _calls = 0;  // of objects in this scope and in those inside of it
    bool _started = false;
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
            for (void* one : _scope->FindAll(IdOf<T>())) {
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
    explicit Maybe(Scope& scope) : _object(static_cast<T*>(scope.Find(Argument<Maybe>::Described()))) {}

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
    explicit Holder(Scope& scope) : _held(&scope.HeldFor(IdOf<T>())) {}

    T* Get() const { return static_cast<T*>(_held->As(IdOf<T>())); }
    explicit operator bool() const { return Get(); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }

private:
    const Scope::Held* _held;
};

template<class T, auto Id>
class Named {
public:
    explicit Named(Scope& scope) : _object(static_cast<T*>(scope.Find(Argument<Named>::Described()))) {}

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
    static Lifetime& Take(Scope& scope) { return scope.life; }
    static Need Described() { return {Need::Kind::Lifetime, IdOf<Lifetime>(), "Lifetime"}; }
};
template<>
struct Argument<Scope> {
    static Scope& Take(Scope& scope) { return scope; }
    static Need Described() { return {Need::Kind::Scope, IdOf<Scope>(), "Scope"}; }
};
