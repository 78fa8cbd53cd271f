#include "engine/motion/Tween.h"
#include "engine/widget/Label.h"
#include "game/data/news/NetForNotice.h"
#include "game/net/Ask.h"

namespace {

struct MarqueeInfo {
    std::string value;
    WIRE(value)
};

/// A line of news from the server, which runs through the top of the lobby. So far only developers see it.
class Marquee final : public Component {
public:
    static auto fields() {
        return Fields{child("line", &Marquee::line_), child("line/text", &Marquee::text_),
                      child("line/text", &Marquee::way_)};
    }
    void onBegin() override { run(sendMarqueeRequest()); }

private:
    Routine sendMarqueeRequest();
    void responseMarquee(const std::string& news);
    static std::string_view languageCode();

    Ref<Object> line_;
    Ref<Label> text_;
    Ref<MoveTween> way_;
};

const Registered<Marquee> registered{"Marquee"};

/// As for the notices, but for one.
std::string_view Marquee::languageCode() {
    const std::string_view code = NetForNotice::GetLanguageAbbr();
    return code == "BAXI" ? "BX" : code;
}

Routine Marquee::sendMarqueeRequest() {
    struct Question {
        std::string_view lan, key;
        WIRE(lan, key)
    };
    const auto news = co_await ask<MarqueeInfo>(NetConfig::HttpTaskType_Marquee, Question{languageCode(), "pmd"});
    if (news) responseMarquee(news->value);
}

/// The line runs from beyond the right end to beyond the left one, over and over.
void Marquee::responseMarquee(const std::string& news) {
    constexpr float speed = 90;
    text_->setText(news);
    way_->to = {-way_->from.x - text_->textSize().x, 0, 0};
    way_->duration = (way_->from.x - way_->to.x) / speed;
    way_->restart();
    line_->show();
}

}  // namespace
