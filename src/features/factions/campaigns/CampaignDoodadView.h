#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// A piece of a campaign map that authoring tools may anchor. The game itself doesn't read these fields.
class CampaignUiRectAutoAnchoring : public engine::Component {
public:
    bool autoAnchor = true;
    Ref<engine::SceneObject> anchorOverride;

    FIELDS(autoAnchor, anchorOverride)
};

/// Marks a decoration for authoring tools.
class CampaignDoodadView : public CampaignUiRectAutoAnchoring {
public:
    bool disableWhenOffScreen = true;

    FIELDS_OF(CampaignUiRectAutoAnchoring, disableWhenOffScreen)
};

class CampaignDoodadGroup final : public CampaignDoodadView {};

}  // namespace Diza
