#pragma once

#include "engine/core/Mistakes.h"
#include "engine/stage/ViewText.h"

#include <string_view>
#include <vector>

class Object;
class Views;

namespace workbench {

// Sample contents for views, as text: they show a view as the game would fill it at run time.
//
//     shop-goods Shop                          a name, and the view it shows
//       title text=Fair                        an object, and what changes in it
//       scrollContent ShopSection term=Shop/Free    the same with the name of a view: one more item in it
//
// `name=value` changes an inner object: the text of a label, the part of a bar, a picture, or whether it is
// there.
class Samples {
public:
    explicit Samples(std::string_view text);

    const ViewLine* Find(std::string_view name) const;
    std::vector<std::string_view> Names() const;

    // Creates the view under the parent and fills it. Unknown names are noted as mistakes.
    Object& Show(const ViewLine& sample, Object& parent, Views& views);
    void Fill(Object& object, const ViewLine& line, Views& views);

    const Mistakes& GetMistakes() const { return _mistakes; }

private:
    std::vector<ViewText> _samples;
    Mistakes _mistakes;
};

}  // namespace workbench
