#include "engine/entity/Group.h"

#include "engine/entity/Collector.h"

#include <algorithm>

Group::Group(const Query& query, std::vector<Entity> members)
    : _query(query), _members(new Members{std::move(members)}) {}

Group::~Group() {
    for (const Watcher& watcher : _watchers) {
        std::erase(watcher.collector->_watched, this);
    }
}

void Group::Tell(const Change& change, News news) const {
    if (news != News::Added) {
        Collect(change.entity, On::Removed);
        removed.Raise(change);
    }
    if (news != News::Removed) {
        Collect(change.entity, On::Added);
        added.Raise(change);
    }
    if (news == News::Updated) {
        updated.Raise(change);
    }
}

void Group::Collect(const Entity& entity, On on) const {
    for (const Watcher& watcher : _watchers) {
        if (watcher.on == on || watcher.on == On::Both) {
            watcher.collector->Add(entity);
        }
    }
}

std::vector<Entity>& Group::Changeable() {
    if (_members->walks > 0) {
        auto free =
            std::find_if(_spare.begin(), _spare.end(), [](const auto& one) { return one->walks == 0; });
        if (free == _spare.end()) {
            free = _spare.insert(free, std::make_unique<Members>());
        }
        (*free)->list = _members->list;
        std::swap(*free, _members);
    }
    return _members->list;
}
