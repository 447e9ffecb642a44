#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// A part of a campaign map that authoring tools can anchor. The game doesn't use these fields.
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
