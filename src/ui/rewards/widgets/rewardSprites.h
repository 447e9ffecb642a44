#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/cards/displayOptions.h"
#include "ui/kit/BaseView.h"
#include "ui/rewards/widgets/IClaimable.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IAutoFitTooltipManager;
class IItemPresenter;
class IResourcePresenter;
class IRewardPreviewPresenter;
class ITooltipManager;
class IVoucherPresenter;
class ItemSlotWidget;
enum class FeatureType;

// The widgets that RewardWidget uses for the kinds of reward. Tooltip managers may be null.

class GenericSpriteHandler : public engine::Component {
public:
    Ref<engine::UISprite> Sprite;

    void SetSprite(std::string name) { Sprite->SetSpriteName(std::move(name)); }

    FIELDS(Sprite)
};

class FeatureSpriteHandler final : public engine::Component {
public:
    Ref<engine::UISprite> Icon;

    void UpdateFeature(Ptr<ITooltipManager> tooltipManager, std::string_view featureName);
    void UpdateFeature(Ptr<ITooltipManager> tooltipManager, FeatureType feature);
    void OnClicked();

    FIELDS(Icon)
    ACTIONS(OnClicked)

private:
    Ptr<ITooltipManager> _tooltipManager;
    FeatureType _feature{};
};

/// Shows an amount of a resource, and opens its tooltip.
class ResourceSpriteHandler final : public GenericSpriteHandler,
                                    public IClaimable,
                                    public IBaseView<Ptr<IRewardPreviewPresenter>> {
public:
    Ref<engine::UILabel> AmountLabel;
    Ref<engine::UISprite> AmountBackground;
    /// Raised by a tap on a preview.
    Event<> OnClick;

    void UpdateResource(Ptr<IResourcePresenter> resource, std::string category);
    void SetDataContext(Ptr<IRewardPreviewPresenter> preview) override;
    void SetTooltipLayer(int layer) { _tooltipLayer = layer; }
    IAutoFitTooltipManager& TooltipManager();

    void Claim(bool isClaimed) override;
    std::string Rarity() const override { return "common"; }
    void OnClicked();
    void OnDisabled() override;

    FIELDS_OF(GenericSpriteHandler, AmountLabel, AmountBackground, _claimedColor)
    ACTIONS(OnClicked)

private:
    engine::Service<IAutoFitTooltipManager> _tooltipManager{this};
    Color _claimedColor = ClaimedColor;
    std::optional<Color> _ownColor;  // grey if the player can't hold so much; read before the first change
    std::optional<int> _tooltipLayer;
    Ptr<IResourcePresenter> _resource;  // null for a preview
    std::string _category;
};

class VoucherRewardWidget final : public GenericSpriteHandler {
public:
    Ref<engine::UILabel> AmountLabel;

    void Init(Ptr<ITooltipManager> tooltipManager, Ptr<IVoucherPresenter> voucher, std::string category);
    void OnClicked();

    FIELDS_OF(GenericSpriteHandler, AmountLabel)
    ACTIONS(OnClicked)

private:
    Ptr<ITooltipManager> _tooltipManager;
    Ptr<IVoucherPresenter> _voucher;
    std::string _category;
};

class ItemRewardWidget final : public engine::Component,
                               public IClaimable,
                               public IWidgetClickObserver<ItemSlotWidget> {
public:
    Ref<engine::SceneObject> Container;

    void Show(Ptr<ITooltipManager> tooltipManager, Ptr<IItemPresenter> item, ItemDisplayOptions displayOptions,
              std::string category);
    void Claim(bool isClaimed) override;
    std::string Rarity() const override;
    void HandleOnClicked(ItemSlotWidget& slot) override;

    FIELDS(Container, _claimedColor)

private:
    Color _claimedColor = ClaimedColor;
    Ptr<ITooltipManager> _tooltipManager;
    Ref<ItemSlotWidget> _slot;
    std::string _category;
};

/// A placeholder for a login reward that is chosen only on its day.
class DailyLoginRewardPlaceholderWidget final : public DizaUIWidget {
public:
    Ref<engine::UISprite> Sprite;

    /// The id is ignored, because all placeholders look the same.
    void Show(const std::string& /*id*/) {}

    FIELDS_OF(DizaUIWidget, Sprite)
};

}  // namespace Diza
