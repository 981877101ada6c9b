#include "engine/entity/Entity.h"

#include "engine/core/Expect.h"
#include "engine/entity/World.h"

void Entity::Destroy() const { Home().Destroy(*this); }

World& Entity::Home() const {
    Expect(Alive(), "An entity that is gone can't be changed.");
    return *_body->world;
}

void* Entity::RoomFor(const Kind& kind, const ComponentClass& stored) const {
    return Home().RoomFor(*this, kind, stored);
}

void Entity::Put(const Kind& kind, void* component) const { _body->world->Exchange(*this, kind, component); }

void Entity::Take(const Kind& kind) const {
    if (!Find(kind)) {
        FailMissing(kind);
    }
    _body->world->Exchange(*this, kind, nullptr);
}

void Entity::FailMissing(const Kind& kind) const {
    Fail((Alive() ? "The entity has no " : "The entity is gone, and with it its ") +
         std::string(kind.fullName) + ".");
}

void Entity::FailPresent(const Kind& kind) const {
    Fail("The entity already has a " + std::string(kind.fullName) + ".");
}

void Entity::FailPlace(const Kind& kind) const { _body->world->FailPlace(kind); }
