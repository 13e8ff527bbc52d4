#include "Stage.h"
#include "Behaviour.h"
#include "CanvasScaleAdjuster.h"
#include "Frame.h"
#include "Machine.h"
#include "Picture.h"
#include "PointerInput.h"
#include "Preferences.h"
#include "SceneObject.h"
#include "Scenes.h"
#include <QAnimationDriver>
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QQuickRenderControl>
#include <QQuickRenderTarget>
#include <QScreen>
#include <QTimer>
#include <private/qquickshadereffectsource_p.h>
#include <private/qquickwindow_p.h>

namespace {
// Animations of the widgets' looks follow the frames that are driven by hand.
class HandDriver : public QAnimationDriver {
public:
    void Step(double seconds)
    {
        time += seconds * 1000;
        if (isRunning()) advanceAnimation();
    }
    qint64 elapsed() const override { return qint64(time); }

protected:
    void start() override
    {
        time = 0;
        QAnimationDriver::start();
    }  // with the first animation after a rest

private:
    double time = 0;
};
}

struct Stage::State {
    Options options;
    std::unique_ptr<QQmlEngine> engine;
    std::unique_ptr<QQuickRenderControl> control;  // without a display
    std::unique_ptr<QQuickWindow> window;
    std::unique_ptr<HandDriver> animations;
    QPointer<QQuickItem> canvas;
    QImage picture;
    double lastFrame = 0;
    QTimer pause;  // before a frame that no picture asks for
    int rate = 0;
    int highestPicture = 0;
    double pixelRatio = 0;  // for which all is arranged
    Frame::Handle sharpening = 0;
    bool paused = false;
    bool wasInFront = false;
    double unseen = 0;  // seconds of frames at full pace
    bool lacksGraphics = false;
    bool quit = false;
    int status = 0;
};

Stage &Stage::I()
{
    static Stage stage;
    return stage;
}

Stage::Stage() : state(std::make_unique<State>()) {}
Stage::~Stage() = default;

QQuickWindow *Stage::Window() const { return state->window.get(); }
QQuickItem *Stage::Canvas() const { return state->canvas; }
QQmlEngine *Stage::Engine() const { return state->engine.get(); }

// What the screen has room for, in the same proportions. A tenth is left for the window's frame, which comes later, and
// for panels that not every desktop tells of.
static QSize Fitting(QSize wanted, const QScreen &screen)
{
    const QSize room = screen.availableSize() * 0.9;
    return wanted.scaled(wanted.boundedTo(room), Qt::KeepAspectRatio);
}

// Whenever the smaller picture changes Qt asks for another, which shows the same. On the thread that draws.
static void SpareTheEcho(QQuickItem *canvas)
{
    QQuickItem *source = QQuickItemPrivate::get(canvas)->layer()->effectSource();
    if (!source || !source->isTextureProvider()) return;
    QObject::disconnect(source->textureProvider()->texture(), SIGNAL(updateRequested()), source, SLOT(update()));
}

void Stage::Open(const Options &options)
{
    Close();
    state->options = options;
    Machine::AdviseQt();
    state->engine = std::make_unique<QQmlEngine>();
    state->engine->addImportPath(":/");
    if (options.Headless) {
        Machine::I().Headless = true;
        state->animations = std::make_unique<HandDriver>();
        state->animations->install();
        state->control = std::make_unique<QQuickRenderControl>();
        state->window = std::make_unique<QQuickWindow>(state->control.get());
    } else {
        state->window = std::make_unique<QQuickWindow>();
    }
    QQuickWindow *window = state->window.get();
    window->setTitle("Cindervaults");
    window->setColor(Qt::black);
    window->resize(options.Headless ? options.Size : Fitting(options.Size, *window->screen()));
    state->canvas = new QQuickItem(window->contentItem());
    state->canvas->setTransformOrigin(QQuickItem::TopLeft);
    Arrange();
    PointerInput::Watch(window);
    QObject::connect(window, &QQuickWindow::widthChanged, window, [this] { Arrange(); });
    QObject::connect(window, &QQuickWindow::heightChanged, window, [this] { Arrange(); });

    Machine::I().Quit = [this](int status) {
        state->quit = true;
        state->status = status;
        QCoreApplication::exit(status);
    };

    if (options.Headless) {
        state->picture = QImage(options.Size, QImage::Format_ARGB32_Premultiplied);
        window->setRenderTarget(QQuickRenderTarget::fromPaintDevice(&state->picture));
        QFocusEvent focus(QEvent::FocusIn);
        QCoreApplication::sendEvent(window, &focus);
    } else {
        state->lastFrame = Machine::I().Uptime();
        QObject::connect(window, &QQuickWindow::afterAnimating, window, [this] { RunFrame(); });
        QObject::connect(
            window, &QQuickWindow::afterSynchronizing, window, [this] { SpareTheEcho(state->canvas); },
            Qt::DirectConnection);
        state->pause.setSingleShot(true);
        state->pause.setTimerType(Qt::PreciseTimer);
        QObject::connect(&state->pause, &QTimer::timeout, window, [this] { RunFrame(); });
        QObject::connect(window, &QWindow::visibilityChanged, window, [this] { PauseUnlessSeen(); });
        QObject::connect(
            window, &QWindow::activeChanged, window, [window] { Behaviour::TellFocus(window->isActive()); });
        if (qgetenv("QT_QUICK_BACKEND") != "software")  // beyond that there is nothing to try
            QObject::connect(window, &QQuickWindow::sceneGraphError, window, [this] {
                state->lacksGraphics = true;
                Machine::I().Quit(1);
            });
        window->show();
    }
    Scenes::I().Start(state->engine.get(), state->canvas, options.RootLayer);
}

