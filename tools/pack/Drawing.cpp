/*
 * Draws each wanted picture layer by layer with cairo and hands back only the part that shows, as
 * premultiplied RGBA bytes. The size is settled first, then each layer, rendered from an SVG or
 * read from an image file, is laid over those before it; an outline comes last, before the margins
 * are cut. A failure is reported where it happens and travels up as a null canvas, false or an
 * empty optional, so one bad layer gives up its picture, and one bad picture the whole result.
 */
#include "tools/pack/Drawing.h"

#include <SDL_image.h>
#include <librsvg/rsvg.h>

#include "engine/base/Log.h"
#include "engine/draw/Pages.h"
#include "tools/pack/onAllProcessors.h"

namespace {

using Canvas = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Pen = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;
using Svg = std::unique_ptr<RsvgHandle, decltype(&g_object_unref)>;

// Returns false in each case, so that a caller can report and give up in one statement.
bool fail(const Wanted& wanted, const std::string& why) {
    fault(wanted.line + ": " + wanted.name + " cannot be drawn: " + why);
    return false;
}

// Even a null canvas needs its deleter named, since the type holds a function pointer that has no
// default.
Canvas none() { return {nullptr, cairo_surface_destroy}; }

Canvas sheet(ivec2 size) {
    return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size.x, size.y), cairo_surface_destroy};
}

// A null handle means that the failure has been reported. `size` is overwritten either way, so it
// counts only when the handle is not null.
Svg openSvg(const Wanted& wanted, const Layer& layer, vec2& size) {
    GError* error = nullptr;
    Svg svg(rsvg_handle_new_from_file(layer.file.c_str(), &error), g_object_unref);
    const auto* colours = reinterpret_cast<const guint8*>(layer.colours.data());
    if (svg && !layer.colours.empty() && !rsvg_handle_set_stylesheet(svg.get(), colours, layer.colours.size(), &error))
        svg.reset();
    // Owns the error that loading or the stylesheet may have left. A null handle comes with one
    // set, so its message can be read below.
    const std::unique_ptr<GError, decltype(&g_error_free)> reason(error, g_error_free);
    double width = 0, height = 0;
    if (!svg) {
        fail(wanted, reason->message);
    } else if (!rsvg_handle_get_intrinsic_size_in_pixels(svg.get(), &width, &height)) {
        fail(wanted, layer.file.string() + " has no size");
        svg.reset();
    }
    size = {width, height};
    return svg;
}

