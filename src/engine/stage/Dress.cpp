#include "engine/stage/Dress.h"

#include "engine/core/Mistakes.h"
#include "engine/stage/Button.h"
#include "engine/stage/Image.h"
#include "engine/stage/Label.h"
#include "engine/stage/Object.h"
#include "engine/stage/ScrollView.h"
#include "engine/stage/ViewKeys.h"

namespace {

void CheckPicture(const ViewKeys& keys, std::string_view key, const Looks& looks) {
    const std::string_view picture = keys.Text(key);
    if (!picture.empty() && !looks.art.Find(picture)) {
        keys.GetMistakes().Add(keys.Where(), "no picture \"" + std::string(picture) + "\"");
    }
}

Color ColorOf(const ViewKeys& keys, const Looks& looks, std::string_view key = "color") {
    Color color;
    const std::string_view name = keys.Text(key);
    if (!name.empty() && !looks.colors.Find(name, color)) {
        keys.GetMistakes().Add(keys.Where(), "no colour \"" + std::string(name) + "\"");
    }
    return color;
}

void AddLabel(Object& object, const ViewKeys& keys, const Looks& looks) {
    for (const std::string_view key : {"color", "outline", "strike"}) {
        ColorOf(keys, looks, key);  // reports a wrong colour; the label itself looks colours up by name
    }
    Label& label = object.Add<Label>(looks);
    label.style.size = keys.Number("font", 20);
    label.style.color = keys.Text("color");
    label.style.outline = keys.Text("outline");
    label.style.strike = keys.Text("strike");
    label.style.plate = keys.Text("pic");
    label.style.pad = keys.Pair("pad", {});
    label.style.wrap = keys.On("wrap");
    const std::vector<float> align = keys.Numbers("align");
    label.style.align = {align.empty() ? .5f : align[0], align.size() > 1 ? align[1] : .5f};
    if (keys.Text("text").empty() && keys.Has("term")) {
        label.SetTerm(keys.Text("term"));
    } else {
        label.SetText(keys.Text("text"));
    }
}

void AddImage(Object& object, std::string_view kind, const ViewKeys& keys, const Looks& looks) {
    Image& image = object.Add<Image>(looks, kind == "image");
    image.SetPicture(keys.Text("pic"));
    image.SetOff(keys.Text("off"));
    image.SetStands(keys.On("stands"));
    image.color = ColorOf(keys, looks);
    image.SetPlain(!keys.Text("color").empty());
    image.SetSolid(keys.On(
        "solid", kind == "button" || kind == "panel" || (kind == "box" && !keys.Text("color").empty())));
    if (keys.Has("ring")) {
        const Vec2 ring = keys.Pair("ring", {});
        image.SetRing(ring.x, ring.y);
    }
}

}  // namespace

void DressObject(Object& object, std::string_view kind, const ViewKeys& keys, const Looks& looks) {
    CheckPicture(keys, "pic", looks);
    CheckPicture(keys, "off", looks);
    if (kind == "label") {
        AddLabel(object, keys, looks);
    } else if (kind == "scroll") {
        object.Add<ScrollView>();
    } else if (kind == "image" || kind == "panel" || kind == "button" || keys.Has("pic") ||
               keys.Has("color") || keys.Has("ring")) {
        AddImage(object, kind, keys, looks);
    }
    if (kind == "button") {
        Button& button = object.Add<Button>();
        button.sound = keys.Has("sound") ? keys.Text("sound") : button.sound;
        button.refusal = keys.Text("refusal");
        button.leadsBack = keys.On("back");
    }
}
