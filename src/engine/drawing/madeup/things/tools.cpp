#include "engine/drawing/madeup/things/Things.h"

namespace engine {

using Palette::DarkWood, Palette::Gold, Palette::Ink, Palette::Leather, Palette::Plaster, Palette::Steel,
    Palette::Stone, Palette::Wood;

void Things::Scroll(Shape& shape, const Color& color, const Words&) {
    const Color paper = Rgb(0xF3E2B8);
    shape.Box({0, 0.5f, 0}, {0.66f, 0.8f, 0.05f}, paper);
    for (const float y : {0.08f, 0.92f}) {
        shape.Limb({-0.4f, y, -0.02f}, {0.4f, y, -0.02f}, 0.085f, 0.085f, Shaded(paper, 0.9f), 8);
        for (const float x : BothSides)
            shape.Limb({x * 0.4f, y, -0.02f}, {x * 0.49f, y, -0.02f}, 0.05f, 0.05f, DarkWood);
    }
    for (const float y : {0.74f, 0.63f, 0.52f}) shape.Box({0, y, -0.03f}, {0.46f, 0.035f, 0.01f}, Rgb(0x8C6B45));
    shape.Disc({0.14f, 0.33f, -0.04f}, 0.105f, 0.05f, color, 10);
    shape.Disc({0.14f, 0.33f, -0.05f}, 0.06f, 0.06f, Shaded(color, 1.25f), 10);
}

void Things::Compass(Shape& shape, const Color&, const Words&) {
    shape.Disc({0, 0.5f, 0}, 0.5f, 0.16f, Gold, 18);
    shape.Disc({0, 0.5f, -0.02f}, 0.4f, 0.16f, Rgb(0xFFF4DA), 18);
    shape.Disc({0, 1.07f, 0}, 0.09f, 0.07f, Shaded(Gold, 0.85f), 10);
    shape.AddAt({0, 0.5f, -0.11f}, {}, [&] {
        for (int i = 0; i < 4; ++i)
            shape.AddAt({}, Quat::Euler(0, 0, 90.0f * static_cast<float>(i)), [&] {
                shape.Box({0, 0.33f, 0}, {0.05f, 0.09f, 0.02f}, DarkWood);
            });
        shape.AddAt({0, 0, -0.02f}, Quat::Euler(0, 0, -35), [&] {
            shape.Slab({{-0.1f, 0}, {0, 0.34f}, {0.1f, 0}}, 0.05f, Rgb(0xE5483B));
            shape.Slab({{0.1f, 0}, {0, -0.34f}, {-0.1f, 0}}, 0.05f, Rgb(0x4A5B78));
        });
        shape.Disc({0, 0, -0.04f}, 0.05f, 0.05f, Gold, 8);
    });
}

/// An anvil with a hammer on it.
void Things::Anvil(Shape& shape, const Color&, const Words&) {
    const Color iron = Rgb(0x9AA9C2);
    shape.Box({0.05f, 0.07f, 0}, {0.66f, 0.14f, 0.42f}, Shaded(iron, 0.85f));
    shape.Box({0.05f, 0.2f, 0}, {0.4f, 0.16f, 0.28f}, Shaded(iron, 0.7f));
    shape.Box({0.1f, 0.4f, 0}, {0.76f, 0.26f, 0.36f}, iron);
    shape.Limb({-0.25f, 0.43f, 0}, {-0.64f, 0.5f, 0}, 0.15f, 0.02f, iron, 8);
    shape.AddAt({0.02f, 0.74f, -0.03f}, Quat::Euler(0, 0, -58), [&] {
        shape.Limb({0, 0.02f, 0}, {0, 0.74f, 0}, 0.065f, 0.075f, Rgb(0xC07A3C));
        shape.Box({0, 0.02f, 0}, {0.46f, 0.27f, 0.28f}, Gold);
    });
}

void Things::Anchor(Shape& shape, const Color& color, const Words&) {
    const Color metal = color;
    shape.Limb({0, 0.06f, 0}, {0, 0.84f, 0}, 0.075f, 0.06f, metal);
    shape.Limb({-0.27f, 0.7f, 0}, {0.27f, 0.7f, 0}, 0.06f, 0.06f, Wood);
    shape.AddAt({0, 0.94f, 0}, {}, [&] {
        for (int i = 0; i < 8; ++i)
            shape.AddAt({}, Quat::Euler(0, 0, 45.0f * static_cast<float>(i)), [&] {
                shape.Limb({-0.06f, 0.12f, 0}, {0.06f, 0.12f, 0}, 0.04f, 0.04f, metal);
            });
    });
    for (const float x : BothSides) {
        shape.Bar({{0, 0.06f, 0}, {x * 0.24f, 0.12f, 0}, {x * 0.4f, 0.28f, 0}}, 0.07f, metal);
        shape.AddAt({x * 0.42f, 0.3f, 0}, Quat::Euler(0, 0, x * -28), [&] {
            shape.Slab({{-0.14f, -0.04f}, {0, 0.24f}, {0.14f, -0.04f}}, 0.12f, metal);
        });
    }
}

/// A flask with a potion in the given colour.
void Things::Flask(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.2f, 0}, {0.38f, 0.14f}, {0.4f, 0.32f}, {0.28f, 0.5f}}, 10, color, false);
    shape.Turn({{0.28f, 0.5f}, {0.13f, 0.62f}, {0.12f, 0.8f}, {0.17f, 0.81f}, {0.17f, 0.88f}, {0, 0.88f}}, 10,
               Rgb(0xD6E8EE), false);
    shape.Turn({{0.1f, 0.86f}, {0.12f, 1.02f}, {0, 1.02f}}, 8, Wood, false);
    shape.Blob({-0.2f, 0.3f, -0.28f}, {0.07f, 0.1f, 0.05f}, Lerp(color, Color::White, 0.7f));
}

