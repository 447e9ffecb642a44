#include "frame/composition/MainGameInstaller.h"
#include "engine/Player.h"
#include "engine/services/StandIns.h"
#include "foundation/Foundation.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/TaskScheduler.h"
#include "frame/composition/MetaData.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/device/LocaleHelper.h"
#include "frame/routines/CoroutineService.h"

namespace Diza {

namespace {

/// Sends the game's log where the build wants it. Until the container is complete, the core logger has no sink.
class LogStart final : public Object, public engine::IInitializable {
public:
    explicit LogStart(MetaData& metaData) : _metaData(metaData) {}
    void Initialize() override { DebugLog::SetMetaData(_metaData); }

private:
    MetaData& _metaData;
};

}  // namespace

void MainGameInstaller::InstallBindings(engine::Container& container) {
    UseContainer(container);
    container.Bind<engine::IClock>().FromInstance(engine::Player::Clock());
    engine::BindStandIns(container);

    container.Bind<ICoroutineService>().FromScene<CoroutineService>().Single();
    container.Bind<MetaData>().FromResource("Bundled/MetaData").AtOnce();
    container.Bind<LogStart>().Single();
    container.Bind<ITaskScheduler>().To<TaskScheduler>().Single();
    container.BindFactory<MetaGameInstaller>().FromTemplate(_metaGameContext);
    const auto templates = Make<StartTemplates>();
    templates->fpsWatcher = _fpsWatcher;
    container.Bind<StartTemplates>().FromInstance(templates);
    Foundation::Current().countryCode = [] { return LocaleHelper::GetLocale().CountryCode; };

    InstallSubsets(subsets, container);
}

engine::SceneObject& MainGameInstaller::InstantiateTemplate(const engine::SceneObject& source) {
    return *Current().Instantiate(&source);
}

}  // namespace Diza
