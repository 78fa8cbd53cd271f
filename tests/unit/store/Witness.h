#pragma once
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>

#include "engine/store/Store.h"

// Looks at the store's file from outside, for tests and measurements.

/// The number of transactions in SQLite's log. The last page of each carries the size that the file has after it.
inline int transactionsIn(const std::filesystem::path& log) {
    std::ifstream in(log, std::ios::binary);
    const std::string bytes((std::istreambuf_iterator<char>(in)), {});
    constexpr std::size_t logHeader = 32, pageHeader = 24, page = 4096;
    int ends = 0;
    for (std::size_t at = logHeader; at + pageHeader + page <= bytes.size(); at += pageHeader + page)
        ends += bytes.compare(at + 4, 4, std::string(4, '\0')) != 0;
    return ends;
}

/// A process that writes the number of each frame under 50 keys, until it is killed.
class DoomedGame {
public:
    explicit DoomedGame(const std::filesystem::path& file) {
        int pipes[2];
        if (pipe(pipes) != 0 || (process_ = fork()) < 0) std::abort();
        if (process_ == 0) play(file, pipes[1]);
        close(pipes[1]);
        news_ = pipes[0];
    }
    DoomedGame(const DoomedGame&) = delete;
    DoomedGame& operator=(const DoomedGame&) = delete;
    ~DoomedGame() { close(news_); }

    /// Kills the process some time after it has saved so many frames. Returns the last frame that it reported as saved.
    std::int64_t kill(int frames, int microseconds) {
        std::int64_t saved = 0;
        while (frames-- > 0 && read(news_, &saved, sizeof saved) > 0) continue;
        usleep(static_cast<useconds_t>(microseconds));
        ::kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
        while (read(news_, &saved, sizeof saved) > 0) continue;
        return saved;
    }

    /// The frame that the store holds, or −1 if it holds only a part of one.
    static std::int64_t frameIn(const Store& store) {
        const std::int64_t frame = store.getInt("0");
        for (int i = 1; i < 50; ++i)
            if (store.getInt(std::to_string(i)) != frame) return -1;
        return store.getText("text") == textOf(frame) ? frame : -1;
    }

private:
    static std::string textOf(std::int64_t frame) {
        return std::string(static_cast<std::size_t>(frame % 50) * 200, 'x');
    }

    [[noreturn]] static void play(const std::filesystem::path& file, int news) {
        Store store(file);
        for (std::int64_t frame = store.getInt("0") + 1;; ++frame) {
            for (int i = 0; i < 50; ++i) store.setInt(std::to_string(i), frame);
            store.setText("text", textOf(frame));
            store.save();
            if (write(news, &frame, sizeof frame) != sizeof frame) _exit(1);
        }
    }

    pid_t process_ = 0;
    int news_ = 0;
};
