#include "engine/stage/Object.h"

#include "engine/core/Expect.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Stage.h"

#include <algorithm>
#include <limits>

namespace {

float Turned(const Matrix& matrix) { return matrix.right.Degrees(); }

}  // namespace

Object::~Object() = default;

std::string Object::Path() const {
    // The roots of scenes have no name and stand for the slash in front.
    return _parent ? _parent->Path() + "/" + name : name;
}

bool Object::ActiveInHierarchy() const { return _active && (!_parent || _parent->ActiveInHierarchy()); }

void Object::SetActive(bool active) {
    if (_active != active) {
        _active = active;
        if (_onStage) {
            _stage->RefreshEnabled(*this);
        }
    }
}

int Object::SiblingIndex() const {
    if (!_parent) {
        return 0;
    }
    const auto& siblings = _parent->_children;
    const auto own =
        std::find_if(siblings.begin(), siblings.end(), [&](const auto& one) { return one.get() == this; });
    return static_cast<int>(own - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
    Expect(_parent, "An object without a parent has no siblings.");
    auto& siblings = _parent->_children;
    const int last = static_cast<int>(siblings.size()) - 1;
    const auto from = siblings.begin() + SiblingIndex();
    const auto to = siblings.begin() + std::clamp(index, 0, last);
    if (from < to) {
        std::rotate(from, from + 1, to + 1);
    } else {
        std::rotate(to, from, from + 1);
    }
}

void Object::SetLast() { SetSiblingIndex(std::numeric_limits<int>::max()); }

void Object::SetParent(Object& parent, Keep keep) {
    for (const Object* above = &parent; above; above = above->_parent) {
        Expect(above != this, "An object can't hang below itself.");
    }
    Expect(_parent, "The root of a scene can't be given a parent.");
    if (!Tracked::Alive(parent.GetHandle())) {
        _stage->Destroy(*this);  // like the parent
        return;
    }
    const struct Pose running = std::exchange(pose, {});
    const Matrix before = ToRoot();
    pose = running;
    parent._children.push_back(TakeFromParent());
    _parent = &parent;
    if (keep == Keep::Reset) {
        place.position = {};
        rotation = 0;
        scale = {1, 1};
    } else if (keep == Keep::World) {
        HoldInTheMiddle();
        const Matrix local = parent.ToRoot().Inverse() * before;
        place.position = local.origin - _anchor;
        scale = {local.right.Length(), local.up.Length() * (local.Determinant() < 0 ? -1.f : 1.f)};
        rotation = Turned(local);
    }
    if (_onStage) {
        _stage->RefreshEnabled(*this);
    }
}

// Keeps its current size, so that the parent's edges no longer matter.
void Object::HoldInTheMiddle() {
    const Vec2 part = Max(place.part, {.01f, .01f});
    place.size = {place.Stretches(0) ? _rect.width / part.x : place.size.x,
                  place.Stretches(1) ? _rect.height / part.y : place.size.y};
    place.lower = place.upper = {.5f, .5f};
    place.hold = place.pivot * place.part;
    place.inset = {};
    place.safe = false;
    const Vec2 scrolled{-_parent->arrange.scrolled.x, _parent->arrange.scrolled.y};
    _anchor = _parent->_rect.Center() + scrolled;
}

std::unique_ptr<Object> Object::TakeFromParent() {
    auto& siblings = _parent->_children;
    const auto own = siblings.begin() + SiblingIndex();
    std::unique_ptr<Object> self = std::move(*own);
    siblings.erase(own);
    _parent = nullptr;
    return self;
}

Object* Object::FindObject(std::string_view path, Inactive inactive) const {
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    const auto isMeant = [inactive](const std::unique_ptr<Object>& child) {
        return inactive == Inactive::Include || child->_active;
    };
    for (const std::unique_ptr<Object>& child : _children) {
        if (child->name == first && isMeant(child)) {
            Object* found =
                slash == path.npos ? child.get() : child->FindObject(path.substr(slash + 1), inactive);
            if (found) {
                return found;
            }
        }
    }
    for (const std::unique_ptr<Object>& child : _children) {
        if (Object* found = isMeant(child) ? child->FindObject(path, inactive) : nullptr) {
            return found;
        }
    }
    return nullptr;
}

Object& Object::RequireObject(std::string_view path) const {
    if (Object* found = FindObject(path)) {
        return *found;
    }
    Fail("There is no object " + std::string(path) + " in " + Path() + ".");
}

Object& Object::AddChild(std::string_view childName) {
    return _stage->Enter(_stage->Construct(childName), *this);
}

void Object::AddComponent(std::shared_ptr<Component> component) {
    Component& added = *component;
    added._owner = this;
    if (Graphic* graphic = dynamic_cast<Graphic*>(&added)) {
        Expect(!_graphic, "An object has one look; put the other on a child.");
        _graphic = graphic;
    }
    _components.push_back(std::move(component));
    if (_onStage) {
        _stage->_components.push_back(&added);
        added._created = true;
        added.Created();
        Stage::SetEnabled(added, added._on && ActiveInHierarchy());
    }
}

Matrix Object::ToParent() const {
    return Matrix::Move(Position() + pose.position) * Matrix::Rotate(rotation + pose.rotation) *
           Matrix::Scale(scale * pose.scale);
}

Matrix Object::ToRoot() const { return _parent ? _parent->ToRoot() * ToParent() : ToParent(); }

void Object::SetWorldPosition(Vec2 position) {
    place.position = (_parent ? _parent->ToRoot().Inverse() * position : position) - _anchor;
}

float Object::WorldRotation() const { return Turned(ToRoot()); }

void Object::SetWorldRotation(float degrees) {
    const bool mirrored = _parent && _parent->ToRoot().Determinant() < 0;
    rotation += (degrees - WorldRotation()) * (mirrored ? -1.f : 1.f);
}

void FailMissingComponent(const Object& object, std::string_view className) {
    Fail(object.Path() + ": required component not found: " + std::string(className));
}
