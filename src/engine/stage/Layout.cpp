#include "engine/stage/Layout.h"

#include "engine/stage/Graphic.h"

#include <algorithm>

namespace {

float& Along(Vec2& v, int axis) { return axis == 0 ? v.x : v.y; }
float Along(const Vec2& v, int axis) { return axis == 0 ? v.x : v.y; }

bool GivesWay(const Object& object) { return object.GetGraphic() && object.GetGraphic()->GivesWay(); }

bool Present(const Object& object) {
    const Graphic* graphic = object.GetGraphic();
    return object.ActiveSelf() && (!graphic || graphic->Present());
}

// A list that lasts for one call. The next call reuses its memory, because layout runs in every frame.
template<class T>
class Scratch {
public:
    Scratch() {
        if (!_spare.empty()) {
            items = std::move(_spare.back());
            _spare.pop_back();
        }
    }
    ~Scratch() {
        items.clear();
        _spare.push_back(std::move(items));
    }
    Scratch(const Scratch&) = delete;

    std::vector<T> items;

private:
    static inline std::vector<std::vector<T>> _spare;
};

struct PresentChildren : Scratch<Object*> {
    explicit PresentChildren(const Object& object) {
        for (const std::unique_ptr<Object>& child : object.Children()) {
            if (Present(*child)) {
                items.push_back(child.get());
            }
        }
    }
};

// How many children stand side by side.
std::size_t ColumnsOf(const Arrange& arrange, std::size_t children) {
    const std::size_t columns = arrange.kind == Arrange::Kind::Row      ? children
                                : arrange.kind == Arrange::Kind::Column ? 1
                                                                        : std::max(arrange.columns, 0);
    return std::max<std::size_t>(columns, 1);
}

Vec2 SizeOf(const Object& object);

// The room that a row, a column or a grid takes up with its children.
Vec2 SizeOfGroup(const Object& object) {
    const Arrange& arrange = object.arrange;
    const PresentChildren present(object);
    const std::vector<Object*>& children = present.items;
    const std::size_t columns = ColumnsOf(arrange, children.size());
    Vec2 total;
    for (std::size_t begin = 0; begin < children.size(); begin += columns) {
        Vec2 line;
        for (std::size_t i = begin; i < std::min(begin + columns, children.size()); ++i) {
            const Vec2 size = SizeOf(*children[i]);
            line = {line.x + size.x + (i > begin ? arrange.gap.x : 0), std::max(line.y, size.y)};
        }
        total = {std::max(total.x, line.x), total.y + line.y + (begin > 0 ? arrange.gap.y : 0)};
    }
    return total + 2 * arrange.pad;
}

// The room that an object takes up: as told, or what its text, its picture or its children need.
Vec2 SizeOf(const Object& object) {
    const Vec2 told = object.place.size;
    if (told.x > 0 && told.y > 0) {
        return told;
    }
    if (const Graphic* graphic = object.GetGraphic()) {
        return graphic->SizeFor(told);
    }
    if (object.arrange.kind == Arrange::Kind::Free) {
        return told;
    }
    const Vec2 needed = SizeOfGroup(object);
    return {told.x > 0 ? told.x : needed.x, told.y > 0 ? told.y : needed.y};
}

// Sizes of children that stand one after another. `rest` is first the room for all of them, then what they
// leave over. Children with flex share that; if there are none, the labels of a row give way when there is
// too little room.
void FindSizesInLine(std::span<Object* const> children, int axis, float& rest, std::vector<Vec2>& sizes) {
    float flex = 0;
    float yielding = 0;
    for (const Object* child : children) {
        sizes.push_back(SizeOf(*child));
        rest -= Along(sizes.back(), axis);
        flex += child->place.flex;
        yielding += GivesWay(*child) ? Along(sizes.back(), axis) : 0;
    }
    const bool squeezed = flex == 0 && rest < 0 && axis == 0 && yielding > 0;
    const float squeeze = squeezed ? std::max(.3f, 1 + rest / yielding) : 1;
    for (std::size_t i = 0; i < children.size(); ++i) {
        if (flex > 0) {
            Along(sizes[i], axis) += rest * children[i]->place.flex / flex;
        } else if (GivesWay(*children[i])) {
            Along(sizes[i], axis) *= squeeze;
        }
    }
    rest = flex > 0 || squeezed ? 0 : rest;
}

Rect Without(Rect rect, const Insets& inset) {
    return {rect.x + inset.left, rect.y + inset.bottom, rect.width - inset.left - inset.right,
            rect.height - inset.top - inset.bottom};
}

}  // namespace

void Layout::Arrange(Object& root, Rect room) {
    Set(root, {}, room);
    Inside(root);
}

