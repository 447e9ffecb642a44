#pragma once
#include "engine/animation/Animator.h"
#include "features/events/lottery/views/animationListeners.h"
#include "features/events/urns/urnViewData.h"
#include "ui/kit/SemaphoreButtonListener.h"

namespace Diza {

/// One urn. It can be tapped while it is closed and the screen isn't busy.
class UrnItem final : public BaseView {
public:
    Event<int> OnClick;
    Event<> OnAnimationFinished;

    /// The position in requests to the server.
    int Index() const { return _index; }
    void OpenUrn(bool open, bool immediately);

    void OnCreated() override;

    FIELDS_OF(BaseView, _button, _animator, _animationFinishListener, _index)

private:
    void OnBusy(bool isBusy);

    Ref<SemaphoreButtonListener> _button;
    Ref<engine::Animator> _animator;
    Ref<AnimationFinishListener> _animationFinishListener;
    int _index = 0;
    bool _isOpen = false;
    bool _isBusy = false;
    std::vector<Subscription> _subscriptions;
};

/// The row of urns.
class SpinView final : public BaseViewOf<Ptr<ZerudEventUrnsViewData>> {
public:
    Event<int> OnSpin;
    Event<> OnSpinFinished, OnRefreshFinished;

    /// Ignores an unknown index.
    void OpenUrn(int index);
    void RefreshWheel();

    // Called by the reset animation
    void OnRefreshAnimationFinished() { OnRefreshFinished.Raise(); }
    void Reset() { _animator->ResetTrigger("Refresh"); }

    FIELDS_OF(BaseView, _items, _animator)
    ACTIONS(OnRefreshAnimationFinished, Reset)

private:
    void OnStart() override;
    void OnReleaseResources() override { _forwards.clear(); }
    void OnDataContextUpdate(const Ptr<ZerudEventUrnsViewData>& data) override;
    void OnClaimedPositionsChanged(const std::vector<int>& positions, const std::vector<int>& oldPositions);

    std::vector<Ref<UrnItem>> _items;
    Ref<engine::Animator> _animator;
    std::vector<Subscription> _forwards;
};

}  // namespace Diza
