#include "engine/Player.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentReader.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/Window.h"
#include "engine/drawing/madeup/effects.h"
#include "engine/drawing/madeup/models.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/drawing/text/Font.h"
#include "engine/drawing/text/TextMesh.h"
#include "engine/subsystems.h"
#include "engine/ui/UIAtlas.h"

namespace engine {
namespace {

/// Reads properties such as "_Color": "#FF8800", "_MainTex": "@map/Sand", "_Brightness": 1.2.
Ptr<Asset> ReadMaterial(const AssetFile&, JsonNode json) {
    Shader shader = Shader::Lit;
    if (const JsonNode name = json.Find("shader"); name && !Parse(name.Text(), shader))
        name.Fail("there is no such shader");
    auto material = Make<Material>(shader);
    for (const auto& [key, value] : json.Members()) {
        if (key == "kind" || key == "guid" || key == "shader") continue;
        if (key == "name") {
            material->SetName(std::string(value.Text()));
        } else if (key == "renderQueue") {
            material->SetRenderQueue(static_cast<int>(value.Int()));
        } else if (!material->Has(key)) {
            value.Fail("the shader " + std::string(NameOf(shader)) + " has no " + std::string(key));
        } else {
            const auto properties = PropertiesOf(shader);
            const auto property = std::ranges::find(properties, std::string_view(key), &ShaderProperty::name);
            if (property->type == ShaderProperty::Type::Float) {
                material->SetFloat(key, static_cast<float>(value.Float()));
            } else if (property->type == ShaderProperty::Type::Color) {
                Color color;
                ContentReader().Read(value, KindOf<Color>(), &color);
                material->SetColor(key, color);
            } else {
                Ref<Texture> texture;
                ContentReader().Read(value, KindOf<Ref<Texture>>(), &texture);
                material->SetTexture(key, texture);
            }
        }
    }
    return material;
}

Ptr<Asset> MakeMaterial(const std::string& guid) {
    auto material = Make<Material>(Shader::Lit);
    material->SetColor(Pictures::ColorOf(guid));
    return material;
}

void KnowAssets() {
    Assets::Know({.kind = AssetKind::Texture,
                  .type = &typeid(Texture),
                  .extensions = {".png", ".jpg"},
                  .decode = [](const AssetFile&, std::string bytes) -> Ptr<Asset> { return Texture::Decode(bytes); },
                  .makeUp = [](const std::string& guid) -> Ptr<Asset> { return Pictures::Picture(guid); }});
    Assets::Know({.kind = AssetKind::Sprite,
                  .type = &typeid(void),
                  .extensions = {".png", ".jpg"},
                  .decode = [](const AssetFile&, std::string bytes) -> Ptr<Asset> { return Texture::Decode(bytes); },
                  .makeUp = [](const std::string& guid) -> Ptr<Asset> { return Pictures::Icon(guid); }});
    Assets::Know({.kind = AssetKind::Atlas, .type = &typeid(UIAtlas), .makeUp = [](const std::string&) -> Ptr<Asset> {
                      return Make<UIAtlas>(true);
                  }});
    Assets::Know(
        {.kind = AssetKind::Material, .type = &typeid(Material), .read = ReadMaterial, .makeUp = MakeMaterial});
    Assets::Know({.kind = AssetKind::Mesh, .type = &typeid(Mesh), .makeUp = [](const std::string& guid) -> Ptr<Asset> {
                      return Models::MakeMesh(guid);
                  }});
    Assets::Know({.kind = AssetKind::Model, .type = &typeid(void), .makeUp = [](const std::string& guid) -> Ptr<Asset> {
                      return Models::MakeModel(guid);
                  }});
    // A missing template is made up only if its name is that of an effect or a model.
    Assets::Know(
        {.kind = AssetKind::Template, .type = &typeid(void), .makeUp = [](const std::string& guid) -> Ptr<Asset> {
             if (Effects::IsEffect(guid)) return Effects::MakeEffect(guid);
             return Models::IsModel(guid) ? Models::MakeModel(guid) : nullptr;
         }});
    Assets::Know(
        {.kind = AssetKind::Any,
         .type = &typeid(Font),
         .extensions = {".ttf", ".otf"},
         .decode = [](const AssetFile&, std::string bytes) -> Ptr<Asset> { return Make<Font>(std::move(bytes)); }});
}

}  // namespace

void OpenDrawing(Player& player) {
    ListClasses<Camera, ColorCorrection, MeshFilter, MeshRenderer, SkinnedMeshRenderer, LineRenderer, TrailRenderer,
                TextMesh, ParticleSystem, ParticleRenderer>();
    Class::Of<UIAtlas>();
    KnowAssets();
    player.At(FrameStep::Device).Add(&player.Part<Window>(), &Window::ReadEvents);
    player.At(FrameStep::Drawing).Add(&player.Part<Drawing>(), &Drawing::Frame);
    player.pictureTaker = [](const std::filesystem::path& file) { return Drawing::Current().TakePicture(file); };
}

}  // namespace engine
