#pragma once

#include "engine/core/Geometry.h"
#include "engine/stage/ViewText.h"

class Object;
struct Place;

// The keys of one object, with its parameters filled in. If a key is given twice, the later value counts.
class ViewKeys {
public:
    ViewKeys(std::string where, Mistakes& mistakes) : _where(std::move(where)), _mistakes(&mistakes) {}

    void Add(std::string_view name, std::string value);

    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    std::string_view Text(std::string_view name) const;  // "" when it is missing
    bool On(std::string_view name, bool otherwise = false) const;
    float Number(std::string_view name, float otherwise) const;
    Vec2 Pair(std::string_view name, Vec2 otherwise) const;  // one number stands for both
    std::vector<float> Numbers(std::string_view name) const;

    const std::vector<ViewLine::Key>& All() const { return _keys; }
    const std::string& Where() const { return _where; }
    Mistakes& GetMistakes() const { return *_mistakes; }

private:
    const std::string* Find(std::string_view name) const { return ViewLine::Find(_keys, name); }

    std::string _where;
    Mistakes* _mistakes;
    std::vector<ViewLine::Key> _keys;
};

// A place copied from a picture: from the parent's upper left corner to the right and down, then width and
// height. In a row, a column or a grid only the size counts.
void ApplyRect(const std::vector<float>& rect, bool arranged, Place& place);

// Place, arrangement, order and everything else that every kind of object understands.
void ApplyKeys(const ViewKeys& keys, std::string_view kind, Object& object);
