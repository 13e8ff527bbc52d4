#pragma once
#include <QObject>
#include <QQmlEngine>

// The game's two faces, each one family name that also covers what its first font lacks (Japanese, Korean, Russian).
class Fonts : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString heading MEMBER Heading CONSTANT)
    Q_PROPERTY(QString body MEMBER Body CONSTANT)

public:
    explicit Fonts(QObject *parent = nullptr);

    const QString Heading = "Mournwell Heading";
    const QString Body = "Mournwell Body";
};
