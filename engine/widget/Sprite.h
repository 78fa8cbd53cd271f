#pragma once
#include <string>

#include "engine/widget/Widget.h"

struct Image;
struct Picture;

/// A picture of the atlas, in the interface or in the world. The corners of a picture with borders (a button, a panel)
/// are never stretched. It can be shown in part, for bars and countdowns.
///
///     <sprite picture="panel" size="400 300" tint="ffffff" bottom="dfeaf5" pivot="0.5 0" corners="0.8" grey="no"/>
///     <sprite picture="fill_red" size="120 14" fill="right" amount="0.75" glows="no"/>
class Sprite final : public Widget {
public:
    static Fields fields();

    /// Where the visible part begins, and in which direction it grows.
    enum class Fill { all, right, left, up, down, clockwise, counterclockwise };

    PictureName picture() const { return name_; }
    void setPicture(PictureName name);
    /// Shows a picture that was not packed. The whole game knows it by that name from then on.
    void setImage(std::string_view name, const Image& image);
    /// Shows a PNG or JPEG file, such as a photo from the server. False, and no change, when it is not a picture.
    bool setFile(const std::filesystem::path& file);

    vec2 size() const override;
    void setSize(vec2 size) override;
    /// Always as large as its picture. This is the default.
    void setNaturalSize() { setSize(vec2(0)); }

    /// How much of it is shown, from 0 to 1, in the direction of its fill.
    float amount() const { return amount_; }
    void setAmount(float amount);
    Fill fill() const { return fill_; }
    void setFill(Fill fill);
    /// Without colours of its own, like something that is not available.
    void setGrey(bool grey);

    void draw(Batch& out) override;

private:
    void setBottom(Colour tint);
    void setGlow(bool glows);
    void setCorners(float scale);
    const Picture& found() const;

    PictureName name_;
    mutable const Picture* picture_ = nullptr;
    vec2 size_{0};  // 0: as large as the picture
    Colour bottom_;
    float amount_ = 1, corners_ = 1;
    Fill fill_ = Fill::all;
    bool gradient_ = false, grey_ = false, glows_ = false;
};

/// A picture on a new child of an object: a coin that is about to fly, an icon in a row.
Sprite& addSprite(Object& parent, PictureName picture, vec2 size);

bool parse(std::string_view text, Sprite::Fill& out);
