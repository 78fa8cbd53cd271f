#include "game/news/NoticeSheet.h"

#include "engine/device/Browser.h"
#include "engine/draw/Atlas.h"
#include "engine/widget/Panel.h"
#include "engine/widget/Sprite.h"
#include "game/news/UINoticePanel.h"

static const Registered<UINoticeTextPanel> registeredText{"UINoticeTextPanel"};
static const Registered<UINoticeImgPanel> registeredPicture{"UINoticeImgPanel"};

void NoticeSheet::show(const AnnounceContent& notice) {
    notice_ = notice;
    btnObj->setActive(notice.button == AnnounceContent::shown);
    btnLabel->setText(notice.btnDocName);
    fill(notice);
}

void NoticeSheet::follow() {
    if (notice_.btnType == AnnounceContent::opensPage && !notice_.btnUrl.empty())
        game().part<Browser>().open(notice_.btnUrl);
    else if (notice_.btnType == AnnounceContent::jumps)
        UINoticePanel::JumpToConcretePanel(std::string(notice_.btnPageId));  // closes this sheet with the board
}

/// Without a button the text has more room.
void UINoticeTextPanel::fill(const AnnounceContent& notice) {
    constexpr float more = 104;
    object().at<Label>("view/text").setText(notice.subjectDocName);
    if (notice.button == AnnounceContent::shown) return;
    Panel& view = object().at<Panel>("view");
    const vec4 clip = view.clip();
    view.setClip({clip.x, clip.y - more / 2, clip.z, clip.w + more});
}

/// Shows the picture as large as the frame allows. If this version of the game does not have it, the frame stays empty.
void UINoticeImgPanel::fill(const AnnounceContent& notice) {
    const std::string name = "Image/" + notice.imgId;
    Sprite& picture = object().at<Sprite>("frame/picture");
    const bool isKnown = game().part<Atlas>().find(name);
    picture.object().setActive(isKnown);
    if (!isKnown) return;
    const vec2 room = picture.size();
    picture.setPicture(PictureName::fromOutside(name));
    picture.setNaturalSize();
    const vec2 scale = room / picture.size();
    picture.setSize(picture.size() * std::min(scale.x, scale.y));
}
