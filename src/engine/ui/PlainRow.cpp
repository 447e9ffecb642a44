#include "engine/ui/PlainRow.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIKit.h"

namespace engine {

DESCRIBE(PlainRow)

void PlainRow::OnLateFrame() {
    const auto* widget = Get<UIWidget>();
    if (!widget || (widget->Width() >= width && widget->Height() >= height)) return;
    width = widget->Width();
    height = widget->Height();
    Arrange(Vec2(static_cast<float>(width - 2 * Style::Gap), static_cast<float>(height - Style::Gap)));
}

void PlainRow::Arrange(Vec2 room) {
    struct Part {
        SceneObject* object;
        Bounds bounds;
        Vec2 place;  // of its top left corner, downwards
    };
    std::vector<Part> parts;
    float widest = 1, all = 0;
    for (SceneObject* child : Object().Children()) {
        if (child->Name() == "Heading") {
            child->SetActive(false);
            continue;
        }
        if (SceneObject* caption = child->Child("Caption"))  // values alone, but larger
            caption->SetActive(false);
        const Part& part = parts.emplace_back(Part{child, UIKit::BoundsOf(*child, *child), {}});
        widest = std::max(widest, part.bounds.Size().x);
        all += part.bounds.Size().x + Style::Gap;
    }

    // Gives places in lines of this width; returns the size of all.
    const auto place = [&](float line) {
        Vec2 size;
        float top = 0;
        for (size_t first = 0, end = 0; first < parts.size(); first = end, top = size.y + Style::Gap) {
            float wide = 0, high = 0;
            for (; end < parts.size(); ++end) {
                const Vec3 own = parts[end].bounds.Size();
                if (end > first && wide + own.x > line) break;
                parts[end].place.x = wide;
                wide += own.x + Style::Gap;
                high = std::max(high, own.y);
            }
            for (size_t i = first; i < end; ++i) parts[i].place.y = top + (high - parts[i].bounds.Size().y) / 2;
            size = {std::max(size.x, wide - Style::Gap), top + high};
        }
        return size;
    };
    float best = widest, scale = 0;
    for (int i = 0; i <= 32; ++i) {
        const float line = widest + (all - widest) * static_cast<float>(i) / 32;
        const Vec2 size = place(line);
        const float fits = std::min({1.0f, room.x / size.x, room.y / size.y});
        if (fits > scale) {
            scale = fits;
            best = line;
        }
    }
    const Vec2 size = place(best);
    const Vec3 middle = Get<UIWidget>()->LocalCenter();
    for (const Part& part : parts) {
        const Vec3 own = part.bounds.Size();
        const Vec3 center(part.place.x + own.x / 2 - size.x / 2, size.y / 2 - part.place.y - own.y / 2);
        part.object->Transform().SetLocalScale(Vec3::One * scale);
        part.object->Transform().SetLocalPosition(middle + (center - part.bounds.center) * scale);
    }
}

}  // namespace engine
