#include "features/worldmap/scenery/mapModels.h"

namespace Diza {

namespace {
namespace Paint {

constexpr Color Timber = Color::FromBytes(0x6E, 0x48, 0x2C);
constexpr Color Planks = Color::FromBytes(0xB9, 0x8B, 0x58);
constexpr Color Stone = Color::FromBytes(0xB4, 0xB7, 0xBE);
constexpr Color DarkStone = Color::FromBytes(0x55, 0x50, 0x5E);
constexpr Color Sandstone = Color::FromBytes(0xEE, 0xCF, 0x94);
constexpr Color Plaster = Color::FromBytes(0xF6, 0xEC, 0xD4);
constexpr Color Red = Color::FromBytes(0xC8, 0x46, 0x32);
constexpr Color Blue = Color::FromBytes(0x3A, 0x6F, 0xC4);
constexpr Color Green = Color::FromBytes(0x3F, 0x9B, 0x62);
constexpr Color Gold = Color::FromBytes(0xFF, 0xC8, 0x3C);
constexpr Color Thatch = Color::FromBytes(0xD2, 0xAA, 0x52);
constexpr Color Purple = Color::FromBytes(0x95, 0x52, 0xCC);
constexpr Color Glow = Color::FromBytes(0x7C, 0xF0, 0xFF);
constexpr Color Black = Color::FromBytes(0x26, 0x22, 0x28);
constexpr Color Snow = Color::FromBytes(0xC6, 0xD3, 0xE4);

}  // namespace Paint

/// Assembles buildings. Positions are x and z. Walls reach into the ground, since it is not level.
class Mason {
public:
    explicit Mason(engine::Shape& shape) : _shape(shape) {}

