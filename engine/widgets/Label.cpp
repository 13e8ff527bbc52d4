#include "Label.h"
#include "TaggedText.h"
#include <private/qquicktext_p_p.h>

Label::Label(QQuickItem *parent) : QQuickText(parent) { setTextFormat(PlainText); }

void Label::SetText(const QString &text)
{
    if (text == body) return;
    body = text;
    Apply();
    emit bodyChanged();
}

QString Label::ReadText() const { return TaggedText::Read(body).Plain.replace(QChar::LineSeparator, '\n'); }

QColor Label::Tone() const
{
    for (const QTextLayout::FormatRange &part : TaggedText::Read(body).Formats)
        if (part.format.hasProperty(QTextFormat::ForegroundBrush)) return part.format.foreground().color();
    return Qt::transparent;
}

void Label::SetLineEnd(LineEnd end)
{
    if (std::exchange(lineEnd, end) != end) Apply();
}

double Label::WidestPart() const { return LineEnds::WidestPart(ReadText(), font(), LineEnds::Place(lineEnd)); }

void Label::SetAlign(Qt::Alignment align)
{
    if (align & Qt::AlignHorizontal_Mask) setHAlign(HAlignment(int(align & Qt::AlignHorizontal_Mask)));
    if (align & Qt::AlignVertical_Mask) setVAlign(VAlignment(int(align & Qt::AlignVertical_Mask)));
}

// Qt 6.8 doesn't count an empty last line, so it gets a carriage return, which has no width in any font.
static QString WithLastLine(const QString &text)
{
    return text.endsWith('\n') || text.endsWith(QChar::LineSeparator) ? text + '\r' : text;
}

// A plain text takes the base class's own way. For a tagged one its layout is given the formats directly: no document
// is built, and nothing but the game's tags has a meaning.
void Label::Apply()
{
    // Words that may stand right behind a number begin with a thin space. After a blank it would leave a hole.
    static const QString hole(" \u2009");
    const QString text = LineEnds::Bind(QString(body).replace(hole, " "), LineEnds::Place(lineEnd));
    if (!TaggedText::MayHaveTags(text) && !tagged) return setText(WithLastLine(text));

    QQuickTextPrivate *inner = QQuickTextPrivate::get(this);
    const TaggedText read = TaggedText::Read(text);
    const QString plain = WithLastLine(read.Plain);
    tagged = !read.Formats.isEmpty();
    setFlag(ItemObservesViewport, false);  // as Qt does with short texts: lines out of sight are drawn as well
    inner->text = plain;
    inner->layout.clearLayout();
    inner->layout.setText(plain);
    inner->layout.setFormats(read.Formats);
    inner->textHasChanged = false;
    inner->implicitWidthValid = false;
    inner->implicitHeightValid = false;
    if (isComponentComplete()) inner->determineHorizontalAlignment();
    inner->updateLayout();
    emit textChanged(inner->text);  // looks fit themselves to it, as to a plain one
}

void Label::invalidate()
{
    QQuickText::invalidate();
    if (tagged) Apply();
}
