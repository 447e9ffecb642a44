#include "ui/popups/queue/QueueablePopupOperation.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/crash/ICrashlyticsService.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void QueueablePopupOperation::TryExecute(IUIExecutor& executor, IPopupFactory& popupFactory,
                                         ICrashlyticsService& crashlyticsService, Callback onFinishedCallback) {
    try {
        if (isStillNews && !isStillNews()) return CallIfSet(onFinishedCallback);
        Execute(executor, popupFactory, [&executor, onSeen = onSeen, onFinishedCallback] {
            if (onSeen && !executor.IsResetting()) {
                onSeen();
                engine::KeyValueStore::Save();  // the device may end the game without further notice
            }
            CallIfSet(onFinishedCallback);
        });
    } catch (const std::exception& error) {
        const std::string className = Split(ReadableName(typeid(*this).name()), "::").back();
        const auto* ours = dynamic_cast<const GameError*>(&error);
        const std::string text =
            Format("QueueablePopupOperation fail to execute {0} \n Error \n {1} \n Stacktrace \n {2}",
                   {className, error.what(), ours ? ours->CallStack() : ""});
        crashlyticsService.RecordException("[WorldMap]", text);
        CoreLogger::Error(LoggerDavorudad::Davorudad_Worldmap, text);
        CallIfSet(onFinishedCallback);
    }
}

}  // namespace Diza
