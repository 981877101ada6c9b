#include "collections/Classes.h"

#include "engine/core/Type.h"

namespace collections {

class CollectionAssembledNoticeView;
class CollectionItemShopGameState;
class CollectionItemShopMediator;
class CollectionItemShopView;
class CollectionItemSlotView;
class CollectionListView;
class CollectionsGameState;
class CollectionsView;

}  // namespace collections

TypeList collections::Classes() {
    return TypeList().Add<CollectionItemShopMediator, CollectionsGameState, CollectionItemShopGameState>();
}

TypeList collections::Components() {
    return TypeList()
        .Add<CollectionsView, CollectionListView, CollectionItemSlotView, CollectionItemShopView,
             CollectionAssembledNoticeView>();
}
