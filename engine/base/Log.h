#pragma once
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <string_view>

/// Where the game writes what it does. Silent until switched on; listeners (a file, a test) hear
/// every line that passes the switch. May be called from any thread.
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
    bool isOn() const;

    int listen(Listener listener);
    void forget(int listener);

private:
    mutable std::recursive_mutex lock_;
    bool on_ = false;
    int next_ = 1;
    std::map<int, Listener> listeners_;
};

/// Reports a fault of the layer itself or of an asset: one line on standard error, whatever the log's switch says.
void fault(std::string_view line);

/// Hears the faults of this process, until destroyed: for tests that provoke them, alone, or for tools beside standard
/// error.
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
