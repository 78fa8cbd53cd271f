#include "game/hero/look/HpSlider.h"

#include <algorithm>

#include "engine/draw/world/Camera.h"
#include "engine/object/Template.h"
#include "engine/widget/Label.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/Tweens.h"
#include "game/core/GameValues.h"
#include "game/core/Utils.h"
#include "game/data/heroes/SkinItemConfig.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/look/KillTitles.h"
#include "game/hero/look/Look.h"
#include "game/net/NetManager.h"

static const Registered<HpSlider> registered{"HpSlider"};
static const Registered<CoversNames> registeredCover{"CoversNames"};

Fields HpSlider::fields() {
    return Fields{
        field("Label_Name", &HpSlider::Label_Name),           field("Panel_Blood", &HpSlider::Panel_Blood),
        field("Texture_Fg", &HpSlider::Texture_Fg),           field("Texture_Bg", &HpSlider::Texture_Bg),
        field("Texture_Bg1", &HpSlider::Texture_Bg1),         field("Panel_blue_blood", &HpSlider::Panel_blue_blood),
        field("Texture_blue_fg", &HpSlider::Texture_blue_fg), field("Texture_blue_bg", &HpSlider::Texture_blue_bg),
        field("Sprite_Wifi", &HpSlider::Sprite_Wifi),         field("Lv", &HpSlider::Lv)};
}

void HpSlider::ShowSlider(PlayerEvent& owner) {
    owner_ = owner;
    if (owner.IsSelf()) {  // easy to find in a crowd
        Label_Name->setTint(Colour::hex(0xffe66b));
        Label_Name->setFontSize(24);
    }
    setName(owner.object().name());
    owner.health().changed.add(*this, &HpSlider::refresh);
    owner.fall().fell.add(*this, &HpSlider::goDown);
    constexpr float usual = 2.6f, seen = 0.58f;
    const SkinItemConfig* skin = owner.getCurSkinItemConfig();
    height_ = (skin ? skin->bloodposition : usual) * seen;
    refresh();
}

/// The bar fades after it has shown the last hit. The name fades later, with the body.
void HpSlider::goDown() {
    for (const Ref<Sprite>& bar : {Panel_Blood, Panel_blue_blood}) fadeTo(bar->object(), 0, 0.25f).delay = 0.25f;
    fadeTo(Label_Name->object(), 0, 1).delay = 0.5f;
}

/// Long names are cut, so that they do not cover the arena.
void HpSlider::setName(std::string_view name) {
    Label_Name->setText(name);
    Utils::resetLabelText(Label_Name.get());
}

void HpSlider::boast() {
    constexpr float larger = 1.8f, quick = 0.25f, seen = 2;
    Label_Name->setTint(Colour::hex(0xff7a6b));
    ScaleTween& grown = scaleTo(Label_Name->object(), vec3(larger), quick);
    grown.ease = Ease::back;
    grown.finished.set(*this, [this] { scaleTo(Label_Name->object(), vec3(1), quick).delay = seen; });
}

/// The player's own bar has a sign for a bad connection, since that can keep the hero from moving.
void HpSlider::onFrame() {
    if (!owner_ || !owner_->IsSelf()) return;
    const NetManager& link = *NetManager::Instance();
    showWifi(MatchPlan::now().isOnline && (link.isLessStrictNetBad() || link.isWarningAverageQualityBad()));
}

void HpSlider::showWifi(bool shown) { Sprite_Wifi->setActive(shown); }

void HpSlider::RefreshKillCount(int count) {
    if (count <= 0) return;
    Lv->show();
    Lv->at<Label>("Label").setText(getTitleOfIndex(count));
}

void HpSlider::refresh() {
    const HPController& health = owner_->health();
    dye();
    showBlood(health.getHP(), health.getMaxHP());
    lay(health.getMaxHP(), health.blueHP());
}

void HpSlider::showBlood(float hp, float most) {
    if (hp == blood_ && most == most_) return;
    constexpr float least = 0.08f;  // always visible while there is any health
    const float part = most > 0 && hp > 0 ? std::max(hp / most, least) : 0;
    const bool isHit = hp < blood_;  // the lost part stays visible for a moment, and drains away
    if (isHit) Texture_Bg1->setAmount(std::max(Texture_Bg1->amount(), Texture_Bg->amount()));
    slideTo(*Texture_Bg1, part, isHit ? 0.3f : 0).ease = Ease::out;
    blood_ = hp;
    Texture_Bg->setAmount(part);
}

/// Health and shield points are side by side, and centred together under the name.
void HpSlider::lay(float most, float blue) {
    if (most == most_ && blue == blue_) return;
    most_ = most;
    blue_ = blue;
    constexpr float cell = HPController::PER_LINE_VALUE, height = 12, rim = 6;
    constexpr float perPoint = 0.8f, perBluePoint = 0.7f;  // pixels
    const float width = std::ceil(std::max(most, 0.0f) * perPoint), blueWidth = blue * perBluePoint;
    for (Sprite* one : {Texture_Bg.get(), Texture_Bg1.get()}) one->setSize({width, height});
    Panel_Blood->setSize({width + rim, height + rim});
    Panel_Blood->transform().setPosition({-blueWidth / 2, 0, 0});
    divide(*Texture_Fg, static_cast<int>(most / cell), width, height);

    Panel_blue_blood->object().setActive(blue > 0);
    if (blue <= 0) return;
    Texture_blue_bg->setSize({blueWidth, height});
    Panel_blue_blood->setSize({blueWidth + rim, height + rim});
    Panel_blue_blood->transform().setPosition({(width + rim) / 2, 0, 0});
    const float cells = std::ceil(blue / cell), whole = cells * cell * perBluePoint;
    Texture_blue_fg->transform().setPosition({(whole - blueWidth) / 2, 0, 0});  // only the last cell is smaller
    divide(*Texture_blue_fg, static_cast<int>(cells), whole, height);
}

