/*
 * Runs timed changes of object properties. Each starter works out a function of the progress and
 * passes it to Start, which puts it on the shared list; RunAll takes the time step and lets
 * Advance turn elapsed time into progress, curve it and hand it to that function. Killing only
 * sets a flag, and RunAll takes the flagged ones off the list at its end.
 */
#include "Tween.h"
#include "Frame.h"
#include "Random.h"
#include "TextFormat.h"
#include <QPointer>
#include <QQuickItem>
#include <QVariant>
#include <cmath>
#include <memory>
#include <numbers>
#include <vector>

namespace {
struct Running {
    Tween::Handle id;
    QPointer<QObject> target;
    Tween::With with;
    std::function<void(double)> set;  // given the eased progress, 0 to 1
    double time = 0;
    bool killed = false;
};
std::vector<std::shared_ptr<Running>> running;
// The first handle is 1; 0 means that nothing was started.
Tween::Handle lastId = 0;
SeededRandom shakes{1};  // of its own: pictures never take a draw of the rules

double Eased(Tween::Ease curve, double t)
{
    switch (curve) {
    case Tween::Ease::Linear: return t;
    case Tween::Ease::OutQuad: return t * (2 - t);
    case Tween::Ease::InQuad: return t * t;
    case Tween::Ease::InOutQuad: return t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
    // Passes beyond 1 on the way, to about 1.09 at t = 0.5, so setters must bear values past the
    // end.
    case Tween::Ease::OutBack: return 1 + 2.70158 * std::pow(t - 1, 3) + 1.70158 * std::pow(t - 1, 2);
    case Tween::Ease::InOutElastic: {
        if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
        const double wave = std::sin((20 * t - 11.125) * 2 * std::numbers::pi / 4.5);
        return t < 0.5 ? -std::pow(2, 20 * t - 10) * wave / 2 : std::pow(2, 10 - 20 * t) * wave / 2 + 1;
    }
    }
    return t;
}

Tween::Handle Start(QObject *target, Tween::With with, std::function<void(double)> set)
{
    if (!target) return 0;
    running.push_back(std::make_shared<Running>(Running{++lastId, target, std::move(with), std::move(set)}));
    return lastId;
}

// Whether the tween is over; its target is alive.
bool Advance(Running &tween, double step)
{
    const Tween::With &with = tween.with;
    tween.time += step;
    const double time = tween.time - with.Delay;
    if (time < 0) return false;
    // A duration of 0 ends finite tweens in one step and holds endless ones at progress 0.
    const double rounds = with.Duration > 0 ? time / with.Duration : with.Loops < 0 ? 0 : with.Loops;
    const bool over = with.Loops >= 0 && rounds >= with.Loops;
    // Duration 2, Loops 3, time 5: rounds is 2.5, so round 2 is half done. A finished tween is put
    // at the end of its last round, however far the step overshot.
    const double round = over ? with.Loops - 1 : std::floor(rounds);
    double progress = over ? 1 : rounds - round;
    // Odd rounds run backwards, so two loops end where they began.
    if (with.YoYo && std::fmod(round, 2) == 1) progress = 1 - progress;
    tween.set(Eased(with.Curve, progress));
    return over;
}

// Offsets in random directions, a new one `vibrato` times; ends at rest.
std::function<QPointF(double)> Shaking(double strength, int vibrato, double randomness, bool fading)
{
    auto points = std::make_shared<std::vector<QPointF>>();
    double angle = shakes.Range(0, 360);
    for (int i = 0; i <= vibrato; ++i) {
        angle += 180 + shakes.Range(-randomness, randomness);
        // Strength 8 with vibrato 4 and fading reaches 0, 6, 4, 2, 0; the zeros at both ends keep
        // the target from jumping.
        const double reach = i == 0 || i == vibrato ? 0 : strength * (fading ? 1 - double(i) / vibrato : 1);
        const double radians = angle * std::numbers::pi / 180;
        points->push_back(QPointF(std::cos(radians), std::sin(radians)) * reach);
    }
    return [points](double progress) {
        // Between two points it goes straight: with 5 points, progress 0.375 is place 1.5, halfway
        // from point 1 to point 2.
        const double place = progress * (points->size() - 1);
        const size_t from = std::min(size_t(place), points->size() - 1), to = std::min(from + 1, points->size() - 1);
        return (*points)[from] + ((*points)[to] - (*points)[from]) * (place - from);
    };
}
}

