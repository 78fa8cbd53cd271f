#include "tools/pack/Pack.h"

#include <fstream>
#include <numeric>
#include <sstream>

#include "engine/base/Log.h"
#include "tools/pack/Drawing.h"
#include "tools/pack/Page.h"

namespace {

struct Place {
    std::size_t page;
    ivec2 at;
};

// Group by group, and in each the tallest first, so that the shelves waste little.
std::vector<Place> placeAll(std::span<const Wanted> pictures, std::span<const Drawing> drawings,
                            std::vector<Page>& pages) {
    std::vector<std::size_t> order(drawings.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, std::less{}, [&](std::size_t i) {
        return std::tuple{pictures[i].group, -drawings[i].size.y, -drawings[i].size.x};
    });
    std::vector<Place> places(drawings.size());
    for (std::size_t i : order) {
        std::optional<ivec2> at;
        for (std::size_t page = 0; !at; ++page) {
            if (page == pages.size()) pages.emplace_back();
            at = pages[page].add(drawings[i]);
            if (at) places[i] = {page, *at};
        }
    }
    return places;
}

std::string row(const Wanted& wanted, const Drawing& drawing, const Place& place) {
    std::ostringstream row;
    row << wanted.name << '\t' << place.page;
    for (ivec2 pair : {place.at, drawing.size, drawing.offset, drawing.full}) row << '\t' << pair.x << '\t' << pair.y;
    for (int side = 0; side < 4; ++side) row << '\t' << std::lround(wanted.border[side] * wanted.detail);
    row << '\t' << wanted.detail << '\n';
    return row.str();
}

bool write(const std::filesystem::path& file, std::span<const char> content) {
    std::ofstream out(file, std::ios::binary);
    if (out.write(content.data(), std::streamsize(content.size())).flush()) return true;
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
        if (same == distinct.end())
            distinct.push_back(wanted);
        else
            same->group = std::min(same->group, wanted.group);
    }
    const auto drawings = drawAll(distinct);
    if (!drawings) return false;
    std::vector<Page> pages;
    const std::vector<Place> places = placeAll(distinct, *drawings, pages);

    std::string table =
        "# Lengths are pixels of the page; a picture's natural size and borders are these divided by its detail.\n"
        "name\tpage\tx\ty\tw\th\toffsetX\toffsetY\tfullW\tfullH\tleft\ttop\tright\tbottom\tdetail\n";
    for (std::size_t i = 0; i < pictures.size(); ++i)
        table += row(pictures[i], (*drawings)[drawingOf[i]], places[drawingOf[i]]);

    std::filesystem::create_directories(out);
    const auto fileOf = [&](std::size_t page) { return out / ("page-" + std::to_string(page) + ".rgba"); };
    for (std::size_t page = 0; page < pages.size(); ++page)
        if (!write(fileOf(page), pages[page].rgba())) return false;
    for (std::size_t old = pages.size(); std::filesystem::remove(fileOf(old)); ++old) {
    }
    return write(out / "pictures.tsv", table);
}
