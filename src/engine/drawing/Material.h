#pragma once
#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/drawing/Shader.h"
#include "engine/scene/Object.h"
#include <vector>

namespace engine {

class Texture;

/// How a surface looks: a shader and the values of its properties. Setting a property that the shader lacks has no
/// effect; reading one returns 0, white or null.
class Material final : public Asset {
public:
    explicit Material(engine::Shader shader = engine::Shader::Lit, std::string name = {});

    /// Returns a new material with the same name and values.
    Ptr<Material> Copy() const;

    engine::Shader Shader() const { return _shader; }
    void SetShader(engine::Shader shader);

    bool Has(NameKey property) const { return Find(property) >= 0; }
    float Float(NameKey property) const;
    void SetFloat(NameKey property, float value);
    base::Color Color(NameKey property = "_Color") const;
    void SetColor(NameKey property, const base::Color& value);
    void SetColor(const base::Color& value) { SetColor("_Color", value); }
    engine::Texture* Texture(NameKey property = "_MainTex") const;
    void SetTexture(NameKey property, Ref<engine::Texture> value);
    /// The material shares ownership of the texture.
    void SetTexture(NameKey property, Ptr<engine::Texture> value);
    void SetTexture(NameKey property, std::nullptr_t) { SetTexture(property, Ref<engine::Texture>()); }
    Vec2 TextureScale(NameKey property = "_MainTex") const;
    void SetTextureScale(NameKey property, Vec2 scale);
    Vec2 TextureOffset(NameKey property = "_MainTex") const;
    void SetTextureOffset(NameKey property, Vec2 offset);

    int RenderQueue() const { return _renderQueue; }
    void SetRenderQueue(int queue) { _renderQueue = queue; }

    struct Slot {
        base::Color value;  // a float is stored in r
        Ref<engine::Texture> texture;
        Ptr<engine::Texture> keep;
        Vec2 scale = Vec2::One;
        Vec2 offset;
    };
    /// Values in the order of PropertiesOf(Shader()), for the drawing code.
    const std::vector<Slot>& Slots() const { return _slots; }

private:
    int Find(NameKey property) const;  // -1 if the shader lacks it

    engine::Shader _shader;
    int _renderQueue;
    std::vector<Slot> _slots;
};

}  // namespace engine
