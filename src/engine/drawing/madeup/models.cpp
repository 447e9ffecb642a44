#include "engine/drawing/madeup/models.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/Shape.h"
#include "engine/drawing/madeup/Words.h"
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/drawing/madeup/things/Things.h"
#include "engine/scene/Builder.h"

namespace engine {
namespace {

using Palette::DarkStone, Palette::DarkWood, Palette::Earth, Palette::Gold, Palette::Grass, Palette::Ink, Palette::Iron,
    Palette::Leaf, Palette::Leather, Palette::Plaster, Palette::Steel, Palette::Stone, Palette::Wood;

struct Drawer {
    /// The drawer is used for names with any of these words.
    std::initializer_list<std::string_view> words;
    Things::Draw* draw;
};

void Tree(Shape& shape, const Color&, const Words& words) {
    const bool isFir = words.Has({"fir", "pine", "snow"});
    shape.Turn({{0.10f, 0}, {0.07f, 0.5f}}, 7, Wood);
    if (isFir) {
        for (int i = 0; i < 3; ++i) {
            const float y = 0.3f + 0.3f * static_cast<float>(i), r = 0.42f - 0.1f * static_cast<float>(i);
            shape.Turn({{0, y + 0.04f}, {r, y}, {0, y + 0.55f}}, 9, i % 2 ? Leaf : Shaded(Leaf, 0.85f), false);
        }
        return;
    }
    shape.Ball({0, 0.82f, 0}, 0.38f, Leaf, 10);
    shape.Ball({0.22f, 0.66f, 0.08f}, 0.25f, Shaded(Leaf, 0.9f), 8);
    shape.Ball({-0.2f, 0.7f, -0.12f}, 0.24f, Rgb(0x63AE55), 8);
}

void Rock(Shape& shape, const Color&, const Words&) {
    shape.Turn({{0.42f, 0}, {0.46f, 0.16f}, {0.3f, 0.42f}, {0, 0.52f}}, 7, Stone, false);
    shape.SetPlace({0.38f, 0, -0.18f}, Quat::Euler(0, 30, 0), {0.5f, 0.5f, 0.5f});
    shape.Turn({{0.42f, 0}, {0.4f, 0.2f}, {0, 0.5f}}, 6, DarkStone, false);
}

void Mountain(Shape& shape, const Color&, const Words&) {
    const Color snow = Rgb(0xF2F6FB);
    const auto peak = [&](const Vec3& place, float size, float turn) {
        shape.AddAt(place, Quat::Euler(0, turn, 0), Vec3::One * size, [&] {
            shape.Turn({{0.72f, 0}, {0.42f, 0.62f}, {0, 1.45f}}, 7, DarkStone, false);
            shape.Turn({{0.25f, 0.98f}, {0.21f, 1.06f}, {0, 1.5f}}, 7, snow, false);
            shape.Around(7, [&] {
                shape.Triangle({0.13f, 1.06f, 0.2f}, {-0.13f, 1.06f, 0.2f}, {0, 0.74f, 0.375f}, snow);
            });
        });
    };
    peak({0, 0, 0.1f}, 1.1f, 0);
    peak({0.55f, 0, -0.14f}, 0.68f, 20);
    peak({-0.6f, 0, -0.1f}, 0.5f, 40);
}

void House(Shape& shape, const Color& color, const Words&) {
    shape.Box({0, 0.26f, 0}, {0.8f, 0.52f, 0.62f}, Plaster);
    for (const float x : {-0.38f, 0.38f}) shape.Box({x, 0.26f, -0.3f}, {0.07f, 0.53f, 0.07f}, DarkWood);
    shape.Roof({0, 0.74f, 0}, {0.98f, 0.46f, 0.78f}, color);
    shape.Box({0, 0.17f, -0.32f}, {0.17f, 0.34f, 0.04f}, DarkWood);
    shape.Box({0.26f, 0.84f, 0.12f}, {0.11f, 0.36f, 0.11f}, DarkStone);
}

void Tower(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.42f, 0}, {0.34f, 0.18f}, {0.31f, 0.95f}, {0.41f, 1.05f}, {0.41f, 1.2f}, {0, 1.2f}}, 10, Stone,
               false);
    for (int i = 0; i < 5; ++i) {
        const double angle = 2 * Pi * i / 5;
        shape.SetPlace(
            {static_cast<float>(std::sin(angle)) * 0.35f, 1.26f, static_cast<float>(std::cos(angle)) * 0.35f},
            Quat::Euler(0, static_cast<float>(angle * RadiansToDegrees), 0));
        shape.Box({}, {0.16f, 0.13f, 0.1f}, DarkStone);
    }
    shape.SetPlace({});
    shape.Turn({{0.3f, 1.2f}, {0, 1.75f}}, 10, color, false);
    shape.Box({0, 0.2f, -0.37f}, {0.17f, 0.4f, 0.12f}, DarkWood);
}