// Wayland tells nobody that a window is minimised: it only isn't shown any more. For a moment that also happens on a
// busy desktop, and a game that starts behind other windows goes on. Some desktops draw a hidden window once a second:
// a shorter moment would turn the music off and on. Frames make it up, not the clock, which goes on in a long load.
void Stage::PauseUnlessSeen()
{
    constexpr double moment = 2.4;
    if (!state->window) return;  // it is closing
    if (state->window->isExposed()) {
        state->unseen = 0;
        state->wasInFront |= state->window->isActive();
    }
    const QWindow::Visibility visibility = state->window->visibility();
    const bool paused = visibility == QWindow::Minimized || visibility == QWindow::Hidden
                     || (state->wasInFront && state->unseen > moment);
    if (paused == std::exchange(state->paused, paused)) return;
    Behaviour::TellPaused(paused);
    if (paused) Preferences::Flush();
}

static bool HasChanged(QQuickWindow *window)
{
    const QQuickWindowPrivate *inner = QQuickWindowPrivate::get(window);
    return inner->dirtyItemList || !inner->itemsToPolish.isEmpty();
}

// While the picture changes, frames come at the display's pace. While it rests they run without drawing.
void Stage::RunFrame()
{
    const double now = Machine::I().Uptime(), display = 1 / std::max(state->window->screen()->refreshRate(), 1.0);
    const double interval = std::max(display, state->rate ? 1.0 / state->rate : 0);
    state->unseen += interval;
    PauseUnlessSeen();
    if (state->paused) return;
    if (state->window->effectiveDevicePixelRatio() != state->pixelRatio) Arrange();  // Qt tells of no new size then
    const bool keepsPace = interval < display * 1.5;
    const bool early = now - state->lastFrame < interval / 2;  // the picture only shows the frame before
    if (!early) {
        Frame::I().Run(now - std::exchange(state->lastFrame, now));
        // Qt has laid out this picture before it asks for the frame: what is new would show at place 0,0 once.
        QQuickWindowPrivate::get(state->window.get())->polishItems();
        state->pause.start(int(interval * (keepsPace ? 1250 : 1000)));
    }
    if (keepsPace && (early || HasChanged(state->window.get()))) state->window->update();
}

static quint64 closedAt = 0;  // milliseconds of the stages before: the pointer's clock never goes back

void Stage::Close()
{
    if (!state->window) return;
    for (QQuickItem *layer : SceneObject::Children(state->canvas)) SceneObject::Destroy(layer);
    closedAt += quint64(Frame::I().RealTime() * 1000) + 1;
    Frame::I().Reset();
    Frame::I().Run(0);  // removes what was destroyed
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    state = std::make_unique<State>();
}

void Stage::Resize(QSize size)
{
    state->window->resize(size);
    if (!state->control) return;
    state->window->contentItem()->setSize(size);
    state->picture = QImage(size, state->picture.format());
    state->window->setRenderTarget(QQuickRenderTarget::fromPaintDevice(&state->picture));
}

// What hides is drawn anew when it appears.
static void SharpenBelow(QQuickItem *item)
{
    if (!item->isVisible()) return;
    if (auto *picture = qobject_cast<Picture *>(item)) picture->Sharpen();
    for (QQuickItem *child : item->childItems()) SharpenBelow(child);
}

void Stage::Arrange()
{
    const QSize size = state->window->size();
    if (size.isEmpty()) return;
    state->pixelRatio = state->window->effectiveDevicePixelRatio();
    CanvasScaleAdjuster::Adjust(state->canvas, size);

    const QSize picture = PictureSize();
    // Qt 6.4 multiplies it by the display's scale itself.
    const double pixels = QT_VERSION < QT_VERSION_CHECK(6, 5, 0) ? 1 : state->pixelRatio;
    QObject *layer = state->canvas->property("layer").value<QObject *>();
    layer->setProperty("textureSize", QSize());  // an equal one would keep the pixels of another scale
    layer->setProperty("textureSize", picture * pixels);
    layer->setProperty("smooth", true);
    // Qt's software renderer draws only what has changed, but a smaller picture as a whole: that takes longer.
    const bool inSoftware = state->window->rendererInterface()->graphicsApi() == QSGRendererInterface::Software;
    layer->setProperty("enabled", picture != size && !inSoftware);

    Frame::I().Cancel(state->sharpening);  // the window is still being dragged
    state->sharpening = Frame::I().Delay(0.2, [this] { SharpenBelow(state->canvas); });
}