void Things::Backpack(Shape& shape, const Color& color, const Words&) {
    shape.Box({0, 0.4f, 0}, {0.78f, 0.76f, 0.42f}, color);
    shape.Limb({-0.39f, 0.76f, 0}, {0.39f, 0.76f, 0}, 0.22f, 0.22f, color, 10);
    shape.Box({0, 0.24f, -0.25f}, {0.54f, 0.34f, 0.14f}, Shaded(color, 1.25f));
    shape.Box({0, 0.62f, -0.2f}, {0.84f, 0.13f, 0.08f}, Gold);
    shape.Box({0, 0.58f, -0.25f}, {0.15f, 0.18f, 0.06f}, Shaded(Gold, 1.2f));
    shape.Bar({{-0.13f, 0.94f, 0}, {-0.1f, 1.08f, 0}, {0.1f, 1.08f, 0}, {0.13f, 0.94f, 0}}, 0.04f, Leather);
}

/// A map with a route to a red cross.
void Things::Chart(Shape& shape, const Color&, const Words&) {
    const Color sea = Rgb(0x6FC3EE), land = Rgb(0x9BD05A), paper = Rgb(0xFFF0CC);
    for (int i = 0; i < 3; ++i) {  // folded twice
        const float x = -0.54f + 0.36f * static_cast<float>(i), near = i % 2 ? -0.09f : 0.05f,
                    far = i % 2 ? 0.05f : -0.09f;
        const auto sheet = [&](float edge, float lift, const Color& face) {
            shape.Face({x, 0.08f + edge, near - lift}, {x, 0.92f - edge, near - lift},
                       {x + 0.36f, 0.92f - edge, far - lift}, {x + 0.36f, 0.08f + edge, far - lift},
                       Shaded(face, i % 2 ? 0.88f : 1));
        };
        sheet(0, 0, paper);
        sheet(0.08f, 0.01f, sea);
    }
    shape.Slab({{-0.5f, 0.36f}, {-0.46f, 0.76f}, {-0.2f, 0.82f}, {-0.04f, 0.6f}, {-0.2f, 0.3f}}, 0.24f, land);
    shape.Slab({{0.06f, 0.18f}, {0.12f, 0.46f}, {0.4f, 0.5f}, {0.5f, 0.24f}}, 0.24f, land);
    for (const float side : BothSides)
        shape.AddAt({0.28f, 0.66f, 0}, Quat::Euler(0, 0, side * 45), [&] {
            shape.Box({}, {0.1f, 0.36f, 0.28f}, Rgb(0xEE3A2E));
        });
}

