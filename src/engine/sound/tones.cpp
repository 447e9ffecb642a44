#include "engine/sound/tones.h"
#include "engine/drawing/NameHash.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/Words.h"
#include <random>

namespace engine {
namespace {

/// A short melody. Its notes are steps of the scale, and each can begin with a burst of noise.
struct Tone {
    std::initializer_list<std::string_view> words;  // words that select the tone; the first one is its own name
    float seconds;
    std::initializer_list<int> notes;
    float apart = 0;  // seconds between the notes
    float fall = 9;   // how fast a note fades
    float loudness = 0.3f;
    float noise = 0;    // the volume of the noise
    float hiss = 0.1f;  // from 0, a rumble, to 1, a hiss
    float swell = 0;    // seconds until the noise is at its loudest
};

/// The first entry with a word of the sound's name is used, or else the last one.
const Tone AllTones[] = {
    {{"victory", "fanfare"}, 2.8f, {3, 5, 7, 8, 7, 8, 10}, 0.16f, 2.5f, 0.2f},
    {{"defeat"}, 2.8f, {7, 6, 4, 3, 1}, 0.28f, 2.5f, 0.2f},
    {{"win", "won", "reward", "unlock", "level", "star"}, 1.1f, {7, 9, 12}, 0.13f, 5, 0.2f},
    {{"lose", "lost", "fail", "error"}, 1.0f, {7, 4, 2}, 0.16f, 5},
    {{"coin", "gold", "buy", "gem", "resource", "loot"}, 0.5f, {14, 17}, 0.07f, 9, 0.2f},
    {{"tap", "click", "button", "press", "select", "close", "open"}, 0.14f, {10}, 0, 34},
    {{"boom", "explosion", "explode"}, 1.1f, {0}, 0, 4, 0.25f, 0.9f, 0.02f},
    {{"death", "die", "collapse", "destroy"}, 0.8f, {2, 0}, 0.09f, 6, 0.35f, 0.3f, 0.03f},
    {{"hit", "strike", "impact"}, 0.25f, {1}, 0, 20, 0.35f, 0.5f, 0.2f},
    {{"swing", "attack", "sword"}, 0.25f, {}, 0, 14, 0, 0.8f, 0.12f},
    {{"whoosh", "rush", "wind"}, 0.6f, {}, 0, 7, 0, 1.9f, 0.07f, 0.2f},
    {{"shot", "shoot", "arrow"}, 0.25f, {6}, 0, 26, 0.2f, 0.4f, 0.5f},
    {{"march", "move", "walk", "step"}, 0.5f, {0, 1}, 0.25f, 22, 0.3f, 0.4f, 0.1f},
    {{"fire", "flame", "burn"}, 0.9f, {}, 0, 3.5f, 0, 0.45f, 0.05f},
    {{"lightning", "thunder", "shock"}, 0.6f, {19, 16, 18}, 0.03f, 8, 0.06f, 0.3f, 0.8f},
    {{"heal", "healing"}, 1.0f, {10, 12, 13, 15}, 0.09f, 5, 0.16f},
    {{"magic", "spell", "cast"}, 0.7f, {8, 13, 11, 16}, 0.05f, 7, 0.16f, 0.06f, 0.6f},
    {{"silence"}, 0.05f, {}},
    {{"chime"}, 0.45f, {5}},
};

/// A piece of music that goes round. Its notes are steps of its scale, from 0 to 9 and on from a; a dot holds the last.
struct Tune {
    /// Some bars that are written once and return.
    struct Part {
        std::string_view melody;
        std::string_view chords;  // for each bar the step on which its chord is built
    };
    /// What accompanies each bar, in steps above its chord's first one.
    struct Backing {
        std::string_view bass, chord;
    };

