#pragma once
#include "engine/drawing/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "frame/Callback.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/views/ASkippableScreen.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class CinematicController;
class IRegimentPresenter;
class MasterAssetSettings;
struct UnlockUnitPopupRequest;

/// Welcomes a new regiment to the army, after its film.
class RegimentUnlockScreenWidget final : public ASkippableScreen, public IPopup {
public:
    static Held<IPopup> Open(const UnlockUnitPopupRequest& request);

    void Show(const Ptr<IRegimentPresenter>& regiment, Callback onWidgetClosed, bool playCinematic);
    void Dispose() override;

    void Close() override;
    bool IsShown() const override { return _isShown; }
    bool EndsWithScreen() const override { return false; }
    void HandleOnClosedButtonClicked() { Close(); }

    FIELDS_OF(ASkippableScreen, PortraitPivot, RegimentNameLabel, ClassLabel, DescriptionLabel, DecimationTable,
              RegimentBackground)
    ACTIONS(HandleOnClosedButtonClicked, SkipAnimation)

private:
    void ShowPortrait(const Ptr<IRegimentPresenter>& regiment);
    void ShowDecimateTargets(const IRegimentPresenter& regiment);
    void LoadBackground(const IRegimentPresenter& regiment);
    void ShowBackground(Ref<engine::Texture> texture);

    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<CinematicController> _cinematics{this};
    Ref<engine::SceneObject> PortraitPivot;
    Ref<engine::UILabel> RegimentNameLabel, ClassLabel, DescriptionLabel;
    Ref<engine::UITable> DecimationTable;
    Ref<engine::UISprite> RegimentBackground;

    std::vector<Ref<DizaUIWidget>> _widgets;  // created by the last Show
    Callback _onWidgetClosed;
    bool _isShown = false;
};

}  // namespace Diza
