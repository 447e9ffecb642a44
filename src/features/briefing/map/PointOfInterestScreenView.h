#pragma once

#include "features/worldmap/elements/PointOfInterestViewData.h"
#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/kit/viewContracts.h"
#include "ui/views/BaseScreenView.h"

namespace engine {
class UIButton;
}

namespace Diza {

/// The panel of a site, for screens that have their own.
class IPointOfInterestView : public IExtendedView<PointOfInterestViewData>, public ICloseableView {
public:
    virtual bool IsAlive() const = 0;
    virtual engine::Transform& Transform() const = 0;
};

/// Describes one site, in front of the map.
class PointOfInterestScreenView final : public ScreenViewAggregate, public IPointOfInterestView {
public:
    Callback OnBattle;
    Callback OnClose() const override { return _onClose; }
    void SetOnClose(Callback onClose) override { _onClose = std::move(onClose); }

    void Initialize() override {}
    void UpdateViewData(PointOfInterestViewData data) override;
    /// Unlike other screens, this one doesn't hide the map.
    void Show() override;
    void Hide() override { ScreenViewAggregate::Hide(); }
    /// Ignores the id of a site that belongs to no side.
    void SetTitleBackground(std::string_view poiId);
    bool IsAlive() const override { return !IsDestroyed(); }
    engine::Transform& Transform() const override { return Component::Transform(); }

    void OnCloseClicked() { CallIfSet(_onClose); }
    void OnBattleClicked() { CallIfSet(OnBattle); }

    Ref<engine::UIButton> BattleButton;
    Ref<engine::UILabel> DescriptionLabel, TitleLabel;
    Ref<engine::SceneObject> ImageWidget, isPlayer, isEnemy, isBrigand, isMerchant;

    FIELDS_OF(BaseScreenView, BattleButton, DescriptionLabel, TitleLabel, ImageWidget, isPlayer, isEnemy, isBrigand,
              isMerchant)
    ACTIONS(OnCloseClicked, OnBattleClicked)

private:
    Callback _onClose;
};

}  // namespace Diza
