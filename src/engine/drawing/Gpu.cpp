#include "engine/drawing/Gpu.h"
#include "engine/Log.h"
#include "engine/drawing/ChangedArea.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Pages.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/ShadowMap.h"
#include "engine/drawing/shaders.h"
#include <epoxy/gl.h>
#include <malloc.h>

namespace engine {
namespace {

enum Attribute : GLuint { Position, TexturePlace, VertexColor, Normal, Place };

struct MeshVertex {
    float position[3];
    float normal[3];
    float uv[2];
    std::array<uint8_t, 4> color;
};

struct Program {
    GLuint id = 0;
    GLint viewProjection = -1, eye = -1, ambient = -1, time = -1, wavesTime = -1;
    GLint window = -1, softness = -1, mainTexturePlace = -1;
    GLint toShadows = -1, shadowPixel = -1;
    std::vector<GLint> properties;  // in the order of PropertiesOf
    uint64_t view = 0;              // number of the view whose values it has
    uint64_t windowShown = 0;
};

constexpr size_t Shaders = 10;
constexpr int ShadowUnit = 4;  // the units before it belong to the materials

/// The current state of the OpenGL context, kept so that nothing is set twice.
struct State {
    std::array<Program, Shaders> programs;
    std::array<Program, Shaders> drafts;      // only of shaders that are lit
    std::array<Program, Shaders> withWindow;  // only of flat shaders
    bool isDraft = false;
    Program depthOnly;
    Program* program = nullptr;
    std::array<GLuint, 4> textures{};
    ViewValues view;
    uint64_t viewNumber = 1;
    bool hasWindow = false;
    float window[4] = {};
    Vec2 softness = Vec2::One;
    uint64_t windowNumber = 1;
    int blend = -1;
    int depthTest = -1;
    int depthWrite = -1;
    Ptr<Texture> white, clear;  // replace missing textures
    GpuThing quadIndices{GpuThing::Kind::Buffer};
    size_t indexedQuads = 0;
    std::unique_ptr<GpuQuads> whole;  // a quad that covers the whole picture
};

std::unique_ptr<State> state;
int context = 0;
int contexts = 0;

GLuint Compile(GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (!isGood) {
        char log[1024] = {};
        glGetShaderInfoLog(shader, sizeof log, nullptr, log);
        throw GameError("a shader can't be compiled: " + std::string(log));
    }
    return shader;
}

Program Build(const std::string& vertexSource, const std::string& fragmentSource,
              std::span<const ShaderProperty> properties) {
    Program program;
    program.id = glCreateProgram();
    const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexSource);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, fragmentSource);
    glAttachShader(program.id, vertex);
    glAttachShader(program.id, fragment);
    glLinkProgram(program.id);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    const auto find = [&](const char* name) { return glGetUniformLocation(program.id, name); };
    program.viewProjection = find("u_viewProjection");
    program.eye = find("u_eye");
    program.ambient = find("u_ambient");
    program.time = find("u_time");
    program.wavesTime = find("u_wavesTime");
    program.window = find("u_window");
    program.softness = find("u_softness");
    program.mainTexturePlace = find("u_MainTexPlace");
    program.toShadows = find("u_toShadows");
    program.shadowPixel = find("u_shadowPixel");
    glUseProgram(program.id);
    glUniform1i(find("u_shadows"), ShadowUnit);
    glUniform3f(find("u_sun"), ShadowMap::Sun.x, ShadowMap::Sun.y, ShadowMap::Sun.z);
    int unit = 0;
    for (const ShaderProperty& property : properties) {
        const GLint location = find(std::string(property.name).c_str());
        program.properties.push_back(location);
        if (property.type == ShaderProperty::Type::Texture) glUniform1i(location, unit++);
    }
    return program;
}

void Bind(int unit, GLuint texture) {
    if (state->textures[unit] == texture) return;
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, texture);
    state->textures[unit] = texture;
}

/// Uses a texture unit of its own, so that the textures of the current material stay bound.
void BindForUpload(GLuint texture) {
    const size_t unit = state->textures.size() - 1;
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
    glBindTexture(GL_TEXTURE_2D, texture);
    state->textures[unit] = texture;
}

/// Uploads to the bound texture, which holds `version` of the pixels.
void UploadChanges(const Texture& texture, uint32_t version) {
    const auto upload = [](int x, int y, int width, int height, std::span<const Texture::Pixel> pixels) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    };
    if (const auto* page = dynamic_cast<const PageTexture*>(&texture))
        for (const PageTexture::Patch& patch : page->PatchesSince(version))
            upload(patch.x, patch.y, patch.width, patch.height, patch.pixels);
    else if (!texture.Pixels().empty())
        upload(0, 0, texture.Width(), texture.Height(), texture.Pixels());
}

