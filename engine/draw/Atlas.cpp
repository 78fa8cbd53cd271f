#include "engine/draw/Atlas.h"

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/object/Game.h"

Atlas::Atlas() : Atlas(Game::current().part<Pages>(), VANTRA_PACKED) {}

Atlas::Atlas(Pages& pages, const std::filesystem::path& folder) : pages_(pages), folder_(folder) {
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
        // page, x, y, w, h, offsetX, offsetY, fullW, fullH, left, top, right, bottom, detail
        std::array<float, 14> cell{};
        bool good = cells.size() == cell.size() + 1;
        for (std::size_t i = 0; good && i < cell.size(); ++i) good = parse(cells[i + 1], cell[i]);
        if (!good || cell[8] <= 0 || cell[7] <= 0 || cell[13] <= 0) {
            fault(file.string() + ":" + std::to_string(number) + ": not a picture");
            continue;
        }
        const vec2 offset(cell[5], cell[6]), packed(cell[3], cell[4]), full(cell[7], cell[8]);
        const float detail = cell[13];
        Picture picture = Pages::pictureAt(0, {cell[1], cell[2]}, packed);
        picture.size = full / detail;
        picture.inner = {vec2(offset.x, full.y - offset.y - packed.y) / full,
                         vec2(offset.x + packed.x, full.y - offset.y) / full};
        picture.border = vec4(cell[9], cell[10], cell[11], cell[12]) / detail;
        pictures_[std::string(cells[0])] = {picture, static_cast<int>(cell[0])};
    }
}

const Picture* Atlas::find(std::string_view name) {
    const auto known = pictures_.find(name);
    if (known == pictures_.end()) return nullptr;
    Entry& entry = known->second;
    if (entry.file >= 0) {
        const int file = std::exchange(entry.file, -1);
        const auto [page, isNew] = pageOfFile_.try_emplace(file, 0);
        if (isNew) page->second = pages_.addFile(folder_ / ("page-" + std::to_string(file) + ".rgba"));
        entry.picture.page = static_cast<std::uint8_t>(page->second);
    }
    return &entry.picture;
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
    Entry& entry = pictures_[std::string(name)];
    if (entry.isAdded && ivec2(entry.picture.size) == image.size)
        pages_.replace(entry.picture, pixels);
    else
        entry = {pages_.add(image.size, pixels), -1, true};
    return entry.picture;
}
