#pragma once

/// Turns real time into steps of the game: sixty a second, whatever the display does.
class Pace {
public:
    /// How many steps are due when so many seconds have passed since the last picture.
    int stepsAfter(double seconds);
    /// How long before the last step the picture of now is to show things, in steps: 0 where each has a step of its own.
    float back() const { return back_; }

private:
    double owed_ = 0;     // seconds by which the game is behind, or a little ahead
    double ignored_ = 0;  // by which pictures came later or earlier than their steps
    double usual_ = 1.0 / 60;  // seconds from one picture to the next
    float back_ = 0;
};