void Tween::RunAll(double gameStep)
{
    // Callbacks may start tweens, which could move the vector's contents under the loop; those
    // started now take their first step in the next call.
    const auto walk = running;
    for (const auto &tween : walk) {
        if (tween->killed) continue;
        if (!tween->target) {
            tween->killed = true;
            continue;
        }
        bool over = false;
        Frame::Guard("tween", [&] { over = Advance(*tween, gameStep); });
        // The setter may have killed its own tween; then OnComplete isn't called.
        if (!over || tween->killed) continue;
        tween->killed = true;
        if (tween->with.OnComplete) Frame::Guard("end of a tween", tween->with.OnComplete);
    }
    std::erase_if(running, [](const auto &tween) { return tween->killed; });
}

void Tween::Forget() { running.clear(); }

// The target stays as the last step left it, and a handle that is no longer running does nothing.
void Tween::Kill(Handle id)
{
    for (const auto &tween : running)
        if (tween->id == id) tween->killed = true;
}

void Tween::Kill(const QObject *target)
{
    for (const auto &tween : running)
        if (tween->target == target) tween->killed = true;
}

Tween::Handle Tween::Value(QObject *target, double from, double to, With with, std::function<void(double)> set)
{
    return Start(target, std::move(with), [=](double progress) { set(from + (to - from) * progress); });
}

Tween::Handle Tween::Color(QObject *target, const char *property, QColor to, With with)
{
    if (!target) return 0;
    // Read now, not after the delay: what changes the colour meanwhile is overwritten.
    const QColor from = target->property(property).value<QColor>();
    return Start(target, std::move(with), [=, name = QByteArray(property)](double progress) {
        // Curves that overshoot would leave the range fromRgbF accepts.
        const auto mix = [&](float a, float b) { return std::clamp(a + (b - a) * float(progress), 0.f, 1.f); };
        target->setProperty(name, QColor::fromRgbF(mix(from.redF(), to.redF()), mix(from.greenF(), to.greenF()),
                                      mix(from.blueF(), to.blueF()), mix(from.alphaF(), to.alphaF())));
    });
}

Tween::Handle Tween::Move(QQuickItem *target, QPointF to, With with)
{
    if (!target) return 0;
    const QPointF from = target->position();
    // The bare pointer holds because RunAll checks that the target is alive before each step.
    return Start(target, std::move(with), [=](double progress) { target->setPosition(from + (to - from) * progress); });
}

Tween::Handle Tween::MoveX(QQuickItem *target, double to, With with)
{
    return target ? Value(target, target->x(), to, std::move(with), [=](double value) { target->setX(value); }) : 0;
}

Tween::Handle Tween::MoveY(QQuickItem *target, double to, With with)
{
    return target ? Value(target, target->y(), to, std::move(with), [=](double value) { target->setY(value); }) : 0;
}

Tween::Handle Tween::Rotate(QQuickItem *target, double to, With with)
{
    return target
             ? Value(target, target->rotation(), to, std::move(with), [=](double value) { target->setRotation(value); })
             : 0;
}

Tween::Handle Tween::ShakePosition(
    QQuickItem *target, double strength, int vibrato, double randomness, bool fading, With with)
{
    if (!target) return 0;
    // The offsets are spread evenly over the time; another curve would bunch them and could run
    // past the last one.
    with.Curve = Ease::Linear;
    // rest is the position now, so a shake started during another takes the displaced place for
    // its rest.
    return Start(target, std::move(with),
        [=, rest = target->position(), offset = Shaking(strength, vibrato, randomness, fading)](
            double progress) { target->setPosition(rest + offset(progress)); });
}

Tween::Handle Tween::ShakeScale(
    QQuickItem *target, double strength, int vibrato, double randomness, bool fading, With with)
{
    if (!target) return 0;
    with.Curve = Ease::Linear;
    return Start(target, std::move(with),
        [=, rest = target->scale(), offset = Shaking(strength, vibrato, randomness, fading)](
            double progress) { target->setScale(rest + offset(progress).x()); });
}

Tween::Handle Tween::Type(QObject *target, const QString &text, double secondsPerCharacter,
    std::function<void(const QString &)> set, std::function<void()> onComplete)
{
    With with;
    // An empty text lasts 0 seconds: the first step sets it and completes the tween.
    with.Duration = secondsPerCharacter * text.size();
    with.Curve = Ease::Linear;
    with.OnComplete = std::move(onComplete);
    return Start(target, std::move(with), [=](double progress) {
        qsizetype shown = TextFormat::Shortened(text, std::lround(progress * text.size())).size();
        // If the cut falls inside a tag, it moves behind the closing bracket: with a tag in units
        // 1 to 3, a cut at 2 becomes 4. An opening bracket that is never closed changes nothing.
        const qsizetype open = shown > 0 ? text.lastIndexOf('<', shown - 1) : -1,
                        close = text.indexOf('>', std::max<qsizetype>(open, 0));
        if (open >= 0 && close >= shown) shown = close + 1;  // never half a tag
        set(text.left(shown));
    });
}
