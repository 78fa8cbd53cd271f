#pragma once

/// Turns real time into steps of the game: sixty a second, whatever the display's rate.
class Pace {
public:
    /// How many steps are due, so many seconds after the last picture.
    int stepsAfter(double seconds);
    /// How long before the last step the next picture shows things, in steps. 0 if there is one picture for each step.
    float back() const { return back_; }

private:
    double owed_ = 0;          // seconds by which the game is behind, or a little ahead
    double ignored_ = 0;       // by which pictures came early or late while each gets exactly one step
    double uneven_ = 0;        // the same on faster displays, taken in little by little
    double usual_ = 1.0 / 60;  // from one picture to the next, on average
    float back_ = 0;
};
