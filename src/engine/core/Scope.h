#pragma once

#include "engine/core/Needs.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// Holds the objects of one part of the program, such as the whole run, a level or a level's scene, and brings
// them together. A class is named in a table; its object is made when somebody first needs it, and is given
// what the class's description lists. Each scope sees the scopes around it, and the nearest one answers.
//
//     scope.Add<ShopMediator, QuestHelper, GlobalQuests>();
//     scope.Start();
//
// Needs.h tells what a constructor may take. If this scope has a T, each Holder<T> in the scopes around it
// holds that T from this scope's start to its end.
class Scope final : private LifetimeLink {
public:
    // The new scope ends before the outer one does, whoever owns it.
    explicit Scope(std::string name, Scope* outer = nullptr);
    ~Scope();
    Scope(const Scope&) = delete;

    // The tables, complete before the start. Forward declarations are enough.
    template<class... T>
    Scope& Add() {
        (Add(TypeOf<T>()), ...);
        return *this;
    }
    Scope& Add(const TypeList& types);

    // An object that was made elsewhere. The scope calls nothing on it and knows it only as a T, or by an
    // interface with `Give<IDevice>(phone)`. If the object has a `life`, the scope forgets it when that ends:
    // a class that may outlive it takes it as a Ref<T>. An id tells several objects of a class apart: a
    // Named<Camera, Lens::World> is what came with `Give(camera, Lens::World)`.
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
    Scope& Give(std::shared_ptr<T> object, Id... id) {  // which the scope keeps alive
        Give(Given<T>(id...), std::move(object), nullptr);
        return *this;
    }

    // The same for an object of a class that is known only at run time.
    Scope& Give(const Type& type, void* object, Lifetime& ends);

    // Makes the objects that must exist from the start, fills the holders, then calls all OnInitialise. If
    // anything fails, the scope ends and the exception goes on to the caller.
    void Start();
    void Tick(float seconds);
    void LateTick(float seconds);

    // Ends the lifetime, empties the holders, calls OnDispose and destroys the objects, the youngest first.
    // Never call it while one of the objects is being called: use AtFrameEnd there.
    void End();

    template<class T>
    T& Get() {
        return Argument<T>::Take(*this);
    }
    template<class Interface>
    Interface& Get(const Type& type) {  // a class that is known only at run time
        return *static_cast<Interface*>(Find(type, IdOf<Interface>()));
    }
    template<class T>
    std::shared_ptr<T> Make() {  // a fresh object that belongs to the caller
        return std::static_pointer_cast<T>(Make(TypeOf<T>()));
    }

    // The scope's classes with this interface, in the order of its tables, whether they were made or not.
    template<class Interface>
    TypeList Classes() const {
        return Classes(IdOf<Interface>());
    }
    TypeList Classes(ClassId interface) const;

    // Whether a class with this need could be made here, as the tables stand. Makes nothing.
    bool Provides(const Need& need) const { return Look(need).fault.empty(); }

    // Every need that can't be met and every cycle, each as a sentence. Makes nothing.
    std::vector<std::string> Check() const;

    const std::string& Name() const { return _name; }

    Lifetime life;

private:
    friend Supply;
    friend ScopeEntry;
    using Entry = ScopeEntry;
    class Call;
    struct Found {
        Entry* entry;
        std::string fault;
    };
    struct Wanted {
        Held* holder;
        Found found;
    };

    template<class T, class... Id>
    static Need Given(Id... id) {
        static_assert(sizeof(T) > 0, "include the header of what is given");
        return {Need::Kind::One, IdOf<T>(), CompilerName<T>(), {static_cast<int>(id)...}};
    }

    void LifetimeEnded() override { End(); }
    void Add(const Type& type);
    void Give(const Need& as, std::shared_ptr<void> object, Lifetime* ends);
    Found Look(const Need& need) const;
    Found LookHere(const Need& need) const;
    void ListHolders();
    std::vector<Wanted> WantedOutside() const;
    void* Find(const Need& need);
    std::vector<void*> FindAll(ClassId id);
    Entry* Provide(const Need& need);
    void* Find(const Type& type, ClassId interface);
    void MakeEntry(Entry& entry);
    std::shared_ptr<void> Make(const Type& type);
    template<class Turn, class F>
    void Each(const F& call);
    void EmptyHolders();
    void CheckCycles(const Type& type, std::vector<const Type*>& path, std::vector<const Type*>& known,
                     std::vector<std::string>& faults) const;

    std::string _name;
    Scope* _outer;
    std::vector<std::unique_ptr<Entry>> _entries;  // in the order of the tables
    std::vector<Entry*> _made;                     // in the order of making
    std::vector<const Type*> _making;              // each needed by the one before it
    std::map<ClassId, Held> _held;
    int _calls = 0;  // running now, of objects in this scope and its inner ones
    bool _started = false;
    bool _ended = false;
};
