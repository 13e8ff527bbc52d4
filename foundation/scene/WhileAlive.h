#pragma once
#include <QPointer>

// A callback that does nothing once its owner is gone: answers of the service may outlast the scene that asked.
template<class Call> auto WhileAlive(QObject *owner, Call call)
{
    return [owner = QPointer(owner), call](const auto &...answer) {
        if (owner) call(answer...);
    };
}
