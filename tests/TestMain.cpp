#include "TestMain.h"
#include <gmock/gmock.h>
#include "Machine.h"
#include "Template.h"
#include <QGuiApplication>
#include <QTemporaryDir>
#include <QtPlugin>
#include <QtQml/qqmlextensionplugin.h>

Q_IMPORT_QML_PLUGIN(GamePlugin)

QQuickItem *StageTest::Make(const char *qml)
{
    auto *component = new QQmlComponent(Stage::I().Engine(), Stage::I().Engine());
    component->setData(QByteArray("import QtQuick\nimport Game\n") + qml, QUrl("qrc:/Game/Test.qml"));
    return Template::Create(component, Stage::I().Canvas());
}

// Rows of repeaters are deleted by a running event loop, which frames driven by hand don't have: what lies in Qt at the
// end counts for nothing in the leak check of the sanitizer build.
extern "C" const char *__lsan_default_suppressions();
extern "C" const char *__lsan_default_suppressions() { return "leak:libQt6\n"; }

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(argc, argv);
    testing::InitGoogleMock(&argc, argv);
    QTemporaryDir data;
    Machine::I().Data = data.path();
    const int status = RUN_ALL_TESTS();
    Stage::I().Close();
    return status;
}
