#include "features/factions/campaigns/CampaignArmy.h"
#include "features/factions/campaigns/CampaignStageConnection.h"
#include "frame/IAudioService.h"
#include "ui/utils/optionalParts.h"
#include "visuals/lines/LineRendererPathMover.h"

namespace Diza {

void CampaignArmy::StandAt(const Vec3& point) {
    if (!_armyTransform) return;
    ForceAnimationFinish();
    _armyTransform->Transform().SetLocalPosition(point);
    SetArmySpriteVisibility(false);
}

void CampaignArmy::SetToStartPosition(const CampaignStageConnection& connection) {
    if (const auto points = connection.AnimationPositions(); !points.empty()) StandAt(points.front());
}

void CampaignArmy::SetToEndPosition(const CampaignStageConnection& connection) {
    if (const auto points = connection.AnimationPositions(); !points.empty()) StandAt(points.back());
}

void CampaignArmy::TraverseConnection(const CampaignStageConnection& connection) {
    const std::vector<Vec3> line = connection.AnimationPositions();
    std::vector<Vec3> points;
    for (size_t i = 0; i < line.size(); i += std::max(_roughness, 1)) points.push_back(line[i]);
    if (points.size() == 1) return SetToEndPosition(connection);
    SetToStartPosition(connection);
    StartRoutine(LineRendererPathMover::MoveOverPath(
        _armyTransform, points, _animationSpeed, [this] { OnAnimationStart(); }, [this] { ForceAnimationFinish(); }));
}

void CampaignArmy::OnAnimationStart() {
    _isAnimating = true;
    SetArmySpriteVisibility(true);
    _movementSoundHandle = _audio->Play2DSound(_sfxArmyMoving, {.Loop = true});
}

void CampaignArmy::ForceAnimationFinish() {
    if (!std::exchange(_isAnimating, false)) return;
    StopAllRoutines();
    SetArmySpriteVisibility(false);
    if (const auto sound = std::exchange(_movementSoundHandle, nullptr)) sound->Invalidate();
}

void CampaignArmy::SetFlagColor(const Color& color) {
    if (_flagSprite) _flagSprite->SetColor(color);
}

void CampaignArmy::SetArmySpriteVisibility(bool visible) { SetActiveOf(_armySprite, visible); }

}  // namespace Diza
