#pragma once
#include "engine/animation/Animation.h"
#include "engine/animation/Tween.h"
#include "ui/views/ScreenViewManager.h"
#include "ui/widgets/DizaUIWidget.h"
#include "visuals/animation/AnimationInfo.h"

namespace Diza {

class MasterAssetSettings;
class ScreenServices;

/// The view of a screen that covers the world map. It appears with a clip, with a tween, or at once.
class BaseScreenView : public DizaUIWidget, public IScreenView {
public:
    Ref<engine::Animation> Anim;
    AnimationInfo ShowAnim, HideAnim;
    Ref<engine::Tween> AlphaTransition;  // used when there is no Anim

    bool IsActive() const { return _isActive; }
    void SetIsActive(bool active) { _isActive = active; }

    virtual void Show();
    /// Finishes when the view has appeared; only then the view takes the focus.
    virtual engine::Routine LazyShow();
    void Hide() override;

    const std::string& Name() const override { return Component::Name(); }
    void Lock() override { LockButtons(true); }
    void UnLock() override { LockButtons(false); }
    void LockButtons(bool isLocked);

    void OnCreated() override;
    void OnDestroyed() override;

    FIELDS_OF(DizaUIWidget, Anim, ShowAnim, HideAnim, AlphaTransition)

protected:
    virtual void OnShow() = 0;
    virtual void OnHide() = 0;

    engine::Service<ScreenViewManager> ViewManager{this};
    engine::Service<ScreenServices> ScreenService{this};
    engine::Service<MasterAssetSettings> SettingsService{this};

private:
    void ActivateAll();
    void CoverWorldMap();

    bool _isActive = false;
    int _showing = 0;  // Incremented by each Show and Hide, which cancels what an earlier call still waits for.
};

/// A screen view that only activates and deactivates its object.
class ScreenViewAggregate : public BaseScreenView {
protected:
    void OnShow() override { Object().SetActive(true); }
    void OnHide() override { Object().SetActive(false); }
};

}  // namespace Diza
