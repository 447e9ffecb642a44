#include "services/tracking/session/SessionTracker.h"

#include "base/numbers.h"
#include "foundation/guids.h"
#include "foundation/threads/ThreadSafe.h"
#include "frame/tracking/TrackingService.h"

namespace Diza {

namespace {

int WholeSecondsSince(DateTime moment) { return Truncate((ThreadSafe::Time::UtcNow() - moment).TotalSeconds()); }

}  // namespace

void SessionTracker::Init() {
    _awakeId = NewGuid();
    TrackingService::Track("awake", {{"awake_id", _awakeId}});
    LoadPersistentData();
    _state = StateId::Initialized;
}

void SessionTracker::OnStarted() {
    HandleTrackAppInstall();
    StartSession();
}

void SessionTracker::StartSession() {
    _state = StateId::Starting;
    _sessionStart = ThreadSafe::Time::UtcNow();
    _sessionId = NewGuidDigits();
    ++_persistentData.sessionCount;
    TrySendStartSession({{"awake_id", _awakeId}});
}

void SessionTracker::TrySendStartSession(TrackingData data) {
    if (_configuration->OnSessionStart && !_configuration->OnSessionStart(data)) {
        _sessionStartData = std::move(data);
        _nextTrySendSessionStart = ThreadSafe::Time::EpochTime() + StartSessionCallRetryDelay;
        return;
    }
    TrackingService::Track("pgr", std::move(data));
    _lastSessionEndUtc = ThreadSafe::Time::UtcNow();
    _sessionStartData.reset();
    _state = StateId::Running;
}

void SessionTracker::OnFrame() {
    if (_sessionStartData && ThreadSafe::Time::EpochTime() > _nextTrySendSessionStart)
        TrySendStartSession(*_sessionStartData);
}

void SessionTracker::EndSession() {
    TrackingData data;
    if (_configuration->OnSessionEnd) _configuration->OnSessionEnd(data);
    TrackingService::Track("send", std::move(data));
    _persistentData.totalPlaytimeSeconds += WholeSecondsSince(_sessionStart);
    _lastSessionEndUtc = ThreadSafe::Time::UtcNow();
    _state = StateId::Ended;
}

void SessionTracker::OnPaused(bool paused) {
    if (_state != StateId::Running && _state != StateId::Ended) return;
    if (paused)
        EndSession();
    else if (WholeSecondsSince(_lastSessionEndUtc) <= SessionMaxBreakDurationSeconds)
        _state = StateId::Running;
    else
        StartSession();
}

void SessionTracker::AddParametersTo(TrackingData& data) {
    data.Set("sid", _sessionId);
    data.Set("sc", _persistentData.sessionCount);
    data.Set("pt", _persistentData.totalPlaytimeSeconds + WholeSecondsSince(_sessionStart));
}

}  // namespace Diza
