#pragma once

#include "engine/draw/Look.h"
#include "engine/stage/Component.h"

#include <vector>

class Fields;
class Graphic;

namespace ui {

// Shows that something can't be used: it is closed, too expensive or already taken. This only changes the
// look: taps still work.
//
//     panel face pic=ui-card
//       + UIMaterialReplace          everything in it; "objects" can name other roots
class UIMaterialReplace final : public Component {
public:
    void Visit(Fields& f);

    void SetReplaced();
    void SetNormal();
    bool IsReplaced() const { return !_replacedObjects.empty(); }

    // From now on an object and everything in it keep their look. An object excluded in the view file keeps
    // only its own.
    void SetObjectExcluded(Object& object, bool excludeFromFx);

private:
    struct ReplaceData {
        Ref<Object> root;
        bool includeChildren = true;
        void Visit(Fields& f);
    };
    struct ReplacedInfo {
        Ref<Graphic> graphic;
        Look originalLook;
    };

    void Destroyed() override { SetNormal(); }
    void Replace(Object& object, bool includeChildren);

    std::vector<ReplaceData> _objects;
    std::vector<Ref<Object>> _excludeObjects;
    Look _material = Look::Grey;
    Look _textMaterial = Look::Grey;  // Normal: texts keep theirs
    std::vector<ReplacedInfo> _replacedObjects;
    std::vector<Ref<Object>> _extraExcludedObjects;
};

}  // namespace ui
