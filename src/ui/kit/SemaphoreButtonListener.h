#pragma once
#include "engine/ui/UIButton.h"
#include "ui/kit/BaseView.h"

namespace Diza {

class SemaphoreManager;

/// Watches one semaphore, and its whole category, and tells whether their action is busy.
class SemaphoreListenerBase : public BaseView {
public:
    Event<bool> OnBusy;
    /// Raised by a tap on the button, unless the semaphore is raised.
    Event<> OnSemaphoreButtonClick;

    int CategoryIdentifier() const { return _currentCategory; }
    int64_t InstanceIdentifier() const { return _currentIdentifier; }
    void SetSemaphoreIdentifiers(int category, int64_t customIdentifier);
    /// Watches this category with a new identifier. A listener that watches a whole category keeps identifier 0.
    void SetSemaphoreIdentifiers(int category);

    virtual void EnableButton() { OnBusy.Raise(false); }
    virtual void DisableButton() { OnBusy.Raise(true); }
    void EnableButtonInternal() { EnableButton(); }
    void DisableButtonInternal() { DisableButton(); }
    void OnLinkedButtonClick();

    void OnCreated() override;

    FIELDS_OF(BaseView, _categoryIdentifier, _instanceIdentifier, _autolockOnClick)
    ACTIONS(EnableButtonInternal, DisableButtonInternal)

protected:
    bool IsRaised() const;
    void OnReleaseResources() override;

private:
    bool Concerns(int category, int64_t identifier) const;
    void OnSemaphoreActivated(int category, int64_t identifier);
    void OnSemaphoreReleased(int category, int64_t identifier);

    int _categoryIdentifier = 0;
    int64_t _instanceIdentifier = 0;
    bool _autolockOnClick = false;
    int _currentCategory = 0;
    int64_t _currentIdentifier = 0;
    engine::Service<SemaphoreManager> _semaphoreManager{this};
};

/// Disables a button while its semaphore is raised.
class SemaphoreButtonListener : public SemaphoreListenerBase {
public:
    engine::UIButton& UIButton() const { return *_button; }

    bool Interactable() const { return _fallbackInteractableState; }
    /// Takes effect only while the semaphore isn't raised. Its release enables the button, whatever was set here.
    void SetInteractable(bool interactable);

    void EnableButton() override;
    void DisableButton() override;

    FIELDS_OF(SemaphoreListenerBase, _button)

protected:
    void OnStart() override;
    void OnReleaseResources() override;

private:
    Ref<engine::UIButton> _button;
    bool _fallbackInteractableState = true;
};

}  // namespace Diza