/// A keep with a wall and four towers. The colour is that of the roofs.
void Citadel(Shape& shape, const Color& color, const Words& words) {
    const bool isDesert = words.Has({"desert"});
    const Color wall = isDesert ? Rgb(0xDDB77A) : Stone, edge = isDesert ? Rgb(0xB58F58) : DarkStone;
    const auto tower = [&](Vec3 place, float width, float height) {
        shape.SetPlace(place);
        shape.Turn(
            {{width, 0}, {width * 0.9f, height}, {width * 1.15f, height + 0.06f}, {width * 1.15f, height + 0.18f}}, 10,
            wall, false);
        shape.Turn({{width * 1.25f, height + 0.18f}, {0, height + 0.18f + width * 1.9f}}, 10, color, false);
        shape.SetPlace({});
    };
    tower({0, 0, 0.1f}, 0.24f, 1.1f);
    for (const float x : BothSides) {
        tower({x * 0.62f, 0, 0.42f}, 0.15f, 0.72f);
        shape.Box({x * 0.62f, 0.22f, 0}, {0.12f, 0.44f, 0.8f}, wall);
        shape.Box({x * 0.36f, 0.22f, -0.42f}, {0.44f, 0.44f, 0.12f}, wall);
        for (const float step : {0.2f, 0.36f, 0.52f}) shape.Box({x * step, 0.48f, -0.42f}, {0.08f, 0.1f, 0.13f}, edge);
        tower({x * 0.62f, 0, -0.42f}, 0.17f, 0.66f);
    }
    shape.Box({0, 0.26f, -0.42f}, {0.36f, 0.56f, 0.18f}, edge);
    shape.Box({0, 0.17f, -0.5f}, {0.2f, 0.34f, 0.06f}, DarkWood);
}

void Ship(Shape& shape, const Color& color, const Words&) {
    shape.SetPlace({0, 0.16f, 0}, {}, {0.42f, 0.3f, 1});
    shape.Turn({{0.35f, -0.4f}, {0.8f, 0.1f}, {0.85f, 0.6f}, {0, 0.45f}}, 12, Wood);
    shape.SetPlace({});
    shape.Turn({{0.035f, 0.2f}, {0.025f, 1.6f}}, 6, DarkWood);
    shape.SetPlace({}, Quat::Euler(0, 90, 0));
    shape.Slab({{0.05f, 0.45f}, {0.74f, 0.5f}, {0.05f, 1.5f}}, 0.04f, Plaster);
    shape.Slab({{-0.05f, 0.5f}, {-0.05f, 1.36f}, {-0.66f, 0.45f}}, 0.04f, color);
}

void Chest(Shape& shape, const Color&, const Words&) {
    shape.Box({0, 0.2f, 0}, {0.7f, 0.4f, 0.46f}, Wood);
    shape.SetPlace({0, 0.4f, 0}, Quat::Euler(0, 0, 90));
    shape.Turn({{0, -0.35f}, {0.23f, -0.35f}, {0.23f, 0.35f}, {0, 0.35f}}, 14, Shaded(Wood, 0.85f));
    shape.SetPlace({});
    for (const float x : {-0.26f, 0.26f}) shape.Box({x, 0.24f, 0}, {0.07f, 0.5f, 0.49f}, Gold);
    shape.Box({0, 0.36f, -0.24f}, {0.13f, 0.15f, 0.05f}, Gold);
}

