#pragma once
#ifndef Q_MOC_RUN  // moc cannot read this standard header
#include <coroutine>
#endif
#include <functional>
#include <utility>

// A resumable routine: a function that returns Routine and waits with co_await.
//
//   Routine Countdown(QPointer<Label> label) {
//       for (int i = 3; i > 0; --i) { label->SetText(QString::number(i)); co_await Seconds(1); }
//   }
//   Frame::I().StartRoutine(host, Countdown(label));
//
// The first stretch runs inside StartRoutine, the rest in later frames; it ends with its host object. Pass
// arguments by value: the routine outlives the call. A lambda with captures must not be a routine.
class Routine {
public:
    struct promise_type {
        std::function<bool()> Ready;  // what the routine waits for; asked once a frame
        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();  // logged; the routine ends
    };
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    explicit Routine(Handle handle) : handle(handle) {}
    Routine(Routine &&other) noexcept : handle(std::exchange(other.handle, {})) {}
    Routine &operator=(Routine &&other) noexcept
    {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine()
    {
        if (handle) handle.destroy();
    }

    explicit operator bool() const { return bool(handle); }
    bool Done() const { return !handle || handle.done(); }
    bool IsReady() const { return !handle.promise().Ready || handle.promise().Ready(); }
    void Resume()
    {
        handle.promise().Ready = nullptr;
        handle.resume();
    }

private:
    Handle handle;
};

// Waits until the condition holds, tested once a frame, from the next frame on.
struct Until {
    std::function<bool()> Condition;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle handle) { handle.promise().Ready = std::move(Condition); }
    void await_resume() const noexcept {}
};

inline Until NextFrame() { return {}; }
Until Seconds(double gameTime);
Until RealSeconds(double realTime);
Until All(Routine inner);  // runs another routine to its end
