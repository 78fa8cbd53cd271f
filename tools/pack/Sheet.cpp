/*
 * Draws all pictures with their names on one PNG to look at. A first pass settles where each one
 * goes, since the height of the sheet must be known before it is created; a second paints them
 * there. Both passes must agree on the space that a nine-slice takes, as it is shown twice: as
 * drawn, and stretched beside that.
 */
#include "tools/pack/Sheet.h"

#include <cairo.h>

#include "engine/base/Log.h"
#include "engine/base/Rect.h"
#include "tools/pack/Drawing.h"

namespace {

using Canvas = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

constexpr float sheetWidth = 1600, gap = 14, letters = 12;
constexpr vec2 stretched{150, 60};  // a nine-slice is also shown this much larger than it was drawn

// Puts the kept part back at its offset, so the margins are there again and the surface has the
// full size.
Canvas surfaceOf(const Drawing& drawing) {
    Canvas surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, drawing.full.x, drawing.full.y),
                   cairo_surface_destroy);
    cairo_surface_flush(surface.get());
    unsigned char* rows = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());
    for (int y = 0; y < drawing.size.y; ++y)
        for (int x = 0; x < drawing.size.x; ++x) {
            const std::uint8_t* from = drawing.at(x, y);
            std::uint8_t* to = rows + (y + drawing.offset.y) * stride + (x + drawing.offset.x) * 4;
            // Swaps red and blue, because drawings store red first and cairo blue first in memory.
            // Both are premultiplied, so nothing else changes.
            to[0] = from[2], to[1] = from[1], to[2] = from[0], to[3] = from[3];
        }
    cairo_surface_mark_dirty(surface.get());
    return surface;
}

/// Draws the part `from` of a picture over the area `to`.
void paint(cairo_t* pen, cairo_surface_t* picture, const Rect& from, const Rect& to) {
    const vec2 scale = to.size() / from.size();
    // A nine-slice without a border on some side has parts of no width or height, which would need
    // an impossible scale.
    if (glm::any(glm::lessThanEqual(glm::min(from.size(), to.size()), vec2(0)))) return;
    cairo_save(pen);
    // The clip keeps the rest of the picture, which is scaled along with the part, from spilling
    // over its neighbours.
    cairo_rectangle(pen, to.min.x, to.min.y, to.size().x, to.size().y);
    cairo_clip(pen);
    cairo_translate(pen, to.min.x, to.min.y);
    cairo_scale(pen, scale.x, scale.y);
    cairo_set_source_surface(pen, picture, -from.min.x, -from.min.y);
    cairo_pattern_set_filter(cairo_get_source(pen), CAIRO_FILTER_GOOD);
    cairo_paint(pen);
    cairo_restore(pen);
}

// Cuts the picture at its borders into three by three parts. Corners keep their proportions, edges
// stretch along one direction and the middle along both.
void paintSliced(cairo_t* pen, cairo_surface_t* picture, const Wanted& wanted, vec2 full, vec2 at, vec2 size,
                 float zoom) {
    // Borders run left, top, right, bottom. With a border of 10, a detail of 2 and a zoom of 1, 20
    // pixels of the drawing are shown as 10.
    const vec4 kept = wanted.border * wanted.detail, shown = wanted.border * zoom;
    const std::array x{0.0f, kept.x, full.x - kept.z, full.x}, y{0.0f, kept.y, full.y - kept.w, full.y};
    const std::array toX{0.0f, std::round(shown.x), size.x - std::round(shown.z), size.x};
    const std::array toY{0.0f, std::round(shown.y), size.y - std::round(shown.w), size.y};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            paint(pen, picture, {{x[column], y[row]}, {x[column + 1], y[row + 1]}},
                  {at + vec2(toX[column], toY[row]), at + vec2(toX[column + 1], toY[row + 1])});
}

}  // namespace

bool drawSheet(std::span<const Wanted> pictures, const std::filesystem::path& file, float zoom) {
    const auto drawings = drawAll(pictures);
    if (!drawings) return false;

    // Pictures are placed in rows, each as high as its highest picture.
    std::vector<vec2> places, sizes;
    vec2 at(gap);
    float height = 0;
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        vec2 size = glm::round(vec2((*drawings)[i].full) * zoom / pictures[i].detail);
        // Room for both versions and the gap between them: 40 by 40 at a zoom of 1 takes 40 + 14 +
        // 190 = 244 by 100.
        if (pictures[i].border != vec4(0)) size += vec2(size.x + gap, 0) + stretched * zoom;
        // The width of a name is only estimated, at 0.55 of the letter size for each character: 20
        // of them take 132.
        const float width = std::max(size.x, static_cast<float>(pictures[i].name.size()) * letters * 0.55f);
        // The first picture of a row never wraps, so one that is wider than the sheet does not
        // leave an empty row behind.
        if (at.x > gap && at.x + width > sheetWidth - gap) at = {gap, at.y + height}, height = 0;
        places.push_back(at);
        sizes.push_back(size);
        at.x += width + gap;
        // Includes the line for the name below the picture and the gap to the next row.
        height = std::max(height, size.y + letters + gap);
    }

    const Canvas sheet(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(sheetWidth), int(at.y + height)),
                       cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(sheet.get()), cairo_destroy);
    cairo_set_source_rgb(pen.get(), 0.33, 0.70, 0.57);
    cairo_paint(pen.get());
    cairo_select_font_face(pen.get(), "sans-serif", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_NORMAL);
    cairo_set_font_size(pen.get(), letters);
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const Wanted& wanted = pictures[i];
        const vec2 full((*drawings)[i].full), natural = glm::round(full * zoom / wanted.detail);
        const Canvas picture = surfaceOf((*drawings)[i]);
        paint(pen.get(), picture.get(), {vec2(0), full}, {places[i], places[i] + natural});
        if (wanted.border != vec4(0)) {
            const vec2 next = places[i] + vec2(natural.x + gap, 0);
            // What remains of the reserved area right of the first version: 190 by 100 in a
            // reserved 244 by 100 that starts with 40 and a gap of 14.
            paintSliced(pen.get(), picture.get(), wanted, full, next, places[i] + sizes[i] - next, zoom);
        }
        // Painting a picture restores the pen's earlier colour, which for the first name would be
        // that of the background.
        cairo_set_source_rgb(pen.get(), 1, 1, 1);
        cairo_move_to(pen.get(), places[i].x, places[i].y + sizes[i].y + letters);
        cairo_show_text(pen.get(), wanted.name.c_str());
    }
    if (cairo_surface_write_to_png(sheet.get(), file.c_str()) == CAIRO_STATUS_SUCCESS) return true;
    fault(file.string() + ": cannot be written");
    return false;
}
