#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Log.h"

#include <optional>
#include <vector>

namespace persistence {

// A list of the save. An item that can't be read as it stands there is left out, so that one bad item neither
// takes the others with it nor comes back as something else.
template<class T>
class SavedList {
public:
    SavedList() = default;
    SavedList(const std::vector<T>& items) {
        for (const T& item : items) {
            _items.push_back({item});
        }
    }
    operator std::vector<T>() const {
        std::vector<T> items;
        for (const Item& item : _items) {
            items.push_back(*item.value);
        }
        return items;
    }

    friend void VisitField(Fields& fields, SavedList& list) {
        fields.Visit(list._items);
        std::erase_if(list._items, [](const Item& item) { return !item.value; });
    }

private:
    struct Item {
        friend void VisitField(Fields& fields, Item& item) {
            const std::size_t before = fields.MistakeCount();
            fields.Visit(item.value);
            if (fields.MistakeCount() > before) {
                item.value.reset();
            } else if (!item.value) {
                LogWarning("An empty item of a list in the save was left out");
            }
        }

        std::optional<T> value;
    };

    std::vector<Item> _items;
};

}  // namespace persistence
