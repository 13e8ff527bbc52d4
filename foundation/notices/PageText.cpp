/*
 * Turns a web page or a document of the content into a title and simple rich text. OfWeb lets
 * QTextDocument parse the HTML and then writes each block anew from its words and a few traits, so
 * only tags made here reach the result. OfDocument goes through the document's rows and has RowOf
 * translate them. Both rely on text being escaped before tags are put around it.
 */
#include "PageText.h"
#include "ContentStore.h"
#include "DataRowCommmonPrefab.h"
#include "TaggedText.h"
#include <QTextBlock>
#include <QTextDocument>
#include <QTextList>
#include <QUrl>

namespace {

// Reads a page without looking for anything that it names.
class Reader : public QTextDocument {
    // QTextDocument asks here for pictures and style sheets; an empty answer keeps it from
    // fetching them.
    QVariant loadResource(int, const QUrl &) override { return {}; }
};

// Nothing is escaped here: inner must be finished markup already.
QString Element(const QString &tag, const QString &inner, const QString &attributes = "")
{
    return '<' + tag + attributes + '>' + inner + "</" + tag + '>';
}
QString Link(const QString &address, const QString &inner)
{
    return "<a href=\"" + address.toHtmlEscaped() + "\">" + inner + "</a>";
}

QString WordsOf(const QTextFragment &part, bool isHeading, const QUrl &page)
{
    // Qt puts this character where a picture stood. Escaping has to come before the tags below, or
    // they would show as text.
    QString text = part.text().remove(QChar::ObjectReplacementCharacter).toHtmlEscaped();
    text.replace(QChar::LineSeparator, "<br>");
    if (text.isEmpty()) return "";
    const QTextCharFormat look = part.charFormat();
    // Headings are bold by themselves, so their weight isn't marked again.
    if (look.fontWeight() >= QFont::Bold && !isHeading) text = Element("b", text);
    if (look.fontItalic()) text = Element("i", text);
    // Relative links are resolved against the page: "map" on a page at "/guide/start" leads to
    // "/guide/map".
    const QUrl target = page.resolved(look.anchorHref());
    const bool isOfTheWeb = target.scheme() == "http" || target.scheme() == "https";
    // Jumps within the page and targets other than http or https keep their words but lose the
    // link.
    return look.isAnchor() && !look.anchorHref().startsWith('#') && isOfTheWeb ? Link(target.toString(), text) : text;
}

QString MarkOf(const QTextBlock &block)
{
    const QTextList *list = block.textList();
    if (!list) return "";
    // Qt's list styles are negative and the numbered ones start at ListDecimal, going down, so
    // this takes in letters and Roman numerals too; all get plain numbers.
    const bool isNumbered = list->format().style() <= QTextListFormat::ListDecimal;
    return isNumbered ? QString::number(list->itemNumber(block) + 1) + ". " : "• ";
}

QString ReadText(const QString &body)
{
    return TaggedText::Read(DataRowCommmonPrefab::MakeFullText(body)).Plain.toHtmlEscaped().replace('\n', "<br>");
}

// Buttons that lead into the town have no place on a page.
QString RowOf(const DataRowCommmonPrefab &row)
{
    if (row.Type == "H" || row.Type == "I") return Element("h2", ReadText(row.Body));
    if (row.Type == "T") return Element("p", ReadText(row.Body));
    // A picture that the content lacks falls through to the empty result.
    if (row.Type == "R" && ContentStore::Has(row.Body, ContentStore::Picture))
        return QString("<p class=\"picture\" align=\"center\"><img src=\"%1\" width=\"%2\" height=\"%3\"></p>")
            .arg(QUrl::fromLocalFile(ContentStore::Path(row.Body, ContentStore::Picture)).toString().toHtmlEscaped())
            .arg(DataRowCommmonPrefab::Width)
            .arg(row.OptVal2);
    if (row.Type == "B" && row.Option1 == "Prefab")
        return Element("p", Link(PageText::OwnPage + row.Option2, ReadText(row.Body)));
    return "";
}

}  // namespace

PageText PageText::OfWeb(const QString &html, const QString &address)
{
    Reader page;
    page.setHtml(html);
    PageText read{page.metaInformation(QTextDocument::DocumentTitle), ""};
    for (QTextBlock block = page.begin(); block.isValid(); block = block.next()) {
        // Blocks without words, such as a lone picture, would leave empty paragraphs or bare list
        // marks.
        if (block.text().remove(QChar::ObjectReplacementCharacter).trimmed().isEmpty()) continue;
        const bool isHeading = block.blockFormat().headingLevel() > 0;
        QString words = MarkOf(block);
        for (auto part = block.begin(); !part.atEnd(); ++part) words += WordsOf(part.fragment(), isHeading, address);
        // Headings of every level become h2.
        read.Body += Element(isHeading ? "h2" : "p", words, block.textList() ? " class=\"item\"" : "");
    }
    return read;
}

PageText PageText::OfDocument(const QString &name)
{
    PageText read;
    for (const QString &line : ContentStore::Text(name).split('\n')) {
        const DataRowCommmonPrefab row(line);
        // The first heading becomes the title and is left out of the body; later ones go into it.
        if (read.Title.isEmpty() && row.Type == "H") read.Title = DataRowCommmonPrefab::MakeFullText(row.Body);
        else read.Body += RowOf(row);
    }
    return read;
}
