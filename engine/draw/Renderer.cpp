/*
 * Draws batches of textured quads with OpenGL ES, and keeps the texture, the index buffer and the
 * shaders that they share. A frame starts with begin(), which picks and clears the target; each
 * draw() then uploads waiting pixels, brings the batch's own vertex buffer up to date and sets the
 * state that its range needs, and darken() lays a shade with gaps for lights over the result. When
 * the context was lost, renew() replaces the card, and batches notice by its alive token that
 * their vertices must be stored anew. The context has to be current for all of this.
 */
#include "engine/draw/Renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstring>

#include <glm/gtc/type_ptr.hpp>

#include "engine/base/Log.h"
#include "engine/base/halve.h"

namespace {

// A leaning quad keeps its place on the screen and only gets another depth: the point is moved
// along its line of sight, and its z / w is multiplied by the real w, because the card divides by
// that again. With far = 10 and lean = 2, it is as deep as a point at 8/10 of the way. As far is
// at least 1.2 * |lean|, that factor stays at 1/6 or more, so the moved point does not get behind
// the eye.
constexpr const char* pictureVertex = R"(#version 300 es
uniform mat4 view;
uniform vec3 eye, heading;
uniform float back;
layout(location = 0) in vec3 now;
layout(location = 1) in vec2 where;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec4 look;  // page, flash, grey
layout(location = 4) in float lean;
layout(location = 5) in vec3 way;
out vec3 spot;
out vec4 colour;
flat out float own;
flat out vec4 light;
void main() {
    vec3 at = now - way * back;
    gl_Position = view * vec4(at, 1.0);
    if (lean != 0.0) {
        // Seen where it is, but as deep as an upright board on its spot would be there; always before the eye.
        float far = max(dot(at - eye, heading), 1.2 * abs(lean));
        vec4 upright = view * vec4(eye + (at - eye) * ((far - lean) / far), 1.0);
        gl_Position.z = upright.z / upright.w * gl_Position.w;
    }
    spot = vec3(where / 65536.0, look.x);
    colour = tint;
    // The picture in its own colours, in grey, and only its outline, mixed once here instead of for each pixel.
    float flash = look.y / 255.0, grey = look.z / 255.0;
    own = (1.0 - grey) * (1.0 - flash);
    light = vec4(vec3(0.3, 0.59, 0.11) * grey * (1.0 - flash), flash);
})";

// The first three parts of light weigh the colours into a grey, and the fourth takes the alpha,
// which for premultiplied pixels means white in the picture's outline. With flash = 255, own is 0
// and light is (0, 0, 0, 1), so the result is (a, a, a, a) * colour.
constexpr const char* pictureFragment = R"(#version 300 es
precision mediump float;
precision mediump sampler2DArray;
uniform sampler2DArray pages;
in highp vec3 spot;
in vec4 colour;
flat in float own;
flat in vec4 light;
out vec4 result;
void main() {
    vec4 seen = texture(pages, spot);
    result = vec4(seen.rgb * own + dot(seen, light), seen.a) * colour;
})";

// Gives the same as pictureFragment does when flash and grey are 0, since own is then 1 and light
// is 0.
constexpr const char* plainFragment = R"(#version 300 es
precision mediump float;
precision mediump sampler2DArray;
uniform sampler2DArray pages;
in highp vec3 spot;
in vec4 colour;
out vec4 result;
void main() { result = texture(pages, spot) * colour; })";

// For quads that write their depth: transparent pixels are dropped, so that they hide nothing. Walls are seen at a
// slant, where one pixel covers a long stretch of the picture, so two samples are taken along it, neither beyond the
// picture's rim.
constexpr const char* blockFragment = R"(#version 300 es
precision mediump float;
precision mediump sampler2DArray;
uniform sampler2DArray pages;
in highp vec3 spot;
in vec4 colour;
out vec4 result;
void main() {
    highp vec2 right = dFdx(spot.xy), up = dFdy(spot.xy);
    const highp float most = 2.5 / 2048.0;
    highp vec3 step = clamp(vec3(dot(right, right) > dot(up, up) ? right : up, 0.0) / 4.0, -most, most);
    result = (texture(pages, spot - step) + texture(pages, spot + step)) * colour / 2.0;
    if (result.a < 0.3) discard;
})";

