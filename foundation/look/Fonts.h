#pragma once
#include <QObject>
#include <QQmlEngine>

// The game's faces, each one family name that also covers what its first font lacks (Japanese, Korean, Russian):
// the heading bold, from textHeading up; the body in medium weight; codes and passwords, which players copy by hand, in
// letters of one width that can be told apart (I, l and 1, O and 0). With them come the tones of coloured words.
class Fonts : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString heading MEMBER Heading CONSTANT)
    Q_PROPERTY(QString body MEMBER Body CONSTANT)
    Q_PROPERTY(QString code MEMBER Code CONSTANT)

public:
    static Fonts *create(QQmlEngine *engine, QJSEngine *);

    const QString Heading = "Cindervaults Heading";
    const QString Body = "Cindervaults Body";
    const QString Code = "Cindervaults Code";

private:
    explicit Fonts(QQmlEngine *engine);
};
