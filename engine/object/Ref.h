#pragma once
#include <cstddef>
#include <typeinfo>
#include <utility>

/// Whether an object still lives. Stays in memory as long as any `Ref` needs it, even when the object is gone.
class Life {
public:
    bool alive = true;

    void hold() { ++holders_; }
    void release() {
        if (--holders_ == 0) delete this;
    }

private:
    int holders_ = 0;
};

/// Base of everything that a `Ref` can remember.
class Living {
public:
    Living() = default;
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;

    /// False as soon as it is destroyed, though its memory stays until the end of the frame.
    bool isAlive() const { return alive_; }
    Life* life() const {
        if (!life_) {
            life_ = new Life;
            life_->alive = alive_;
            life_->hold();
        }
        return life_;
    }

protected:
    ~Living() {
        die();
        if (life_) life_->release();
    }
    void die() {
        alive_ = false;
        if (life_) life_->alive = false;
    }

private:
    mutable Life* life_ = nullptr;
    bool alive_ = true;
};

/// Reports that an empty `Ref` was used, and ends the program: going on would only crash somewhere else.
[[noreturn]] void tellGone(const std::type_info& type);

/// Points to an object or a component without keeping it alive: it becomes null as soon as that is destroyed. Check
/// `if (hero_)` before use. Main thread only.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target_(target), life_(target ? target->life() : nullptr) {
        if (life_) life_->hold();
    }
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& other) : target_(other.target_), life_(other.life_) {
        if (life_) life_->hold();
    }
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : Ref(other.get()) {}
    Ref(Ref&& other) noexcept
        : target_(std::exchange(other.target_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(target_, other.target_);
        std::swap(life_, other.life_);
        return *this;
    }
    ~Ref() {
        if (life_) life_->release();
    }

    T* get() const { return life_ && life_->alive ? target_ : nullptr; }
    T* operator->() const {
        T* target = get();
        if (!target) toldGone();
        return target;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return get() != nullptr; }
    bool operator==(const Ref& other) const { return get() == other.get(); }
    bool operator==(const T* other) const { return get() == other; }

private:
    [[noreturn]] static void toldGone() { tellGone(typeid(T)); }

    T* target_ = nullptr;
    Life* life_ = nullptr;
};
