#include "game/core/Day.h"

#include <algorithm>

#include "game/core/SingletonMade.h"
#include "game/core/TimeHelper.h"

template class Singleton<Day>;

void Day::onCreate() {
    own_ = game().clock().dayNumber();
    every(1, 1, &Day::look);
}

/// If the phone's clock was set back, the server's has not gone with it.
std::int64_t Day::ahead() const { return ahead_ + std::max<std::int64_t>(seen_ - game().clock().unixSeconds(), 0); }

/// Some replies take longer than others, so one that comes after midnight may seem to be from before. That does not
/// bring yesterday back, and neither does another machine whose clock is behind.
std::int64_t Day::serverDay() const {
    constexpr std::int64_t mostApart = TimeHelper::hour;
    const std::int64_t now = game().clock().unixSeconds() + ahead();
    return std::max(now / TimeHelper::day, std::min(server_.value_or(0), (now + mostApart) / TimeHelper::day));
}

std::int64_t Day::age() const {
    const Clock& clock = game().clock();
    const Clock::Moment own = clock.local();
    const std::int64_t here = (own.hour * 60 + own.minute) * 60 + own.second;
    return std::min(here, (clock.unixSeconds() + ahead()) % TimeHelper::day);
}

void Day::hearServer(std::int64_t now) {
    seen_ = game().clock().unixSeconds();
    ahead_ = now - seen_;
    if (!server_) server_ = serverDay();
    look();
}

std::int64_t Day::now() const {
    constexpr std::int64_t usual = TimeHelper::hour;  // clocks that nobody has touched differ by less
    const std::int64_t here = game().clock().unixMilliseconds();
    return ahead() < -usual ? here + ahead() * 1000 : here;
}

int Day::today() const {
    const Clock::Moment date = game().clock().local(now());
    return date.year * 10000 + date.month * 100 + date.day;
}

void Day::look() {
    ahead_ = ahead();
    seen_ = game().clock().unixSeconds();
    const int own = game().clock().dayNumber();
    const auto server = server_ ? std::optional(serverDay()) : std::nullopt;
    const bool isNew = own != own_ || server != server_;
    own_ = own;
    server_ = server;
    if (isNew) begun();
}
