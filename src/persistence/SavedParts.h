#pragma once

#include "definitions/Managers.h"
#include "persistence/SavedRecord.h"
#include "world/Managers.h"
#include "world/Offers.h"

#include <algorithm>

// Records that are part of several others.
namespace persistence {

template<class T>
struct TimerData : SavedRecord<TimerData<T>> {
    template<class F>
    void Each(F& f) {
        f("Version", this->version)("Current", current, part<&T::current>)("Max", max, part<&T::max>);
    }
    float current = 0;
    float max = 0;
};
using SavedTimer = std::optional<TimerData<world::Timer>>;
using SavedGlobalTimer = std::optional<TimerData<world::GlobalTimer>>;

struct OfferData : SavedRecord<OfferData> {
    template<class F>
    void Each(F& f) {
        using world::Offer;
        f("Version", version)("OfferSide", offerSide, part<&Offer::offerSide>);
        f("ViewName", viewName, part<&Offer::viewName>)("PrefabName", prefabName, part<&Offer::prefabName>);
    }
    world::OfferSide offerSide = world::OfferSide::Right;
    std::string viewName;
    std::string prefabName;
};

struct ManagerData : SavedRecord<ManagerData> {
    template<class F>
    void Each(F& f) {
        f("Version", version)("Id", id, part<&world::Manager::id>)("Level", level,
                                                                   part<&world::Manager::level>);
        f("CardCount", cardCount, positive<world::CountCards>)("IsNew", isNew, flag<world::New>);
    }
    std::string id;
    std::uint8_t level = 0;
    std::int16_t cardCount = 0;
    bool isNew = false;
};

namespace places {

template<definitions::ContentFilterType type>
struct ManagersOf {
    void Save(world::GameWorld& game, SavedList<ManagerData>& member) const {
        for (Entity entity : game.Select<world::Manager>()) {
            if (std::ranges::count(entity.Get<world::Manager>().contentFilterTypes, type)) {
                SaveInto(member.emplace_back(), entity);
            }
        }
    }
    void Load(world::GameWorld& game, SavedList<ManagerData>& member) const {
        for (ManagerData& record : member) {
            Entity entity = game.Create();
            entity.Add<world::Manager>("", 0, std::vector{type});
            LoadFrom(record, entity);
        }
    }
};

// The time that an offer has left, 0 for one that has its last call. How long it was offered isn't kept.
template<class T>
struct TimeLeft {
    void Save(const world::GameWorld& game, std::optional<float>& member) const {
        const Entity offer = game.EntityOf<T>();
        if (const auto* timer = offer.template Try<world::GlobalTimer>()) {
            member = timer->current;
        } else if (offer.Alive() && offer.Has<world::LastCall>()) {
            member = 0;
        }
    }
    void Load(world::GameWorld& game, const std::optional<float>& member) const {
        const Entity offer = game.EntityOf<T>();
        if (offer.Alive() && member && *member > 0) {
            offer.Replace<world::GlobalTimer>(*member, *member);
        } else if (offer.Alive() && member) {
            offer.Set<world::LastCall>(true);
        }
    }
};

}  // namespace places

// The managers of one kind of town. Their definitions say to which other kinds they belong.
template<definitions::ContentFilterType type>
constexpr places::ManagersOf<type> managersOf;

template<class T>
constexpr places::TimeLeft<T> timeLeft;

}  // namespace persistence
