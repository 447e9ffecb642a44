#include "support/game/pictureFiles.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Texture.h"
#include "engine/storage/files.h"

namespace Diza {

using engine::SmallPicture;
using engine::Texture;

namespace {

constexpr int Columns = 8, Width = SmallPicture::Width, Height = SmallPicture::Height;
constexpr uint8_t Moving = 128, Still = 255;

/// What is stored of a cell. Fewer colours make smaller files.
SmallPicture::Cell Rounded(SmallPicture::Cell cell) {
    for (uint8_t& part : cell.color) part = static_cast<uint8_t>(std::min((part + 4) / 8 * 8, 255));
    cell.isSpared = false;
    return cell;
}

/// Where a cell stands in a sheet with so many rows of pictures. The first picture is at the top left.
size_t PlaceOf(size_t picture, size_t rows, int x, int y) {
    return (((rows - 1 - picture / Columns) * Height + y) * Columns + picture % Columns) * Width + x;
}

}  // namespace

std::vector<SmallPicture> ReadPictures(const std::filesystem::path& file) {
    const Ptr<Texture> sheet = Texture::Decode(engine::ReadFile(file).value_or(""));
    const size_t rows = sheet ? sheet->Height() / Height : 0;
    std::vector<SmallPicture> pictures;
    for (size_t place = 0; place < rows * Columns; ++place) {
        pictures.push_back(pictures.empty() ? SmallPicture() : pictures.back());
        for (int y = 0; y < Height; ++y)
            for (int x = 0; x < Width; ++x) {
                const Texture::Pixel& pixel = sheet->Pixels()[PlaceOf(place, rows, x, y)];
                if (pixel[3] > 0) pictures.back().At(x, y) = {{pixel[0], pixel[1], pixel[2]}, pixel[3] != Still};
            }
    }
    return pictures;
}

void WritePictures(const std::filesystem::path& file, const std::vector<SmallPicture>& pictures) {
    const size_t rows = (pictures.size() + Columns - 1) / Columns;
    std::vector<Texture::Pixel> pixels(rows * Columns * Width * Height);
    for (size_t place = 0; place < pictures.size(); ++place)
        for (int y = 0; y < Height; ++y)
            for (int x = 0; x < Width; ++x) {
                const SmallPicture::Cell cell = Rounded(pictures[place].At(x, y));
                if (place > 0 && cell == Rounded(pictures[place - 1].At(x, y))) continue;
                pixels[PlaceOf(place, rows, x, y)] = {cell.color[0], cell.color[1], cell.color[2],
                                                      cell.isMoving ? Moving : Still};
            }
    const Texture sheet(Columns * Width, static_cast<int>(rows) * Height, std::move(pixels));
    engine::WriteFile(file, engine::Graphics::EncodePng(sheet));
}

void WriteComparison(const std::filesystem::path& file, const SmallPicture& expected,
                     const std::vector<engine::Rect>& areas) {
    const Ptr<Texture> now = engine::Drawing::Current().Picture();
    const int width = now->Width(), height = now->Height();
    std::vector<Texture::Pixel> pixels(static_cast<size_t>(width) * 2 * height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const auto& color = expected.At(x * Width / width, y * Height / height).color;
            pixels[y * width * 2 + x] = {color[0], color[1], color[2], 255};
            pixels[y * width * 2 + width + x] = now->Pixels()[y * width + x];
        }
    for (const engine::Rect& area : areas)
        for (int y = static_cast<int>(area.bottom); y < static_cast<int>(area.top); ++y)
            for (int x = static_cast<int>(area.left); x < static_cast<int>(area.right); ++x) {
                constexpr float Frame = 3;
                const auto isNear = [&](int place, float edge) {
                    return std::abs(static_cast<float>(place) - edge) < Frame;
                };
                if (isNear(x, area.left) || isNear(x, area.right) || isNear(y, area.bottom) || isNear(y, area.top))
                    pixels[y * width * 2 + x] = pixels[y * width * 2 + width + x] = {255, 0, 0, 255};
            }
    engine::WriteFile(file, engine::Graphics::EncodePng(Texture(width * 2, height, std::move(pixels))));
}

}  // namespace Diza
