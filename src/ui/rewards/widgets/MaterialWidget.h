#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/ISelectable.h"

namespace Diza {

class IMaterialPresenter;

/// A forge material with its amount.
class MaterialWidget final : public DizaUIWidget, public ISelectable, public IHasPresenter<IMaterialPresenter> {
public:
    void Init(Ptr<IMaterialPresenter> material, std::function<void(MaterialWidget&)> onClick = {});
    Ptr<IMaterialPresenter> Presenter() const override { return _material; }

    void Select() override;
    void Deselect() override;
    bool Toggle() override;

    Ref<engine::UISprite> Sprite;
    Ref<engine::UILabel> AmountLabel;
    Ref<engine::SceneObject> SelectedState;
    Ref<engine::UIButton> Button;
    Ref<engine::Tween> TweenSelected;

    FIELDS_OF(DizaUIWidget, Sprite, AmountLabel, SelectedState, Button, TweenSelected)

private:
    Ptr<IMaterialPresenter> _material;
};

}  // namespace Diza
