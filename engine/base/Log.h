#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <string_view>

/// The game's log. Silent until switched on; listeners (a file, a test) receive every line that passes the switch. May
/// be called from any thread.
class Log {
public:
    enum class Level { info, warning, error };
    using Listener = std::function<void(Level, std::string_view)>;

    void write(Level level, std::string_view line);
    void info(std::string_view line) { write(Level::info, line); }
    void warning(std::string_view line) { write(Level::warning, line); }
    void error(std::string_view line) { write(Level::error, line); }

    /// Lines below error are dropped while off; errors always pass to the listeners.
    void turnOn(bool on);

    int listen(Listener listener);
    void forget(int listener);

private:
    std::recursive_mutex lock_;
    bool on_ = false;
    int next_ = 1;
    std::map<int, Listener> listeners_;
};

/// Reports a fault of the engine itself or of an asset: one line on standard error, whether the log is on or off.
void fault(std::string_view line);

/// Keeps the faults of a game in a file as well, until destroyed. Players see no standard error, and a fault may be the
/// last that a game says.
class FaultFile {
public:
    explicit FaultFile(std::filesystem::path file);
    ~FaultFile();
    FaultFile(const FaultFile&) = delete;
    FaultFile& operator=(const FaultFile&) = delete;

private:
    std::filesystem::path file_;
    friend void fault(std::string_view);
};

/// Collects the faults of this process until destroyed. Tests that provoke faults catch them `alone`; tools let them
/// appear on standard error as well.
class FaultCatcher {
public:
    explicit FaultCatcher(bool alone = true);
    ~FaultCatcher();
    FaultCatcher(const FaultCatcher&) = delete;
    FaultCatcher& operator=(const FaultCatcher&) = delete;
    std::string all() const;

private:
    bool alone_;
    std::string lines_;
    FaultCatcher* outer_;
    friend void fault(std::string_view);
};
