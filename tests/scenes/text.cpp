/*
 * Draws a sheet of eight specimens, one for each language, over a background in two colours. main
 * makes a child of the page for each entry of the table and fills in its texts; Specimen::draw
 * then lays out five lines with the font that Fonts gives for its language. Lines are placed
 * relative to the specimen's own plane, so moving the object moves them all.
 */
#include "engine/draw/text/TextLayout.h"
#include "engine/object/World.h"
#include "engine/widget/Panel.h"
#include "tests/scenes/Scene.h"

/// The letters of one language, as titles, plain texts and small print show them.
class Specimen final : public Drawable {
public:
    // Set by main after the component is added; language also chooses the font.
    std::string language, title, text;

    void draw(Batch& out) override {
        Font& font = game().part<Fonts>().of(language);
        const Colour dark = Colour::hex(0x11262f), brown = Colour::hex(0x7a5a2e);
        TextLayout layout;
        // One layout serves all five lines in turn: fit replaces its content, draw puts it down at
        // height y, so each fit must be drawn before the next. Every line gets the same room of
        // 290 by 100.
        const auto line = [&](std::string_view what, TextStyle style, const TextInk& ink, float y) {
            layout.fit(font, what, style, {290, 100});
            layout.draw(out, plane().moved({0, y}), ink);
        };
        line(title, {.size = 40},
             {.colour = Colour::hex(0xffffff),
              .bottom = Colour::hex(0xffe66b),
              .outline = 3,
              .outlineColour = dark,
              .shadow = {0, -4},
              .shadowColour = dark},
             112);
        // The brackets are markup that colours "LV 12" alone; the title after [-] has the ordinary
        // ink.
        line("[ffe66b]LV 12[-] " + title, {.size = 20}, {.outline = 2, .shadow = {0, -3}}, 70);
        // The same text twice, wrapped at 290: larger and centred, then small and aligned left.
        line(text, {.size = 22, .align = Align::centre, .width = 290}, {.colour = brown}, 10);
        line(text, {.size = 14, .align = Align::left, .width = 290}, {.colour = dark}, -60);
        line("0123456789 +25% \"?!\" (…)", {.size = 16}, {.shadow = {1, -1}}, -105);
    }
};

int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) {
        Panel& page = game.world().add<Panel>("page");
        const struct {
            const char *language, *title, *text;
        } all[] = {
            {"en", "Play online", "Eat, grow and fight: every hero finds new skills on the way to the top."},
            {"zh_cn", "在线对战", "吃掉食物，变得更强大——每位英雄都能学会新技能，“骨”与“直”…"},
            {"zh_tw", "線上對戰", "吃掉食物，變得更強大——每位英雄都能學會新技能，「骨」與「直」。"},
            {"ja", "オンライン対戦", "食べて大きくなって戦おう！「骨」と「直」、新しいスキルを覚えていく。"},
            {"ko", "온라인 대전", "먹고, 자라고, 싸우세요! 모든 영웅은 새로운 기술을 배웁니다."},
            {"pt", "Jogar on-line", "Coma, cresça e lute: cada herói aprende habilidades, não há limites à ação."},
            {"ru", "Играть по сети", "Ешь, расти и сражайся: каждый герой находит новые умения, ёжик съел 25 ягод."},
            {"es", "Jugar en línea", "¡Come, crece y lucha! ¿Qué héroe aprenderá más? El pequeño pingüino."},
        };
        // Four columns, 320 apart, in two rows. Entry 5, "pt", lands at x -160, y -180. As lines
        // are at most 290 wide, 30 units stay free between neighbours.
        for (int i = 0; const auto& [language, title, text] : all) {
            Object& place = page.object().addChild(language);
            place.transform().setPosition({-480 + 320 * (i % 4), i < 4 ? 180 : -180, 0});
            ++i;
            Specimen& one = place.add<Specimen>();
            // Lifts the letters above the Sheet, which is added later and sets no layer.
            one.setLayer(1);
            // These members are strings of their own, so they outlive the local table.
            one.language = language;
            one.title = title;
            one.text = text;
        }
        // Stretches a white picture over 1280 by 720 around the centre, the default size of a
        // scene, and tints it with two colours.
        struct Sheet final : Drawable {
            void draw(Batch& out) override {
                const Picture& white = game().part<Pages>().white();
                out.picture(plane(), white, Rect::around(vec2(0), vec2(1280, 720)),
                            {Colour::hex(0x57b894), Colour::hex(0xf0d7a8)});
            }
        };
        page.object().add<Sheet>();
    });
}
