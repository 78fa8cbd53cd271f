#include "engine/draw/Atlas.h"

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/base/Squeeze.h"
#include "engine/draw/halve.h"
#include "engine/object/Game.h"

Atlas::Atlas() : Atlas(Game::current().part<Pages>(), VANTRA_PACKED) {}

Atlas::Atlas(Pages& pages, const std::filesystem::path& folder)
    : pages_(pages), pixels_(folder / "pictures.bin", std::ios::binary) {
    read(folder / "pictures.tsv");
}

void Atlas::read(const std::filesystem::path& file) {
    const auto text = readFile(file);
    if (!text) return fault(file.string() + ": no pictures; were they packed?");
    bool inHeading = true;
    int number = 0;
    for (const std::string_view line : split(*text, '\n')) {
        ++number;
        if (line.empty() || line.starts_with('#') || std::exchange(inHeading, false)) continue;
        const auto cells = split(line, '\t');
        std::int64_t from = 0, bytes = 0;
        // w, h, offsetX, offsetY, fullW, fullH, left, top, right, bottom, detail
        std::array<float, 11> cell{};
        bool good = cells.size() == cell.size() + 3 && parse(cells[1], from) && parse(cells[2], bytes);
        for (std::size_t i = 0; good && i < cell.size(); ++i) good = parse(cells[i + 3], cell[i]);
        const vec2 packed(cell[0], cell[1]), offset(cell[2], cell[3]), full(cell[4], cell[5]);
        const float detail = cell[10];
        if (!good || glm::min(packed.x, packed.y) < 1 || glm::min(full.x, full.y) <= 0 || detail <= 0) {
            fault(file.string() + ":" + std::to_string(number) + ": not a picture");
            continue;
        }
        Picture picture;
        picture.pixels =
            &drawings_.try_emplace(from, *this, from, static_cast<std::size_t>(bytes), packed, detail).first->second;
        picture.size = full / detail;
        picture.inner = {vec2(offset.x, full.y - offset.y - packed.y) / full,
                         vec2(offset.x + packed.x, full.y - offset.y) / full};
        picture.border = vec4(cell[6], cell[7], cell[8], cell[9]) / detail;
        pictures_[std::string(cells[0])] = picture;
    }
}

/// Where about two pixels or more fall on one of the screen, the graphics card looks at a picture of half the size, so
/// that is all that is kept.
void Atlas::Drawing::take(float zoom) {
    const float enoughForHalf = detail_ / glm::root_two<float>();
    const bool isHalf = zoom <= enoughForHalf;
    enough_ = isHalf ? enoughForHalf : std::numeric_limits<float>::infinity();
    std::string small(bytes_, '\0');
    std::vector<std::uint32_t> pixels(static_cast<std::size_t>(size_.x) * size_.y);
    const std::span bytes(reinterpret_cast<std::uint8_t*>(pixels.data()), pixels.size() * sizeof pixels[0]);
    std::ifstream& file = atlas_.pixels_;
    file.clear();
    if (!file.seekg(from_).read(small.data(), std::ssize(small)) || !unsqueeze(small, bytes))
        return fault("the pixels of a picture cannot be read: were they packed together with their table?");
    if (!isHalf) {
        spot_ = atlas_.pages_.add(size_, bytes, Pages::Rim::edge).spot;
        return;
    }
    const ivec2 half = (size_ + 1) / 2;
    halve(pixels.data(), size_, pixels.data());
    spot_ = atlas_.pages_.add(half, bytes, Pages::Rim::edge).spot;
    // Of an odd size, the last pixel of the half counts half.
    constexpr int halfPixel = 65536 / Pages::side / 2;
    spot_.right = static_cast<std::uint16_t>(spot_.left + size_.x * halfPixel);
    spot_.bottom = static_cast<std::uint16_t>(spot_.top + size_.y * halfPixel);
}

const Picture* Atlas::find(std::string_view name) const {
    const auto known = pictures_.find(name);
    return known == pictures_.end() ? nullptr : &known->second;
}

const Picture& Atlas::get(std::string_view name) {
    if (const Picture* found = find(name)) return *found;
    if (missing_.emplace(name).second) fault("there is no picture \"" + std::string(name) + "\"");
    return none_;
}

const Picture& Atlas::add(std::string_view name, const Image& image) {
    std::vector<std::uint8_t> pixels = image.pixels;
    for (std::size_t at = 0; at < pixels.size(); at += 4)
        for (std::size_t part = at; part < at + 3; ++part)
            pixels[part] = static_cast<std::uint8_t>((pixels[part] * pixels[at + 3] + 127) / 255);
    // Of the same size it takes the old one's place: a photo may be fetched again and again.
    Picture& picture = pictures_[std::string(name)];
    if (!picture.pixels && !picture.spot.isEmpty() && ivec2(picture.size) == image.size)
        pages_.replace(picture.spot, image.size, pixels);
    else
        picture = pages_.add(image.size, pixels);
    return picture;
}
