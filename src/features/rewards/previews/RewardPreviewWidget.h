#pragma once
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IRewardPreviewPresenter;
class ITooltipManager;

/// One thing that a battle, an expedition or a bracket may bring.
class RewardPreviewWidget final : public UIWidget<RewardPreviewWidget> {
public:
    void Init(Ptr<ITooltipManager> tooltipManager) { _tooltipManager = std::move(tooltipManager); }
    void Show(const Ptr<IRewardPreviewPresenter>& preview, std::string category);
    const std::string& Category() const { return _category; }

private:
    /// In place of what is shown.
    template <class T>
    T& Display();

    Ptr<ITooltipManager> _tooltipManager;
    Ref<DizaUIWidget> _currentPreviewWidget;
    std::string _category;
};

}  // namespace Diza
