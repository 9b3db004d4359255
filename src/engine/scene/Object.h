// The base of nodes and components. Keep them in a Ref, which returns null as soon as the object is destroyed. The
// memory is freed at the end of the frame. Main thread only.
#pragma once

#include <cstddef>
#include <utility>

class Object {
public:
    Object() : life_(new Life{true, 1}) {}
    virtual ~Object() {
        life_->alive = false;
        Release(life_);
    }
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    bool Alive() const { return life_->alive; }

protected:
    void MarkDestroyed() { life_->alive = false; }

private:
    template <class T>
    friend class Ref;
    struct Life {
        bool alive;
        int holders;
    };
    static void Release(Life* life) {
        if (life && --life->holders == 0) delete life;
    }
    Life* life_;
};

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object), life_(object ? object->life_ : nullptr) { AddHolder(); }
    Ref(const Ref& other) : object_(other.object_), life_(other.life_) { AddHolder(); }
    Ref(Ref&& other) noexcept
        : object_(std::exchange(other.object_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        std::swap(life_, other.life_);
        return *this;
    }
    ~Ref() { Object::Release(life_); }

    T* Get() const { return life_ && life_->alive ? object_ : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    void AddHolder() {
        if (life_) ++life_->holders;
    }
    T* object_ = nullptr;
    Object::Life* life_ = nullptr;
};
