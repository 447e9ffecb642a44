/*
 * Builds the world map's meshes from a plan of hexagonal cells. Each cell becomes a patch of a
 * middle and six corners, and Sample turns a place in that patch into a bent point with height and
 * colour. Ground, trees, roads, buildings and borders all take their positions from Sample, which
 * keeps them aligned although the cells are distorted. The finished triangles are then cut at the
 * water line, and the u of each vertex ties it to a pixel of the look-up texture.
 */
#include "features/worldmap/scenery/MapPainter.h"

#include "features/worldmap/scenery/mapModels.h"
#include "features/worldmap/view/ShireVisualStateManager.h"
#include "visuals/scenery/scatter.h"

namespace Diza {

namespace {

constexpr int Rings = 4;  // rings of triangles in a cell
// Must stay above 0, and SeaDepth below it: Sample tells land from sea by the sign of the middle's
// height, and DivideAtWater cuts at 0.
constexpr float LandHeight = 0.15f;
constexpr float SeaDepth = -0.2f;
constexpr Color Beach = Color::FromBytes(0xEE, 0xDB, 0xA4);
constexpr Color RoadDust = Color::FromBytes(0xD8, 0xBC, 0x84);

/// Smooth noise between -1 and 1.
float Swell(const Vec3& point, float wavelength, int purpose) {
    const float x = point.x / wavelength, z = point.z / wavelength;
    // Rounds down rather than towards 0, so that the fraction stays between 0 and 1 for negative
    // positions too: x = -0.3 gives column -1 and the fraction 0.7.
    const int column = static_cast<int>(std::floor(x)), row = static_cast<int>(std::floor(z));
    // Flat at both ends, so the noise has no creases where two squares of the grid meet.
    const auto ease = [](float t) { return t * t * (3 - 2 * t); };
    const auto inRow = [&](int at) {
        return Lerp(Scatter(column, at, purpose), Scatter(column + 1, at, purpose), ease(x - column));
    };
    return 2 * Lerp(inRow(row), inRow(row + 1), ease(z - row)) - 1;
}

// Measures from the water's surface where the ground lies below it. With `by` 0.02, a height of
// -0.1 becomes 0.02 and one of 0.06 becomes 0.08.
Vec3 Lifted(const Vec3& point, float by) { return {point.x, std::max(point.y, 0.0f) + by, point.z}; }

void AppendWithUv(engine::Mesh& to, const engine::Mesh& part, Vec2 uv) {
    // Has to be read before the vertices are added, because the part's corners count from 0:
    // behind 10 vertices, corner 2 becomes 12. The resize below fills only the new places, so `to`
    // must have had one uv for each vertex.
    const int first = static_cast<int>(to.vertices.size());
    to.vertices.insert(to.vertices.end(), part.vertices.begin(), part.vertices.end());
    to.normals.insert(to.normals.end(), part.normals.begin(), part.normals.end());
    to.colors.insert(to.colors.end(), part.colors.begin(), part.colors.end());
    to.uvs.resize(to.vertices.size(), uv);
    for (const int corner : part.triangles) to.triangles.push_back(first + corner);
}

/// Puts what lies below the height 0 behind the rest, as the mesh's second part, and divides the triangles that cross
/// it. Returns for each triangle the number of the one that it was, or was a piece of.
std::vector<size_t> DivideAtWater(engine::Mesh& mesh) {
    struct Part {
        std::vector<int> triangles;
        std::vector<size_t> origins;
    };
    Part land, sea;
    std::vector<int> dry, wet;
    for (size_t triangle = 0; triangle < mesh.triangles.size() / 3; ++triangle) {
        dry.clear();
        wet.clear();
        for (size_t corner = 0; corner < 3; ++corner) {
            const int from = mesh.triangles[3 * triangle + corner],
                      to = mesh.triangles[3 * triangle + (corner + 1) % 3];
            // Copies, because the vertices may move in memory when the cut adds one.
            const float start = mesh.vertices[from].y, end = mesh.vertices[to].y;
            (start >= 0 ? dry : wet).push_back(from);
            if ((start >= 0) == (end >= 0)) continue;
            // The new vertex belongs to both pieces. Its number is noted before the vertex itself
            // is appended, while the size is still that number.
            for (std::vector<int>* piece : {&dry, &wet}) piece->push_back(static_cast<int>(mesh.vertices.size()));
            // The share of the edge at which the height is 0: from 0.15 down to -0.05 it is 0.15 /
            // 0.2 = 0.75. Empty lists stay empty, as the ground has no normals here.
            const auto divide = [&, shore = start / (start - end)](auto& ofVertices) {
                if (!ofVertices.empty()) ofVertices.push_back(Lerp(ofVertices[from], ofVertices[to], shore));
            };
            divide(mesh.vertices);
            divide(mesh.normals);
            divide(mesh.colors);
            divide(mesh.uvs);
        }
        // Each piece is a fan around its first corner, in the old winding order. A triangle with
        // two dry corners leaves four dry corners, thus two triangles, and three wet ones, thus
        // one. An empty piece adds nothing.
        for (const auto& [piece, part] : {std::pair(&dry, &land), {&wet, &sea}})
            for (size_t last = 2; last < piece->size(); ++last) {
                part->triangles.insert(part->triangles.end(), {piece->at(0), piece->at(last - 1), piece->at(last)});
                part->origins.push_back(triangle);
            }
    }
    // The second part's start, counted in corners and not in triangles. It must be taken before
    // the sea is appended.
    mesh.parts = {static_cast<int>(land.triangles.size())};
    land.triangles.insert(land.triangles.end(), sea.triangles.begin(), sea.triangles.end());
    mesh.triangles = std::move(land.triangles);
    land.origins.insert(land.origins.end(), sea.origins.begin(), sea.origins.end());
    return land.origins;
}

// Corners aren't shared between triangles, so that cells side by side can carry different u
// values.
void AddGroundCorner(engine::Mesh& ground, const Vec3& position, const Color& color, Vec2 uv) {
    ground.triangles.push_back(static_cast<int>(ground.vertices.size()));
    ground.vertices.push_back(position);
    ground.colors.push_back(color);
    ground.uvs.push_back(uv);
}

}  // namespace

// Keeps references to both arguments, which must outlive the painter. Provinces are numbered by
// their first appearance among the places, and that order fixes their pixels.
MapPainter::MapPainter(const MapPlan& plan, const BattlefieldLands& lands) : _plan(plan), _lands(lands) {
    for (const MapPlan::Place& place : plan.Places())
        if (!std::ranges::count(_provinces, place.province)) _provinces.push_back(place.province);
}

// The order must match UOf's callers and SeaPixel(): with 30 shires and 4 provinces, the provinces
// have the pixels 30 to 33 and the sea 34.
std::vector<std::string> MapPainter::Table() const {
    std::vector<std::string> names;
    for (const MapPlan::Place& place : _plan.Places()) names.push_back(place.id);
    names.insert(names.end(), _provinces.begin(), _provinces.end());
    names.emplace_back("Sea");
    return names;
}

// The half aims at the pixel's middle instead of its edge. In a texture 64 pixels wide, pixel 3
// gets 3.5 / 64, about 0.055.
float MapPainter::UOf(int pixel) const {
    return (pixel + 0.5f) / ShireVisualStateManager::PixelCountFor(SeaPixel() + 1);
}

// An unknown land name falls back to the first land, so the list must not be empty. The sea has no
// place, which is why SoilOf tests for it first.
const BattlefieldLand& MapPainter::LandOf(int place) const {
    const BattlefieldLand* named = _lands.lands.Find(_plan.Places().at(place).land);
    return named ? *named : _lands.lands.ItemAt(0).second;
}

// The ground

MapPainter::Soil MapPainter::SoilOf(MapPlan::Cell cell) const {
    const int owner = _plan.OwnerOf(cell);
    const bool isSea = owner == MapPlan::Sea;
    // Columns are 1.35 apart and rows about 1.56; odd columns are shifted by half a row. `& 1`
    // also gives 1 for negative odd columns, where `% 2` would give -1.
    return {{1.5f * CellRadius * cell.column, isSea ? SeaDepth : LandHeight,
             -std::numbers::sqrt3_v<float> * CellRadius * (cell.row + 0.5f * (cell.column & 1))},
            isSea ? Beach : LandOf(owner).ground};
}

MapPainter::Patch MapPainter::PatchOf(MapPlan::Cell cell) const {
    Patch patch{SoilOf(cell), {}};
    for (int corner = 0; corner < 6; ++corner) {
        // Three cells meet at a corner, and each of them computes the same mean, so their patches
        // join. One land cell and two of sea give (0.15 - 0.2 - 0.2) / 3, about -0.08, which puts
        // this corner under water.
        const Soil a = SoilOf(cell.Neighbour(corner)), b = SoilOf(cell.Neighbour(corner + 5));
        patch.corners[corner] = {(patch.middle.position + a.position + b.position) / 3,
                                 Lerp(Lerp(a.color, b.color, 0.5f), patch.middle.color, 1 / 3.0f)};
    }
    return patch;
}

MapPainter::Soil MapPainter::Sample(const Patch& patch, int side, float out, float along) {
    const Soil &from = patch.corners[side], &to = patch.corners[(side + 1) % 6];
    const Vec3 rim = Lerp(from.position, to.position, along), flat = Lerp(patch.middle.position, rim, out);
    // Land stays high around the middle and drops towards the side, while the sea bed slopes
    // evenly. Both reach the rim's height at `out` 1, so neighbouring cells meet.
    const float height = Lerp(patch.middle.position.y, rim.y, patch.middle.position.y > 0 ? out * out : out);
    // Fades out with depth: it is 0 at SeaDepth and at most 0.04 from the height 0 upwards.
    const float relief = Swell(flat, 0.45f, 1) * 0.2f * std::min(height - SeaDepth, 0.2f);
    // The shift depends only on the unbent position, so a point on a shared side moves alike for
    // both cells. It can exceed a cell's radius, so positions must come from Sample and not from
    // the plan's grid.
    const Vec3 bent(flat.x + 0.8f * Swell(flat, 8, 2) + 0.19f * Swell(flat, 1.3f, 3), height + relief,
                    flat.z + 0.9f * Swell(flat, 7, 4) + 0.19f * Swell(flat, 1.3f, 5));
    const Color color = Lerp(patch.middle.color, Lerp(from.color, to.color, along), out * out);
    // Runs from Beach at the height 0.015 to the soil's own colour at 0.065; 0.04 gives half of
    // each.
    return {bent, Lerp(Beach, color, (bent.y - 0.015f) / 0.05f)};
}

void MapPainter::AddCell(engine::Mesh& ground, MapPlan::Cell cell, int owner) const {
    const Patch patch = PatchOf(cell);
    const bool isLand = _plan.OwnerOf(cell) != MapPlan::Sea;
    const float u = UOf(owner);
    for (int side = 0; side < 6; ++side) {
        const int beyond = _plan.OwnerOf(cell.Neighbour(side));
        // Only a side between two shires counts. There v rises from 0 at the middle to 1 at the
        // rim; elsewhere it stays 0.
        const bool isBorder = isLand && beyond != MapPlan::Sea && beyond != owner;
        Soil points[Rings + 1][Rings + 1];
        // Ring n has n + 1 points. Ring 0 is the middle alone, where step / ring would divide by
        // 0.
        for (int ring = 0; ring <= Rings; ++ring)
            for (int step = 0; step <= ring; ++step)
                points[ring][step] = Sample(patch, side, 1.0f * ring / Rings, ring ? 1.0f * step / ring : 0);

        const auto triangle = [&](std::array<std::pair<int, int>, 3> corners) {
            for (const auto& [ring, step] : corners)
                AddGroundCorner(ground, points[ring][step].position, points[ring][step].color,
                                {u, isBorder ? 1.0f * ring / Rings : 0});
        };
        for (int ring = 0; ring < Rings; ++ring)
            for (int step = 0; step <= ring; ++step) {
                // The rings have 1, 3, 5 and 7 triangles, which makes 16 for a side and 96 for a
                // cell.
                triangle({{{ring, step}, {ring + 1, step + 1}, {ring + 1, step}}});
                if (step < ring) triangle({{{ring, step}, {ring, step + 1}, {ring + 1, step + 1}}});
            }
    }
}

Ptr<engine::Mesh> MapPainter::PaintGround(std::vector<uint16_t>& pixelOfTriangle) const {
    std::map<MapPlan::Cell, int> cells = _plan.Land();
    // Walks the plan's own map and not the growing copy, which would spread the beach ever
    // further. Cells already entered keep their owner, so water between two shires goes to the
    // first one visited.
    for (const auto& [cell, owner] : _plan.Land())  // shallow water, whose beach belongs to a shire beside it
        for (int side = 0; side < 6; ++side) cells.try_emplace(cell.Neighbour(side), owner);

    const auto ground = Make<engine::Mesh>("Ground");
    std::vector<uint16_t> pixels;
    for (const auto& [cell, owner] : cells) {
        AddCell(*ground, cell, owner);
        // Fills in only the triangles that this cell has just added. A water cell gets the sea's
        // pixel here, although its u still names the shire of its beach.
        pixels.resize(ground->triangles.size() / 3, _plan.OwnerOf(cell) == MapPlan::Sea ? SeaPixel() : owner);
    }
    // A wide floor just below the sea bed, so that the two don't coincide.
    for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(-1, -1), Vec2(1, 1), Vec2(1, -1)})
        AddGroundCorner(*ground, {corner.x * 150, SeaDepth - 0.01f, corner.y * 150}, Beach, {UOf(SeaPixel()), 0});
    pixels.resize(ground->triangles.size() / 3, SeaPixel());

    // The division reorders and multiplies the triangles, so the pixels are looked up by origin.
    // The results are appended: the list should come in empty to match the triangle numbers.
    for (const size_t origin : DivideAtWater(*ground)) pixelOfTriangle.push_back(pixels[origin]);
    ground->Upload();
    return ground;
}

