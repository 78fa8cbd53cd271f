#pragma once
#include <string>

#include "engine/base/Rect.h"
#include "engine/object/Component.h"

class Panel;

/// A finger on the screen, or the mouse with its button down. Points are those of the interface.
struct Touch {
    int finger = 0;
    vec2 start{0}, at{0};
    bool over = true;  ///< still on the widget that it came down on
};

/// Base of everything that a finger can hold: buttons, sliders, inputs. If there are several under a finger, the
/// topmost takes the touch, even while disabled, and those behind it are not notified. One that is faded out takes
/// none.
/// Each has these fields in a template: `action="close" hitBox="120 90" touchable="yes"`.
class TouchArea : public Component {
public:
    static Fields fields();
    static constexpr float leastSide = 90;  ///< of a hit box that is not given: fingers are thick

    /// Where a finger surely means this widget, in the object's own space: the given hit box, or else the visible area.
    virtual Rect core() const;
    /// The whole hit box: a core that was not given is widened to `leastSide`. In the widened part, a finger may also
    /// mean a neighbour.
    Rect hitBox() const;
    /// The area that can be seen.
    Rect look() const;
    void setHitBox(vec2 size) { hitBox_ = size; }
    /// Off: fingers reach through it to what lies behind.
    void setTouchable(bool touchable) { touchable_ = touchable; }
    /// Whether it takes that finger or lets it through.
    virtual bool takes(int finger) const;
    /// Whether it is notified of a finger that comes down on it now.
    virtual bool listens() const { return isRunning(); }

    /// Runs the action named in the template, on the nearest component above that has it.
    void act();
    void setAction(ActionName name) { action_ = name; }
    ActionName action() const { return action_; }

    virtual void onPress(const Touch&) {}
    virtual void onDrag(const Touch&) {}
    /// `tapped`: the finger was lifted on it, and no scroll view took it over.
    virtual void onRelease(const Touch&, [[maybe_unused]] bool tapped) {}
    /// The mouse moves onto it or off it, while its button is up.
    virtual void onHover([[maybe_unused]] bool over) {}
    /// Whether a tap on it counts as a press, for which the game may play a sound.
    virtual bool clicks() const { return true; }
    /// Whether several fingers may hold it. Once it isn't spare any more, only the one that moved it last does.
    virtual bool isSpare() const { return false; }
    /// Whether a scroll view may take over a finger that moves.
    virtual bool letsScroll() const { return true; }

    void onEnable() override;
    void onDisable() override;
    void onReparent() override;
    void onDestroy() override;

protected:
    /// To be called when it looks different.
    void changed();

private:
    Ref<Panel> panel_;
    vec2 hitBox_{0};
    bool touchable_ = true;
    ActionName action_;
};

/// Keeps all touches from what lies behind it, like the background of a dialog. Without a widget or a hit box it covers
/// the whole screen.
class Cover final : public TouchArea {
public:
    Rect core() const override;
    bool clicks() const override { return false; }
};
