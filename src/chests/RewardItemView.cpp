#include "chests/RewardItemView.h"

#include "engine/motion/Figure.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"

namespace chests {

void RewardItemView::Visit(Fields& f) {
    f("content", _content)("cardCount", _cardCount)("cardBack", _cardBack)("moves", _moves);
}

// Its clips turn it: "whirl" on the way, "land" at the end.
void RewardItemView::SetFlipped(bool isFlipped) {
    if (_moves) {
        _moves->Play(isFlipped ? "whirl" : "land", false, 0);
    } else {
        _cardBack->SetActive(isFlipped);
    }
}

void RewardItemView::SetItemView(Object& item, foundation::ObjectPool& pool) {
    _itemView = item;
    _pool = &pool;
}

void RewardItemView::AddParticlePrefabOnVisible(std::string_view view, Views::Parameters parameters) {
    _particlePrefab = {std::string(view), std::move(parameters)};
}

void RewardItemView::TrySpawnParticlePrefab(Views& views) {
    if (_particlePrefab) {
        Object& effect = views.Instantiate(_particlePrefab->view, Owner(), _particlePrefab->parameters);
        effect.SetSiblingIndex(0);  // behind the card
        _spawnedParticlePrefab = effect;
    }
}

void RewardItemView::SetCardCountVisibility(bool isVisible) {
    _cardCount->Owner().SetActive(isVisible && _isCardCountAvailable);
}
void RewardItemView::SetCardCount(int count) { _cardCount->SetText("x" + std::to_string(count)); }

void RewardItemView::OnDespawn() {
    if (_itemView) {
        _pool->Recycle(_itemView.Get());
        _itemView = nullptr;
    }
    if (_spawnedParticlePrefab) {
        Destroy(*_spawnedParticlePrefab);
    }
    _particlePrefab.reset();
}

}  // namespace chests

template<>
Type Describe<chests::RewardItemView>() {
    return Class<chests::RewardItemView>("Chests.RewardItemView");
}
