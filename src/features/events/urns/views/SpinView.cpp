#include "features/events/urns/views/SpinView.h"
#include "features/events/eventScreenParts.h"

namespace Diza {

void UrnItem::OnCreated() {
    _subscriptions.push_back(_button->OnSemaphoreButtonClick.Listen([this] { OnClick.Raise(_index); }));
    _subscriptions.push_back(_button->OnBusy.Listen([this](bool isBusy) { OnBusy(isBusy); }));
    _subscriptions.push_back(Forward(_animationFinishListener->AnimationFinished, OnAnimationFinished));
}

void UrnItem::OpenUrn(bool open, bool immediately) {
    enum Lid { Closed, Opening, Open };
    _isOpen = open;
    _animator->SetInt("OpenLid", !open ? Closed : immediately ? Open : Opening);
    OnBusy(_isBusy);
}

void UrnItem::OnBusy(bool isBusy) {
    _isBusy = isBusy;
    _button->UIButton().SetClickable(!_isOpen && !isBusy);
}

void SpinView::OnStart() {
    for (const Ref<UrnItem>& urn : _items) {
        _forwards.push_back(Forward(urn->OnClick, OnSpin));
        _forwards.push_back(Forward(urn->OnAnimationFinished, OnSpinFinished));
    }
}

void SpinView::OnDataContextUpdate(const Ptr<ZerudEventUrnsViewData>& data) {
    data->ClaimedPositions.Bind(this, &SpinView::OnClaimedPositionsChanged, true);
}

void SpinView::OnClaimedPositionsChanged(const std::vector<int>& positions, const std::vector<int>&) {
    for (const Ref<UrnItem>& urn : _items) urn->OpenUrn(std::ranges::count(positions, urn->Index()) > 0, true);
}

void SpinView::OpenUrn(int index) {
    for (const Ref<UrnItem>& urn : _items)
        if (urn->Index() == index) return urn->OpenUrn(true, false);
}

void SpinView::RefreshWheel() {
    Reset();
    _animator->SetTrigger("Refresh");
}

}  // namespace Diza
