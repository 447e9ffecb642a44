#pragma once
#include "base/vectors.h"
#include "engine/drawing/Shader.h"
#include <chrono>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

class ChangedArea;
struct PixelBox;
class Material;
class Mesh;
class Texture;

/// Owns one OpenGL object. It is freed with its owner or with the whole context.
class GpuThing {
public:
    enum class Kind { Texture, Buffer, VertexArray, Frame, RenderBuffer };

    GpuThing() = default;
    explicit GpuThing(Kind kind);
    GpuThing(GpuThing&& other) noexcept { *this = std::move(other); }
    GpuThing& operator=(GpuThing&& other) noexcept;
    ~GpuThing() { Free(); }

    unsigned Id() const { return _id; }
    explicit operator bool() const { return _id != 0; }

private:
    void Free();

    Kind _kind = Kind::Texture;
    unsigned _id = 0;
    int _context = 0;
};

struct GpuTexture {
    GpuThing texture{GpuThing::Kind::Texture};
    int width = 0;
    int height = 0;
    uint32_t version = 0;
    /// Only for textures that cameras draw into.
    GpuThing frame;
    GpuThing depth;
};

struct GpuMesh {
    GpuThing array{GpuThing::Kind::VertexArray};
    GpuThing vertices{GpuThing::Kind::Buffer};
    GpuThing indices{GpuThing::Kind::Buffer};
    uint32_t version = 0;
    std::vector<std::pair<int, int>> parts;  // first index and count
};

/// Returns the processor time of this thread in seconds. It doesn't advance while other programs run.
double ThreadSeconds();

/// Adds the time until the end of its scope to Gpu::driverSeconds. Scopes may be nested.
class InDriver {
public:
    InDriver();
    ~InDriver();

    /// True only off screen, where games are measured, because reading the thread's clock is a system call.
    static inline bool counts = false;

private:
    static inline int _depth = 0;
    static inline double _start = 0;
};

/// One corner of a quad, such as that of a widget, line, particle or letter.
struct QuadVertex {
    float x, y, z;
    float u, v;
    std::array<uint8_t, 4> color;
};
Bounds BoundsAround(std::span<const QuadVertex> corners);

/// A vertex buffer for quads, four vertices each, that can be filled again.
struct GpuQuads {
    GpuThing array{GpuThing::Kind::VertexArray};
    GpuThing vertices{GpuThing::Kind::Buffer};
    size_t capacity = 0;

    void Fill(const std::vector<QuadVertex>& quads);
};

/// The values that all shaders read while one camera draws.
struct ViewValues {
    Matrix viewProjection;
    Vec3 eye;
    Color ambient;
    float time = 0;
    /// The time for the waves of the map's sea. They rest with the camera, so that the sea need not be drawn again.
    float wavesTime = 0;
    /// From the world to the shadow map, where each axis runs from 0 to 1.
    Matrix toShadows;
    float shadowPixel = 0;  // size of a shadow map pixel in the world; 0 without shadows
};

/// A thin layer over OpenGL ES 3. Textures and meshes are uploaded when they are first drawn or have changed.
class Gpu {
public:
    /// Called for each new OpenGL context.
    static void Begin();
    static void End();
    static int Context();  // 0 without a context
    /// Returns whether the processor draws, because there is no graphics card.
    static bool IsSoftware();

    /// Returns the OpenGL name of the texture.
    static unsigned Upload(const Texture& texture);
    /// Returns null if the mesh has no triangles or Mesh::Upload was never called.
    static const GpuMesh* Upload(const Mesh& mesh);
    /// Returns the framebuffer that draws into the texture, and creates it at the first call.
    static unsigned FrameOf(const Texture& target);

    // Setters for the OpenGL state. They skip what is already set.

    static void SetView(const ViewValues& view);
    static void Use(const Material& material, const Texture* mainTexture = nullptr);
    /// Prepares for drawing depths without colours.
    static void UseDepthOnly();
    /// From now on, lit surfaces have hard shadows, which takes less time.
    static void SetDraft(bool isDraft);
    /// Binds the shadow map for all shaders that are lit by the sun.
    static void BindShadows(unsigned texture);
    enum class Blend { None, Alpha, Glow };
    static void SetBlend(Blend blend);
    static void SetDepth(bool tests, bool writes);
    /// Clips the quads to a rectangle in their own space, with edges that fade over `softness`. Comes before Use.
    static void SetWindow(float left, float bottom, float right, float top, Vec2 softness);
    static void SetNoWindow();
    /// Forgets the known state. Called at the start of each frame, and after other code has used the context.
    static void Forget();

    /// Draws `instances` copies. Their matrices start at `offset` in the buffer `matrices`.
    static void Draw(const GpuMesh& mesh, int part, int instances, unsigned matrices, size_t offset);
    static void Draw(const GpuQuads& quads, size_t firstQuad, size_t count, const Matrix& place);

    /// Runs the action, and nothing is drawn outside the box.
    static void Within(const PixelBox& box, const std::function<void()>& draw);
    /// The same for each box of the area.
    static void Within(const ChangedArea& area, const std::function<void()>& draw);
    /// Clears these buffers of the current framebuffer, given as for glClear, within the area. If that is the whole
    /// picture, the stencil buffer is cleared with the depths.
    static void Clear(unsigned buffers, const ChangedArea& area);
    /// Draws the source over the whole current framebuffer.
    static void DrawWhole(const Material& material, const Texture& source);

    // Counters that grow until somebody resets them.

    static int drawCalls;
    static double driverSeconds;  // time inside the driver; a software renderer does all its work there
};

}  // namespace engine