/// One line fewer than there are cells.
void HpSlider::divide(Object& over, int cells, float width, float height) {
    over.destroyChildren();
    for (int i = 1; i < cells; ++i) {
        Sprite& line = addSprite(over, "player/texture/blackline"_picture, {4, height});
        line.transform().setPosition({width / static_cast<float>(cells) * static_cast<float>(i) - width / 2, 0, 0});
    }
}

/// The player's own bar is green, and so easy to find in a crowd. Others have the colour of their side, or red.
void HpSlider::dye() {
    const Colour side = owner_->health().color();
    const Colour other = side == HPController::usualColour ? Colour::hex(0xf7463a) : side;
    const Colour colour = owner_->IsSelf() ? Colour::hex(0x6fdc33) : other;
    Texture_Bg->setTint(colour);
    Texture_Bg1->setTint(mix(colour, Colour(), 0.6f));
}

void CoversNames::onEnable() {
    plate_ = object().get<Widget>();
    HpSliderManager::shared().covers_.push_back(this);
}

void CoversNames::onDisable() { std::erase(HpSliderManager::shared().covers_, this); }

/// The name stands above the middle of its bar.
bool CoversNames::covers(const HpSlider& bar) const {
    constexpr vec2 leftBelow{40, 36}, rightAbove{40, 10};
    const Rect plate = plate_->areaOnScreen();
    return Rect{plate.min - leftBelow, plate.max + rightAbove}.contains(vec2(bar.transform().worldPosition()));
}

bool HpSliderManager::isCovered(const HpSlider& bar) const {
    return std::ranges::any_of(covers_, [&bar](const CoversNames* one) { return one->covers(bar); });
}

HpSliderManager::HpSliderManager() {
    Game::current().during(Phase::late, [this] { place(); });
}

void HpSliderManager::ShowHpSlider(PlayerEvent& owner) {
    const Ref<Object>& root = GameValues::Instance()->UIRoot;
    Object* panel = root ? root->child("HpSliderPanel") : nullptr;
    if (!panel || find(owner.object())) return;
    Object* bar = Game::current().part<Templates>().copy("prefab/UI/blood"_template, panel);
    if (!bar) return;
    if (!owner.IsSelf()) bar->setSiblingIndex(0);  // nobody's bar lies over the player's own
    bars_.push_back(bar->get<HpSlider>());
    bars_.back()->ShowSlider(owner);
}

HpSlider* HpSliderManager::find(const Object& owner) const {
    const auto found = std::ranges::find_if(
        bars_, [&](const Ref<HpSlider>& bar) { return bar && bar->owner_ && &bar->owner_->object() == &owner; });
    return found == bars_.end() ? nullptr : found->get();
}

void HpSliderManager::boast(std::int64_t entity) const {
    for (const Ref<HpSlider>& bar : bars_)
        if (bar && bar->owner_ && bar->owner_->eid == entity) bar->boast();
}

void HpSliderManager::setShown(const Object& owner, bool shown) {
    if (HpSlider* bar = find(owner)) bar->isShown_ = shown;
}

void HpSliderManager::fade(const Object& owner, float alpha, float seconds) {
    if (HpSlider* bar = find(owner)) fadeTo(bar->object(), alpha, seconds);
}

/// Runs after heroes and camera have moved.
void HpSliderManager::place() {
    if (bars_.empty()) return;
    std::erase_if(bars_, [](const Ref<HpSlider>& bar) {
        if (bar && !bar->owner_) bar->object().destroy();
        return !bar;
    });
    const Ref<Object>& eye = GameValues::Instance()->camera;
    if (const Camera* camera = eye ? eye->get<Camera>() : nullptr) putOverHeads(*camera);
    for (const Ref<HpSlider>& bar : bars_) {
        const bool isFree = !isCovered(*bar);
        bar->Label_Name->object().setActive(isFree);
        const bool isNeeded = isFree || bar->owner_->IsSelf();  // players always see their own health
        bar->object().setActive(bar->isShown_ && bar->owner_->object().isShown() && isNeeded);
    }
}

void HpSliderManager::putOverHeads(const Camera& camera) {
    const Panels& panels = Game::current().part<Panels>();
    const View view = camera.view(panels.screen());
    for (const Ref<HpSlider>& bar : bars_) {
        const Transform& body = bar->owner_->look().body().transform();
        // Bodies face the camera. So what is above a head is up the screen, not up in the world.
        const vec3 top = body.worldPosition() + view.up * (bar->height_ * body.scale().y);
        bar->transform().setPosition(vec3(view.toScreen(top) / panels.zoom(), 0));
    }
}
