#pragma once
#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "game/core/text/Record.h"

// The notice board as the server sends it.

/// A text or a picture, with at most one button.
struct AnnounceContent {
    enum Button { none = 1, shown = 2 };
    enum Leads { opensPage = 2, jumps = 3 };

    int id = 0;
    std::string subjectDocName;  ///< the text
    int button = none;
    std::string btnDocName;  ///< its caption
    int contentType = 0;
    int btnType = 0;        ///< where the button leads; nowhere for other numbers
    std::string btnUrl;     ///< address of a web page
    std::string btnPageId;  ///< a panel, by the server's name for it
    int btnReceive = 0, btnReceiveType = 0;
    std::string imgId;  ///< the picture is "Image/" followed by this
    WIRE(id, subjectDocName, button, btnDocName, contentType, btnType, btnUrl, btnPageId, btnReceive, btnReceiveType,
         imgId)
};

/// A gift that can be claimed.
struct AnnounceActiveType {
    enum Reward { coins = 1, diamonds = 2 };

    int id = 0;
    std::vector<int> rewardTypes, rewardNums;  ///< what, and how much of each
    std::string btnDocName;
    int btnReceiveType = 0;
    WIRE(id, rewardTypes, rewardNums, btnDocName, btnReceiveType)
};

/// Gifts with a few lines of text.
struct AnnounceActive {
    enum Icon { megaphone = 1, parcel = 2 };

    int id = 0;
    int icon = 0;
    std::vector<std::string> docNames;
    std::vector<AnnounceActiveType> announceActiveTypes;
    WIRE(id, icon, docNames, announceActiveTypes)
};

/// A notice with its tab.
struct SingleNoticePanelData {
    enum Type { text = 1, picture = 2, gifts = 3 };

    int id = 0;
    int sort = 0;
    std::string tabDocName;  ///< title of the tab
    int tabType = 0;
    std::string subDocName;  ///< heading of the notice
    std::optional<AnnounceContent> announceContent;
    std::optional<AnnounceActive> announceActive;
    WIRE(id, sort, tabDocName, tabType, subDocName, announceContent, announceActive)
};

struct NoticeData {
    std::string version;
    std::optional<std::vector<SingleNoticePanelData>> tabs;
    WIRE(version, tabs)

    void Sort() {
        if (tabs) std::ranges::stable_sort(*tabs, {}, &SingleNoticePanelData::sort);
    }
};

// Other content that a server may put on a board. Nothing shows it yet.
namespace notice {

struct TIText {
    std::string subject, content;
    int sort = 0;
    WIRE(subject, content, sort)
};

struct MiniImg {
    std::string imgId;
    int label = 1;
    std::string labelText;
    WIRE(imgId, label, labelText)
};

struct MultiImage {
    std::vector<MiniImg> imgList;
    int sort = 0, button = 0, btnType = 0, btnReceiveType = 0, btnReceive = 0;
    std::string btnUrl;
    int btnPageId = 0;
    std::string labelText;
    WIRE(imgList, sort, button, btnType, btnReceiveType, btnReceive, btnUrl, btnPageId, labelText)
};

struct TextAndImg {
    std::vector<TIText> contentList;
    std::vector<MultiImage> imgList;
    int icon = 0;
    WIRE(contentList, imgList, icon)

    void Sort() {
        std::ranges::stable_sort(contentList, {}, &TIText::sort);
        std::ranges::stable_sort(imgList, {}, &MultiImage::sort);
    }
};

struct Text {
    int id = 0;
    std::string content;
    int button = 1;
    std::string btnText;
    int btnType = 0, btnReceiveType = 0, btnReceive = 0;
    std::string btnUrl, btnPageId;
    WIRE(id, content, button, btnText, btnType, btnReceiveType, btnReceive, btnUrl, btnPageId)
};

struct Img {
    int id = 0;
    std::string imgId;
    int button = 1;
    std::string btnText;
    int btnType = 0, btnReceiveType = 0, btnReceive = 0;
    std::string btnUrl, btnPageId;
    WIRE(id, imgId, button, btnText, btnType, btnReceiveType, btnReceive, btnUrl, btnPageId)
};

}  // namespace notice
