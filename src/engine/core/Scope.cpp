#include "engine/core/Scope.h"

#include "engine/core/Expect.h"
#include "engine/core/Failure.h"

#include <algorithm>

// A class of the tables, or an object that was given.
struct ScopeEntry final : LifetimeLink {
    ScopeEntry(Scope& scope, const Type& listed, bool atStart)
        : owner(scope), as{Need::Kind::One, listed.id, listed.name}, type(&listed), now(atStart) {}
    ScopeEntry(Scope& scope, const Need& known, std::shared_ptr<void> given, Lifetime* ends)
        : owner(scope), as(known), object(std::move(given)) {
        if (ends) {
            Join(*ends);
        }
    }

    bool Is(ClassId id) const { return type ? type->Is(id) : object && as.id == id; }
    void* As(ClassId id) const { return type ? type->As(id, object.get()) : object.get(); }
    template<class Turn>
    Turn* Called() const {  // null if it was given, has no such turn or isn't made
        return type ? static_cast<Turn*>(As(IdOf<Turn>())) : nullptr;
    }
    void LifetimeEnded() override { object = nullptr; }

    Scope& owner;
    Need as;
    const Type* type = nullptr;  // null for an object that was given
    bool now = false;
    std::shared_ptr<void> object;
};

// While one of its objects is being called, neither the scope nor those around it can end.
class Scope::Call {
public:
    explicit Call(Scope& scope) : _scope(scope) { Count(1); }
    ~Call() { Count(-1); }
    Call(const Call&) = delete;

private:
    void Count(int change) {
        for (Scope* scope = &_scope; scope; scope = scope->_outer) {
            scope->_calls += change;
        }
    }

    Scope& _scope;
};

namespace {

// "X > Y > X" when the path already leads through the next class, else empty.
std::string CycleIn(const std::vector<const Type*>& path, const Type& next) {
    std::string cycle;
    for (auto step = std::find(path.begin(), path.end(), &next); step != path.end(); ++step) {
        cycle.append((*step)->name).append(" > ");
    }
    return cycle.empty() ? cycle : cycle.append(next.name);
}

std::string Unmet(std::string_view who, const std::string& fault) {
    return std::string(who).append(" needs ").append(fault);
}

}  // namespace

Scope::Scope(std::string name, Scope* outer) : _name(std::move(name)), _outer(outer) {
    if (outer) {
        Join(outer->life);
    }
}

Scope::~Scope() { End(); }

Scope& Scope::Add(const TypeList& types) {
    for (const Type* type : types.All()) {
        Add(*type);
    }
    return *this;
}

void Scope::Add(const Type& type) {
    Expect(!_started, "The tables of a scope are complete before it starts.");
    if (!type.make) {
        Fail(std::string(type.name) + " can't be made; maybe its description lacks Needs<>.");
    }
    const bool called = type.Is(IdOf<IInitialise>()) || type.Is(IdOf<ITick>()) ||
                        type.Is(IdOf<ILateTick>()) || type.Is(IdOf<IDispose>());
    _entries.push_back(std::make_unique<Entry>(*this, type, called));
}

void Scope::Give(const Need& as, std::shared_ptr<void> object, Lifetime* ends) {
    _entries.push_back(std::make_unique<Entry>(*this, as, std::move(object), ends));
    _made.push_back(_entries.back().get());
}

Scope& Scope::Give(const Type& type, void* object, Lifetime& ends) {
    const Need as{Need::Kind::One, type.id, type.name};
    Give(as, std::shared_ptr<void>(std::shared_ptr<void>(), object), &ends);
    return *this;
}

// The nearest scope that has it decides.
Scope::Found Scope::Look(const Need& need) const {
    const bool optional = need.kind == Need::Kind::Maybe;
    if (!optional && need.kind != Need::Kind::One && need.kind != Need::Kind::Later) {
        return {};
    }
    for (const Scope* scope = this; scope; scope = scope->_outer) {
        if (Found found = scope->LookHere(need); found.entry || !found.fault.empty()) {
            return found;
        }
    }
    return {nullptr, optional ? "" : std::string(need.name) + ", which nobody provides in " + _name};
}

