#pragma once

#include "engine/core/Json.h"
#include "persistence/ProfileData.h"

namespace persistence {

// The profile as text. Any thread may use it. Data that a newer version of the game has added to a save is
// ignored, and lost as soon as this version saves.
class JsonStorageFormat {
public:
    // The classes of all segments, and of the objects that they hold by interface.
    explicit JsonStorageFormat(const TypeList& segments);

    // Fails when a segment's class is not in the table.
    std::string SerializeToJson(const std::shared_ptr<ProfileData>& profile,
                                JsonForm form = JsonForm::Save) const;

    // Null when the text holds no profile. Parts that can't be read are left out, so that no list has gaps,
    // and named in the mistakes.
    std::shared_ptr<ProfileData> DeserializeFromJson(std::string_view text, JsonMistakes& mistakes) const;

private:
    TypeList _types;
};

}  // namespace persistence