/// An open cart full of gold.
void Wagon(Shape& shape, const Color&, const Words&) {
    shape.Box({0, 0.4f, 0}, {0.9f, 0.26f, 0.54f}, Wood);
    shape.Blob({-0.16f, 0.54f, 0}, {0.27f, 0.2f, 0.23f}, Gold);
    shape.Blob({0.2f, 0.52f, 0}, {0.22f, 0.15f, 0.22f}, Gold);
    shape.Limb({0.4f, 0.3f, 0}, {0.8f, 0.08f, 0}, 0.03f, 0.03f, DarkWood);
    for (const float x : BothSides)
        for (const float z : BothSides) {
            shape.Limb({x * 0.27f, 0.2f, z * 0.28f}, {x * 0.27f, 0.2f, z * 0.34f}, 0.2f, 0.2f, DarkWood, 10);
            shape.Limb({x * 0.27f, 0.2f, z * 0.28f}, {x * 0.27f, 0.2f, z * 0.37f}, 0.06f, 0.06f, Gold);
        }
}

void Barrel(Shape& shape, const Color&, const Words&) {
    shape.Turn({{0.22f, 0}, {0.28f, 0.3f}, {0.22f, 0.6f}, {0, 0.58f}}, 12, Wood);
    shape.Turn({{0.255f, 0.1f}, {0.27f, 0.15f}}, 12, DarkStone);
    shape.Turn({{0.275f, 0.43f}, {0.255f, 0.48f}}, 12, DarkStone);
}

// Things on the ground of a tile, placed where no unit stands.

void Tuft(Shape& shape, float size) {
    for (const float side : {-1.0f, 1.0f})
        shape.Triangle({-0.05f * size, 0, 0}, {side * 0.06f * size, 0.2f * size, 0}, {0.05f * size, 0, 0},
                       Rgb(0x5E9142));
}

void Flower(Shape& shape, float size) {
    Tuft(shape, size);
    shape.Turn({{0, 0.1f}, {0.05f * size, 0.14f}, {0, 0.17f}}, 5, size > 1 ? Plaster : Gold, false);
}

void Pebble(Shape& shape, float size) {
    shape.Turn({{0.07f * size, 0}, {0.04f * size, 0.05f * size}, {0, 0.05f * size}}, 5, Rgb(0xB9A987), false);
}

void Wave(Shape& shape, float size) {
    const float x = 0.17f * size;
    shape.Face({-x, 0.004f, 0}, {0, 0.004f, 0.05f}, {x, 0.004f, 0}, {0, 0.004f, 0.02f}, Rgb(0x9BD0E8));
}

struct Land {
    std::initializer_list<std::string_view> words;
    Color color;
    void (*strew)(Shape& shape, float size);
};

constexpr Land Lands[] = {
    {{"water", "sea", "river"}, Rgb(0x4592BF), Wave},
    {{"swamp"}, Rgb(0x6E7F4A), Tuft},
    {{"sand", "desert"}, Rgb(0xDFC588), Pebble},
    {{"snow", "ice"}, Rgb(0xE8F1F8), nullptr},
    {{"stone", "street"}, Rgb(0x9AA1AD), Pebble},
    {{"forest"}, Rgb(0x69A04C), Tuft},
    {{"meadow"}, Rgb(0x90BF5B), Flower},
    {{}, Grass, Tuft},  // for all other names
};

/// A hexagon with radius 1 and corners at +z and -z. Its top is at height 0, so that things stand on it.
void Tile(Shape& shape, const Color& color, const Words& words) {
    const Land& land = *std::find_if(Lands, std::end(Lands) - 1, [&](const Land& one) { return words.Has(one.words); });
    const bool isPlain = words.Has({"highlight"});
    const Color& top = isPlain ? color : land.color;
    shape.Turn({{0.97f, -0.35f}, {1, -0.07f}}, 6, Earth, false);
    shape.Turn({{1, -0.07f}, {0.95f, 0}}, 6, Shaded(top, 0.86f), false);
    shape.Turn({{0.95f, 0}, {0, 0}}, 6, top, false);
    if (isPlain || !land.strew) return;
    constexpr Vec3 Places[] = {
        {0.12f, 0, 0.76f}, {-0.56f, 0, 0.42f}, {0.6f, 0, -0.34f}, {-0.3f, 0, -0.7f}, {0.58f, 0, 0.4f}};
    float size = 1.3f;
    for (const Vec3& place : Places) {
        shape.SetPlace(place);
        land.strew(shape, size);
        size -= 0.15f;
    }
    shape.SetPlace({});
}

