// The one instance of a plain manager: made at its first use, by whichever thread that is, and never destroyed, since
// threads still use managers while the program ends.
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

// The same for a class that is handed out as one of its bases.
template <class T, class As>
class BSingleton {
public:
    static As& Instance() {
        static As& instance = *new T;
        return instance;
    }
};