// A grid of cells that covers the screen. Lights have soft rims, so computing the darkness at the corners is enough.
constexpr const char* darkVertex = R"(#version 300 es
uniform vec2 halfScreen;
uniform ivec2 cells;
uniform vec4 lights[16];  // x, y, where its rim begins, where it ends
uniform int count;
out float dark;
void main() {
    int cell = gl_VertexID / 4, corner = gl_VertexID % 4;
    ivec2 spot = ivec2(cell % cells.x, cell / cells.x) + (ivec2(6, 12) >> corner & 1);
    vec2 at = vec2(spot) / vec2(cells) * 2.0 - 1.0;
    at *= 0.5 + 0.5 * abs(at);  // smaller cells in the middle, where the lights are, so that these look round
    gl_Position = vec4(at, 0.0, 1.0);
    dark = 1.0;
    for (int i = 0; i < count; ++i)
        dark *= smoothstep(lights[i].z, lights[i].w, distance(at * halfScreen, lights[i].xy));
})";

// The colour arrives premultiplied, so all four channels are scaled by dark alike.
constexpr const char* darkFragment = R"(#version 300 es
precision mediump float;
uniform vec4 colour;
in float dark;
out vec4 result;
void main() { result = colour * dark; })";

// Returns the shader even if it failed to compile: linking then fails as well, and that is what
// the caller checks.
GLuint compile(GLenum kind, const char* text, std::string& why) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        // A longer message is cut off, but still ends in a zero.
        std::array<char, 512> told{};
        glGetShaderInfoLog(shader, told.size(), nullptr, told.data());
        why = std::string("the graphics driver refuses a shader: ") + told.data();
    }
    return shader;
}

/// A linked pair of shaders, with the locations of its uniforms.
struct Program {
    // 0 until link() has run, by which use() knows that the program is still to be built.
    GLuint name = 0;
    // -1 also stands for a uniform that the program does not have, as with these four in the dark
    // one; OpenGL ignores values set there.
    GLint view = -1, eye = -1, heading = -1, back = -1;

    bool link(const char* vertex, const char* fragment, std::string& why) {
        name = glCreateProgram();
        for (const GLuint shader :
             {compile(GL_VERTEX_SHADER, vertex, why), compile(GL_FRAGMENT_SHADER, fragment, why)}) {
            glAttachShader(name, shader);
            // Only marks the shader: it lives on for as long as it is attached to the program.
            glDeleteShader(shader);
        }
        glLinkProgram(name);
        GLint good = 0;
        glGetProgramiv(name, GL_LINK_STATUS, &good);
        // A message from compile() says more, so it is kept.
        if (!good && why.empty()) why = "the graphics driver cannot link a shader";
        view = place("view");
        eye = place("eye");
        heading = place("heading");
        back = place("back");
        return good;
    }
    GLint place(const char* setting) const { return glGetUniformLocation(name, setting); }
};

// With a buffer bound, OpenGL takes such a pointer as a distance in bytes from the buffer's start.
const void* offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

/// An image in the card's memory that can be drawn on in place of the screen.
class Canvas {
public:
    // Leaves itself bound for reading and drawing, so whoever makes a canvas must bind the wanted
    // framebuffer afterwards. With samples = 0 it is not multisampled.
    Canvas(ivec2 size, int samples) : size_(size) {
        glGenFramebuffers(1, &frame_);
        glGenRenderbuffers(2, parts_.data());
        glBindFramebuffer(GL_FRAMEBUFFER, frame_);
        attach(parts_[0], samples, GL_RGBA8, GL_COLOR_ATTACHMENT0);
        attach(parts_[1], samples, GL_DEPTH_COMPONENT16, GL_DEPTH_ATTACHMENT);
    }
    ~Canvas() {
        glDeleteFramebuffers(1, &frame_);
        glDeleteRenderbuffers(2, parts_.data());
    }
    // A copy would delete the same names a second time.
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    ivec2 size() const { return size_; }
    GLuint frame() const { return frame_; }

private:
    void attach(GLuint part, int samples, GLenum format, GLenum where) const {
        glBindRenderbuffer(GL_RENDERBUFFER, part);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size_.x, size_.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, where, GL_RENDERBUFFER, part);
    }

    ivec2 size_;
    GLuint frame_ = 0;
    std::array<GLuint, 2> parts_{};  // colour, depth
};

}  // namespace

