#include "engine/stage/Views.h"

#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/device/Folder.h"
#include "engine/stage/Dress.h"
#include "engine/stage/Stage.h"
#include "engine/stage/ViewFiller.h"

#include <algorithm>

Views::Views(const Folder& assets, const Looks& looks, const TypeList& components, Scope* scope)
    : _looks(looks), _components(components), _scope(scope) {
    constexpr std::string_view ending = ".view";
    for (const std::string& file : assets.List("views")) {
        if (file.ends_with(ending)) {
            const std::string name = file.substr(0, file.size() - ending.size());
            _texts[name] = ParseView(name, assets.Read("views/" + file).value_or(""), _mistakes);
        }
    }
}

const ViewText* Views::Find(std::string_view name) const {
    const auto found = _texts.find(name);
    return found == _texts.end() ? nullptr : &found->second;
}

std::vector<std::string_view> Views::Names() const {
    std::vector<std::string_view> names;
    for (const auto& [name, text] : _texts) {
        names.push_back(name);
    }
    return names;
}

// First all of them, so that each can refer to the others.
void Views::AddComponents(const std::vector<ViewComponent>& components) {
    std::vector<std::pair<const ViewComponent*, Component*>> made;
    for (const ViewComponent& component : components) {
        if (std::shared_ptr<Component> one = Make(component)) {
            made.emplace_back(&component, one.get());
            component.object->AddComponent(std::move(one));
        }
    }
    for (const auto& [component, one] : made) {
        const Type& type = *_components.Find(typeid(*one));
        ViewFiller filler(*component, _mistakes);
        if (type.visit) {
            type.visit(dynamic_cast<void*>(one), filler);
        }
        filler.ReportUnknown();
    }
}

std::shared_ptr<Component> Views::Make(const ViewComponent& component) {
    const std::span<const Type* const> all = _components.All();
    const auto type = std::find_if(all.begin(), all.end(),
                                   [&](const Type* one) { return one->ShortName() == component.className; });
    if (type != all.end()) {
        if (!(*type)->make || !(_scope || (*type)->needs.empty())) {
            Fail(component.where + ": nothing here can give a " + component.className + " what it needs.");
        }
        std::shared_ptr<void> object = (*type)->make(_scope);
        return {object, static_cast<Component*>((*type)->As(IdOf<Component>(), object.get()))};
    }
    std::vector<std::string_view> known;
    for (const Type* one : all) {
        known.push_back(one->ShortName());
    }
    _mistakes.Add(component.where, "unknown component \"" + component.className + "\"", component.className,
                  known);
    return nullptr;
}

Object& Views::Instantiate(std::string_view name, Object& parent, const Parameters& parameters) {
    Stage& stage = parent.OnStage();
    const ViewBuilder::Dress dress = [this](Object& object, std::string_view kind, const ViewKeys& keys) {
        DressObject(object, kind, keys, _looks);
    };
    ViewBuilder builder(stage, *this, _mistakes, dress);
    std::unique_ptr<Object> built = builder.Build(name, parameters);
    AddComponents(builder.Components());
    for (; _logged < _mistakes.All().size(); ++_logged) {
        LogError("Views: " + _mistakes.All()[_logged]);
    }
    if (!built) {
        built = stage.Construct(name);
    }
    if (built->name.empty()) {
        built->name = name;
    }
    return stage.Enter(std::move(built), parent);
}
