/*
 * Builds a rider's torso, arms and legs from simple solids, in the colours of an outfit. DrawTorso
 * picks a dress and something for the back from two tables by name, then adds the head to the same
 * shape, so head and torso move as one. DrawArm and DrawLeg read the "dress" trait again to choose
 * matching sleeves, pads and boots. A dress that is added or renamed in the table therefore also
 * concerns the name checks in IsArmored, IsBare, DrawArm and DrawLeg.
 */
#include "engine/drawing/madeup/figures/Outfit.h"

namespace engine {
namespace {

// The heights count from the hips (0) to the shoulders (0.36).

void Flattened(Shape& s, std::initializer_list<Vec2> profile, const Color& color) {
    // The points of a profile are (radius, height), turned around the y axis in 8 sides. Scaling z
    // by 0.8 makes the body wider than deep: a radius of 0.2 reaches 0.2 sideways but 0.16
    // forwards. Whatever is laid on the front or back has to allow for this.
    s.AddAt({}, {}, {1, 1, 0.8f}, [&] { s.Turn(profile, 8, color, false); });
}

void Chest(Shape& s, const Color& color) {
    Flattened(s, {{0.15f, 0.06f}, {0.195f, 0.26f}, {0.13f, 0.36f}, {0, 0.37f}}, color);
}

void Skirt(Shape& s, const Color& color, const Color& hem, float length) {
    // Longer skirts flare more: a length of 0.09 gives a width of 0.197, the robe's 0.26 gives
    // 0.248.
    const float width = 0.17f + length * 0.3f;
    Flattened(s, {{width - 0.012f, 0.04f - length}, {0.15f, 0.08f}}, color);
    // Where the two meet, the hem is 0.004 wider than the skirt, so their surfaces don't coincide.
    // Its profile starts at radius 0, which closes the skirt from below.
    Flattened(s, {{0, -length}, {width + 0.004f, -length}, {width - 0.008f, 0.04f - length}}, hem);
}

void Belt(Shape& s, const Outfit& o) {
    Flattened(s, {{0.172f, 0.04f}, {0.172f, 0.095f}, {0, 0.095f}}, Palette::Leather);
    s.Box({0, 0.068f, 0.15f}, {0.065f, 0.06f, 0.04f}, o.trim);
}

void Tabard(Shape& s, const Outfit& o) {
    // The sign of z moves a panel to the front or the back and also flips its tilt, so the two
    // sides mirror each other. The lower panels tilt the other way from the upper ones, to follow
    // the flare of the skirt.
    for (const float z : BothSides) {
        s.AddAt({0, 0.2f, z * 0.13f}, Quat::Euler(z * 6, 0, 0), [&] { s.Box({}, {0.19f, 0.27f, 0.055f}, o.livery); });
        s.AddAt({0, -0.04f, z * 0.15f}, Quat::Euler(z * -12, 0, 0), [&] { s.Box({}, {0.16f, 0.2f, 0.03f}, o.livery); });
    }
    s.AddAt({0, 0.22f, 0.162f}, Quat::Euler(0, 0, 45), [&] { s.Box({}, {0.06f, 0.06f, 0.015f}, o.trim); });
}

void Tunic(Shape& s, const Outfit& o) {
    Chest(s, o.livery);
    Skirt(s, o.cloth, o.livery, 0.09f);
    s.Limb({-0.13f, 0.32f, 0.11f}, {0.11f, 0.09f, 0.125f}, 0.026f, 0.026f, o.cloth, 4);
    Belt(s, o);
}

void Mail(Shape& s, const Outfit& o) {
    Chest(s, Shaded(o.metal, 0.75f));
    Skirt(s, o.livery, o.trim, 0.1f);
    Tabard(s, o);
    Belt(s, o);
}

void PlateArmor(Shape& s, const Outfit& o) {
    Chest(s, o.metal);
    Skirt(s, Shaded(o.metal, 0.8f), o.livery, 0.1f);
    Tabard(s, o);
    Belt(s, o);
}

void Robe(Shape& s, const Outfit& o) {
    Chest(s, o.livery);
    Skirt(s, o.livery, o.trim, 0.26f);
    Flattened(s, {{0.245f, 0.25f}, {0.15f, 0.37f}, {0, 0.38f}}, o.cloth);
    // The tilt matches the slope of this skirt. Its radius grows from 0.15 to 0.236 over a height
    // of 0.3, which is 0.069 in depth after flattening, or about 13 degrees. Another skirt length
    // needs another angle.
    s.AddAt({0, -0.08f, 0.16f}, Quat::Euler(-13, 0, 0), [&] { s.Box({}, {0.09f, 0.32f, 0.03f}, o.cloth); });
    Belt(s, o);
}

void Hide(Shape& s, const Outfit& o) {
    Chest(s, o.skin);
    Skirt(s, o.livery, o.cloth, 0.13f);
    s.Blob({0, 0.33f, -0.04f}, {0.23f, 0.075f, 0.16f}, o.cloth);
    // Both straps run from the same shoulder to the same hip, one over the chest and one over the
    // back, so they look like a single loop.
    for (const float z : BothSides)
        s.Limb({-0.13f, 0.32f, z * 0.1f}, {0.1f, 0.1f, z * 0.11f}, 0.05f, 0.05f, o.livery, 4);
    Belt(s, o);
}

void Kilt(Shape& s, const Outfit& o) {
    Chest(s, o.skin);
    Skirt(s, Palette::Plaster, o.livery, 0.15f);
    Flattened(s, {{0.225f, 0.22f}, {0.205f, 0.3f}}, o.livery);
    Flattened(s, {{0.208f, 0.295f}, {0.135f, 0.37f}, {0, 0.38f}}, o.trim);
    s.AddAt({0, -0.05f, 0.155f}, Quat::Euler(-14, 0, 0), [&] { s.Box({}, {0.11f, 0.22f, 0.03f}, o.livery); });
    Belt(s, o);
}

constexpr FigurePiece Dresses[] = {{"tunic", Tunic}, {"mail", Mail}, {"plate", PlateArmor},
                                   {"robe", Robe},   {"hide", Hide}, {"kilt", Kilt}};

void Cape(Shape& s, const Outfit& o) {
    // The origin is at the shoulders and the outline hangs down from it, so the tilt swings the
    // lower edge backwards, away from the legs.
    s.AddAt({0, 0.36f, -0.125f}, Quat::Euler(16, 0, 0), [&] {
        s.Slab({{-0.16f, 0}, {0.16f, 0}, {0.27f, -0.54f}, {0, -0.58f}, {-0.27f, -0.54f}}, 0.03f,
               Shaded(o.livery, 0.85f));
    });
    for (const float x : BothSides) s.Blob({x * 0.1f, 0.33f, 0.1f}, Vec3::One * 0.03f, o.trim);
}

void Quiver(Shape& s, const Outfit& o) {
    s.Limb({-0.08f, 0, -0.18f}, {0.13f, 0.4f, -0.2f}, 0.05f, 0.06f, Palette::Leather);
    // The arrows start just below the rim at 0.4 and fan out: the outer two end at x 0.14 and
    // 0.26, the first one higher. The middle one has the colour of the trim.
    for (const float x : {-0.035f, 0.0f, 0.035f})
        s.Limb({0.13f + x, 0.38f, -0.2f}, {0.2f + x * 1.7f, 0.55f - x, -0.21f}, 0.008f, 0.024f,
               x == 0 ? o.trim : Palette::Bone, 4);
}

void BackBanner(Shape& s, const Outfit& o) {
    Cape(s, o);
    s.Limb({-0.1f, 0, -0.2f}, {-0.1f, 1.08f, -0.24f}, 0.016f, 0.014f, Palette::DarkWood, 4);
    s.Blob({-0.1f, 1.1f, -0.24f}, Vec3::One * 0.035f, o.trim);
    s.AddAt({-0.1f, 1.05f, -0.24f}, Quat::Euler(0, 130, 0), [&] {
        s.Slab({{0.22f, -0.12f}, {0.34f, -0.24f}, {0, -0.24f}, {0, 0}, {0.34f, 0}}, 0.015f, o.livery);
    });
}

void Wings(Shape& s, std::initializer_list<Vec2> outline, const Color& color) {
    // 155 is 180 - 25, so one outline serves for both wings and each sweeps back by the same
    // angle.
    for (const float yaw : {25.0f, 155.0f})
        s.AddAt({0, 0.25f, -0.13f}, Quat::Euler(0, yaw, 0), [&] { s.Slab(outline, 0.015f, color); });
}

void FairyWings(Shape& s, const Outfit& o) {
    const Color light = Lerp(o.glow, Color::White, 0.55f);
    Wings(s, {{0, 0}, {0.14f, 0.3f}, {0.44f, 0.46f}, {0.46f, 0.22f}, {0.26f, 0.02f}}, light);
    Wings(s, {{0, 0}, {0.3f, -0.03f}, {0.36f, -0.24f}, {0.16f, -0.22f}}, Shaded(light, 0.88f));
}

void BatWings(Shape& s, const Outfit& o) {
    Wings(s, {{0, 0}, {0.26f, 0.5f}, {0.62f, 0.34f}, {0.46f, 0.2f}, {0.56f, 0}, {0.34f, 0}, {0.32f, -0.2f}},
          Shaded(o.livery, 0.7f));
}

void Keg(Shape& s, const Outfit& o) {
    s.Limb({0, 0.04f, -0.25f}, {0, 0.42f, -0.25f}, 0.13f, 0.13f, Palette::Wood, 8);
    s.Limb({0, 0.18f, -0.25f}, {0, 0.28f, -0.25f}, 0.14f, 0.14f, o.livery, 8);
    s.Limb({0.12f, 0.3f, -0.27f}, {0.2f, 0.72f, -0.3f}, 0.03f, 0.045f, Palette::Iron);
}

void BackSpikes(Shape& s, const Outfit& o) {
    Cape(s, o);
    // The tips spread 2.6 times as wide as the roots, and the inner spikes are taller: x = 0.05
    // ends at height 0.73, x = 0.14 at 0.64.
    for (const float x : {-0.14f, -0.05f, 0.05f, 0.14f})
        s.Limb({x, 0.25f, -0.14f}, {x * 2.6f, 0.78f - std::abs(x), -0.3f}, 0.04f, 0, Palette::Bone, 5);
}

constexpr FigurePiece Backs[] = {{"cape", Cape},        {"quiver", Quiver},     {"banner", BackBanner},
                                 {"wings", FairyWings}, {"batwings", BatWings}, {"keg", Keg},
                                 {"spikes", BackSpikes}};

bool IsArmored(const Outfit& o) { return o.look.Text("dress") == "plate" || o.look.Text("dress") == "mail"; }
bool IsBare(const Outfit& o) { return o.look.Text("dress") == "hide" || o.look.Text("dress") == "kilt"; }

}  // namespace

void DrawTorso(Shape& shape, const Outfit& outfit) {
    // DrawPiece draws nothing for a missing trait, so this default is never drawn on top of
    // another dress.
    if (!outfit.look.Has("dress")) Tunic(shape, outfit);
    DrawPiece(Dresses, "dress", shape, outfit);
    DrawPiece(Backs, "back", shape, outfit);
    shape.AddAt(HeadOnTorso, {}, [&] { DrawHead(shape, outfit); });
}

void DrawArm(Shape& shape, const Outfit& outfit, float side) {
    // `side` must be -1 or 1, since it mirrors the arm by multiplying x. The hand comes from the
    // shared constant, so moving that constant moves the drawn hand too.
    const Vec3 elbow(side * 0.06f, -0.15f, 0), hand = Scale(RightHandOnArm, {side, 1, 1});
    const bool isRobed = outfit.look.Text("dress") == "robe";
    const Color sleeve = IsBare(outfit) ? outfit.skin : IsArmored(outfit) ? Shaded(outfit.metal, 0.75f) : outfit.cloth;
    shape.Limb({}, elbow, 0.06f, 0.052f, sleeve);
    // The forearm starts a little behind the elbow to cover the joint, and stops at three quarters
    // of the way so that the hand stays visible.
    shape.Limb(elbow - Vec3(0, 0, 0.04f), Lerp(elbow, hand, 0.75f), 0.05f, isRobed ? 0.075f : 0.055f,
               isRobed || IsBare(outfit) ? outfit.livery : Palette::Leather);
    shape.Blob(hand, Vec3::One * 0.052f, outfit.skin);
    const float pad = outfit.look.Text("dress") == "plate" ? 0.115f : 0.085f;
    shape.Blob({side * 0.015f, 0.005f, 0}, {pad, pad * 0.75f, pad}, IsArmored(outfit) ? outfit.metal : outfit.livery);
}

void DrawLeg(Shape& shape, const Outfit& outfit) {
    shape.Limb({}, {0, -0.19f, 0}, 0.07f, 0.055f, IsBare(outfit) ? outfit.skin : Shaded(outfit.cloth, 0.8f));
    const Color boot = outfit.look.Text("dress") == "plate" ? Shaded(outfit.metal, 0.85f) : Palette::Leather;
    // The boot begins 0.03 above the lower end of the leg, so no gap shows between them.
    shape.Limb({0, -0.16f, 0}, {0, -0.3f, 0}, 0.068f, 0.06f, boot);
    shape.Blob({0, -0.265f, 0.04f}, {0.062f, 0.04f, 0.095f}, boot);
}

}  // namespace engine
