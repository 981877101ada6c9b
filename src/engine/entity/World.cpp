#include "engine/entity/World.h"

#include "engine/core/Expect.h"
#include "engine/core/Json.h"

#include <algorithm>

namespace {

class Bodies {
public:
    EntityBody& Take() {
        if (_free.empty()) {
            _free.push_back(_all.emplace_back(std::make_unique<EntityBody>()).get());
            _free.back()->index = _all.size() - 1;
        }
        EntityBody& body = *_free.back();
        _free.pop_back();
        return body;
    }
    void GiveBack(const std::vector<EntityBody*>& bodies) {
        _free.insert(_free.end(), bodies.begin(), bodies.end());
    }
    std::uint64_t NextSerial() { return ++_lastSerial; }

private:
    std::vector<std::unique_ptr<EntityBody>> _all;
    std::vector<EntityBody*> _free;
    std::uint64_t _lastSerial = 0;
};

Bodies& AllBodies() {
    static Bodies bodies;
    return bodies;
}

// A component in a form that the JSON writer can go through.
struct Shown {
    const Kind& kind;
    void* component;
    void Visit(Fields& fields) { kind.visit(component, fields); }
};

}  // namespace

World::World(std::string name, unsigned place) : _name(std::move(name)), _place(place) {}

World::~World() {
    for (EntityBody* body : _bodies) {
        body->serial = 0;
    }
    for (EntityBody* body : _bodies) {
        body->kinds.Each([&](std::size_t kind) {
            Free({kind, std::exchange(body->components[kind], nullptr)});
        });
        body->kinds = {};
    }
    for (const Pool& pool : _pools) {
        for (void* memory : pool.free) {
            ::operator delete(memory);
        }
    }
    AllBodies().GiveBack(_bodies);
}

Entity World::Create() {
    if (_free.empty()) {
        _free.push_back(_bodies.emplace_back(&AllBodies().Take()));
    }
    EntityBody& body = *_free.back();
    _free.pop_back();
    body.serial = AllBodies().NextSerial();
    body.world = this;
    body.place = _place;
    return Entity(body);
}

std::vector<Entity> World::Living() const {
    std::vector<Entity> all;
    for (EntityBody* body : _bodies) {
        if (body->serial != 0) {
            all.push_back(Entity(*body));
        }
    }
    std::sort(all.begin(), all.end(), [](Entity a, Entity b) { return a._serial < b._serial; });
    return all;
}

Group& World::Select(const Query& query) {
    for (const std::unique_ptr<Group>& group : _groups) {
        if (group->_query == query) {
            return *group;
        }
    }
    Expect(!(query._all.Empty() && query._any.Empty()), "A group needs something that its members have.");
    KindSet asked = query._all;
    asked.Add(query._any);
    asked.Add(query._none);
    asked.Each([this](std::size_t kind) {
        if (!KindAt(kind).In(_place)) {
            FailPlace(KindAt(kind));
        }
    });
    std::vector<Entity> members = Living();
    std::erase_if(members, [&](Entity entity) { return !query.Matches(entity._body->kinds); });
    Group& group = *_groups.emplace_back(new Group(query, std::move(members)));
    asked.Each([&](std::size_t kind) { _groupsOf[kind].push_back(&group); });
    return group;
}

Entity World::Expected(const Kind& kind) const {
    const Entity owner = OwnerOf(kind);
    if (!owner.Alive()) {
        Fail(_name + " has no " + std::string(kind.fullName) + ".");
    }
    return owner;
}

void World::ExpectNone(const Kind& kind, Entity except) const {
    const Entity owner = OwnerOf(kind);
    if (owner.Alive() && !(owner == except)) {
        Fail("Could not set " + std::string(kind.Name()) + "!\n" + _name + " already has an entity with " +
             std::string(kind.fullName) + "!\nReplace it on the world instead.");
    }
}

void World::FailPlace(const Kind& kind) const {
    Fail(std::string(kind.fullName) +
         (kind.In(_place) ? " may be on many entities of the world \"" : " has no place in the world \"") +
         _name + "\".");
}

