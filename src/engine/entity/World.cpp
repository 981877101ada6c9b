#include "engine/entity/World.h"

#include "engine/core/Expect.h"
#include "engine/entity/Collector.h"

#include <algorithm>

namespace {

// Number 0 belongs to no world. A number is never given twice, so that a handle can't reach a later level.
std::vector<World*>& Worlds() {
    static std::vector<World*> worlds{nullptr};
    return worlds;
}

}  // namespace

World* FindWorld(std::uint32_t id) { return Worlds()[id]; }

void FailMissing(Entity entity, int kind) {
    Fail(entity.Alive() ? "The entity has no " + std::string(KindAt(kind).name) + "."
                        : "The entity is gone, and with it its " + std::string(KindAt(kind).name) + ".");
}

void FailPresent(Entity, int kind) {
    Fail("The entity already has a " + std::string(KindAt(kind).name) + ".");
}

World& Entity::InWorld() const {
    World* world = Home();
    Expect(world, "An entity that is gone can't be changed.");
    return *world;
}

void Entity::Destroy() {
    if (World* world = Home()) {
        world->Destroy(*this);
    }
}

World::World(std::string name, unsigned bit)
    : _name(std::move(name)), _bit(bit), _id(static_cast<std::uint32_t>(Worlds().size())) {
    Worlds().push_back(this);
}

World::~World() {
    Worlds()[_id] = nullptr;
    for (const auto& [kind, component] : _retired) {
        _pools[static_cast<std::size_t>(kind)].destroy(component);
    }
    for (std::size_t kind = 0; kind < mostKinds; ++kind) {
        for (const std::unique_ptr<Record>& record : _records) {
            if (void* component = record->components[kind]) {
                _pools[kind].destroy(component);
            }
        }
        for (void* component : _pools[kind].free) {
            _pools[kind].destroy(component);
        }
    }
}

Entity World::Create() {
    if (_free.empty()) {
        _free.push_back(static_cast<std::uint32_t>(_records.size()));
        _records.push_back(std::make_unique<Record>());
    }
    const std::uint32_t index = _free.back();
    _free.pop_back();
    ++_count;
    return {_id, index, _records[index]->generation};
}

World::Record& World::RecordOf(Entity entity) { return *_records[entity._index]; }

void World::Check(int kind) const {
    const Kind& known = KindAt(kind);
    if ((known.worlds & _bit) == 0) {
        Fail(std::string(known.name) + " has no place in the world \"" + _name + "\".");
    }
}

Group& World::Select(const Query& query) {
    for (const std::unique_ptr<Group>& group : _groups) {
        if (group->_query == query) {
            return *group;
        }
    }
    Group& group = *_groups.emplace_back(new Group(query));
    for (int kind = 0; kind < mostKinds; ++kind) {
        if (query.all.Has(kind) || query.any.Has(kind) || query.none.Has(kind)) {
            _groupsOf[static_cast<std::size_t>(kind)].push_back(&group);
        }
    }
    for (std::uint32_t index = 0; index < _records.size(); ++index) {
        const Record& record = *_records[index];
        if (!record.kinds.Empty() && query.Matches(record.kinds)) {
            group._members->list.push_back({_id, index, record.generation});
        }
    }
    return group;
}

void World::Put(Entity entity, int kind, void* component) {
    const auto place = static_cast<std::size_t>(kind);
    Record& record = RecordOf(entity);
    if (KindAt(kind).unique) {
        Entity& owner = _unique[place];
        if (owner.Alive() && !(owner == entity)) {
            Retire(kind, component);
            Fail("Could not set " + std::string(KindAt(kind).name.substr(KindAt(kind).name.rfind('.') + 1)) +
                 "!\n" + _name + " already has an entity with " + std::string(KindAt(kind).name) +
                 "!\nReplace it on the world instead.");
        }
        owner = entity;
    }
    BeginChange();
    void* before = std::exchange(record.components[place], component);
    const KindSet kindsBefore = record.kinds;
    record.kinds.Set(kind);
    const std::size_t firstTold = _told.size();
    for (Group* group : _groupsOf[place]) {
        const bool was = group->_query.Matches(kindsBefore);
        const bool is = group->_query.Matches(record.kinds);
        if (was && is && before) {
            _told.push_back({group, Told::Updated});
        } else if (is && !was) {
            group->Changeable().list.push_back(entity);
            _told.push_back({group, Told::Added});
        } else if (was && !is) {
            std::erase(group->Changeable().list, entity);
            _told.push_back({group, Told::Removed});
        }
    }
    Change change;
    change.entity = entity;
    change._kind = kind;
    change._before = before;
    change._after = component;
    change._components = record.components.data();
    Tell(change, firstTold);
    if (before) {
        Retire(kind, before);
    }
    EndChange();
}

