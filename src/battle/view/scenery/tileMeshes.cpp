#include "battle/view/scenery/tileMeshes.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/madeup/Shape.h"

namespace Diza {

namespace {

using BattleLogic::TileTypes;

constexpr float StepHeight = 0.22f;
constexpr float TowerHeight = 0.42f;
constexpr float WaterLevel = -0.1f;
constexpr float BridgeDeck = 0.04f;

constexpr Color Earth = Color::FromBytes(0x8A, 0x6A, 0x48);
constexpr Color Timber = Color::FromBytes(0x7A, 0x52, 0x33);
constexpr Color Planks = Color::FromBytes(0xB9, 0x8B, 0x58);
constexpr Color Stone = Color::FromBytes(0x9A, 0x9F, 0xA8);
constexpr Color Track = Color::FromBytes(0xC9, 0xAE, 0x7C);
constexpr Color Grain = Color::FromBytes(0xE2, 0xC0, 0x52);
constexpr Color Mire = Color::FromBytes(0x4F, 0x5F, 0x3C);
constexpr Color Plaster = Color::FromBytes(0xF0, 0xE4, 0xC8);
constexpr Color RoofTiles = Color::FromBytes(0xB8, 0x4A, 0x35);

/// Returns the point at this distance from the tile's centre, in the direction of a corner (0 to 5) or between two
/// corners.
Vec3 Towards(float corner, float distance, float y = 0) {
    const float angle = corner * std::numbers::pi_v<float> / 3;
    return {std::cos(angle) * distance, y, std::sin(angle) * distance};
}

void HexagonTop(engine::Shape& shape, float radius, float y, const Color& color) {
    const auto at = [&](int corner) { return Towards(corner, radius, y); };
    shape.Face(at(3), at(2), at(1), at(0), color);
    shape.Face(at(0), at(5), at(4), at(3), color);
}

/// Draws one tile: first its ground, then the objects on it.
class TilePainter {
public:
    TilePainter(const TileLook& look, const BattlefieldLand& land) : _look(look), _land(land) {}

    Ptr<engine::Mesh> Paint() {
        const bool isWet =
            _look.type == TileTypes::Water || _look.type == TileTypes::Bridge || _look.type == TileTypes::Harbour;
        const float top = isWet ? WaterLevel : _look.height * StepHeight;
        _shape.AddAt({0, top, 0}, {}, Vec3::One, [this] { PaintProps(); });
        PaintGround(top, isWet ? _land.water : GroundColor());
        return _shape.Finish("Tile");
    }

private:
    Color Lit(const Color& color, float light = 1) const {
        const float factor = light * (_look.isOnBoard ? 1 : 0.8f);
        return {color.r * factor, color.g * factor, color.b * factor, 1};
    }

    Color GroundColor() const {
        switch (_look.type) {
        case TileTypes::Forest:
            return Lerp(_land.ground, _land.leaves, 0.4f);
        case TileTypes::Swamp:
            return Lerp(_land.ground, Mire, 0.8f);
        case TileTypes::Road:
        case TileTypes::Village:
            return Lerp(_land.ground, Track, 0.75f);
        case TileTypes::CropField:
            return Lerp(Earth, Grain, 0.45f);
        case TileTypes::Rock:
            return Lerp(_land.ground, Stone, 0.4f);
        default:
            return _land.ground;
        }
    }

    /// On the board, a bevel marks the border between two tiles.
    void PaintGround(float top, const Color& color) {
        const float light = 1 + 0.025f * (_look.variant - 1) + 0.06f * _look.height;
        const float inner = _look.isOnBoard && top >= 0 ? TileEdge - 0.025f : TileEdge,
                    rim = top - (TileEdge - inner) / 2;
        HexagonTop(_shape, inner, top, Lit(color, light));
        if (top < 0) return;
        for (int corner = 0; corner < 6; ++corner) {
            const auto band = [&](float radius, float high, float low, const Color& paint) {
                _shape.Face(Towards(corner, radius, high), Towards(corner + 1, radius, high),
                            Towards(corner + 1, TileEdge, low), Towards(corner, TileEdge, low), paint);
            };
            if (inner < TileEdge) band(inner, top, rim, Lit(color, 0.8f * light));
            band(TileEdge, rim, WaterLevel, Lit(Lerp(Earth, color, _look.isOnBoard ? 0.2f : 0.8f), 1.25f));
        }
    }

