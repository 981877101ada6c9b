#include "persistence/JsonStorageFormat.h"

namespace persistence {

namespace {

template<class T>
void CloseGaps(std::string_view name, ProfileList<T>& list, JsonMistakes& mistakes) {
    if (const std::size_t gaps = list ? std::erase(*list, nullptr) : 0; gaps > 0) {
        mistakes.push_back(std::string(name) + ": left out " + std::to_string(gaps) + " of " +
                           std::to_string(gaps + list->size()));
    }
}

template<class T>
void CloseGapsInside(std::string_view name, ProfileList<T>& list, JsonMistakes& mistakes) {
    CloseGaps(name, list, mistakes);
    for (std::size_t i = 0; list && i < list->size(); ++i) {
        T& entry = *(*list)[i];
        CloseGaps(std::string(name) + " \"" + entry.id + "\"", entry.data, mistakes);
    }
}

}  // namespace

JsonStorageFormat::JsonStorageFormat(const TypeList& segments) {
    _types.Add<ProfileData, ProfileLocationData, ProfileMiniGameData>().Add(segments);
}

std::string JsonStorageFormat::SerializeToJson(const std::shared_ptr<ProfileData>& profile,
                                               JsonForm form) const {
    return WriteJson(_types, profile, form);
}

std::shared_ptr<ProfileData> JsonStorageFormat::DeserializeFromJson(std::string_view text,
                                                                    JsonMistakes& mistakes) const {
    std::shared_ptr<IProfileData> read;
    ReadJson("", text, _types, read, mistakes, JsonForm::Save);
    const auto profile = std::dynamic_pointer_cast<ProfileData>(read);
    if (profile) {
        CloseGaps("System", profile->system, mistakes);
        CloseGaps("Global", profile->global, mistakes);
        CloseGapsInside("Locations", profile->locations, mistakes);
        CloseGapsInside("MiniGames", profile->miniGames, mistakes);
        CloseGaps("GameDataStorage", profile->gameDataStorage, mistakes);
    }
    return profile;
}

}  // namespace persistence
