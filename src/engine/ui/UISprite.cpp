#include "engine/ui/UISprite.h"
#include "base/numbers.h"
#include "engine/drawing/Material.h"
#include "engine/ui/UIAtlas.h"

namespace engine {

DESCRIBE(UISprite)

void UISprite::SetAtlas(Ref<UIAtlas> value) {
    if (atlas == value)
        return;
    atlas = std::move(value);
    MarkChanged();
}

UIAtlas* UISprite::OwnAtlas() {
    if (atlas && atlas != _own.Get()) {
        _own = atlas->Copy();
        atlas = _own;
        MarkChanged();
    }
    return atlas.Get();
}

void UISprite::SetSpriteName(std::string name) {
    if (spriteName == name)
        return;
    spriteName = std::move(name);
    MarkChanged();
}

const UISpriteData* UISprite::Sprite() const {
    return atlas ? atlas->Find(spriteName) : nullptr;
}

void UISprite::SetFlip(UIFlip value) {
    flip = value;
    MarkChanged();
}

void UISprite::SetFillAmount(float amount) {
    amount = Clamp01(amount);
    if (amount == fillAmount)
        return;
    fillAmount = amount;
    MarkChanged();
}

void UISprite::MakePixelPerfect() {
    if (const UISpriteData* sprite = Sprite())
        SetSize(RoundToInt(static_cast<float>(sprite->width) / sprite->pixels),
                RoundToInt(static_cast<float>(sprite->height) / sprite->pixels));
}

int UISprite::MinWidth() const {
    return UIWidget::MinWidth();
}

int UISprite::MinHeight() const {
    return UIWidget::MinHeight();
}

/// Up to nine quads: corners keep their size, edges stretch one way, the middle both.
void UISprite::Fill(UIGeometry& geometry) {
    const UISpriteData* sprite = Sprite();
    engine::Texture* texture = sprite ? (sprite->page ? sprite->page.Get() : atlas->Texture()) : nullptr;
    if (!texture || fillAmount <= 0 || sprite->width <= 0 || sprite->height <= 0)
        return;
    const Rect place = LocalRect();
    const auto cuts = [](float from, float to, int first, int last, int size, float pixels, std::array<float, 4>& at,
                         std::array<float, 4>& in) {
        float low = static_cast<float>(first) / pixels, high = static_cast<float>(last) / pixels;
        if (low + high > to - from) { // too small for both borders
            const float share = (to - from) / std::max(low + high, 1e-6f);
            low *= share, high *= share;
        }
        at = {from, from + low, to - high, to};
        in = {0, static_cast<float>(first), static_cast<float>(size - last), static_cast<float>(size)};
    };
    std::array<float, 4> x, y, u, v;
    cuts(place.left, place.right, sprite->borderLeft, sprite->borderRight, sprite->width, sprite->pixels, x, u);
    cuts(place.bottom, place.top, sprite->borderBottom, sprite->borderTop, sprite->height, sprite->pixels, y, v);
    const float wide = static_cast<float>(texture->Width()), high = static_cast<float>(texture->Height());
    for (float& one : u)
        one = (static_cast<float>(sprite->x) + one) / wide;
    for (float& one : v)
        one = (static_cast<float>(sprite->y) + one) / high;
    if (flip == UIFlip::Horizontal || flip == UIFlip::Both)
        std::ranges::reverse(u);
    if (flip == UIFlip::Vertical || flip == UIFlip::Both)
        std::ranges::reverse(v);

    const float endX = fillUpwards ? place.right : place.left + place.Width() * fillAmount;
    const float endY = fillUpwards ? place.bottom + place.Height() * fillAmount : place.top;
    geometry.Use(texture);
    const auto cut = [](float from, float to, float end, float in, float inTo) {
        return to <= end ? inTo : in + (inTo - in) * (end - from) / (to - from);
    };
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column) {
            if (x[column + 1] <= x[column] || y[row + 1] <= y[row] || x[column] >= endX || y[row] >= endY)
                continue;
            geometry.Quad({x[column], y[row], std::min(x[column + 1], endX), std::min(y[row + 1], endY)},
                          {u[column], v[row], cut(x[column], x[column + 1], endX, u[column], u[column + 1]),
                           cut(y[row], y[row + 1], endY, v[row], v[row + 1])},
                          Color());
        }
}

} // namespace engine
