#include "features/factions/campaigns/CampaignStageConnection.h"
#include "features/factions/map/FactionStageView.h"

namespace Diza {

engine::LineRenderer& CampaignStageConnection::Line() const {
    return *Ref(Object().GetInChildren<engine::LineRenderer>());
}

void CampaignStageConnection::Initialize(CampaignStageView& origin, CampaignStageView& target) {
    _originStage = origin;
    _targetStage = target;
    LinesRendererConnection::Initialize(origin.Object(), target.Object());
}

void CampaignStageConnection::UpdateMaterial() {
    const auto* stage = dynamic_cast<const FactionStageView*>(EndStage());
    if (!stage || !_lockedMaterial || !_unlockedMaterial) return;
    Line().SetSharedMaterial(stage->Unlocked ? _unlockedMaterial : _lockedMaterial);
}

void CampaignStageConnection::ReconnectToStage(bool forceReconnect) {
    const std::vector<std::string> parts = Split(Name(), '-');
    if (parts.size() != 3) return;
    const auto reconnect = [&](Ref<CampaignStageView>& stage, const std::string& id) {
        if (stage && !forceReconnect) return;
        if (const auto* object = engine::SceneObject::Find("Stage" + id)) stage = object->Get<CampaignStageView>();
    };
    reconnect(_originStage, parts[0]);
    reconnect(_targetStage, parts[2]);
}

}  // namespace Diza
