#include "engine/drawing/Drawing.h"
#include "base/Guard.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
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
    const double now = Player::Clock().UnscaledTime();
    const double longestKept = std::exchange(_longestKept, 0);
    if (longestKept == 0) _keptSince = now;
    _isOwed = now - _keptSince >= longestKept || !IsWatched();
    if (drawsEachFrame) _changes.ChangeAll();
    if (_isOwed && (drawsEachFrame || IsWatched())) DrawChanges();
    _figures.seconds = Now() - start;
    _figures.driver = Gpu::driverSeconds;
}

Subscription Drawing::KeepPictureMeanwhile(double longest) {
    return Player::Current().At(FrameStep::Layout).Listen([this, longest] { KeepPicture(longest); });
}

bool Drawing::IsWatched() const { return drawsChanges || Player::Current().Settings().display == Display::Window; }

void Drawing::DrawChanges() {
    if (!Window::Current().CanDraw()) return;
    _isOwed = false;
    Gpu::drawCalls = 0;
    Gpu::Forget();
    _screen.Prepare(_reduction);
    PreparePanels();
    SortCameras();
    std::erase_if(_cameras, [](const auto& camera) { return camera->TargetTexture() != nullptr; });  // already drawn
    FindChanges();
    const Scope drawn([this] { _screen.SetDraft(false); });  // only this picture may be a draft
    ChooseQuality();
    if (_changes.IsEmpty()) {
        if (!_isInWindow) ShowInWindow();
        return;
    }

    _screen.Within(_changes, [this] {
        if (_cameras.empty() || _cameras.front()->Clear() != CameraClear::Color) Wipe(Style::Night, _changes);
        for (const Ref<Camera>& camera : _cameras) TryOnce(*camera, [&] { Draw(*camera, ListOf(*camera), _changes); });
    });
    _screen.Resolve(_changes);
    ShowInWindow();
    _figures.drawCalls = Gpu::drawCalls;
}

void Drawing::FindChanges() {
    _changes.Begin(_screen.Texture()->Width(), _screen.Texture()->Height());
    for (const Ref<Camera>& camera : _cameras)
        TryOnce(*camera, [&] {
            DrawList& list = ListOf(*camera);
            Collect(*camera, _shownQueue, list);
            list.Arrange(_changes, true);
            list.AddTo(_changes);
            if (const Texture* ramp = RampOf(*camera)) {
                Fingerprint look;
                look.AddLook(nullptr, ramp);
                _changes.See(look, _changes.Whole());
            }
        });
    _changes.Compare();
}

void Drawing::ChooseQuality() {
    if (!makesDrafts) return;
    const bool hasRamp = std::ranges::any_of(_cameras, [](const auto& camera) { return RampOf(*camera) != nullptr; });
    const int width = _screen.Texture()->Width(), height = _screen.Texture()->Height();
    const Drafts::Choice choice = _drafts.Next(_changes.Share(), height, !hasRamp);
    if (choice.bottom < choice.top) _changes.Include({0, choice.bottom, width, choice.top});
    _screen.SetDraft(choice.isDraft);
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
    const RenderTexture& picture = *_screen.Texture();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, Gpu::FrameOf(picture));
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    const int width = picture.Width(), height = picture.Height();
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
    DrawList& list = ListOf(camera);
    Collect(camera, queue, list);
    const ChangedArea all = Everything(camera.PixelWidth(), camera.PixelHeight());
    list.Arrange(all, false);
    Draw(camera, list, all);
    camera.TargetTexture()->MarkChanged();
}

DrawList& Drawing::ListOf(Camera& camera) {
    const auto known = std::ranges::find_if(_lists, [&](const auto& one) { return one.first == &camera; });
    if (known != _lists.end()) return *known->second;
    std::erase_if(_lists, [](const auto& one) { return !one.first; });
    return *_lists.emplace_back(&camera, std::make_unique<DrawList>()).second;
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
    list.Clip(area);
    list.DrawShadows();
    const RenderTexture* target = camera.TargetTexture();
    glBindFramebuffer(GL_FRAMEBUFFER, target ? Gpu::FrameOf(*target) : _screen.Frame());
    const Texture& picture = target ? *target : *_screen.Texture();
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

void Drawing::ApplyRamp(Camera& camera, const ChangedArea& area) {
    Texture* ramp = RampOf(camera);
    if (!ramp) return;
    static Material& material = *new Material(Shader::ColorRamp);
    material.SetTexture("_RampTex", Ref<Texture>(ramp));
    _screen.Resolve(area);
    glBindFramebuffer(GL_FRAMEBUFFER, _screen.Frame());
    Gpu::DrawWhole(material, *_screen.Texture());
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

Ptr<Texture> Drawing::Picture(int reduction) {
    if (!Window::Current().CanDraw() || (!_screen.Texture() && !_isOwed)) return nullptr;
    if (std::exchange(_reduction, reduction) != reduction || _isOwed) DrawChanges();
    const Ptr<Texture> picture = Graphics::ReadPixels(*_screen.Texture());
    for (Texture::Pixel& pixel : picture->Write()) pixel[3] = 255;
    return picture;
}

bool Drawing::TakePicture(const std::filesystem::path& file) {
    const Ptr<Texture> picture = Picture();
    if (picture) WriteFile(file.string(), Graphics::EncodePng(*picture));
    return picture != nullptr;
}

}  // namespace engine
