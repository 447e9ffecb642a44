#pragma once
#include "engine/IClock.h"
#include "foundation/Foundation.h"

namespace Diza {

/// A clock that only advances when the test says so.
class TestClock final : public engine::IClock {
public:
    double unscaled = 0;
    DateTime utc{2019, 3, 1, 9, 5, 3, 42};

    /// Advances both game time and real time.
    void Pass(double seconds) {
        unscaled += seconds;
        utc = utc.AddSeconds(seconds);
    }

    double Time() const override { return unscaled; }
    double DeltaTime() const override { return 1.0 / 30; }
    double UnscaledTime() const override { return unscaled; }
    double UnscaledDeltaTime() const override { return 1.0 / 30; }
    double RealTime() const override { return unscaled; }
    double TimeScale() const override { return 1; }
    void SetTimeScale(double) override {}
    int FrameCount() const override { return 1; }
    int64_t UtcTicks() const override { return utc.Ticks(); }
    TimeSpan LocalOffset() const override { return TimeSpan::FromHours(2); }
};

/// Returns each key with its arguments, such as "TimeDisplay_Hours(5)".
class TestTexts final : public Object, public ILocalizedTexts {
public:
    std::string GetLocalizedString(std::string_view key) override {
        if (key == "TimeDisplay_DayHours" || key == "TimeDisplay_HoursMinutes" || key == "timedisplay_dayhours" ||
            key == "timedisplay_hoursminutes" || key == "TimeDisplay_Short_MinutesSeconds" ||
            key == "ConsumablePopup_ProgressBar_XP")
            return std::string(key) + "({0},{1})";
        if (key.starts_with("TimeDisplay") || key.starts_with("timedisplay") || key == "Invaded")
            return std::string(key) + "({0})";
        return std::string(key);
    }
};

/// Records every line that would be sent to the game server.
class TestTransport final : public Object, public ILogTransport {
public:
    std::vector<std::string> lines;

    void SendMessageToPapertrail(const std::string& message, bool) override { lines.push_back(message); }
};

class TestRecorder final : public Object, public IExceptionRecorder {
public:
    std::vector<std::string> reports;

    void RecordException(const std::string& name, const std::string& reason, const std::exception*) override {
        reports.push_back(name + " " + reason);
    }
};

/// A foundation with a clock that the test controls. All log lines are passed to the transport.
class FoundationTest : public testing::Test {
protected:
    FoundationTest() {
        foundation.texts = texts;
        foundation.logTransport = transport;
        foundation.exceptionRecorder = recorder;
        foundation.logRoute = LogRoute::RemoteLogger;
        foundation.loggingVerbosity = 99;
    }

    /// Returns the lines that were logged since the last call.
    std::vector<std::string> TakeLines() { return std::exchange(transport.lines, {}); }

    TestClock clock;
    TestTexts texts;
    TestTransport transport;
    TestRecorder recorder;
    Foundation foundation{&clock};
};

}  // namespace Diza
