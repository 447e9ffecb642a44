#pragma once
#include "base/Event.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Fingerprint.h"
#include <filesystem>

namespace engine {

class Camera;
class Object;
class RenderTexture;

/// Draws each frame that differs from the last: the cameras in order of depth onto the screen's picture, then that onto
/// the window. A part of the player.
class Drawing {
public:
    static Drawing& Current();

    Drawing();
    ~Drawing();

    void Frame();
    void Render(Camera& camera);
    void DrawLater(Mesh& mesh, const Matrix& matrix, Material& material, int layer);
    void Copy(Texture& source, RenderTexture& target, Material* material);
    bool TakePicture(const std::filesystem::path& file);
    /// For measuring; else a game off the screen draws when a picture is taken.
    bool drawsEachFrame = false;
    /// Off the screen as in a window: a frame is drawn when it differs from the last one.
    bool drawsChanges = false;
    /// Nobody looks at an off-screen picture until one is taken: it is drawn then.
    bool IsWatched() const;

    /// Of the last frame, for measuring.
    struct Figures {
        int drawCalls = 0;
        double seconds = 0;  // all of the drawing
        double driver = 0;   // the thread's time inside the graphics driver, in the whole frame
        double panels = 0;   // of the drawing, for bringing panels up to date
        double lists = 0;    // and for finding and sorting what is seen
    };
    const Figures& LastFigures() const { return _figures; }

private:
    struct Queued {
        Ref<Mesh> mesh;
        Ref<Material> material;
        Matrix place;
        int layer;
    };
    /// The screen's picture: smoothed edges first, then one pixel for each.
    struct Screen {
        GpuThing frame, color, depth;
        Ptr<RenderTexture> picture;
    };
    template <class Action>
    void TryOnce(const Object& object, const Action& action);
    /// Something that the fingerprint can't see has changed.
    void Invalidate() { ++_unseenChanges; }
    bool HasChanged();
    void DrawOwed();
    DrawList& Collect(Camera& camera, const std::vector<Queued>& queue);
    void SortCameras();
    void BeginPicture();
    void EndPicture();
    void Draw(Camera& camera, bool isLater);
    void DrawSeen(Camera& camera, const std::vector<Queued>& queue);
    void PreparePanels();
    void PrepareScreen();
    void Resolve();
    void ApplyRamp(Camera& camera);
    DrawList& List();

    std::unique_ptr<DrawList> _list;
    std::vector<std::unique_ptr<PanelQuads>> _panels;
    std::vector<Ref<Camera>> _cameras;
    std::vector<Queued> _queued;
    std::vector<Queued> _shownQueue;  // of the last frame
    std::vector<Life> _reported;
    Screen _screen;
    Fingerprint _shown;
    uint32_t _unseenChanges = 0;
    Subscription _frameBegins, _windowNews;
    bool _isOwed = false;  // the last frame has not been drawn yet
    bool _isDrawing = false;
    Figures _figures;
};

}  // namespace engine
