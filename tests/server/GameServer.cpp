/*
 * Runs the game server as a child process and talks to it in two ways. Pipes at its standard input
 * and output carry its ports at the start and then one byte each way per turn; questions and
 * orders go over HTTP through `ask`, which throws if the reply is not good. `start` and `end` are
 * the two halves of a server's life, and the ports kept between them let `comeBack` use the same
 * address.
 */
#include "tests/server/GameServer.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <sstream>
#include <stdexcept>

#include "engine/net/HttpLoop.h"

// Port 0 lets the system pick free ports; `start` reads which ones they became.
GameServer::GameServer(std::string reportKey) : reportKey_(std::move(reportKey)) { start("0", "0"); }

/// A frozen server would not notice that its input ends, so it is woken up.
GameServer::~GameServer() { end(SIGCONT); }

// `comeBack` passes the port members themselves, so both are copied into the arguments before the
// server's first line overwrites them.
void GameServer::start(const std::string& httpPort, const std::string& wsPort) {
    int input[2], output[2];
    // The flag keeps these ends out of the child, apart from the two copies made below. If the
    // child held the writing end of its own input, it would not notice when that closes.
    if (pipe2(input, O_CLOEXEC) != 0 || pipe2(output, O_CLOEXEC) != 0) throw std::runtime_error("no pipe");
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, input[0], STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&actions, output[1], STDOUT_FILENO);

    std::string run = VANTRA_ROOT "/tests/server/run", key = "--report-key=" + reportKey_, http = "--http=" + httpPort,
                ws = "--ws=" + wsPort;
    char* arguments[] = {run.data(), key.data(), http.data(), ws.data(), nullptr};
    const int failed = posix_spawn(&process_, run.c_str(), &actions, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&actions);
    // The child's ends are closed here, so that reading reports the end if the server dies instead
    // of waiting for ever.
    close(input[0]);
    close(output[1]);
    input_ = input[1];
    output_ = output[0];

    std::string line;
    // Letter by letter, so that nothing behind the line is taken, which `takeTurn` would miss
    // later.
    for (char letter; !failed && read(output_, &letter, 1) == 1 && letter != '\n';) line += letter;
    std::string word;
    // Expects a line such as "http 4001 ws 4002". If the server ended without a line, `word` stays
    // empty and this throws.
    std::istringstream(line) >> word >> httpPort_ >> word >> wsPort_;
    if (word != "ws") throw std::runtime_error("the game server does not start: " + run);
    using namespace std::chrono;
    // Noon of the current day in UTC: 17:20 becomes 12:00. Setting it goes over HTTP, so the ports
    // must be known by now.
    const auto noon = floor<days>(system_clock::now()) + 12h;
    setDate(duration_cast<milliseconds>(noon.time_since_epoch()).count());
}

// Does nothing if the server is already gone, as when the destructor follows `vanish`. The input
// closes before the wait, because that is what ends a server that was merely woken up.
void GameServer::end(int sign) {
    if (process_ == 0) return;
    kill(process_, sign);
    close(input_);
    close(output_);
    isFrozen_ = false;
    waitpid(std::exchange(process_, 0), nullptr, 0);
}

void GameServer::vanish() { end(SIGKILL); }
void GameServer::comeBack() { start(httpPort_, wsPort_); }

void GameServer::freeze(bool isFrozen) {
    isFrozen_ = isFrozen;
    kill(process_, isFrozen ? SIGSTOP : SIGCONT);
}

// One byte asks for a turn, and the byte that comes back says it is done. A frozen server would
// leave the read waiting.
void GameServer::takeTurn() const {
    if (process_ == 0 || isFrozen_) return;
    char beat = '.';
    if (write(input_, &beat, 1) != 1 || read(output_, &beat, 1) != 1)
        throw std::runtime_error("the game server has ended");
}

// Sends a GET if the body is empty, otherwise a POST, and pumps its own loop until the reply is
// there. The callback writes to locals, so this must not return earlier.
std::string GameServer::ask(const std::string& path, const std::string& body) const {
    HttpLoop loop;
    loop.run();
    HttpLoop::Reply reply;
    bool over = false;
    loop.send(
        {.method = body.empty() ? HttpLoop::Method::get : HttpLoop::Method::post, .url = http() + path, .body = body},
        [&](HttpLoop::Reply answer) {
            reply = std::move(answer);
            over = true;
        });
    while (!over) {
        loop.pump();
        loop.rest(std::chrono::milliseconds(10));
    }
    if (!reply.ok) throw std::runtime_error(path + ": " + reply.error + " " + reply.body);
    return reply.body;
}

GameServer::Json GameServer::seen(const std::string& filter) const { return Json::parse(ask("/test/seen?" + filter)); }

int GameServer::fault(const Json& key, const std::string& kind, int times, int milliseconds) const {
    return Json::parse(
        ask("/test/fault", Json{{"key", key}, {"kind", kind}, {"times", times}, {"ms", milliseconds}}.dump()));
}

GameServer::Json GameServer::account(int user) const {
    return Json::parse(ask("/test/account?user=" + std::to_string(user)));
}

GameServer::Json GameServer::setAccount(const std::string& hardid, const Json& fields) const {
    return Json::parse(ask("/test/account", Json{{"hardid", hardid}, {"set", fields}}.dump()));
}

GameServer::Json GameServer::buy(const std::string& hardid, std::string_view product) const {
    return Json::parse(ask("/test/purchase", Json{{"hardid", hardid}, {"product", product}}.dump()));
}

std::string GameServer::callFriend(std::string_view to, int user) const {
    return Json::parse(ask("/test/friend", Json{{"to", to}, {"user", user}}.dump()));
}

void GameServer::setFile(const std::string& path, const std::string& text) const {
    ask("/test/file?path=" + path, text);
}
