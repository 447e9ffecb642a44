#include "battle/view/board/GroundMark.h"
#include "battle/view/scenery/tileMeshes.h"
#include "engine/content/Assets.h"
#include "engine/content/Resources.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "main/classes.h"
#include "support/SteppedEngine.h"
#include "support/game/Record.h"

namespace Diza {
namespace {

using BattleLogic::TileTypes;

/// What code paints on a battle's ground, laid out in rows of five and compared with small pictures.
class PaintedGround : public testing::Test {
protected:
    PaintedGround() {
        ListClasses();
        auto& camera = engine.Add<engine::Camera>("Camera");
        camera.SetMain(true);
        camera.SetBackground(Color::FromBytes(0x50, 0x60, 0x50));
        camera.SetOrthographic(true);
        camera.SetOrthographicSize(2.1f);
        camera.Transform().SetRotation(Quat::Euler(60, 0, 0));
        camera.Transform().SetPosition(camera.Transform().Rotation() * Vec3(0, 0, -10));
    }

    void LayOut(engine::SceneObject& thing) {
        constexpr int Columns = 5, Rows = 4;
        const int place = static_cast<int>(_names.size());
        if (place == Columns * Rows) throw GameError("there is no room for " + thing.Name());
        thing.Transform().SetPosition(
            {1.1f * static_cast<float>(place % Columns - Columns / 2), 0,
             1.15f * (static_cast<float>(Rows - 1) / 2 - static_cast<float>(place / Columns))});
        _names.push_back(thing.Name());
        _shown.push_back(&thing);
    }
    void Compare(Record& record, const std::string& chapter) {
        record.Expect(chapter, {Join(std::exchange(_names, {}), ", ")}, [this] {
            engine.Step();
            return engine::SmallPicture::Now();
        });
        for (engine::SceneObject* thing : std::exchange(_shown, {})) thing->Destroy();
        engine.Step();
    }

    SteppedEngine engine{{.display = engine::Display::OffScreen, .width = 512, .height = 384}};

private:
    Lines _names;
    std::vector<engine::SceneObject*> _shown;
};

TEST_F(PaintedGround, EachTileLooksAsRecordedInEachLand) {
    std::vector<TileLook> looks;
    for (const base::EnumRow& type : NamesOf<TileTypes>().rows)
        looks.push_back(
            {.type = static_cast<TileTypes>(type.value), .variant = static_cast<int>(type.value) % TileVariants});
    for (const TileTypes type : {TileTypes::Default, TileTypes::Forest, TileTypes::Village})
        looks.push_back({.type = type, .isOnBoard = false});
    for (const int height : {1, 2}) looks.push_back({.height = height, .variant = height});

    Record record("battle/view/tiles");
    const auto lit = Make<engine::Material>(engine::Shader::Lit);
    for (const auto& [name, land] : engine::Resources::Load<BattlefieldLands>("Settings/BattlefieldLands")->lands) {
        for (const TileLook& look : looks) {
            auto& filter = engine.Add<engine::MeshFilter>(std::string(NameOf(look.type)) +
                                                          (look.isOnBoard ? "" : " around the board") +
                                                          (look.height ? Format(" at height {0}", {look.height}) : ""));
            filter.SetMesh(MakeTileMesh(look, land));
            filter.Object().AddComponent<engine::MeshRenderer>().SetMaterial(lit);
            if (look.type == TileTypes::Tower)
                filter.Transform().SetRotation(Quat::Euler(0, 120, 0));  // shows its steps
            LayOut(filter.Object());
        }
        Compare(record, name);
    }
}

TEST_F(PaintedGround, EachMarkLooksAsRecorded) {
    Record record("battle/view/marks");
    const auto prototypes = engine::Assets::Load<engine::SceneObject>("battle/Prototypes");
    for (const GroundMark* mark : prototypes->GetAllInChildren<GroundMark>(engine::Search::All)) {
        engine::SceneObject& copy = *engine::Instantiate(&mark->Object());
        copy.SetName(mark->Name());
        copy.SetActive(true);
        LayOut(copy);
    }
    Compare(record, "on the ground");
}

}  // namespace
}  // namespace Diza
