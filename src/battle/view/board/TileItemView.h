#pragma once

#include "battle/definitions/IBattleDefinition.h"
#include "engine/scene/SceneObject.h"

namespace BattleLogic {
class TileItem;
}

namespace Diza {

class BITQueue;
class TileView;

/// The model of an item, whose animator shows how it leaves the board.
class TIleItem3dView {
public:
    explicit TIleItem3dView(Ref<engine::SceneObject> mesh) : _mesh(mesh) {}

    void Animate() { SetFlag("Start"); }
    void Fail() { SetFlag("Fail"); }
    Ref<engine::SceneObject> GetRootTransform() const { return _mesh; }
    void Destroy();

private:
    void SetFlag(const char* name);

    Ref<engine::SceneObject> _mesh;
};

/// What shows loot that lies on a tile.
class TileItemView final : public Object {
public:
    TileItemView(BattleLogic::TileItem& item, TIleItem3dView view, Ref<engine::SceneObject> holder)
        : _item(item), _view(view), _holder(holder) {}

    BattleLogic::TileItem& Item() const { return _item; }
    /// Its floating texts; made at first use.
    Diza::BITQueue& BITQueue();
    void StartQueue();
    void SetPosition(const Vec3& position);
    /// Shows that it is collected.
    void Remove() { _view.Animate(); }
    /// Shows that it is lost.
    void Fail() { _view.Fail(); }

private:
    BattleLogic::TileItem& _item;
    TIleItem3dView _view;
    Ref<engine::SceneObject> _holder;
    Ptr<Diza::BITQueue> _bitQueue;
};

/// Loads the models of items. A load that is under way ends with the factory.
class TileItemViewFactory final : public Object {
public:
    /// A model that is missing is reported, and nobody is called.
    void BuildView(BattleLogic::TileItem& item, TileView& tileView, const BattleLogic::IItemData& itemData,
                   std::function<void(Ptr<TileItemView>)> onLoad);
};

}  // namespace Diza
