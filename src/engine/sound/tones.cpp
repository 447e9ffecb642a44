#include "engine/sound/tones.h"
#include "engine/drawing/NameHash.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/Words.h"
#include <random>

namespace engine {
namespace {

/// A short melody. Its notes are steps of the scale, and a burst of noise can be added.
struct Tone {
    std::initializer_list<std::string_view> words;  // words that select the tone; the first one is its own name
    float seconds;
    std::initializer_list<int> notes;
    float apart = 0;  // seconds between the notes
    float fall = 9;   // how fast a note fades
    float loudness = 0.3f;
    float noise = 0;         // the volume of the noise
    float hiss = 0.1f;       // from 0, a rumble, to 1, a hiss
    bool goesRound = false;  // for loops: the end sounds on at the beginning
};

/// The first entry with a word of the sound's name is used, or else the last one.
const Tone AllTones[] = {
    {{"music", "theme", "ambience", "ambient", "background"},
     19.2f,
     {0, 4, 7, 9, 7, 4, 1, 5, 8, 10, 8, 5, 2, 4, 7, 11, 7, 4, 0, 3, 7, 8, 7, 3},
     0.8f,
     1.6f,
     0.14f,
     0,
     0,
     true},
    {.words = {"ballad"},
     .seconds = 22.4f,
     .notes = {4, 7, 9, 11, 10, 9, 7, 9, 3, 6, 8, 10, 9, 8, 6, 8, 2, 5, 7, 9, 12, 11, 9, 7, 3, 6, 8, 11, 10, 8, 9, 7},
     .apart = 0.7f,
     .fall = 2,
     .loudness = 0.14f,
     .goesRound = true},
    {.words = {"warsong"},
     .seconds = 19.2f,
     .notes = {4,  4,  9,  4, 10, 4, 9,  7, 4,  4, 9, 4,  11, 10, 9,  7, 3,  3,  8, 3, 9,  3,
               8,  6,  2,  2, 7,  2, 8,  7, 6,  5, 4, 4,  12, 4,  11, 4, 10, 11, 4, 4, 12, 4,
               13, 12, 11, 9, 3,  3, 11, 3, 10, 3, 8, 10, 2,  7,  2,  8, 9,  7,  4, 2},
     .apart = 0.3f,
     .fall = 5,
     .loudness = 0.15f,
     .goesRound = true},
    {{"win", "won", "victory", "reward", "unlock", "level", "star"}, 1.1f, {7, 9, 12}, 0.13f, 5},
    {{"lose", "lost", "defeat", "fail", "error"}, 1.0f, {7, 4, 2}, 0.16f, 5},
    {{"coin", "gold", "buy", "gem", "resource", "loot"}, 0.5f, {14, 17}, 0.07f, 9},
    {{"tap", "click", "button", "press", "select", "close", "open"}, 0.14f, {10}, 0, 34},
    {{"boom", "explosion", "explode"}, 1.1f, {0}, 0, 4, 0.25f, 0.9f, 0.02f},
    {{"death", "die", "collapse", "destroy"}, 0.8f, {2, 0}, 0.09f, 6, 0.35f, 0.3f, 0.03f},
    {{"hit", "strike", "impact"}, 0.25f, {1}, 0, 20, 0.35f, 0.5f, 0.2f},
    {{"swing", "attack", "sword"}, 0.25f, {}, 0, 14, 0, 0.25f, 0.12f},
    {{"shot", "shoot", "arrow"}, 0.25f, {6}, 0, 26, 0.2f, 0.15f, 0.5f},
    {{"march", "move", "walk", "step"}, 0.5f, {0, 1}, 0.25f, 22, 0.16f},
    {{"fire", "flame", "burn"}, 0.9f, {}, 0, 3.5f, 0, 0.45f, 0.05f},
    {{"lightning", "thunder", "shock"}, 0.6f, {19, 16, 18}, 0.03f, 8, 0.06f, 0.3f, 0.8f},
    {{"heal", "healing"}, 1.0f, {10, 12, 13, 15}, 0.09f, 5, 0.16f},
    {{"magic", "spell", "cast"}, 0.7f, {8, 13, 11, 16}, 0.05f, 7, 0.16f, 0.06f, 0.6f},
    {{"silence"}, 0.05f, {}},
    {{"chime"}, 0.45f, {5}},
};

constexpr int Scale[] = {0, 2, 4, 7, 9};  // semitones of a pentatonic scale, in which all notes are in harmony
constexpr double Lowest = 146.8;          // in Hz

const Tone& ToneOf(std::string_view name) {
    const Words words(name);
    return *std::find_if(AllTones, std::end(AllTones) - 1, [&](const Tone& tone) { return words.Has(tone.words); });
}

void AddNoise(std::vector<float>& sound, const Tone& tone) {
    std::minstd_rand chance;  // a fixed seed, so that the sound is always the same
    const float fade = std::exp(-tone.fall / AudioClip::Rate);
    float strength = tone.noise / std::sqrt(tone.hiss) * 0.5f, level = 0;
    for (float& sample : sound) {
        level += (static_cast<float>(chance() % 2001) / 1000 - 1 - level) * tone.hiss;
        sample += level * (strength *= fade);
    }
}

void AddNote(std::vector<float>& sound, size_t start, int step, double lowest, const Tone& tone) {
    const double pitch = lowest * std::exp2((step / 5 * 12 + Scale[step % 5]) / 12.0);
    const double turn = 2 * Pi * pitch / AudioClip::Rate;
    const double fade = std::exp(-tone.fall / AudioClip::Rate);
    const double cosine = std::cos(turn), sine = std::sin(turn);
    double x = 0, y = 1, strength = tone.loudness;  // x is the sine of a rotating point, which is faster than std::sin
    const size_t end = tone.goesRound ? sound.size() : sound.size() - std::min(start, sound.size());
    for (size_t i = 0; i < end && strength > 0.0005; ++i) {
        const double begin = std::min(static_cast<double>(i) / 350, 1.0);
        const double wave = x + 0.35 * x * y;  // adds the octave
        sound[(start + i) % sound.size()] += static_cast<float>(wave * strength * begin);
        const double next = x * cosine + y * sine;
        y = y * cosine - x * sine;
        x = next;
        strength *= fade;
    }
}

AudioClip::Samples Make(const Tone& tone, int lift, double lowest, size_t count) {
    std::vector<float> sound(count);
    if (tone.noise > 0) AddNoise(sound, tone);
    size_t start = 0;
    for (const int note : tone.notes) {
        AddNote(sound, start, note + lift, lowest, tone);
        start += static_cast<size_t>(tone.apart * AudioClip::Rate);
    }
    AudioClip::Samples samples(count);
    for (size_t i = 0; i < count; ++i) {
        const float close = tone.goesRound ? 1 : std::min(static_cast<float>(count - i) / 400, 1.0f);
        samples[i] = static_cast<int16_t>(std::clamp(sound[i] * close, -1.0f, 1.0f) * 32767);
    }
    return samples;
}

}  // namespace

Ptr<AudioClip> Tones::MakeClip(std::string_view name) {
    const std::optional<Look> look = Looks::Current().Find(LookKind::Sound, name);
    const Tone& tone = ToneOf(look ? look->Text("tone") : LastPart(name));
    const int lift = look ? 0 : static_cast<int>(static_cast<uint32_t>(NameHash(name)) % 5);  // varies guessed sounds
    const double lowest = Lowest * (look ? look->Number("pitch", 1) : 1);
    return engine::Make<AudioClip>(tone.seconds,
                                   [&tone, lift, lowest](size_t count) { return Make(tone, lift, lowest, count); });
}

}  // namespace engine
