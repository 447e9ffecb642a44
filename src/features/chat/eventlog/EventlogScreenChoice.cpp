#include "features/chat/eventlog/EventlogScreenChoice.h"
#include "features/chat/eventlog/classic/EventlogMediator.h"
#include "features/chat/eventlog/extended/ExtendedEventlogMediator.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/features/IFeatureController.h"

namespace Diza {

namespace {

bool HasExtendedLog() {
    return MetaGameInstaller::Resolve<IFeatureController>().IsFeatureUnlocked(FeatureType::NewEventLog);
}

}  // namespace

Held<IUIStateBaseHandler> EventlogScreenChoice::CreateHandler(UIStateHandlerFactory& factory) {
    if (HasExtendedLog()) return &factory.Services().Resolve<ExtendedEventlogMediator>();
    return &factory.Services().Resolve<EventlogMediator>();
}

IEventlogStatus& EventlogScreenChoice::CurrentLog() {
    if (HasExtendedLog()) return MetaGameInstaller::Resolve<IExtendedEventlogService>();
    return MetaGameInstaller::Resolve<IEventlogService>();
}

}  // namespace Diza