void Things::Spyglass(Shape& shape, const Color&, const Words&) {
    shape.AddAt({0, 0.5f, 0}, Quat::Euler(0, 0, 52), [&] {
        shape.Limb({0, -0.6f, 0}, {0, -0.16f, 0}, 0.1f, 0.11f, Gold, 10);
        shape.Limb({0, -0.2f, 0}, {0, 0.2f, 0}, 0.14f, 0.15f, Leather, 10);
        shape.Limb({0, 0.16f, 0}, {0, 0.54f, 0}, 0.18f, 0.2f, Wood, 10);
        for (const float y : {-0.62f, -0.2f, 0.15f, 0.5f}) {
            const float radius = 0.16f + 0.06f * (y + 0.6f);
            shape.Limb({0, y, 0}, {0, y + 0.08f, 0}, radius, radius, Shaded(Gold, 1.1f), 10);
        }
        shape.Limb({0, 0.57f, 0}, {0, 0.6f, 0}, 0.17f, 0.17f, Rgb(0x9FD8F5), 10);
    });
}

/// A ticket with a star, which admits to a ship's cargo.
void Things::Ticket(Shape& shape, const Color& color, const Words&) {
    shape.AddAt({0, 0.5f, 0}, Quat::Euler(0, 0, 14), [&] {
        shape.Box({}, {1.1f, 0.56f, 0.05f}, color);
        shape.Box({0, 0, -0.01f}, {0.98f, 0.44f, 0.05f}, Shaded(color, 1.2f));
        for (int i = 0; i < 5; ++i)
            shape.Box({0.26f, -0.2f + 0.1f * static_cast<float>(i), -0.02f}, {0.03f, 0.05f, 0.05f}, DarkWood);
        shape.AddAt({-0.14f, 0, -0.05f}, {}, Vec3::One * 0.44f, [&] { Star(shape, Rgb(0xD8432F), Words("")); });
        for (const float y : {-0.08f, 0.08f}) shape.Box({0.4f, y, -0.02f}, {0.12f, 0.05f, 0.05f}, DarkWood);
    });
}

/// A curved war horn with golden rings.
void Things::Horn(Shape& shape, const Color&, const Words&) {
    constexpr Vec3 Bends[] = {
        {0.5f, 0.78f, 0}, {0.42f, 0.46f, 0}, {0.2f, 0.24f, 0}, {-0.1f, 0.2f, 0}, {-0.46f, 0.42f, -0.06f}};
    constexpr float Radii[] = {0.035f, 0.07f, 0.11f, 0.16f, 0.26f};
    for (int i = 0; i < 4; ++i)
        shape.Limb(Bends[i], Bends[i + 1], Radii[i], Radii[i + 1], i % 2 ? Rgb(0xE8D5AE) : Rgb(0xD9BE8C), 9);
    const Vec3 along = (Bends[4] - Bends[3]).Normalized();
    shape.Limb(Bends[4] - along * 0.05f, Bends[4] + along * 0.03f, 0.28f, 0.29f, Gold, 9);
    shape.Limb(Bends[4], Bends[4] + along * 0.04f, 0.21f, 0.21f, DarkWood, 9);
    shape.Blob(Bends[2], Vec3::One * 0.135f, Gold);
    shape.Blob(Bends[0], Vec3::One * 0.06f, Gold);
}

/// A roll of bandage with a heart.
void Things::Bandage(Shape& shape, const Color&, const Words&) {
    const Color linen = Rgb(0xFBF4E6);
    shape.Box({0.22f, 0.1f, 0}, {0.8f, 0.07f, 0.5f}, Shaded(linen, 0.92f));
    shape.Limb({-0.1f, 0.46f, 0.25f}, {-0.1f, 0.46f, -0.25f}, 0.42f, 0.42f, linen, 16);
    shape.Disc({-0.1f, 0.46f, -0.25f}, 0.32f, 0.03f, Shaded(linen, 0.8f));
    shape.Disc({-0.1f, 0.46f, -0.26f}, 0.27f, 0.03f, linen);
    shape.AddAt({-0.1f, 0.45f, -0.28f}, {}, Vec3::One * 0.4f, [&] { Heart(shape, Rgb(0xE5382F), Words("")); });
}