    void Site(PointOfInterestType type, const BattlefieldLand& land) {
        using enum PointOfInterestType;
        using namespace Paint;
        const bool isArid = land.trees == TreeKind::Palm || land.trees == TreeKind::Dead;
        switch (type) {
        case Default:
            Tower({0, 0.2f}, 0.1f, 0.42f, Plaster, Blue);
            House({-0.26f, 0.05f}, 1, 25, Red);
            House({0.26f, 0.08f}, 1, -30, Red);
            return House({0, -0.16f}, 0.9f, 90, Thatch);
        case Harbour:
            Tower({-0.28f, 0.12f}, 0.085f, 0.55f, Plaster, Red);
            House({0.05f, 0.14f}, 1.35f, 80, Blue);
            return House({-0.02f, -0.2f}, 0.9f, 10, Red);
        case WarHarbour:
            Gate(DarkStone, Red, 0.26f);
            return House({0, 0.26f}, 1.3f, 90, Red);
        case NorthHarbour:
            Tower({0.26f, 0.16f}, 0.06f, 0.6f, Plaster, Green);
            Dome({-0.08f, 0.1f}, 0.18f, Green);
            return Dome({-0.3f, -0.14f}, 0.1f, Plaster);
        case Maranya:
            Dome({0, 0.14f}, 0.21f, Blue);
            for (const float x : engine::BothSides) Tower({0.32f * x, 0}, 0.055f, 0.55f, Plaster, Gold);
            return;
        case Boss:
            Palisade(0.42f);
            Tent({0, 0.06f}, 0.26f, isArid ? Purple : Red);
            return Flag({0, 0.36f, 0.06f}, Black);
        case PVSE:
            Palisade(0.4f);
            Tower({0.04f, 0.08f}, 0.14f, 0.4f, Timber, Black);
            return Tent({-0.18f, -0.12f}, 0.14f, Thatch);
        case BrigandStronghold:
            Tent({-0.18f, 0.05f}, 0.2f, Black);
            Tent({0.2f, 0.12f}, 0.16f, Red);
            return Flag({0.02f, 0, -0.15f}, Black);
        case Merchant:
            House({0, 0.16f}, 1.4f, 90, Green);
            Tent({-0.24f, -0.16f}, 0.14f, Gold);
            return Tent({0.14f, -0.2f}, 0.12f, Red);
        case BoosterMerchant:
            _shape.Turn({{0.17f, -0.1f}, {0.19f, 0.2f}}, 7, Timber, false);
            _shape.Turn({{0.3f, 0.18f}, {0.1f, 0.38f}, {0, 0.64f}}, 7, Purple, false);
            for (const float x : engine::BothSides) Totem({0.33f * x, -0.14f}, Plaster);
            return;
        case GateToPvP:
            return Gate(Stone, Red, 0.3f);
        case EastGate:
            return Gate(Plaster, Blue, 0.28f);
        case SkyArch:
            return Arch();
        case Nordvig:
            House({0, 0.12f}, 1.8f, 90, Snow, Timber);
            House({-0.26f, -0.2f}, 0.9f, 15, Snow, Timber);
            return Flag({0.3f, 0, -0.18f}, Blue);
        case FactionTavern:
            House({-0.06f, 0.1f}, 1.7f, 0, Red, Planks);
            return House({0.2f, 0.12f}, 1.1f, 90, Red, Planks);
        case Alliance:
            House({0, 0.1f}, 1.9f, 90, Blue);
            for (const float x : engine::BothSides) Tower({0.32f * x, -0.06f}, 0.085f, 0.42f, Plaster, Blue);
            return Flag({0, 0.46f, 0.1f}, Gold);
        case Stronghold:
            return Castle(isArid ? Sandstone : Stone, Red);
        case FinalBoss:
            Castle(DarkStone, Purple);
            return _shape.Limb({0, 0.6f, 0}, {0, 1.1f, 0}, 0.07f, 0, Glow, 4);
        case Fairies:
            _shape.Around(7, [&] { Toadstool({0, 0.34f}, 0.6f); });
            return Toadstool({0, 0}, 1.7f);
        case TempleOfTheEternalSun:
            return Temple();
        case PyramidStronghold:
            for (const float x : engine::BothSides)
                _shape.Limb({0.45f * x, -0.1f, -0.35f}, {0.45f * x, 0.45f, -0.35f}, 0.07f, 0.03f, Sandstone, 4);
            return _shape.Box({}, {0.8f, 0.08f, 0.8f}, Sandstone);
        }
    }

    void Model(MapModelKind kind) {
        using enum MapModelKind;
        using namespace Paint;
        switch (kind) {
        case Ship:
            return Vessel(Plaster, Blue);
        case PirateShip:
            return Vessel(Black, Red);
        case Pyramid:
            return At({}, 1, 45, [&] {
                _shape.Turn({{0.52f, 0}, {0.12f, 0.5f}}, 4, Sandstone, false);
                _shape.Turn({{0.12f, 0.5f}, {0, 0.65f}}, 4, Gold, false);
            });
        case Mule:
            _shape.Box({0, 0.1f, 0}, {0.18f, 0.08f, 0.07f}, DarkStone);
            _shape.Box({0.11f, 0.16f, 0}, {0.07f, 0.06f, 0.05f}, DarkStone);
            for (const float x : engine::BothSides) _shape.Box({0.07f * x, 0, 0}, {0.03f, 0.14f, 0.06f}, DarkStone);
            return _shape.Box({0, 0.14f, 0}, {0.09f, 0.08f, 0.12f}, Thatch);
        case Sheep:
            _shape.Blob({0, 0.09f, 0}, {0.085f, 0.06f, 0.055f}, Snow);
            _shape.Box({0.09f, 0.1f, 0}, {0.05f, 0.045f, 0.04f}, Black);
            for (const float x : engine::BothSides) _shape.Box({0.045f * x, 0, 0}, {0.02f, 0.06f, 0.05f}, Black);
            return;
        case Gull:
            _shape.Blob({0, 0, 0}, {0.02f, 0.018f, 0.06f}, Snow);
            for (const float x : engine::BothSides)
                _shape.Face({0, 0, 0.03f}, {0.09f * x, 0.04f, 0.02f}, {0.17f * x, 0.01f, -0.03f}, {0, 0, -0.02f}, Snow);
            return;
        case Lighthouse:
            _shape.Turn({{0.1f, -0.1f}, {0.06f, 0.62f}, {0.1f, 0.64f}, {0, 0.64f}}, 8, Plaster, false);
            return _shape.Blob({0, 0.72f, 0}, Vec3::One * 0.075f, Gold);
        case TavernSign:
            return Flag({}, Gold);
        case Cloud:
            for (int puff = -2; puff <= 2; ++puff) {
                const float size = 0.42f - 0.08f * std::abs(puff);
                _shape.Ball({0.3f * puff, 0, 0.16f * (puff % 2)}, size, Snow, 10);
            }
            return;
        case Token:
            _shape.Turn({{0.2f, -0.06f}, {0.2f, 0.03f}, {0.15f, 0.07f}, {0, 0.07f}}, 10, DarkStone, false);
            return _shape.Limb({}, {0, 0.36f, 0.05f}, 0.03f, 0.025f, Timber);
        case Exclamation:
            _shape.Limb({0, 0.72f, 0}, {0, 1.2f, 0}, 0.05f, 0.11f, Gold);
            return _shape.Blob({0, 0.58f, 0}, Vec3::One * 0.08f, Gold);
        }
    }

