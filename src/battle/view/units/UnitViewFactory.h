#pragma once

#include "battle/view/units/UnitView.h"
#include "rules/definitions/IBattleDefinition.h"

namespace Diza {

class BattleRunnerPrototypes;
class IRegiment3DCreationService;
struct CharacterModelContainer;

/// Builds the views of units. The callback is called once, before the function returns or later, with null if the model
/// can't be built.
class IUnitViewFactory {
public:
    using ViewLoaded = std::function<void(Ptr<UnitView>)>;

    virtual ~IUnitViewFactory() = default;

    virtual void BuildView(const BattleLogic::IUnitDefinition& definition, BattleLogic::BaseUnit& unit, int playerIndex,
                           Link<TileView> tileView, ViewLoaded onModelLoaded) = 0;
    virtual void BuildView(const BattleLogic::IEnvironmentUnitDefinition& definition, BattleLogic::BaseUnit& unit,
                           Link<TileView> tileView, ViewLoaded onModelLoaded) = 0;
};

class UnitViewFactory final : public Object, public IUnitViewFactory {
public:
    UnitViewFactory(BattleRunnerPrototypes& prototypes, IRegiment3DCreationService& regiment3DCreationService)
        : _prototypes(prototypes), _regiment3DCreationService(regiment3DCreationService) {}

    void BuildView(const BattleLogic::IUnitDefinition& definition, BattleLogic::BaseUnit& unit, int playerIndex,
                   Link<TileView> tileView, ViewLoaded onModelLoaded) override;
    void BuildView(const BattleLogic::IEnvironmentUnitDefinition& definition, BattleLogic::BaseUnit& unit,
                   Link<TileView> tileView, ViewLoaded onModelLoaded) override;

private:
    struct Order {
        Link<BattleLogic::BaseUnit> unit;
        Ptr<const BattleLogic::IUnitViewDefinition> viewDefinition;  // null for the environment
        std::string holderName;
        int playerIndex;
        int plateIndex;
        Ref<TileView> tileView;
        ViewLoaded onModelLoaded;
    };

    std::function<void(const Ptr<CharacterModelContainer>&)> WhenAssembled(Order order);
    Ptr<UnitView> OnGotModel(const Order& order, const CharacterModelContainer& container);
    void InitModel(Unit3dView& view, engine::SceneObject& model);
    void AddWidgets(UnitView& view, BattleLogic::BaseUnit& unit, int plateIndex);
    void AddBasePlate(UnitView& view, int plateIndex);
    void DressForUnit(const CharacterModelContainer& container, const Order& order);

    BattleRunnerPrototypes& _prototypes;
    IRegiment3DCreationService& _regiment3DCreationService;
};

}  // namespace Diza