void Things::Door(Shape& shape, const Color&, const Words&) {
    shape.Box({0, 0.56f, 0.04f}, {0.8f, 1.12f, 0.12f}, Stone);
    for (int i = 0; i < 4; ++i)
        shape.Box({-0.225f + 0.15f * static_cast<float>(i), 0.5f, -0.02f}, {0.14f, 1, 0.1f},
                  i % 2 ? Wood : Shaded(Wood, 0.85f));
    for (const float y : {0.22f, 0.78f}) shape.Box({-0.04f, y, -0.07f}, {0.5f, 0.07f, 0.04f}, Shaded(Steel, 0.6f));
    shape.Blob({0.2f, 0.5f, -0.1f}, Vec3::One * 0.055f, Gold);
}

void Things::Padlock(Shape& shape, const Color& color, const Words&) {
    shape.Bar({{-0.22f, 0.5f, 0},
               {-0.22f, 0.82f, 0},
               {-0.12f, 0.98f, 0},
               {0.12f, 0.98f, 0},
               {0.22f, 0.82f, 0},
               {0.22f, 0.5f, 0}},
              0.065f, Steel);
    shape.Box({0, 0.3f, 0}, {0.74f, 0.6f, 0.3f}, color);
    shape.Box({0, 0.3f, -0.02f}, {0.6f, 0.46f, 0.3f}, Shaded(color, 1.15f));
    shape.Disc({0, 0.36f, -0.17f}, 0.085f, 0.04f, Ink, 10);
    shape.Box({0, 0.24f, -0.17f}, {0.07f, 0.18f, 0.04f}, Ink);
}

void Things::Scales(Shape& shape, const Color&, const Words&) {
    shape.Turn({{0.26f, 0}, {0.22f, 0.08f}, {0.05f, 0.14f}, {0.045f, 1}, {0, 1.06f}}, 8, Gold, false);
    shape.Limb({-0.52f, 0.86f, 0}, {0.52f, 0.94f, 0}, 0.045f, 0.045f, Gold);
    for (const float x : BothSides) {
        const float top = 0.9f + x * 0.04f, bottom = top - 0.5f;
        for (const float side : BothSides)
            shape.Limb({x * 0.5f, top, 0}, {x * 0.5f + side * 0.18f, bottom, 0}, 0.014f, 0.014f, Plaster, 4);
        shape.AddAt({x * 0.5f, bottom - 0.1f, 0}, {}, [&] {
            shape.Turn({{0.1f, 0}, {0.22f, 0.11f}, {0, 0.08f}}, 10, Shaded(Gold, 1.1f), false);
        });
    }
}

void Things::Hourglass(Shape& shape, const Color&, const Words&) {
    for (const float y : {0.0f, 0.96f})
        shape.Turn({{0, y}, {0.4f, y}, {0.4f, y + 0.1f}, {0, y + 0.1f}}, 10, Wood, false);
    shape.Turn({{0.3f, 0.1f}, {0.26f, 0.34f}, {0.05f, 0.53f}}, 10, Rgb(0xEFC565), false);
    shape.Turn({{0.05f, 0.53f}, {0.18f, 0.66f}}, 10, Rgb(0xEFC565), false);
    shape.Turn({{0.18f, 0.66f}, {0.28f, 0.76f}, {0.3f, 0.96f}}, 10, Rgb(0xCBE6F2), false);
    shape.Around(3, [&] { shape.Limb({0, 0.08f, 0.35f}, {0, 0.98f, 0.35f}, 0.035f, 0.035f, Gold); });
}

