/*
 * Draws the animals that riders sit on and, as a separate part, a pair of their legs. DrawMount
 * picks the animal by the "mount" trait and draws nothing without one. Most animals start from
 * SaddledBody and add neck, head and tail to it, so its size and height fix where those have to
 * join. DrawMountLegs reads the same trait to choose between upright and sprawling legs.
 */
#include "engine/drawing/madeup/figures/Outfit.h"

namespace engine {
namespace {

/// The mount's body, with a cloth in the colour of its side and the rider's legs.
void SaddledBody(Shape& s, const Outfit& o) {
    s.Limb({0, 0.45f, -0.24f}, {0, 0.46f, 0.22f}, 0.15f, 0.16f, o.coat, 8);
    for (const float z : {-0.24f, 0.22f}) s.Blob({0, 0.455f, z}, {0.155f, 0.16f, 0.15f}, o.coat);
    // The saddle cloth is a shorter and thicker tube around the body: 0.175 against 0.15 at the
    // rear end. The coat shows before and behind it.
    s.Limb({0, 0.455f, -0.19f}, {0, 0.46f, 0.13f}, 0.175f, 0.18f, o.livery, 8);
    for (const float x : BothSides) {
        s.Box({x * 0.165f, 0.37f, -0.03f}, {0.03f, 0.16f, 0.32f}, o.livery);
        s.Box({x * 0.167f, 0.285f, -0.03f}, {0.034f, 0.03f, 0.33f}, o.trim);
        // The rider's thigh and boot belong to the mount's shape, so they stay astride and move
        // with the mount.
        s.Limb({x * 0.1f, 0.62f, -0.03f}, {x * 0.2f, 0.5f, 0.08f}, 0.065f, 0.055f, o.cloth);
        s.Limb({x * 0.2f, 0.53f, 0.08f}, {x * 0.21f, 0.35f, 0.05f}, 0.052f, 0.05f, Palette::Leather);
    }
}

// `right` is the eye at positive x; the other is its mirror image. The point has to lie near the
// surface of the head, since the eyes are small balls with a radius of 0.02.
void MountEyes(Shape& s, const Vec3& right, const Color& color) {
    for (const float x : BothSides) s.Blob(Scale(right, {x, 1, 1}), Vec3::One * 0.02f, color);
}

void Horse(Shape& s, const Outfit& o) {
    const Color mane = Shaded(o.coat, 0.45f);
    SaddledBody(s, o);
    s.Limb({0, 0.48f, 0.23f}, {0, 0.8f, 0.39f}, 0.125f, 0.075f, o.coat);
    s.Blob({0, 0.8f, 0.41f}, {0.075f, 0.085f, 0.095f}, o.coat);
    s.Limb({0, 0.8f, 0.42f}, {0, 0.68f, 0.6f}, 0.075f, 0.052f, o.coat);
    // The noseband follows the line of the muzzle. At its start the muzzle has a radius of about
    // 0.061, so 0.066 keeps the band just outside.
    s.Limb({0, 0.725f, 0.53f}, {0, 0.71f, 0.555f}, 0.066f, 0.063f, o.livery);
    s.Limb({0, 0.88f, 0.35f}, {0, 0.6f, 0.17f}, 0.045f, 0.05f, mane, 4);
    s.Limb({0, 0.54f, -0.35f}, {0, 0.2f, -0.5f}, 0.035f, 0.065f, mane, 5);
    for (const float x : BothSides) s.Limb({x * 0.045f, 0.85f, 0.38f}, {x * 0.06f, 0.97f, 0.38f}, 0.028f, 0, o.coat, 4);
    MountEyes(s, {0.062f, 0.81f, 0.46f}, Palette::Ink);
}

void WarHorse(Shape& s, const Outfit& o) {
    Horse(s, o);
    // Turn makes round shapes, so the scale stretches the cloth into an oval along the horse: a
    // radius of 0.42 becomes 0.235 sideways and 0.47 lengthways.
    s.AddAt({0, 0, -0.01f}, {}, {0.56f, 1, 1.12f}, [&] {
        s.Turn({{0.42f, 0.24f}, {0.38f, 0.52f}, {0.2f, 0.63f}}, 10, o.livery, false);
        s.Turn({{0.43f, 0.2f}, {0.42f, 0.245f}}, 10, o.trim, false);
    });
    s.Limb({0, 0.84f, 0.42f}, {0, 0.72f, 0.59f}, 0.062f, 0.04f, o.metal, 4);
}

void Wolf(Shape& s, const Outfit& o) {
    SaddledBody(s, o);
    s.Blob({0, 0.52f, 0.3f}, {0.18f, 0.19f, 0.16f}, Shaded(o.coat, 1.2f));
    s.Blob({0, 0.6f, 0.44f}, {0.115f, 0.11f, 0.12f}, o.coat);
    s.Limb({0, 0.58f, 0.5f}, {0, 0.55f, 0.69f}, 0.07f, 0.04f, Shaded(o.coat, 1.25f));
    s.Blob({0, 0.565f, 0.695f}, Vec3::One * 0.028f, Palette::Ink);
    s.Limb({0, 0.5f, -0.34f}, {0, 0.56f, -0.5f}, 0.04f, 0.08f, o.coat);
    // The second half of the tail starts at the point and thickness where the first ends, so it is
    // thickest in the middle.
    s.Limb({0, 0.56f, -0.5f}, {0, 0.62f, -0.68f}, 0.08f, 0, Shaded(o.coat, 1.3f));
    for (const float x : BothSides) {
        s.Limb({x * 0.07f, 0.67f, 0.41f}, {x * 0.1f, 0.83f, 0.39f}, 0.048f, 0, o.coat, 4);
        s.Limb({x * 0.035f, 0.54f, 0.64f}, {x * 0.035f, 0.46f, 0.65f}, 0.014f, 0, Palette::Bone, 3);
    }
    MountEyes(s, {0.065f, 0.635f, 0.53f}, Rgb(0xFFD23B));
}

void Boar(Shape& s, const Outfit& o) {
    SaddledBody(s, o);
    s.Blob({0, 0.48f, 0.36f}, {0.17f, 0.18f, 0.18f}, o.coat);
    s.Limb({0, 0.45f, 0.45f}, {0, 0.41f, 0.62f}, 0.1f, 0.07f, Rgb(0xC98F80));
    for (const float x : BothSides) {
        s.Limb({x * 0.08f, 0.4f, 0.54f}, {x * 0.16f, 0.58f, 0.64f}, 0.03f, 0, Palette::Bone, 5);
        s.Limb({x * 0.1f, 0.6f, 0.34f}, {x * 0.18f, 0.72f, 0.32f}, 0.05f, 0, o.coat, 4);
    }
    MountEyes(s, {0.1f, 0.54f, 0.48f}, Palette::Ink);
}

void Lizard(Shape& s, const Outfit& o) {
    SaddledBody(s, o);
    s.Limb({0, 0.48f, 0.25f}, {0, 0.66f, 0.44f}, 0.12f, 0.08f, o.coat);
    s.Blob({0, 0.69f, 0.53f}, {0.095f, 0.075f, 0.18f}, o.coat);
    s.Blob({0, 0.625f, 0.53f}, {0.07f, 0.04f, 0.15f}, Palette::Plaster);
    s.Limb({0, 0.45f, -0.3f}, {0.08f, 0.28f, -0.78f}, 0.12f, 0, o.coat);
    // The neck rises about as fast as it goes forward, so the root of a spine can be derived from
    // z: 0.46 gives height 0.7, and 0.37 gives 0.61. The tips lie 0.1 further back.
    for (const float z : {0.46f, 0.37f}) s.Limb({0, z + 0.24f, z}, {0, z + 0.42f, z - 0.1f}, 0.04f, 0, o.trim, 4);
    MountEyes(s, {0.075f, 0.725f, 0.57f}, Rgb(0xFFD23B));
}

void GreatBird(Shape& s, const Outfit& o) {
    SaddledBody(s, o);
    s.Limb({0, 0.48f, 0.23f}, {0, 0.74f, 0.4f}, 0.14f, 0.085f, Palette::Bone);
    s.Blob({0, 0.77f, 0.43f}, {0.095f, 0.095f, 0.11f}, Palette::Bone);
    s.Limb({0, 0.77f, 0.5f}, {0, 0.69f, 0.67f}, 0.058f, 0, Palette::Gold, 4);
    MountEyes(s, {0.072f, 0.8f, 0.49f}, Palette::Ink);
    for (const float yaw : {0.0f, 180.0f})
        s.AddAt({0, 0.52f, 0.1f}, Quat::Euler(0, yaw, 28) * Quat::Euler(yaw == 0 ? 90 : -90, 0, 0), [&] {
            s.Slab({{0.1f, 0},
                    {0.1f, 0.12f},
                    {0.4f, 0.16f},
                    {0.68f, -0.12f},
                    {0.5f, -0.14f},
                    {0.52f, -0.3f},
                    {0.34f, -0.22f},
                    {0.28f, -0.36f},
                    {0.1f, -0.24f}},
                   0.03f, Shaded(o.coat, 1.15f));
        });
    // The outline points up, so -75 degrees tips it over backwards and leaves the tail slightly
    // raised.
    s.AddAt({0, 0.5f, -0.3f}, Quat::Euler(-75, 0, 0), [&] {
        s.Slab({{0, -0.05f}, {-0.18f, 0.3f}, {0, 0.36f}, {0.18f, 0.3f}}, 0.03f, Palette::Bone);
    });
}

void Beetle(Shape& s, const Outfit& o) {
    // The beetle has a body of its own instead of SaddledBody. The two wing cases are wider than
    // their distance from the middle, so they overlap there and leave no gap.
    for (const float x : BothSides) {
        s.Blob({x * 0.1f, 0.42f, -0.1f}, {0.19f, 0.2f, 0.36f}, o.coat);
        s.Blob({x * 0.13f, 0.56f, -0.1f}, {0.08f, 0.06f, 0.18f}, o.livery);
        s.Limb({x * 0.08f, 0.36f, 0.42f}, {x * 0.17f, 0.38f, 0.56f}, 0.04f, 0.035f, o.trim, 4);
        // The second half of the jaw turns back inwards, from x = 0.17 to 0.03, so the pair closes
        // like pincers.
        s.Limb({x * 0.17f, 0.38f, 0.55f}, {x * 0.03f, 0.4f, 0.72f}, 0.035f, 0, o.trim, 4);
    }
    s.Blob({0, 0.42f, 0.22f}, {0.22f, 0.15f, 0.13f}, o.trim);
    s.Blob({0, 0.38f, 0.37f}, {0.13f, 0.1f, 0.11f}, Palette::Iron);
    MountEyes(s, {0.08f, 0.44f, 0.44f}, o.glow);
}

constexpr FigurePiece Mounts[] = {{"horse", Horse},   {"warhorse", WarHorse}, {"wolf", Wolf},    {"boar", Boar},
                                  {"lizard", Lizard}, {"bird", GreatBird},    {"beetle", Beetle}};

}  // namespace

void DrawMount(Shape& shape, const Outfit& outfit) { DrawPiece(Mounts, "mount", shape, outfit); }

void DrawMountLegs(Shape& shape, const Outfit& outfit) {
    // These names must match the table of mounts. An animal not named here stands on upright legs.
    const bool crawls = outfit.look.Text("mount") == "beetle" || outfit.look.Text("mount") == "lizard";
    for (const float x : BothSides) {
        const Vec3 knee = crawls ? Vec3(x * 0.29f, -0.06f, 0) : Vec3(x * 0.1f, -0.17f, 0.01f);
        // Both kinds of leg end at -0.36, so they reach equally far down from the joint. A
        // crawling leg gets there by way of a knee far out at 0.29 and only 0.06 down, an upright
        // one almost straight.
        const Vec3 foot(x * (crawls ? 0.33f : 0.1f), -0.36f, 0);
        shape.Limb({x * 0.09f, 0.05f, 0}, knee, 0.075f, 0.045f, Shaded(outfit.coat, 0.88f));
        // The lower leg starts 0.02 above the knee, so that the two pieces overlap at the bend.
        shape.Limb(knee + Vec3(0, 0.02f, 0), foot, 0.042f, 0.036f, Shaded(outfit.coat, 0.8f));
        shape.Limb(foot + Vec3(0, 0.06f, 0), foot, 0.042f, 0.054f, Palette::Iron);
    }
}

}  // namespace engine