/// Draws an SVG so that its longer side has that length.
Canvas drawSvg(const Wanted& wanted, const Layer& layer, float side) {
    vec2 size;
    const Svg svg = openSvg(wanted, layer, size);
    if (!svg) return none();
    // One factor for both sides keeps the proportions: 200 by 50 with a side of 100 becomes 100 by
    // 25. A very thin drawing could round to 0 pixels, hence the minimum of 1.
    const ivec2 pixels = glm::max(ivec2(glm::round(size * (side / std::max(size.x, size.y)))), ivec2(1));
    Canvas surface = sheet(pixels);
    const Pen pen(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle whole{0, 0, double(pixels.x), double(pixels.y)};
    GError* error = nullptr;
    if (rsvg_handle_render_document(svg.get(), pen.get(), &whole, &error)) return surface;
    const std::unique_ptr<GError, decltype(&g_error_free)> reason(error, g_error_free);
    fail(wanted, layer.file.string() + ": " + reason->message);
    return none();
}

Canvas readWebp(const Wanted& wanted, const Layer& layer) {
    using Pixels = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    const Pixels file(IMG_Load(layer.file.c_str()), SDL_FreeSurface);
    if (!file) return fail(wanted, IMG_GetError()), none();
    const Pixels image(SDL_ConvertSurfaceFormat(file.get(), SDL_PIXELFORMAT_ARGB8888, 0), SDL_FreeSurface);
    Canvas surface = sheet({image->w, image->h});
    // Cairo has to finish its own work before its memory is written directly, and to be told
    // afterwards that the pixels changed. Its ARGB32 expects colours multiplied by alpha, which
    // those of the loaded image are not yet. Both strides are passed because rows may be padded
    // differently.
    cairo_surface_flush(surface.get());
    SDL_PremultiplyAlpha(image->w, image->h, image->format->format, image->pixels, image->pitch,
                         SDL_PIXELFORMAT_ARGB8888, cairo_image_surface_get_data(surface.get()),
                         cairo_image_surface_get_stride(surface.get()));
    cairo_surface_mark_dirty(surface.get());
    return surface;
}

/// Draws a layer over those that are there already, in a picture of that size.
bool paint(const Wanted& wanted, const Layer& layer, vec2 full, cairo_t* pen) {
    const float side = std::max(full.x, full.y);
    const Canvas source =
        layer.file.extension() == ".svg" ? drawSvg(wanted, layer, side * layer.size) : readWebp(wanted, layer);
    if (!source) return false;
    const vec2 size(cairo_image_surface_get_width(source.get()), cairo_image_surface_get_height(source.get()));
    // A layer's centre is measured from the middle of the picture, in units of its longer side: in
    // 200 by 100, a centre of (0.25, 0) lies at (150, 50).
    const vec2 centre = full * 0.5f + layer.centre * side;
    // An SVG was just rendered at about this size, so its scale is close to 1. An image file 400
    // wide that is to fill half of a side of 200 gets 0.25.
    const float scale = side * layer.size / std::max(size.x, size.y);
    cairo_save(pen);
    // Cairo applies these to the source in reverse: it is shifted so that its middle is at the
    // origin, then scaled, turned and moved. In another order the layer would not turn around its
    // own centre.
    cairo_translate(pen, centre.x, centre.y);
    cairo_rotate(pen, glm::radians(layer.turn));
    cairo_scale(pen, scale, scale);
    cairo_set_source_surface(pen, source.get(), -size.x / 2, -size.y / 2);
    cairo_pattern_set_filter(cairo_get_source(pen), CAIRO_FILTER_BEST);
    cairo_paint(pen);
    cairo_restore(pen);
    return true;
}

/// Adds an outline to a picture: the colours of its rim continue outwards, but much darker.
Canvas outlined(const Canvas& picture, ivec2 size, float width) {
    Canvas surface = sheet(size);
    const Pen pen(cairo_create(surface.get()), cairo_destroy);
    // The picture shrinks to make room for the outline: with a longer side of 100 and a width of 5
    // the scale is 0.9, so it spans 5 to 95 along that side.
    const float side = static_cast<float>(std::max(size.x, size.y)), scale = 1 - 2 * width / side;
    cairo_translate(pen.get(), width, width);
    cairo_scale(pen.get(), scale, scale);
    const auto lay = [&](vec2 aside) {
        cairo_set_source_surface(pen.get(), picture.get(), aside.x, aside.y);
        cairo_pattern_set_filter(cairo_get_source(pen.get()), CAIRO_FILTER_BEST);
        cairo_paint(pen.get());
    };
    constexpr int around = 24;
    // Copies shifted in a circle, 15 degrees apart, spread the colours of the rim outwards. The
    // shift is scaled too: a width of 5 at 0.9 moves them by 4.5 pixels.
    for (int i = 0; i < around; ++i) {
        const float angle = static_cast<float>(i) / around * glm::two_pi<float>();
        lay(vec2(std::cos(angle), std::sin(angle)) * width);
    }
    // ATOP tints only what is already covered and leaves its alpha alone, so the space around
    // stays transparent. Each colour keeps 28% of itself.
    cairo_set_operator(pen.get(), CAIRO_OPERATOR_ATOP);
    cairo_set_source_rgba(pen.get(), 0.1, 0.05, 0.13, 0.72);
    cairo_paint(pen.get());
    // Back to normal blending for the unshifted picture, which covers the dark copies except where
    // they stick out.
    cairo_set_operator(pen.get(), CAIRO_OPERATOR_OVER);
    lay({});
    return surface;
}

// A positive side gives a square: 40 with a detail of 2 is 80 by 80 pixels. Otherwise the first
// layer sets the size, so there must be one and it must be an SVG.
std::optional<ivec2> sizeOf(const Wanted& wanted) {
    vec2 size(wanted.side);
    if (wanted.side <= 0 && !openSvg(wanted, wanted.layers.front(), size)) return {};
    return glm::max(ivec2(glm::round(size * wanted.detail)), ivec2(1));
}

// The bytes of cairo's ARGB32 as they lie in memory on a little-endian processor.
struct Pixel {
    std::uint8_t blue, green, red, alpha;
};

std::optional<Drawing> draw(const Wanted& wanted) {
    const auto full = sizeOf(wanted);
    if (!full) return {};
    Canvas surface = sheet(*full);
    const Pen pen(cairo_create(surface.get()), cairo_destroy);
    for (const Layer& layer : wanted.layers)
        if (!paint(wanted, layer, *full, pen.get())) return {};
    if (wanted.outline > 0) surface = outlined(surface, *full, wanted.outline * wanted.detail);
    cairo_surface_flush(surface.get());
    const unsigned char* rows = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());
    const auto at = [&](int x, int y) { return reinterpret_cast<const Pixel*>(rows + y * stride)[x]; };

    // Starts inside out, so that a picture without a visible pixel leaves `low` beyond `high`.
    // `high` is exclusive: if columns 3 to 7 show, the range is 3 to 8, and with the margin below
    // 2 to 9.
    ivec2 low = *full, high{0};
    for (int y = 0; y < full->y; ++y)
        for (int x = 0; x < full->x; ++x)
            if (at(x, y).alpha) low = glm::min(low, ivec2(x, y)), high = glm::max(high, ivec2(x + 1, y + 1));
    if (low.x >= high.x) return fail(wanted, "it shows nothing"), std::nullopt;
    // One transparent pixel is kept around it, so that smooth edges are not cut off. A nine-slice is kept whole, since
    // it is stretched as a whole.
    const bool whole = wanted.border != vec4(0);
    low = whole ? ivec2(0) : glm::max(low - 1, ivec2(0));
    high = whole ? *full : glm::min(high + 1, *full);

    // Measured after cutting, so wide margins do not count against the limit.
    if (const ivec2 size = high - low; std::max(size.x, size.y) > Pages::largest)
        return fail(wanted, "it is larger than a page"), std::nullopt;

    Drawing drawing{*full, low, high - low, {}};
    drawing.rgba.reserve(static_cast<std::size_t>(drawing.size.x) * drawing.size.y * 4);
    for (int y = low.y; y < high.y; ++y)
        for (int x = low.x; x < high.x; ++x) {
            const Pixel pixel = at(x, y);
            // Scaling may overshoot a little, and a pixel with more colour than alpha would glow.
            for (std::uint8_t colour : {pixel.red, pixel.green, pixel.blue, pixel.alpha})
                drawing.rgba.push_back(std::min(colour, pixel.alpha));
        }
    return drawing;
}

}  // namespace

std::optional<std::vector<Drawing>> drawAll(std::span<const Wanted> pictures) {
    // Each call writes only the slot of its own picture, so the threads need no lock and the
    // results keep the order of `pictures`, on which callers rely to match them by index.
    std::vector<std::optional<Drawing>> drawn(pictures.size());
    onAllProcessors(pictures.size(), [&](std::size_t i) { drawn[i] = draw(pictures[i]); });
    std::vector<Drawing> all;
    for (auto& drawing : drawn) {
        if (!drawing) return {};
        all.push_back(std::move(*drawing));
    }
    return all;
}
