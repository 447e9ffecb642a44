#include "battle/view/board/TileItemView.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/view/board/TapTarget.h"
#include "battle/view/board/TileView.h"
#include "engine/animation/Animator.h"
#include "foundation/logging/faults.h"
#include "visuals/EffectServices.h"
#include "visuals/LoadOrNone.h"

namespace Diza {

void TIleItem3dView::SetFlag(const char* name) {
    if (auto* animator = _mesh ? _mesh->Get<engine::Animator>() : nullptr) animator->SetBool(name, true);
}

void TIleItem3dView::Destroy() {
    if (_mesh) _mesh->Destroy();
}

BITQueue& TileItemView::BITQueue() {
    if (!_bitQueue) _bitQueue = BITSystem::CreateNewQueue();
    return *_bitQueue;
}

void TileItemView::StartQueue() {
    if (const Ref<engine::SceneObject> model = _view.GetRootTransform())
        BITSystem::StartQueue(PtrTo(&BITQueue()), *model);
}

void TileItemView::SetPosition(const Vec3& position) { _holder->Transform().SetPosition(position); }

void TileItemViewFactory::BuildView(BattleLogic::TileItem& item, TileView& tileView,
                                    const BattleLogic::IItemData& itemData,
                                    std::function<void(Ptr<TileItemView>)> onLoad) {
    const PrefabAssetReference reference = UiUtils::Templates().BattleFieldModelEntries.GetByName(itemData.ItemId);
    const auto build = [&item, reference, id = itemData.ItemId, position = tileView.Position(),
                        tile = BattleLogic::AxialCoord{tileView.X(), tileView.Y()},
                        onLoad = std::move(onLoad)](Ref<engine::SceneObject> source) {
        if (!source)
            return RecordFault("[TileItemViewFactory]",
                               "TileItemViewFactory: Could not load asset with id " + reference.ToString() + " ");
        engine::SceneObject& holder = engine::SceneObject::Make("Item_" + id);
        engine::SceneObject& model = *engine::Instantiate(source.Get(), &holder);
        model.Transform().SetLocalPosition(Vec3::Zero);
        model.AddComponent<TapTarget>().Init([tile] { return tile; });
        const Ptr<TileItemView> view = Make<TileItemView>(item, TIleItem3dView(model), holder);
        view->SetPosition(position);
        onLoad(view);
    };
    LoadOrNone<engine::SceneObject>(EffectServices::Resources(), reference, Guard(this, build));
}

}  // namespace Diza
