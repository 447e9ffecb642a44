#pragma once
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IRewardPreviewPresenter;
class ITooltipManager;

/// Shows one possible reward of a battle, an expedition or a bracket.
class RewardPreviewWidget final : public UIWidget<RewardPreviewWidget> {
public:
    void Init(Ptr<ITooltipManager> tooltipManager) { _tooltipManager = std::move(tooltipManager); }
    void Show(const Ptr<IRewardPreviewPresenter>& preview, std::string category);
    const std::string& Category() const { return _category; }

private:
    /// Replaces the current widget with a new T.
    template <class T>
    T& Display();

    Ptr<ITooltipManager> _tooltipManager;
    Ref<DizaUIWidget> _currentPreviewWidget;
    std::string _category;
};

}  // namespace Diza
