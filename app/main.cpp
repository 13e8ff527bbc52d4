#include "Stage.h"
#include <QGuiApplication>

int main(int argc, char **argv)
{
    QGuiApplication application(argc, argv);
    Stage::I().Open({});
    return Stage::I().Loop();
}
