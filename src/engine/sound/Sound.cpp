#include "engine/sound/Sound.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/sound/AudioSource.h"
#include <SDL2/SDL.h>

namespace engine {
namespace {

constexpr float FullWithin = 20;  // the distance up to which a sound has its full volume

}  // namespace

Sound& Sound::Current() { return Player::Current().Part<Sound>(); }

Sound::~Sound() {
    if (_device) {
        SDL_CloseAudioDevice(_device);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
}

bool Sound::OpenDevice() {
    if (std::exchange(_isTried, true)) return _device != 0;
    SDL_AudioSpec wanted{};
    wanted.freq = AudioClip::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = &mixer;
    wanted.callback = [](void* mixer, Uint8* block, int size) {
        static_cast<Mixer*>(mixer)->Fill({reinterpret_cast<float*>(block), static_cast<size_t>(size) / sizeof(float)});
    };
    const bool hasSystem = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    if (hasSystem) _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!_device) {
        Warn(nullptr, "there is no sound: {0}", SDL_GetError());
        if (hasSystem) SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    SDL_PauseAudioDevice(_device, 0);
    return true;
}

int Sound::Start(const AudioClip& clip, const Loudness& loudness, int priority) {
    const PlayerSettings& settings = Player::Current().Settings();
    if (settings.display == Display::Window && !settings.isStepped)  // a stepped game doesn't run in real time
        OpenDevice();
    return mixer.Start(clip, loudness, priority, _device != 0);
}

const Transform* Sound::Ears() const {
    if (!listeners.empty()) return &listeners.back()->Transform();
    const Camera* main = Camera::Main();
    return main ? &main->Transform() : nullptr;
}

std::pair<float, float> Sound::LoudnessAt(const Vec3& place) const {
    const Transform* ears = Ears();
    if (!ears) return {1.0f, 1.0f};
    const Vec3 way = place - ears->Position();
    const float distance = way.Length();
    const float loudness = FullWithin / std::max(distance, FullWithin);
    const float side = distance > 0.01f ? Dot(ears->Right(), way) / distance * 0.6f : 0;  // 1: completely on the right
    return {loudness * std::min(1 - side, 1.0f), loudness * std::min(1 + side, 1.0f)};
}

void Sound::PauseWithPlayer() {
    const bool paused = Player::Current().IsPaused();
    if (_device && paused != _isPaused) SDL_PauseAudioDevice(_device, paused);
    _isPaused = paused;
}

void Sound::Pass() {
    if (!_device && !mixer.IsSilent()) mixer.Pass(Player::Clock().UnscaledDeltaTime());
}

void Sound::FollowSources() {
    std::erase_if(sources, [](const AudioSource* source) { return !source->IsPlaying(); });
    for (const AudioSource* source : sources) source->TellMixer();
}

}  // namespace engine
