#pragma once
#include <QObject>
#include <QPointer>
#include <QFile>
#include <QQmlEngine>
#include <QQuickItem>
#include <functional>

// Scenes by name ("title" is the file SceneTitle.qml of the game's module), above them the root layer, which is made
// before the first scene and never destroyed. Loading runs over frames; the old scene's objects are gone before the
// first new one wakes.
class Scenes : public QObject {
    Q_OBJECT
public:
    static Scenes &I();

    using Progress = std::function<void(double)>;
    using Loaded = std::function<void()>;

    void Start(QQmlEngine *engine, QQuickItem *stage, const QString &rootLayer);     // once, by Stage
    void Load(const QString &name, Loaded onLoaded = {}, Progress onProgress = {});  // replaces all scenes
    void LoadOnTop(const QString &name, Loaded onLoaded = {}, Progress onProgress = {});
    void Remove(const QString &name);  // one that was loaded on top

    QString Current() const;  // the scene that replaced the last one
    bool IsLoading() const;   // a replacing load is under way
    bool Exists(const QString &name) const;
    QQuickItem *Scene(const QString &name) const;
    void SetFoot(double height);  // room below the scenes for a strip that belongs to none
    QQuickItem *RootLayer() const;
    QQmlEngine *Engine() const;

signals:
    void Switched(const QString &name);  // the new scene is made, before its first hook runs
    void Opened(const QString &name);    // its objects have woken

private:
    friend class Frame;
    Scenes() = default;
    void SwitchIfDue();  // end of the frame
    struct Request {
        QString Name;
        bool OnTop;
        Loaded OnLoaded;
        Progress OnProgress;
        int Stage;
    };
    QList<Request> requests;
    QPointer<QQmlEngine> engine;
    QPointer<QQuickItem> stage, holder, rootLayer;
    double foot = 0;
    QString current;
};
