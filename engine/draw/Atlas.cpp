#include "engine/draw/Atlas.h"

#include <fcntl.h>
#include <unistd.h>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/base/Squeeze.h"
#include "engine/object/Game.h"

/// The file is read by offset rather than from a current position, so that two threads can read it at once.
static std::shared_ptr<const int> openFile(const std::filesystem::path& path) {
    return {new int(open(path.c_str(), O_RDONLY | O_CLOEXEC)), [](const int* file) {
                if (*file >= 0) close(*file);
                delete file;
            }};
}

Atlas::Atlas()
    : Atlas(Game::current().part<Pages>(), Game::current().part<Workshop>(), Game::current().part<Assets>().root()) {}

Atlas::Atlas(Pages& pages, Workshop& workshop, const std::filesystem::path& folder)
    : pages_(pages), workshop_(workshop), pixels_(openFile(folder / "pictures.bin")) {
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
        std::int64_t from = 0, whole = 0, half = 0;  // the half-size pixels follow the full ones
        // w, h, offsetX, offsetY, fullW, fullH, left, top, right, bottom, detail
        std::array<float, 11> cell{};
        bool good =
            cells.size() == cell.size() + 4 && parse(cells[1], from) && parse(cells[2], whole) && parse(cells[3], half);
        for (std::size_t i = 0; good && i < cell.size(); ++i) good = parse(cells[i + 4], cell[i]);
        const vec2 packed(cell[0], cell[1]), offset(cell[2], cell[3]), full(cell[4], cell[5]);
        const float detail = cell[10];
        if (!good || glm::min(packed.x, packed.y) < 1 || glm::min(full.x, full.y) <= 0 || detail <= 0) {
            fault(file.string() + ":" + std::to_string(number) + ": not a picture");
            continue;
        }
        Picture picture;
        const ivec2 size(packed);
        const Place all{from, static_cast<std::size_t>(whole), size};
        const Place fewer{from + whole, static_cast<std::size_t>(half), (size + 1) / 2};
        picture.pixels = &drawings_.try_emplace(from, *this, all, fewer, detail).first->second;
        picture.size = full / detail;
        picture.inner = {vec2(offset.x, full.y - offset.y - packed.y) / full,
                         vec2(offset.x + packed.x, full.y - offset.y) / full};
        picture.border = vec4(cell[6], cell[7], cell[8], cell[9]) / detail;
        pictures_[std::string(cells[0])] = picture;
    }
}

std::optional<Pages::Sheet> Atlas::Place::read(int file) const {
    std::string small(bytes, '\0');
    std::vector<std::uint8_t> pixels(static_cast<std::size_t>(size.x) * size.y * 4);
    if (pread(file, small.data(), bytes, from) != static_cast<ssize_t>(bytes) || !unsqueeze(small, pixels)) return {};
    return Pages::sheet(size, pixels, Pages::Rim::edge);
}

/// Below this zoom the graphics card samples a half-size version of the picture anyway, so only that one is loaded.
float Atlas::Drawing::enough(bool isHalf) const {
    return isHalf ? detail_ / glm::root_two<float>() : std::numeric_limits<float>::infinity();
}

void Atlas::Drawing::want(float zoom) {
    const bool isHalf = zoom <= enough(true);
    const Pages::Again read = [file = atlas_.pixels_, place = isHalf ? half_ : whole_] { return place.read(*file); };
    const auto work = [this, read, isHalf] {
        return [this, read, pixels = read(), isHalf]() mutable { take(std::move(pixels), read, isHalf); };
    };
    constexpr int small = 128 * 128;  // pixels of an icon
    const ivec2 size = isHalf ? half_.size : whole_.size;
    atlas_.workshop_.make(work, zoom <= ordered_, size.x * size.y > small);
    ordered_ = std::max(ordered_, enough(isHalf));
}

void Atlas::Drawing::take(std::optional<Pages::Sheet> pixels, const Pages::Again& again, bool isHalf) {
    if (enough(isHalf) <= enough_) return;  // better ones were loaded at once meanwhile
    enough_ = enough(isHalf);
    if (!pixels) return fault("the pixels of a picture cannot be read: were they packed together with their table?");
    spot_ = atlas_.pages_.add(std::move(*pixels), again).spot;
    if (!isHalf) return;
    // If the full size is odd, only half of the last half-size pixel belongs to the picture.
    constexpr int halfPixel = 65536 / Pages::side / 2;
    spot_.right = static_cast<std::uint16_t>(spot_.left + whole_.size.x * halfPixel);
    spot_.bottom = static_cast<std::uint16_t>(spot_.top + whole_.size.y * halfPixel);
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
    // A photo may be fetched again and again: one of the same size reuses the old one's place.
    Picture& picture = pictures_[std::string(name)];
    if (!picture.pixels && !picture.spot.isEmpty() && ivec2(picture.size) == image.size)
        pages_.replace(picture.spot, image.size, pixels);
    else
        picture = pages_.add(image.size, pixels);
    return picture;
}
