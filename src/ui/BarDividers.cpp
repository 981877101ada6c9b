#include "ui/BarDividers.h"

#include "engine/stage/SceneObjectExtensions.h"
#include "engine/stage/Views.h"

void ui::SetDividers(Object& row, int count, std::string_view mark, Views& views) {
    if (static_cast<int>(row.Children().size()) == count) {
        return;
    }
    DestroyAllChildren(row);
    for (int i = 0; i < count; ++i) {
        views.Instantiate(mark, row, {{"tick", i == 0 ? "false" : "true"}});
    }
}
