#include "economy/FinanceProcessorMock.h"

#include "engine/core/Needs.h"

using namespace definitions;

namespace economy {

namespace {

template<class T>
std::string NameOfClass(const T& object) {
    return ShortNameOf(typeid(object));
}

}  // namespace

Promise<std::string> FinanceProcessorMock::GetLabel(Price price) { return NameOfClass(*price); }
Promise<std::string> FinanceProcessorMock::GetLabel(Reward reward) { return NameOfClass(*reward); }

}  // namespace economy

template<>
Type Describe<economy::FinanceProcessorMock>() {
    return Class<economy::FinanceProcessorMock>("Economy.FinanceProcessorMock");
}
