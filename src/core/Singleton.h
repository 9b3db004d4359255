// Base of managers that are plain classes with a single instance. It is created at its first use, on any thread, and
// never destroyed, because other threads may still use it while the program ends.
//     class NetworkManager : public Singleton<NetworkManager> { ... }; NetworkManager::Instance().StartNetworkHeart();
#pragma once

template <class T>
class Singleton {
public:
    static T& Instance() {
        static T& instance = *new T;
        return instance;
    }
    Singleton(const Singleton&) = delete;
    Singleton& operator=(const Singleton&) = delete;

protected:
    Singleton() = default;
};

// Like Singleton, but Instance() returns a base class of T.
template <class T, class Base>
class BSingleton {
public:
    static Base& Instance() {
        static Base& instance = *new T;
        return instance;
    }
};