// Objects on the land

Vec3 MapPainter::TokenOf(int place) const {
    // Beside a site the token moves out on side 3, opposite the site's own side 0; otherwise it
    // stands in the middle.
    return Sample(PatchOf(_plan.HeartOf(place)), 3, _plan.Places()[place].site ? 0.62f : 0, 0.2f).position;
}

Vec3 MapPainter::SiteOf(int place) const { return Sample(PatchOf(_plan.HeartOf(place)), 0, 0.16f, 0.8f).position; }

const MapPainter::Props& MapPainter::PropsOf(int place) {
    const BattlefieldLand& land = LandOf(place);
    Props& props = _props[&land];
    // The mountain is made last, so its presence shows that the land's whole set is ready.
    if (props.mountain) return props;
    for (float light = 0.85f; Ptr<engine::Mesh> & tree : props.trees) {
        engine::Shape shape;
        AddMapTree(shape, land, light);
        tree = shape.Finish("Tree");
        light += 0.16f;
    }
    engine::Shape shape;
    AddMountain(shape, land);
    props.mountain = shape.Finish("Mountain");
    return props;
}

void MapPainter::AddNature(engine::Shape& shape, MapPlan::Cell cell, const Patch& patch) {
    const int owner = _plan.OwnerOf(cell);
    const Props& props = PropsOf(owner);
    int draws = 0;
    // Depends on the cell and a running count, so the order of the calls is part of the result: an
    // extra draw changes all that follow in this cell.
    const auto chance = [&] { return Scatter(cell.column, cell.row, ++draws); };
    const auto plant = [&](const engine::Mesh& mesh, int side, float out, float size) {
        const Vec3 place = Sample(patch, side, out, chance()).position;
        if (place.y > 0.055f)
            shape.Append(mesh, Matrix::TRS(place, Quat::Euler(0, 360 * chance(), 0), Vec3::One * size));
    };

    const bool isHeart = _plan.IsHeart(cell);
    const bool isRange = !isHeart && chance() < LandOf(owner).highland;
    if (isRange) plant(*props.mountain, 0, 0, 1 + 0.4f * chance());
    // The chance for each of the five tries on a side. A woodland of 0.3 gives 0.33 in a heart,
    // 0.15 in a range and 0.66 elsewhere.
    const float woodland = LandOf(owner).woodland * (isHeart ? 1.1f : isRange ? 0.5f : 2.2f);
    const float clearing = isRange || (isHeart && _plan.Places()[owner].site) ? 0.78f : isHeart ? 0.55f : 0.15f;
    for (int side = 0; side < 6; ++side) {
        if (isRange && chance() < 0.6f) plant(*props.mountain, side, 0.55f, 0.5f + 0.4f * chance());
        if (_plan.HasRoad(cell, side)) continue;
        // The square root favours the rim, where a side's wedge is wider: a draw of 0.25 lands
        // halfway between the clearing and 0.92.
        for (int tree = 0; tree < 5; ++tree)
            if (chance() < woodland)
                plant(*props.trees[tree % 3], side, Lerp(clearing, 0.92f, std::sqrt(chance())),
                      0.7f + 0.45f * chance());
    }
}

