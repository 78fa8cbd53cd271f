#pragma once
#include <string>

#include "engine/base/Rect.h"
#include "engine/widget/Panel.h"

/// A finger on the screen, or the mouse with its button down. Points are those of the interface.
struct Touch {
    int finger = 0;
    vec2 start{0}, at{0};
    bool over = true;  ///< still on what it went down on
};

/// Base of everything that a finger can hold: buttons, sliders, inputs. Of several under a finger the topmost takes
/// the touch, and nothing behind it hears of it, not even while it is disabled. One that is faded out takes none.
/// Each has these fields in a template: `action="close" hitBox="120 90" touchable="yes"`.
class TouchArea : public Component {
public:
    static Fields fields();
    static constexpr float leastSide = 90;  ///< of a hit box that is not given: fingers are thick

    /// Where a finger surely means it, in the object's own space: the given hit box, or else its look.
    virtual Rect core() const;
    /// The whole hit box: a core that was not given is widened to `leastSide`. There a finger may mean a neighbour too.
    Rect hitBox() const;
    /// What it shows of itself.
    Rect look() const;
    void setHitBox(vec2 size) { hitBox_ = size; }
    /// Off: fingers reach through it to what lies behind.
    void setTouchable(bool touchable) { touchable_ = touchable; }
    /// Whether it takes that finger or lets it through.
    virtual bool takes(int finger) const;
    /// Whether it hears of a finger that comes down on it now.
    virtual bool listens() const { return isRunning(); }

    /// Asks the nearest component above that has an action of the name given in the template.
    void act();
    void setAction(ActionName name) { action_ = name; }
    ActionName action() const { return action_; }

    virtual void onPress(const Touch&) {}
    virtual void onDrag(const Touch&) {}
    /// `tapped`: it ended where it began, and no scroll view took it over.
    virtual void onRelease(const Touch&, [[maybe_unused]] bool tapped) {}
    /// The mouse comes over it or leaves it, without its button down.
    virtual void onHover([[maybe_unused]] bool over) {}
    /// Whether a tap on it is a press, which the game may let be heard.
    virtual bool clicks() const { return true; }
    /// Whether a scroll view may take over a finger that moves on.
    virtual bool letsScroll() const { return true; }

    void onEnable() override;
    void onDisable() override;
    void onReparent() override;
    void onDestroy() override;

protected:
    /// It looks different from now on.
    void changed();

private:
    Ref<Panel> panel_;
    vec2 hitBox_{0};
    bool touchable_ = true;
    ActionName action_;
};

/// Keeps every touch from what lies behind: the ground of a dialog. Without a widget or a hit box it covers the screen.
class Cover final : public TouchArea {
public:
    Rect core() const override;
    bool clicks() const override { return false; }
};