    void PaintProps() {
        const float turn = static_cast<float>(_look.variant);
        switch (_look.type) {
        case TileTypes::Forest:
            // Tall trees stand behind the regiment, small ones beside it.
            for (const auto& [corner, size] : {std::pair{0.95f, 1.0f}, {2.05f, 0.9f}, {3.1f, 0.62f}, {5.9f, 0.66f}})
                if (_look.isOnBoard || corner < 3) Tree(Towards(corner + 0.08f * turn, 0.34f), size + 0.05f * turn);
            if (!_look.isOnBoard) Tree(Towards(4 + 0.4f * turn, 0.18f), 1.15f);
            return;
        case TileTypes::Village:
            House(Towards(1.05f, 0.31f), 15);
            return House(Towards(2.3f, 0.32f), -60);
        case TileTypes::Swamp:
            for (int pool = 0; pool < 3; ++pool) {
                _shape.AddAt(Towards(2 * pool + turn, 0.22f), {}, {1.2f, 1, 0.9f},
                             [&] { HexagonTop(_shape, 0.13f, 0.004f, Lit(Lerp(_land.water, Mire, 0.55f))); });
                Tuft(Towards(2 * pool + 1 + turn, 0.34f), 0.2f, Lerp(_land.leaves, Grain, 0.35f));
            }
            return;
        case TileTypes::Rock:
            Boulder({0, 0, 0.04f}, 0.3f, 0.42f + 0.08f * turn);
            Boulder(Towards(3.6f + turn, 0.27f), 0.15f, 0.2f);
            return Boulder(Towards(5.3f + turn, 0.28f), 0.11f, 0.12f);
        case TileTypes::CropField:
            for (int row = -2; row <= 2; ++row)
                _shape.Roof({0.14f * row, 0.03f, 0}, {0.1f, 0.06f, 0.76f - 0.11f * std::abs(row)}, Lit(Grain));
            return;
        case TileTypes::Bridge:
            return Bridge();
        case TileTypes::Tower:
            return Tower();
        case TileTypes::Road:
            return Boulder(Towards(2 * turn + 0.5f, 0.32f), 0.035f, 0.03f);
        case TileTypes::Default:
            if (_look.variant > 0) Tuft(Towards(2.3f * turn, 0.3f), 0.08f, Lerp(_land.ground, _land.leaves, 0.6f));
            return;
        default:
            return;
        }
    }

    void Tree(const Vec3& place, float size) {
        _shape.AddAt(place, Quat::Euler({0, 70 * size, 0}), Vec3::One * size, [&] {
            const Color leaves = Lit(_land.leaves, 0.75f + 0.3f * size);
            if (_land.trees == TreeKind::Fir) {
                _shape.Turn({{0.09f, 0.45f}, {0, 0.66f}}, 6, leaves, false);
                _shape.Turn({{0.14f, 0.29f}, {0, 0.554f}}, 6, leaves, false);
                return _shape.Turn({{0.18f, 0.1f}, {0, 0.46f}}, 6, leaves, false);
            }
            const bool isBare = _land.trees == TreeKind::Palm || _land.trees == TreeKind::Dead;
            _shape.Turn({{0.035f, 0}, {0.02f, isBare ? 0.45f : 0.2f}}, 4, Lit(Timber), false);
            if (_land.trees == TreeKind::Leafy)
                _shape.Turn({{0, 0.13f}, {0.16f, 0.2f}, {0.19f, 0.33f}, {0.12f, 0.47f}, {0, 0.52f}}, 6, leaves, false);
            for (int branch = 0; isBare && branch < 6; branch += _land.trees == TreeKind::Palm ? 1 : 2) {
                const bool isFrond = _land.trees == TreeKind::Palm;
                _shape.SetPlace({0, isFrond ? 0.45f : 0.2f + 0.04f * branch, 0},
                                Quat::Euler({isFrond ? 105.0f : 50.0f, 60.0f * branch, 0}), {1, 1, 0.3f});
                _shape.Turn({{0.01f, 0}, {isFrond ? 0.06f : 0.02f, 0.1f}, {0, 0.25f}}, 4, leaves, false);
            }
        });
    }

