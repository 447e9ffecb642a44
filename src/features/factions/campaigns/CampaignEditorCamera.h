#pragma once
#include "engine/drawing/RenderTexture.h"
#include "engine/scene/Component.h"
#include "engine/ui/UIPanel.h"

namespace Diza {

/// For authors: saves the whole campaign map as one picture, beside the map's file. It is a component of a camera's
/// object.
class CampaignEditorCamera final : public engine::Component {
public:
    /// The file is written when the camera draws next.
    void BakeMap(std::string targetFile);

    void OnCreated() override;

    FIELDS(_chapterWidth, _chapterHeight, _chapterCount)

private:
    void BeforeDrawing();
    void AfterDrawing();
    /// Whether a picture was requested. Without a main camera, the request is dropped.
    bool CanBake();

    bool _shouldBakeMap = false;
    std::string _targetFolder;  // the complete path of the file
    int _chapterWidth = 1600;
    int _chapterHeight = 820;
    int _chapterCount = 5;
    engine::PanelClipping _originalClipping = engine::PanelClipping::None;
    Ref<engine::UIPanel> _mainMapPanel;
    Ptr<engine::RenderTexture> _picture;
};

}  // namespace Diza
