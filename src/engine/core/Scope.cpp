#include "engine/core/Scope.h"

#include "engine/core/Expect.h"
#include "engine/core/Failure.h"

#include <algorithm>

Scope::Scope(std::string name, Scope* outer) : _name(std::move(name)), _outer(outer) {}

void Scope::Add(const Type& type, bool now) {
    Expect(type.make, "A scope can only hold classes that can be made.");
    const bool turns = type.Is(IdOf<IInitialise>()) || type.Is(IdOf<ITick>()) || type.Is(IdOf<ILateTick>()) ||
                       type.Is(IdOf<IDispose>());
    _entries.push_back(
        std::make_unique<Entry>(Entry{&type, type.id, 0, type.name, now || turns, false, nullptr}));
}

void Scope::Give(ClassId id, std::string_view name, std::shared_ptr<void> object, int which) {
    _entries.push_back(
        std::make_unique<Entry>(Entry{nullptr, id, which, name, false, false, std::move(object)}));
}

const Scope::Entry* Scope::FindEntry(ClassId id, int which) const {
    const Entry* found = nullptr;
    for (const std::unique_ptr<Entry>& entry : _entries) {
        if (entry->Is(id) && entry->which == which) {
            if (found && entry->id != id) {
                if (found->id == id) {
                    continue;  // the class itself, not one that derives from it
                }
                Fail("Both " + std::string(found->name) + " and " + std::string(entry->name) +
                     " could be meant in " + _name + "; ask for Every<> or for the class.");
            }
            found = entry.get();
        }
    }
    return found;
}

void* Scope::Find(ClassId id, int which) {
    for (Scope* scope = this; scope; scope = scope->_outer) {
        if (const Entry* entry = scope->FindEntry(id, which)) {
            return scope->MakeEntry(const_cast<Entry&>(*entry), id);
        }
    }
    return nullptr;
}

void* Scope::Require(ClassId id, std::string_view name, int which) {
    void* object = Find(id, which);
    if (!object) {
        Fail("Nobody provides " + std::string(name) + " in " + _name + ".");
    }
    return object;
}

std::vector<void*> Scope::FindAll(ClassId id) {
    std::vector<void*> all = _outer ? _outer->FindAll(id) : std::vector<void*>();
    for (std::size_t i = 0; i < _entries.size(); ++i) {
        if (_entries[i]->Is(id)) {
            void* one = MakeEntry(*_entries[i], id);
            if (std::find(all.begin(), all.end(), one) == all.end()) {
                all.push_back(one);
            }
        }
    }
    return all;
}

void* Scope::MakeEntry(Entry& entry, ClassId wanted) {
    if (!entry.object) {
        Expect(!_ended, "A scope that has ended makes no objects.");
        if (entry.making) {
            Fail(std::string(entry.name) +
                 " needs itself through others; one of them has to take it as Later<>.");
        }
        entry.making = true;
        try {
            entry.object = entry.type->make(this);
        } catch (...) {
            entry.making = false;
            throw;
        }
        entry.making = false;
        _made.push_back(&entry);
    }
    return entry.As(wanted);
}

template<class Turn, class F>
void Scope::Each(const F& call) {
    for (std::size_t i = 0; i < _entries.size() && !_ended; ++i) {
        const Entry& entry = *_entries[i];
        if (Turn* turn = entry.type && entry.object ? static_cast<Turn*>(entry.As(IdOf<Turn>())) : nullptr) {
            call(*turn, entry);
        }
    }
}

void Scope::FillHolders(bool filled) {
    for (const Type* type : _published) {
        void* object = filled ? Find(type->id, 0) : nullptr;
        for (Scope* scope = this; scope; scope = scope->_outer) {
            scope->HeldFor(type->id).object = object;
            for (const Type::Base& base : type->bases) {
                scope->HeldFor(base.id).object = object ? base.cast(object) : nullptr;
            }
        }
    }
}

void Scope::Start() {
    try {
        for (std::size_t i = 0; i < _entries.size(); ++i) {
            if (_entries[i]->now) {
                MakeEntry(*_entries[i], _entries[i]->id);
            }
        }
        FillHolders(true);
        Each<IInitialise>([](IInitialise& one, const Entry&) { one.OnInitialise(); });
    } catch (...) {
        End();
        throw;
    }
}

void Scope::Tick(float seconds) {
    Each<ITick>(
        [seconds](ITick& one, const Entry& entry) { Guarded(entry.name, [&] { one.OnTick(seconds); }); });
}

void Scope::LateTick(float seconds) {
    Each<ILateTick>([seconds](ILateTick& one, const Entry& entry) {
        Guarded(entry.name, [&] { one.OnLateTick(seconds); });
    });
}

void Scope::End() {
    if (_ended) {
        return;
    }
    life.End();
    FillHolders(false);
    for (std::size_t i = _made.size(); i-- > 0;) {
        if (IDispose* one = static_cast<IDispose*>(_made[i]->As(IdOf<IDispose>()))) {
            Guarded(_made[i]->name, [one] { one->OnDispose(); });
        }
    }
    _ended = true;
    while (!_made.empty()) {
        Entry* youngest = _made.back();
        _made.pop_back();
        const std::shared_ptr<void> object = std::move(youngest->object);
    }
}

std::vector<std::string> Scope::Check() const {
    std::vector<std::string> faults;
    for (const std::unique_ptr<Entry>& entry : _entries) {
        for (const Need& need : entry->type ? entry->type->needs : std::vector<Need>()) {
            if (need.kind != Need::Kind::One && need.kind != Need::Kind::Later) {
                continue;
            }
            const Scope* scope = this;
            while (scope && !scope->FindEntry(need.id, need.which)) {
                scope = scope->_outer;
            }
            if (!scope) {
                faults.push_back(std::string(entry->name) + " needs " + std::string(need.name) +
                                 ", which nobody provides in " + _name);
            }
        }
        std::vector<const Entry*> path;
        CheckCycles(*entry, path, faults);
    }
    return faults;
}

// Each cycle is told once, by the class in it that stands first in the table.
void Scope::CheckCycles(const Entry& entry, std::vector<const Entry*>& path,
                        std::vector<std::string>& faults) const {
    const auto known = std::find(path.begin(), path.end(), &entry);
    if (known != path.end()) {
        const auto earlier = [this](const Entry* one) {
            return std::find_if(_entries.begin(), _entries.end(),
                                [one](const auto& other) { return other.get() == one; }) -
                   _entries.begin();
        };
        const bool first = known == path.begin() &&
                           std::all_of(path.begin(), path.end(),
                                       [&](const Entry* one) { return earlier(one) >= earlier(&entry); });
        std::string cycle;
        for (const Entry* one : path) {
            cycle += std::string(one->name) + " > ";
        }
        if (first) {
            faults.push_back(cycle + std::string(entry.name));
        }
        return;
    }
    path.push_back(&entry);
    for (const Need& need : entry.type ? entry.type->needs : std::vector<Need>()) {
        const bool atOnce = need.kind == Need::Kind::One || need.kind == Need::Kind::Maybe;
        if (const Entry* next = atOnce ? FindEntry(need.id, need.which) : nullptr) {
            CheckCycles(*next, path, faults);
        }
    }
    path.pop_back();
}
