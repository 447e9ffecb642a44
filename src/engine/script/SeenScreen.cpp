#include "engine/script/SeenScreen.h"
#include "base/text.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Pages.h"
#include "engine/drawing/Stage.h"
#include "engine/drawing/Texture.h"
#include "engine/input/UICamera.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"

namespace engine {
namespace {

constexpr float FaintestAlpha = 0.05f;
constexpr float Everywhere = 1e9f;

/// Finds the camera that draws an object. If several cameras draw its layer, that of its own UI root is used.
const Camera* CameraOf(const SceneObject& object) {
    if (const auto* root = object.GetInParents<UIRoot>())
        for (const Camera* camera : Stage::Current().cameras)
            if (camera->Draws(object.Layer()) && camera->Object().IsInside(root->Object())) return camera;
    return Camera::ForLayer(object.Layer());
}

Vec2 Projected(const Camera& camera, const SceneObject& object, Vec2 local) {
    return camera.WorldToScreen(object.Transform().PointToWorld(Vec3(local))).XY();
}

Rect Projected(const Camera& camera, const SceneObject& object, const Rect& local) {
    Rect box(Everywhere, Everywhere, -Everywhere, -Everywhere);
    for (const Vec2 corner : {Vec2(local.left, local.bottom), Vec2(local.left, local.top),
                              Vec2(local.right, local.bottom), Vec2(local.right, local.top)}) {  // it may be turned
        const Vec2 seen = Projected(camera, object, corner);
        box = {std::min(box.left, seen.x), std::min(box.bottom, seen.y), std::max(box.right, seen.x),
               std::max(box.top, seen.y)};
    }
    return box;
}

Rect ShownRect(const UIWidget& widget, const UILabel* label) {
    const Corners corners = widget.LocalCorners();
    if (!label) return {corners[0].x, corners[0].y, corners[2].x, corners[2].y};
    const Vec2 corner = label->PrintedCorner(), size = label->PrintedSize();
    return {corner.x, corner.y - size.y, corner.x + size.x, corner.y};
}

bool IsNameOf(std::string_view own, std::string_view wanted) {
    if (!own.starts_with(wanted)) return false;
    const std::string_view rest = own.substr(wanted.size());
    return rest.empty() || rest.starts_with("(Clone)") ||
           (rest.size() > 1 && rest[0] == '_' && rest.find_first_not_of("0123456789", 1) == rest.npos);
}

/// The names before the last may be those of any ancestors.
bool IsCalled(const SceneObject& object, const std::vector<std::string>& path) {
    if (!IsNameOf(object.Name(), path.back())) return false;
    auto step = path.rbegin() + 1;
    for (const SceneObject* above = object.Parent(); above && step != path.rend(); above = above->Parent())
        if (IsNameOf(above->Name(), *step)) ++step;
    return step == path.rend();
}

Color ColorOfPixel(const Texture& texture, int x, int y) {
    const auto* page = dynamic_cast<const PageTexture*>(&texture);
    const PageTexture::Patch* patch = page ? page->PatchAt(x, y) : nullptr;
    return patch ? patch->ColorAt(x, y) : texture.PixelAt(x, y);
}

}  // namespace

bool IsWithin(const Rect& rect, Vec2 point) {
    return point.x >= rect.left && point.x <= rect.right && point.y >= rect.bottom && point.y <= rect.top;
}

SeenScreen::SeenScreen(const std::function<bool(const UIPanel&)>& isAbsent) {
    const std::vector<UIPanel*>& all = Stage::Current().panels;
    std::vector<std::pair<std::tuple<float, int, float, ptrdiff_t, int>, UIPanel*>> panels;
    for (UIPanel* panel : all) {
        const Camera* camera = CameraOf(panel->Object());
        if (!camera || camera->TargetTexture() || (isAbsent && isAbsent(*panel))) continue;
        const auto [leader, nesting] = panel->Leader();
        const float distance =
            Dot(leader->Transform().Position() - camera->Transform().Position(), camera->Transform().Forward());
        panels.push_back(
            {{camera->Depth(), leader->DrawnDepth(), -distance, std::ranges::find(all, leader) - all.begin(), nesting},
             panel});
    }
    std::ranges::stable_sort(panels, {}, [](const auto& entry) { return entry.first; });
    for (const auto& [order, panel] : panels) {
        panel->Refresh();
        const Camera& camera = *CameraOf(panel->Object());
        const std::optional<Rect> clip = panel->FinalWindow();
        const Rect window =
            clip ? Projected(camera, panel->Object(), *clip) : Rect{-Everywhere, -Everywhere, Everywhere, Everywhere};
        for (UIWidget* widget : panel->ShownWidgets()) {
            if (widget->FinalAlpha() < FaintestAlpha || widget->Geometry().IsEmpty()) continue;
            auto* label = dynamic_cast<UILabel*>(widget);
            const Rect box = Projected(camera, widget->Object(), ShownRect(*widget, label));
            if (box.Width() >= 1 && box.Height() >= 1) _widgets.push_back({widget, label, &camera, box, window});
        }
    }
}

Rect SeenScreen::Screen() {
    return {0, 0, static_cast<float>(Graphics::ScreenWidth()), static_cast<float>(Graphics::ScreenHeight())};
}

Vec2 SeenScreen::OnScreen(const Widget& widget, Vec2 local) {
    return Projected(*widget.camera, widget.widget->Object(), local);
}

Color SeenScreen::ColorAt(const Widget& seen, Vec2 point) {
    if (seen.label || !IsWithin(seen.box, point) || !IsWithin(seen.window, point)) return Color::Clear;
    const Rect local = ShownRect(*seen.widget, nullptr);
    const Vec2 at(local.left + local.Width() * (point.x - seen.box.left) / seen.box.Width(),
                  local.bottom + local.Height() * (point.y - seen.box.bottom) / seen.box.Height());
    const UIGeometry& geometry = seen.widget->Geometry();
    for (const UIGeometry::Piece& piece : geometry.Pieces())
        for (size_t quad = piece.firstQuad; quad < piece.firstQuad + piece.quads; ++quad) {
            const UIGeometry::Vertex &low = geometry.Vertices()[quad * 4], &high = geometry.Vertices()[quad * 4 + 2];
            if (!IsWithin({low.x, low.y, high.x, high.y}, at) || !piece.texture) continue;
            const Texture& texture = *piece.texture;
            const float u = Lerp(low.u, high.u, (at.x - low.x) / (high.x - low.x));
            const float v = Lerp(low.v, high.v, (at.y - low.y) / (high.y - low.y));
            const Color color = ColorOfPixel(texture, static_cast<int>(u * static_cast<float>(texture.Width())),
                                             static_cast<int>(v * static_cast<float>(texture.Height())));
            return (color * seen.widget->Color()).WithAlpha(color.a * seen.widget->FinalAlpha());
        }
    return Color::Clear;
}

Color SeenScreen::GroundAt(const Widget& widget, Vec2 point) const {
    Color ground = Color::Clear;
    for (const Widget* below = _widgets.data(); below != &widget; ++below) {
        const Color color = ColorAt(*below, point);
        const float alpha = color.a + ground.a * (1 - color.a);
        if (color.a > 0) ground = Lerp(ground, color, color.a / alpha).WithAlpha(alpha);
    }
    return ground;
}

/// Descendants of a widget, such as the icon on a button, don't count as covering it.
const SeenScreen::Widget* SeenScreen::CoverOf(const Widget& widget) const {
    const Rect screen = Screen();
    const Vec2 middle(std::clamp(widget.box.Center().x, 1.0f, screen.right - 1),
                      std::clamp(widget.box.Center().y, 1.0f, screen.top - 1));
    const Widget* end = _widgets.data() + _widgets.size();
    const Widget* cover = std::find_if(&widget + 1, end, [&](const Widget& above) {
        return Hides(above, middle) && !above.widget->Object().IsInside(widget.widget->Object());
    });
    return cover == end ? nullptr : cover;
}

bool SeenScreen::IsVisible(const Widget& widget) const {
    return IsWithin(Screen(), widget.box.Center()) && IsWithin(widget.window, widget.box.Center()) &&
           !IsCovered(widget);
}

std::vector<const SeenScreen::Widget*> SeenScreen::Texts() const {
    std::vector<const Widget*> texts;
    for (const Widget& widget : _widgets)
        if (widget.label && IsVisible(widget)) texts.push_back(&widget);
    return texts;
}

bool SeenScreen::Shows(const SceneObject& object) const {
    if (!object.IsActiveInHierarchy()) return false;
    const auto draws = [](UIWidget* widget) { return !widget->Geometry().IsEmpty(); };
    if (std::ranges::none_of(object.GetAllInChildren<UIWidget>(), draws)) return true;
    return std::ranges::any_of(
        _widgets, [&](const Widget& widget) { return widget.widget->Object().IsInside(object) && IsVisible(widget); });
}

std::optional<Vec2> SeenScreen::MiddleOf(const SceneObject& object) {
    const Camera* camera = CameraOf(object);
    if (!camera) return {};
    const auto* collider = object.Get<Collider>();
    const auto* widget = object.Get<UIWidget>();
    const Vec3 middle = collider ? collider->Bounds().center
                        : widget ? widget->WorldCenter()
                                 : object.Transform().Position();
    return camera->WorldToScreen(middle).XY();
}

std::vector<SeenScreen::Button> SeenScreen::Buttons() {
    std::vector<Button> buttons;
    VisitActive([&](const SceneObject& object) {
        const bool takesTaps = std::ranges::any_of(
            object.Components(), [](const Component* one) { return one->GetClass().FindAction("OnClick"); });
        if (const auto point = takesTaps ? PointToTap(object) : std::nullopt) buttons.push_back({&object, *point});
        return true;
    });
    return buttons;
}

std::optional<Vec2> SeenScreen::PointToTap(const SceneObject& object) {
    const std::optional<Vec2> middle = MiddleOf(object);
    if (!middle) return {};
    const bool isOfUI = object.GetInParents<UIRoot>() != nullptr;
    const Collider* own = object.Get<Collider>();
    if (!own && isOfUI) {
        if (const auto* inner = object.GetInChildren<Collider>()) return PointToTap(inner->Object());
        own = object.GetInParents<Collider>();
    }
    std::vector<Vec2> points{*middle};
    if (const auto* widget = object.Get<UIWidget>()) {  // the centre may be covered, as a shade is by its popup
        const Rect box = Projected(*CameraOf(object), object, ShownRect(*widget, nullptr));
        for (const Vec2 share :
             {Vec2(0.25f, 0.5f), Vec2(0.75f, 0.5f), Vec2(0.5f, 0.2f), Vec2(0.5f, 0.8f), Vec2(0.05f, 0.05f)})
            points.emplace_back(box.left + box.Width() * share.x, box.bottom + box.Height() * share.y);
    }
    for (const Vec2 point : points) {
        if (!IsWithin(Screen(), point)) continue;
        const SceneObject* hit = UICamera::Raycast(point);
        if (hit ? own && hit == &own->Object() : !isOfUI) return point;
    }
    return {};
}

std::vector<SceneObject*> SeenScreen::Named(std::string_view name) {
    const std::vector<std::string> path = Split(name, '/');
    std::vector<SceneObject*> found;
    VisitActive([&](const SceneObject& object) {
        if (IsCalled(object, path)) found.push_back(const_cast<SceneObject*>(&object));
        return true;
    });
    return found;
}

std::string SeenScreen::WhyUnseen(const SceneObject& object) const {
    const SceneObject* hidden = nullptr;  // the outermost one that is switched off
    for (const SceneObject* one = &object; one; one = one->Parent())
        if (!one->IsActive()) hidden = one;
    if (hidden) return hidden == &object ? object.Path() + " is hidden" : "it is hidden with " + hidden->Path();
    std::string why = object.Path() + " draws nothing";
    for (const Widget& widget : _widgets) {
        if (!widget.widget->Object().IsInside(object)) continue;
        if (const Widget* cover = CoverOf(widget)) return "it is covered by " + cover->widget->Object().Path();
        why = IsWithin(Screen(), widget.box.Center()) ? "it is scrolled out of its list" : "it is off the screen";
    }
    return why;
}

std::string SeenScreen::WhyUnseen(std::string_view wanted, bool isText) const {
    const std::vector<std::string> path = Split(wanted, '/');
    const SceneObject* nearest = nullptr;  // one that only something else keeps from being seen, if there is one
    for (const Scene* scene : Scenes::Loaded())
        for (const SceneObject* root : scene->Roots())
            root->Walk(Search::All, [&](const SceneObject& object) {
                const auto* label = isText ? object.Get<UILabel>() : nullptr;
                if (isText ? label && Contains(label->Text(), wanted) : IsCalled(object, path))
                    if (!nearest || !nearest->IsActiveInHierarchy()) nearest = &object;
                return true;
            });
    if (nearest) return WhyUnseen(*nearest);
    return isText ? "no text holds these words" : "nothing has this name";
}

}  // namespace engine
