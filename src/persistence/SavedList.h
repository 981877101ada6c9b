#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Log.h"

#include <optional>
#include <vector>

namespace persistence {

// A list in the save. An item that can't be read as it was written is left out, so that one bad item neither
// takes the others with it nor comes back as something else.
template<class T>
class SavedList : public std::vector<T> {
public:
    SavedList() = default;
    SavedList(std::vector<T> items) : std::vector<T>(std::move(items)) {}

    friend void VisitField(Fields& fields, SavedList& list) {
        std::vector<Item> items;
        for (const T& item : list) {
            items.push_back({item});
        }
        fields.Visit(items);
        list.clear();
        for (Item& item : items) {
            if (item.value) {
                list.push_back(std::move(*item.value));
            }
        }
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
};

}  // namespace persistence