    void House(Vec2 place, float size, float yaw, const Color& roof, const Color& wall = Paint::Plaster) {
        At(place, size, yaw, [&] {
            _shape.Box({0, 0.04f, 0}, {0.18f, 0.2f, 0.24f}, wall);
            _shape.Roof({0, 0.2f, 0}, {0.23f, 0.12f, 0.28f}, roof);
            _shape.Box({0, 0.04f, -0.12f}, {0.05f, 0.1f, 0.01f}, Paint::Black);
            _shape.Box({0, 0.07f, 0}, {0.19f, 0.04f, 0.04f}, Paint::Black);
        });
    }

    void Dome(Vec2 place, float radius, const Color& color) {
        At(place, radius, 0, [&] {
            _shape.Box({0, 0.3f, 0}, {2, 1.6f, 2}, Paint::Sandstone);
            _shape.Box({0, 0.35f, -1}, {0.5f, 0.8f, 0.05f}, Paint::Timber);
            _shape.Turn({{0.8f, 1.1f}, {0.85f, 1.4f}, {0.5f, 1.85f}, {0, 2.15f}}, 8, color, false);
        });
    }

private:
    template <class Draw>
    void At(Vec2 place, float size, float yaw, const Draw& draw) {
        _shape.AddAt({place.x, 0, place.y}, Quat::Euler(0, yaw, 0), Vec3::One * size, draw);
    }

    void Tower(Vec2 place, float radius, float height, const Color& wall, const Color& roof) {
        At(place, 1, 0, [&] {
            _shape.Turn({{radius * 1.1f, -0.1f}, {radius, height}}, 8, wall, false);
            _shape.Turn({{radius * 1.4f, height}, {0, height + radius * 2.4f}}, 8, roof, false);
            _shape.Box({0, height * 0.7f, -radius}, {radius * 0.45f, 0.07f, 0.02f}, Paint::Black);
        });
    }

    void Tent(Vec2 place, float radius, const Color& color) {
        At(place, radius, 0, [&] {
            _shape.Turn({{0.9f, -0.4f}, {0.85f, 0.55f}}, 7, Paint::Thatch, false);
            _shape.Turn({{1.05f, 0.5f}, {0.3f, 1.1f}, {0, 1.6f}}, 7, color, false);
        });
    }

    void Flag(const Vec3& foot, const Color& color) {
        _shape.Limb(foot, foot + Vec3::Up * 0.38f, 0.012f, 0.012f, Paint::Timber, 4);
        _shape.Box(foot + Vec3(0.09f, 0.31f, 0), {0.18f, 0.12f, 0.012f}, color);
    }

