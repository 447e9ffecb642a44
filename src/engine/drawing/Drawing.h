#pragma once
#include "base/Event.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Fingerprint.h"
#include <filesystem>

namespace engine {

class Camera;
class Object;
class RenderTexture;

/// Draws a frame if it differs from the last one: first all cameras by depth into an off-screen picture, then that
/// picture into the window. A part of the player.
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
    /// Draws every frame, even if nothing has changed or nobody sees it. Used for measuring.
    bool drawsEachFrame = false;
    /// Makes an off-screen game draw changed frames, as a game in a window does.
    bool drawsChanges = false;
    /// Returns whether changed frames are drawn at once. An off-screen game draws only when a picture is taken.
    bool IsWatched() const;

    /// Measurements of the last frame, in seconds.
    struct Figures {
        int drawCalls = 0;
        double seconds = 0;  // all of the drawing
        double driver = 0;   // time that the thread spent in the graphics driver, in the whole frame
        double panels = 0;   // part of `seconds`: updating the panels
        double lists = 0;    // part of `seconds`: finding and sorting what is visible
    };
    const Figures& LastFigures() const { return _figures; }

private:
    struct Queued {
        Ref<Mesh> mesh;
        Ref<Material> material;
        Matrix place;
        int layer;
    };
    /// The multisampled buffers that cameras draw to, and the plain picture that they are resolved into.
    struct Screen {
        GpuThing frame, color, depth;
        Ptr<RenderTexture> picture;
    };
    template <class Action>
    void TryOnce(const Object& object, const Action& action);
    /// Forces the next frame to be drawn, after a change that the fingerprint can't notice.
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
    bool _isOwed = false;  // the last frame has not been drawn
    bool _isDrawing = false;
    Figures _figures;
};

}  // namespace engine