void Set(GLenum what, bool isOn) {
    if (isOn)
        glEnable(what);
    else
        glDisable(what);
}

/// Sets one matrix for all vertices of the next draw call.
void SetPlace(const Matrix& place) {
    for (GLuint column = 0; column < 4; ++column) glVertexAttrib4fv(Place + column, place.m + column * 4);
}

void Switch(Program& program) {
    if (state->program == &program) return;
    glUseProgram(program.id);
    state->program = &program;
}

void FlushView() {
    Program& program = *state->program;
    if (program.view != state->viewNumber) {
        program.view = state->viewNumber;
        const ViewValues& view = state->view;
        glUniformMatrix4fv(program.viewProjection, 1, GL_FALSE, view.viewProjection.m);
        glUniform3f(program.eye, view.eye.x, view.eye.y, view.eye.z);
        glUniform3f(program.ambient, view.ambient.r, view.ambient.g, view.ambient.b);
        glUniform1f(program.time, view.time);
        glUniform1f(program.wavesTime, view.wavesTime);
        glUniformMatrix4fv(program.toShadows, 1, GL_FALSE, view.toShadows.m);
        glUniform1f(program.shadowPixel, view.shadowPixel);
    }
    if (program.windowShown != state->windowNumber) {
        program.windowShown = state->windowNumber;
        glUniform4fv(program.window, 1, state->window);
        glUniform2f(program.softness, state->softness.x, state->softness.y);
    }
}

/// Some drivers allocate and free megabytes in every frame. Keeping that memory in the heap saves a thousand page
/// faults in the next frame.
void KeepFreedMemory() {
    mallopt(M_TRIM_THRESHOLD, 32 << 20);
    mallopt(M_MMAP_THRESHOLD, 16 << 20);  // smaller blocks come from the heap
}

}  // namespace

int Gpu::drawCalls = 0;
double Gpu::driverSeconds = 0;

double ThreadSeconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

InDriver::InDriver() {
    if (counts && _depth++ == 0) _start = ThreadSeconds();
}

InDriver::~InDriver() {
    if (counts && --_depth == 0) Gpu::driverSeconds += ThreadSeconds() - _start;
}

GpuThing::GpuThing(Kind kind) : _kind(kind), _context(context) {
    switch (kind) {
    case Kind::Texture:
        glGenTextures(1, &_id);
        break;
    case Kind::Buffer:
        glGenBuffers(1, &_id);
        break;
    case Kind::VertexArray:
        glGenVertexArrays(1, &_id);
        break;
    case Kind::Frame:
        glGenFramebuffers(1, &_id);
        break;
    case Kind::RenderBuffer:
        glGenRenderbuffers(1, &_id);
        break;
    }
}

GpuThing& GpuThing::operator=(GpuThing&& other) noexcept {
    Free();
    _kind = other._kind;
    _id = std::exchange(other._id, 0);
    _context = other._context;
    return *this;
}

void GpuThing::Free() {
    if (_id && _context == context) switch (_kind) {
        case Kind::Texture:
            glDeleteTextures(1, &_id);
            std::ranges::replace(state->textures, _id, GLuint(0));
            break;
        case Kind::Buffer:
            glDeleteBuffers(1, &_id);
            break;
        case Kind::VertexArray:
            glDeleteVertexArrays(1, &_id);
            break;
        case Kind::Frame:
            glDeleteFramebuffers(1, &_id);
            break;
        case Kind::RenderBuffer:
            glDeleteRenderbuffers(1, &_id);
            break;
        }
    _id = 0;
}

void Gpu::Begin() {
    KeepFreedMemory();
    context = ++contexts;
    state = std::make_unique<State>();
    for (size_t i = 0; i < Shaders; ++i) {
        const auto shader = static_cast<Shader>(i);
        state->programs[i] = Build(VertexSource(shader), FragmentSource(shader), PropertiesOf(shader));
        if (IsSoftware() && IsLit(shader))
            state->drafts[i] = Build(VertexSource(shader), FragmentSource(shader, "DRAFT"), PropertiesOf(shader));
    }
    for (const Shader shader : FlatShaders)
        state->withWindow[static_cast<size_t>(shader)] =
            Build(VertexSource(shader), FragmentSource(shader, "WINDOW"), PropertiesOf(shader));
    state->depthOnly = Build(VertexSource(Shader::Unlit), DepthOnlySource(), {});
    state->white = Make<Texture>(1, 1, std::vector<Texture::Pixel>{{255, 255, 255, 255}});
    state->clear = Make<Texture>(1, 1);
    glFrontFace(GL_CW);  // our z axis points away from the camera
    glCullFace(GL_BACK);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    Forget();
}