    void Totem(Vec2 place, const Color& color) {
        _shape.Limb({place.x, -0.1f, place.y}, {place.x, 0.28f, place.y}, 0.02f, 0.02f, Paint::Timber, 4);
        _shape.Blob({place.x, 0.3f, place.y}, Vec3::One * 0.05f, color);
    }

    void Toadstool(Vec2 place, float size) {
        At(place, size, 0, [&] {
            _shape.Turn({{0.05f, -0.1f}, {0.035f, 0.17f}}, 5, Paint::Plaster, false);
            _shape.Turn({{0.15f, 0.15f}, {0.1f, 0.24f}, {0, 0.28f}}, 7, size > 1 ? Paint::Purple : Paint::Red, false);
        });
    }

    void Palisade(float radius) {
        _shape.Around(22, [&] {
            _shape.Limb({0, -0.1f, radius}, {0, 0.24f, radius * 1.08f}, 0.06f, 0, Paint::Timber, 4);
        });
    }

    void Gate(const Color& wall, const Color& roof, float halfWidth) {
        _shape.Box({0, 0.12f, 0}, {2 * halfWidth, 0.44f, 0.14f}, wall);
        _shape.Box({0, 0.08f, 0}, {0.2f, 0.32f, 0.16f}, Paint::Timber);
        for (const float x : engine::BothSides) Tower({halfWidth * x, 0}, 0.11f, 0.46f, wall, roof);
        Flag({0, 0.3f, 0}, roof);
    }

    void Castle(const Color& wall, const Color& roof) {
        _shape.Box({0, 0.04f, 0}, {0.56f, 0.3f, 0.5f}, wall);
        _shape.Box({0, 0.03f, -0.25f}, {0.12f, 0.2f, 0.02f}, Paint::Black);
        for (const float x : engine::BothSides)
            for (const float z : engine::BothSides) Tower({0.28f * x, 0.25f * z}, 0.08f, 0.28f, wall, roof);
        Tower({}, 0.13f, 0.5f, wall, roof);
    }

    void Arch() {
        const auto rim = [](int stone) {
            const auto angle = static_cast<float>(Pi * (stone - 1.5) / 7);
            return Vec3(0.32f * std::cos(angle), 0.22f + 0.36f * std::sin(angle), 0);
        };
        for (int stone = 0; stone < 10; ++stone)
            _shape.Limb(rim(stone), rim(stone + 1), 0.075f, 0.065f, Paint::Stone, 5);
        _shape.Blob({0, 0.24f, 0}, {0.28f, 0.32f, 0.02f}, Paint::Glow);
        _shape.Box({}, {0.7f, 0.08f, 0.36f}, Paint::Stone);
    }

    void Temple() {
        for (int step = 0; step < 3; ++step)
            _shape.Box({0, 0.1f * step, 0}, Vec3(0.76f - 0.18f * step, 0.14f, 0.66f - 0.16f * step), Paint::Sandstone);
        for (const float x : engine::BothSides)
            _shape.Box({0.13f * x, 0.38f, 0}, {0.06f, 0.26f, 0.06f}, Paint::Plaster);
        _shape.Blob({0, 0.6f, 0}, {0.17f, 0.17f, 0.04f}, Paint::Gold);
    }

    void Vessel(const Color& sails, const Color& flag) {
        _shape.Slab({{-0.3f, 0.15f}, {-0.25f, -0.02f}, {0.2f, -0.02f}, {0.38f, 0.14f}}, 0.18f, Paint::Timber);
        _shape.Box({-0.02f, 0.15f, 0}, {0.5f, 0.01f, 0.14f}, Paint::Planks);
        _shape.Box({-0.23f, 0.18f, 0}, {0.14f, 0.09f, 0.19f}, Paint::Timber);
        Flag({0, 0.3f, 0}, flag);
        _shape.Limb({0, 0.1f, 0}, {0, 0.3f, 0}, 0.014f, 0.012f, Paint::Timber, 4);
        _shape.Slab({{0.02f, 0.2f}, {0.34f, 0.2f}, {0.02f, 0.54f}}, 0.02f, sails);
        _shape.Slab({{-0.02f, 0.25f}, {-0.26f, 0.27f}, {-0.2f, 0.5f}, {-0.02f, 0.54f}}, 0.02f, sails);
    }

