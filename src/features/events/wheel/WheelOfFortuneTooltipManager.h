#pragma once
#include "base/Event.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"

namespace engine {
class SignalBus;
}  // namespace engine

namespace Diza {

class WheelOfFortuneSettings;
struct EnableTooltipSignal;

/// The tooltips of the wheel's rewards. EnableTooltipSignal enables and disables them.
class WheelOfFortuneTooltipManager final : public BaseTooltipManager {
public:
    WheelOfFortuneTooltipManager(Ptr<ITooltipPool> pool, const WheelOfFortuneSettings& settings,
                                 engine::SignalBus& signalBus);

    using BaseTooltipManager::CreateTooltipIfNecessary;
    void CreateTooltipIfNecessary(Ptr<IConsumablePresenter> consumable, Vec3 worldPosition,
                                  std::string category) override;
    void CreateTooltipIfNecessary(Ptr<IItemPresenter> item, Vec3 worldPosition, std::string category) override;
    void CreateTooltipIfNecessary(Ptr<IUpgradePresenter> upgrade, Vec3 worldPosition, std::string category) override;
    void CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition, std::string category) override;

    void Dispose() override;

private:
    void OnEnableTooltip(const EnableTooltipSignal& signal);

    const WheelOfFortuneSettings& _settings;
    Subscription _enableTooltip;
    bool _canShowTooltip = true;
};

}  // namespace Diza
