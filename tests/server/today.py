"""The server's date: that of the machine, until a test sets the date of its game. Code that only measures durations
uses `time`."""
import time

DAY = 86400000
_ahead = 0


def now():
    """Milliseconds since 1970."""
    return int(time.time() * 1000) + _ahead


def today():
    """The number of the day, which begins at midnight UTC."""
    return now() // DAY


def is_weekend(day):
    return (day + 3) % 7 >= 5  # 1970 began on a Thursday


def date(day, form="%Y-%m-%d"):
    return time.strftime(form, time.gmtime(day * DAY / 1000))


def set_now(milliseconds):
    global _ahead
    _ahead = milliseconds - int(time.time() * 1000)
