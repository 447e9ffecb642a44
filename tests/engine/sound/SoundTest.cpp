#include "engine/sound/Sound.h"
#include "engine/content/Assets.h"
#include "engine/sound/AudioSource.h"
#include "engine/storage/files.h"
#include "support/SteppedEngine.h"
#include <SDL2/SDL_stdinc.h>
#include <gtest/gtest.h>
#include <numeric>

using namespace engine;

namespace {

Ptr<AudioClip> Steady(float seconds, int16_t loudness = 8192) {
    return Make<AudioClip>(AudioClip::Samples(static_cast<size_t>(seconds * AudioClip::Rate), loudness));
}

class Sounds : public testing::Test {
protected:
    int FramesPlayed(const AudioSource& source) {
        int frames = 0;
        while (source.IsPlaying() && frames < 200) {
            engine.Step();
            ++frames;
        }
        return frames;
    }

    SteppedEngine engine;
    AudioSource& source = engine.Add<AudioSource>("Horn");
    Ptr<AudioClip> clip = Steady(1);
};

TEST_F(Sounds, WithoutADeviceAClipLastsItsTime) {
    EXPECT_FALSE(source.IsPlaying());
    source.Play();
    EXPECT_FALSE(source.IsPlaying()) << "it has no clip";
    source.SetClip(clip);
    source.Play();
    EXPECT_NEAR(FramesPlayed(source), 30, 1);
    const auto coarse = Make<AudioClip>(
        1.0f, [](size_t count) { return AudioClip::Samples(count); }, AudioClip::Rate / 3);
    source.SetClip(coarse);
    source.Play();
    EXPECT_NEAR(FramesPlayed(source), 30, 1) << "with fewer samples a second";
    source.SetClip(clip);
    source.SetPitch(2);
    source.Play();
    EXPECT_NEAR(FramesPlayed(source), 15, 1);
    source.SetLoop(true);
    source.Play();
    EXPECT_EQ(FramesPlayed(source), 200);
    source.Stop();
    EXPECT_FALSE(source.IsPlaying());

    source.Play();
    clip = nullptr;  // the clip is unloaded, but plays to its end
    source.SetLoop(false);
    EXPECT_TRUE(source.IsPlaying());
    source.Object().SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sounds, PlaysOnCreationUnlessToldOtherwise) {
    source.SetClip(clip);
    EXPECT_TRUE(Instantiate(&source)->IsPlaying());
    source.SetPlaysOnCreation(false);
    EXPECT_FALSE(Instantiate(&source)->IsPlaying());
}

TEST_F(Sounds, AMissingDeviceIsToldOnce) {
    const char* driver = SDL_getenv("SDL_AUDIODRIVER");
    const std::string old = driver ? driver : "";
    SDL_setenv("SDL_AUDIODRIVER", "none at all", 1);
    EXPECT_FALSE(Sound::Current().OpenDevice());
    EXPECT_FALSE(Sound::Current().OpenDevice());
    SDL_setenv("SDL_AUDIODRIVER", old.c_str(), 1);
    EXPECT_EQ(engine.Notices().size(), 1u);
    source.SetClip(clip);
    source.Play();
    EXPECT_NEAR(FramesPlayed(source), 30, 1);
}

TEST_F(Sounds, AreMadeUpFromTheirNames) {
    const auto click = Assets::Load<AudioClip>("sounds/ButtonClick");
    ASSERT_TRUE(click);
    EXPECT_EQ(click, Assets::Load<AudioClip>("sounds/ButtonClick"));
    EXPECT_LT(click->Length(), 0.2f);
    EXPECT_GT(Assets::Load<AudioClip>("sounds/MapMusic")->Length(), 10);
    for (const char* name : {"sounds/ButtonClick", "sounds/MapMusic", "sounds/Whatever"}) {
        const auto made = Assets::Load<AudioClip>(name);
        const AudioClip::Samples& samples = *made->Share();
        ASSERT_EQ(samples.size(), made->Count());
        const int loudest = std::abs(*std::ranges::max_element(samples, {}, [](int16_t one) { return std::abs(one); }));
        EXPECT_GT(loudest, 2000) << name;
        EXPECT_LT(loudest, 30000) << name;
        EXPECT_LT(std::abs(samples.front() - samples.back()), 1500) << name << " clicks";
    }
}

TEST_F(Sounds, FilesAreReadOrRefused) {
    // One second of sound with two channels of 8 bits and 8000 samples per second.
    std::string wav("RIFF\0\0\0\0WAVEfmt \x10\0\0\0\1\0\2\0\x40\x1F\0\0\x80\x3E\0\0\2\0\x08\0data\x80\x3E\0\0", 44);
    wav.append(16000, '\xC0');
    const auto decoded = AudioClip::Decode(wav);
    ASSERT_TRUE(decoded);
    EXPECT_NEAR(decoded->Length(), 1, 0.01f);
    EXPECT_NEAR((*decoded->Share())[22050], 16384, 300);

    const std::string ogg = *ReadFile("tests/engine/files/tone.ogg");
    const auto tone = AudioClip::Decode(ogg);
    ASSERT_TRUE(tone);
    EXPECT_NEAR(tone->Length(), 0.25f, 0.01f);
    for (const std::string& broken : {std::string(), std::string("no sound"), wav.substr(0, 30), ogg.substr(0, 200)})
        EXPECT_FALSE(AudioClip::Decode(broken)) << broken.size() << " bytes";
}

/// Returns the last left and right sample of a block, in hundredths.
std::pair<int, int> Heard(Mixer& mixer) {
    std::vector<float> block(512);
    mixer.Fill(block);
    return {static_cast<int>(std::round(block[510] * 100)), static_cast<int>(std::round(block[511] * 100))};
}

TEST_F(Sounds, VolumeIsHeardAndFollowsTheListener) {
    Mixer& mixer = Sound::Current().mixer;
    const auto volume = [&] {
        Sound::Current().FollowSources();
        return Heard(mixer);
    };
    source.SetClip(clip);
    source.SetReverbMix(0);
    // Plays it as if there were a sound device.
    const int voice = mixer.Start(*clip, {.left = 0.5f, .right = 1}, 0, true);
    EXPECT_EQ(Heard(mixer), std::pair(13, 25));
    mixer.Change(voice, {.left = 1, .right = 0});
    EXPECT_EQ(Heard(mixer), std::pair(25, 0));
    mixer.Stop(voice);
    EXPECT_FALSE(mixer.Plays(voice));
    EXPECT_EQ(Heard(mixer), std::pair(0, 0)) << "it fades in one block";
    EXPECT_EQ(volume(), std::pair(0, 0));

    AudioListener::SetVolume(0.5f);
    EXPECT_EQ(AudioListener::Volume(), 0.5f);
    engine.Add<AudioListener>("Ears");
    EXPECT_EQ(Sound::Current().LoudnessAt({0, 0, 5}), std::pair(1.0f, 1.0f));
    const auto [left, right] = Sound::Current().LoudnessAt({40, 0, 0});
    EXPECT_LT(left, right);
    EXPECT_FLOAT_EQ(right, 0.5f);

    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Sound::Current().OpenDevice());  // without a device, sources are silent
    source.SetLoop(true);
    source.SetVolume(0);
    source.Play();
    EXPECT_EQ(volume(), std::pair(0, 0));
    source.SetVolume(1);
    EXPECT_EQ(volume(), std::pair(13, 13)) << "it fades in like music, at half the listener's volume";
}