/// Everything that lives on the graphics card.
struct Renderer::Card {
    // Pages aligns its places to 4 pixels, which are still 2 and 1 whole pixels at the smaller
    // levels; a fourth level would split them.
    static constexpr int levels = 3;  // of each page: full, half and quarter size

    explicit Card(Pages& from) : pages(from) {}
    ~Card() {
        glDeleteTextures(1, &texture);
        glDeleteBuffers(1, &indices);
        glDeleteFramebuffers(2, frames.data());
        glDeleteSamplers(1, &near);
        // A program that was not needed still has the name 0, which is ignored here.
        for (const Program& program : {pictures, plain, blocks, dark}) glDeleteProgram(program.name);
    }

    bool make(std::string& why);
    /// The framebuffer in use: the screen, or the canvas beside it.
    GLuint surface() const { return drawsAside ? aside->frame() : 0; }
    void takeUploads(int pagesExpected);
    void upload(Pages::Upload& one);
    void makeRoom(int layersWanted);
    void copy(GLuint source, GLuint target, int page, int level);
    void makeIndices(int quads);
    static void use(Program& program, const char* vertex, const char* fragment);

    // Not owned: the pages must outlive the card, and renew() hands them on to the next one.
    Pages& pages;
    GLuint texture = 0, indices = 0;
    GLuint near = 0;  // samples pages at full size only, which is cheaper and enough for the ground
    Program pictures, plain, blocks, dark;  // all but the first are made when first needed
    std::array<GLuint, 2> frames{};         // to copy between pages
    std::unique_ptr<Canvas> aside;          // drawn on in place of the screen
    bool drawsAside = false;
    bool copiesPictures = false;  // with the driver's own copy command, which is much faster where the CPU draws
    int layers = 0, indexedQuads = 0, calls = 0;
    std::array<int, Pages::most> emptied{};  // rows of each page; below them, fresh memory can hold anything
    float back = 0;
    ivec2 size{0};
    std::shared_ptr<bool> alive = std::make_shared<bool>(true);  // tells batches whether their copy still exists
};

/// A batch's vertices on the graphics card.
struct Batch::Store {
    // The vertex array remembers the index buffer by its name. makeIndices() refills that same
    // buffer, so stores made earlier can use the longer list too.
    explicit Store(std::weak_ptr<bool> from, GLuint indices) : card(std::move(from)) {
        glGenVertexArrays(1, &array);
        glGenBuffers(1, &buffer);
        glBindVertexArray(array);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        for (const GLuint attribute : {0u, 1u, 2u, 3u, 4u, 5u}) glEnableVertexAttribArray(attribute);
        glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, at)));
        // Not normalized, as that would divide by 65535. The shader divides by 65536, so that 32
        // is exactly one pixel on a page of 2048.
        glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, u)));
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, colour)));
        glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, page)));
        glVertexAttribPointer(4, 1, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, lean)));
        // Three of the four halves that Going::mark() packs; the fourth is only padding.
        glVertexAttribPointer(5, 3, GL_HALF_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, way)));
    }
    ~Store() {
        // Once the card is gone, these names may belong to other things in a new context.
        if (card.expired()) return;
        glDeleteVertexArrays(1, &array);
        glDeleteBuffers(1, &buffer);
    }
    Store(const Store&) = delete;
    Store& operator=(const Store&) = delete;

    /// Binds it, and takes over what has changed in the batch.
    void use(const Batch& batch) {
        // Comes before the early return, since drawing needs the array bound even if no vertex has
        // changed.
        glBindVertexArray(array);
        if (revision == batch.revision()) return;
        const std::span<const Vertex> all = batch.vertices();
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(all.size_bytes()), all.data(), GL_DYNAMIC_DRAW);
        revision = batch.revision();
        // Judged for the whole batch: a single grey vertex sends every range that does not write
        // depth to the costlier shader.
        isPlain = std::ranges::none_of(all, [](const Vertex& one) { return one.flash != 0 || one.grey != 0; });
    }

    std::weak_ptr<bool> card;
    GLuint array = 0, buffer = 0;
    std::uint32_t revision = 0;
    bool isPlain = false;  // nothing in it is grey or flashes, which is cheaper to draw
};

