#pragma once
#include <functional>
#include <vector>

// A list of listeners. They may add and remove listeners while they are told.
template<class... T> class Event {
public:
    using Listener = std::function<void(T...)>;
    void AddListener(Listener listener) { listeners.push_back(std::move(listener)); }
    void RemoveAllListeners() { listeners.clear(); }
    void Invoke(const T &...news) const
    {
        if (listeners.empty()) return;
        for (const auto walk = listeners; const Listener &listener : walk) listener(news...);
    }

private:
    std::vector<Listener> listeners;
};
