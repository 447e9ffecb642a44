#pragma once
#include "base/Color.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/text/Font.h"
#include "engine/drawing/text/TextLayout.h"

namespace engine {

/// Text in the 3D scene.
class TextMesh : public Renderer {
public:
    const std::string& Text() const { return text; }
    void SetText(std::string value);
    const base::Color& Color() const { return color; }
    void SetColor(const base::Color& value);
    /// The height of a line in world units.
    float Size() const { return size; }
    void SetSize(float height);

    base::Bounds Bounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;

    FIELDS_OF(Renderer, text, color, size, font)

private:
    void Layout() const;

    std::string text;
    base::Color color;
    float size = 1;
    Ref<Font> font;
    mutable TextLayout _layout;
    mutable UIGeometry _geometry;
    mutable bool _isLaidOut = false;
};
DESCRIBED_ONCE(TextMesh)

}  // namespace engine