void Things::Handshake(Shape& shape, const Color&, const Words&) {
    const Color skin = Rgb(0xEFB48C), other = Rgb(0xB97C4E);
    shape.Limb({-0.52f, 0.26f, 0}, {-0.3f, 0.38f, 0}, 0.2f, 0.18f, Rgb(0x3F7FD8), 8);
    shape.Limb({0.52f, 0.26f, 0}, {0.3f, 0.38f, 0}, 0.2f, 0.18f, Rgb(0xC8402F), 8);
    shape.Limb({-0.3f, 0.38f, 0}, {-0.21f, 0.425f, 0}, 0.19f, 0.19f, Gold, 8);
    shape.Limb({0.3f, 0.38f, 0}, {0.21f, 0.425f, 0}, 0.19f, 0.19f, Gold, 8);
    shape.Blob({-0.06f, 0.5f, 0}, {0.26f, 0.2f, 0.16f}, skin);
    shape.Blob({0.1f, 0.5f, 0.02f}, {0.25f, 0.2f, 0.16f}, other);
    for (int i = 0; i < 4; ++i) {
        const float y = 0.64f - 0.09f * static_cast<float>(i);
        shape.Limb({0.2f, y - 0.02f, -0.12f}, {-0.09f, y, -0.2f}, 0.052f, 0.05f, other);
    }
    shape.Limb({-0.12f, 0.62f, -0.06f}, {0.06f, 0.78f, -0.08f}, 0.065f, 0.045f, skin);
}

void Things::Boot(Shape& shape, const Color&, const Words&) {
    const Color hide = Rgb(0xA5622F);
    shape.Limb({0.2f, 0.2f, 0}, {0.22f, 0.86f, 0}, 0.2f, 0.23f, hide, 8);
    shape.Blob({-0.12f, 0.22f, 0}, {0.42f, 0.18f, 0.2f}, hide);
    shape.Box({-0.06f, 0.05f, 0}, {0.86f, 0.1f, 0.38f}, DarkWood);
    shape.Limb({0.22f, 0.84f, 0}, {0.22f, 0.98f, 0}, 0.27f, 0.27f, Rgb(0xE8D5AE), 8);
    shape.Limb({0.2f, 0.42f, 0}, {0.2f, 0.5f, 0}, 0.225f, 0.225f, Gold, 8);
}

/// A jewel in a golden setting.
void Things::Amulet(Shape& shape, const Color& color, const Words&) {
    shape.Bar({{0, 0.74f, 0}, {-0.3f, 1.06f, 0}}, 0.035f, Gold);
    shape.Bar({{0, 0.74f, 0}, {0.3f, 1.06f, 0}}, 0.035f, Gold);
    shape.Disc({0, 0.4f, 0}, 0.4f, 0.12f, Gold, 14);
    shape.AddAt({0, 0.4f, -0.07f}, {}, [&] {
        shape.Gem({{0, 0.3f},
                   {0.21f, 0.21f},
                   {0.3f, 0},
                   {0.21f, -0.21f},
                   {0, -0.3f},
                   {-0.21f, -0.21f},
                   {-0.3f, 0},
                   {-0.21f, 0.21f}},
                  {0, 0, -0.18f}, color);
    });
}

/// A large flag in the wind.
void Things::Standard(Shape& shape, const Color& color, const Words&) {
    shape.Limb({-0.4f, 0, 0}, {-0.4f, 1.12f, 0}, 0.05f, 0.045f, Wood);
    shape.Blob({-0.4f, 1.15f, 0}, Vec3::One * 0.08f, Gold);
    for (int i = 0; i < 4; ++i) {  // in waves
        const float x = -0.36f + 0.22f * static_cast<float>(i), near = i % 2 ? -0.07f : 0.03f,
                    far = i % 2 ? 0.03f : -0.07f;
        const float drop = 0.03f * static_cast<float>(i);
        shape.Face({x, 0.44f - drop, near}, {x, 1.08f - drop, near}, {x + 0.22f, 1.05f - drop, far},
                   {x + 0.22f, 0.41f - drop, far}, Shaded(color, i % 2 ? 0.92f : 1));
    }
}

/// A ship's wheel.
void Things::Wheel(Shape& shape, const Color&, const Words&) {
    shape.AddAt({0, 0.5f, 0}, {}, [&] {
        for (int i = 0; i < 8; ++i)
            shape.AddAt({}, Quat::Euler(0, 0, 45.0f * static_cast<float>(i)), [&] {
                shape.Limb({0, 0, 0}, {0, 0.46f, 0}, 0.035f, 0.035f, Wood);
                shape.Limb({0, 0.42f, 0}, {0, 0.62f, 0}, 0.035f, 0.06f, Gold);
                shape.Limb({-0.16f, 0.36f, 0}, {0.16f, 0.36f, 0}, 0.065f, 0.065f, Rgb(0xB06F3C));
            });
        shape.Disc({}, 0.13f, 0.16f, Gold, 10);
    });
}

