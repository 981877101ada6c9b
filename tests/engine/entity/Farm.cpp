#include "Farm.h"

#include "engine/core/Fields.h"

void farm::Money::Visit(Fields& fields) { fields("value", value); }

using namespace farm;
template<>
const Kind kindOf<Money>{"Farm.MoneyComponent", inGame | oneInWorld};
template<>
const Kind kindOf<Price>{"Farm.PriceComponent", inGame};
template<>
const Kind kindOf<Timer>{"Farm.TimerComponent", inGame};
template<>
const Kind kindOf<Action>{"Farm.ActionComponent", inGame};
template<>
const Kind kindOf<Opened>{"Farm.Opened", inGame};
template<>
const Kind kindOf<Cleanup>{"Farm.CleanupComponent", inGame | inInput};
template<>
const Kind kindOf<Tap>{"Farm.TapComponent", inInput | oneInWorld};