    engine::Shape& _shape;
};

}  // namespace

void AddMapModel(engine::Shape& shape, MapModelKind kind) { Mason(shape).Model(kind); }

void AddSite(engine::Shape& shape, PointOfInterestType type, const BattlefieldLand& land) {
    Mason(shape).Site(type, land);
}

void AddHamlet(engine::Shape& shape, const BattlefieldLand& land) {
    Mason mason(shape);
    if (land.trees == TreeKind::Palm) return mason.Dome({}, 0.085f, Paint::Plaster);
    const bool isRuin = land.trees == TreeKind::Dead;
    mason.House({-0.1f, 0}, 0.7f, 20, isRuin ? Paint::Planks : Paint::Red, isRuin ? Paint::Stone : Paint::Plaster);
    if (!isRuin) mason.House({0.12f, 0.03f}, 0.55f, -55, Paint::Thatch);
}

void AddMapTree(engine::Shape& shape, const BattlefieldLand& land, float light) {
    const Color leaves(land.leaves.r * light, land.leaves.g * light, land.leaves.b * light, 1);
    const bool isTall = land.trees == TreeKind::Palm || land.trees == TreeKind::Dead;
    shape.Turn({{0.02f, -0.04f}, {0.012f, isTall ? 0.24f : 0.1f}}, 3, Paint::Timber, false);
    switch (land.trees) {
    case TreeKind::Leafy:
        return shape.Turn({{0.06f, 0.06f}, {0.12f, 0.15f}, {0.08f, 0.25f}, {0, 0.28f}}, 5, leaves, false);
    case TreeKind::Fir:
        return shape.Turn({{0.11f, 0.05f}, {0.04f, 0.2f}, {0.075f, 0.19f}, {0, 0.37f}}, 5, leaves, false);
    case TreeKind::Palm:
        return shape.Around(5, [&] {
            shape.Face({0, 0.24f, 0}, {-0.04f, 0.27f, 0.08f}, {0, 0.2f, 0.17f}, {0.04f, 0.27f, 0.08f}, leaves);
        });
    case TreeKind::Dead:
        return shape.Around(3, [&] { shape.Limb({0, 0.12f, 0}, {0, 0.24f, 0.09f}, 0.012f, 0, leaves, 3); });
    }
}

void AddMountain(engine::Shape& shape, const BattlefieldLand& land) {
    const Color rock = Lerp(Color::FromBytes(0x86, 0x80, 0x80), land.ground, 0.25f);
    if (land.trees == TreeKind::Palm)  // a mesa
        return shape.Turn({{0.46f, -0.1f}, {0.3f, 0.1f}, {0.25f, 0.32f}, {0, 0.34f}}, 6,
                          Lerp(land.ground, Paint::Red, 0.25f), false);
    shape.Turn({{0.52f, -0.1f}, {0.3f, 0.25f}, {0.15f, 0.5f}}, 5, rock, false);
    shape.Turn({{0.15f, 0.5f}, {0, 0.74f}}, 5, land.trees == TreeKind::Dead ? Paint::DarkStone : Paint::Snow, false);
}

void AddPier(engine::Shape& shape) {
    shape.Box({0, 0.08f, 0.25f}, {0.14f, 0.03f, 0.6f}, Paint::Planks);
    for (const float x : engine::BothSides)
        for (const float z : {0.25f, 0.52f}) shape.Box({0.08f * x, 0.05f, z}, {0.03f, 0.18f, 0.03f}, Paint::Timber);
}

}  // namespace Diza
