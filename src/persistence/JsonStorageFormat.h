#pragma once

#include "engine/core/Json.h"
#include "persistence/ProfileData.h"

namespace persistence {

// The profile as text. It may be used by any thread. What a newer version of the game has added to a save is
// passed over, and gone as soon as this one has saved.
class JsonStorageFormat {
public:
    // The classes of all segments, and of what stands behind interfaces in them.
    explicit JsonStorageFormat(const TypeList& segments);

    // Fails when a segment's class is not in the table.
    std::string SerializeToJson(const std::shared_ptr<ProfileData>& profile,
                                JsonForm form = JsonForm::Save) const;

    // Null when the text holds no profile. What can't be read of one is left out, so no list has gaps, and
    // the mistakes say what it was.
    std::shared_ptr<ProfileData> DeserializeFromJson(std::string_view text, JsonMistakes& mistakes) const;

private:
    TypeList _types;
};

}  // namespace persistence
