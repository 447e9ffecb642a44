#pragma once

#include "engine/scene/SceneObject.h"
#include "rules/definitions/IBattleDefinition.h"

namespace BattleLogic {
class TileItem;
}

namespace Diza {

class BITQueue;
class TileView;

/// The model of an item. Its animator shows how the item leaves the board.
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

/// The view of loot that lies on a tile.
class TileItemView final : public Object {
public:
    TileItemView(BattleLogic::TileItem& item, TIleItem3dView view, Ref<engine::SceneObject> holder)
        : _item(item), _view(view), _holder(holder) {}

    BattleLogic::TileItem& Item() const { return _item; }
    /// The item's floating texts, created at first use.
    Diza::BITQueue& BITQueue();
    void StartQueue();
    void SetPosition(const Vec3& position);
    /// Shows that the item is collected.
    void Remove() { _view.Animate(); }
    /// Shows that the item is lost.
    void Fail() { _view.Fail(); }

private:
    BattleLogic::TileItem& _item;
    TIleItem3dView _view;
    Ref<engine::SceneObject> _holder;
    Ptr<Diza::BITQueue> _bitQueue;
};

/// Loads the models of items. Destroying the factory cancels loads that are under way.
class TileItemViewFactory final : public Object {
public:
    /// If the model is missing, this reports an error and never calls back.
    void BuildView(BattleLogic::TileItem& item, TileView& tileView, const BattleLogic::IItemData& itemData,
                   std::function<void(Ptr<TileItemView>)> onLoad);
};

}  // namespace Diza
