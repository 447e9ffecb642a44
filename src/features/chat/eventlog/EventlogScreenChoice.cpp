#include "features/chat/eventlog/EventlogScreenChoice.h"
#include "features/chat/eventlog/classic/EventlogMediator.h"
#include "features/chat/eventlog/extended/ExtendedEventlogMediator.h"
#include "frame/features/IFeatureController.h"

namespace Diza {

namespace {

bool HasExtendedLog(engine::Container& services) {
    return services.Resolve<IFeatureController>().IsFeatureUnlocked(FeatureType::NewEventLog);
}

}  // namespace

Held<IUIStateBaseHandler> EventlogScreenChoice::CreateHandler(UIStateHandlerFactory& factory) {
    if (HasExtendedLog(factory.Services())) return &factory.Services().Resolve<ExtendedEventlogMediator>();
    return &factory.Services().Resolve<EventlogMediator>();
}

IEventlogStatus& EventlogScreenChoice::CurrentLog(engine::Container& services) {
    if (HasExtendedLog(services)) return services.Resolve<IExtendedEventlogService>();
    return services.Resolve<IEventlogService>();
}

}  // namespace Diza
