#include "tools/pack/Pack.h"

#include <fstream>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/Squeeze.h"
#include "tools/pack/Drawing.h"
#include "tools/pack/onAllProcessors.h"

namespace {

std::string row(const Wanted& wanted, const Drawing& drawing, std::size_t from, std::size_t bytes) {
    std::ostringstream row;
    row << wanted.name << '\t' << from << '\t' << bytes;
    for (ivec2 pair : {drawing.size, drawing.offset, drawing.full}) row << '\t' << pair.x << '\t' << pair.y;
    for (int side = 0; side < 4; ++side) row << '\t' << std::lround(wanted.border[side] * wanted.detail);
    row << '\t' << wanted.detail << '\n';
    return row.str();
}

bool write(const std::filesystem::path& file, std::string_view content) {
    std::ofstream out(file, std::ios::binary);
    if (out.write(content.data(), std::ssize(content)).flush()) return true;
    fault(file.string() + ": cannot be written");
    return false;
}

}  // namespace

bool pack(std::span<const Wanted> pictures, const std::filesystem::path& out) {
    // Names that stand for the same drawing share it.
    std::vector<Wanted> distinct;
    std::vector<std::size_t> drawingOf;
    for (const Wanted& wanted : pictures) {
        const auto same = std::ranges::find_if(distinct, [&](const Wanted& one) { return one.looksLike(wanted); });
        drawingOf.push_back(same - distinct.begin());
        if (same == distinct.end()) distinct.push_back(wanted);
    }
    const auto drawings = drawAll(distinct);
    if (!drawings) return false;
    std::vector<std::string> squeezed(drawings->size());
    onAllProcessors(squeezed.size(), [&](std::size_t i) { squeezed[i] = squeeze((*drawings)[i].rgba); });
    std::string pixels;
    std::vector<std::pair<std::size_t, std::size_t>> places;  // where each begins, and how long it is
    for (const std::string& small : squeezed) {
        places.emplace_back(pixels.size(), small.size());
        pixels += small;
    }
    std::string table =
        "# Lengths are pixels that were packed; a picture's natural size and borders are these divided by its detail.\n"
        "name\tfrom\tbytes\tw\th\toffsetX\toffsetY\tfullW\tfullH\tleft\ttop\tright\tbottom\tdetail\n";
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const auto [from, bytes] = places[drawingOf[i]];
        table += row(pictures[i], (*drawings)[drawingOf[i]], from, bytes);
    }
    std::filesystem::create_directories(out);
    return write(out / "pictures.bin", pixels) && write(out / "pictures.tsv", table);
}
