#pragma once

#include "engine/stage/ViewFiller.h"

#include <string>

namespace shop {

// A section of the shop: what belongs to one category.
class ShopCategoryView final : public Component {
public:
    void Visit(Fields& f);

    const std::string& Name() const { return _name; }
    Object& Content() const { return *_content; }

private:
    std::string _name;
    Ref<Object> _content;
};

}  // namespace shop
