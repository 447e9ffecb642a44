#include "engine/drawing/Drawing.h"
#include "base/Guard.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Stage.h"
#include "engine/drawing/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/files.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIPanel.h"
#include <SDL2/SDL_events.h>
#include <epoxy/gl.h>

namespace engine {
namespace {

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

/// All of a picture with this size.
ChangedArea Everything(int width, int height) {
    ChangedArea area;
    area.Begin(width, height);
    area.Compare();
    return area;
}

Texture* RampOf(const Camera& camera) {
    const ColorCorrection* correction = camera.Get<ColorCorrection>();
    return correction && correction->IsEnabled() && !camera.TargetTexture() ? correction->Ramp() : nullptr;
}

void Wipe(const Color& color, const ChangedArea& area) {
    Gpu::SetDepth(true, true);
    glClearColor(color.r, color.g, color.b, color.a);
    Gpu::Clear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT, area);
}

/// Keeps everything outside the area as it is, until the scope ends.
class Masked {
public:
    /// `last` is the mark of the last area. Each has another, so that only the area itself must be marked.
    Masked(const ChangedArea& area, int& last) : _isOn(!area.IsWhole()) {
        constexpr int MostMarks = 255;
        if (!_isOn) return;
        const InDriver driver;
        if (last == MostMarks) last = 0;
        if (last == 0) {
            glClearStencil(0);
            glClear(GL_STENCIL_BUFFER_BIT);
        }
        glClearStencil(++last);
        Gpu::Clear(GL_STENCIL_BUFFER_BIT, area);
        glEnable(GL_STENCIL_TEST);
        glStencilFunc(GL_EQUAL, last, MostMarks);
    }
    ~Masked() {
        if (_isOn) glDisable(GL_STENCIL_TEST);
    }

private:
    bool _isOn;
};

}  // namespace

Drawing& Drawing::Current() { return Player::Current().Part<Drawing>(); }

Drawing::Drawing() {
    InDriver::counts = Player::Current().Settings().display == Display::OffScreen;
    _frameBegins = Player::Current().At(FrameStep::Device).Listen([] { Gpu::driverSeconds = 0; });
    // The Window outlives this object. A window that was covered has lost what it showed.
    _windowNews = Window::Current().events.Listen([this](const SDL_Event& event) {
        if (event.type == SDL_WINDOWEVENT) _isInWindow = false;
    });
    makesDrafts = Player::Current().Settings().display == Display::Window && Gpu::IsSoftware();
}

Drawing::~Drawing() = default;

/// Reports an error of `action`, but only the first one for each object: most errors would return in every frame.
template <class Action>
void Drawing::TryOnce(const Object& object, const Action& action) {
    try {
        action();
    } catch (...) {
        if (std::ranges::none_of(_reported, [&](const Life& life) { return life == object.ObjectLife(); })) {
            _reported.push_back(object.ObjectLife());
            Errors::ReportCurrent(&object);
        }
    }
}

void Drawing::Frame() {
    _figures = {};
    const double start = Now();
    SortCameras();
    for (size_t i = 0; i < _cameras.size(); ++i) {  // a listener may destroy or add cameras
        Camera* camera = _cameras[i].Get();
        if (!camera || !camera->IsActiveAndEnabled()) continue;
        TryOnce(*camera, [&] { camera->beforeDrawing.Raise(*camera); });
        if (camera->TargetTexture()) TryOnce(*camera, [&] { DrawAtOnce(*camera, _queued); });
        TryOnce(*camera, [&] { camera->afterDrawing.Raise(*camera); });
    }
    std::swap(_queued, _shownQueue);
    _queued.clear();
    constexpr double LongestKept = 0.5;
    const double now = Player::Clock().UnscaledTime();
    const bool keeps = std::exchange(_keepsPicture, false);
    if (!keeps) _keptSince = now;
    _isOwed = !keeps || now - _keptSince > LongestKept || !IsWatched();
    if (drawsEachFrame) _changes.ChangeAll();
    if (_isOwed && (drawsEachFrame || IsWatched())) DrawChanges();
    _figures.seconds = Now() - start;
    _figures.driver = Gpu::driverSeconds;
}

bool Drawing::IsWatched() const { return drawsChanges || Player::Current().Settings().display == Display::Window; }

void Drawing::DrawChanges() {
    if (!Window::Current().CanDraw()) return;
    _isOwed = false;
    Gpu::drawCalls = 0;
    Gpu::Forget();
    PrepareScreen();
    PreparePanels();
    SortCameras();
    std::erase_if(_cameras, [](const auto& camera) { return camera->TargetTexture() != nullptr; });  // already drawn
    FindChanges();
    const Scope drawn([this] { Gpu::SetDraft(_isDraft = false); });  // only this picture may be a draft
    ChooseQuality();
    if (_changes.IsEmpty()) {
        if (!_isInWindow) ShowInWindow();
        return;
    }

    glBindFramebuffer(GL_FRAMEBUFFER, CurrentFrame());
    {
        const Masked masked(_changes, _isDraft ? _draftMark : _mark);
        if (_cameras.empty() || _cameras.front()->Clear() != CameraClear::Color) Wipe(Style::Night, _changes);
        for (size_t i = 0; i < _cameras.size(); ++i)
            TryOnce(*_cameras[i], [&] { Draw(*_cameras[i], *_lists[i], _changes); });
    }
    if (!_isDraft) Resolve(_changes);
    ShowInWindow();
    _figures.drawCalls = Gpu::drawCalls;
}

