#pragma once
#include "assets/references/AssetReference.h"
#include "engine/ui/UISprite.h"

namespace Diza {

class CampaignStageConnection;
class IAudioHandle;
class IAudioService;

/// The player's flag on a campaign map. It moves along the path to a newly opened stage.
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

    engine::Service<IAudioService> _audio{this};
    Ref<engine::SceneObject> _armyTransform;
    float _animationSpeed = 2;  // the duration of one connection, in seconds
    int _roughness = 1;         // only every n-th point of the line is used
    Ref<engine::UISprite> _flagSprite;
    Ref<engine::UISprite> _armySprite;  // visible during the movement
    AudioClipAssetReference _sfxArmyMoving;
    Ptr<IAudioHandle> _movementSoundHandle;
    bool _isAnimating = false;
};

}  // namespace Diza