    std::initializer_list<std::string_view> words;
    std::array<int, 7> scale;  // in semitones
    float apart;               // seconds from one sign to the next
    float fall;
    std::initializer_list<Part> parts;
    std::initializer_list<Backing> backings;
    std::string_view form;  // the parts in the order in which they return, each with its backing
};

const Tune AllTunes[] = {
    {.words = {"music", "theme", "ambience", "ambient", "background"},
     .scale = {0, 2, 4, 5, 7, 9, 11},
     .apart = 0.32f,
     .fall = 1,
     .parts = {{"0..24... 5..42... 3..45.7. 6.5.4... 0..24... 5..79... 8.6.4.6. 7.......", "05340540"},
               {"7...5.7. 9...7... 8...5.8. 6...4... 7...5.7. 9..86... 7..53.5. 4.5.6.8.", "30145234"},
               {"2....... 3...5... 4...2... 1....... 2...4.5. 7...5... 3.5.3.1. 4.......", "53045314"}},
     .backings = {{"0.......", "..4.2.4."}, {"0.....4.", "0.2.4.2."}, {"0...4...", "02472742"}},
     .form = "A1 B2 A2 C1 B3 A3 C1"},
    {.words = {"ballad"},
     .scale = {0, 2, 3, 5, 7, 9, 10},
     .apart = 0.3f,
     .fall = 1,
     .parts = {{"0.2.4. 6..3.. 4.3.2. 1..... 0.2.4. 6.7.9. 8.6.8. 7.....", "06040260"},
               {"9..8.7 8..6.. 7..5.3 4..... 9..8.9 a..8.. 8.6.4. 7.....", "26302640"},
               {"2..... 3..5.. 4..2.. 3..... 2..4.. 3..6.. 4..6.. 8.....", "03032644"}},
     .backings = {{"0.....", "..4.2."}, {"0.....", "0.2.4."}, {"0..4..", "024742"}},
     .form = "A1 A2 B2 C1 A3 B3 C2 B1"},
    {.words = {"warsong"},
     .scale = {0, 2, 3, 5, 7, 8, 10},
     .apart = 0.2f,
     .fall = 3,
     .parts = {{"0..2..4. 7..6..4. 5..4..2. 3..4..6. 0..2..4. 7..8..9. 8..6..3. 7.......", "00560060"},
               {"9...7... 8...6... 6...4... 7....... 9...7.9. a...8... b...8... 6.8.6.4.", "56405644"},
               {"0.0.2.0. 4.0.2.0. 3.3.5.3. 7.3.5.3. 5.5.7.5. 9.5.7.5. 6.6.8.6. a.8.6.8.", "00335566"}},
     .backings = {{"0..0..0.", "0.4.7.4."}, {"0.00.00.", "04740474"}},
     .form = "C1 A1 A2 B1 A2 C2 B2 A2"},
};

/// How a note begins, fades away and is coloured.
struct Instrument {
    float loudness;
    float fall;
    float rise = 0.008f;  // in seconds
    float octave = 0.35f;
};

constexpr std::array Scale{0, 2, 4, 7, 9};      // semitones of a pentatonic scale, in which all notes are in harmony
constexpr double Lowest = 146.8;                // in Hz
constexpr int MusicRate = AudioClip::Rate / 3;  // enough for its low notes

double PitchOf(int step, std::span<const int> scale, double lowest) {
    const int size = static_cast<int>(scale.size());
    return lowest * std::exp2((step / size * 12 + scale[step % size]) / 12.0);
}

std::vector<float> MakeNoise(const Tone& tone, float pitch, size_t count) {
    std::vector<float> noise(count);
    std::minstd_rand chance;  // a fixed seed, so that the sound is always the same
    const float fade = std::exp(-tone.fall / AudioClip::Rate);
    const float hiss = std::min(tone.hiss * pitch, 1.0f);
    float strength = tone.noise / std::sqrt(hiss) * 0.5f, level = 0;
    const float rise = std::max(tone.swell * AudioClip::Rate, 1.0f);
    for (size_t i = 0; i < count; ++i) {
        level += (static_cast<float>(chance() % 2001) / 1000 - 1 - level) * hiss;
        noise[i] = level * (strength *= fade) * std::min(static_cast<float>(i) / rise, 1.0f);
    }
    return noise;
}

/// Returns a note that fades away, or as much of it as is needed.
std::vector<float> MakeNote(const Instrument& instrument, double pitch, size_t needed, int rate = AudioClip::Rate) {
    const double turn = 2 * Pi * pitch / rate;
    const double fade = std::exp(-instrument.fall / static_cast<float>(rate));
    const double cosine = std::cos(turn), sine = std::sin(turn);
    const double rise = instrument.rise * static_cast<float>(rate);
    double strength = instrument.loudness;
    double x = 0, y = 1;  // x is the sine of a rotating point, which is faster than std::sin
    std::vector<float> note;
    while (note.size() < needed && strength > 0.001) {
        const double begin = std::min(static_cast<double>(note.size()) / rise, 1.0);
        const double wave = x + instrument.octave * x * y;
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
    const std::vector<float> noise = MakeNoise(tone, static_cast<float>(lowest / Lowest), count);
    std::vector<float> sound = noise;
    size_t start = 0;
    for (const int step : tone.notes) {
        if (start >= count) break;
        if (start > 0) Add(sound, start, std::span(noise).first(count - start));
        const double pitch = PitchOf(step + lift, Scale, lowest);
        Add(sound, start, MakeNote({tone.loudness, tone.fall}, pitch, count - start));
        start += static_cast<size_t>(tone.apart * AudioClip::Rate);
    }
    for (size_t i = 0; i < count; ++i) sound[i] *= std::min(static_cast<float>(count - i) / 400, 1.0f);
    return ToSamples(sound);
}

int StepOf(char sign) { return sign <= '9' ? sign - '0' : sign - 'a' + 10; }

/// The notes of a tune. Times are counted in signs.
struct Score {
    struct Note {
        size_t time;
        int step;
    };
    using Voice = std::vector<Note>;

    Voice melody, chords, bass;
    size_t length = 0;

    explicit Score(const Tune& tune) {
        for (size_t i = 0; i < tune.form.size(); i += 3)
            Add(tune.parts.begin()[tune.form[i] - 'A'], tune.backings.begin()[tune.form[i + 1] - '1']);
    }

private:
    void Add(const Tune::Part& part, const Tune::Backing& backing) {
        const size_t bar = backing.bass.size();
        for (size_t i = 0; i < part.chords.size(); ++i, length += bar) {
            const int root = StepOf(part.chords[i]);
            Add(melody, part.melody.substr(i * (bar + 1), bar), 0);
            Add(chords, backing.chord, root < 4 ? root + 7 : root);  // higher ones would be in the melody's way
            Add(bass, backing.bass, root);
        }
    }
    void Add(Voice& voice, std::string_view signs, int root) const {
        for (size_t i = 0; i < signs.size(); ++i)
            if (signs[i] != '.') voice.push_back({length + i, root + StepOf(signs[i])});
    }
};

AudioClip::Samples Make(const Tune& tune, double lowest, size_t count) {
    std::vector<float> sound(count);
    const Score score(tune);
    const auto startOf = [&](size_t time) { return count * time / score.length; };
    // Each note still sounds for some seconds after the next one has begun.
    const auto play = [&](const Score::Voice& voice, double from, const Instrument& instrument, float after) {
        std::map<int, std::vector<float>> made;
        const auto fading = static_cast<size_t>(after * MusicRate);
        for (size_t i = 0; i < voice.size(); ++i) {
            std::vector<float>& whole = made[voice[i].step];
            if (whole.empty()) whole = MakeNote(instrument, PitchOf(voice[i].step, tune.scale, from), count, MusicRate);
            const size_t start = startOf(voice[i].time);
            const size_t held = startOf(i + 1 < voice.size() ? voice[i + 1].time : score.length) - start;
            std::vector<float> note(whole.begin(), whole.begin() + std::min(whole.size(), held + fading));
            for (size_t k = held; k < note.size(); ++k)
                note[k] *= 1 - static_cast<float>(k - held) / static_cast<float>(fading);
            const size_t beforeEnd = std::min(note.size(), count - start);
            Add(sound, start, std::span(note).first(beforeEnd));
            Add(sound, 0, std::span(note).subspan(beforeEnd));  // the end sounds on at the beginning
        }
    };
    play(score.melody, lowest * 2, {0.16f, tune.fall, 0.04f, 0.5f}, 0.15f);
    play(score.chords, lowest / 2, {0.1f, tune.fall * 2}, 1);
    play(score.bass, lowest / 2, {0.16f, tune.fall * 1.5f}, 0.2f);
    return ToSamples(sound);
}

Ptr<AudioClip> MakeClip(const Tune& tune, double lowest) {
    const float seconds = static_cast<float>(Score(tune).length) * tune.apart;
    return engine::Make<AudioClip>(
        seconds, [&tune, lowest](size_t count) { return Make(tune, lowest, count); }, MusicRate);
}

}  // namespace

Ptr<AudioClip> Tones::MakeClip(std::string_view name) {
    const std::optional<Look> look = Looks::Current().Find(LookKind::Sound, name);
    const Words words(look ? look->Text("tone") : LastPart(name));
    const double lowest = Lowest * (look ? look->Number("pitch", 1) : 1);
    const auto isMeant = [&](const auto& sound) { return words.Has(sound.words); };
    if (const auto* tune = std::ranges::find_if(AllTunes, isMeant); tune != std::end(AllTunes))
        return engine::MakeClip(*tune, lowest);
    const Tone& tone = *std::find_if(AllTones, std::end(AllTones) - 1, isMeant);
    const int lift = look ? 0 : static_cast<int>(static_cast<uint32_t>(NameHash(name)) % 5);  // varies guessed sounds
    return engine::Make<AudioClip>(tone.seconds,
                                   [&tone, lift, lowest](size_t count) { return Make(tone, lift, lowest, count); });
}

}  // namespace engine