void Layout::Set(Object& object, Vec2 anchor, Rect rect) {
    object._anchor = anchor;
    if (object._rect.Size() == rect.Size()) {
        object._rect = rect;
        return;
    }
    object._rect = rect;
    _changed = true;
    for (const std::shared_ptr<Component>& component : object._components) {
        component->RectChanged();
    }
}

void Layout::Inside(Object& object) {
    const ::Arrange& arrange = object.arrange;
    const Vec2 pushed{-arrange.scrolled.x, arrange.scrolled.y};
    const Rect room = object._rect + pushed;
    if (arrange.kind == Arrange::Kind::Free) {
        for (const std::unique_ptr<Object>& child : object.Children()) {
            if (Present(*child)) {
                Put(*child, room);
            }
        }
        return;
    }
    const PresentChildren present(object);
    const std::vector<Object*>& children = present.items;
    const Rect padded = Without(room, {arrange.pad.x, arrange.pad.y, arrange.pad.x, arrange.pad.y});
    if (arrange.kind == Arrange::Kind::Grid) {
        PutGrid(children, arrange, padded);
    } else {
        PutLine(children, arrange, padded, arrange.kind == Arrange::Kind::Row ? 0 : 1);
    }
}

void Layout::Put(Object& object, Rect parent) {
    const Place& place = object.place;
    const Rect room = Without(place.safe ? Without(parent, _safeArea) : parent, place.inset);
    const Rect standing =
        object.GetGraphic() && place.size == Vec2{} ? object.GetGraphic()->Standing() : Rect{};
    if (!standing.Empty() && !place.Stretches(0) && !place.Stretches(1)) {
        Set(object, room.At(place.lower), standing);
        Inside(object);
        return;
    }
    const Vec2 own = SizeOf(object);
    Vec2 lower;
    Vec2 size;
    for (const int axis : {0, 1}) {
        const float start = Along(room.Lower(), axis) + Along(room.Size(), axis) * Along(place.lower, axis);
        if (place.Stretches(axis)) {
            Along(size, axis) =
                Along(room.Size(), axis) * (Along(place.upper, axis) - Along(place.lower, axis));
            Along(lower, axis) = start;
        } else {
            Along(size, axis) = Along(own, axis);
            Along(lower, axis) = start - Along(own, axis) * Along(place.hold, axis);
        }
    }
    size = size * place.part;
    Set(object, lower + size * place.pivot,
        {-size.x * place.pivot.x, -size.y * place.pivot.y, size.x, size.y});
    Inside(object);
}

void Layout::PutGrid(std::span<Object* const> children, const ::Arrange& arrange, Rect room) {
    const std::size_t columns = ColumnsOf(arrange, children.size());
    float top = room.Top();
    for (std::size_t begin = 0; begin < children.size(); begin += columns) {
        const std::span<Object* const> line =
            children.subspan(begin, std::min(columns, children.size() - begin));
        float height = 0;
        for (const Object* child : line) {
            height = std::max(height, SizeOf(*child).y);
        }
        ::Arrange row = arrange;
        row.align.y = .5f;
        PutLine(line, row, {room.x, top - height, room.width, height}, 0);
        top -= height + arrange.gap.y;
    }
}

// Children one after another, to the right or downwards. The whole group is aligned in its room.
void Layout::PutLine(std::span<Object* const> children, const ::Arrange& arrange, Rect room, int axis) {
    const int across = 1 - axis;
    const float gap = Along(arrange.gap, axis);
    float rest = Along(room.Size(), axis) - gap * static_cast<float>(children.size() - 1);
    Scratch<Vec2> sizes;
    FindSizesInLine(children, axis, rest, sizes.items);
    // Downwards is against the axis, so a column is walked from its top with the signs reversed.
    float walked = rest * (axis == 0 ? arrange.align.x : 1 - arrange.align.y);
    for (std::size_t i = 0; i < children.size(); ++i) {
        Object& child = *children[i];
        Vec2 size = sizes.items[i];
        if (Along(size, across) <= 0 || child.place.Stretches(across)) {
            Along(size, across) = Along(room.Size(), across);
        }
        Vec2 lower;
        Along(lower, axis) = axis == 0 ? room.x + walked : room.Top() - walked - size.y;
        Along(lower, across) =
            Along(room.Lower(), across) +
            (Along(room.Size(), across) - Along(size, across)) * Along(arrange.align, across);
        const Vec2 pivot = child.place.pivot;
        walked += Along(size, axis) + gap;
        Set(child, lower + size * pivot, {-size.x * pivot.x, -size.y * pivot.y, size.x, size.y});
        Inside(child);
    }
}
