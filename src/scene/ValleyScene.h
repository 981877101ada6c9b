#pragma once

#include "definitions/Valley.h"
#include "engine/stage/Ref.h"

#include <string>
#include <string_view>
#include <vector>

class Fields;
class Object;
class Views;

namespace scene {

// What the pictures of a product are called.
struct GoodsLook {
    void Visit(Fields& f);

    std::string goods;
    std::string building;
    std::string icon;
    std::string person;
    std::string figure;  // the animal's view; empty for barn and station
};

// The standing parts of a valley: ground, plants, rails, fog and a slot for each building. What moves and
// changes in it belongs to the slots' own components.
class ValleyScene {
public:
    static constexpr float unit = 33.75f;  // of the interface's units in one of the world

    ValleyScene(const definitions::Valley& valley, Views& views, Object& world);

    // Opened farms have their building and animals, closed ones a ruin and a sign with what they will make.
    Object& AddSlot(const definitions::Valley::Building& building, const GoodsLook& look);
    void Open(int number, const GoodsLook& look);

    // Everything below the lowest open building lies under it.
    void SetFog(bool shown, float lowest);

    Object& Slot(int number) const;
    Object& Things() const { return *_things; }  // in units of the interface, sorted by where they stand

private:
    Object& Add(Object& parent, const definitions::Valley::Piece& piece);
    void AddGround(Object& root);
    void AddSky(Object& root);
    Vec2 Place(Vec2 at) const { return at * unit; }
    std::string Coloured(std::string_view piece) const;

    const definitions::Valley& _valley;
    Views& _views;
    Ref<Object> _things;
    Ref<Object> _fog;
    std::vector<Ref<Object>> _slots;
    std::vector<Ref<Object>> _wild;
};

}  // namespace scene
