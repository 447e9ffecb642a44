#include "features/factions/energy/GeneratingValueView.h"
#include "battle/ui/amounts/AmountLabelAnimator.h"
#include "battle/ui/infotexts/BITQueue.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/ui/infotexts/BITViewer.h"
#include "battle/ui/infotexts/Generators.h"
#include "engine/Player.h"
#include "meta/presenters/CostPresenter.h"

namespace Diza {

void GeneratingValueView::Initialize(IGeneratingValueViewData<int> data) {
    if (viewData == data) return;  // its label may still be counting up to it
    if (viewData && !_isShown) {
        _unseenData = data;  // A hidden label can't be animated.
        return;
    }
    const int end = GeneratingValueExtensions::ComputeValue(data);
    const int start = viewData ? GeneratingValueExtensions::ComputeValue(*viewData) : end;
    UpdateViewData(data);
    if (start == end || valueCurve.keys.empty()) return;

    _animator =
        Make<AmountLabelAnimatorWithCap>(label, valueCurve, scaleCurve, label->Object(), start, end, data.CappedValue);
    if (!_bitQueue) _bitQueue = BITSystem::CreateNewQueue();
    Generators::AddResourceToQueue(Make<CostPresenter>("factions_energy", end - start), true, *_bitQueue);
    BITSystem::StartQueue(_bitQueue, label->Object());
}

void GeneratingValueView::UpdateViewData(const IGeneratingValueViewData<int>& data) {
    viewData = data;
    if (std::exchange(_animator, nullptr)) label->Transform().SetLocalScale(Vec3::One);
    RefreshLabel();
}

void GeneratingValueView::Show() {
    _isShown = true;
    if (_unseenData) Initialize(*std::exchange(_unseenData, std::nullopt));
}

void GeneratingValueView::Hide() {
    _isShown = false;
    if (_animator) UpdateViewData(*viewData);
    // Otherwise a floating text would be replayed when the view is shown next.
    for (BITViewer* text : label->Object().GetAllInChildren<BITViewer>(engine::Search::All)) text->Object().Destroy();
}

void GeneratingValueView::OnButtonClicked() {
    if (_isShown) OnEnergyButtonClicked.Raise();
}

// Calculated from the clock in each frame, because purchases and updates of the server's time change the next increase.
void GeneratingValueView::OnFrame() {
    if (!_isShown || !viewData) return;
    if (!_animator) return RefreshLabel();
    _animator->Update(static_cast<float>(engine::Player::Clock().DeltaTime()));
    if (_animator->IsFinished()) UpdateViewData(*viewData);
}

void GeneratingValueView::RefreshLabel() {
    label->SetText(GeneratingValueExtensions::ComputeCappedValueString(
        std::to_string(GeneratingValueExtensions::ComputeValue(*viewData)), std::to_string(viewData->CappedValue)));
}

}  // namespace Diza