void Gpu::End() {
    context = 0;  // objects that are freed later were destroyed with the context
    state = nullptr;
}

int Gpu::Context() { return context; }

bool Gpu::IsSoftware() {
    return std::string_view(reinterpret_cast<const char*>(glGetString(GL_RENDERER))).starts_with("llvmpipe");
}

void Gpu::Forget() {
    state->program = nullptr;
    state->textures.fill(~0u);
    state->blend = state->depthTest = state->depthWrite = -1;
}

unsigned Gpu::Upload(const Texture& texture) {
    std::shared_ptr<GpuTexture> gpu = texture.Gpu();
    const bool isNew = !gpu || gpu->texture.Id() == 0;
    if (isNew) {
        const InDriver driver;
        gpu = std::make_shared<GpuTexture>();
        gpu->width = texture.Width();
        gpu->height = texture.Height();
        texture.SetGpu(gpu);
        BindForUpload(gpu->texture.Id());
        const GLint filter = texture.Filter() == TextureFilter::Nearest ? GL_NEAREST : GL_LINEAR;
        const GLint wrap = texture.IsRepeated() ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, gpu->width, gpu->height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    }
    if (isNew || gpu->version != texture.Version()) {
        const InDriver driver;
        BindForUpload(gpu->texture.Id());
        UploadChanges(texture, gpu->version);
        gpu->version = texture.Version();
    }
    return gpu->texture.Id();
}

const GpuMesh* Gpu::Upload(const Mesh& mesh) {
    if (mesh.Version() == 0 || mesh.triangles.empty()) return nullptr;
    const std::shared_ptr<GpuMesh>& known = mesh.Gpu();
    if (known && known->version == mesh.Version() && known->array) return known.get();
    if (!known || !known->array) mesh.SetGpu(std::make_shared<GpuMesh>());
    GpuMesh& gpu = *mesh.Gpu();
    gpu.version = mesh.Version();

    std::vector<MeshVertex> vertices(mesh.vertices.size());
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Vec3& place = mesh.vertices[i];
        const Vec3 normal = i < mesh.normals.size() ? mesh.normals[i] : Vec3::Up;
        const Vec2 uv = i < mesh.uvs.size() ? mesh.uvs[i] : Vec2();
        const Color color = i < mesh.colors.size() ? mesh.colors[i] : Color::White;
        vertices[i] = {{place.x, place.y, place.z}, {normal.x, normal.y, normal.z}, {uv.x, uv.y}, color.Bytes()};
    }
    const InDriver driver;
    glBindVertexArray(gpu.array.Id());
    glBindBuffer(GL_ARRAY_BUFFER, gpu.vertices.Id());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(MeshVertex)), vertices.data(),
                 GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, gpu.indices.Id());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(mesh.triangles.size() * sizeof(int)),
                 mesh.triangles.data(), GL_STATIC_DRAW);
    const auto attribute = [](GLuint which, int size, GLenum type, GLboolean normalized, size_t offset) {
        glEnableVertexAttribArray(which);
        glVertexAttribPointer(which, size, type, normalized, sizeof(MeshVertex), reinterpret_cast<void*>(offset));
    };
    attribute(Position, 3, GL_FLOAT, GL_FALSE, offsetof(MeshVertex, position));
    attribute(Normal, 3, GL_FLOAT, GL_FALSE, offsetof(MeshVertex, normal));
    attribute(TexturePlace, 2, GL_FLOAT, GL_FALSE, offsetof(MeshVertex, uv));
    attribute(VertexColor, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(MeshVertex, color));
    for (GLuint column = 0; column < 4; ++column) {
        glEnableVertexAttribArray(Place + column);
        glVertexAttribDivisor(Place + column, 1);
    }
    gpu.parts.clear();
    int first = 0;
    for (const int next : mesh.parts) {
        const int end = std::clamp(next, first, static_cast<int>(mesh.triangles.size()));
        gpu.parts.emplace_back(first, end - first);
        first = end;
    }
    gpu.parts.emplace_back(first, static_cast<int>(mesh.triangles.size()) - first);
    return &gpu;
}