    void House(const Vec3& place, float yaw) {
        _shape.AddAt(place, Quat::Euler({0, yaw, 0}), Vec3::One, [&] {
            _shape.Box({0, 0.08f, 0}, {0.2f, 0.16f, 0.24f}, Lit(Plaster));
            _shape.Roof({0, 0.22f, 0}, {0.26f, 0.13f, 0.28f}, Lit(RoofTiles));
            _shape.Box({0, 0.05f, -0.12f}, {0.06f, 0.1f, 0.01f}, Lit(Timber));
        });
    }

    void Boulder(const Vec3& place, float radius, float height) {
        _shape.AddAt(place, Quat::Euler({0, 400 * radius + 40.0f * _look.variant, 0}), {1, 1, 0.85f}, [&] {
            _shape.Turn({{radius, 0}, {0.8f * radius, 0.55f * height}, {0.35f * radius, height}, {0, height}}, 5,
                        Lit(Lerp(Stone, _land.ground, 0.2f)), false);
        });
    }

    void Tuft(const Vec3& place, float height, const Color& color) {
        for (int blade = -1; blade <= 1; ++blade)
            _shape.AddAt(place, Quat::Euler({0, 0, 25.0f * blade}), Vec3::One, [&] {
                _shape.Turn({{0.014f, 0}, {0, height}}, 3, Lit(color), false);
            });
    }

    void Bridge() {
        const float deck = BridgeDeck - WaterLevel;
        for (int plank = -3; plank <= 3; ++plank)
            _shape.Box({0, deck - 0.02f, 0.135f * plank}, {0.48f, 0.04f, 0.125f}, Lit(Planks, plank % 2 ? 1 : 0.92f));
        for (const float side : {-0.25f, 0.25f}) {
            _shape.Box({side, deck + 0.09f, 0}, {0.025f, 0.025f, 0.86f}, Lit(Timber));
            for (const float along : {-0.4f, 0.0f, 0.4f})
                _shape.Box({side, 0.13f, along}, {0.045f, 0.26f, 0.045f}, Lit(Timber));
        }
    }

    void Tower() {
        _shape.Turn({{0.36f, 0},
                     {0.32f, TowerHeight - 0.1f},
                     {0.39f, TowerHeight - 0.06f},
                     {0.39f, TowerHeight},
                     {0, TowerHeight}},
                    8, Lit(Stone), false);
        for (int merlon = 0; merlon < 6; ++merlon)
            _shape.Box(Towards(merlon, 0.34f, TowerHeight + 0.035f), {0.09f, 0.07f, 0.09f}, Lit(Stone, 1.1f));
        for (int step = 0; step < 3; ++step) {
            const float height = TowerHeight * (3 - step) / 4;
            _shape.Box({0, height / 2, 0.36f + 0.06f * step}, {0.2f, height, 0.07f}, Lit(Planks));
        }
    }

    const TileLook& _look;
    const BattlefieldLand& _land;
    engine::Shape _shape;
};

}  // namespace

Ptr<engine::Mesh> MakeTileMesh(const TileLook& look, const BattlefieldLand& land) {
    return TilePainter(look, land).Paint();
}

float StandingHeight(const TileLook& look) {
    if (look.type == TileTypes::Bridge) return BridgeDeck;
    return look.height * StepHeight + (look.type == TileTypes::Tower ? TowerHeight : 0);
}

Ptr<engine::Mesh> MakeTileCollisionMesh() {
    engine::Shape shape;
    HexagonTop(shape, TileEdge, 0, Color::White);
    return shape.Finish("TileCollision");
}

}  // namespace Diza
