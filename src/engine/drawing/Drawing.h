#pragma once
#include "base/Event.h"
#include "engine/drawing/Drafts.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/PanelQuads.h"
#include "engine/drawing/ScreenPicture.h"
#include <filesystem>

namespace engine {

class Camera;
class Object;

/// Draws whatever differs from the last frame: first all cameras by depth into an off-screen picture, then that picture
/// into the window. A part of the player.
class Drawing {
public:
    static Drawing& Current();

    Drawing();
    ~Drawing();

    void Frame();
    void Render(Camera& camera);
    void DrawLater(Mesh& mesh, const Matrix& matrix, Material& material, int layer);
    void Copy(Texture& source, RenderTexture& target, Material* material);
    /// Leaves the last picture in the window for this frame, in which the scene is incomplete. Frame after frame, this
    /// works for so many seconds at most, so that whatever takes longer can be seen.
    void KeepPicture(double longest = 0.5) { _longestKept = std::max(_longestKept, longest); }
    /// Does this in each frame while the subscription lasts.
    [[nodiscard]] Subscription KeepPictureMeanwhile(double longest = 0.5);
    /// What the last frame looks like, so many times narrower and lower than the screen. Null if nothing is drawn.
    Ptr<Texture> Picture(int reduction = 1);
    bool TakePicture(const std::filesystem::path& file);
    /// Draws every frame whole, even if nothing has changed or nobody sees it. Used for measuring.
    bool drawsEachFrame = false;
    /// Makes an off-screen game draw changed frames, as a game in a window does.
    bool drawsChanges = false;
    /// Draws much movement with rough edges and hard shadows, which takes half the time. The rest follows when it is
    /// calm, a few rows in each frame. A window does so without a graphics card.
    bool makesDrafts = false;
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
    template <class Action>
    void TryOnce(const Object& object, const Action& action);
    /// Looks through all cameras, and draws what has changed since the last picture.
    void DrawChanges();
    void FindChanges();
    void ChooseQuality();
    /// Returns what this camera saw last. It stays the camera's own, since its shadows and its sea go on from there.
    DrawList& ListOf(Camera& camera);
    void Collect(Camera& camera, const std::vector<Queued>& queue, DrawList& list);
    void SortCameras();
    void ShowInWindow();
    void DrawAtOnce(Camera& camera, const std::vector<Queued>& queue);
    void Draw(Camera& camera, DrawList& list, const ChangedArea& area);
    void PreparePanels();
    void ApplyRamp(Camera& camera, const ChangedArea& area);

    std::vector<std::pair<Ref<Camera>, std::unique_ptr<DrawList>>> _lists;
    ChangedArea _changes;
    std::vector<std::unique_ptr<PanelQuads>> _panels;
    std::vector<Ref<Camera>> _cameras;
    std::vector<Queued> _queued;
    std::vector<Queued> _shownQueue;  // of the last frame
    std::vector<Life> _reported;
    ScreenPicture _screen;
    Drafts _drafts;
    int _reduction = 1;
    Subscription _frameBegins, _windowNews;
    bool _isOwed = false;      // the last frame has not been drawn
    bool _isInWindow = false;  // the window shows the last picture
    double _longestKept = 0;   // in seconds; 0 if this frame is drawn
    double _keptSince = 0;     // in unscaled time
    Figures _figures;
};

}  // namespace engine
