#pragma once
#include "base/DateTime.h"
#include "engine/scene/Component.h"
#include "services/tracking/TrackingConfiguration.h"
#include <optional>

namespace Diza {

/// Counts from zero in each run.
struct SessionTrackerPersistentData {
    int sessionCount = 0;
    int totalPlaytimeSeconds = 0;
};

/// Reports that the game woke, and the start and the end of each play session. A break of up to a minute doesn't end
/// one.
class SessionTracker : public engine::Component, public IParameterProvider {
public:
    enum class StateId { None, Initialized, Starting, Running, Ended };

    static constexpr double StartSessionCallRetryDelay = 0.5;  // seconds
    static constexpr int SessionMaxBreakDurationSeconds = 60;

    void Init();
    StateId State() const { return _state; }

    /// The session's id and count and the play time, for whoever registers the tracker as a provider.
    void AddParametersTo(TrackingData& data) override;

    void OnStarted() override;
    void OnFrame() override;
    void OnPaused(bool paused) override;

protected:
    virtual void HandleTrackAppInstall() {}
    virtual void LoadPersistentData() { _persistentData = {}; }
    virtual void StartSession();
    virtual void EndSession();

private:
    void TrySendStartSession(TrackingData data);

    Ref<TrackingConfiguration> _configuration;
    SessionTrackerPersistentData _persistentData;
    StateId _state = StateId::None;
    std::string _awakeId;  // of this run
    std::string _sessionId;
    DateTime _sessionStart;
    DateTime _lastSessionEndUtc;
    std::optional<TrackingData> _sessionStartData;  // of a start that was refused
    double _nextTrySendSessionStart = 0;            // Unix seconds
};

}  // namespace Diza