/// A bridge along x that spans a whole tile.
void Bridge(Shape& shape, const Color&, const Words&) {
    for (int i = -4; i <= 4; ++i) {
        const float x = 0.2f * static_cast<float>(i), y = 0.2f - 0.011f * static_cast<float>(i * i);
        shape.Box({x, y, 0}, {0.17f, 0.05f, 0.66f}, i % 2 ? Wood : Shaded(Wood, 0.88f));
        for (const float z : {-0.33f, 0.33f}) {
            shape.Box({x, y + 0.2f, z}, {0.21f, 0.04f, 0.05f}, DarkWood);
            if (i % 2 == 0) shape.Box({x, y + 0.05f, z}, {0.05f, 0.32f, 0.06f}, DarkWood);
        }
    }
}

void Flag(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.09f, 0}, {0.03f, 0.05f}, {0.025f, 1.25f}, {0, 1.28f}}, 7, Wood);
    for (int i = 0; i < 4; ++i) {  // each strip is shifted, so that the cloth looks wavy
        const float x0 = 0.02f + 0.15f * static_cast<float>(i), x1 = x0 + 0.15f;
        const float z0 = 0.05f * static_cast<float>(std::sin(i * 1.3)),
                    z1 = 0.05f * static_cast<float>(std::sin((i + 1) * 1.3));
        const Color shade = Shaded(color, i % 2 ? 0.88f : 1);
        shape.Face({x0, 0.78f, z0}, {x0, 1.2f, z0}, {x1, 1.18f, z1}, {x1, 0.78f, z1}, shade);
        shape.Face({x1, 0.78f, z1}, {x1, 1.18f, z1}, {x0, 1.2f, z0}, {x0, 0.78f, z0}, shade);
    }
}

void Sword(Shape& shape, const Color&, const Words&) {
    shape.Box({0, 0.42f, 0}, {0.09f, 0.7f, 0.025f}, Steel);
    shape.SetPlace({0, 0.8f, 0}, {}, {1, 1, 0.28f});
    shape.Turn({{0.063f, -0.03f}, {0, 0.09f}}, 4, Steel, false);
    shape.SetPlace({});
    shape.Box({0, 0.06f, 0}, {0.27f, 0.05f, 0.07f}, Gold);
    shape.Turn({{0.03f, -0.14f}, {0.03f, 0.05f}}, 7, Leather);
    shape.Ball({0, -0.16f, 0}, 0.045f, Gold, 8);
}

void Crystal(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0, 0}, {0.26f, 0.28f}, {0.2f, 0.62f}, {0, 0.95f}}, 6, color, false);
    shape.SetPlace({0.26f, 0, 0.05f}, Quat::Euler(0, 20, -24), {0.5f, 0.55f, 0.5f});
    shape.Turn({{0, 0}, {0.26f, 0.28f}, {0.2f, 0.62f}, {0, 0.95f}}, 6, Shaded(color, 0.85f), false);
}

void Plate(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.5f, 0}, {0.5f, 0.05f}, {0.44f, 0.08f}, {0, 0.08f}}, 24, color);
    shape.Turn({{0.47f, 0.067f}, {0.41f, 0.1f}, {0.38f, 0.082f}}, 24, Shaded(color, 1.25f));
}

/// The barrel, which turns by itself and shoots along z.
void Mortar(Shape& shape, const Color& color, const Words&) {
    shape.Limb({0, 0.2f, -0.12f}, {0, 0.58f, 0.2f}, 0.17f, 0.19f, Iron, 10);
    shape.Blob({0, 0.2f, -0.12f}, Vec3::One * 0.17f, Iron);
    shape.Limb({0, 0.52f, 0.15f}, {0, 0.6f, 0.217f}, 0.215f, 0.215f, Gold, 10);
    shape.Limb({0, 0.52f, 0.15f}, {0, 0.604f, 0.22f}, 0.14f, 0.14f, Ink, 10);
    shape.Box({0, 0.05f, 0}, {0.56f, 0.1f, 0.66f}, DarkWood);
    for (const float x : BothSides) {
        shape.Box({x * 0.22f, 0.2f, 0}, {0.07f, 0.26f, 0.42f}, color);
        shape.Limb({x * 0.26f, 0.17f, 0}, {x * 0.34f, 0.17f, 0}, 0.17f, 0.17f, Wood, 10);
        shape.Limb({x * 0.26f, 0.17f, 0}, {x * 0.37f, 0.17f, 0}, 0.05f, 0.05f, Iron);
    }
}

