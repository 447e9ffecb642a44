#include "engine/drawing/madeup/effects.h"
#include "base/text.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentReader.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/scene/Builder.h"

namespace engine {
namespace {

struct EffectRow {
    std::initializer_list<std::string_view> words;
    const char* fields;  // of the particle system, as content would write them
};

/// The first row with a word that the name contains. Without a start colour it takes the one that the name stands for.
constexpr EffectRow Rows[] = {
    {{"explo", "boom", "blast", "burst", "death"},
     R"({"loop": false, "duration": 0.8, "rate": 0, "burst": 60, "lifetime": 0.7, "speed": 4, "spread": 0.6, "gravity": 4,
         "startSize": 0.55, "endSize": 0.1, "startColor": "#FFB347", "shape": "Sphere", "radius": 0.25})"},
    {{"smoke", "dust", "cloud", "fog", "steam"},
     R"({"rate": 14, "lifetime": 2, "speed": 0.5, "startSize": 0.5, "endSize": 1.5, "startColor": "#8E95A380", "spin": 25,
         "shape": "Disc", "radius": 0.3, "gravity": -0.4})"},
    {{"fire", "flame", "burn", "torch", "lava"},
     R"({"rate": 45, "lifetime": 0.8, "speed": 1.3, "startSize": 0.42, "endSize": 0.05, "startColor": "#FF8A2B",
         "radius": 0.22})"},
    {{"hit", "impact", "strike", "slash", "attack", "spark"},
     R"({"loop": false, "duration": 0.4, "rate": 0, "burst": 24, "lifetime": 0.35, "speed": 3.5, "spread": 0.7, "gravity": 6,
         "startSize": 0.26, "endSize": 0.02, "startColor": "#FFE9A8", "shape": "Sphere", "radius": 0.1})"},
    {{"heal", "aura", "buff", "spore", "bless", "levelup", "reward"},
     R"({"rate": 22, "lifetime": 1.4, "speed": 0.7, "startSize": 0.2, "endSize": 0.04, "shape": "Cone", "radius": 0.5})"},
    {{"rain", "snow", "water", "splash"},
     R"({"rate": 60, "lifetime": 1.2, "speed": 0.3, "gravity": 3, "startSize": 0.1, "endSize": 0.08, "startColor": "#BFE3FF",
         "shape": "Disc", "radius": 1.2})"},
    {{""}, R"({"rate": 20, "lifetime": 1, "speed": 0.9, "startSize": 0.25, "endSize": 0.03, "radius": 0.3})"},
};

}  // namespace

bool Effects::IsEffect(std::string_view name) {
    return HasWord(ToLower(name), {"effect", "fx/", "vfx", "particle", "_fx", "fx_"});
}

Ptr<Template> Effects::MakeEffect(std::string_view name) {
    const std::string lower = ToLower(name.substr(name.rfind('/') + 1));
    const auto row = std::ranges::find_if(Rows, [&](const EffectRow& one) { return HasWord(lower, one.words); });
    Builder builder(nullptr);
    SceneObject& root = builder.Add(std::string(name.substr(name.rfind('/') + 1)));
    const Class& which = Class::Of<ParticleSystem>();
    auto& system = static_cast<ParticleSystem&>(builder.Add(root, which));
    builder.Add(root, Class::Of<ParticleRenderer>());
    system.SetStartColor(Pictures::ColorOf(lower));
    const JsonDocument fields(row->fields, "a made-up effect");
    ContentReader().ReadFields(fields.Root(), which, &system, {});
    builder.Finish();
    return Make<Template>(root);
}

}  // namespace engine
