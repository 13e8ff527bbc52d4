/*
 * Keeps a queue of scene requests and works on the first of them, one step for each call of
 * SwitchIfDue. Load and LoadOnTop only append to it. The last step clears the old scenes if the
 * request replaces them, builds the new one under the holder and tells whoever listens. Start has
 * to come first: without a holder the queue is emptied.
 */
#include "Scenes.h"
#include "Frame.h"
#include "SceneObject.h"
#include "Template.h"

Scenes &Scenes::I()
{
    static Scenes scenes;
    return scenes;
}

// "transfer-cv2" -> "SceneTransferCv2"
static QString FileOf(const QString &name)
{
    QString file = "Scene";
    for (const QString &part : name.split('-')) file += part.left(1).toUpper() + part.mid(1);
    return file;
}

// The foot is kept as a pointer and read again at each resize, so it must outlive the layer. With
// a parent 800 high and a foot of 50 the layer is 750 high.
static QQuickItem *Layer(QQuickItem *parent, const QString &name, const double *foot = nullptr)
{
    auto *layer = new QQuickItem(parent);
    layer->setObjectName(name);
    const auto fill = [=] { layer->setSize({parent->width(), parent->height() - (foot ? *foot : 0)}); };
    QObject::connect(parent, &QQuickItem::widthChanged, layer, fill);
    QObject::connect(parent, &QQuickItem::heightChanged, layer, fill);
    fill();
    return layer;
}

void Scenes::Start(QQmlEngine *qmlEngine, QQuickItem *canvas, const QString &rootFile)
{
    requests.clear();
    current.clear();
    engine = qmlEngine;
    stage = canvas;
    foot = 0;
    holder = Layer(canvas, "scenes", &foot);
    if (rootFile.isEmpty()) return;
    // Made after the holder, as later siblings are drawn above earlier ones.
    QQuickItem *above = Layer(canvas, "root");
    rootLayer = Template::Create(Template::ByName(rootFile), above);
}

QString Scenes::Current() const { return current; }
QQuickItem *Scenes::RootLayer() const { return rootLayer; }
QQmlEngine *Scenes::Engine() const { return engine; }

bool Scenes::Exists(const QString &name) const { return QFile::exists(":/Game/" + FileOf(name) + ".qml"); }

QQuickItem *Scenes::Scene(const QString &name) const
{
    for (QQuickItem *scene : SceneObject::Children(holder))
        if (scene->objectName() == name) return scene;
    return nullptr;
}

void Scenes::SetFoot(double height)
{
    foot = height;
    // A new foot alone changes no size of the parent, so nothing else would apply it before the
    // next resize.
    if (holder) holder->setHeight(stage->height() - foot);
}

bool Scenes::IsLoading() const
{
    // Counts waiting requests too, not just the one being worked on.
    return std::any_of(requests.begin(), requests.end(), [](const Request &request) { return !request.OnTop; });
}

void Scenes::Load(const QString &name, Loaded onLoaded, Progress onProgress)
{
    requests.append({name, false, std::move(onLoaded), std::move(onProgress), 0});
}

void Scenes::LoadOnTop(const QString &name, Loaded onLoaded, Progress onProgress)
{
    requests.append({name, true, std::move(onLoaded), std::move(onProgress), 0});
}

void Scenes::Remove(const QString &name) { SceneObject::Destroy(Scene(name)); }

// One step a frame: report the start, read the file, then switch.
void Scenes::SwitchIfDue()
{
    if (!holder) requests.clear();  // the stage closes
    if (requests.isEmpty()) return;
    Request &request = requests.first();
    // The function is copied before the call: a callback that calls Load grows the list and may
    // move the request.
    const auto tell = [&](double part) {
        if (const Progress progress = request.OnProgress) Frame::Guard("progress of a scene", [&] { progress(part); });
    };
    if (request.Stage == 0) {
        ++request.Stage;
        return tell(0);
    }
    QQmlComponent *component = Template::ByName(FileOf(request.Name));
    // A scene without a component is dropped: the old ones stay and OnLoaded isn't called.
    if (!component) {
        requests.removeFirst();
        return;
    }
    if (request.Stage == 1) {
        ++request.Stage;
        return tell(0.9);
    }
    tell(1);
    // Taken out before anything is built, so the callbacks below can queue further loads and no
    // longer see this one in IsLoading.
    const Request done = requests.takeFirst();
    if (!done.OnTop) {
        for (QQuickItem *old : SceneObject::Children(holder)) SceneObject::Destroy(old);
        // Destroy alone would leave the deletion to the end of the frame, after the new scene is
        // made.
        SceneObject::DeleteDestroyed();
        current = done.Name;
    }
    {
        // This block sets the order: name, size and Switched come before the birth ends, Opened
        // after it.
        Behaviour::Birth birth;
        QQuickItem *scene = Template::Create(component, holder);
        if (scene) {
            scene->setObjectName(done.Name);
            scene->setSize(holder->size());
            // With the scene as context the connection ends when the scene does.
            connect(holder, &QQuickItem::widthChanged, scene, [=, this] { scene->setSize(holder->size()); });
            connect(holder, &QQuickItem::heightChanged, scene, [=, this] { scene->setSize(holder->size()); });
        }
        emit Switched(done.Name);
    }
    emit Opened(done.Name);
    if (done.OnLoaded) Frame::Guard("opened scene", done.OnLoaded);
}
