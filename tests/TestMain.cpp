#include "TestMain.h"
#include <gmock/gmock.h>
#include "ConfirmManager.h"
#include "DialogManager.h"
#include "PointerArea.h"
#include "PointerInput.h"
#include "ScreenCover.h"
#include "Sound.h"
#include "StateMachine.h"
#include "Template.h"
#include "ToastManager.h"
#include <QGuiApplication>
#include <QtPlugin>
#include <QtQml/qqmlextensionplugin.h>

Q_IMPORT_QML_PLUGIN(GamePlugin)

QQuickItem *StageTest::Make(const char *qml)
{
    auto *component = new QQmlComponent(Stage::I().Engine(), Stage::I().Engine());
    component->setData(QByteArray("import QtQuick\nimport Game\n") + qml, QUrl("qrc:/Game/Test.qml"));
    return Template::Create(component, Stage::I().Canvas());
}

static QQuickItem *Shown(const QQuickItem *within, const QStringList &path)
{
    QList<QQuickItem *> children = within->childItems();
    std::ranges::reverse(children);
    std::ranges::stable_sort(children, {}, [](const QQuickItem *item) { return std::pair(item->y(), item->x()); });
    for (QQuickItem *child : children) {
        if (!child->isVisible()) continue;
        const bool matches = child->objectName() == path.first();
        if (matches && path.size() == 1) return child;
        if (QQuickItem *found = Shown(child, matches ? path.mid(1) : path)) return found;
    }
    return nullptr;
}

QQuickItem *StageTest::Find(const QString &path) { return Shown(Stage::I().Canvas(), path.split('/')); }

static void ScrollTo(const QQuickItem *item)
{
    for (QQuickItem *view = item->parentItem(); view; view = view->parentItem()) {
        if (!view->inherits("QQuickFlickable")) continue;
        const QPointF middle = view->mapFromItem(item, item->boundingRect().center());
        const QPointF off = middle - view->boundingRect().center();
        if (middle.y() < 0 || middle.y() >= view->height())
            view->setProperty("contentY", view->property("contentY").toReal() + off.y());
        if (middle.x() < 0 || middle.x() >= view->width())
            view->setProperty("contentX", view->property("contentX").toReal() + off.x());
    }
}

static bool LiesUnderToast(const QQuickItem *item)
{
    const ToastManager *toasts = ToastManager::Instance();
    const QQuickItem *face = toasts ? toasts->LblBody->parentItem() : nullptr;
    return face && face->isVisible() && face->contains(face->mapFromScene(Stage::I().MiddleOf(item)));
}

void StageTest::Tap(QQuickItem *item)
{
    ASSERT_TRUE(item && item->isVisible()) << "nothing to tap";
    ScrollTo(item);
    Stage::I().StepUntil([=] { return !PointerArea::IsUnread(item) && !LiesUnderToast(item); });
    Stage::I().Tap(item);
    Settle();
}

void StageTest::Tap(const char *path)
{
    SCOPED_TRACE(path);
    Tap(Find(path));
}

bool StageTest::IsCovered()
{
    return qobject_cast<ScreenCover *>(PointerInput::ItemAt(Stage::I().Canvas()->boundingRect().center()));
}

void StageTest::Settle()
{
    Stage::I().Step(50);
    Stage::I().StepUntil([] { return !IsCovered(); }, 0.7);  // the longest fade; an overlay may stay
}

void StageTest::Back()
{
    Stage::I().Key(Qt::Key_Escape);
    Settle();
}

QString StageTest::State()
{
    const StateMachine *machine = SceneObject::FindActive<StateMachine>();
    return machine ? machine->Current() : "";
}

bool StageTest::Reach(const QString &state, double seconds)
{
    return Stage::I().StepUntil([&] { return State() == state; }, seconds);
}

template<class Dialog> static QString TextOf()
{
    const Dialog *dialog = SceneObject::FindActive<Dialog>();
    return dialog && SceneObject::IsActive(dialog->GOPanel) ? dialog->LblBody->Text() : "";
}

QString StageTest::Question() { return TextOf<ConfirmManager>(); }
QStringList StageTest::NewSounds()
{
    const QStringList played = Sound::Played();  // of many only the last
    Sound::PlayEffect("now");
    return played.mid(played.lastIndexOf("now") + 1);
}

QString StageTest::Message() { return TextOf<DialogManager>(); }

void StageTest::Answer(bool ok)
{
    const ConfirmManager *question = ConfirmManager::Instance();
    Tap(Question().isEmpty() ? DialogManager::Instance()->LblOK : ok ? question->LblOK : question->LblCancel);
}

void StageTest::Photograph(const QString &name)
{
    const QDir build(QCoreApplication::applicationDirPath());
    build.mkpath("pictures");
    constexpr int lightlyPacked = 80;  // the usual packing takes longer than the drawing
    EXPECT_TRUE(Stage::I().Picture().save(build.filePath("pictures/" + name + ".png"), "PNG", lightlyPacked));
}

// An assertion that fails in a helper ends its whole case, which would go on with what isn't there and crash. In a
// callback only the game's call of it ends.
struct EndsTheCase : testing::EmptyTestEventListener {
    void OnTestPartResult(const testing::TestPartResult &result) override
    {
        const bool isOurs = QThread::currentThread() == qApp->thread();  // on the server's it would end the program
        if (result.fatally_failed() && isOurs) throw testing::AssertionException(result);
    }
};

int main(int argc, char **argv)
{
    // What Qt and killed games leave behind goes with the program, not into the user's folders.
    const QTemporaryDir leftovers(QDir::tempPath() + "/cindervaults-tests-XXXXXX");
    for (const char *place : {"TMPDIR", "XDG_CACHE_HOME", "XDG_DATA_HOME", "XDG_RUNTIME_DIR"})
        qputenv(place, QFile::encodeName(leftovers.path()));
    // Where no desktop runs, D-Bus forks to start a bus. With the sanitizers that child may hang, and the game with it.
    qputenv("DBUS_SESSION_BUS_ADDRESS", "disabled:");
    const bool inOpenGL = qEnvironmentVariableIsSet("TESTS_IN_OPENGL");  // a case that starts its program again
    qputenv("QT_QPA_PLATFORM", inOpenGL ? "xcb" : "offscreen");
    qputenv("QT_QUICK_BACKEND", inOpenGL ? "" : "software");
    QGuiApplication application(argc, argv);
    ExpectedFailure::WatchTheLog();
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshMachine);
    testing::UnitTest::GetInstance()->listeners().Append(new EndsTheCase);  // the last one, as gtest wants it
    const int status = RUN_ALL_TESTS();
    Stage::I().Close();
    return status;
}
