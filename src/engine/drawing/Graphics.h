#pragma once
#include "base/Ptr.h"
#include "base/vectors.h"
#include <string>
#include <vector>

namespace engine {

class Material;
class Mesh;
class RenderTexture;
class SceneObject;
class Texture;

/// Drawing from code. Without a display these functions do nothing, and pictures stay transparent.
struct Graphics {
    /// The size of the window or of the off-screen picture, in pixels.
    static int ScreenWidth();
    static int ScreenHeight();

    /// Shows the mesh for one frame, in all cameras that draw the layer. After a call of Camera::Render that drew it,
    /// it isn't shown again.
    static void DrawMesh(Mesh& mesh, const Matrix& matrix, Material& material, int layer);
    /// Draws the whole source over the whole target. Without a material it is copied unchanged.
    static void Copy(Texture& source, RenderTexture& target, Material* material = nullptr);
    /// Returns a copy of the picture as a texture with readable pixels.
    static Ptr<Texture> ReadPixels(const RenderTexture& source);
    static std::string EncodePng(const Texture& texture);
};

/// Does nothing: static objects are drawn like all others. It exists because content calls it.
struct StaticBatch {
    static void SetStatic(SceneObject& object, bool isStatic);
    static void Combine(const std::vector<SceneObject*>& objects, SceneObject& root);
};

}  // namespace engine