Scope::Found Scope::LookHere(const Need& need) const {
    Found found{};
    for (const std::unique_ptr<Entry>& entry : _entries) {
        if (entry->as.which != need.which || !entry->Is(need.id)) {
            continue;
        }
        if (found.entry) {
            return {nullptr, std::string(need.name) + ", which could be " +
                                 std::string(found.entry->as.name) + " or " + std::string(entry->as.name) +
                                 " in " + _name};
        }
        found.entry = entry.get();
    }
    return found;
}

// Lists the holders that the classes in the tables will take, even before these classes are made.
void Scope::ListHolders() {
    for (const std::unique_ptr<Entry>& entry : _entries) {
        if (!entry->type) {
            continue;
        }
        for (const Need& need : entry->type->needs) {
            if (need.kind == Need::Kind::Holder) {
                _held[need.id].name = need.name;
            }
        }
    }
}

// The holders in outer scopes for which this scope has an object.
std::vector<Scope::Wanted> Scope::WantedOutside() const {
    std::vector<Wanted> wanted;
    for (Scope* scope = _outer; scope; scope = scope->_outer) {
        scope->ListHolders();
        for (auto& [id, holder] : scope->_held) {
            Found found = LookHere({Need::Kind::One, id, holder.name});
            if (found.entry || !found.fault.empty()) {
                wanted.push_back({&holder, std::move(found)});
            }
        }
    }
    return wanted;
}

Scope::Entry* Scope::Provide(const Need& need) {
    const Found found = Look(need);
    if (!found.fault.empty()) {
        Fail(Unmet(_making.empty() ? "Somebody" : _making.back()->name, found.fault));
    }
    if (found.entry) {
        found.entry->owner.MakeEntry(*found.entry);
    }
    return found.entry;
}

TypeList Scope::Classes(ClassId interface) const {
    TypeList classes;
    for (const std::unique_ptr<Entry>& entry : _entries) {
        if (entry->type && entry->type->Is(interface)) {
            classes.Add(*entry->type);
        }
    }
    return classes;
}

void* Scope::Find(const Need& need) {
    const Entry* entry = Provide(need);
    return entry ? entry->As(need.id) : nullptr;
}

void* Scope::Find(const Type& type, ClassId interface) {
    void* object = type.As(interface, Find({Need::Kind::One, type.id, type.name}));
    Expect(object, "A class is asked for as something that its description doesn't list.");
    return object;
}

std::vector<void*> Scope::FindAll(ClassId id) {
    std::vector<void*> all = _outer ? _outer->FindAll(id) : std::vector<void*>();
    for (std::size_t i = 0; i < _entries.size(); ++i) {
        if (_entries[i]->Is(id)) {
            MakeEntry(*_entries[i]);
            void* one = _entries[i]->As(id);
            if (std::find(all.begin(), all.end(), one) == all.end()) {
                all.push_back(one);
            }
        }
    }
    return all;
}

void Scope::MakeEntry(Entry& entry) {
    if (!entry.object) {
        Expect(!_ended, "A scope that has ended makes no objects.");
        entry.object = Make(*entry.type);
        _made.push_back(&entry);
    }
}

std::shared_ptr<void> Scope::Make(const Type& type) {
    if (const std::string cycle = CycleIn(_making, type); !cycle.empty()) {
        Fail(cycle + ": one of them has to take the next as Later<>.");
    }
    _making.push_back(&type);
    std::shared_ptr<void> made;
    try {
        made = type.make(this);
    } catch (...) {
        _making.pop_back();
        throw;
    }
    _making.pop_back();
    return made;
}

template<class Turn, class F>
void Scope::Each(const F& call) {
    const Call running(*this);
    for (std::size_t i = 0; i < _entries.size(); ++i) {
        const Entry& entry = *_entries[i];
        if (Turn* turn = entry.Called<Turn>()) {
            call(*turn, entry.as.name);
        }
    }
}

