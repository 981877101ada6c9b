#pragma once

#include "engine/core/Text.h"
#include "engine/core/Type.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Fields;
class Folder;

namespace shell {

struct DefinitionTable;

// The tables of the game's data by their classes: read while the game loads, and never changed while it is
// played.
//
//     definitions.Get<ShopModel>().items
//     for (const LevelModel& level : definitions.All<LevelModel>())
//     definitions.Find(&ManagerModel::id, "milk_manager")
class DefinitionsHolder {
public:
    DefinitionsHolder(std::span<const DefinitionTable> tables, const TypeList& types);
    ~DefinitionsHolder();

    // Throws when a table is missing or can't be read at all; all of them then stay as they were. Smaller
    // mistakes are logged.
    void Load(const Folder& documents);

    // Replaces a table with a text from outside, before anybody has read the table. When the text is
    // refused, the table stays as it is.
    bool Replace(std::string_view address, std::string_view text);

    // Reads a text that came from outside as such a table. A text with any mistake, such as a class that
    // isn't data or an unknown chest, is logged and refused: null.
    std::shared_ptr<void> FromOutside(const DefinitionTable& table, std::string_view text) const;

    template<class T>
    const T& Get() const {
        const void* table = Find(IdOf<T>());
        if (!table) {
            FailMissing(CompilerName<T>());
        }
        return *static_cast<const T*>(table);
    }

    template<class T>
    const std::vector<T>& All() const {
        return Get<std::vector<T>>();
    }

    // Null when there is none.
    template<class T>
    const T* Find(int T::*number, int value) const {
        for (const T& one : All<T>()) {
            if (one.*number == value) {
                return &one;
            }
        }
        return nullptr;
    }

    // The same, ignoring case.
    template<class T>
    const T* Find(std::string T::*name, std::string_view value) const {
        for (const T& one : All<T>()) {
            if (EqualIgnoreCase(one.*name, value)) {
                return &one;
            }
        }
        return nullptr;
    }

    void Visit(Fields& f);  // each table by its address

private:
    const void* Find(ClassId id) const;
    [[noreturn]] static void FailMissing(std::string_view table);

    std::span<const DefinitionTable> _tables;
    std::vector<std::shared_ptr<void>> _loaded;  // in the order of the tables
    const TypeList& _types;
};

// All tables of the game.
std::span<const DefinitionTable> GameTables();

}  // namespace shell
