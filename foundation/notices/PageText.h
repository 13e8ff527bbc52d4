#pragma once
#include <QString>

// A page as the game shows it: headings, paragraphs, lists, strong words, and links to web addresses. The text is made
// anew from what was read, so nothing else of a stranger's page gets through: no script, style, picture or local file.
struct PageText {
    static constexpr auto OwnPage = "page:";  // links to the game's own documents begin so

    QString Title;
    QString Body;  // rich text in h2, p (of the class "item" in lists), b, i, a; the game's own documents also have img

    static PageText OfWeb(const QString &html, const QString &address);
    static PageText OfDocument(const QString &name);  // of the content
};
