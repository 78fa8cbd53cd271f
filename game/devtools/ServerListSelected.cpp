#include <algorithm>

#include "engine/widget/controls/PopupList.h"
#include "engine/widget/controls/TextInput.h"
#include "game/core/Settings.h"
#include "game/net/NetConfig.h"

namespace {

/// Lets a developer switch to another server: one of up to three from the settings, or any whose addresses are typed
/// in. The choice lasts until the game ends.
class ServerListSelected final : public Component {
public:
    static auto fields() {
        return Fields{field("allList", &ServerListSelected::allList_),
                      field("isShowInput", &ServerListSelected::isShowInput_)};
    }
    static auto actions() { return Actions{action("setUrl", &ServerListSelected::setUrl)}; }

    void onBegin() override;

private:
    /// Addresses of the game, battle and message servers.
    using Addresses = std::array<std::string, 3>;
    static std::vector<Addresses> presets();
    void serverListSelected(const std::string& value);
    void setUrl();
    TextInput& typed(std::string_view name) const { return allList_->at<TextInput>(name); }

    Ref<Object> allList_;  // the input fields for addresses
    bool isShowInput_ = false;
};

const Registered<ServerListSelected> registered{"ServerListSelected"};

void ServerListSelected::onBegin() {
    const NetConfig& net = NetConfig::shared();
    typed("game").setValue(net.HttpUrl);
    typed("messages").setValue(net.messageServerHttpUrl);
    typed("battle").setValue(net.SocketUrl);
    allList_->setActive(isShowInput_);

    std::vector<std::string> items;
    for (const Addresses& preset : presets()) items.push_back(preset[0]);
    PopupList& list = *object().get<PopupList>();
    list.setItems(items);
    list.setValue(net.HttpUrl);
    list.changed.add(*this, &ServerListSelected::serverListSelected);
}

/// Reads the addresses from the settings, where they are separated by spaces. Missing ones at the end leave the current
/// address unchanged.
std::vector<ServerListSelected::Addresses> ServerListSelected::presets() {
    std::vector<Addresses> all;
    for (const char* name : {"test server 1", "test server 2", "test server 3"}) {
        Addresses addresses;
        std::istringstream words(Settings::shared().text(name));
        for (std::string& address : addresses) words >> address;
        if (!addresses[0].empty()) all.push_back(addresses);
    }
    return all;
}

void ServerListSelected::serverListSelected(const std::string& value) {
    const auto all = presets();
    const auto chosen = std::ranges::find(all, value, [](const Addresses& preset) { return preset[0]; });
    if (chosen == all.end()) return;
    const auto& [game, battle, messages] = *chosen;
    typed("game").setValue(game);
    if (!battle.empty()) typed("battle").setValue(battle);
    if (!messages.empty()) typed("messages").setValue(messages);
    setUrl();
}

void ServerListSelected::setUrl() {
    NetConfig& net = NetConfig::shared();
    net.HttpUrl = typed("game").value();
    net.messageServerHttpUrl = typed("messages").value();
    net.SocketUrl = typed("battle").value();
    Settings::shared().set("server", net.HttpUrl);  // otherwise the game would consider itself offline
}

}  // namespace
