/*
 * Makes an effect as a tree of scene objects and turns it into a Template. If the table of looks
 * has a row for the name, CopyEffect copies the template named there, scales its children and has
 * Dress tint its particle systems. Otherwise GuessEffect sets up a single particle system with
 * fields chosen by the words of the name. Both build into the Builder of MakeEffect, which
 * finishes it before the Template is made from the root.
 */
#include "engine/drawing/madeup/effects.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentReader.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/Words.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/scene/Builder.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"

namespace engine {
namespace {

// The fields stay text until an effect of the row is made, so a mistake in them shows only then.
struct EffectRow {
    std::initializer_list<std::string_view> words;
    const char* fields;  // of the particle system, as JSON
};

/// The first row with a word of the name counts; the last row fits all names. Without "startColor" the particles get
/// the colour that the name stands for.
constexpr EffectRow Rows[] = {
    {{"explosion", "explode", "boom", "blast", "burst", "death"},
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
    {{"heal", "aura", "buff", "spore", "bless", "level_up", "reward"},
     R"({"rate": 22, "lifetime": 1.4, "speed": 0.7, "startSize": 0.2, "endSize": 0.04, "shape": "Cone", "radius": 0.5})"},
    {{"rain", "snow", "water", "splash"},
     R"({"rate": 60, "lifetime": 1.2, "speed": 0.3, "gravity": 3, "startSize": 0.1, "endSize": 0.08, "startColor": "#BFE3FF",
         "shape": "Disc", "radius": 1.2})"},
    {{}, R"({"rate": 20, "lifetime": 1, "speed": 0.9, "startSize": 0.25, "endSize": 0.03, "radius": 0.3})"},
};

SceneObject& GuessEffect(Builder& builder, std::string_view name) {
    const Words words(name);
    // The search stops before the last row and returns that row if no other fits, because its
    // empty list of words would never match. The order of the rows matters: "FireHit" has words of
    // two rows and gets the fire, which comes before the hit.
    const EffectRow& row =
        *std::find_if(Rows, std::end(Rows) - 1, [&](const EffectRow& one) { return words.Has(one.words); });
    SceneObject& root = builder.Add(std::string(name));
    const Class& which = Class::Of<ParticleSystem>();
    auto& system = static_cast<ParticleSystem&>(builder.Add(root, which));
    builder.Add(root, Class::Of<ParticleRenderer>());
    // Has to come before the fields are read, so that a "startColor" in the row replaces this
    // colour.
    system.SetStartColor(Pictures::ColorOf(name));
    const JsonDocument fields(row.fields, "a made-up effect");
    ContentReader().ReadFields(fields.Root(), which, &system, {});
    return root;
}

/// Gives white particles the colour of the look. Particle systems named "Symbol" show its symbol, and are switched off
/// if it has none.
void Dress(Builder& builder, ParticleSystem& system, const Look& look) {
    const Color color = look.Color("color", Color::White);
    if (system.Name() != "Symbol") {
        // Compares with the alpha set to 1, so that half-transparent white is tinted too. Systems
        // with a colour of their own keep it.
        if (system.StartColor().WithAlpha(1) == Color::White) system.SetStartColor(color * system.StartColor());
    } else if (look.Has("symbol")) {
        // Each symbol gets a new material, since its texture depends on the look and mustn't
        // appear on other effects.
        const auto material = Make<Material>(Shader::UI, "Symbol");
        material->SetTexture("_MainTex", Pictures::OfSymbol(look.Text("symbol"), color));
        static_cast<Renderer&>(builder.Add(system.Object(), Class::Of<ParticleRenderer>())).SetMaterial(material);
    } else {
        system.Object().SetActive(false);
    }
}

SceneObject& CopyEffect(Builder& builder, std::string_view name, const Look& look) {
    const Ref<SceneObject> source = Assets::Load<SceneObject>(look.Text("template"));
    // Unlike a name without a row, which is guessed, a row without a usable template is an error
    // in the table.
    if (!source) throw GameError("the effect " + std::string(name) + " names no template that exists");
    SceneObject& root = builder.AddCopy(*source);
    root.SetName(std::string(name));
    for (SceneObject* part : root.Children()) {  // scales the children, because callers may reset the scale of the root
        Transform& place = part->Transform();
        const float size = look.Number("size", 1);
        // Scales the distance from the root along with the part: at size 2, a child at height 1
        // with scale 1 moves to height 2 and gets scale 2. Otherwise the parts would grow into
        // each other.
        place.SetLocal(place.LocalPosition() * size, place.LocalRotation(), place.LocalScale() * size);
    }
    for (ParticleSystem* system : root.GetAllInChildren<ParticleSystem>(Search::All)) Dress(builder, *system, look);
    const Color color = look.Color("color", Color::White);
    // Trails take the look's colour whatever they had before, and fade from 0.8 to fully
    // transparent.
    for (TrailRenderer* trail : root.GetAllInChildren<TrailRenderer>(Search::All))
        trail->SetColors(color.WithAlpha(0.8f), color.WithAlpha(0));
    if (look.Has("sound"))
        static_cast<AudioSource&>(builder.Add(root, Class::Of<AudioSource>()))
            .SetClip(Assets::Load<AudioClip>(look.Text("sound")));
    return root;
}

}  // namespace

// Looks at the whole path, so the folder counts as well: "fx/Glow" is an effect because of "fx".
bool Effects::IsEffect(std::string_view name) { return Words(name).Has({"effect", "fx", "vfx", "particle"}); }

Ptr<Template> Effects::MakeEffect(std::string_view name) {
    const std::optional<Look> look = Looks::Current().Find(LookKind::Effect, name);
    Builder builder(nullptr);
    // Both ways get only the last part of the path. The folder "fx" therefore neither affects the
    // guess nor ends up in the name of the root.
    SceneObject& root = look ? CopyEffect(builder, LastPart(name), *look) : GuessEffect(builder, LastPart(name));
    builder.Finish();
    return Make<Template>(root);
}

}  // namespace engine
