#include "engine/stage/Views.h"

#include "engine/core/Log.h"
#include "engine/device/Folder.h"
#include "engine/stage/Dress.h"
#include "engine/stage/Stage.h"

Views::Views(const Folder& assets, const Looks& looks) : _looks(looks) {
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

Object& Views::Instantiate(std::string_view name, Object& parent, const Parameters& parameters) {
    Stage& stage = parent.OnStage();
    const ViewBuilder::Dress dress = [this](Object& object, std::string_view kind, const ViewKeys& keys) {
        DressObject(object, kind, keys, _looks);
    };
    ViewBuilder builder(stage, *this, _mistakes, dress);
    std::unique_ptr<Object> built = builder.Build(name, parameters);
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
