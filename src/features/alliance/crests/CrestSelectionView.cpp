#include "features/alliance/crests/CrestSelectionView.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/input/Collider.h"

namespace Diza {

void CrestSelectionView::Initialize(const CrestSelectionViewData& viewData) {
    selectButton->SetClickable(false);
    selectionMark->SetActive(false);
    if (std::exchange(_isInitialized, true)) return;
    for (const std::string& crestId : viewData.AvailableCrest) AddCrest(crestId, viewData);
    grid->Reposition();
}

void CrestSelectionView::AddCrest(const std::string& crestId, const CrestSelectionViewData& viewData) {
    const auto crest = UiUtils::ResourcesManager().InstantiatePrefabAt(viewData.CrestStorage.GetPrefab(crestId), Vec3(),
                                                                       grid->Object(), crestId);
    if (!crest) return;
    crest->Transform().SetLocalScale(Vec3::One * 0.6f);
    crest->AddComponent<engine::BoxCollider>().SetSize({200, 200, 0});
    crest->AddComponent<engine::UIButton>().clicks.Add(this, [this, crestId, crest] { Select(crestId, *crest); });
    SetVfxSortOrder(crest, viewData.CrestVfxSortOrder);
}

void CrestSelectionView::Select(const std::string& crestId, const engine::SceneObject& crest) {
    _selectedCrestId = crestId;
    selectButton->SetClickable(true);
    selectionMark->SetActive(true);
    selectionMark->Transform().SetPosition(crest.Transform().Position());
}

void CrestSelectionView::OnSelectTapped() {
    OnCrestSelected.Raise(_selectedCrestId);
    Hide();
}

void AllianceCrestSelectViewButton::OnCreated() {
    if (vfx) UiUtils::ResourcesManager().InstantiatePrefabAt(vfx, Vec3(), Object());
}

}  // namespace Diza
