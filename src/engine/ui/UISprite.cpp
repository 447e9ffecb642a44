#include "engine/ui/UISprite.h"
#include "base/numbers.h"
#include "engine/drawing/Material.h"
#include "engine/ui/UIAtlas.h"

namespace engine {

DESCRIBE(UISprite)

void UISprite::SetAtlas(Ref<UIAtlas> value) {
    if (atlas == value) return;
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
    if (spriteName == name) return;
    spriteName = std::move(name);
    MarkChanged();
}

const UISpriteData* UISprite::Sprite() const { return atlas ? atlas->Find(spriteName) : nullptr; }

void UISprite::SetFlip(UIFlip value) {
    flip = value;
    MarkChanged();
}

void UISprite::SetFillAmount(float amount) {
    amount = Clamp01(amount);
    if (amount == fillAmount) return;
    fillAmount = amount;
    MarkChanged();
}

void UISprite::SetFillDirection(bool upwards, bool inverted) {
    if (fillUpwards == upwards && fillInverted == inverted) return;
    fillUpwards = upwards;
    fillInverted = inverted;
    MarkChanged();
}

void UISprite::MakePixelPerfect() {
    if (const UISpriteData* sprite = Sprite())
        SetSize(RoundToInt(static_cast<float>(sprite->width) / sprite->pixels),
                RoundToInt(static_cast<float>(sprite->height) / sprite->pixels));
}

/// Keeps an atlas that was made at run time alive, even if the sprite that this one was copied from is destroyed.
void UISprite::OnCreated() {
    UIWidget::OnCreated();
    if (atlas && atlas->Guid().empty()) _kept = atlas->KeepAlive();
}

/// Draws up to nine quads. Corners keep their size, edges stretch in one direction, the centre in both.
void UISprite::Fill(UIGeometry& geometry) {
    const UISpriteData* sprite = Sprite();
    _atlasVersion = atlas ? atlas->Version() : 0;
    engine::Texture* texture = sprite ? (sprite->page ? sprite->page.Get() : atlas->Texture()) : nullptr;
    if (!texture || fillAmount <= 0 || sprite->width <= 0 || sprite->height <= 0) return;

    // The visible part of the widget and of the picture.
    Rect place = LocalRect();
    Rect part{0, 0, 1, 1};
    const auto shorten = [&](Rect& rect) {
        const float rest = 1 - fillAmount;
        float& edge = fillUpwards ? (fillInverted ? rect.bottom : rect.top) : (fillInverted ? rect.left : rect.right);
        edge += (fillInverted ? rest : -rest) * (fillUpwards ? rect.Height() : rect.Width());
    };
    if (fillAmount < 1) {
        shorten(place);
        if (!sprite->HasBorder()) shorten(part);
    }

    const auto cuts = [](float from, float to, int first, int last, int size, float pixels, std::array<float, 4>& at,
                         std::array<float, 4>& in) {
        float low = static_cast<float>(first) / pixels, high = static_cast<float>(last) / pixels;
        if (low + high > to - from) {  // the widget is too small for both borders
            const float share = (to - from) / std::max(low + high, 1e-6f);
            low *= share, high *= share;
        }
        at = {from, from + low, to - high, to};
        in = {0, static_cast<float>(first), static_cast<float>(size - last), static_cast<float>(size)};
    };
    std::array<float, 4> x, y, u, v;
    cuts(place.left, place.right, sprite->borderLeft, sprite->borderRight, sprite->width, sprite->pixels, x, u);
    cuts(place.bottom, place.top, sprite->borderBottom, sprite->borderTop, sprite->height, sprite->pixels, y, v);
    u.front() += part.left * static_cast<float>(sprite->width);
    u.back() -= (1 - part.right) * static_cast<float>(sprite->width);
    v.front() += part.bottom * static_cast<float>(sprite->height);
    v.back() -= (1 - part.top) * static_cast<float>(sprite->height);
    if (!sprite->HasBorder()) {  // one quad
        u[1] = u[0], u[2] = u[3];
        v[1] = v[0], v[2] = v[3];
    }
    for (float& one : u) one = (static_cast<float>(sprite->x) + one) / static_cast<float>(texture->Width());
    for (float& one : v) one = (static_cast<float>(sprite->y) + one) / static_cast<float>(texture->Height());
    if (flip == UIFlip::Horizontal || flip == UIFlip::Both) std::ranges::reverse(u);
    if (flip == UIFlip::Vertical || flip == UIFlip::Both) std::ranges::reverse(v);

    geometry.Use(texture);
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column)
            if (x[column + 1] > x[column] && y[row + 1] > y[row])
                geometry.Quad({x[column], y[row], x[column + 1], y[row + 1]},
                              {u[column], v[row], u[column + 1], v[row + 1]}, Color());
}

bool UISprite::IsStale() const { return atlas && atlas->Version() != _atlasVersion; }

}  // namespace engine
