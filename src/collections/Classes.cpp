#include "collections/Classes.h"

#include "engine/core/Type.h"

namespace collections {

class CollectionAssembledNoticeView;

}  // namespace collections

TypeList collections::Components() { return TypeList().Add<CollectionAssembledNoticeView>(); }
