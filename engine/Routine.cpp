/*
 * Builds the conditions that waiting routines test, from due times or from an inner routine, and
 * hands a routine's exception to Frame::Guard.
 */
#include "Routine.h"
#include "Frame.h"

void Routine::promise_type::unhandled_exception()
{
    Frame::Guard("routine", [failure = std::current_exception()] { std::rethrow_exception(failure); });
}

Until Seconds(double gameTime)
{
    return {[due = Frame::I().GameTime() + gameTime] { return Frame::I().GameTime() >= due; }};
}

Until RealSeconds(double realTime)
{
    return {[due = Frame::I().RealTime() + realTime] { return Frame::I().RealTime() >= due; }};
}

Until All(Routine inner)
{
    // Shared because std::function needs captures that can be copied, and a Routine can only be
    // moved.
    auto running = std::make_shared<Routine>(std::move(inner));
    if (!running->Done()) running->Resume();
    return {[running] {
        if (!running->Done() && running->IsReady()) running->Resume();
        return running->Done();
    }};
}
