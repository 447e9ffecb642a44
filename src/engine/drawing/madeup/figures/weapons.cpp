#include "engine/drawing/madeup/figures/Outfit.h"

namespace engine {
namespace {

// The hand is the origin, weapons point upwards, and the figure looks along +z.

void Shaft(Shape& s, float from, float to, const Color& color = Palette::Wood) {
    s.Limb({0, from, 0}, {0, to, 0}, 0.025f, 0.025f, color, 5);
}

/// `outline` has x pointing forwards and inwards, so that the blade is visible from the front and from the side.
void Blade(Shape& s, std::initializer_list<Vec2> outline, const Color& color) {
    s.AddAt({}, Quat::Euler(0, -128, 0), [&] { s.Slab(outline, 0.024f, color); });
}

void Hilt(Shape& s, const Outfit& o) {
    Shaft(s, -0.08f, 0.06f, Palette::Leather);
    s.Blob({0, -0.09f, 0}, Vec3::One * 0.032f, o.trim);
    Blade(s, {{-0.11f, 0.05f}, {-0.11f, 0.09f}, {0.11f, 0.09f}, {0.11f, 0.05f}}, o.trim);
}

Color Edge(const Outfit& o) { return Lerp(o.metal, Color::White, 0.3f); }

void LongSword(Shape& s, const Outfit& o) {
    Hilt(s, o);
    Blade(s, {{-0.04f, 0.09f}, {-0.048f, 0.52f}, {0, 0.63f}, {0.048f, 0.52f}, {0.04f, 0.09f}}, Edge(o));
}

void Knife(Shape& s, const Outfit& o) {
    s.AddAt({}, {}, {0.9f, 0.6f, 0.9f}, [&] { LongSword(s, o); });
}

void Scimitar(Shape& s, const Outfit& o) {
    Hilt(s, o);
    Blade(s, {{0.02f, 0.38f}, {-0.07f, 0.64f}, {0.08f, 0.54f}, {0.125f, 0.38f}, {0.035f, 0.09f}, {-0.03f, 0.09f}},
          Edge(o));
}

/// The blade points outwards, so that it doesn't hide the face.
void AxeHead(Shape& s, const Outfit& o, float y) {
    s.AddAt({}, Quat::Euler(0, 112, 0), [&] {
        Blade(s,
              {{0, y}, {-0.09f, y}, {0, y + 0.05f}, {0.18f, y + 0.15f}, {0.23f, y}, {0.18f, y - 0.16f}, {0, y - 0.05f}},
              Edge(o));
    });
}

void Axe(Shape& s, const Outfit& o) {
    Shaft(s, -0.12f, 0.54f);
    AxeHead(s, o, 0.42f);
}

void Studs(Shape& s, float y, float reach, const Color& color) {
    s.Around(6, [&] { s.Limb({0, y, 0}, {0, y + 0.02f, reach}, 0.05f, 0, color, 4); });
}

void Mace(Shape& s, const Outfit& o) {
    Shaft(s, -0.1f, 0.42f, Palette::DarkWood);
    s.Blob({0, 0.45f, 0}, Vec3::One * 0.09f, o.metal);
    Studs(s, 0.44f, 0.16f, o.trim);
}

void Club(Shape& s, const Outfit&) {
    s.Turn({{0, -0.1f}, {0.028f, -0.1f}, {0.04f, 0.18f}, {0.105f, 0.52f}, {0.06f, 0.62f}, {0, 0.63f}}, 6, Palette::Wood,
           false);
    Studs(s, 0.48f, 0.18f, Palette::Bone);
}

void WarHammer(Shape& s, const Outfit& o) {
    Shaft(s, -0.14f, 0.56f, Palette::DarkWood);
    s.Box({0, 0.47f, 0}, {0.15f, 0.16f, 0.3f}, o.metal);
    s.Box({0, 0.47f, 0}, {0.165f, 0.175f, 0.06f}, o.trim);
}

void Polearm(Shape& s, const Outfit& o, float length) {
    Shaft(s, -0.38f, length);
    Blade(s, {{0, length - 0.04f}, {-0.058f, length + 0.06f}, {0, length + 0.26f}, {0.058f, length + 0.06f}}, Edge(o));
    s.Limb({0, length - 0.02f, 0}, {0, length - 0.11f, 0}, 0.025f, 0.05f, o.trim, 5);
}

void Spear(Shape& s, const Outfit& o) { Polearm(s, o, 0.85f); }
void Javelin(Shape& s, const Outfit& o) { Polearm(s, o, 0.38f); }

void Halberd(Shape& s, const Outfit& o) {
    Spear(s, o);
    AxeHead(s, o, 0.72f);
}

void Lance(Shape& s, const Outfit& o) {
    s.Turn({{0, -0.24f}, {0.025f, -0.24f}, {0.025f, 0.05f}, {0.085f, 0.06f}, {0.04f, 0.17f}}, 6, o.metal, false);
    s.Limb({0, 0.16f, 0}, {0, 0.85f, 0}, 0.04f, 0.018f, Palette::Plaster);
    s.Limb({0, 0.84f, 0}, {0, 1.02f, 0}, 0.034f, 0, Edge(o), 4);
    Blade(s, {{0, 0.82f}, {-0.26f, 0.74f}, {0, 0.66f}}, o.trim);
}

void Scythe(Shape& s, const Outfit& o) {
    Shaft(s, -0.38f, 0.78f, Palette::Iron);
    Blade(s, {{0.2f, 0.68f}, {0, 0.66f}, {0, 0.78f}, {0.24f, 0.8f}, {0.42f, 0.68f}, {0.5f, 0.48f}}, o.glow);
}

void LongBow(Shape& s, const Outfit& o) {
    const auto at = [](int step) {
        const float i = static_cast<float>(step);
        return Vec3(0.07f - 0.022f * i * i, 0.06f + 0.135f * i, 0.04f - 0.008f * i * i);
    };
    for (int i = -3; i < 3; ++i)
        s.Limb(at(i), at(i + 1), 0.025f, 0.025f, i == -3 || i == 2 ? o.trim : Palette::Wood, 4);
    s.Limb(at(-3), at(3), 0.006f, 0.006f, Palette::Bone, 3);
}

void Crossbow(Shape& s, const Outfit& o) {
    s.Box({0, 0.05f, 0.1f}, {0.055f, 0.06f, 0.44f}, Palette::Wood);
    for (const float x : BothSides) {
        s.Limb({0, 0.06f, 0.29f}, {x * 0.24f, 0.06f, 0.19f}, 0.028f, 0.015f, o.metal, 4);
        s.Limb({x * 0.24f, 0.06f, 0.19f}, {0, 0.08f, 0.02f}, 0.006f, 0.006f, Palette::Bone, 3);
    }
    s.Limb({0, 0.09f, 0.05f}, {0, 0.09f, 0.42f}, 0.018f, 0.004f, o.trim, 4);
}

void Blunderbuss(Shape& s, const Outfit& o) {
    s.Box({0, 0.03f, -0.02f}, {0.06f, 0.1f, 0.26f}, Palette::Wood);
    s.Limb({0, 0.08f, 0}, {0, 0.11f, 0.36f}, 0.048f, 0.048f, Palette::Iron);
    s.Limb({0, 0.11f, 0.33f}, {0, 0.12f, 0.47f}, 0.05f, 0.1f, o.trim, 8);
    s.Limb({0, 0.12f, 0.44f}, {0, 0.12f, 0.474f}, 0.07f, 0.075f, Palette::Ink, 8);
}

void Sling(Shape& s, const Outfit&) {
    Shaft(s, -0.08f, 0.18f);
    for (const float x : BothSides) {
        s.Limb({0, 0.16f, 0}, {x * 0.1f, 0.38f, 0}, 0.022f, 0.018f, Palette::Wood, 4);
        s.Limb({x * 0.1f, 0.36f, 0}, {0, 0.3f, -0.1f}, 0.008f, 0.008f, Palette::Bone, 3);
    }
    s.Blob({0, 0.3f, -0.1f}, Vec3::One * 0.04f, Palette::Stone);
}

void Staff(Shape& s, const Outfit& o) {
    Shaft(s, -0.4f, 0.56f, Palette::DarkWood);
    s.Around(3, [&] { s.Limb({0, 0.52f, 0}, {0, 0.68f, 0.1f}, 0.025f, 0.008f, o.trim, 4); });
    s.Turn({{0, 0.57f}, {0.08f, 0.69f}, {0, 0.87f}}, 5, Shaded(o.glow, 1.2f), false);
}

void SkullStaff(Shape& s, const Outfit& o) {
    Shaft(s, -0.4f, 0.6f, Palette::DarkWood);
    s.Blob({0, 0.66f, 0}, Vec3::One * 0.085f, Palette::Bone);
    for (const float x : BothSides) s.Box({x * 0.033f, 0.66f, 0.072f}, {0.032f, 0.036f, 0.02f}, Palette::Ink);
    s.Turn({{0, 0.72f}, {0.06f, 0.78f}, {0, 0.94f}}, 5, Shaded(o.glow, 1.2f), false);
}

void SunStaff(Shape& s, const Outfit& o) {
    Shaft(s, -0.4f, 0.6f, o.trim);
    s.AddAt({0, 0.7f, 0}, Quat::Euler(90, 0, 0), [&] {
        s.Blob({}, Vec3::One * 0.075f, Shaded(o.glow, 1.2f));
        s.Around(8, [&] { s.Limb({0, 0, 0.06f}, {0, 0, 0.17f}, 0.03f, 0, o.trim, 4); });
    });
}

template <class Draw>
void AsShield(Shape& s, const Draw& draw) {
    s.AddAt({-0.03f, 0, 0.06f}, Quat::Euler(-14, -32, 0), draw);
}

void FlatShield(Shape& s, const Outfit& o, std::initializer_list<Vec2> outline) {
    AsShield(s, [&] {
        s.Slab(outline, 0.035f, o.metal);
        s.AddAt({}, {}, {0.84f, 0.87f, 1}, [&] { s.Slab(outline, 0.05f, o.livery); });
        s.Slab({{0, 0.12f}, {0.065f, 0.02f}, {0, -0.08f}, {-0.065f, 0.02f}}, 0.07f, o.trim);
    });
}

void KiteShield(Shape& s, const Outfit& o) {
    FlatShield(s, o, {{0, 0.24f}, {0.18f, 0.2f}, {0.16f, -0.08f}, {0, -0.3f}, {-0.16f, -0.08f}, {-0.18f, 0.2f}});
}

void TowerShield(Shape& s, const Outfit& o) {
    FlatShield(s, o,
               {{0, 0.32f},
                {0.13f, 0.28f},
                {0.18f, 0.18f},
                {0.18f, -0.32f},
                {-0.18f, -0.32f},
                {-0.18f, 0.18f},
                {-0.13f, 0.28f}});
}

void RoundShield(Shape& s, const Outfit& o) {
    AsShield(s, [&] {
        s.AddAt({}, Quat::Euler(90, 0, 0), [&] {
            s.Turn({{0, -0.02f}, {0.21f, -0.02f}, {0.21f, 0.015f}, {0.175f, 0.025f}}, 10, Shaded(o.metal, 0.8f), false);
            s.Turn({{0.175f, 0.025f}, {0, 0.05f}}, 10, o.livery, false);
            s.Turn({{0.06f, 0.035f}, {0, 0.11f}}, 6, o.trim, false);
        });
    });
}

void Book(Shape& s, const Outfit& o) {
    s.AddAt({0, 0.07f, 0.04f}, Quat::Euler(-25, -20, 0), [&] {
        s.Box({}, {0.24f, 0.025f, 0.17f}, Palette::Leather);
        s.Box({0, 0.02f, 0}, {0.21f, 0.025f, 0.145f}, Palette::Bone);
        s.Box({0, 0.025f, 0.01f}, {0.02f, 0.025f, 0.18f}, o.trim);
    });
}

void Orb(Shape& s, const Outfit& o) { s.Blob({0, 0.14f, 0.02f}, Vec3::One * 0.075f, Shaded(o.glow, 1.2f)); }

constexpr FigurePiece HeldThings[] = {
    {"sword", LongSword},   {"knife", Knife},       {"scimitar", Scimitar},
    {"axe", Axe},           {"mace", Mace},         {"club", Club},
    {"hammer", WarHammer},  {"spear", Spear},       {"javelin", Javelin},
    {"halberd", Halberd},   {"lance", Lance},       {"scythe", Scythe},
    {"bow", LongBow},       {"crossbow", Crossbow}, {"gun", Blunderbuss},
    {"sling", Sling},       {"staff", Staff},       {"skullstaff", SkullStaff},
    {"sunstaff", SunStaff}, {"kite", KiteShield},   {"tower", TowerShield},
    {"round", RoundShield}, {"book", Book},         {"orb", Orb},
};

}  // namespace

void DrawHeld(Shape& shape, const Outfit& outfit, std::string_view trait) {
    const Quat lean = trait == "weapon" ? Quat::Euler(10, 0, -13) : Quat::Euler(6, 0, 5);
    shape.AddAt({}, lean, [&] { DrawPiece(HeldThings, trait, shape, outfit); });
}

}  // namespace engine
