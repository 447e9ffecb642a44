#include "engine/sound/tones.h"
#include "base/text.h"
#include "engine/drawing/NameHash.h"

namespace engine {
namespace {

/// Steps of the scale up from its lowest note, one after the other.
struct Figure {
    std::string_view words;  // any of them in the name
    float seconds;
    std::initializer_list<int> notes;
    float apart = 0;  // seconds between them
    float fall = 9;   // how fast a note dies away
    float loudness = 0.3f;
    bool goesRound = false;  // its end sounds on in its beginning
};

const Figure Figures[] = {
    {"music theme ambien background",
     19.2f,
     {0, 4, 7, 9, 7, 4, 1, 5, 8, 10, 8, 5, 2, 4, 7, 11, 7, 4, 0, 3, 7, 8, 7, 3},
     0.8f,
     1.6f,
     0.14f,
     true},
    {"won win victory reward unlock level star", 1.1f, {7, 9, 12}, 0.13f, 5},
    {"lost lose defeat fail error", 1.0f, {7, 4, 2}, 0.16f, 5},
    {"gold coin buy gem resource loot", 0.5f, {14, 17}, 0.07f, 9},
    {"click tap button press select close open", 0.14f, {10}, 0, 34},
    {"die death collapse destroy explo", 0.8f, {2, 0}, 0.09f, 6, 0.4f},
    {"attack hit shot shoot strike sword impact", 0.25f, {1}, 0, 18, 0.4f},
    {"move walk step march", 0.5f, {0, 1}, 0.25f, 16, 0.2f},
};
const Figure Plain{"", 0.45f, {5}};

constexpr int Scale[] = {0, 2, 4, 7, 9};  // half steps: whatever sounds together, sounds well
constexpr double Lowest = 146.8;          // Hz

const Figure& FigureOf(std::string_view name) {
    const std::string lower = ToLower(name);
    for (const Figure& figure : Figures)
        for (std::string_view rest = figure.words; !rest.empty();) {
            const size_t end = std::min(rest.find(' '), rest.size());
            if (lower.find(rest.substr(0, end)) != lower.npos) return figure;
            rest.remove_prefix(std::min(end + 1, rest.size()));
        }
    return Plain;
}

void AddNote(std::vector<float>& sound, size_t start, int step, const Figure& figure) {
    const double pitch = Lowest * std::exp2((step / 5 * 12 + Scale[step % 5]) / 12.0);
    const double turn = 2 * Pi * pitch / AudioClip::Rate;
    const double fade = std::exp(-figure.fall / AudioClip::Rate);
    const double cosine = std::cos(turn), sine = std::sin(turn);
    double x = 0, y = 1, strength = figure.loudness;  // a point that goes round: a sine for each sample takes too long
    const size_t end = figure.goesRound ? sound.size() : sound.size() - std::min(start, sound.size());
    for (size_t i = 0; i < end && strength > 0.0005; ++i) {
        const double begin = std::min(static_cast<double>(i) / 350, 1.0);
        const double tone = x + 0.35 * x * y;  // with its octave
        sound[(start + i) % sound.size()] += static_cast<float>(tone * strength * begin);
        const double next = x * cosine + y * sine;
        y = y * cosine - x * sine;
        x = next;
        strength *= fade;
    }
}

AudioClip::Samples Make(const Figure& figure, int lift, size_t count) {
    std::vector<float> sound(count);
    size_t start = 0;
    for (const int note : figure.notes) {
        AddNote(sound, start, note + lift, figure);
        start += static_cast<size_t>(figure.apart * AudioClip::Rate);
    }
    AudioClip::Samples samples(count);
    for (size_t i = 0; i < count; ++i) {
        const float close = figure.goesRound ? 1 : std::min(static_cast<float>(count - i) / 400, 1.0f);
        samples[i] = static_cast<int16_t>(std::clamp(sound[i] * close, -1.0f, 1.0f) * 32767);
    }
    return samples;
}

}  // namespace

Ptr<AudioClip> Tones::MakeClip(std::string_view name) {
    const Figure& figure = FigureOf(name.substr(name.rfind('/') + 1));
    const int lift = static_cast<int>(static_cast<uint32_t>(NameHash(name)) % 5);
    return engine::Make<AudioClip>(figure.seconds, [&figure, lift](size_t count) { return Make(figure, lift, count); });
}

}  // namespace engine
