#pragma once
#include "base/DateTime.h"
#include "engine/scene/Component.h"
#include "frame/tracking/TrackingConfiguration.h"
#include <optional>

namespace Diza {

/// The counters start from zero in each run.
struct SessionTrackerPersistentData {
    int sessionCount = 0;
    int totalPlaytimeSeconds = 0;
};

/// Reports the start of the program, and the start and end of each play session. A break of up to one minute doesn't
/// end a session.
class SessionTracker : public engine::Component, public IParameterProvider {
public:
    enum class StateId { None, Initialized, Starting, Running, Ended };

    static constexpr double StartSessionCallRetryDelay = 0.5;  // in seconds
    static constexpr int SessionMaxBreakDurationSeconds = 60;

    void Init();
    StateId State() const { return _state; }

    /// Adds the id and the number of the session, and the play time. The tracker must be registered as a provider for
    /// this.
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

    engine::Service<TrackingConfiguration> _configuration{this};
    SessionTrackerPersistentData _persistentData;
    StateId _state = StateId::None;
    std::string _awakeId;  // new in each run
    std::string _sessionId;
    DateTime _sessionStart;
    DateTime _lastSessionEndUtc;
    std::optional<TrackingData> _sessionStartData;  // set if the start of the session was refused
    double _nextTrySendSessionStart = 0;            // in Unix seconds
};

}  // namespace Diza
