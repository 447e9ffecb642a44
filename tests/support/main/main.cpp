#include <cstdio>
#include <cstdlib>
#include <string>

#include "base/GameError.h"
#include "base/Random.h"
#include "base/crashes.h"
#include "support/Situation.h"
#include "support/main/calls.h"
#include <gtest/gtest.h>

namespace {

std::string running;  // "Suite.Test"

/// The test's lines from its name up to this one, or up to its end. Of a long test, the last ones.
std::string LinesOf(const testing::TestInfo& test, int last) {
    constexpr size_t Most = 24;
    std::ifstream file(test.file());
    std::deque<std::string> lines;
    std::string line, name;
    for (int number = 1; number <= last && std::getline(file, line); ++number) {
        if (number < test.line()) continue;
        if (line == "}") break;
        if (number == test.line()) name = line;
        lines.push_back(line);
        if (lines.size() > Most) lines.pop_front();
    }
    std::string text;
    if (!lines.empty() && lines.front() != name) text = "  " + name + "\n    …\n";
    for (const std::string& one : lines) text += "  " + one + '\n';
    return text;
}

/// Remembers the running test, so that a crash can be reported with its name. Each test draws the same random numbers
/// in every run. Below the message of a test's first failure, this prints the calls that led to an unexpected error,
/// what the test did, and what had happened.
class Running final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo& test) override {
        running = std::string(test.test_suite_name()) + "." + test.name();
        base::Random::Seed(1);
        Situation::Begin();
        _test = &test;
        _hasTold = false;
    }
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (!result.failed() || !_test) return;
        const std::string file = result.file_name() ? result.file_name() : "";
        if (file.ends_with("/Record.cpp")) return;  // the differences to a record speak for themselves
        if (std::exchange(_hasTold, true)) return;
        const std::string situation = std::this_thread::get_id() == _thread ? Situation::Now() : "";
        const bool isInTest = file == _test->file() && result.line_number() >= _test->line();
        const int last = isInTest ? result.line_number() : FindLastLine();
        std::printf("What the test did:\n%s", LinesOf(*_test, last).c_str());
        if (!situation.empty()) std::printf("What had happened:\n%s", situation.c_str());
    }

    /// The line of the test in which something has failed. Prints the calls that led to an unexpected error.
    int FindLastLine() {
        constexpr int MostSearches = 5;  // each takes a second or two
        const std::vector<Call> calls = _searches++ < MostSearches ? FindCalls() : std::vector<Call>();
        const bool isError = std::current_exception() != nullptr;
        if (isError && calls.empty()) TellNamesOfCalls();
        for (const Call& call : calls) {
            if (isError) std::printf("  %s:%d  %s\n", call.file.c_str(), call.line, call.function.c_str());
            if (call.file == _test->file() && call.line >= _test->line()) return call.line;
        }
        return std::numeric_limits<int>::max();
    }
    static void TellNamesOfCalls() {
        try {
            throw;
        } catch (const base::GameError& error) {
            const std::string calls = error.CallStack();
            std::printf("%s\n", calls.substr(0, calls.find("\nvoid testing::")).c_str());
        } catch (...) {
        }
    }

    const testing::TestInfo* _test = nullptr;  // while this is told, GoogleTest can't be asked for it
    const std::thread::id _thread = std::this_thread::get_id();
    bool _hasTold = false;
    int _searches = 0;
};

}  // namespace

/// The main function of all test programs. Tests need neither a display nor a sound device.
int main(int argc, char** argv) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new Running);
    base::TellCrashes([] { return running.c_str(); });
    return RUN_ALL_TESTS();
}
