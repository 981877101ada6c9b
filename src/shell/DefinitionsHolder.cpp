#include "shell/DefinitionsHolder.h"

#include "definitions/ChestFiller.h"
#include "engine/core/Expect.h"
#include "engine/device/Document.h"
#include "engine/device/Folder.h"
#include "shell/DefinitionTable.h"

#include <algorithm>
#include <stdexcept>

namespace shell {

using definitions::ChestFiller;
using definitions::ChestModel;

namespace {

constexpr std::string_view documentEnding = ".json";

struct LoadedTable {
    const DefinitionTable& table;
    void* object;  // null until it has been loaded
};
void VisitField(Fields& fields, LoadedTable& loaded) {
    if (loaded.object) {
        loaded.table.visit(loaded.object, fields);
    }
}

std::vector<std::string> FilesOf(const DefinitionTable& table, const Folder& documents) {
    if (!table.isSeries) {
        return {std::string(table.address) + std::string(documentEnding)};
    }
    std::vector<std::string> files = documents.List();
    std::erase_if(files, [&table](const std::string& file) {
        return !file.starts_with(table.address) || !file.ends_with(documentEnding);
    });
    return files;
}

std::shared_ptr<void> Read(const DefinitionTable& table, const Folder& documents, const TypeList& types) {
    std::shared_ptr<void> made = table.make();
    const std::vector<std::string> files = FilesOf(table, documents);
    JsonMistakes mistakes;
    const bool read = std::ranges::all_of(files, [&](const std::string& file) {
        return table.read(made.get(), file, ReadText(documents, file), types, mistakes);
    });
    LogMistakes(mistakes);
    if (files.empty() || !read) {
        throw std::runtime_error("The game's data can't be loaded: " + std::string(table.address));
    }
    return made;
}

}  // namespace

DefinitionsHolder::DefinitionsHolder(std::span<const DefinitionTable> tables, const TypeList& types)
    : _tables(tables), _loaded(tables.size()), _types(types) {}

DefinitionsHolder::~DefinitionsHolder() = default;

void DefinitionsHolder::Load(const Folder& documents) {
    std::vector<std::shared_ptr<void>> loaded;
    for (const DefinitionTable& table : _tables) {
        loaded.push_back(Read(table, documents, _types));
    }
    _loaded = std::move(loaded);
}

void DefinitionsHolder::Visit(Fields& f) {
    for (std::size_t i = 0; i < _tables.size(); ++i) {
        LoadedTable table{_tables[i], _loaded[i].get()};
        f(_tables[i].address, table);
    }
}

bool DefinitionsHolder::Replace(std::string_view address, std::string_view text) {
    const auto table = std::ranges::find(_tables, address, &DefinitionTable::address);
    Expect(table != _tables.end() && !table->isSeries, "Only a known table can be replaced.");
    const std::shared_ptr<void> made = FromOutside(*table, text);
    if (made) {
        _loaded[static_cast<std::size_t>(table - _tables.begin())] = made;
    }
    return made != nullptr;
}

std::shared_ptr<void> DefinitionsHolder::FromOutside(const DefinitionTable& table,
                                                     std::string_view text) const {
    const std::string file = std::string(table.address) + " from outside";
    const std::shared_ptr<void> made = table.make();
    JsonMistakes mistakes;
    table.read(made.get(), file, text, _types, mistakes);
    const auto* chests = static_cast<const std::vector<ChestModel>*>(Find(IdOf<std::vector<ChestModel>>()));
    ChestFiller filler(chests ? std::span(*chests) : std::span<const ChestModel>());
    table.visit(made.get(), filler);
    for (const std::string& id : filler.unknown) {
        mistakes.push_back(file + ": there is no chest '" + id + "'");
    }
    LogMistakes(mistakes);
    return mistakes.empty() ? made : nullptr;
}

const void* DefinitionsHolder::Find(ClassId id) const {
    const auto table = std::ranges::find(_tables, id, &DefinitionTable::id);
    return table == _tables.end() ? nullptr
                                  : _loaded[static_cast<std::size_t>(table - _tables.begin())].get();
}

void DefinitionsHolder::FailMissing(std::string_view table) {
    Fail(std::string(table) +
         " is asked for before the game's data is loaded, or shell/GameTables.cpp lacks it.");
}

}  // namespace shell