/// A price tag on a string.
void Things::Tag(Shape& shape, const Color& color, const Words&) {
    shape.AddAt({0, 0.5f, 0}, Quat::Euler(0, 0, 38), [&] {
        shape.Slab({{-0.28f, -0.5f}, {-0.28f, 0.24f}, {-0.12f, 0.46f}, {0.12f, 0.46f}, {0.28f, 0.24f}, {0.28f, -0.5f}},
                   0.08f, color);
        shape.Disc({0, 0.28f, -0.02f}, 0.085f, 0.1f, Ink, 10);
        shape.Bar({{0, 0.28f, -0.06f}, {0.06f, 0.56f, -0.04f}, {0.22f, 0.66f, 0}}, 0.025f, Plaster);
        for (const float y : {-0.06f, -0.2f, -0.34f})
            shape.Box({0, y, -0.03f}, {0.34f, 0.05f, 0.06f}, Shaded(color, 0.6f));
    });
}

/// A speech bubble.
void Things::Bubble(Shape& shape, const Color& color, const Words&) {
    shape.Slab({{-0.34f, 0.24f},
                {-0.54f, 0.4f},
                {-0.54f, 0.8f},
                {-0.34f, 0.98f},
                {0.34f, 0.98f},
                {0.54f, 0.8f},
                {0.54f, 0.4f},
                {0.34f, 0.24f}},
               0.16f, color);
    shape.Slab({{-0.3f, 0.3f}, {0.04f, 0.3f}, {-0.36f, 0}}, 0.16f, color);
    for (const float x : {-0.26f, 0.0f, 0.26f}) shape.Disc({x, 0.61f, -0.07f}, 0.075f, 0.06f, Rgb(0x3A5A86), 10);
}

void Things::Bell(Shape& shape, const Color& color, const Words&) {
    shape.Blob({0, 0.08f, 0}, Vec3::One * 0.12f, DarkWood);
    shape.Turn({{0.46f, 0.12f}, {0.44f, 0.2f}, {0.3f, 0.38f}, {0.27f, 0.66f}, {0.17f, 0.84f}, {0, 0.88f}}, 12, color,
               false);
    shape.Turn({{0.48f, 0.1f}, {0.48f, 0.17f}}, 12, Shaded(color, 1.2f), false);
    shape.Bar({{-0.07f, 0.86f, 0}, {-0.07f, 1, 0}, {0.07f, 1, 0}, {0.07f, 0.86f, 0}}, 0.035f, color);
}

/// Two notes of a tune.
void Things::Tune(Shape& shape, const Color& color, const Words&) {
    for (const float x : BothSides) {
        shape.Blob({x * 0.28f - 0.1f, 0.16f + x * 0.04f, 0}, {0.19f, 0.14f, 0.12f}, color);
        shape.Limb({x * 0.28f + 0.04f, 0.16f, 0}, {x * 0.28f + 0.04f, 0.88f + x * 0.05f, 0}, 0.045f, 0.045f, color);
    }
    shape.Slab({{-0.28f, 0.68f}, {-0.28f, 0.9f}, {0.36f, 1}, {0.36f, 0.78f}}, 0.1f, color);
}

void Things::Globe(Shape& shape, const Color&, const Words&) {
    const Color land = Rgb(0x7CC653);
    shape.Ball({0, 0.5f, 0}, 0.48f, Rgb(0x3F9BE0), 14);
    shape.Blob({-0.18f, 0.7f, -0.26f}, {0.22f, 0.17f, 0.17f}, land);
    shape.Blob({-0.1f, 0.5f, -0.36f}, {0.13f, 0.16f, 0.12f}, land);
    shape.Blob({0.26f, 0.46f, -0.28f}, {0.15f, 0.22f, 0.15f}, land);
    shape.Blob({0.04f, 0.14f, -0.22f}, {0.2f, 0.08f, 0.16f}, Color::White);
}

}  // namespace engine
