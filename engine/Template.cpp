/*
 * Makes objects from QML components and keeps returned copies for reuse. Take looks on the
 * component's Shelf first and falls back to Create; a new copy gets a Mark, which tells Return the
 * shelf it belongs to and a later Take the place to put it. The Shelf is a child of the component
 * and the Mark a child of the copy, so each goes with its owner.
 */
#include "Template.h"
#include "Behaviour.h"
#include "SceneObject.h"
#include "Stage.h"
#include <QHash>

namespace {
// The copies of one template that wait to be taken again; it goes with its template.
class Shelf : public QObject {
public:
    explicit Shelf(QQmlComponent *component) : QObject(component) {}
    ~Shelf() override { SceneObject::Destroy(holder); }
    static Shelf *Of(QQmlComponent *component)
    {
        for (QObject *child : component->children())
            if (auto *shelf = dynamic_cast<Shelf *>(child)) return shelf;
        return new Shelf(component);
    }
    void Put(QQuickItem *copy)
    {
        // The holder can vanish with the canvas; the pointer is then null and the next copy put
        // back makes a new one.
        if (!holder) {
            holder = new QQuickItem(Stage::I().Canvas());
            holder->setVisible(false);
        }
        // Rows are as wide as their parent: in a narrower one they would break their texts anew, for nobody.
        if (stock.isEmpty() && copy->parentItem()) holder->setSize(copy->parentItem()->size());
        copy->setParent(holder);
        copy->setParentItem(holder);
        stock.append(copy);
    }
    QList<QPointer<QQuickItem>> stock;

private:
    QPointer<QQuickItem> holder;
};

// Marks a copy as the pool's and remembers where it belongs.
struct Mark : QObject {
    Mark(QQuickItem *copy, Shelf *shelf) : QObject(copy), Home(shelf), Place(copy->position()) {}
    QPointer<Shelf> Home;
    QPointF Place;  // as the template has it
    bool Stocked = false;
    static Mark *Of(const QQuickItem *copy)
    {
        for (QObject *child : copy->children())
            if (auto *mark = dynamic_cast<Mark *>(child)) return mark;
        return nullptr;
    }
};
}

QQmlComponent *Template::ByName(const QString &fileName)
{
    static QHash<QString, QPointer<QQmlComponent>> known;
    QPointer<QQmlComponent> &component = known[fileName];
    if (!component)
        component = new QQmlComponent(Stage::I().Engine(), QUrl("qrc:/Game/" + fileName + ".qml"), Stage::I().Engine());
    if (component->isReady()) return component;
    qCritical("No template %s: %s", qPrintable(fileName), qPrintable(component->errorString()));
    // The pointer in the table turns null with this, so the next call loads the file anew.
    delete component;
    return nullptr;
}

QQuickItem *Template::Create(QQmlComponent *component, QQuickItem *parent)
{
    if (!component) return nullptr;
    Behaviour::Birth birth;
    // An inline component needs the context it was written in, or its bindings lose the ids around
    // it; one loaded from a file has none and gets the root context.
    QQmlContext *context = component->creationContext();
    QObject *made = component->beginCreate(context ? context : Stage::I().Engine()->rootContext());
    auto *object = qobject_cast<QQuickItem *>(made);
    if (!object) {
        qCritical("A template makes no scene object: %s", qPrintable(component->errorString()));
        delete made;
        return nullptr;
    }
    // Set between beginCreate and completeCreate, so that bindings and completion handlers already
    // find the parent.
    object->setParent(parent);
    object->setParentItem(parent);
    component->completeCreate();
    if (component->isError()) qCritical("A template is not whole: %s", qPrintable(component->errorString()));
    return object;
}

QQuickItem *Template::Take(QQmlComponent *component, QQuickItem *parent)
{
    if (!component) return nullptr;
    Shelf *shelf = Shelf::Of(component);
    while (!shelf->stock.isEmpty()) {
        const QPointer<QQuickItem> copy = shelf->stock.takeLast();
        // The copy was destroyed while it lay on the shelf.
        if (!copy) continue;
        Mark *mark = Mark::Of(copy);
        mark->Stocked = false;
        copy->setParent(parent);
        copy->setParentItem(parent);
        copy->setPosition(mark->Place);
        copy->setRotation(0);
        copy->setScale(1);
        SceneObject::SetActive(copy, true);
        return copy;
    }
    QQuickItem *copy = Create(component, parent);
    if (!copy) return nullptr;
    // Made before the caller can move the copy, as the Mark records its position now.
    new Mark(copy, shelf);
    SceneObject::SetActive(copy, true);
    return copy;
}

void Template::Return(QQuickItem *copy)
{
    if (!copy) return;
    Mark *mark = Mark::Of(copy);
    if (!mark) {
        qWarning("An object that is not from the pool was given back to it.");
        return;
    }
    // A second entry in the stock would hand the same object to two takers.
    if (mark->Stocked) return;
    // The template is gone and its shelf with it.
    if (!mark->Home) return SceneObject::Destroy(copy);
    SceneObject::SetActive(copy, false);
    mark->Stocked = true;
    mark->Home->Put(copy);
}