void MapPainter::AddRoads(engine::Shape& shape, MapPlan::Cell cell, const Patch& patch) const {
    constexpr int Pieces = 8;
    for (int side = 0; side < 6; ++side) {
        if (!_plan.HasRoad(cell, side)) continue;
        // Draws dashes from 0.05 to 0.2, from 0.3 to 0.45 and so on up to 0.95, with gaps of 0.1.
        for (int piece = 1; piece < Pieces; piece += 2) {
            const Vec3 from = Lifted(Sample(patch, side, (piece - 0.6f) / Pieces, 0.5f).position, 0.02f);
            const Vec3 to = Lifted(Sample(patch, side, (piece + 0.6f) / Pieces, 0.5f).position, 0.02f);
            const Vec3 right = Cross(Vec3::Up, to - from).Normalized() * 0.028f;
            shape.Face(from - right, to - right, to + right, from + right, Lerp(RoadDust, Color::Black, 0.2f));
        }
    }
}

void MapPainter::AddBuildings(engine::Shape& shape, int place, const Patch& patch) const {
    const std::optional<PointOfInterestType> site = _plan.Places()[place].site;
    if (!site) return shape.AddAt(Sample(patch, 2, 0.5f, 0.1f).position, {}, [&] { AddHamlet(shape, LandOf(place)); });
    shape.AddAt(SiteOf(place), {}, Vec3::One * 0.95f, [&] { AddSite(shape, *site, LandOf(place)); });

    using enum PointOfInterestType;
    const std::optional<int> shore = _plan.ShoreOf(place);
    if (!shore || (site != Harbour && site != WarHarbour && site != NorthHarbour && site != PVSE)) return;
    // Both points are bent, so the pier follows the real shore. Dropping the heights below keeps
    // it level, at the water's surface.
    const Vec3 root = Sample(patch, *shore, 0.8f, 0.5f).position, out = root - MiddleOf(_plan.HeartOf(place));
    shape.AddAt({root.x, 0, root.z}, Quat::LookRotation({out.x, 0, out.z}), [&] { AddPier(shape); });
}

