#pragma once
#include "LineEnds.h"
#include <private/qquicktext_p.h>

// Text with the game's tags: <color=#RGB>, <color=#RRGGBB>, <size=N>, <b>, nested as one likes. Whatever else stands
// between "<" and ">" is shown as it is. Tags never reach beyond their label, and sizes stay readable.
//
// Besides these it has all that a QML Text has: font, horizontalAlignment, wrapMode, maximumLineCount, elide,
// fontSizeMode (Text.Fit with minimumPixelSize), style.
class Label : public QQuickText {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text READ Text WRITE SetText NOTIFY bodyChanged)
    Q_PROPERTY(LineEnd lineEnd MEMBER lineEnd WRITE SetLineEnd)
    Q_PROPERTY(QColor tone READ Tone NOTIFY bodyChanged)

public:
    enum LineEnd { Anywhere = LineEnds::Anywhere, Phrases = LineEnds::Phrases, Clauses = LineEnds::Clauses };
    Q_ENUM(LineEnd)
    void SetLineEnd(LineEnd end);  // of Japanese lines
    Q_INVOKABLE double WidestPart() const;

    explicit Label(QQuickItem *parent = nullptr);

    QString Text() const { return body; }  // with its tags
    void SetText(const QString &text);
    QString ReadText() const;  // without them, as it is read
    QColor Tone() const;       // of its first coloured words; transparent without any
    void SetColor(const QColor &color) { setColor(color); }
    void SetAlign(Qt::Alignment align);  // Qt::AlignLeft | Qt::AlignTop, …

    void invalidate() override;

signals:
    void bodyChanged();

private:
    void Apply();
    QString body;
    bool tagged = false;
    LineEnd lineEnd = Anywhere;
};
