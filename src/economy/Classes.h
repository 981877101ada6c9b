#pragma once

class TypeList;

namespace economy {

// The classes of this room that live as long as a level. Those of finance live longer: see FinanceTable.h.
TypeList Classes();

}  // namespace economy
