#include "frame/tracking/TrackingService.h"

#include "foundation/logging/CoreLogger.h"
#include "frame/composition/MainGameInstaller.h"

namespace Diza {

void TrackingService::Track(const std::string& callName, TrackingData data) {
    if (auto* core = MainGameInstaller::TryResolve<ITrackingCore>()) core->Track(callName, std::move(data));
}

void TrackingService::AddParameterProvider(IParameterProvider& provider) {
    if (auto* configuration = MainGameInstaller::TryResolve<TrackingConfiguration>())
        configuration->ParameterProviders.emplace_back(provider);
}

void TrackingService::RemoveParameterProvider(IParameterProvider& provider) {
    auto* configuration = MainGameInstaller::TryResolve<TrackingConfiguration>();
    if (!configuration) return;

    auto& providers = configuration->ParameterProviders;
    const auto found = std::ranges::find(providers, &provider, &Ref<IParameterProvider>::Get);
    if (found != providers.end())
        providers.erase(found);
    else
        CoreLogger::Error(LoggerDavorudad::Davorudad_Debug,
                          "TRACKING : FAILED TO REMOVE PARAMETER PROVIDER -> NOT FOUND");
}

void TrackingService::SetOnSessionStart(TrackingConfiguration::SessionStartCallback callback) {
    if (auto* configuration = MainGameInstaller::TryResolve<TrackingConfiguration>())
        configuration->OnSessionStart = std::move(callback);
}

void TrackingService::SetOnSessionEnd(TrackingConfiguration::SessionEndCallback callback) {
    if (auto* configuration = MainGameInstaller::TryResolve<TrackingConfiguration>())
        configuration->OnSessionEnd = std::move(callback);
}

}  // namespace Diza
