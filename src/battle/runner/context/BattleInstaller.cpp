#include "battle/runner/context/BattleInstaller.h"

#include "assets/IResourcesManager.h"
#include "battle/runner/BattleFactory.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/MetaGameBattleContext.h"
#include "battle/runner/logging/TrackingLogger.h"
#include "battle/runner/setup/MetaGameUnitCollection.h"
#include "battle/ui/hud/IContextBattleHud.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/IBattleResultScreen.h"
#include "battle/view/RegimentXpCalculatorHelper.h"
#include "battle/view/abilities/AbilityViewManager.h"
#include "battle/view/board/BattleRunnerPrototypes.h"
#include "battle/view/units/UnitViewFactory.h"
#include "foundation/time/TaskScheduler.h"
#include "frame/GameModule.h"
#include "frame/composition/MainGameInstaller.h"
#include "rules/definitions/parsers/IJsonConfigurationSource.h"
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"
#include "ui/localization/LocalizationManager.h"
#include "visuals/scenery/BattlefieldVisualsLoader.h"

namespace Diza {

namespace {

/// Makes unit definitions from the regiments and unit templates of the battle's configuration.
class ConfiguredRegiments final : public BattleLogic::JsonUnitDefinitionFactory {
public:
    ConfiguredRegiments(BattleLogic::IJsonConfigurationSource& source,
                        BattleLogic::IMetaGameUnitCollection& metaGameUnits)
        : _templates(*source.GetUnitTemplates()), _regiments(*source.GetRegiments(), _templates, metaGameUnits) {}

    Ptr<const BattleLogic::IUnitDefinition> getUnitDefinition(std::string_view id, int level,
                                                              bool isHumanPlayer) override {
        return _regiments.getUnitDefinition(id, level, isHumanPlayer);
    }

private:
    BattleLogic::UnitTemplateJsonParser _templates;
    BattleLogic::RegimentsFactoryJsonParser _regiments;
};

}  // namespace

void BattleInstaller::InstallBindings(engine::Container& container) {
    _instance = this;
    container.Signals().Subscribe<BattleEndSignal>(this, &BattleInstaller::Dispose);
    BindBattleServices(container);
    if (bindFeatures) bindFeatures(container);
}

void BattleInstaller::BindBattleServices(engine::Container& container) {
    auto& resources = container.Resolve<IResourcesManager>();

    // The rules
    container.Bind<BattleLogic::IMetaGameUnitCollection>().To<MetaGameUnitCollection>().Single();
    container.Bind<BattleLogic::IUnitDefinitionFactory>().To<ConfiguredRegiments>().Single();
    container.Bind<IBattleFactory>().To<BattleFactory>().Single();
    container.Bind<BattleRunner>().FromInstance(
        Make<BattleRunner>(BattleLogic::BattleServices{[](std::string_view key) { return Localized(key); }}));
    container.Bind<ITaskScheduler>().To<TaskScheduler>().Single();

    // The view, and what records the battle
    container.Bind<BattlefieldVisualsLoader>().Single();
    container.Bind<BattleRunnerPrototypes>()
        .FromTemplate(resources.Get<engine::SceneObject>(_battlePrototypes))
        .Single();
    container.Bind<TessanContextBattleHud>()
        .FromTemplate(resources.Get<engine::SceneObject>(_gameflowBattleHud))
        .Single();
    if (_battleResultScreen)
        container.Bind<ABattleResultScreen>().FromInstance(resources.Get<ABattleResultScreen>(_battleResultScreen));
    container.Bind<IUnitViewFactory>().To<UnitViewFactory>().Single();
    container.Bind<IAbilityViewManager>().To<AbilityViewManager>().Single();
    container.Bind<BattleResultsInfo>().Single();
    container.Bind<RegimentXpCalculatorHelper>().Single();
    container.Bind<TrackingLogger>().Single();
    container.Bind<IMetaGameBattleContext>().To<MetaGameBattleContext>().Single();
}

void BattleInstaller::LeaveForWorldMap() {
    if (_instance) _instance->Dispose();
    MainGameInstaller::Resolve<engine::SignalBus>().Fire(ChangeGameModuleSignal{GameModule::WorldMap});
}

engine::Container& BattleInstaller::Current() {
    if (!_instance) throw GameError("there is no battle now: no BattleInstaller has run, or it has ended");
    return _instance->Services();
}

}  // namespace Diza
