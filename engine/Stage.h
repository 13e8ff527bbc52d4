#pragma once
#include <QImage>
#include <QPointF>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <functional>
#include <memory>

// The window that scenes play in, 450 x 800 units scaled to its size, which small screens limit. With a display it
// drives the frames; without one (tests, headless runs) Step does, with a clock of its own. The objects, widgets and
// input are the same.
class Stage {
public:
    static Stage &I();

    struct Options {
        bool Headless = false;
        QString RootLayer = "RootLayer";  // empty: none (tests of single widgets)
        QSize Size{450, 800};
    };
    void Open(const Options &options);
    void Close();
    void Resize(QSize size);  // as a player drags the window

    QQuickWindow *Window() const;
    QQuickItem *Canvas() const;  // parent of scenes and root layer, 450 wide
    QQmlEngine *Engine() const;

    // What the machine has to do for a picture; both are limits, 0 for none.
    void SetFrameRate(int framesPerSecond);
    void SetHighestPicture(int lines);  // higher windows show a smaller picture, enlarged; not in software
    QSize PictureSize() const;          // as drawn, in the desktop's units as the window's

    // By hand: frames of a fixed length. Waits for outstanding input and output instead of outrunning it.
    static constexpr double FrameLength = 1.0 / 60;
    void Step(int frames = 1);
    bool StepUntil(const std::function<bool()> &done, double gameSeconds = 60);  // false when time ran out
    int Loop();                                                                  // until Quit; the exit status
    struct NoGraphics {};  // raised by Loop: Qt can't draw with what the machine has

    // A player's hand: real pointer and key events at an item's middle, or at a point of the canvas.
    void Press(QPointF point);
    void MoveTo(QPointF point);
    void Release(QPointF point);
    void Tap(QPointF point);  // lasts a frame, and one more for what it causes
    void Tap(QQuickItem *item);
    void Key(int key, const QString &text = {});
    void Type(const QString &text);
    QQuickItem *Find(const QString &objectName) const;  // visible items first; none when absent
    QPointF MiddleOf(const QQuickItem *item) const;

    QImage Picture();  // what a player sees now
    void Draw();       // without a display: draws what has changed, as a display would each frame

private:
    Stage();
    ~Stage();
    void Arrange();
    void PauseUnlessSeen();
    void RunFrame();
    void Send(QEvent::Type type, QPointF point, bool down);
    struct State;
    std::unique_ptr<State> state;
};
