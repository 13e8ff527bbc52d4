#pragma once
#include <QString>
#include <functional>

// What a tool still waits for, and how much of it went wrong. The tool must live until it is done.
class ToolWork {
public:
    bool IsDone() const { return waiting == 0; }
    int Failures = 0;

protected:
    using TextAction = std::function<void(const QString &)>;
    struct Replies {
        TextAction OnEnd, OnError;
    };
    void Later(double seconds, const std::function<void()> &action);
    Replies Await(const std::function<void(bool ok)> &OnReply);  // the callbacks of one request
    void Fail(const QString &logged);

private:
    int waiting = 0;
};