void MapPainter::AddBorder(engine::Shape& shape, MapPlan::Cell cell, const Patch& patch) const {
    const std::string& province = _plan.Places()[_plan.OwnerOf(cell)].province;
    for (int side = 0; side < 6; ++side) {
        const int beyond = _plan.OwnerOf(cell.Neighbour(side));
        // The coast counts as a border as well. The sea is tested first because it is no index
        // into the places.
        if (beyond != MapPlan::Sea && _plan.Places()[beyond].province == province) continue;
        const auto at = [&](float out, int step) {
            return Lifted(Sample(patch, side, out, 1.0f * step / Rings).position, 0.025f);
        };
        // Uses as many steps as the ground has along a side, so the strip follows its edge. It is
        // lifted slightly more than the roads, whose ends it overlaps.
        for (int step = 0; step < Rings; ++step)
            shape.Face(at(0.92f, step), at(0.92f, step + 1), at(1, step + 1), at(1, step),
                       Color::FromBytes(0xFF, 0xCF, 0x45));
    }
}

Ptr<engine::Mesh> MapPainter::PaintProvince(const std::string& province) {
    const auto mesh = Make<engine::Mesh>(province);
    engine::Shape border;
    for (const auto& [cell, owner] : _plan.Land()) {
        if (_plan.Places()[owner].province != province) continue;
        const Patch patch = PatchOf(cell);
        // One shape for each cell, since u depends on the cell's shire. The border has a single u
        // and is gathered for the whole province.
        engine::Shape shape;
        AddNature(shape, cell, patch);
        AddRoads(shape, cell, patch);
        if (_plan.IsHeart(cell)) AddBuildings(shape, owner, patch);
        AppendWithUv(*mesh, *shape.Finish({}), {UOf(owner), 0});
        AddBorder(border, cell, patch);
    }
    // Must come before the border is appended: it sets the parts anew, and the border is to stay
    // whole as the third one.
    DivideAtWater(*mesh);
    mesh->parts.push_back(static_cast<int>(mesh->triangles.size()));
    const auto pixel = _plan.Places().size() + (std::ranges::find(_provinces, province) - _provinces.begin());
    AppendWithUv(*mesh, *border.Finish({}), {UOf(static_cast<int>(pixel)), 0});
    mesh->Upload();
    return mesh;
}

}  // namespace Diza
