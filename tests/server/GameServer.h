#pragma once
#include <nlohmann/json.hpp>
#include <string>

/// Runs the tests' game server for the lifetime of this object.
class GameServer {
public:
    using Json = nlohmann::json;

    /// `reportKey` is what clients sign their reports with.
    explicit GameServer(std::string reportKey = "");
    ~GameServer();
    GameServer(const GameServer&) = delete;
    GameServer& operator=(const GameServer&) = delete;

    std::string http() const { return "http://127.0.0.1:" + httpPort_; }
    std::string ws() const { return "ws://127.0.0.1:" + wsPort_; }

    /// Kills the server, which forgets everything. `comeBack` starts it again at the same address.
    void vanish();
    void comeBack();
    /// A frozen server takes connections, but never answers.
    void freeze(bool isFrozen);
    /// Waits until the server has read what came in and sent what was due. Does not wait while it is frozen or gone.
    void takeTurn() const;

    /// What has come in so far, oldest first: `seen("what=request&key=40")`.
    Json seen(const std::string& filter = "") const;
    /// How often the game has sent that type of request.
    std::size_t asked(int request) const { return seen("what=request&key=" + std::to_string(request)).size(); }
    /// Makes the next `times` replies to requests of that type go wrong; see faults.py for the kinds. 0 cancels those
    /// that are still due. Returns how many were still due.
    int fault(const Json& key, const std::string& kind, int times = 1, int milliseconds = 0) const;
    /// Refuses the next requests of that type with this code.
    void refuse(int request, int code, int times = 1) const {
        ask("/test/fault", Json{{"key", request}, {"kind", "refused"}, {"times", times}, {"code", code}}.dump());
    }
    /// Sends the replies to that type of request that the fault "held" keeps back.
    void release(int request) const { ask("/test/release", Json{{"key", request}}.dump()); }
    /// The forms in which replies may come, see forms.py; those under "alike" mean the same. Each reply to a type of
    /// request takes the next of these, unless `setForm` sets one; with an empty name they take turns again.
    Json forms() const { return Json::parse(ask("/test/forms")); }
    void setForm(const std::string& name) const { ask("/test/forms", Json{{"form", name}}.dump()); }
    /// An account, with its fields as replies carry them.
    Json account(int user) const;
    /// Changes the account of a device, which need not have registered yet.
    Json setAccount(const std::string& hardid, const Json& fields) const;
    /// Lets a player pay for a product. Returns what the phone's shop then reports to the game.
    Json buy(const std::string& hardid, std::string_view product) const;
    /// Sets the server's date and time, in milliseconds since 1970. It starts at noon, as midnight brings new gifts.
    void setDate(std::int64_t now) const { ask("/test/date", Json{{"now", now}}.dump()); }
    /// The rooms in which players are now, and who fights there.
    Json rooms() const { return Json::parse(ask("/test/rooms")); }
    /// `setRooms` changes the rooms that open from now on, `setRoom` an open one; see control.py.
    void setRooms(const Json& fields) const { ask("/test/rooms", fields.dump()); }
    Json setRoom(const Json& wanted) const { return Json::parse(ask("/test/room", wanted.dump())); }
    /// Lets a friend "share" a team, "invite" this player to it, "host" a party or "join" the player's. Returns what
    /// leads there: what the phone passes on when the friend's link is opened, or the party's code.
    std::string callFriend(std::string_view to, int user = 0) const;
    /// Replaces a file that the server offers.
    void setFile(const std::string& path, const std::string& text) const;

private:
    void start(const std::string& httpPort, const std::string& wsPort);
    void end(int sign);
    std::string ask(const std::string& path, const std::string& body = "") const;

    const std::string reportKey_;
    int process_ = 0;
    int input_ = -1, output_ = -1;  // the server ends when its input closes
    bool isFrozen_ = false;
    std::string httpPort_, wsPort_;
};
