#include "engine/drawing/Instances.h"
#include <epoxy/gl.h>

namespace engine {

void Instances::Clear() {
    _places.clear();
    _clips.clear();
}

void Instances::Add(const Matrix& place, const PixelBox& whole, const PixelBox& needed) {
    _places.push_back(place);
    // The mask alone doesn't suffice: a driver in software takes time also for what it hides.
    _clips.push_back(needed.Size() * 4 > whole.Size() * 3 ? std::nullopt : std::optional(needed));
}

void Instances::Upload() {
    if (_places.empty()) return;
    const InDriver driver;
    if (!_buffer) _buffer = GpuThing(GpuThing::Kind::Buffer);
    glBindBuffer(GL_ARRAY_BUFFER, _buffer.Id());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(_places.size() * sizeof(Matrix)), _places.data(),
                 GL_STREAM_DRAW);
}

void Instances::Draw(const Mesh& mesh, int part, size_t first, size_t count) const {
    const GpuMesh* uploaded = Gpu::Upload(mesh);
    if (!uploaded) return;
    size_t next = first;
    const auto drawUntil = [&](size_t end) {
        if (next < end) Gpu::Draw(*uploaded, part, static_cast<int>(end - next), _buffer.Id(), next * sizeof(Matrix));
        next = end;
    };
    for (size_t i = first; i < first + count; ++i) {
        if (!_clips[i]) continue;
        drawUntil(i);
        Gpu::Within(*_clips[i], [&] { drawUntil(i + 1); });
    }
    drawUntil(first + count);
}

}  // namespace engine
