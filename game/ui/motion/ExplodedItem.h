#pragma once
#include "engine/motion/Tween.h"

/// A widget of an exploded view: its place, and the point outside the screen from which it flies there.
class ExplodedItem : public std::enable_shared_from_this<ExplodedItem> {
public:
    ExplodedItem(Object& element, int depth);
    virtual ~ExplodedItem() = default;

    vec3 origin, effectOrigin{0};  ///< its place, and the start of its flight
    int layerIndex;                ///< its depth in the tree; 0 is the top
    Ref<Object> go;
    bool defaultShow;  ///< whether it was visible when the view was built

    virtual std::string getMessage() const { return getItemMessage(); }
    virtual void checkPosition() { checkPostionOfItem(); }
    virtual void SetEffectPosition() { SetEffectPositionItem(); }
    virtual void runEffectOfAll();
    virtual void hideAllLogic();

    /// Flies to its place. The widgets below it follow when it has arrived.
    void runEffect();

protected:
    virtual void Over() {}

    void checkPostionOfItem();
    void SetEffectPositionItem();
    MoveTween& getTweenPosition();
    std::string getItemMessage() const;
    std::string getSpead() const { return std::string(static_cast<std::size_t>(layerIndex), '\t'); }

private:
    void fly(float delay);
    bool isHeard_ = false;  // the item already listens for its own arrival
};

/// A widget that contains others.
class ExplodedGroup final : public ExplodedItem {
public:
    explicit ExplodedGroup(Object& element, int depth = 0) : ExplodedItem(element, depth) {}

    std::vector<std::shared_ptr<ExplodedItem>> all;

    /// Adds all widgets below it. Calling this again adds them again.
    void checkLogic();
    void clear() { all.clear(); }

    std::string getMessage() const override;
    void checkPosition() override;
    void SetEffectPosition() override;
    void runEffectOfAll() override;
    void hideAllLogic() override;

protected:
    void Over() override;

private:
    void AddSubObject(Object& element);
    int getNextLayerIndex() const { return layerIndex + 1; }
};