bool Renderer::Card::make(std::string& why) {
    // epoxy counts version 3.0 as 30.
    if (epoxy_gl_version() < 30) {
        why = "the graphics driver knows no OpenGL ES 3.0";
        return false;
    }
    copiesPictures = epoxy_gl_version() >= 32 || epoxy_has_gl_extension("GL_EXT_copy_image");
    glGenBuffers(1, &indices);
    glGenFramebuffers(2, frames.data());
    glGenSamplers(1, &near);
    // A bound sampler replaces all of the texture's own settings, so the wrapping must be set here
    // too; by default it would repeat.
    glSamplerParameteri(near, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glSamplerParameteri(near, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glSamplerParameteri(near, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // Built at once, so that a driver that refuses it is noticed now and Renderer::make() can
    // return null together with the reason.
    return pictures.link(pictureVertex, pictureFragment, why);
}

/// Builds a program on its first use. The shaders are our own, so an error from the driver is reported as a fault.
void Renderer::Card::use(Program& program, const char* vertex, const char* fragment) {
    std::string why;
    // link() sets the name even when it fails, so a program that cannot be built is not tried
    // again at each draw.
    if (!program.name && !program.link(vertex, fragment, why)) fault(why);
    glUseProgram(program.name);
}

/// Each quad is two triangles; all batches share these indices.
void Renderer::Card::makeIndices(int quads) {
    if (quads <= indexedQuads) return;
    // At least doubles, so that a batch that grows slowly does not need a new list each time: with
    // 4096 there and 5000 wanted, 8192 are made.
    indexedQuads = std::max({quads, indexedQuads * 2, 4096});
    std::vector<std::uint32_t> all;
    all.reserve(static_cast<std::size_t>(indexedQuads) * 6);
    // The second quad gets 4, 5, 6, 4, 6, 7.
    for (std::uint32_t first = 0; all.size() < all.capacity(); first += 4)
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) all.push_back(first + corner);
    // The binding of an index buffer belongs to the vertex array in use, so none of a batch may be
    // bound here. Callers bind their own afterwards.
    glBindVertexArray(0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(all.size() * sizeof all[0]), all.data(),
                 GL_STATIC_DRAW);
}

void Renderer::Card::copy(GLuint source, GLuint target, int page, int level) {
    const int side = Pages::side >> level;
    if (copiesPictures) {
        glCopyImageSubData(source, GL_TEXTURE_2D_ARRAY, level, 0, 0, page, target, GL_TEXTURE_2D_ARRAY, level, 0, 0,
                           page, side, side, 1);
        return;
    }
    // Otherwise the page is copied through two framebuffers, one to read from and one to draw
    // into.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frames[0]);
    glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, source, level, page);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frames[1]);
    glFramebufferTextureLayer(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, target, level, page);
    glBlitFramebuffer(0, 0, side, side, 0, 0, side, side, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    // The copy has displaced the framebuffer that the frame is drawn on, so it is bound again.
    glBindFramebuffer(GL_FRAMEBUFFER, surface());
}

/// The number of pages in a texture is fixed, so a larger one replaces it.
void Renderer::Card::makeRoom(int layersWanted) {
    GLuint larger = 0;
    glGenTextures(1, &larger);
    glBindTexture(GL_TEXTURE_2D_ARRAY, larger);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, levels, GL_RGBA8, Pages::side, Pages::side, layersWanted);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // Pages beyond the old number have undefined contents until upload() empties their rows.
    for (int page = 0; page < layers; ++page)
        for (int level = 0; level < levels; ++level) copy(texture, larger, page, level);
    // The old texture would not be freed while it is attached to a framebuffer.
    for (const GLuint frame : frames) {
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, 0, 0, 0);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, surface());
    // On the first call this is 0, which OpenGL ignores.
    glDeleteTextures(1, &texture);
    texture = larger;
    layers = layersWanted;
}

