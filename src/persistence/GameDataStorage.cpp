#include "persistence/GameDataStorage.h"

#include "engine/core/Fields.h"
#include "engine/core/Needs.h"
#include "persistence/ProfileSegmentSerializer.h"
#include "world/EcsWorlds.h"

namespace persistence {

GameDataStorage::GameDataStorage(Lifetime& life, world::EcsWorlds& worlds) {
    worlds.news.noAdsPurchasedChanged.Subscribe(life, [this](bool purchased) { isNoAds = purchased; });
}

struct GameDataStorageState final : IProfileSegmentData {
    void Visit(Fields& fields) {
        VisitVersion(fields)("MiniGameRequirePresentation", miniGameRequirePresentation)(
            "TotalSecondsSpentInMainGame", totalSecondsSpentInMainGame);
    }
    bool miniGameRequirePresentation = false;
    float totalSecondsSpentInMainGame = 0;
};

class GameDataStorageSerializer final : public ProfileSegmentSerializer<GameDataStorageState> {
public:
    explicit GameDataStorageSerializer(GameDataStorage& storage) : _storage(storage) {}
    SerializationScope Scope() const override { return SerializationScope::GameDataStorage; }

private:
    std::shared_ptr<GameDataStorageState> DoSerialize() override {
        auto data = std::make_shared<GameDataStorageState>();
        data->miniGameRequirePresentation = _storage.miniGameRequirePresentation;
        data->totalSecondsSpentInMainGame = static_cast<float>(_storage.totalSecondsSpentInMainGame);
        return data;
    }
    void DoDeserialize(const std::shared_ptr<GameDataStorageState>& data) override {
        _storage.miniGameRequirePresentation = data->miniGameRequirePresentation;
        _storage.totalSecondsSpentInMainGame = data->totalSecondsSpentInMainGame;
    }

    GameDataStorage& _storage;
};

}  // namespace persistence

using namespace persistence;

template<>
Type Describe<GameDataStorage>() {
    return Class<GameDataStorage>("Persistence.GameDataStorage").Needs<Lifetime, world::EcsWorlds>();
}
template<>
Type Describe<GameDataStorageState>() {
    return Class<GameDataStorageState>("Persistence.PlayerProfile.GameDataStorageState")
        .Is<IProfileSegmentData>();
}
template<>
Type Describe<GameDataStorageSerializer>() {
    return Class<GameDataStorageSerializer>("Persistence.GameDataStorageSerializer").Needs<GameDataStorage>();
}
