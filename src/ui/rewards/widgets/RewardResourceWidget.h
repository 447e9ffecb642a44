#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/ISelectable.h"

namespace Diza {

class IResourcePresenter;
class ITooltipManager;

/// An amount of a resource that can be selected, such as shards in the inventory.
class RewardResourceWidget final : public DizaUIWidget, public ISelectable, public IHasPresenter<IResourcePresenter> {
public:
    /// Called at a tap when there is no tooltip manager. Otherwise a tap opens the tooltip.
    std::function<void(RewardResourceWidget&)> OnClick;

    void Show(Ptr<ITooltipManager> tooltipManager, Ptr<IResourcePresenter> resource, std::string category);
    Ptr<IResourcePresenter> Presenter() const override { return _resource; }

    void Select() override;
    void Deselect() override;
    bool Toggle() override;
    void OnClicked();

    Ref<engine::UILabel> AmountLabel;
    Ref<engine::UISprite> Sprite;
    Ref<engine::Tween> TweenSelected;
    Ref<engine::SceneObject> SelectedState;

    FIELDS_OF(DizaUIWidget, AmountLabel, Sprite, TweenSelected, SelectedState)
    ACTIONS(OnClicked)

private:
    Ptr<ITooltipManager> _tooltipManager;
    Ptr<IResourcePresenter> _resource;
    std::string _category;
};

}  // namespace Diza