/// Uploads new pixels, and makes their smaller versions.
void Renderer::Card::takeUploads(int pagesExpected) {
    // The texture only grows. A caller that expects more pages than are in use gets them now and
    // is spared the copying later.
    if (const int wanted = std::max(pages.count(), pagesExpected); wanted > layers) makeRoom(wanted);
    // Pages hands them out in portions, so it is asked until it returns none.
    for (auto some = pages.takeUploads(); !some.empty(); some = pages.takeUploads()) {
        glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
        for (Pages::Upload& one : some) upload(one);
    }
}

void Renderer::Card::upload(Pages::Upload& one) {
    // What lay there before would show at the rims of tiny and slanted pictures.
    constexpr int rows = 16;
    static const std::array<std::uint32_t, Pages::side * rows> nothing{};
    // Whatever was uploaded to this page before ends at or above this row, so emptying from here
    // on wipes out no picture. With end = 48, a picture at y = 40 that is 20 high has rows 48 to
    // 63 emptied before its own pixels follow.
    for (int& end = emptied.at(static_cast<std::size_t>(one.page)); end < one.at.y + one.size.y; end += rows)
        for (int level = 0; level < levels; ++level)
            glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, end >> level, one.page, Pages::side >> level, rows >> level,
                            1, GL_RGBA, GL_UNSIGNED_BYTE, nothing.data());
    std::uint32_t* const pixels = one.pixels.data();
    ivec2 at = one.at, extent = one.size;
    for (int level = 0; level < levels; ++level, at /= 2, extent /= 2) {
        // Halves in place, which uses up the pixels of the upload. The loop has already halved
        // extent, so extent * 2 is the size of the level before: 20 x 20 becomes 10 x 10, then 5 x
        // 5.
        if (level > 0) halve(pixels, extent * 2, pixels);
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, at.x, at.y, one.page, extent.x, extent.y, 1, GL_RGBA,
                        GL_UNSIGNED_BYTE, pixels);
    }
}

Renderer::Renderer(std::unique_ptr<Card> card) : card_(std::move(card)) {}
// Stands here because Card must be a complete type where the unique_ptr deletes it.
Renderer::~Renderer() = default;

std::unique_ptr<Renderer> Renderer::make(Pages& pages, std::string& why) {
    auto card = std::make_unique<Card>(pages);
    if (!card->make(why)) return nullptr;
    return std::unique_ptr<Renderer>(new Renderer(std::move(card)));
}

bool Renderer::renew(std::string& why) {
    // The canvas itself goes with the old card; if this is set, begin() makes another.
    const bool drawsAside = card_->drawsAside;
    Pages& pages = card_->pages;
    card_.reset();  // first, or it would delete things of the new context that have the same numbers
    pages.lose();
    // Its alive token is a new one, so draw() finds that the stores of all batches are out of date
    // and replaces them.
    card_ = std::make_unique<Card>(pages);
    card_->drawsAside = drawsAside;
    return card_->make(why);
}