void Drawing::FindChanges() {
    _changes.Begin(_picture->Width(), _picture->Height());
    while (_lists.size() < _cameras.size()) _lists.push_back(std::make_unique<DrawList>());
    for (size_t i = 0; i < _cameras.size(); ++i)
        TryOnce(*_cameras[i], [&] {
            Collect(*_cameras[i], _shownQueue, *_lists[i]);
            _lists[i]->Arrange(_changes, true);
            _lists[i]->AddTo(_changes);
            if (const Texture* ramp = RampOf(*_cameras[i])) {
                Fingerprint look;
                look.AddLook(nullptr, ramp);
                _changes.See(look, _changes.Whole());
            }
        });
    _changes.Compare();
}

/// Draws a draft while much changes, and then replaces it from top to bottom.
void Drawing::ChooseQuality() {
    constexpr double Much = 0.3;  // of the picture
    constexpr int FramesUntilCalm = 5, RowsAtOnce = 80;
    if (!makesDrafts) return;
    // An army that breathes changes much in single frames, and the more the nearer it is seen.
    const double share = _changes.Share();
    const double both = std::min(share, std::exchange(_lastShare, share));
    _calmFrames = share == 1 || both > Much ? 0 : _calmFrames + 1;
    const bool hasRamp = std::ranges::any_of(_cameras, [](const auto& camera) { return RampOf(*camera) != nullptr; });
    _isDraft = _calmFrames < FramesUntilCalm && !hasRamp;
    if (_isDraft) {
        _draftRows = _picture->Height();
    } else if (_draftRows > 0) {
        const int top = std::exchange(_draftRows, std::max(_draftRows - RowsAtOnce, 0));
        _changes.Include({0, _draftRows, _picture->Width(), top});
    }
    Gpu::SetDraft(_isDraft);
}

/// Sorts by depth. Cameras of equal depth keep the order in which they were enabled.
void Drawing::SortCameras() {
    _cameras.clear();
    for (Camera* camera : Stage::Current().cameras) {
        const auto place = std::ranges::upper_bound(_cameras, camera->Depth(), {},
                                                    [](const Ref<Camera>& one) { return one->Depth(); });
        _cameras.insert(place, camera);
    }
}

void Drawing::ShowInWindow() {
    _isInWindow = true;
    if (Player::Current().Settings().display != Display::Window) return;
    const InDriver driver;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, Gpu::FrameOf(*_picture));
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    const int width = _picture->Width(), height = _picture->Height();
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    Window::Current().Present();
}

void Drawing::PreparePanels() {
    const double start = Now();
    const std::vector<UIPanel*>& panels = Stage::Current().panels;
    std::erase_if(_panels, [](const auto& quads) { return quads->IsOver(); });
    for (size_t i = 0; i < panels.size(); ++i) {
        UIPanel& panel = *panels[i];
        TryOnce(panel, [&] {
            panel.Refresh();
            if (i >= _panels.size() || !_panels[i]->IsOf(panel)) {  // the two lists differ in order only after a change
                const auto known = std::ranges::find_if(_panels, [&](const auto& quads) { return quads->IsOf(panel); });
                if (known == _panels.end())
                    _panels.insert(_panels.begin() + static_cast<ptrdiff_t>(std::min(i, _panels.size())),
                                   std::make_unique<PanelQuads>());
                else
                    std::iter_swap(known, _panels.begin() + static_cast<ptrdiff_t>(i));
            }
            _panels[i]->Update(panel);
        });
    }
    _figures.panels = Now() - start;
}

void Drawing::Render(Camera& camera) {
    TryOnce(camera, [&] { camera.beforeDrawing.Raise(camera); });
    DrawAtOnce(camera, _queued);
    TryOnce(camera, [&] { camera.afterDrawing.Raise(camera); });
    std::erase_if(_queued, [&](const Queued& queued) { return camera.Draws(queued.layer); });
}

void Drawing::DrawAtOnce(Camera& camera, const std::vector<Queued>& queue) {
    if (!Window::Current().CanDraw() || !camera.TargetTexture()) return;
    Gpu::Forget();
    PreparePanels();
    if (!_listAtOnce) _listAtOnce = std::make_unique<DrawList>();
    DrawList& list = *_listAtOnce;
    Collect(camera, queue, list);
    const ChangedArea all = Everything(camera.PixelWidth(), camera.PixelHeight());
    list.Arrange(all, false);
    Draw(camera, list, all);
    camera.TargetTexture()->MarkChanged();
}

