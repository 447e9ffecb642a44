#pragma once
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

struct CreditsPopupRequest;

class CreditsScreenPopupWidget final : public DizaUIWidget, public IPopup {
public:
    static Held<IPopup> Open(const CreditsPopupRequest& request);

    void Show(std::function<void()> onClose) { _onClose = std::move(onClose); }
    void HandleClose();

    void Close() override { Dispose(); }
    bool IsShown() const override { return true; }

    ACTIONS(HandleClose)

private:
    std::function<void()> _onClose;
};

/// One page of the credits. Times are in seconds.
struct CreditGroup {
    std::vector<Ref<engine::SceneObject>> CreditGroups;
    Ref<engine::SceneObject> CreditIllustration;  // may be null
    Ref<engine::SceneObject> ExitPosition;        // if null, the page disappears at its current position
    float delay = 0;
    float centerDelay = 0;
    float animationTime = 0;

    FIELDS(CreditGroups, CreditIllustration, ExitPosition, delay, centerDelay, animationTime)
};

/// Shows the pages of the credits one after another. It owns the tweens that move the pages in.
class CreditAnimationController final : public engine::Component {
public:
    engine::Routine PlayCredit(CreditGroup group);
    void PlayNext();
    static void SetWidgetAlpahToZero(const engine::SceneObject& object);

    void OnStarted() override { PlayNext(); }

    std::vector<CreditGroup> CreditGroupList;
    int NextToPlay = 0;

    FIELDS(CreditGroupList, NextToPlay)
};

}  // namespace Diza
