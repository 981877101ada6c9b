#include "Farm.h"

#include "engine/entity/Parts.h"

using namespace farm;
template<>
const Kind kindOf<Money> = KindFor<Money>(inGame | oneInWorld);
template<>
const Kind kindOf<Price> = KindFor<Price>(inGame);
template<>
const Kind kindOf<Timer> = KindFor<Timer>(inGame);
template<>
const Kind kindOf<Action> = KindFor<Action>(inGame);
template<>
const Kind kindOf<Opened> = KindFor<Opened>(inGame);
template<>
const Kind kindOf<Cleanup> = KindFor<Cleanup>(inGame | inInput);
template<>
const Kind kindOf<Tap> = KindFor<Tap>(inInput | oneInWorld);
