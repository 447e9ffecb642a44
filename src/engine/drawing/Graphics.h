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

/// Drawing by hand. Without a display all of it does nothing, and pictures stay clear.
struct Graphics {
    /// Of the window or the off-screen picture, in pixels.
    static int ScreenWidth();
    static int ScreenHeight();

    /// Shown by all cameras of the layer in this frame, or by the next Camera::Render that sees it.
    static void DrawMesh(Mesh& mesh, const Matrix& matrix, Material& material, int layer);
    /// The whole source over the whole target, through a material or as it is.
    static void Copy(Texture& source, RenderTexture& target, Material* material = nullptr);
    /// A new picture with what has been drawn.
    static Ptr<Texture> ReadPixels(const RenderTexture& source);
    static std::string EncodePng(const Texture& texture);
};

/// Accepted for content that names it: what never moves is drawn like everything else.
struct StaticBatch {
    static void SetStatic(SceneObject& object, bool isStatic);
    static void Combine(const std::vector<SceneObject*>& objects, SceneObject& root);
};

}  // namespace engine