void Scope::Start() {
    Expect(!_started && !_ended, "A scope starts once.");
    try {
        const std::vector<Wanted> wanted = WantedOutside();
        for (const Wanted& one : wanted) {
            if (!one.found.entry) {
                Fail(Unmet("A Holder<>", one.found.fault));
            }
            one.found.entry->now = true;
        }
        for (std::size_t i = 0; i < _entries.size(); ++i) {
            if (_entries[i]->now) {
                MakeEntry(*_entries[i]);
            }
        }
        _started = true;
        for (const Wanted& one : wanted) {
            one.holder->entry = one.found.entry;
        }
        Each<IInitialise>([](IInitialise& one, std::string_view) { one.OnInitialise(); });
    } catch (...) {
        End();
        throw;
    }
}

void Scope::Tick(float seconds) {
    Each<ITick>(
        [seconds](ITick& one, std::string_view name) { Guarded(name, [&] { one.OnTick(seconds); }); });
}

void Scope::LateTick(float seconds) {
    Each<ILateTick>([seconds](ILateTick& one, std::string_view name) {
        Guarded(name, [&] { one.OnLateTick(seconds); });
    });
}

void Scope::End() {
    if (_ended) {
        return;
    }
    Expect(_calls == 0, "A scope can't end while one of its objects is called. Ask for it with AtFrameEnd.");
    Leave();
    life.End();
    EmptyHolders();
    {
        const Call running(*this);
        for (std::size_t i = _made.size(); i-- > 0;) {
            const Entry& entry = *_made[i];
            if (IDispose* one = entry.Called<IDispose>()) {
                Guarded(entry.as.name, [one] { one->OnDispose(); });
            }
        }
    }
    _ended = true;
    while (!_made.empty()) {
        const std::shared_ptr<void> youngest = std::move(_made.back()->object);
        _made.pop_back();
    }
}

// Holders may already hold objects of the next level: those stay.
void Scope::EmptyHolders() {
    for (Scope* scope = _outer; scope; scope = scope->_outer) {
        for (auto& [id, holder] : scope->_held) {
            if (holder.entry && &holder.entry->owner == this) {
                holder.entry = nullptr;
            }
        }
    }
}

void* Held::As(ClassId id) const { return entry ? entry->As(id) : nullptr; }

void* Supply::One(Scope& scope, const Need& need) { return scope.Find(need); }
std::vector<void*> Supply::All(Scope& scope, ClassId id) { return scope.FindAll(id); }
Lifetime& Supply::Life(Scope& scope) { return scope.life; }

const Held& Supply::Holder(Scope& scope, const Need& need) {
    Held& holder = scope._held[need.id];
    holder.name = need.name;
    return holder;
}

std::vector<std::string> Scope::Check() const {
    std::vector<std::string> faults;
    const auto check = [&](std::string_view who, const Need& need) {
        if (const Found found = Look(need); !found.fault.empty()) {
            faults.push_back(Unmet(who, found.fault));
        }
    };
    std::vector<const Type*> path;
    std::vector<const Type*> known;
    for (const std::unique_ptr<Entry>& entry : _entries) {
        if (entry->type) {
            for (const Need& need : entry->type->needs) {
                check(entry->as.name, need);
            }
            CheckCycles(*entry->type, path, known, faults);
        }
    }
    for (const Wanted& one : WantedOutside()) {
        if (!one.found.entry) {
            faults.push_back(Unmet("A Holder<>", one.found.fault));
        }
    }
    return faults;
}

void Scope::CheckCycles(const Type& type, std::vector<const Type*>& path, std::vector<const Type*>& known,
                        std::vector<std::string>& faults) const {
    if (std::string cycle = CycleIn(path, type); !cycle.empty()) {
        faults.push_back(std::move(cycle));
    } else if (std::find(known.begin(), known.end(), &type) == known.end()) {
        known.push_back(&type);
        path.push_back(&type);
        for (const Need& need : type.needs) {
            const Entry* next = need.kind == Need::Kind::Later ? nullptr : Look(need).entry;
            if (next && next->type && &next->owner == this) {  // an outer scope knows nothing of this one
                CheckCycles(*next->type, path, known, faults);
            }
        }
        path.pop_back();
    }
}
