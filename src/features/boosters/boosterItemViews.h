#pragma once
#include "base/Event.h"
#include "engine/scene/Component.h"
#include "model/config/boosterTypes.h"
#include "ui/kit/viewContracts.h"
#include "ui/table/IUITableViewCell.h"

namespace engine {
class UIButton;
class UILabel;
class UISprite;
}  // namespace engine

namespace Diza {

struct BoosterItemViewData {
    BoosterWrapper Wrapper;
    BoosterViewType MainViewType = BoosterViewType::All;
    std::string BoosterSprite;
    std::string BoosterId;  // id of its scroll
    std::string Category;
    std::string Boost;
};

/// One booster in a panel or popup. In a panel, each item has one of these components for each state, and they share
/// their widgets.
class BaseBoosterItemView : public engine::Component, public IView<BoosterItemViewData>, public IUITableViewCell {
public:
    void Initialize(BoosterItemViewData data) override;
    engine::Transform& Transform() const override { return Component::Transform(); }
    std::string ReuseIdentifier() const override;
    engine::UIWidget* Widget() const override;
    const BoosterItemViewData& Data() const { return _data.value(); }
    virtual void ClearButtons();
    /// The owner must call this every second while the booster runs.
    void OnUpdatePerSecond();

    void OnStarted() override;

    Event<std::string> OnUse;       // with the name of the booster
    Event<std::string> OnPurchase;  // with the id of the scroll
    Event<Vec3> OnTooltip;

    Ref<engine::UILabel> Text;
    Ref<engine::UISprite> Icon;
    Ref<engine::UIButton> Button;
    Ref<engine::SceneObject> UseContainer;
    Ref<engine::SceneObject> BuyContainer;
    Ref<engine::SceneObject> Vfx;

    FIELDS(Text, Icon, Button, UseContainer, BuyContainer, Vfx)

protected:
    void SetClick(std::function<void()> click);
    void Use() { OnUse.Raise(Data().Wrapper.BoosterType); }

private:
    engine::Routine ShowVfxLater();

    std::optional<BoosterItemViewData> _data;
};

class BoosterItemUseView final : public BaseBoosterItemView {
public:
    void Initialize(BoosterItemViewData data) override;

    Ref<engine::UILabel> Amount;

    FIELDS_OF(BaseBoosterItemView, Amount)
};

class BoosterItemBuyView final : public BaseBoosterItemView {
public:
    void Initialize(BoosterItemViewData data) override;

    FIELDS_OF(BaseBoosterItemView)
};

class BoosterItemInProgressView final : public BaseBoosterItemView {
public:
    void Initialize(BoosterItemViewData data) override;

    FIELDS_OF(BaseBoosterItemView)
};

class BoosterItemDisabledView final : public BaseBoosterItemView {
public:
    void Initialize(BoosterItemViewData data) override;

    FIELDS_OF(BaseBoosterItemView)
};

/// A row in the popup of running boosters.
class BoosterActivePopupItemView final : public BaseBoosterItemView {
public:
    void Initialize(BoosterItemViewData data) override;
    void ClearButtons() override;

    Ref<engine::UIButton> InfoButton;
    Ref<engine::UILabel> Category;
    Ref<engine::UILabel> Boost;

    FIELDS_OF(BaseBoosterItemView, InfoButton, Category, Boost)
};

}  // namespace Diza
