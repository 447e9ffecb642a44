#include "battle/view/abilities/passiveViewConfigs.h"

namespace Diza {

std::vector<AssetReference> ReignInBloodViewConfig::GetRequiredAssets() const {
    std::vector<AssetReference> assets(_deadVfXs.begin(), _deadVfXs.end());
    assets.insert(assets.end(), _buffVFX.begin(), _buffVFX.end());
    assets.push_back(_hitVFX);
    return assets;
}

const PrefabAssetReference& ScarabViewConfig::GetVfx(BattleLogic::ScarabEvent::EventType eventType) const {
    using Type = BattleLogic::ScarabEvent::EventType;
    switch (eventType) {
    case Type::Die:
        return _dieVfx;
    case Type::Heal:
        return _healVfx;
    case Type::HealConnection:
        return _healConnectionVfx;
    case Type::Transform:
        return _transformVfx;
    }
    throw GameError("Wrong ScarabEvent.Type");
}

}  // namespace Diza
