#include "features/factions/campaigns/CampaignEditorCamera.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Graphics.h"
#include "engine/storage/files.h"
#include "features/factions/campaigns/CampaignMapView.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

void CampaignEditorCamera::OnCreated() {
    const Ref<engine::Camera> camera = Get<engine::Camera>();
    camera->beforeDrawing.Add(this, &CampaignEditorCamera::BeforeDrawing);
    camera->afterDrawing.Add(this, &CampaignEditorCamera::AfterDrawing);
}

void CampaignEditorCamera::BakeMap(std::string targetFile) {
    _shouldBakeMap = true;
    _targetFolder = std::move(targetFile);
}

bool CampaignEditorCamera::CanBake() {
    if (_shouldBakeMap && !engine::Camera::Main()) {
        _shouldBakeMap = false;
        DebugLog::Error("Main Camera not found. Baking Map aborted.");
    }
    return _shouldBakeMap;
}

void CampaignEditorCamera::BeforeDrawing() {
    if (!CanBake()) return;
    const Ref<CampaignMapView> map = Ref(Object().Parent())->GetInChildren<CampaignMapView>();
    _mainMapPanel = map->Get<engine::UIPanel>();
    _picture = Make<engine::RenderTexture>(_chapterWidth * _chapterCount, _chapterHeight);
    engine::Camera::Main()->SetTargetTexture(_picture.Get());
    _originalClipping = _mainMapPanel->Clipping();
    _mainMapPanel->SetClipping(engine::PanelClipping::None);
    Ref(map->Get<engine::UIScrollView>())->ResetPosition();
}

void CampaignEditorCamera::AfterDrawing() {
    if (!_picture || !CanBake()) return;
    _shouldBakeMap = false;
    engine::Camera::Main()->SetTargetTexture(nullptr);
    _mainMapPanel->SetClipping(_originalClipping);
    engine::WriteFile(_targetFolder,
                      engine::Graphics::EncodePng(*engine::Graphics::ReadPixels(*std::exchange(_picture, nullptr))));
    DebugLog::Info("Saved png to {0}.", _targetFolder);
}

}  // namespace Diza
