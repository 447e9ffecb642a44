#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "meta/contracts/FactionEnergyData.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class AmountLabelAnimator;
class BITQueue;

/// Shows a value that grows with time, such as "12 / 30", beside a button to buy more. It counts to a new value, while
/// the gain floats up from the label.
class GeneratingValueView final : public engine::Component, public IView<IGeneratingValueViewData<int>> {
public:
    Event<> OnEnergyButtonClicked;

    void Initialize(IGeneratingValueViewData<int> data) override;
    /// Updates the value without an animation.
    void UpdateViewData(const IGeneratingValueViewData<int>& data);
    engine::Transform& Transform() const override { return Component::Transform(); }
    void Show();
    void Hide();
    void OnButtonClicked();

    void OnFrame() override;

    FIELDS(label, button, valueCurve, scaleCurve)
    ACTIONS(OnButtonClicked)

private:
    void RefreshLabel();

    Ref<engine::UILabel> label;
    Ref<engine::UIButton> button;
    Curve valueCurve, scaleCurve;
    std::optional<IGeneratingValueViewData<int>> viewData;
    std::optional<IGeneratingValueViewData<int>> _unseenData;  // set while the view was hidden
    Ptr<AmountLabelAnimator> _animator;                        // set while the label counts
    Ptr<BITQueue> _bitQueue;
    bool _isShown = false;
};

}  // namespace Diza
