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
    float noise = 0;    // the volume of the noise
    float hiss = 0.1f;  // from 0, a rumble, to 1, a hiss
};

/// The first entry with a word of the sound's name is used, or else the last one.
const Tone AllTones[] = {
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

/// A piece of music in three parts that goes round. Each sign is a step of the scale, from 0 to 9 and on from a, or a
/// rest. Each bar begins with a note of the bass, an octave lower.
struct Tune {
    std::initializer_list<std::string_view> words;
    float apart;
    float fall;
    float loudness;
    std::initializer_list<std::string_view> parts;
    std::string_view bass;
};

const Tune AllTunes[] = {
    {{"music", "theme", "ambience", "ambient", "background"},
     0.4f,
     1.6f,
     0.18f,
     {"0.4.7.9. 7.4.1.5. 8.a.8.5. 2.4.7.b. 7.4.0.3. 7.8.7.3.", "c...b.a. 9...7... b...a.8. 9..a9... 7...9.a. 8...6...",
      "479a9747 479ac.9. 158a8515 257b7.5. 378a8737 368b8..."},
     "014203 041233 041233"},
    {{"ballad"},
     0.35f,
     2,
     0.18f,
     {"4.7.9.b. a.9.7.9. 3.6.8.a. 9.8.6.8. 2.5.7.9. c.b.9.7. 3.6.8.b. a.8.9.7.",
      "9...a.b. c...9... 8...9.a. b...8... 7...8.9. a...c... b..a9.8. 9.......",
      "479b9747 479bc.b. 368a8636 368ab.a. 257a7525 257ac.a. 368b8638 9...7..."},
     "44332233 44332034 44332034"},
    {{"warsong"},
     0.3f,
     5,
     0.2f,
     {"4494a497 4494ba97 33839386 22728765 44c4b4ab 44c4dcb9 33b3a38a 27289742",
      "9..94.9a b..b4.ba 8..83.89 a..a3.86 9..94.9a b..bc.de d.c.b.a. 9...4444",
      "4c4b4a49 4c4b4d4c 3b3a3938 3b3a3c3b 2a292827 2a292b2a 3b3c3d3b 9.9.9.97"},
     "44324433 44334423 44332234"},
};

constexpr int Scale[] = {0, 2, 4, 7, 9};  // semitones of a pentatonic scale, in which all notes are in harmony
constexpr double Lowest = 146.8;          // in Hz

void AddNoise(std::vector<float>& sound, const Tone& tone) {
    std::minstd_rand chance;  // a fixed seed, so that the sound is always the same
    const float fade = std::exp(-tone.fall / AudioClip::Rate);
    float strength = tone.noise / std::sqrt(tone.hiss) * 0.5f, level = 0;
    for (float& sample : sound) {
        level += (static_cast<float>(chance() % 2001) / 1000 - 1 - level) * tone.hiss;
        sample += level * (strength *= fade);
    }
}

/// Returns a note that fades away, or as much of it as is needed.
std::vector<float> MakeNote(int step, double lowest, float fall, float loudness, size_t needed) {
    const double pitch = lowest * std::exp2((step / 5 * 12 + Scale[step % 5]) / 12.0);
    const double turn = 2 * Pi * pitch / AudioClip::Rate;
    const double fade = std::exp(-fall / AudioClip::Rate);
    const double cosine = std::cos(turn), sine = std::sin(turn);
    double x = 0, y = 1, strength = loudness;  // x is the sine of a rotating point, which is faster than std::sin
    std::vector<float> note;
    while (note.size() < needed && strength > 0.001) {
        const double begin = std::min(static_cast<double>(note.size()) / 350, 1.0);
        const double wave = x + 0.35 * x * y;  // adds the octave
        note.push_back(static_cast<float>(wave * strength * begin));
        const double next = x * cosine + y * sine;
        y = y * cosine - x * sine;
        x = next;
        strength *= fade;
    }
    return note;
}

void Add(std::vector<float>& sound, size_t start, std::span<const float> note) {
    std::transform(note.begin(), note.end(), sound.begin() + static_cast<ptrdiff_t>(start),
                   sound.begin() + static_cast<ptrdiff_t>(start), std::plus());
}

AudioClip::Samples ToSamples(const std::vector<float>& sound) {
    AudioClip::Samples samples(sound.size());
    std::ranges::transform(sound, samples.begin(),
                           [](float sample) { return static_cast<int16_t>(std::clamp(sample, -1.0f, 1.0f) * 32767); });
    return samples;
}

AudioClip::Samples Make(const Tone& tone, int lift, double lowest, size_t count) {
    std::vector<float> sound(count);
    if (tone.noise > 0) AddNoise(sound, tone);
    size_t start = 0;
    for (const int step : tone.notes) {
        if (start >= count) break;
        Add(sound, start, MakeNote(step + lift, lowest, tone.fall, tone.loudness, count - start));
        start += static_cast<size_t>(tone.apart * AudioClip::Rate);
    }
    for (size_t i = 0; i < count; ++i) sound[i] *= std::min(static_cast<float>(count - i) / 400, 1.0f);
    return ToSamples(sound);
}

int StepOf(char sign) { return sign <= '9' ? sign - '0' : sign - 'a' + 10; }

/// The notes of a tune: of each the time, in signs from the beginning, and the step.
struct Score {
    std::vector<std::pair<size_t, int>> melody, bass;
    size_t length = 0;

    explicit Score(const Tune& tune) {
        size_t bar = 0;
        const auto beginBar = [&] {
            while (tune.bass[bar] == ' ') ++bar;
            bass.emplace_back(length, StepOf(tune.bass[bar++]));
        };
        for (const std::string_view part : tune.parts) {
            beginBar();
            for (const char sign : part) {
                if (sign == ' ') {
                    beginBar();
                    continue;
                }
                if (sign != '.') melody.emplace_back(length, StepOf(sign));
                ++length;
            }
        }
    }
};

float LengthOf(const Tune& tune) { return static_cast<float>(Score(tune).length) * tune.apart; }

AudioClip::Samples Make(const Tune& tune, double lowest, size_t count) {
    std::vector<float> sound(count);
    const auto play = [&](const std::vector<std::pair<size_t, int>>& notes, double from, float fall) {
        std::map<int, std::vector<float>> made;
        for (const auto& [time, step] : notes) {
            std::vector<float>& note = made[step];
            if (note.empty()) note = MakeNote(step, from, fall, tune.loudness, count);
            const size_t start = static_cast<size_t>(static_cast<float>(time) * tune.apart * AudioClip::Rate);
            const size_t beforeEnd = std::min(note.size(), count - start);
            Add(sound, start, std::span(note).first(beforeEnd));
            Add(sound, 0, std::span(note).subspan(beforeEnd));  // the end sounds on at the beginning
        }
    };
    const Score score(tune);
    play(score.melody, lowest, tune.fall);
    play(score.bass, lowest / 2, 1.5f);
    return ToSamples(sound);
}

}  // namespace

Ptr<AudioClip> Tones::MakeClip(std::string_view name) {
    const std::optional<Look> look = Looks::Current().Find(LookKind::Sound, name);
    const Words words(look ? look->Text("tone") : LastPart(name));
    const double lowest = Lowest * (look ? look->Number("pitch", 1) : 1);
    const auto isMeant = [&](const auto& sound) { return words.Has(sound.words); };
    if (const auto* tune = std::ranges::find_if(AllTunes, isMeant); tune != std::end(AllTunes))
        return engine::Make<AudioClip>(LengthOf(*tune),
                                       [tune, lowest](size_t count) { return Make(*tune, lowest, count); });
    const Tone& tone = *std::find_if(AllTones, std::end(AllTones) - 1, isMeant);
    const int lift = look ? 0 : static_cast<int>(static_cast<uint32_t>(NameHash(name)) % 5);  // varies guessed sounds
    return engine::Make<AudioClip>(tone.seconds,
                                   [&tone, lift, lowest](size_t count) { return Make(tone, lift, lowest, count); });
}

}  // namespace engine
