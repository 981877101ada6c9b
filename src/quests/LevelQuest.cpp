#include "quests/LevelQuest.h"

#include "definitions/Quests.h"
#include "engine/device/Localisation.h"

namespace quests {

LevelQuest::LevelQuest(const definitions::Quest& model, world::GameWorld& game, const Localisation& texts)
    : _model(model), _game(game), _texts(texts) {
    if (model.questTrigger) {
        _goal.emplace(*model.questTrigger, game);
    }
}

void LevelQuest::Start() {
    _isStarted = true;
    if (_goal) {
        _goal->reached.Subscribe(_life, [this] { Complete(); });
        _goal->progressed.Subscribe(_life, [this](const QuestProgress& progress) {
            if (!_isCompleted) {
                _progress = progress;
                progressed.Raise(_progress);
            }
        });
        _goal->Start();
    }
}

void LevelQuest::Complete() {
    if (!_isCompleted && !_isInterrupted) {
        _isCompleted = true;
        completed.Raise();
    }
}

void LevelQuest::Interrupt() { _isInterrupted = !_isCompleted; }

std::string LevelQuest::Title() const { return Translate(_model.titleTerm); }
std::string LevelQuest::Description() const { return Translate(_model.term); }

std::string LevelQuest::Translate(const std::string& term) const {
    return _model.questTrigger ? GetTranslation(*_model.questTrigger, term, _game, _texts)
                               : _texts.Translate(term);
}

}  // namespace quests
