#pragma once
#include <memory>

// Hands out the one service of a kind. It lives as long as the program, whatever scenes come and go.
template<class T> class ServiceHandlingManager {
public:
    static T *S()
    {
        if (!service) service = std::make_shared<T>();
        return service.get();
    }
    static void SetS(std::shared_ptr<T> value) { service = std::move(value); }

private:
    static inline std::shared_ptr<T> service;
};
