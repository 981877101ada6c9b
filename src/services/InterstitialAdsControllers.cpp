#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "services/IEditorAdsView.h"
#include "services/IInterstitialAdsController.h"

namespace services {

// In the general build interstitials come only with quests and chests; AdsControllerBase decides how often.
class InterstitialAdsController final : public IInterstitialAdsController {
public:
    bool CanShow() const override { return false; }
    Promise<> ShowAd() override { return {}; }
};

class MarluneInterstitialAdsController final : public IInterstitialAdsController, public IInitialise {
public:
    void OnInitialise() override {
        LogInfo(">>> MarluneInterstitialAdsController constructor LoadInterstitialAd");
    }
    bool CanShow() const override { return false; }
    Promise<> ShowAd() override { return {}; }
};

class EditorInterstitialAdsController final : public IInterstitialAdsController {
public:
    EditorInterstitialAdsController(Lifetime& scopeLife, IEditorAdsView& view,
                                    const economy::LevelsService& levels)
        : _view(view), _levels(levels) {
        _view.completed.Subscribe(scopeLife, [this] { _over.Complete(); });
        _view.rejected.Subscribe(scopeLife, [this] { _over.Complete(); });
    }

    bool CanShow() const override { return _levels.LevelId() >= interstitialStartLevel; }
    Promise<> ShowAd() override {
        if (!CanShow()) {
            return {};
        }
        if (!_over.Get().Pending()) {
            _over = Deferred<>();
        }
        _view.Show();
        return _over.Get();
    }

private:
    // The first town with advertisements between screens.
    static constexpr int interstitialStartLevel = 2;

    IEditorAdsView& _view;
    const economy::LevelsService& _levels;
    Deferred<> _over;
};

}  // namespace services

using namespace services;

template<>
Type Describe<InterstitialAdsController>() {
    return Class<InterstitialAdsController>("Services.InterstitialAdsController")
        .Is<IInterstitialAdsController>();
}
template<>
Type Describe<MarluneInterstitialAdsController>() {
    return Class<MarluneInterstitialAdsController>("Services.MarluneInterstitialAdsController")
        .Is<IInterstitialAdsController>();
}
template<>
Type Describe<EditorInterstitialAdsController>() {
    return Class<EditorInterstitialAdsController>("Services.EditorInterstitialAdsController")
        .Is<IInterstitialAdsController>()
        .Needs<Lifetime, IEditorAdsView, economy::LevelsService>();
}