TEST(Mixer, BearsAnyNumberOfSounds) {
    Mixer mixer;
    const auto loud = Steady(1, 30000), quiet = Steady(1, 3277);
    std::vector<int> voices;
    for (size_t i = 0; i < Mixer::Heard; ++i) voices.push_back(mixer.Start(*quiet, {.pitch = 3}, 10, true));
    const int least = mixer.Start(*loud, {}, 200, true);
    EXPECT_EQ(Heard(mixer), std::pair(100, 100)) << "and never louder than the device can be";
    for (size_t i = 1; i < voices.size(); ++i) mixer.Stop(voices[i]);
    Heard(mixer);
    EXPECT_EQ(Heard(mixer).first, 100) << "now there is room for the least important one";
    mixer.Stop(least);
    Heard(mixer);
    EXPECT_EQ(Heard(mixer).first, 10);
    for (int block = 0; block < 60; ++block) Heard(mixer);
    EXPECT_FALSE(mixer.Plays(voices[0])) << "three times as fast, it is over in a third of its time";
}

TEST(Mixer, TheRoomAnswers) {
    Mixer mixer;
    const auto knock = Steady(0.005f, 20000);
    mixer.Start(*knock, {.room = 1}, 0, true);
    Heard(mixer);
    float answer = 0;
    std::vector<float> block(8192);
    mixer.Fill(block);
    for (const float sample : block) answer = std::max(answer, std::abs(sample));
    EXPECT_GT(answer, 0.02f);
    for (int i = 0; i < 30; ++i) mixer.Fill(block);
    EXPECT_EQ(Heard(mixer), std::pair(0, 0));
}

}  // namespace
