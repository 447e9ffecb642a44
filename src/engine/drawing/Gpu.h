#pragma once
#include "base/vectors.h"
#include "engine/drawing/Shader.h"
#include <chrono>
#include <memory>
#include <vector>

namespace engine {

class Material;
class Mesh;
class Texture;

/// A place in the graphics card's memory. Freed with its last holder, or with the whole context.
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
    /// For what cameras draw into.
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

/// The processor time that this thread has used. Unlike real time, it stands still while other programs run.
double ThreadSeconds();

/// Counts the thread's time until its end as the driver's. One may stand inside another.
class InDriver {
public:
    InDriver();
    ~InDriver();

    /// Only off the screen, where games are measured: each reading of the thread's clock is a system call.
    static inline bool counts = false;

private:
    static inline int _depth = 0;
    static inline double _start = 0;
};

/// One corner of a quad: of a widget, a line, a particle, a letter.
struct QuadVertex {
    float x, y, z;
    float u, v;
    std::array<uint8_t, 4> color;
};

/// Vertices that are filled anew from time to time, four a quad.
struct GpuQuads {
    GpuThing array{GpuThing::Kind::VertexArray};
    GpuThing vertices{GpuThing::Kind::Buffer};
    size_t capacity = 0;

    void Fill(const std::vector<QuadVertex>& quads);
};

/// What all shaders of one camera read.
struct ViewValues {
    Matrix viewProjection;
    Vec3 eye;
    Color ambient;
    float time = 0;
    /// From the world to the map of the shadows, where each axis runs from 0 to 1.
    Matrix toShadows;
    float shadowPixel = 0;  // its size in the world; 0 without shadows
};

/// The thin layer over OpenGL ES 3: things are uploaded when they are first drawn or have changed.
class Gpu {
public:
    /// With each new context.
    static void Begin();
    static void End();
    static int Context();  // 0: none

    /// Textures and meshes that can't be uploaded are white or nothing.
    static unsigned Upload(const Texture& texture);
    /// Null when there is nothing to draw.
    static const GpuMesh* Upload(const Mesh& mesh);
    /// The frame that draws into the texture; made when first needed.
    static unsigned FrameOf(const Texture& target);

    // State, set only where it differs

    static void SetView(const ViewValues& view);
    static void Use(const Material& material, const Texture* mainTexture = nullptr);
    /// Draws depths, and no colours.
    static void UseDepthOnly(Shader shader);
    /// A texture of depths, for all shaders that know the sun.
    static void BindShadows(unsigned texture);
    enum class Blend { None, Alpha, Glow };
    static void SetBlend(Blend blend);
    static void SetDepth(bool tests, bool writes);
    /// The rectangle in the quads' own space that is seen, and over which its edges fade.
    static void SetWindow(float left, float bottom, float right, float top, Vec2 softness);
    static void SetNoWindow();
    /// After somebody else has used the context, and at the start of each frame.
    static void Forget();

    /// How many instances, with matrices from a buffer at this offset.
    static void Draw(const GpuMesh& mesh, int part, int instances, unsigned matrices, size_t offset);
    static void Draw(const GpuQuads& quads, size_t firstQuad, size_t count, const Matrix& place);

    /// The source through a material, over the whole picture that is drawn into.
    static void DrawWhole(const Material& material, const Texture& source);

    // Since somebody set them to 0

    static int drawCalls;
    static double driverSeconds;  // inside the driver; with a driver in software that is the whole picture
};

}  // namespace engine
