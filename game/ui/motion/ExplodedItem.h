#pragma once
#include "engine/motion/Tween.h"

/// One widget of an exploded view: where it belongs, and the corner outside of the screen from which it flies there.
class ExplodedItem : public std::enable_shared_from_this<ExplodedItem> {
public:
    ExplodedItem(Object& element, int depth);
    virtual ~ExplodedItem() = default;

    vec3 origin, effectOrigin{0};  ///< its own place, and where its flight begins
    int layerIndex;                ///< how deep it lies; 0 is the top
    Ref<Object> go;
    bool defaultShow;  ///< it was shown when the view was built

    virtual std::string getMessage() const { return getItemMessage(); }
    virtual void checkPosition() { checkPostionOfItem(); }
    virtual void SetEffectPosition() { SetEffectPositionItem(); }
    virtual void runEffectOfAll();
    virtual void hideAllLogic();

    /// Flies from its corner to its place; those below it follow when it has arrived.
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
    bool isHeard_ = false;  // its arrival, by itself
};

/// A widget with others below it.
class ExplodedGroup final : public ExplodedItem {
public:
    explicit ExplodedGroup(Object& element, int depth = 0) : ExplodedItem(element, depth) {}

    std::vector<std::shared_ptr<ExplodedItem>> all;

    /// Adds everything below, once more each time.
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