void* World::RoomFor(Entity entity, const Kind& kind, const ComponentClass& stored) {
    if (!kind.In(_place)) {
        FailPlace(kind);
    }
    if (kind.In(oneInWorld)) {
        ExpectNone(kind, entity);
    }
    Pool& pool = _pools[kind.number];
    if (pool.free.empty()) {
        pool.stored = &stored;
        return ::operator new(stored.size);
    }
    void* room = pool.free.back();
    pool.free.pop_back();
    return room;
}

// Without a new component, the old one is only removed.
void World::Exchange(Entity entity, const Kind& kind, void* component) {
    EntityBody& body = *entity._body;
    const KindSet kindsBefore = body.kinds;
    void* before = std::exchange(body.components[kind.number], component);
    const bool replaced = before && component;
    if (!replaced) {
        component ? body.kinds.Set(kind.number) : body.kinds.Clear(kind.number);
    }
    if (kind.In(oneInWorld)) {
        _owners[kind.number] = component ? entity : Entity();
    }
    const std::size_t firstTold = _told.size();
    for (Group* group : _groupsOf[kind.number]) {
        const bool is = group->_query.Matches(body.kinds);
        const bool was = replaced ? is : group->_query.Matches(kindsBefore);
        if (is && !was) {
            group->Join(entity);
            _told.emplace_back(group, Group::News::Added);
        } else if (was && !is) {
            group->Leave(entity);
            _told.emplace_back(group, Group::News::Removed);
        } else if (is && replaced) {
            _told.emplace_back(group, Group::News::Updated);
        }
    }
    if (before) {
        _retired.emplace_back(kind.number, before);
    }
    Tell(Change(entity, &kind, before, component), firstTold);
}

void World::Free(Retired retired) {
    Pool& pool = _pools[retired.kind];
    if (pool.stored->destroy) {
        pool.stored->destroy(retired.component);
    }
    pool.free.push_back(retired.component);
}

// The entity goes at once with all its components: no group sees it half destroyed.
void World::Destroy(Entity entity) {
    EntityBody& body = *entity._body;
    body.serial = 0;
    const std::size_t firstTold = _told.size();
    for (const std::unique_ptr<Group>& group : _groups) {
        if (group->_query.Matches(body.kinds)) {
            group->Leave(entity);
            _told.emplace_back(group.get(), Group::News::Removed);
        }
    }
    _left.push_back(&body);
    Tell(Change(entity), firstTold);
}

// Changes made by listeners are told before this one goes on; their entries follow its own in the list.
void World::Tell(const Change& change, std::size_t firstTold) {
    ++_depth;
    const std::size_t end = _told.size();
    for (std::size_t i = firstTold; i < end; ++i) {
        const Told told = _told[i];
        told.group->Tell(change, told.news);
    }
    _told.resize(firstTold);
    if (_depth == 1) {
        EndChange();
    }
    --_depth;
}

// A component that is freed here may change the world once more in its destructor.
void World::EndChange() {
    for (std::size_t i = 0; i < _left.size(); ++i) {
        EntityBody& body = *_left[i];
        body.kinds.Each([&](std::size_t kind) {
            _retired.emplace_back(kind, std::exchange(body.components[kind], nullptr));
        });
        body.kinds = {};
    }
    _free.insert(_free.end(), _left.begin(), _left.end());
    _left.clear();
    for (std::size_t i = 0; i < _retired.size(); ++i) {
        Free(_retired[i]);
    }
    _retired.clear();
}

std::string World::ToText() const {
    std::string text;
    for (const Entity entity : Living()) {
        std::string line;
        entity._body->kinds.Each([&](std::size_t kind) {
            line += (line.empty() ? "" : ", ") + std::string(KindAt(kind).Name());
            if (Shown shown{KindAt(kind), entity._body->components[kind]}; shown.kind.visit) {
                line += " " + WriteJson(TypeList(), shown);
            }
        });
        text += line + "\n";
    }
    return text;
}
