#include "ui/kit/SemaphoreButtonListener.h"
#include "ui/kit/SemaphoreManager.h"

namespace Diza {

void SemaphoreListenerBase::OnCreated() {
    _semaphoreManager->SemaphoreActivatedEvent.Add(this, &SemaphoreListenerBase::OnSemaphoreActivated);
    _semaphoreManager->SemaphoreReleasedEvent.Add(this, &SemaphoreListenerBase::OnSemaphoreReleased);
    if (_currentCategory == 0 && _currentIdentifier == 0)
        SetSemaphoreIdentifiers(_categoryIdentifier, _instanceIdentifier);
}

void SemaphoreListenerBase::OnReleaseResources() {
    if (!_semaphoreManager) return;
    _semaphoreManager->SemaphoreActivatedEvent.Remove(this, &SemaphoreListenerBase::OnSemaphoreActivated);
    _semaphoreManager->SemaphoreReleasedEvent.Remove(this, &SemaphoreListenerBase::OnSemaphoreReleased);
}

void SemaphoreListenerBase::SetSemaphoreIdentifiers(int category, int64_t customIdentifier) {
    _currentCategory = category;
    _currentIdentifier = customIdentifier;
    if (!IsActiveAndEnabled() || !_semaphoreManager) return;
    IsRaised() ? DisableButton() : EnableButton();
}

void SemaphoreListenerBase::SetSemaphoreIdentifiers(int category) {
    SetSemaphoreIdentifiers(category, _currentIdentifier == 0 ? 0 : _semaphoreManager->GetIdentifier());
}

void SemaphoreListenerBase::OnLinkedButtonClick() {
    if (IsRaised()) return;
    if (_autolockOnClick) _semaphoreManager->RaiseSemaphore(_currentCategory, _instanceIdentifier);
    OnSemaphoreButtonClick.Raise();
}

bool SemaphoreListenerBase::IsRaised() const {
    return _semaphoreManager->IsActive(_currentCategory, _currentIdentifier);
}

bool SemaphoreListenerBase::Concerns(int category, int64_t identifier) const {
    return category == _currentCategory && (identifier == 0 || identifier == _currentIdentifier);
}

void SemaphoreListenerBase::OnSemaphoreActivated(int category, int64_t identifier) {
    if (Concerns(category, identifier)) DisableButton();
}

void SemaphoreListenerBase::OnSemaphoreReleased(int category, int64_t identifier) {
    if (Concerns(category, identifier)) EnableButton();
}

void SemaphoreButtonListener::OnStart() {
    _fallbackInteractableState = _button->IsClickable();
    _button->clicks.Add(this, &SemaphoreListenerBase::OnLinkedButtonClick);
}

void SemaphoreButtonListener::OnReleaseResources() {
    if (_button) _button->clicks.Remove(this, &SemaphoreListenerBase::OnLinkedButtonClick);
    SemaphoreListenerBase::OnReleaseResources();
}

void SemaphoreButtonListener::SetInteractable(bool interactable) {
    _fallbackInteractableState = interactable;
    if (IsRaised() || !IsActiveAndEnabled()) return;
    interactable ? EnableButton() : DisableButton();
}

void SemaphoreButtonListener::EnableButton() {
    _button->SetClickable(true);
    SemaphoreListenerBase::EnableButton();
}

void SemaphoreButtonListener::DisableButton() {
    _button->SetClickable(false);
    SemaphoreListenerBase::DisableButton();
}

}  // namespace Diza
