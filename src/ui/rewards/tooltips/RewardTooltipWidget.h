#pragma once
#include "engine/ui/UILabel.h"
#include "ui/kit/BaseView.h"
#include "ui/presenters/rewards/PresenterWithRewardCategory.h"

namespace Diza {

class IRegimentPresenter;
class IResourcePresenter;
class ISimpleRegimentPresenter;
class IUltraProgressionService;
enum class FeatureType;

/// Counts tooltips of gold that are opened in quick succession. After enough taps, the tooltip shows a joke.
class GoldEasterEgg {
public:
    static constexpr int GOLD_TOOLTIP_EASTEREGG_TIMEOUT = 5;  // in seconds
    static constexpr int GOLD_TOOLTIP_EASTEREGG_TAPS_NEEDED = 5;

    /// Must be called for every tooltip of a resource. Returns the joke when it is due, otherwise the given
    /// description.
    std::string Tap(std::string_view resourceType, std::string description);

private:
    int _lastTapTime = 0;
    int _taps = 0;
};

/// Shows the part of a battle or an event that the reward comes from. An empty category hides the label.
void ShowRewardSource(const Ref<engine::UILabel>& sourceLabel, const std::string& category);

/// The tooltip of a reward with its name, type, description and source.
class RewardTooltipWidget : public DisposableView,
                            public IBaseView<Ptr<IRegimentPresenter>>,
                            public IBaseView<Ptr<ISimpleRegimentPresenter>>,
                            public IBaseView<Ptr<IResourcePresenter>>,
                            public IBaseView<Ptr<IPresenterWithRewardCategory<IResourcePresenter>>>,
                            public IBaseView<FeatureType> {
public:
    Ref<engine::UILabel> rewardNameLabel, rewardTypeLabel, rewardDescriptionLabel, sourceLabel;
    Ref<engine::SceneObject> titleBackground;

    void SetSource(const std::string& category);
    /// Takes finished texts.
    void SetTexts(std::string name, std::string type, std::string description);
    void SetResourceTexts(const IResourcePresenter& resource, std::string description);

    void SetDataContext(Ptr<IRegimentPresenter> regiment) override;
    void SetDataContext(Ptr<ISimpleRegimentPresenter> regiment) override;
    void SetDataContext(Ptr<IResourcePresenter> resource) override { ShowResource(*resource, {}); }
    void SetDataContext(Ptr<IPresenterWithRewardCategory<IResourcePresenter>> resource) override {
        ShowResource(*resource->Presenter(), resource->RewardCategory());
    }
    void SetDataContext(FeatureType feature) override;

    FIELDS_OF(DisposableView, rewardNameLabel, rewardTypeLabel, rewardDescriptionLabel, sourceLabel, titleBackground)

private:
    void ShowResource(const IResourcePresenter& resource, const std::string& category);

    engine::Service<IUltraProgressionService> _paragon{this};
    static inline GoldEasterEgg _easterEgg;
};

class RewardTooltipWidgetDown final : public RewardTooltipWidget {};

}  // namespace Diza
