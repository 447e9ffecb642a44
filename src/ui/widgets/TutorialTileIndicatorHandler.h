#pragma once
#include "engine/ui/UILabel.h"
#include "ui/widgets/UIObjectFollower.h"

namespace Diza {

/// What the tutorial says about one kind of tile.
class TutorialTileIndicatorTypeHandler final : public engine::Component {
public:
    Ref<engine::UILabel> Title, Description;

    FIELDS(Title, Description)
};

/// Marks a tile in the tutorial, and tilts against the camera's pitch.
class TutorialTileIndicatorHandler final : public engine::Component {
public:
    Ref<UIObjectFollower> Follower;
    Ref<TutorialTileIndicatorTypeHandler> Highground, Forest, Swamp, Village, Tower;
    float CameraStartingAngle = 0;  // in degrees

    void OnFrame() override;

    FIELDS(Follower, Highground, Forest, Swamp, Village, Tower, CameraStartingAngle)
};

}  // namespace Diza