void Stage::SetFrameRate(int framesPerSecond) { state->rate = framesPerSecond; }

void Stage::SetHighestPicture(int lines)
{
    state->highestPicture = lines;
    Arrange();
}

QSize Stage::PictureSize() const
{
    const QSize window = state->window->size();
    const float part = float(state->highestPicture) / float(window.height());
    // Enlarging costs time and sharpness: a tenth less to draw isn't worth it.
    if (!state->highestPicture || part > 0.9f) return window;
    return {int(part * float(window.width())), int(part * float(window.height()))};
}

void Stage::Step(int frames)
{
    for (int i = 0; i < frames && !state->quit; ++i) {
        QElapsedTimer waited;
        waited.start();
        QCoreApplication::processEvents();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);  // which only a running loop would do
        while (Frame::I().HasOutstanding() && !state->quit && waited.elapsed() < 60'000)
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 10);
        if (state->quit) return;
        if (state->animations) state->animations->Step(FrameLength);
        Frame::I().Run(FrameLength);
        if (state->control) state->control->polishItems();
    }
}

bool Stage::StepUntil(const std::function<bool()> &done, double gameSeconds)
{
    const double end = Frame::I().RealTime() + gameSeconds;
    while (!done()) {
        if (state->quit || Frame::I().RealTime() >= end) return false;
        Step();
    }
    return true;
}

int Stage::Loop()
{
    if (state->options.Headless) {
        while (!state->quit) Step();
    } else if (!state->quit) {
        QCoreApplication::exec();
    }
    Behaviour::TellQuit();
    Preferences::Flush();
    if (state->lacksGraphics) throw NoGraphics();
    return state->status;
}

// ---- a player's hand

void Stage::Send(QEvent::Type type, QPointF point, bool down)
{
    const QPointF place = state->canvas->mapToScene(point);
    const bool moving = type == QEvent::MouseMove;
    QMouseEvent event(type, place, state->window->mapToGlobal(place.toPoint()), moving ? Qt::NoButton : Qt::LeftButton,
        down ? Qt::LeftButton : Qt::NoButton, Qt::NoModifier);
    event.setTimestamp(
        closedAt + quint64(Frame::I().RealTime() * 1000) + 1);  // lists measure the speed of a flick by it
    QCoreApplication::sendEvent(state->window.get(), &event);
}

void Stage::Press(QPointF point)
{
    Send(QEvent::MouseMove, point, false);
    Send(QEvent::MouseButtonPress, point, true);
}

void Stage::MoveTo(QPointF point) { Send(QEvent::MouseMove, point, true); }
void Stage::Release(QPointF point) { Send(QEvent::MouseButtonRelease, point, false); }

void Stage::Tap(QPointF point)
{
    Press(point);
    Step();
    Release(point);
    Step();
}

void Stage::Tap(QQuickItem *item)
{
    if (item) Tap(MiddleOf(item));
    else qWarning("Nothing to tap.");
}

void Stage::Key(int key, const QString &text)
{
    for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
        QKeyEvent event(type, key, Qt::NoModifier, text);
        QCoreApplication::sendEvent(state->window.get(), &event);
        Step();
    }
}

void Stage::Type(const QString &text)
{
    for (const QChar letter : text) Key(0, letter);
}

static QQuickItem *FindBelow(QQuickItem *item, const QString &name, bool visible)
{
    if (item->objectName() == name && (!visible || item->isVisible())) return item;
    for (QQuickItem *child : item->childItems())
        if (QQuickItem *found = FindBelow(child, name, visible)) return found;
    return nullptr;
}

QQuickItem *Stage::Find(const QString &objectName) const
{
    QQuickItem *visible = FindBelow(state->canvas, objectName, true);
    return visible ? visible : FindBelow(state->canvas, objectName, false);
}

QPointF Stage::MiddleOf(const QQuickItem *item) const
{
    return item->mapToItem(state->canvas, QPointF(item->width() / 2, item->height() / 2));
}

QImage Stage::Picture()
{
    if (!state->control) return state->window->grabWindow();
    Draw();
    return state->picture.copy();
}

void Stage::Draw()
{
    if (!state->control) return;
    state->control->polishItems();
    if (!HasChanged(state->window.get())) return;
    // Begin and end of a frame belong to graphics hardware, and this is drawn without.
    state->control->sync();
    state->control->render();
}
