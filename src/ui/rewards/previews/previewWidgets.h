#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/presenters/stats/IRarityPresenter.h"
#include "ui/table/fannedLayouts.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IResourcePresenter;
class ITooltipManager;

// The widgets that RewardPreviewWidget uses for the kinds of preview.

/// A preview that opens a tooltip at a tap, if it has a tooltip manager.
class TooltipPreviewWidget : public DizaUIWidget {
public:
    void Show(Ptr<ITooltipManager> tooltipManager) { _tooltipManager = std::move(tooltipManager); }
    void OnClicked() {
        if (_tooltipManager) ShowTooltip(*_tooltipManager, Transform().Position());
    }

    ACTIONS(OnClicked)

private:
    virtual void ShowTooltip(ITooltipManager& tooltips, Vec3 position) = 0;

    Ptr<ITooltipManager> _tooltipManager;
};

class ResourceRewardPreviewWidget final : public TooltipPreviewWidget {
public:
    Ref<engine::UISprite> ResourceSprite;
    Ref<engine::SceneObject> AmountContainer;
    Ref<engine::UILabel> AmountLabel;

    void Show(Ptr<IResourcePresenter> resource, Ptr<ITooltipManager> tooltipManager, std::string category,
              bool showAmount);
    const Ptr<IResourcePresenter>& Resource() const { return _resource; }

    FIELDS_OF(DizaUIWidget, ResourceSprite, AmountContainer, AmountLabel)

private:
    void ShowTooltip(ITooltipManager& tooltips, Vec3 position) override;

    Ptr<IResourcePresenter> _resource;
    std::string _category;
};

/// A fan of cards in the colours of their rarities, from the lowest to the highest.
class ColoredRewardPreviewWidget final : public DizaUIWidget {
public:
    std::vector<Ref<engine::UISprite>> RaritySprites;
    Ref<UIGridRotation> Grid;

    void Show(RarityPresenters rarities);

    FIELDS_OF(DizaUIWidget, RaritySprites, Grid)
};

class ItemOrTrainingCardRewardPreviewWidget final : public TooltipPreviewWidget {
public:
    Ref<ColoredRewardPreviewWidget> ItemPreview, TrainingCardPreview;
    Ref<engine::UIGrid> CenterGrid;

    void Init(Ptr<ITooltipManager> tooltipManager, std::string category);
    void ShowItemColors(RarityPresenters rarities) { ShowColors(*ItemPreview, _itemRarities = std::move(rarities)); }
    void ShowTrainingCardColors(RarityPresenters rarities) {
        ShowColors(*TrainingCardPreview, _trainingCardRarities = std::move(rarities));
    }

    FIELDS_OF(DizaUIWidget, ItemPreview, TrainingCardPreview, CenterGrid)

private:
    void ShowColors(ColoredRewardPreviewWidget& preview, const RarityPresenters& rarities);
    void ShowTooltip(ITooltipManager& tooltips, Vec3 position) override;

    RarityPresenters _itemRarities, _trainingCardRarities;
    std::string _category;
};

class LootRewardPreviewWidget final : public TooltipPreviewWidget {
    void ShowTooltip(ITooltipManager& tooltips, Vec3 position) override;
};

class ScrollRewardsPreviewWidget final : public TooltipPreviewWidget {
    void ShowTooltip(ITooltipManager& tooltips, Vec3 position) override;
};

class Special3StarPreviewWidget final : public TooltipPreviewWidget {
    void ShowTooltip(ITooltipManager& tooltips, Vec3 position) override;
};

/// Shows one particular training card.
class SpecificUpgradeRewardPreviewWidget final : public DizaUIWidget {
public:
    Ref<engine::SceneObject> Pivot;

    FIELDS_OF(DizaUIWidget, Pivot)
};

}  // namespace Diza
