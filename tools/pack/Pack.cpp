/*
 * Draws each distinct picture once, compresses it at two sizes and joins the results into one
 * block of bytes, with a table that has a row for each name. Drawing and compressing run in
 * parallel, but positions are given out afterwards in a single pass, since each depends on the
 * lengths before it.
 */
#include "tools/pack/Pack.h"

#include <cstring>
#include <fstream>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/Squeeze.h"
#include "engine/base/halve.h"
#include "tools/pack/Drawing.h"
#include "tools/pack/onAllProcessors.h"

namespace {

/// The compressed pixels of a drawing: at full size, and at half the width and height.
struct Squeezed {
    std::string whole, half;
    std::size_t from = 0;  // position in the file of pixels; the half follows the whole

    // The half is made in the buffer that holds the whole, which is then cut to the smaller size.
    // Odd sides round up: 5 by 3 becomes 3 by 2.
    explicit Squeezed(const Drawing& drawing) : whole(squeeze(drawing.rgba)) {
        std::vector<std::uint32_t> pixels(drawing.rgba.size() / 4);
        std::memcpy(pixels.data(), drawing.rgba.data(), drawing.rgba.size());
        halve(pixels.data(), drawing.size, pixels.data());
        const ivec2 size = (drawing.size + 1) / 2;
        pixels.resize(static_cast<std::size_t>(size.x) * size.y);
        half = squeeze({reinterpret_cast<const std::uint8_t*>(pixels.data()), pixels.size() * 4});
    }
};

// The order of the cells must match the headings in `pack`. Borders are converted to packed
// pixels: 8 with a detail of 2 is written as 16.
std::string row(const Wanted& wanted, const Drawing& drawing, const Squeezed& pixels) {
    std::ostringstream row;
    row << wanted.name << '\t' << pixels.from << '\t' << pixels.whole.size() << '\t' << pixels.half.size();
    for (ivec2 pair : {drawing.size, drawing.offset, drawing.full}) row << '\t' << pair.x << '\t' << pair.y;
    for (int side = 0; side < 4; ++side) row << '\t' << std::lround(wanted.border[side] * wanted.detail);
    row << '\t' << wanted.detail << '\n';
    return row.str();
}

bool write(const std::filesystem::path& file, std::string_view content) {
    std::ofstream out(file, std::ios::binary);
    // Flushing first makes a failure of the buffered bytes show in the test.
    if (out.write(content.data(), std::ssize(content)).flush()) return true;
    fault(file.string() + ": cannot be written");
    return false;
}

}  // namespace

bool pack(std::span<const Wanted> pictures, const std::filesystem::path& out) {
    // Names with the same drawing share its pixels.
    std::vector<Wanted> distinct;
    std::vector<std::size_t> drawingOf;
    for (const Wanted& wanted : pictures) {
        const auto same = std::ranges::find_if(distinct, [&](const Wanted& one) { return one.looksLike(wanted); });
        // For a new picture this is the size of `distinct`, the very index that it gets on the
        // next line.
        drawingOf.push_back(same - distinct.begin());
        if (same == distinct.end()) distinct.push_back(wanted);
    }
    const auto drawings = drawAll(distinct);
    if (!drawings) return false;
    std::vector<std::optional<Squeezed>> squeezed(drawings->size());
    onAllProcessors(squeezed.size(), [&](std::size_t i) { squeezed[i].emplace((*drawings)[i]); });
    std::string pixels;
    for (auto& small : squeezed) {
        // If the first drawing takes 100 and 30 bytes, the second starts at 130.
        small->from = pixels.size();
        pixels += small->whole + small->half;
    }
    std::string table =
        "# Lengths are pixels that were packed; a picture's natural size and borders are these divided by its detail.\n"
        "name\tfrom\tbytes\thalfBytes\tw\th\toffsetX\toffsetY\tfullW\tfullH\tleft\ttop\tright\tbottom\tdetail\n";
    for (std::size_t i = 0; i < pictures.size(); ++i)
        table += row(pictures[i], (*drawings)[drawingOf[i]], *squeezed[drawingOf[i]]);
    std::filesystem::create_directories(out);
    // The table is written only once the pixels that it points into are.
    return write(out / "pictures.bin", pixels) && write(out / "pictures.tsv", table);
}
