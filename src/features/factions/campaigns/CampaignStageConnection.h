#pragma once
#include "engine/drawing/Material.h"
#include "features/factions/campaigns/CampaignStageView.h"
#include "visuals/lines/LinesRendererConnection.h"

namespace Diza {

/// The path from one stage to the next.
class CampaignStageConnection final : public LinesRendererConnection {
public:
    CampaignStageView* StartStage() const { return _originStage.Get(); }
    CampaignStageView* EndStage() const { return _targetStage.Get(); }
    std::vector<Vec3> AnimationPositions() const { return Line().Points(); }

    /// Sets both stages, and draws a line between them.
    void Initialize(CampaignStageView& origin, CampaignStageView& target);
    /// Uses the locked or the unlocked material, depending on the faction stage that the path leads to.
    void UpdateMaterial();
    /// Finds the stages by the object's name, "<origin id>-to-<target id>".
    void ReconnectToStage(bool forceReconnect);

    FIELDS_OF(LinesRendererConnection, _lockedMaterial, _unlockedMaterial, _originStage, _targetStage)

private:
    engine::LineRenderer& Line() const;

    Ref<engine::Material> _lockedMaterial, _unlockedMaterial;
    Ref<CampaignStageView> _originStage, _targetStage;
};

}  // namespace Diza
