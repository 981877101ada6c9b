#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/Object.h"
#include "engine/stage/ViewKeys.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Stage;

// Whether every kind of object understands the word.
bool IsViewKey(std::string_view name);

// Where the builder finds the texts of templates.
class IViewTexts {
public:
    virtual ~IViewTexts() = default;
    virtual const ViewText* Find(std::string_view name) const = 0;
    virtual std::vector<std::string_view> Names() const = 0;
};

// One component of a view: its class, the values of its fields, and the objects they may name.
struct ViewComponent {
    Object* object;
    std::string where;
    std::string className;
    std::vector<ViewLine::Key> fields;
    std::vector<std::pair<std::string, std::vector<ViewLine::Key>>> records;  // list field and its next entry
    const std::map<std::string, Object*, std::less<>>* names;  // of the file in which the line stands
};

// Turns the text of a view into objects: puts in the templates, fills in the parameters and notes the names
// that each file knows. The caller adds what an object looks like and what its components do.
class ViewBuilder {
public:
    // Called for each object of a basic kind, with all keys it was given.
    using Dress = Callback<void(Object& object, std::string_view kind, const ViewKeys& keys)>;

    ViewBuilder(Stage& stage, const IViewTexts& texts, Mistakes& mistakes, const Dress& dress);
    ~ViewBuilder();

    // The built object still has to enter the stage.
    std::unique_ptr<Object> Build(std::string_view name, const std::vector<ViewLine::Key>& parameters);

    const std::vector<ViewComponent>& Components() const { return _components; }  // parents first

private:
    struct File;

    std::unique_ptr<Object> BuildFile(const ViewText& text, const ViewKeys& given, Object* parent,
                                      Object*& content);
    std::unique_ptr<Object> BuildLine(const ViewLine& line, File& file, const ViewKeys* given,
                                      Object* parent);
    std::unique_ptr<Object> BuildTemplate(const ViewLine& line, ViewKeys keys, Object* parent,
                                          Object*& content);
    void AddComponents(const ViewLine& line, Object& object, File& file);
    std::string Filled(const std::string& value, const File& file, const std::string& where);

    Stage& _stage;
    const IViewTexts& _texts;
    Mistakes& _mistakes;
    const Dress& _dress;
    std::vector<std::unique_ptr<File>> _files;
    std::vector<const ViewText*> _building;  // each used by the one before it
    std::vector<ViewComponent> _components;
};