void Drawing::Collect(Camera& camera, const std::vector<Queued>& queue, DrawList& list) {
    const double start = Now();
    ViewValues view;
    view.viewProjection = camera.Projection() * camera.View();
    view.eye = camera.Transform().Position();
    view.ambient = Scenes::AmbientLight();
    view.time = static_cast<float>(std::fmod(Player::Clock().Time(), 3600.0));
    list.Begin(camera, view);
    const Stage& stage = Stage::Current();
    for (Renderer* renderer : stage.renderers)
        if (camera.Draws(renderer->Object().Layer())) TryOnce(*renderer, [&] { renderer->Draw(list, camera); });
    for (const Queued& queued : queue)
        if (camera.Draws(queued.layer) && queued.mesh && queued.material)
            list.Add(*queued.mesh, *queued.material, queued.place);
    for (size_t i = 0; i < stage.panels.size() && i < _panels.size(); ++i)
        if (camera.Draws(stage.panels[i]->Object().Layer()) && _panels[i]->IsOf(*stage.panels[i]))
            list.Add(*stage.panels[i], *_panels[i]);
    _figures.lists += Now() - start;
}

void Drawing::Draw(Camera& camera, DrawList& list, const ChangedArea& area) {
    list.DrawShadows(area);
    const RenderTexture* target = camera.TargetTexture();
    glBindFramebuffer(GL_FRAMEBUFFER, target ? Gpu::FrameOf(*target) : CurrentFrame());
    const Texture& picture = target ? *target : *_picture;
    glViewport(0, 0, picture.Width(), picture.Height());
    if (camera.Clear() == CameraClear::Color) {
        Wipe(camera.Background(), area);
    } else if (camera.Clear() == CameraClear::Depth) {
        Gpu::SetDepth(true, true);
        Gpu::Clear(GL_DEPTH_BUFFER_BIT, area);
    }
    list.Draw(area);
    ApplyRamp(camera, area);
}

unsigned Drawing::CurrentFrame() const { return _isDraft ? Gpu::FrameOf(*_picture) : _frame.Id(); }

void Drawing::ApplyRamp(Camera& camera, const ChangedArea& area) {
    Texture* ramp = RampOf(camera);
    if (!ramp) return;
    static Material& material = *new Material(Shader::ColorRamp);
    material.SetTexture("_RampTex", Ref<Texture>(ramp));
    Resolve(area);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame.Id());
    Gpu::DrawWhole(material, *_picture);
    material.SetTexture("_RampTex", nullptr);
}

void Drawing::DrawLater(Mesh& mesh, const Matrix& matrix, Material& material, int layer) {
    _queued.push_back({&mesh, &material, matrix, layer});
}

void Drawing::Copy(Texture& source, RenderTexture& target, Material* material) {
    if (!Window::Current().CanDraw()) return;
    static const Material& plain = *new Material(Shader::Unlit);
    glBindFramebuffer(GL_FRAMEBUFFER, Gpu::FrameOf(target));
    glViewport(0, 0, target.Width(), target.Height());
    Wipe(Color::Clear, Everything(target.Width(), target.Height()));
    Gpu::DrawWhole(material ? *material : plain, source);
    target.MarkChanged();
}

void Drawing::PrepareScreen() {
    const int width = Window::Current().Width() / _reduction, height = Window::Current().Height() / _reduction;
    if (_picture && _picture->Width() == width && _picture->Height() == height) return;
    _picture = Make<RenderTexture>(width, height);
    const InDriver driver;
    int samples = 0;
    if (_reduction == 1) glGetIntegerv(GL_MAX_SAMPLES, &samples);  // the edges of a small picture needn't be smooth
    samples = std::min(samples, 4);
    _frame = GpuThing(GpuThing::Kind::Frame);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame.Id());
    const auto attach = [&](GpuThing& buffer, GLenum format, GLenum place) {
        buffer = GpuThing(GpuThing::Kind::RenderBuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer.Id());
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer.Id());
    };
    attach(_colors, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    attach(_depths, GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
    _mark = _draftMark = 0;
}

void Drawing::Resolve(const ChangedArea& area) {
    const InDriver driver;
    const unsigned picture = Gpu::FrameOf(*_picture);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _frame.Id());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, picture);
    for (const PixelBox& box : area.Boxes())
        glBlitFramebuffer(box.left, box.bottom, box.right, box.top, box.left, box.bottom, box.right, box.top,
                          GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

Ptr<Texture> Drawing::Picture(int reduction) {
    if (!Window::Current().CanDraw() || (!_picture && !_isOwed)) return nullptr;
    if (std::exchange(_reduction, reduction) != reduction || _isOwed) DrawChanges();
    const Ptr<Texture> picture = Graphics::ReadPixels(*_picture);
    for (Texture::Pixel& pixel : picture->Write()) pixel[3] = 255;
    return picture;
}

bool Drawing::TakePicture(const std::filesystem::path& file) {
    const Ptr<Texture> picture = Picture();
    if (picture) WriteFile(file.string(), Graphics::EncodePng(*picture));
    return picture != nullptr;
}

}  // namespace engine
