#include "collections/Classes.h"

#include "engine/core/Type.h"

namespace collections {

class CollectionAssembledNoticeView;

}  // namespace collections

TypeList collections::Classes() { return {}; }

TypeList collections::Components() { return TypeList().Add<CollectionAssembledNoticeView>(); }
