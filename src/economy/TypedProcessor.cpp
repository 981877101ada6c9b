#include "economy/TypedProcessor.h"

#include <algorithm>

using namespace economy;
using definitions::Price;

std::shared_ptr<TypedProcessor::Awaited> TypedProcessor::Find(const Price& price) const {
    const auto found = std::ranges::find(_awaited, price, &Awaited::price);
    return found == _awaited.end() ? nullptr : *found;
}

void TypedProcessor::RemoveUnheard() {
    std::erase_if(_awaited, [](const auto& one) { return !one->changed.HasSubscribers(); });
}

void TypedProcessor::SubscribeEnoughChanged(Lifetime& life, const Price& price,
                                            Callback<void(bool)> listener) {
    RemoveUnheard();
    std::shared_ptr<Awaited> awaited = Find(price);
    if (!awaited) {
        awaited = std::make_shared<Awaited>(price, IsEnough(*price));
        _awaited.push_back(awaited);
    }
    awaited->changed.Subscribe(life, std::move(listener));
}

void TypedProcessor::Forget(const Price& price) {
    if (const std::shared_ptr<Awaited> awaited = Find(price)) {
        awaited->price.reset();
        std::erase(_awaited, awaited);
    }
}

void TypedProcessor::ForgetAll() {
    for (const auto& awaited : std::exchange(_awaited, {})) {
        awaited->price.reset();
    }
}

void TypedProcessor::SourceChanged() {
    RemoveUnheard();
    const auto awaited = _awaited;  // a listener may pay or subscribe
    for (const std::shared_ptr<Awaited>& one : awaited) {
        if (!one->price) {
            continue;
        }
        const bool isEnough = IsEnough(*one->price);
        if (std::exchange(one->isEnough, isEnough) != isEnough) {
            one->changed.Raise(isEnough);
        }
    }
}