unsigned Gpu::FrameOf(const Texture& target) {
    const unsigned texture = Upload(target);
    GpuTexture& gpu = *target.Gpu();
    if (!gpu.frame) {
        const InDriver driver;
        gpu.frame = GpuThing(GpuThing::Kind::Frame);
        gpu.depth = GpuThing(GpuThing::Kind::RenderBuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, gpu.depth.Id());
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, gpu.width, gpu.height);
        glBindFramebuffer(GL_FRAMEBUFFER, gpu.frame.Id());
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, gpu.depth.Id());
    }
    return gpu.frame.Id();
}

void Gpu::SetView(const ViewValues& view) {
    state->view = view;
    ++state->viewNumber;
}

void Gpu::SetDraft(bool isDraft) { state->isDraft = isDraft; }

void Gpu::UseDepthOnly() { Switch(state->depthOnly); }

void Gpu::BindShadows(unsigned texture) {
    glActiveTexture(GL_TEXTURE0 + ShadowUnit);
    glBindTexture(GL_TEXTURE_2D, texture);
    const GLint filter = state->isDraft ? GL_NEAREST : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
}

void Gpu::Use(const Material& material, const Texture* mainTexture) {
    const auto shader = static_cast<size_t>(material.Shader());
    Program& program = state->isDraft && state->drafts[shader].id         ? state->drafts[shader]
                       : state->hasWindow && state->withWindow[shader].id ? state->withWindow[shader]
                                                                          : state->programs[shader];
    Switch(program);
    const auto properties = PropertiesOf(material.Shader());
    int unit = 0;
    for (size_t place = 0; place < properties.size(); ++place) {
        const Material::Slot& slot = material.Slots()[place];
        const GLint location = program.properties[place];
        switch (properties[place].type) {
        case ShaderProperty::Type::Float:
            glUniform1f(location, slot.value.r);
            break;
        case ShaderProperty::Type::Color:
            glUniform4f(location, slot.value.r, slot.value.g, slot.value.b, slot.value.a);
            break;
        case ShaderProperty::Type::Texture: {
            const Texture* texture = unit == 0 && mainTexture ? mainTexture : slot.texture.Get();
            const Texture& missing = properties[place].initial.a > 0 ? *state->white : *state->clear;
            const unsigned id = Upload(texture ? *texture : missing);
            Bind(unit, id);
            if (unit++ == 0)
                glUniform4f(program.mainTexturePlace, slot.scale.x, slot.scale.y, slot.offset.x, slot.offset.y);
            break;
        }
        }
    }
}

void Gpu::SetBlend(Blend blend) {
    if (state->blend == static_cast<int>(blend)) return;
    state->blend = static_cast<int>(blend);
    Set(GL_BLEND, blend != Blend::None);
    glBlendFuncSeparate(blend == Blend::Glow ? GL_ONE : GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                        GL_ONE_MINUS_SRC_ALPHA);
}

void Gpu::SetDepth(bool tests, bool writes) {
    if (state->depthTest != tests) Set(GL_DEPTH_TEST, tests);
    if (state->depthWrite != writes) {
        glDepthMask(writes);
        Set(GL_CULL_FACE, writes);  // transparent surfaces are visible from both sides
    }
    state->depthTest = tests;
    state->depthWrite = writes;
}

void Gpu::SetWindow(float left, float bottom, float right, float top, Vec2 softness) {
    state->hasWindow = true;
    const float window[4] = {left, bottom, right, top};
    const Vec2 soft(std::max(softness.x, 0.01f), std::max(softness.y, 0.01f));
    if (std::equal(window, window + 4, state->window) && soft.x == state->softness.x && soft.y == state->softness.y)
        return;
    std::copy_n(window, 4, state->window);
    state->softness = soft;
    ++state->windowNumber;
}

void Gpu::SetNoWindow() { state->hasWindow = false; }

void Gpu::Draw(const GpuMesh& mesh, int part, int instances, unsigned matrices, size_t offset) {
    if (part < 0 || static_cast<size_t>(part) >= mesh.parts.size() || mesh.parts[part].second == 0) return;
    FlushView();
    const InDriver driver;
    glBindVertexArray(mesh.array.Id());
    glBindBuffer(GL_ARRAY_BUFFER, matrices);
    for (GLuint column = 0; column < 4; ++column)
        glVertexAttribPointer(Place + column, 4, GL_FLOAT, GL_FALSE, sizeof(Matrix),
                              reinterpret_cast<void*>(offset + column * 4 * sizeof(float)));
    const auto [first, count] = mesh.parts[part];
    glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT,
                            reinterpret_cast<void*>(static_cast<size_t>(first) * sizeof(int)), instances);
    ++drawCalls;
}

