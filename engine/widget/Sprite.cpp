/*
 * Draws a picture, whole or in part, into a batch. The setters store a value and call changed(),
 * some only if it differs. Choosing a name just drops the cached pointer; found() fetches the
 * picture when size() or draw() next needs it. draw() then emits a pie for the circular fills, and
 * otherwise a cropped or a sliced picture.
 */
#include "engine/widget/Sprite.h"

#include <algorithm>

#include "engine/device/ImageFile.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/object/Game.h"

static const Registered<Sprite> registered{"sprite"};

Fields Sprite::fields() {
    return Fields{Widget::fields(),
                  field("picture", &Sprite::setPicture),
                  field("size", &Sprite::setSize),
                  field("bottom", &Sprite::setBottom),
                  field("fill", &Sprite::setFill),
                  field("amount", &Sprite::setAmount),
                  field("corners", &Sprite::setCorners),
                  field("grey", &Sprite::setGrey),
                  field("glows", &Sprite::setGlow)};
}

Sprite& addSprite(Object& parent, PictureName picture, vec2 size) {
    Sprite& sprite = parent.addChild(picture).add<Sprite>();
    sprite.setPicture(picture);
    sprite.setSize(size);
    return sprite;
}

bool parse(std::string_view text, Sprite::Fill& out) {
    return parseWord(text, out, {"all", "right", "left", "up", "down", "clockwise", "counterclockwise"});
}

void Sprite::setPicture(PictureName name) {
    if (name == name_) return;
    name_ = name;
    picture_ = nullptr;
    changed();
}

void Sprite::setImage(std::string_view name, const Image& image) {
    picture_ = &game().part<Atlas>().add(name, image);
    // Set directly, since setPicture() would clear the pointer that was just stored.
    name_ = PictureName::fromOutside(name);
    changed();
}

// The file's path becomes the picture's name in the atlas.
bool Sprite::setFile(const std::filesystem::path& file) {
    const auto image = readImage(file);
    if (image) setImage(file.string(), *image);
    return image.has_value();
}

const Picture& Sprite::found() const {
    // Without a name the sprite uses the white picture, so it shows as a plain area in its
    // colours.
    if (!picture_) picture_ = name_.empty() ? &game().part<Pages>().white() : &game().part<Atlas>().get(name_);
    return *picture_;
}

// Only zero in both directions means the natural size; 0 by 50 is taken as it stands.
vec2 Sprite::size() const { return size_ == vec2(0) ? found().size : size_; }

void Sprite::setSize(vec2 size) {
    if (size == size_) return;
    size_ = size;
    changed();
}

void Sprite::setBottom(Colour tint) {
    bottom_ = tint;
    gradient_ = true;
    changed();
}

void Sprite::setFill(Fill fill) {
    fill_ = fill;
    changed();
}

void Sprite::setAmount(float amount) {
    // Clamped before the comparison, so 1.2 on a full bar counts as no change.
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (amount == amount_) return;
    amount_ = amount;
    changed();
}

void Sprite::setGrey(bool grey) {
    grey_ = grey;
    changed();
}

void Sprite::setGlow(bool glows) {
    glows_ = glows;
    changed();
}

void Sprite::setCorners(float scale) {
    corners_ = scale;
    changed();
}

/// The part of the whole picture, from 0 to 1, that is visible when it is filled along a line.
static Rect filledPart(Sprite::Fill fill, float amount) {
    // At 0.75, right keeps x from 0 to 0.75 and left keeps 0.25 to 1. Fill::all ignores the
    // amount.
    switch (fill) {
        case Sprite::Fill::right: return {vec2(0), vec2(amount, 1)};
        case Sprite::Fill::left: return {vec2(1 - amount, 0), vec2(1)};
        case Sprite::Fill::up: return {vec2(0), vec2(1, amount)};
        case Sprite::Fill::down: return {vec2(0, 1 - amount), vec2(1)};
        default: return Batch::whole;
    }
}

void Sprite::draw(Batch& out) {
    const Picture& picture = found();
    // Without a size of its own it is as large as its pixels, which are smaller in the world.
    const bool natural = size_ == vec2(0);
    const Plane ground = natural ? plane().scaled(out.scale().pixel) : plane();
    Ink ink{shade()};
    // The lower colour has to fade with the object as well, or it would stay visible while the
    // rest disappears.
    if (gradient_) ink.bottom = bottom_.faded(transform().worldAlpha());
    ink.additive = glows_;
    ink.grey = grey_ ? 1.0f : 0.0f;
    switch (fill_) {
        case Fill::clockwise: out.pie(ground, picture, area(), 0, amount_, ink); break;
        // Begins at 1 - amount_ so that the part ends where the clockwise one starts: 0.25 covers
        // the last quarter of the turn.
        case Fill::counterclockwise: out.pie(ground, picture, area(), 1 - amount_, amount_, ink); break;
        default:
            const Rect part = filledPart(fill_, amount_);
            if (picture.border == vec4(0))
                out.cropped(ground, picture, area(), part, ink);
            else
                out.sliced(ground, picture, area(), ink, natural ? corners_ : corners_ * out.scale().pixel, part);
    }
}
