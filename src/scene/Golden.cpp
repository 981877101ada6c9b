#include "scene/Golden.h"

#include "engine/stage/Image.h"
#include "engine/stage/Object.h"

#include <algorithm>
#include <string>

void scene::SetGolden(const Object& object, bool isGolden) {
    for (Image* image : object.FindAllInChildren<Image>(Object::Inactive::Include)) {
        const std::string picture(image->Picture());
        const std::size_t group = std::min(picture.find('#'), picture.size());
        const std::string piece = picture.substr(0, std::min(picture.find('@'), group));
        if (!piece.empty()) {
            image->SetPicture(piece + (isGolden ? "@golden" : "") + picture.substr(group));
        }
    }
}