/// A summoned tree with leaves in the given colour.
void SpiritTree(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.2f, 0}, {0.1f, 0.16f}, {0.08f, 0.7f}}, 6, DarkWood, false);
    shape.Blob({0, 0.98f, 0}, {0.32f, 0.28f, 0.32f}, color);
    shape.Around(3, [&] {
        shape.Limb({0, 0.42f, 0}, {0, 0.72f, 0.26f}, 0.055f, 0.03f, DarkWood);
        shape.Blob({0, 0.76f, 0.27f}, {0.23f, 0.18f, 0.22f}, Shaded(color, 0.85f));
        shape.Blob({0.14f, 0.92f, 0.28f}, Vec3::One * 0.05f, Lerp(color, Color::White, 0.7f));
    });
}

/// An arrow that flies along +z.
void Arrow(Shape& shape, const Color& color, const Words&) {
    shape.Limb({0, 0, -0.5f}, {0, 0, -0.08f}, 0.016f, 0.016f, Wood, 4);
    shape.Limb({0, 0, -0.12f}, {0, 0, 0.03f}, 0.045f, 0, Steel, 4);
    shape.Limb({0, 0, -0.52f}, {0, 0, -0.34f}, 0.06f, 0, color, 3);
}

void Sphere(Shape& shape, const Color& color, const Words&) { shape.Ball({}, 0.5f, color, 10); }

/// A ring of chain around a unit's feet.
void Chain(Shape& shape, const Color& color, const Words&) {
    shape.Around(10, [&] {
        shape.Limb({-0.09f, 0.2f, 0.4f}, {0.09f, 0.2f, 0.4f}, 0.04f, 0.04f, color, 4);
        shape.Blob({0.13f, 0.2f, 0.39f}, Vec3::One * 0.04f, Iron);
    });
}

/// A jagged bolt from above.
void LightningBolt(Shape& shape, const Color& color, const Words&) {
    constexpr Vec3 Bends[] = {{0, 0.3f, 0},         {0.16f, 0.9f, 0.05f}, {-0.12f, 1.1f, 0},
                              {0.2f, 1.9f, -0.05f}, {-0.08f, 2.1f, 0},    {0.1f, 3.4f, 0}};
    for (size_t i = 1; i < std::size(Bends); ++i) shape.Limb(Bends[i - 1], Bends[i], 0.03f, 0.055f, color, 4);
}

constexpr Drawer Drawers[] = {
    {{"spirit_tree"}, SpiritTree},
    {{"mortar"}, Mortar},
    {{"arrow"}, Arrow},
    {{"ball"}, Sphere},
    {{"chain"}, Chain},
    {{"bolt"}, LightningBolt},
    {{"tile", "hex", "ground", "terrain"}, Tile},
    {{"tree", "forest", "fir", "pine", "bush", "wood"}, Tree},
    {{"bridge"}, Bridge},
    {{"mountain", "hill", "highground"}, Mountain},
    {{"rock", "stone", "boulder"}, Rock},
    {{"citadel"}, Citadel},
    {{"tower", "castle", "gate", "fort", "keep", "stronghold"}, Tower},
    {{"house", "village", "hut", "barracks", "shop", "forge", "building", "city", "town"}, House},
    {{"ship", "boat", "galley"}, Ship},
    {{"wagon"}, Wagon},
    {{"chest", "loot", "treasure"}, Chest},
    {{"barrel", "crate"}, Barrel},
    {{"flag", "banner"}, Flag},
    {{"sword", "weapon", "axe", "blade"}, Sword},
    {{"plate", "disc", "indicator", "marker"}, Plate},
    {{"gem", "crystal", "token", "prop", "shard"}, Crystal},
};

/// Returns the "shape" in the name's look, or the name itself.
std::string ShapeOf(std::string_view name) {
    const std::optional<Look> look = Looks::Current().Find(LookKind::Model, name);
    return std::string(look ? look->Text("shape") : LastPart(name));
}

