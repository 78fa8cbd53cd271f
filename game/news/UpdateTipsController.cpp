#include "engine/device/Browser.h"
#include "engine/widget/Label.h"
#include "game/data/news/NetForNotice.h"
#include "game/news/UpdateTipsManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/UIManager.h"

namespace {

/// Shows the server's text about a newer version of the game, and leads to its page.
class UpdateTipsController final : public Component {
public:
    static auto fields() {
        return Fields{child("frame/title", &UpdateTipsController::title),
                      child("frame/letter/view/text", &UpdateTipsController::content)};
    }
    static auto actions() {
        return Actions{action("update", &UpdateTipsController::update), action("close", &UpdateTipsController::close)};
    }

    void onCreate() override {
        const auto& news = UpdateTipsManager::Instance()->ReturnData();
        if (!news) return;
        title->setText(news->title);
        content->setText(news->content);
    }

private:
    /// The panel stays open behind the page.
    void update() {
        if (const auto& news = UpdateTipsManager::Instance()->ReturnData())
            game().part<Browser>().open(news->channelDownload);
    }
    void close() {
        UIManager::close(*this);
        UpdateTipsManager::Instance()->showNotices();
    }

    Ref<Label> title, content;
};
const Registered<UpdateTipsController> registered{"UpdateTipsController"};

/// Looks for news each time the lobby opens. Without a network, the notice board will not open by itself later.
class LobbyNews final : public Component {
public:
    void onBegin() override {
        if (!DeviceHelper::isNetworkReady()) NetForNotice::Instance()->isStart = false;
        UpdateTipsManager::Instance()->OnStart();
    }
};
const Registered<LobbyNews> lobby{"LobbyNews"};

}  // namespace