void Renderer::begin(ivec2 size, Colour background) {
    card_->size = size;
    card_->calls = 0;
    if (card_->drawsAside && (!card_->aside || card_->aside->size() != size)) {
        constexpr int samples = 4;
        card_->aside = std::make_unique<Canvas>(size, samples);
    }
    // Must follow the making of the canvas, which binds itself.
    glBindFramebuffer(GL_FRAMEBUFFER, card_->surface());
    glViewport(0, 0, size.x, size.y);
    glClearColor(background.r, background.g, background.b, 1);
    // The last draw() may have left the depth mask off, and glClear() would then leave the old
    // depths in place.
    glDepthMask(GL_TRUE);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    glDepthFunc(GL_LEQUAL);
    glFrontFace(GL_CW);
    glEnable(GL_BLEND);
    // For premultiplied colours: a pixel with alpha 0 is added to what lies below, one with alpha
    // 1 replaces it.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Renderer::draw(const Batch& batch, const View& view, const Range& range) {
    // A negative count means everything from first on: of 10 quads with first = 4, that is min(10,
    // 6) = 6. A range that reaches beyond the end is cut short.
    const int count = std::min(range.count < 0 ? batch.size() : range.count, batch.size() - range.first);
    if (count <= 0) return;
    // The first wall of an arena reserves pages for everything that a match may show, since adding them later would
    // freeze the picture for a moment. Ten matches filled that many pages; sharper screens need more.
    const float fineness = glm::clamp(static_cast<float>(std::min(card_->size.x, card_->size.y)) / 720, 1.0f, 2.0f);
    // On a screen of 1920 x 1080 the fineness is 1.5, so ceil(3.75) = 4 pages are reserved; the
    // limits of 1 and 2 give 3 and 5.
    card_->takeUploads(range.depth == Depth::write ? static_cast<int>(std::ceil(2.5f * fineness)) : 0);
    // Comes before store.use(), since a growing list unbinds the vertex array.
    card_->makeIndices(batch.size());
    // An expired token locks to null, which does not equal alive, so a store from an earlier card
    // is replaced just like a missing one.
    if (!batch.store_ || batch.store_->card.lock() != card_->alive)
        batch.store_ = std::make_shared<Batch::Store>(card_->alive, card_->indices);
    Batch::Store& store = *batch.store_;
    store.use(batch);
    const bool writes = range.depth == Depth::write;
    const auto turn = [](GLenum what, bool on) { on ? glEnable(what) : glDisable(what); };
    // OpenGL keeps what the previous range has set, so each of these is switched either on or off
    // here.
    turn(GL_DEPTH_TEST, range.depth != Depth::none);
    turn(GL_CULL_FACE, writes);
    turn(GL_BLEND, !range.isSolid);
    // Sampler 0 puts the texture's own settings back in force, and with them the smaller levels.
    glBindSampler(0, range.isSolid ? card_->near : 0);
    glDepthMask(writes);
    // Writing depth decides first: blockFragment takes no account of grey and flash.
    Program& program = writes ? card_->blocks : store.isPlain ? card_->plain : card_->pictures;
    Card::use(program, pictureVertex, writes ? blockFragment : store.isPlain ? plainFragment : pictureFragment);
    glBindTexture(GL_TEXTURE_2D_ARRAY, card_->texture);
    glUniformMatrix4fv(program.view, 1, GL_FALSE, glm::value_ptr(view.matrix));
    glUniform3fv(program.eye, 1, glm::value_ptr(view.eye));
    glUniform3fv(program.heading, 1, glm::value_ptr(view.heading()));
    glUniform1f(program.back, card_->back);
    if (range.window) {
        const vec2 half = vec2(card_->size) * 0.5f;
        // The window is measured from the middle of the screen, but glScissor() from the lower
        // left corner: on 800 x 600, a left edge of -100 becomes 300.
        const ivec2 low(glm::round(range.window->min + half)), high(glm::round(range.window->max + half));
        glEnable(GL_SCISSOR_TEST);
        // glScissor() refuses negative sizes; with 0, nothing is drawn.
        glScissor(low.x, low.y, std::max(high.x - low.x, 0), std::max(high.y - low.y, 0));
    }
    // Each quad has six indices of four bytes, so first = 10 begins at byte 240.
    glDrawElements(GL_TRIANGLES, count * 6, GL_UNSIGNED_INT,
                   offset(static_cast<std::size_t>(range.first) * 6 * sizeof(std::uint32_t)));
    // Left on, it would also clip later clears and blits.
    glDisable(GL_SCISSOR_TEST);
    ++card_->calls;
}

