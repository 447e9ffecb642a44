#include "engine/script/ScreenCheck.h"
#include "base/text.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/input/UICamera.h"
#include "engine/layout/LayoutBox.h"
#include "engine/layout/Layouts.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/PannedContent.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UISprite.h"

namespace engine {
namespace {

using Seen = SeenScreen::Widget;

constexpr float SmallestType = 13;  // in units of the UI
constexpr float LeastContrast = 2, LeastContrastWithShadow = 1.5f;
constexpr float Slack = 2;  // in pixels

float Luminance(const Color& color) {
    const auto linear = [](float part) { return std::pow(part, 2.2f); };
    return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

float Contrast(const Color& a, const Color& b) {
    const float first = Luminance(a) + 0.05f, second = Luminance(b) + 0.05f;
    return std::max(first, second) / std::min(first, second);
}

Vec2 Overlap(const Rect& a, const Rect& b) {
    return {std::min(a.right, b.right) - std::max(a.left, b.left),
            std::min(a.top, b.top) - std::max(a.bottom, b.bottom)};
}

bool Meet(const Rect& a, const Rect& b) { return Overlap(a, b).x > 0 && Overlap(a, b).y > 0; }

/// Whether a word looks like a text's key, a field's name or a format: "shop_title", "shop.title.long", "titleLabel" or
/// "{0}".
bool IsRawWord(std::string_view word) {
    const auto isSmall = [](char c) { return c >= 'a' && c <= 'z'; };
    const auto isCapital = [](char c) { return c >= 'A' && c <= 'Z'; };
    int dots = 0;
    for (size_t i = 0; i + 1 < word.size(); ++i) {
        const char c = word[i], next = word[i + 1];
        if (c == '{' && next >= '0' && next <= '9') return true;
        if (c == '_' && (isSmall(next) || isCapital(next))) return true;
        if (i > 1 && isSmall(word[0]) && isSmall(c) && isCapital(next)) return true;
        dots += c == '.' && i > 1 && isSmall(word[i - 1]) && isSmall(next);
    }
    return dots > 1 && !Contains(word, "/") && !Contains(word, "@");
}

/// Whether the object's position on the screen comes from the layout, and not from a camera.
bool IsPlaced(const SceneObject& object) {
    return object.GetInParents<UIRoot>() && !object.GetInParents<PannedContent>();
}

/// Returns the name of the widget's sprite or texture if its picture had to be guessed.
std::optional<std::string> GuessedPicture(UIWidget& widget) {
    const auto* sprite = dynamic_cast<const UISprite*>(&widget);
    if (sprite && sprite->Atlas()->IsMadeUp() && !Pictures::IsKnown(sprite->SpriteName())) return sprite->SpriteName();
    for (const UIGeometry::Piece& piece : widget.Geometry().Pieces())
        if (piece.texture && Pictures::IsGuessed(*piece.texture)) return piece.texture->Name();
    return {};
}

class Inspection {
public:
    std::vector<ScreenFault> Run() {
        for (const Seen& seen : _screen.Widgets()) {
            if (!Meet(seen.box, seen.window) || _screen.IsCovered(seen)) continue;
            if (seen.label) CheckText(seen);
            if (_screen.IsVisible(seen)) CheckPicture(seen);
        }
        CheckOverlaps();
        for (UIButton* button : FindComponents<UIButton>())
            if (button->IsEnabled() && button->IsClickable()) CheckButton(*button);
        return std::move(_faults);
    }

private:
    void Report(const Seen& seen, const std::string& what) {
        const std::string text = seen.label ? '"' + seen.label->Layout().Letters() + "\" " : "";
        _faults.push_back({&seen.widget->Object(), text + what});
    }

    void CheckText(const Seen& seen) {
        const UILabel& label = *seen.label;
        const auto* root = label.Object().GetInParents<UIRoot>();
        if (IsPlaced(label.Object()) && IsOffScreen(seen)) Report(seen, "is off the screen");
        if (!Meet(seen.box, SeenScreen::Screen())) return;

        const std::vector<std::string> words = Split(ReplaceAll(label.Layout().Letters(), "\n", " "), ' ');
        if (!label.Object().GetInParents<UIInput>() && std::ranges::any_of(words, IsRawWord))
            Report(seen, "is a key, a field's name or a format, not a text");
        if (IsCutOff(seen)) Report(seen, "is cut off");
        if (IsLostInGround(seen)) Report(seen, "can't be told from its background");
        if (const Seen* cover = CoverOfLetters(seen))
            Report(seen, "is partly hidden by " + cover->widget->Object().Path());
        if (!root) return;  // in the 3D scene the size depends on the camera
        const float size = label.Layout().Size() * label.Transform().WorldScale().y / root->Transform().WorldScale().y;
        if (size < SmallestType - 0.05f)
            Report(seen, "has type of only " + std::to_string(static_cast<int>(size)) + " units");
    }

    /// A panel that is completely off the screen was moved there on purpose.
    bool IsOffScreen(const Seen& seen) const {
        const Rect screen = SeenScreen::Screen();
        const Rect shown{std::max(seen.box.left, seen.window.left), std::max(seen.box.bottom, seen.window.bottom),
                         std::min(seen.box.right, seen.window.right), std::min(seen.box.top, seen.window.top)};
        const Vec2 inside = Overlap(shown, screen);
        if (Meet(shown, screen)) return inside.x < shown.Width() - Slack || inside.y < shown.Height() * 0.8f;
        return std::ranges::any_of(_screen.Widgets(), [&](const Seen& ground) {
            return !ground.label && Meet(ground.box, screen) && seen.widget->Object().IsInside(ground.widget->Object());
        });
    }

    /// Whether the text is larger than its box, or is clipped by a window that can't scroll in that direction.
    static bool IsCutOff(const Seen& seen) {
        const Vec2 printed = seen.label->PrintedSize();
        if (printed.x > static_cast<float>(seen.label->Width()) + Slack ||
            printed.y > static_cast<float>(seen.label->Height()) + Slack)
            return true;
        bool scrollsAcross = false, scrollsDown = false;
        for (const SceneObject* above = &seen.label->Object(); above; above = above->Parent())
            if (const auto* list = above->Get<UIScrollView>())
                scrollsAcross |= list->CanMoveHorizontally(), scrollsDown |= list->CanMoveVertically();
        const Vec2 inside = Overlap(seen.box, seen.window);
        return (!scrollsAcross && inside.x < seen.box.Width() - Slack) ||
               (!scrollsDown && inside.y < seen.box.Height() * 0.8f);
    }

    /// The number of the first quad that isn't a letter's shadow.
    static size_t FirstLetter(const Seen& text) {
        const bool hasShadow = text.label->Effect() == LabelEffect::Shadow;
        return hasShadow ? text.widget->Geometry().Vertices().size() / 8 : 0;
    }

    /// Returns a frame, a badge or another picture of the same window that hides a corner of a letter, or null.
    const Seen* CoverOfLetters(const Seen& text) const {
        const auto& vertices = text.widget->Geometry().Vertices();
        const Seen* end = _screen.Widgets().data() + _screen.Widgets().size();
        for (const Seen* above = &text + 1; above != end; ++above) {
            if (above->label || !Meet(above->box, text.box) ||
                above->widget->Panel()->Leader().first != text.widget->Panel()->Leader().first)
                continue;
            for (size_t quad = FirstLetter(text); quad < vertices.size() / 4; ++quad)
                for (const Vec2 share : {Vec2(0.1f, 0.1f), Vec2(0.1f, 0.9f), Vec2(0.9f, 0.1f), Vec2(0.9f, 0.9f)}) {
                    const UIGeometry::Vertex &low = vertices[quad * 4], &high = vertices[quad * 4 + 2];
                    const Vec2 corner =
                        SeenScreen::OnScreen(text, {Lerp(low.x, high.x, share.x), Lerp(low.y, high.y, share.y)});
                    if (IsWithin(text.window, corner) && SeenScreen::Hides(*above, corner)) return above;
                }
        }
        return nullptr;
    }

    /// Compares some letters with the colour behind them. Letters in front of the 3D scene are skipped, because its
    /// colours aren't known.
    bool IsLostInGround(const Seen& seen) const {
        constexpr size_t Samples = 8;
        const auto& vertices = seen.widget->Geometry().Vertices();
        const bool hasShadow = seen.label->Effect() == LabelEffect::Shadow;
        const size_t quads = vertices.size() / 4, first = FirstLetter(seen);
        int tried = 0, lost = 0;
        for (size_t quad = first; quad < quads; quad += (quads - first) / Samples + 1) {
            const UIGeometry::Vertex &low = vertices[quad * 4], &high = vertices[quad * 4 + 2];
            const Color ground =
                _screen.GroundAt(seen, SeenScreen::OnScreen(seen, Vec2(low.x + high.x, low.y + high.y) * 0.5f));
            const auto part = [&](size_t i) { return static_cast<float>(low.color[i]) / 255; };
            ++tried;
            lost += ground.a > 0.7f && Contrast(Color(part(0), part(1), part(2)), ground) <
                                           (hasShadow ? LeastContrastWithShadow : LeastContrast);
        }
        return lost * 2 > tried;
    }

    void CheckOverlaps() {
        const std::vector<const Seen*> texts = _screen.Texts();
        for (size_t i = 0; i < texts.size(); ++i)
            for (size_t j = 0; j < i; ++j) {
                const Seen &upper = *texts[i], &lower = *texts[j];
                if (!IsPlaced(upper.label->Object()) || !IsPlaced(lower.label->Object())) continue;
                // Lines are taller than their letters, so a small overlap is allowed.
                const float line = std::min(upper.box.Height() / static_cast<float>(upper.label->Layout().Lines()),
                                            lower.box.Height() / static_cast<float>(lower.label->Layout().Lines()));
                const Vec2 shared = Overlap(upper.box, lower.box);
                if (shared.x > Slack && shared.y > line * 0.4f && !HasGroundBetween(lower, upper))
                    Report(upper, "lies on \"" + lower.label->Layout().Letters() + '"');
            }
    }

    /// Whether the upper text has a background of its own in another panel, as a tooltip has. It may cover other texts.
    static bool HasGroundBetween(const Seen& lower, const Seen& upper) {
        return lower.widget->Panel()->Leader().first != upper.widget->Panel()->Leader().first &&
               std::any_of(&lower, &upper, [&](const Seen& between) {
                   return !between.label && upper.widget->Object().IsInside(between.widget->Object());
               });
    }

    void CheckPicture(const Seen& seen) {
        if (const std::optional<std::string> name = GuessedPicture(*seen.widget))
            Report(seen, "the table of looks doesn't know the picture \"" + *name + '"');
    }

    void CheckButton(UIButton& button) {
        const SceneObject& object = button.Object();
        const auto shown = std::ranges::find_if(_screen.Widgets(), [&](const Seen& seen) {
            return seen.widget->Object().IsInside(object) && _screen.IsVisible(seen);
        });
        if (shown == _screen.Widgets().end()) return;
        const auto* collider = object.Get<Collider>();
        if (collider && !collider->IsEnabled()) return;  // disabled on purpose
        if (&shown->widget->Object() == &object && ReachesFrame(*shown)) Report(*shown, "has no room on its card");
        if (!Layouts::ShowsSamples() && !CallsSomething(button))
            _faults.push_back({&object, "the button calls nothing"});
        if (collider && (object.GetInParents<PannedContent>() || SeenScreen::PointToTap(object))) return;

        // If a blocker in another panel covers the button, or its camera takes no touches, this is intended.
        const Vec2 middle = SeenScreen::MiddleOf(object).value_or(Vec2());
        const SceneObject* hit = UICamera::Raycast(middle);
        const auto leader = [](const SceneObject& one) {
            const auto* panel = one.GetInParents<UIPanel>();
            return panel ? panel->Leader().first : nullptr;
        };
        const UICamera* events = shown->camera->Get<UICamera>();
        if (collider && (!events || !events->IsEnabled() || !IsWithin(shown->window, middle) ||
                         (hit && leader(*hit) != leader(object))))
            return;
        _faults.push_back({&object, "the button can't be hit" + (hit ? ": " + hit->Path() + " takes the tap" : "")});
    }

    /// Whether the button stands near the frame of its card, because there is more on the card than it has room for. A
    /// quarter of the card's padding may be taken up.
    bool ReachesFrame(const Seen& button) const {
        const SceneObject* one = &button.widget->Object();
        for (const LayoutBox* box = one->Get<LayoutBox>(); box && !box->at;) {
            one = one->Parent();
            box = one ? one->Get<LayoutBox>() : nullptr;
            if (!box || box->flow == LayoutFlow::Scroll) return false;
            const auto card =
                std::ranges::find(_screen.Widgets(), one, [](const Seen& seen) { return &seen.widget->Object(); });
            if (card == _screen.Widgets().end() || box->padBottomRight == Vec2()) continue;
            const float share = 0.75f * card->box.Height() / static_cast<float>(card->widget->Height());
            const Vec2 topLeft = box->padTopLeft * share, bottomRight = box->padBottomRight * share;
            const Rect room{card->box.left + topLeft.x, card->box.bottom + bottomRight.y,
                            card->box.right - bottomRight.x, card->box.top - topLeft.y};
            const Vec2 inside = Overlap(button.box, room);
            return inside.x < button.box.Width() - Slack || inside.y < button.box.Height() - Slack;
        }
        return false;
    }

    static bool CallsSomething(UIButton& button) {
        if (button.clicks.Count() > 0 || button.presses.Count() > 0) return true;
        return std::ranges::any_of(button.Object().Components(), [&](const Component* other) {
            const Class& which = other->GetClass();
            return other != &button && !which.IsA(typeid(UIDragScrollView)) &&
                   (which.FindAction("OnClick") || which.FindAction("OnPress"));
        });
    }

    const SeenScreen _screen;
    std::vector<ScreenFault> _faults;
};

}  // namespace

std::vector<ScreenFault> CheckScreen() { return Inspection().Run(); }

}  // namespace engine
