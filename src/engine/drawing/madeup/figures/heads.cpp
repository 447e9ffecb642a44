/*
 * Draws the head of a figure as a face with an optional piece of headwear, both chosen by name
 * from tables. The two are independent: the headwear is added over a complete face and removes
 * nothing from it, so its sizes have to clear the skull and the hair, while long ears or noses may
 * stick out. Many pieces are built from shared helpers such as Cap, Eyes and PlainFace, so a
 * change to one of these shows in several heads.
 */
#include "engine/drawing/madeup/figures/Outfit.h"

namespace engine {
namespace {

// The origin is the centre of the head, whose radius is 0.15.

void Cranium(Shape& s, const Color& skin) { s.Blob({}, {0.15f, 0.15f, 0.145f}, skin); }

// `frown` lowers the inner end of each brow and raises the outer end by the same amount. With
// 0.008 the ends are at 0.028 and 0.044, with 0.018 at 0.018 and 0.054, which looks angrier. The
// outer ends also lie further back, to follow the round of the head.
void Eyes(Shape& s, const Color& color, const Color& brow, float frown = 0.008f) {
    for (const float x : BothSides) {
        s.Box({x * 0.056f, -0.005f, 0.13f}, {0.03f, 0.044f, 0.024f}, color);
        s.Limb({x * 0.028f, 0.036f - frown, 0.142f}, {x * 0.09f, 0.036f + frown, 0.118f}, 0.011f, 0.009f, brow, 4);
    }
}

void PlainFace(Shape& s, const Outfit& o) {
    Cranium(s, o.skin);
    Eyes(s, Palette::Ink, o.hair);
    s.Limb({0, -0.03f, 0.125f}, {0, -0.045f, 0.175f}, 0.026f, 0.012f, Shaded(o.skin, 0.93f), 4);
    s.Box({0, -0.085f, 0.112f}, {0.05f, 0.011f, 0.02f}, Shaded(o.skin, 0.55f));
    // The hair is a second ball, slightly larger than the skull but shifted up and back. At the
    // top it reaches 0.17 against the skull's 0.15, while its front ends at z = 0.115, behind the
    // skull's 0.145, so the face stays free.
    s.Blob({0, 0.035f, -0.03f}, {0.158f, 0.135f, 0.145f}, o.hair);
}

void BeardedFace(Shape& s, const Outfit& o) {
    PlainFace(s, o);
    s.Blob({0, -0.105f, 0.055f}, {0.125f, 0.075f, 0.1f}, o.hair);
    s.Limb({0, -0.1f, 0.1f}, {0, -0.29f, 0.17f}, 0.08f, 0.01f, o.hair);
}

void LongHairedFace(Shape& s, const Outfit& o) {
    PlainFace(s, o);
    s.Blob({0, -0.07f, -0.07f}, {0.16f, 0.19f, 0.11f}, o.hair);
    for (const float x : BothSides) s.Limb({x * 0.135f, 0.02f, 0.04f}, {x * 0.13f, -0.24f, 0.1f}, 0.04f, 0.02f, o.hair);
}

void MaskedFace(Shape& s, const Outfit& o) {
    PlainFace(s, o);
    // The ring ends at -0.035, just under the eyes. It hides the mouth that PlainFace has already
    // drawn at -0.085.
    s.Turn({{0.1f, -0.15f}, {0.16f, -0.09f}, {0.172f, -0.035f}, {0, -0.035f}}, 8, Palette::Iron, false);
    s.Limb({0, -0.08f, 0.12f}, {0, -0.22f, 0.16f}, 0.07f, 0, Palette::Iron, 4);
}

// `length` counts from x = 0.13, inside the skull: 0.11 puts the tip at 0.24, and the goblin's
// 0.23 puts it at 0.36, well beyond the brims of the hats.
void PointedEars(Shape& s, const Color& skin, float length) {
    for (const float x : BothSides)
        s.Limb({x * 0.13f, -0.01f, 0}, {x * (0.13f + length), 0.06f, -0.04f}, 0.045f, 0, skin, 4);
}

void OrcFace(Shape& s, const Outfit& o) {
    Cranium(s, o.skin);
    // This face has no hair, so the brows take a darker shade of the skin instead of the hair
    // colour.
    Eyes(s, Rgb(0xFFE36B), Shaded(o.skin, 0.45f), 0.018f);
    PointedEars(s, o.skin, 0.11f);
    s.Blob({0, -0.095f, 0.055f}, {0.135f, 0.07f, 0.125f}, Shaded(o.skin, 0.88f));
    s.Box({0, -0.035f, 0.145f}, {0.055f, 0.03f, 0.03f}, Shaded(o.skin, 0.7f));
    for (const float x : BothSides)
        s.Limb({x * 0.07f, -0.095f, 0.15f}, {x * 0.095f, -0.01f, 0.175f}, 0.021f, 0, Palette::Bone, 5);
}

void GoblinFace(Shape& s, const Outfit& o) {
    Cranium(s, o.skin);
    Eyes(s, Rgb(0xFFE36B), Shaded(o.skin, 0.45f), 0.018f);
    PointedEars(s, o.skin, 0.23f);
    s.Limb({0, -0.02f, 0.12f}, {0, -0.07f, 0.28f}, 0.04f, 0, Shaded(o.skin, 0.9f), 5);
    s.Box({0, -0.095f, 0.105f}, {0.1f, 0.02f, 0.03f}, Palette::Bone);
}

void TrollFace(Shape& s, const Outfit& o) {
    OrcFace(s, o);
    s.Blob({0, -0.04f, 0.17f}, {0.045f, 0.055f, 0.06f}, Shaded(o.skin, 0.85f));
}

// Ignores the skin colour. TwinSkulls draws it again at a smaller scale, so everything here must
// stay relative to the origin.
void SkullFace(Shape& s, const Outfit& o) {
    Cranium(s, Palette::Bone);
    s.Box({0, -0.125f, 0.06f}, {0.14f, 0.08f, 0.13f}, Palette::Bone);
    for (const float x : BothSides) {
        s.Blob({x * 0.058f, -0.005f, 0.118f}, {0.042f, 0.042f, 0.03f}, Palette::Ink);
        // The glowing pupil has to reach further forward than the dark socket, whose front is at
        // 0.148, or it would be hidden inside.
        s.Box({x * 0.058f, -0.005f, 0.145f}, {0.02f, 0.02f, 0.012f}, o.glow);
    }
    for (const float x : {-0.04f, 0.0f, 0.04f}) s.Box({x, -0.125f, 0.125f}, {0.009f, 0.05f, 0.01f}, Palette::Ink);
}

void JackalFace(Shape& s, const Outfit& o) {
    const Color fur = Rgb(0x33364A);
    Cranium(s, fur);
    Eyes(s, o.glow, o.trim, 0.015f);
    s.Limb({0, -0.06f, 0.08f}, {0, -0.08f, 0.3f}, 0.075f, 0.032f, fur);
    for (const float x : BothSides) {
        s.Limb({x * 0.085f, 0.09f, 0}, {x * 0.12f, 0.37f, 0}, 0.058f, 0, fur, 4);
        // The inner ear is thinner than the ear but lies 0.028 further forward, so its front just
        // breaks through the fur: 0.028 + 0.033 is 0.061 against 0.058.
        s.Limb({x * 0.085f, 0.11f, 0.028f}, {x * 0.114f, 0.31f, 0.014f}, 0.033f, 0, o.trim, 4);
    }
}

void LizardFace(Shape& s, const Outfit& o) {
    Cranium(s, o.skin);
    Eyes(s, Rgb(0xFFD23B), Shaded(o.skin, 0.5f), 0.018f);
    s.Blob({0, -0.065f, 0.14f}, {0.09f, 0.055f, 0.16f}, o.skin);
    s.Blob({0, -0.11f, 0.12f}, {0.075f, 0.035f, 0.14f}, Palette::Plaster);
    // The spines get shorter and lean back more towards the nape. The one at z = 0.06 ends at
    // height 0.294, the one at -0.11 at 0.226 and z = -0.237.
    for (const float z : {0.06f, -0.03f, -0.11f})
        s.Limb({0, 0.08f, z}, {0, 0.27f + z * 0.4f, z * 1.7f - 0.05f}, 0.05f, 0, o.livery, 4);
}

constexpr FigurePiece Faces[] = {
    {"plain", PlainFace},   {"beard", BeardedFace}, {"longhair", LongHairedFace}, {"mask", MaskedFace},
    {"orc", OrcFace},       {"goblin", GoblinFace}, {"troll", TrollFace},         {"skull", SkullFace},
    {"jackal", JackalFace}, {"lizard", LizardFace},
};

void Cap(Shape& s, const Color& color, const Color& band) {
    s.Turn({{0.172f, 0.075f}, {0.14f, 0.15f}, {0.07f, 0.2f}, {0, 0.215f}}, 8, color, false);
    s.Turn({{0, 0.045f}, {0.18f, 0.045f}, {0.18f, 0.085f}, {0, 0.085f}}, 8, band, false);
}

// `height` is the top of the helmet. The crest sits just above it and the tail falls behind the
// head, to 0.14 below that top.
void Plume(Shape& s, const Color& color, float height) {
    s.Blob({0, height + 0.04f, -0.03f}, {0.04f, 0.07f, 0.12f}, color);
    s.Limb({0, height + 0.05f, -0.09f}, {0, height - 0.14f, -0.26f}, 0.055f, 0.01f, color, 5);
}

void Helm(Shape& s, const Outfit& o) {
    Cap(s, o.metal, o.trim);
    s.Box({0, 0.015f, 0.165f}, {0.026f, 0.1f, 0.02f}, o.metal);
    for (const float x : BothSides) s.Box({x * 0.142f, -0.02f, -0.01f}, {0.04f, 0.15f, 0.15f}, Shaded(o.metal, 0.85f));
    Plume(s, o.livery, 0.2f);
}

void GreatHelm(Shape& s, const Outfit& o) {
    // Closed from -0.14 to 0.2, so an ordinary face disappears inside and the dark slits have to
    // stand in for the eyes.
    s.Turn({{0, -0.14f}, {0.185f, -0.14f}, {0.185f, 0.11f}, {0.12f, 0.185f}, {0, 0.2f}}, 8, o.metal, false);
    for (const float x : BothSides)
        s.Limb({0, 0.015f, 0.178f}, {x * 0.125f, 0.015f, 0.128f}, 0.019f, 0.019f, Palette::Ink, 4);
    s.Box({0, -0.005f, 0.185f}, {0.03f, 0.25f, 0.03f}, o.trim);
    Plume(s, o.livery, 0.2f);
}

void Kettle(Shape& s, const Outfit& o) {
    Cap(s, o.metal, o.livery);
    s.Turn({{0, 0.05f}, {0.25f, 0.04f}, {0.16f, 0.07f}}, 10, o.metal, false);
    s.Turn({{0.18f, 0.07f}, {0.165f, 0.115f}}, 8, o.livery, false);
}

void Hood(Shape& s, const Outfit& o) {
    // Like the hair in PlainFace, this ball is shifted back: its front ends at z = 0.115, which
    // leaves the face open although the ball is larger than the head.
    s.Blob({0, 0.025f, -0.065f}, {0.195f, 0.2f, 0.18f}, o.livery);
    s.Blob({0, 0.115f, 0.04f}, {0.15f, 0.075f, 0.15f}, Shaded(o.livery, 1.08f));
    s.Limb({0, 0.1f, -0.12f}, {0, 0.17f, -0.33f}, 0.11f, 0, o.livery);
    s.Turn({{0.25f, -0.24f}, {0.13f, -0.13f}}, 8, Shaded(o.livery, 0.85f), false);
}

void WizardHat(Shape& s, const Outfit& o) {
    s.Turn({{0, 0.07f}, {0.27f, 0.06f}, {0.155f, 0.105f}, {0.08f, 0.32f}}, 10, o.livery, false);
    s.Turn({{0.166f, 0.1f}, {0.148f, 0.15f}}, 10, o.trim, false);
    // The bent tip starts at 0.3, inside the cone, and is slightly wider than the cone's upper
    // end, so it covers the opening there.
    s.Limb({0, 0.3f, 0}, {0.04f, 0.47f, -0.12f}, 0.085f, 0, o.livery);
}

void Turban(Shape& s, const Outfit& o) {
    s.Blob({0, 0.115f, -0.01f}, {0.19f, 0.085f, 0.19f}, Palette::Plaster);
    s.Blob({0, 0.18f, -0.02f}, {0.135f, 0.08f, 0.135f}, o.livery);
    s.Blob({0, 0.125f, 0.175f}, {0.035f, 0.04f, 0.025f}, o.trim);
}

void Horns(Shape& s, const Outfit&) {
    for (const float x : BothSides) {
        s.Limb({x * 0.12f, 0.1f, 0}, {x * 0.25f, 0.17f, 0.02f}, 0.05f, 0.04f, Palette::Bone);
        // The upper half starts a little before the end of the lower one, so that the bend has no
        // gap.
        s.Limb({x * 0.24f, 0.15f, 0.02f}, {x * 0.26f, 0.36f, 0.06f}, 0.04f, 0, Palette::Bone);
    }
}

void HornedHelm(Shape& s, const Outfit& o) {
    Cap(s, o.metal, o.livery);
    Horns(s, o);
}

void SpikedCrown(Shape& s, const Outfit& o) {
    s.Turn({{0.16f, 0.07f}, {0.175f, 0.15f}, {0, 0.14f}}, 8, Palette::Gold, false);
    s.Blob({0, 0.15f, 0}, {0.12f, 0.07f, 0.12f}, o.livery);
    // Around repeats the drawing at equal turns about the y axis, so it is enough to describe the
    // one spike at the front.
    s.Around(8, [&] { s.Limb({0, 0.13f, 0.15f}, {0, 0.28f, 0.185f}, 0.042f, 0, Palette::Gold, 4); });
}

void Mohawk(Shape& s, const Outfit& o) {
    // The tips form an arc that spreads to the front and back: z = 0.02 ends at height 0.308, z =
    // -0.11 at 0.237 and twice as far back as its root.
    for (const float z : {0.09f, 0.02f, -0.05f, -0.11f})
        s.Limb({0, 0.09f, z}, {0, 0.31f - z * z * 6, z * 2}, 0.055f, 0, o.livery, 4);
}

void Bandana(Shape& s, const Outfit& o) {
    s.Turn({{0.168f, 0.055f}, {0.145f, 0.135f}, {0.07f, 0.18f}, {0, 0.185f}}, 8, o.livery, false);
    for (const float x : BothSides) s.Limb({0, 0.06f, -0.15f}, {x * 0.08f, -0.1f, -0.26f}, 0.04f, 0.01f, o.livery, 4);
}

void Tricorn(Shape& s, const Outfit& o) {
    Cap(s, Palette::Iron, Palette::Iron);
    // Turning the profile in 3 sides instead of 8 gives the triangular brim. The trim below needs
    // the same 3 sides, or its corners would not meet those of the brim.
    s.Turn({{0, 0.06f}, {0.27f, 0.07f}, {0.33f, 0.15f}, {0, 0.11f}}, 3, Shaded(Palette::Iron, 0.8f), false);
    s.Turn({{0.325f, 0.13f}, {0.34f, 0.155f}}, 3, o.trim, false);
    s.Limb({0.08f, 0.16f, 0}, {0.2f, 0.36f, -0.16f}, 0.02f, 0.05f, o.livery, 4);
}

/// A striped headcloth, as worn in the desert.
void Headcloth(Shape& s, const Outfit& o) {
    Cap(s, o.livery, o.trim);
    // Each stripe is 0.05 lower and 0.025 wider than the one above, so the cloth spreads towards
    // the shoulders: the last is at -0.14 and 0.46 wide. With five stripes, the first and the last
    // both have the livery colour.
    for (int stripe = 0; stripe < 5; ++stripe) {
        const float down = static_cast<float>(stripe);
        s.Box({0, 0.06f - 0.05f * down, -0.05f}, {0.36f + 0.025f * down, 0.05f, 0.17f}, stripe % 2 ? o.trim : o.livery);
    }
    s.Limb({0, 0.07f, 0.17f}, {0, 0.18f, 0.19f}, 0.018f, 0.028f, o.trim, 4);
}

void SunDisc(Shape& s, const Outfit& o) {
    Cap(s, Palette::Plaster, o.livery);
    // Turn and Around work about the y axis, so the disc is made lying flat and then stood upright
    // behind the head. The rays start at 0.2, inside the disc's radius of 0.22, to stay joined to
    // it.
    s.AddAt({0, 0.14f, -0.17f}, Quat::Euler(90, 0, 0), [&] {
        s.Turn({{0, -0.015f}, {0.22f, -0.015f}, {0.22f, 0.015f}, {0, 0.015f}}, 12, o.trim, false);
        s.Around(12, [&] { s.Limb({0, 0, 0.2f}, {0, 0, 0.33f}, 0.04f, 0, Shaded(o.trim, 1.15f), 4); });
    });
}

void Feathers(Shape& s, const Outfit& o) {
    s.Turn({{0.168f, 0.05f}, {0.155f, 0.105f}, {0, 0.105f}}, 8, o.trim, false);
    // The feathers turn about a point inside the head, by -54 to 54 degrees in steps of 27. For i
    // = -1 the remainder is -1, which also counts as true, so the colours are the same on both
    // sides.
    for (int i = -2; i <= 2; ++i)
        s.AddAt({0, 0.06f, -0.04f}, Quat::Euler(-12, 0, 27.0f * static_cast<float>(i)), [&] {
            s.Blob({0, 0.22f, 0}, {0.045f, 0.14f, 0.018f}, i % 2 ? Palette::Bone : o.livery);
        });
}

void TwinSkulls(Shape& s, const Outfit& o) {
    Feathers(s, o);
    // At a scale of 0.55 a skull has a radius of 0.0825, so with centres at 0.085 the two sit side
    // by side almost touching.
    for (const float x : BothSides)
        s.AddAt({x * 0.085f, 0.19f, 0.06f}, Quat::Euler(0, x * 15, 0), Vec3::One * 0.55f, [&] { SkullFace(s, o); });
}

void Wreath(Shape& s, const Outfit& o) {
    s.Around(8, [&] { s.Blob({0, 0.1f, 0.14f}, {0.055f, 0.03f, 0.035f}, Palette::Leaf); });
    for (const float x : BothSides) {
        s.Blob({x * 0.1f, 0.125f, 0.12f}, Vec3::One * 0.036f, o.trim);
        s.Limb({x * 0.08f, 0.12f, 0}, {x * 0.17f, 0.34f, -0.02f}, 0.02f, 0.008f, Palette::Wood, 4);
        // The side branch starts on the main one, which passes x = 0.12 at height 0.22. Moving one
        // means moving the other.
        s.Limb({x * 0.12f, 0.22f, 0}, {x * 0.24f, 0.26f, 0.02f}, 0.015f, 0.006f, Palette::Wood, 4);
    }
}

void Goggles(Shape& s, const Outfit& o) {
    Cap(s, o.livery, Palette::Leather);
    for (const float x : BothSides) {
        s.Limb({x * 0.065f, 0.1f, 0.11f}, {x * 0.07f, 0.115f, 0.19f}, 0.055f, 0.055f, o.trim, 8);
        // The lens is narrower than its rim but reaches 0.006 further forward, so the glow shows
        // in front.
        s.Limb({x * 0.065f, 0.1f, 0.11f}, {x * 0.07f, 0.116f, 0.196f}, 0.038f, 0.038f, o.glow, 8);
    }
}

constexpr FigurePiece Headwear[] = {
    {"helm", Helm},           {"greathelm", GreatHelm}, {"kettle", Kettle},     {"hood", Hood},
    {"wizard", WizardHat},    {"turban", Turban},       {"horned", HornedHelm}, {"horns", Horns},
    {"crown", SpikedCrown},   {"mohawk", Mohawk},       {"bandana", Bandana},   {"tricorn", Tricorn},
    {"headcloth", Headcloth}, {"sun", SunDisc},         {"feathers", Feathers}, {"skulls", TwinSkulls},
    {"wreath", Wreath},       {"goggles", Goggles},
};

}  // namespace

void DrawHead(Shape& shape, const Outfit& outfit) {
    // A missing face gets a default, but missing headwear does not: such a figure is bareheaded.
    if (!outfit.look.Has("face")) PlainFace(shape, outfit);
    DrawPiece(Faces, "face", shape, outfit);
    DrawPiece(Headwear, "head", shape, outfit);
}

}  // namespace engine
