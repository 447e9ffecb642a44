#include <cstdlib>

#include <gtest/gtest.h>

/// The one main() of all test programs. Tests need neither a display nor a sound device.
int main(int argc, char** argv) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