// Covers what has been drawn so far with the colour, except where lights fall. The shader
// multiplies what each light leaves of the darkness: a point fully lit by one is clear whatever
// the others do, and one that two lights each leave half dark keeps 0.25 of it.
void Renderer::darken(Colour colour, std::span<const Light> lights) {
    // The shader's array has 16 places, so mostLights must not be larger. Lights beyond mostLights
    // are left out.
    std::array<vec4, mostLights> told{};
    const std::size_t count = std::min(lights.size(), told.size());
    // The extra 0.01 keeps the two ends of the rim apart when soft is 0, as smoothstep is
    // undefined for equal ones. A radius of 100 with soft = 0.3 fades from 70 to 100.01.
    for (std::size_t i = 0; i < count; ++i)
        told[i] = {lights[i].at, lights[i].radius * (1 - lights[i].soft), lights[i].radius + 0.01f};
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    // The shader works out the corners from gl_VertexID alone, so it needs no vertex array; and
    // with none bound, binding the indices below alters no batch.
    glBindVertexArray(0);
    Card::use(card_->dark, darkVertex, darkFragment);
    const auto place = [&](const char* name) { return card_->dark.place(name); };
    glUniform2f(place("halfScreen"), static_cast<float>(card_->size.x) / 2, static_cast<float>(card_->size.y) / 2);
    constexpr ivec2 cells{32, 18};
    glUniform2i(place("cells"), cells.x, cells.y);
    glUniform4f(place("colour"), colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a);
    glUniform4fv(place("lights"), mostLights, glm::value_ptr(told[0]));
    glUniform1i(place("count"), static_cast<int>(count));
    // Binds the buffer only if the list has to grow, so the next line does it in any case.
    card_->makeIndices(cells.x * cells.y);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, card_->indices);
    glDrawElements(GL_TRIANGLES, cells.x * cells.y * 6, GL_UNSIGNED_INT, nullptr);
    ++card_->calls;
}

// The canvas is not made until begin() knows the size, so after switching this on, begin() has to
// come before the next draw.
void Renderer::setAside(bool aside) {
    card_->drawsAside = aside;
    if (!aside) card_->aside.reset();
}

Image Renderer::read() const {
    Image image{card_->size, {}};
    std::optional<Canvas> plain;  // multisampled pixels must be merged before they can be read
    if (card_->drawsAside) {
        const ivec2 size = card_->size;
        // Not multisampled, and bound by its constructor for both reading and drawing, so only the
        // reading side has to be turned to the surface for the blit.
        plain.emplace(size, 0);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, card_->surface());
        glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, plain->frame());
    }
    const std::size_t row = static_cast<std::size_t>(image.size.x) * 4;
    image.pixels.resize(row * static_cast<std::size_t>(image.size.y));
    glReadPixels(0, 0, image.size.x, image.size.y, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    // Done while plain still exists: deleting a framebuffer that is bound would leave the screen
    // bound instead.
    glBindFramebuffer(GL_FRAMEBUFFER, card_->surface());
    // OpenGL returns the lowest row first.
    for (int y = 0; y < image.size.y / 2; ++y)
        std::swap_ranges(image.pixels.begin() + static_cast<std::ptrdiff_t>(row * y),
                         image.pixels.begin() + static_cast<std::ptrdiff_t>(row * (y + 1)),
                         image.pixels.end() - static_cast<std::ptrdiff_t>(row * (y + 1)));
    // Makes the image opaque, whatever alpha the drawing has left.
    for (std::size_t alpha = 3; alpha < image.pixels.size(); alpha += 4) image.pixels[alpha] = 255;
    return image;
}

// Holds for all later draws until it is set again: 0 shows things where they are now, 0.25 a
// quarter of a step earlier, 1 a whole step earlier.
void Renderer::setBack(float back) { card_->back = back; }

// Counted since the last begin(), with darken() included.
int Renderer::drawCalls() const { return card_->calls; }
