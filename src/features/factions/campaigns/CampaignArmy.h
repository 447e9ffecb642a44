#pragma once
#include "assets/references/AssetReference.h"
#include "engine/ui/UISprite.h"

namespace Diza {

class CampaignStageConnection;
class IAudioHandle;

/// The player's flag on a campaign map. It marches along the path to a stage that has just opened.
class CampaignArmy final : public engine::Component {
public:
    bool IsAnimating() const { return _isAnimating; }
    void SetToStartPosition(const CampaignStageConnection& connection);
    void SetToEndPosition(const CampaignStageConnection& connection);
    void TraverseConnection(const CampaignStageConnection& connection);
    void ForceAnimationFinish();
    void SetFlagColor(const Color& color);
    void SetArmySpriteVisibility(bool visible);

    void OnDisabled() override { StopAllRoutines(); }
    void OnDestroyed() override { ForceAnimationFinish(); }

    FIELDS(_armyTransform, _animationSpeed, _roughness, _flagSprite, _armySprite, _sfxArmyMoving)

private:
    void StandAt(const Vec3& point);
    void OnAnimationStart();

    Ref<engine::SceneObject> _armyTransform;
    float _animationSpeed = 2;  // the path mover's total time for one connection, in seconds
    int _roughness = 1;         // it walks only every so many points of the line
    Ref<engine::UISprite> _flagSprite;
    Ref<engine::UISprite> _armySprite;  // seen while it marches
    AudioClipAssetReference _sfxArmyMoving;
    Ptr<IAudioHandle> _movementSoundHandle;
    bool _isAnimating = false;
};

}  // namespace Diza
