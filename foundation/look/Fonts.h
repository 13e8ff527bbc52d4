#pragma once
#include <QObject>
#include <QQmlEngine>

// The game's two faces, each one family name that also covers what its first font lacks (Japanese, Korean, Russian):
// the heading bold, from textHeading up; the body in medium weight. With them come the tones of coloured words.
class Fonts : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString heading MEMBER Heading CONSTANT)
    Q_PROPERTY(QString body MEMBER Body CONSTANT)

public:
    static Fonts *create(QQmlEngine *engine, QJSEngine *);

    const QString Heading = "Cindervaults Heading";
    const QString Body = "Cindervaults Body";

private:
    explicit Fonts(QQmlEngine *engine);
};
