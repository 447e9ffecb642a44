#include "ui/tooltips/TooltipManagerWrapper.h"
#include "ui/tooltips/ITooltipPool.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"

namespace Diza {

Ptr<ITooltipPool> TooltipManagerWrapper::TooltipPool() const { return _wrappedTooltipManager->TooltipPool(); }

int TooltipManagerWrapper::Layer() const { return _wrappedTooltipManager->Layer(); }

void TooltipManagerWrapper::ChangeLayer(int layer) { _wrappedTooltipManager->ChangeLayer(layer); }

void TooltipManagerWrapper::CreateTooltipIfNecessary(Vec3 worldPosition) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(worldPosition);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IBattleBriefingRegimentPresenter> regiment,
                                                     Vec3 worldPosition) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(regiment, worldPosition);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IFeaturePresenter> feature, Vec3 worldPosition) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(feature, worldPosition);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IBattleBriefingFactionPresenter> faction, Vec3 worldPosition) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(faction, worldPosition);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(RegimentShardTooltipInfo shardInfo, Vec3 worldPosition) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(shardInfo, worldPosition);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IAbilityPresenter> ability, Vec3 worldPosition) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(ability, worldPosition);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(regiment, worldPosition);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition,
                                                     std::string category) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(resource, worldPosition, category);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IItemPresenter> item, Vec3 worldPosition,
                                                     std::string category) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(item, worldPosition, category);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IUpgradePresenter> upgrade, Vec3 worldPosition,
                                                     std::string category) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(upgrade, worldPosition, category);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IConsumablePresenter> consumable, Vec3 worldPosition,
                                                     std::string category) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(consumable, worldPosition, category);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(Ptr<IBattleBriefingItemOrUpgradePreviewPresenter> reward,
                                                     Vec3 worldPosition, std::string category) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(reward, worldPosition, category);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(const LevelToolTipVO& levelToolTip, Vec3 worldPosition) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(levelToolTip, worldPosition);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(std::string titleKey, std::string descKey, Vec3 worldPosition) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(titleKey, descKey, worldPosition);
}

void TooltipManagerWrapper::CreateTooltipIfNecessary(std::string text, Vec3 worldPosition, std::string category) {
    _wrappedTooltipManager->CreateTooltipIfNecessary(text, worldPosition, category);
}

void TooltipManagerWrapper::HideCurrentTooltip() { _wrappedTooltipManager->HideCurrentTooltip(); }

void TooltipManagerWrapper::Dispose() {
    if (const auto wrapped = std::exchange(_wrappedTooltipManager, nullptr)) wrapped->Dispose();
}

void PlainTextDownTooltipManagerWrapper::CreateTooltipIfNecessary(std::string text, Vec3 worldPosition, std::string) {
    auto* tooltip = TooltipPool()->CreateTooltipIfNecessary<PlainTextTooltipWidget>(worldPosition);
    if (!tooltip) return;
    tooltip->Object().SetLayer(Layer(), true);
    SimpleTextTooltipDisplay::Show(text, *tooltip);
}

}  // namespace Diza
