#pragma once
#include "battle/view/scenery/BattlefieldLands.h"
#include "engine/drawing/madeup/Shape.h"
#include "features/worldmap/scenery/MapPlan.h"

namespace Diza {

/// Turns a plan into meshes. The hexagons are bent, so that no border is straight. Everything below the height 0 is
/// drawn as water. A vertex's u selects its pixel in the look-up texture, which has one for each shire in order, then
/// one for each province and one for the sea.
class MapPainter {
public:
    static constexpr float CellRadius = 0.9f;

    MapPainter(const MapPlan& plan, const BattlefieldLands& lands);

    /// Returns the names of the pixels, in order.
    std::vector<std::string> Table() const;
    const std::vector<std::string>& Provinces() const { return _provinces; }

    /// Returns the land and, as the second part, the sea. `pixelOfTriangle` gets the pixel of each triangle.
    Ptr<engine::Mesh> PaintGround(std::vector<uint16_t>& pixelOfTriangle) const;
    /// Returns the woods, mountains, roads and buildings of a province, as the second part what of them stands under
    /// water, such as the feet of a pier, and as the third the province's border.
    Ptr<engine::Mesh> PaintProvince(const std::string& province);

    // These return positions on the ground.
    Vec3 MiddleOf(MapPlan::Cell cell) const { return Sample(PatchOf(cell), 0, 0, 0).position; }
    Vec3 TokenOf(int place) const;
    Vec3 SiteOf(int place) const;

private:
    /// Position and colour of the land at one point, before it is bent.
    struct Soil {
        Vec3 position;
        Color color;
    };
    struct Patch {
        Soil middle;
        std::array<Soil, 6> corners;  // side n lies between the corners n and n + 1
    };
    /// The models that decorate a land's shires.
    struct Props {
        std::array<Ptr<engine::Mesh>, 3> trees;
        Ptr<engine::Mesh> mountain;
    };

    const BattlefieldLand& LandOf(int place) const;
    const Props& PropsOf(int place);
    Soil SoilOf(MapPlan::Cell cell) const;
    Patch PatchOf(MapPlan::Cell cell) const;
    /// `out` runs from the cell's middle (0) to its side (1), `along` from one corner of that side to the other.
    static Soil Sample(const Patch& patch, int side, float out, float along);
    float UOf(int pixel) const;
    int SeaPixel() const { return static_cast<int>(_plan.Places().size() + _provinces.size()); }

    /// `owner` is the shire to which the cell's land or its beach belongs.
    void AddCell(engine::Mesh& ground, MapPlan::Cell cell, int owner) const;
    void AddNature(engine::Shape& shape, MapPlan::Cell cell, const Patch& patch);
    void AddRoads(engine::Shape& shape, MapPlan::Cell cell, const Patch& patch) const;
    void AddBuildings(engine::Shape& shape, int place, const Patch& patch) const;
    void AddBorder(engine::Shape& shape, MapPlan::Cell cell, const Patch& patch) const;

    const MapPlan& _plan;
    const BattlefieldLands& _lands;
    std::vector<std::string> _provinces;
    std::map<const BattlefieldLand*, Props> _props;
};

}  // namespace Diza
