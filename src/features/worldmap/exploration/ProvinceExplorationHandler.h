#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "frame/Callback.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IProvincePresenter;

/// The button over a province that can be explored, is being explored, or waits to be discovered.
class ProvinceExplorationHandler final : public DizaUIWidget {
public:
    void SetExplorable(const IProvincePresenter& province);
    void SetRequirementsNotMet(const IProvincePresenter& province);
    void SetDiscoverable(const IProvincePresenter& province);
    void SetTime(int remainingSeconds);
    void FollowObject(engine::SceneObject& target);

    void HandleOnClick();

    Callback OnClick;

    Ref<engine::UILabel> Label;
    Ref<engine::UISprite> LabelBackground;
    Ref<engine::UILabel> Time;
    Ref<engine::SceneObject> Explore;
    Ref<engine::SceneObject> RequirementsNotMet;

    FIELDS_OF(DizaUIWidget, Label, LabelBackground, Time, Explore, RequirementsNotMet)
    ACTIONS(HandleOnClick)

private:
    void Show(std::string_view titleKey, std::optional<int> seconds, bool isLocked);

    std::string _provinceId;
    bool _isDiscoverTap = false;
};

}  // namespace Diza