/// Returns null if there is no such shape; the model is a figure then.
Things::Draw* FindDrawer(std::string_view shape) {
    if (Things::Draw* thing = Things::Find(shape)) return thing;
    const Words words(shape);
    for (const Drawer& drawer : Drawers)
        if (words.Has(drawer.words)) return drawer.draw;
    return nullptr;
}

/// A disc that is darkest in the centre.
Ptr<Mesh> MakeShadow() {
    auto mesh = Make<Mesh>("Shadow");
    constexpr int Sides = 20;
    const auto ring = [&](float radius, float alpha) {
        for (int side = 0; side < Sides; ++side) {
            const double angle = 2 * Pi * side / Sides;
            mesh->vertices.emplace_back(static_cast<float>(std::sin(angle)) * radius, 0.0f,
                                        static_cast<float>(std::cos(angle)) * radius);
            mesh->colors.emplace_back(0.05f, 0.07f, 0.16f, alpha);
        }
    };
    mesh->vertices.emplace_back();
    mesh->colors.emplace_back(0.05f, 0.07f, 0.16f, 0.5f);
    ring(0.62f, 0.42f);
    ring(1, 0);
    for (int side = 0; side < Sides; ++side) {
        const int a = 1 + side, b = 1 + (side + 1) % Sides;
        for (const int corner : {0, a, b, a, a + Sides, b, b, a + Sides, b + Sides}) mesh->triangles.push_back(corner);
    }
    mesh->Upload();
    return mesh;
}

/// Materials and meshes that all made-up models share.
struct Common {
    Ptr<Material> lit = Make<Material>(Shader::Lit, "Model");
    Ptr<Material> soft = Make<Material>(Shader::Unlit, "Shadow");
    Ptr<Mesh> shadow = MakeShadow();

    Common() { soft->SetRenderQueue(2900); }
};

}  // namespace

bool Models::IsModel(std::string_view name) {
    const std::string path = '/' + ToLower(name);
    return std::ranges::any_of(std::array{"/model", "/unit", "/prop", "/character", "/building"},
                               [&](const char* start) { return Contains(path, start); });
}

bool Models::IsFigure(std::string_view name) { return !FindDrawer(ShapeOf(name)); }

Ptr<Mesh> Models::MakeMesh(std::string_view name) {
    if (LastPart(name) == "Shadow") return MakeShadow();
    const std::string drawn = ShapeOf(name);
    Things::Draw* draw = FindDrawer(drawn);
    if (!draw) return Figures::Current().Get(name).Whole();
    const Look look = Looks::Current().Find(LookKind::Model, name).value_or(Look());
    Shape shape;
    shape.AddAt({}, {}, Vec3::One * look.Number("size", 1),
                [&] { draw(shape, look.Color("color", Pictures::ColorOf(LastPart(name))), Words(drawn)); });
    return shape.Finish(std::string(name));
}

Ptr<Template> Models::MakeModel(std::string_view name) {
    Common& common = Player::Current().Part<Common>();
    Builder builder(nullptr);
    SceneObject& root = builder.Add(std::string(LastPart(name)));
    const auto add = [&](SceneObject& object, const Ref<Mesh>& mesh, const Ptr<Material>& material) {
        static_cast<MeshFilter&>(builder.Add(object, Class::Of<MeshFilter>())).SetSharedMesh(mesh);
        static_cast<MeshRenderer&>(builder.Add(object, Class::Of<MeshRenderer>())).SetSharedMaterial(material);
    };
    // An asset of its own, because a template that contains a copy of this one may outlive it.
    const auto mesh = Assets::Load<Mesh>(name);
    const Bounds bounds = mesh->Bounds();
    add(root, mesh, common.lit);
    if (bounds.Min().y > -0.3f) {  // tiles reach below the ground and need no shadow
        SceneObject& shadow = builder.Add("Shadow", &root);
        const float x = bounds.extents.x * 1.15f, z = bounds.extents.z * 1.15f;
        shadow.Transform().SetLocalPosition({bounds.center.x + x * 0.12f, 0.012f, bounds.center.z + z * 0.1f});
        shadow.Transform().SetLocalScale({x, 1, z});
        add(shadow, common.shadow, common.soft);
    }
    builder.Finish();
    return Make<Template>(root);
}

}  // namespace engine
