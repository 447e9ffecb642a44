#pragma once
#include "engine/drawing/RenderTexture.h"
#include "engine/scene/Component.h"
#include "engine/ui/UIPanel.h"

namespace Diza {

/// For authors: saves the whole campaign map beside it as one picture. It stands on a camera's object.
class CampaignEditorCamera final : public engine::Component {
public:
    /// The file is written when the camera next draws.
    void BakeMap(std::string targetFile);

    void OnCreated() override;

    FIELDS(_chapterWidth, _chapterHeight, _chapterCount)

private:
    void BeforeDrawing();
    void AfterDrawing();
    /// Without a main camera the request is dropped.
    bool CanBake();

    bool _shouldBakeMap = false;
    std::string _targetFolder;  // the file's whole path
    int _chapterWidth = 1600;
    int _chapterHeight = 820;
    int _chapterCount = 5;
    engine::PanelClipping _originalClipping = engine::PanelClipping::None;
    Ref<engine::UIPanel> _mainMapPanel;
    Ptr<engine::RenderTexture> _picture;
};

}  // namespace Diza
