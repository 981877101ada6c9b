#include "engine/stage/Views.h"

#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/device/Folder.h"
#include "engine/stage/Dress.h"
#include "engine/stage/Label.h"
#include "engine/stage/ScrollView.h"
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

// All are made before any is filled, so that each can refer to the others.
void Views::AddComponents(const std::vector<ViewComponent>& components) {
    std::vector<std::pair<const ViewComponent*, Component*>> made;
    for (const ViewComponent& component : components) {
        if (std::shared_ptr<Component> one = Make(component)) {
            made.emplace_back(&component, one.get());
            component.object->AddComponent(std::move(one));
        }
    }
    StandIns standIns;
    for (const auto& [component, one] : made) {
        Fill(*component, *one, standIns, _mistakes);
    }
}

void Views::Fill(const ViewComponent& line, Component& component, StandIns& standIns,
                 Mistakes& mistakes) const {
    const StandIn standIn = [&](ClassId id) -> Object& { return StandInFor(*line.object, id, standIns); };
    ViewFiller filler(line, standIn, mistakes);
    const Type& type = *_components.Find(typeid(component));
    if (type.visit) {
        type.visit(dynamic_cast<void*>(&component), filler);
    }
    filler.ReportUnknown();
}

// A stand-in is invisible, and the rest of the view can work with it as usual. Its own references lead to
// stand-ins, too.
Object& Views::StandInFor(Object& owner, ClassId id, StandIns& made) const {
    const auto [place, isNew] = made.emplace(id, nullptr);
    if (!isNew) {
        return *place->second;
    }
    Object& object = *(place->second = &owner.AddChild("missing"));
    object.SetActive(false);
    Mistakes known;
    const std::span<const Type* const> all = _components.All();
    const auto type = std::ranges::find(all, id, &Type::id);
    if (type == all.end()) {
        const std::string_view kind = id == IdOf<Label>()        ? "label"
                                      : id == IdOf<ScrollView>() ? "scroll"
                                                                 : "button";
        DressObject(object, kind, ViewKeys("", known), _looks);
    } else if (const std::shared_ptr<Component> component = Make(**type)) {
        object.AddComponent(component);
        const std::map<std::string, Object*, std::less<>> names;
        Fill({.object = &object, .names = &names}, *component, made, known);
    }
    return object;
}

std::shared_ptr<Component> Views::Make(const Type& type) const {
    if (!type.make || !(_scope || type.needs.empty())) {
        return nullptr;
    }
    std::shared_ptr<void> object = type.make(_scope);
    return {object, static_cast<Component*>(type.As(IdOf<Component>(), object.get()))};
}

std::shared_ptr<Component> Views::Make(const ViewComponent& component) {
    const std::span<const Type* const> all = _components.All();
    const auto type = std::ranges::find(all, component.className, &Type::ShortName);
    if (type != all.end()) {
        std::shared_ptr<Component> made = Make(**type);
        if (!made) {
            Fail(component.where + ": nothing here can give a " + component.className + " what it needs.");
        }
        return made;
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
