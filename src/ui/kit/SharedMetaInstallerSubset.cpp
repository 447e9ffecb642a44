#include "ui/kit/SharedMetaInstallerSubset.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/screenSignals.h"

namespace Diza {

namespace {

class CloseStateCommand final : public base::Object {
public:
    explicit CloseStateCommand(IUIExecutor& dizaFsm) : _dizaFsm(dizaFsm) {}
    void Execute() { _dizaFsm.CloseState(); }

private:
    IUIExecutor& _dizaFsm;
};

}  // namespace

void SharedMetaInstallerSubset::BindCommands() {
    Container().Bind<CloseStateCommand>().Single();
    Container().BindSignal<CloseStateSignal>().To<CloseStateCommand>(&CloseStateCommand::Execute);
}

}  // namespace Diza
