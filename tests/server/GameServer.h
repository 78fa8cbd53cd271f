#pragma once
#include <nlohmann/json.hpp>
#include <string>

/// The game server as a test sees it: it runs from the construction of this object to its end.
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

    /// It is gone at once, with all that it knew. It comes back at the same address, and knows nobody.
    void vanish();
    void comeBack();
    /// It takes connections, and says nothing on any.
    void freeze(bool isFrozen);
    /// Waits until the server has had its turn: it has read what came and sent what was due. While it is frozen or
    /// gone, nobody waits.
    void takeTurn() const;

    /// What came in so far, oldest first: `seen("what=request&key=40")`.
    Json seen(const std::string& filter = "") const;
    /// How often the game has sent that type of request.
    std::size_t asked(int request) const { return seen("what=request&key=" + std::to_string(request)).size(); }
    /// The next `times` replies to requests of that type go wrong; see faults.py for the kinds. None: what still waited
    /// is over. The answer is how many did.
    int fault(const Json& key, const std::string& kind, int times = 1, int milliseconds = 0) const;
    /// The forms in which replies may come, see forms.py: "alike" are those that say the same. Each reply to a type of
    /// request has another of these, unless one is set; an empty name lets them take turns again.
    Json forms() const { return Json::parse(ask("/test/forms")); }
    void setForm(const std::string& name) const { ask("/test/forms", Json{{"form", name}}.dump()); }
    /// An account, with its fields as replies carry them.
    Json account(int user) const;
    /// Changes the account of a device, which need not have registered yet.
    Json setAccount(const std::string& hardid, const Json& fields) const;
    /// A player has paid for a product. Answers with what the phone's shop then tells the game.
    Json buy(const std::string& hardid, std::string_view product) const;
    /// Its date and time from now on, in milliseconds since 1970. Before that it is the machine's.
    void setDate(std::int64_t now) const { ask("/test/date", Json{{"now", now}}.dump()); }
    /// The rooms in which players are now, and who fights there.
    Json rooms() const { return Json::parse(ask("/test/rooms")); }
    /// Changes the rooms that are opened from now on, or one that there is; see control.py.
    void setRooms(const Json& fields) const { ask("/test/rooms", fields.dump()); }
    Json setRoom(const Json& wanted) const { return Json::parse(ask("/test/room", wanted.dump())); }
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