void World::Take(Entity entity, int kind) {
    const auto place = static_cast<std::size_t>(kind);
    Record& record = RecordOf(entity);
    BeginChange();
    void* before = std::exchange(record.components[place], nullptr);
    const KindSet kindsBefore = record.kinds;
    record.kinds.Clear(kind);
    if (_unique[place] == entity) {
        _unique[place] = {};
    }
    const std::size_t firstTold = _told.size();
    for (Group* group : _groupsOf[place]) {
        const bool was = group->_query.Matches(kindsBefore);
        const bool is = !record.kinds.Empty() && group->_query.Matches(record.kinds);
        if (was && !is) {
            std::erase(group->Changeable().list, entity);
            _told.push_back({group, Told::Removed});
        } else if (is && !was) {
            group->Changeable().list.push_back(entity);
            _told.push_back({group, Told::Added});
        }
    }
    Change change;
    change.entity = entity;
    change._kind = kind;
    change._before = before;
    change._components = record.components.data();
    Tell(change, firstTold);
    Retire(kind, before);
    EndChange();
}

// At once with all it has: no group sees it half dead.
void World::Destroy(Entity entity) {
    Record& record = RecordOf(entity);
    BeginChange();
    ++record.generation;
    --_count;
    const std::array<void*, mostKinds> components = std::exchange(record.components, {});
    const KindSet kinds = std::exchange(record.kinds, {});
    const std::size_t firstTold = _told.size();
    for (const std::unique_ptr<Group>& group : _groups) {
        if (!kinds.Empty() && group->_query.Matches(kinds)) {
            std::erase(group->Changeable().list, entity);
            _told.push_back({group.get(), Told::Removed});
        }
    }
    Change change;
    change.entity = entity;
    change._components = components.data();
    change._destroyed = true;
    Tell(change, firstTold);
    kinds.Each([&](int kind) { Retire(kind, components[static_cast<std::size_t>(kind)]); });
    _free.push_back(entity._index);
    EndChange();
}

void World::Retire(int kind, void* component) { _retired.emplace_back(kind, component); }

void World::EndChange() {
    if (--_depth > 0) {
        return;
    }
    for (const auto& [kind, component] : _retired) {
        _pools[static_cast<std::size_t>(kind)].free.push_back(component);
    }
    _retired.clear();
}

// Changes that listeners make are told before this one goes on; theirs stand behind it in the list.
void World::Tell(const Change& change, std::size_t firstTold) {
    const std::size_t end = _told.size();
    for (std::size_t i = firstTold; i < end; ++i) {
        const auto [group, what] = _told[i];
        if (what != Told::Added) {
            group->Collect(change.entity, static_cast<int>(On::Removed));
            group->removed.Raise(change);
        }
        if (what != Told::Removed) {
            group->Collect(change.entity, static_cast<int>(On::Added));
            group->added.Raise(change);
        }
        if (what == Told::Updated) {
            group->updated.Raise(change);
        }
    }
    _told.resize(firstTold);
}

std::string World::ToText() const {
    std::string text;
    for (std::uint32_t index = 0; index < _records.size(); ++index) {
        if (!_records[index]->kinds.Empty()) {
            text += std::to_string(index) + ":";
            _records[index]->kinds.Each([&](int kind) {
                text += " " + std::string(KindAt(kind).name.substr(KindAt(kind).name.rfind('.') + 1));
            });
            text += "\n";
        }
    }
    return text;
}

void Group::Collect(Entity entity, int on) const {
    for (const Watcher& watcher : _watchers) {
        if ((watcher.on & on) != 0) {
            watcher.collector->Add(entity);
        }
    }
}

bool Group::Has(Entity entity) const {
    return std::find(_members->list.begin(), _members->list.end(), entity) != _members->list.end();
}

Group::Members& Group::Changeable() {
    if (_members->walks > 0) {
        const auto free =
            std::find_if(_spare.begin(), _spare.end(), [](const auto& one) { return one->walks == 0; });
        if (free == _spare.end()) {
            _spare.push_back(std::make_unique<Members>());
            _spare.back()->list = _members->list;
            std::swap(_spare.back(), _members);
        } else {
            (*free)->list = _members->list;
            std::swap(*free, _members);
        }
    }
    return *_members;
}