Bounds BoundsAround(std::span<const QuadVertex> corners) {
    Bounds bounds;
    if (!corners.empty()) bounds.center = {corners[0].x, corners[0].y, corners[0].z};
    for (const QuadVertex& corner : corners) bounds.Include(Vec3(corner.x, corner.y, corner.z));
    return bounds;
}

void GpuQuads::Fill(const std::vector<QuadVertex>& quads) {
    const InDriver driver;
    glBindVertexArray(array.Id());
    glBindBuffer(GL_ARRAY_BUFFER, vertices.Id());
    const size_t needed = quads.size() / 4;
    if (state->indexedQuads < needed) {  // all quad buffers share one index buffer
        state->indexedQuads = std::max<size_t>(needed * 2, 4096);
        std::vector<uint32_t> indices;
        indices.reserve(state->indexedQuads * 6);
        for (uint32_t corner = 0; corner < state->indexedQuads * 4; corner += 4)
            for (const uint32_t next : {0u, 1u, 2u, 0u, 2u, 3u}) indices.push_back(corner + next);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, state->quadIndices.Id());
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint32_t)),
                     indices.data(), GL_STATIC_DRAW);
    }
    if (capacity < quads.size()) {
        capacity = quads.size() + quads.size() / 2;
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, state->quadIndices.Id());
        const auto attribute = [](GLuint which, int size, GLenum type, GLboolean normalized, size_t offset) {
            glEnableVertexAttribArray(which);
            glVertexAttribPointer(which, size, type, normalized, sizeof(QuadVertex), reinterpret_cast<void*>(offset));
        };
        attribute(Position, 3, GL_FLOAT, GL_FALSE, offsetof(QuadVertex, x));
        attribute(TexturePlace, 2, GL_FLOAT, GL_FALSE, offsetof(QuadVertex, u));
        attribute(VertexColor, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(QuadVertex, color));
    }
    // Allocates new memory, because the graphics card may still be reading the old one.
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(capacity * sizeof(QuadVertex)), nullptr, GL_DYNAMIC_DRAW);
    glBufferSubData(GL_ARRAY_BUFFER, 0, static_cast<GLsizeiptr>(quads.size() * sizeof(QuadVertex)), quads.data());
}

void Gpu::Draw(const GpuQuads& quads, size_t firstQuad, size_t count, const Matrix& place) {
    if (count == 0) return;
    FlushView();
    const InDriver driver;
    glBindVertexArray(quads.array.Id());
    SetPlace(place);
    glVertexAttrib3f(Normal, 0, 1, 0);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(firstQuad * 6 * sizeof(uint32_t)));
    ++drawCalls;
}

void Gpu::Within(const PixelBox& box, const std::function<void()>& draw) {
    glEnable(GL_SCISSOR_TEST);
    glScissor(box.left, box.bottom, box.right - box.left, box.top - box.bottom);
    draw();
    glDisable(GL_SCISSOR_TEST);
}

void Gpu::Within(const ChangedArea& area, const std::function<void()>& draw) {
    if (area.IsWhole()) return draw();
    for (const PixelBox& box : area.Boxes()) Within(box, draw);
}

void Gpu::Clear(unsigned buffers, const ChangedArea& area) {
    const InDriver driver;
    if (area.IsWhole() && buffers & GL_DEPTH_BUFFER_BIT) {
        glClearStencil(0);
        buffers |=
            GL_STENCIL_BUFFER_BIT;  // both share a buffer, and a driver in software is slow to clear a part of it
    }
    Within(area, [buffers] { glClear(buffers); });
}

void Gpu::DrawWhole(const Material& material, const Texture& source) {
    constexpr std::array<uint8_t, 4> white{255, 255, 255, 255};
    if (!state->whole) {
        state->whole = std::make_unique<GpuQuads>();
        state->whole->Fill(
            {{-1, -1, 0, 0, 0, white}, {-1, 1, 0, 0, 1, white}, {1, 1, 0, 1, 1, white}, {1, -1, 0, 1, 0, white}});
    }
    SetView({});
    SetNoWindow();
    Use(material, &source);
    SetBlend(Blend::None);
    SetDepth(false, false);
    Draw(*state->whole, 0, 1, Matrix());
}

}  // namespace engine
