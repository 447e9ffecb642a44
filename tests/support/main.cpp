#include <cstdio>
#include <cstdlib>
#include <string>

#include "base/GameError.h"
#include "base/Random.h"
#include "base/crashes.h"
#include <gtest/gtest.h>

namespace {

std::string running;  // "Suite.Test"

/// Remembers the running test, so that a crash can be reported with its name. If a test throws an unexpected error,
/// this prints its call stack. Each test draws the same random numbers in every run.
class Running final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo& test) override {
        running = std::string(test.test_suite_name()) + "." + test.name();
        base::Random::Seed(1);
    }
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (!result.failed() || !std::current_exception()) return;
        try {
            throw;
        } catch (const base::GameError& error) {
            const std::string calls = error.CallStack();
            std::printf("%s\n", calls.substr(0, calls.find("\nvoid testing::")).c_str());
        } catch (...) {
        }
    }
};

}  // namespace

#if __has_feature(address_sanitizer)
// The graphics driver never frees some of its memory. Leak reports can only name its library, and so ignore it, if the
// library is never unloaded.
extern "C" int dlclose(void*) { return 0; }
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\n"; }
#endif

/// The main function of all test programs. Tests need neither a display nor a sound device.
int main(int argc, char** argv) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new Running);
    base::TellCrashes([] { return running.c_str(); });
    return RUN_ALL_TESTS();
}
