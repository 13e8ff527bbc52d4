#include "TestMain.h"
#include <gmock/gmock.h>
#include "Frame.h"
#include "Machine.h"
#include "Preferences.h"
#include "Random.h"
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

// Every case begins alike, whatever ran before: clocks at 0, an empty data folder, and the same draws in every run.
// "--gtest_random_seed=N" tries other draws.
class FreshMachine : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo &) override
    {
        Frame::I().Reset();
        data = std::make_unique<QTemporaryDir>();
        Machine::I().Data = data->path();
        Preferences::Reload();
        Random::Seed(testing::UnitTest::GetInstance()->random_seed());
    }
    std::unique_ptr<QTemporaryDir> data;
};

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(argc, argv);
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshMachine);
    const int status = RUN_ALL_TESTS();
    Stage::I().Close();
    return status;
}
