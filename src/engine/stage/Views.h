#pragma once

#include "engine/core/Mistakes.h"
#include "engine/stage/Looks.h"
#include "engine/stage/ViewBuilder.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

class Folder;
class Scope;
class TypeList;

// All view files of the game, and the objects made from them.
class Views final : public IViewTexts {
public:
    using Parameters = std::vector<ViewLine::Key>;

    // `components` are the classes that may follow a plus; the scope gives them what their constructors need.
    Views(const Folder& assets, const Looks& looks, const TypeList& components, Scope* scope);

    // When this returns, the view is under the parent and its components are created. Mistakes are logged
    // once and left out.
    Object& Instantiate(std::string_view name, Object& parent, const Parameters& parameters = {});

    const ViewText* Find(std::string_view name) const override;
    std::vector<std::string_view> Names() const override;
    const Mistakes& GetMistakes() const { return _mistakes; }

private:
    using StandIns = std::map<ClassId, Object*>;  // of one view

    void AddComponents(const std::vector<ViewComponent>& components);
    std::shared_ptr<Component> Make(const ViewComponent& component);
    std::shared_ptr<Component> Make(const Type& type) const;  // null when the scope can't give what it needs
    void Fill(const ViewComponent& line, Component& component, StandIns& standIns, Mistakes& mistakes) const;
    Object& StandInFor(Object& owner, ClassId id, StandIns& made) const;

    const Looks& _looks;
    const TypeList& _components;
    Scope* _scope;
    std::map<std::string, ViewText, std::less<>> _texts;
    Mistakes _mistakes;
    std::size_t _logged = 0;
};
