#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/army/barracks/BarracksPanelScreen.h"
#include "frame/Callback.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IRegimentPresenter;

class UnitAboutScreenView final : public DizaUIWidget {
public:
    Ref<engine::UILabel> Title, Narrative;
    Ref<engine::UISprite> CharacterIllustration;
    Callback OnInfoClickedAction;

    void Hide() override;
    void OnInfoClicked() { CallIfSet(OnInfoClickedAction); }

    FIELDS_OF(DizaUIWidget, Title, Narrative, CharacterIllustration)
    ACTIONS(OnInfoClicked)
};

/// The panel with a regiment's story. Its view loads in the background, and then shows the regiment that was requested
/// last.
class UnitAboutScreen : public BarracksPanelScreen<UnitAboutScreenView> {
public:
    Callback OnInfoClickedAction;

    void OnEntry() override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment);
    void OnExit(bool) override { HideView(); }

    void ShowRegiment(Ptr<IRegimentPresenter> regiment);
    void ShowView();
    void HideView();

protected:
    /// Calls OnTemplateLoaded, either at once or later.
    virtual void LoadTemplate();
    void OnTemplateLoaded(const Ref<engine::SceneObject>& source);

private:
    void UpdateView();

    Ptr<IRegimentPresenter> _regiment;
    bool _isWanted = false;
};

}  // namespace Diza
