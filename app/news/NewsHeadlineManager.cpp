/*
 * Turns the text of an RSS feed into a short list of RSSNews. GetRSSList chooses the key, LoadNews
 * fetches the text, LoadNewsByXml parses it through Fill and reports the outcome. A failed fetch
 * and a fault thrown while parsing both reach the caller as false. StockedNews is one shared
 * object, so its holders see each reload, and OnWake copies it before sorting.
 */
#include "NewsHeadlineManager.h"
#include "AsyncManager.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "EmergeData.h"
#include "L.h"
#include "Links.h"
#include "TextFormat.h"
#include "UserData.h"
#include <QRegularExpression>
#include <QXmlStreamReader>
#include <optional>

namespace {
// FeedMost is 1,048,576 and is checked before parsing. Titles and bodies are cut at their limits,
// but an overlong link is refused, since a shortened address would lead elsewhere.
constexpr int FeedMost = 1 << 20, TitleMost = 200, BodyMost = 4000, LinkMost = 2000;  // characters
constexpr int TagsMost = 10;

struct Item {
    // Optional, to tell a missing element from an empty one: Fill refuses an item without a link
    // element but accepts an empty link.
    std::optional<QString> title, link, pubDate;
    QString description;
    QStringList categories;
};

// All that stands in the current element, however deep: feeds may be built to overflow a recursion.
QString InnerText(QXmlStreamReader &xml)
{
    QString text;
    // Starts at 1 for the element already entered. In "a<b>c</b>d" the depth goes 1, 2, 1, 0 and
    // the text becomes "acd". A syntax error also makes atEnd true, so broken input ends the loop.
    for (int depth = 1; depth > 0 && !xml.atEnd();) {
        xml.readNext();
        if (xml.isStartElement()) ++depth;
        else if (xml.isEndElement()) --depth;
        else if (xml.isCharacters()) text += xml.text();
    }
    return text;
}

Item ReadItem(QXmlStreamReader &xml)
{
    Item item;
    while (xml.readNextStartElement()) {
        // The prefix counts, so "media:title" doesn't replace "title". Of repeated elements the
        // last one wins, except for categories, which add up.
        const QString name = xml.qualifiedName().toString();
        const QString text = InnerText(xml);
        if (name == "title") item.title = text;
        else if (name == "link") item.link = text;
        else if (name == "pubDate") item.pubDate = text;
        else if (name == "description") item.description = text;
        else if (name == "category") item.categories.append(text);
    }
    return item;
}

// The items below rss/channel. The whole text has to be in order.
QList<Item> ReadFeed(const QString &text)
{
    if (text.size() > FeedMost) throw std::runtime_error("the feed is too large");
    QXmlStreamReader xml(text);
    xml.setEntityExpansionLimit(0);
    QList<Item> items;
    QStringList path;
    while (!xml.atEnd()) {
        xml.readNext();
        // The DTD comes before the elements, so the feed is refused before an entity could be
        // used. A DTD without entities passes.
        if (xml.isDTD() && !xml.entityDeclarations().isEmpty()) throw std::runtime_error("the feed declares entities");
        if (xml.isStartElement()) {
            path.append(xml.name().toString());
            if (path != QStringList{"rss", "channel", "item"}) continue;
            items.append(ReadItem(xml));
            // ReadItem has consumed the item's end tag, so the branch below never sees it. Without
            // this the next item would stand at rss/channel/item/item and be skipped.
            path.removeLast();
        } else if (xml.isEndElement()) {
            path.removeLast();
        }
    }
    if (xml.hasError()) throw std::runtime_error(xml.errorString().toStdString());
    return items;
}

QString OneLine(QString text, int most)
{
    text.remove('\r').remove('\n');
    // A title of 200 characters stays whole, one of 201 is shortened and gets the ellipsis.
    return text.size() > most ? TextFormat::Shortened(text, most) + "…" : text;
}
}

void NewsHeadlineManager::OnWake()
{
    // Holds the list itself rather than the manager, so the function still works after the manager
    // is destroyed.
    Links::News = [stock = StockedNews] {
        QStringList articles;
        if (EmergeData::I().IsEnable()) articles << EmergeData::I().AnyBody();
        NewsList newest = *stock;
        SortNews(newest);
        for (const auto &news : newest) articles << news->Article();
        return articles.isEmpty() ? L::S("HELP-TWN-NWS-001") : articles.join("\n\n\n");
    };
}

void NewsHeadlineManager::Fill(NewsList &stock, const QString &xml)
{
    static const QRegularExpression markup("<[^>]*?>");
    if (xml.isEmpty()) throw std::runtime_error("xml string is blank!");
    // An empty text has thrown by now and keeps the old list. A text that doesn't parse leaves the
    // list empty; a bad third item leaves the first two.
    stock.clear();
    for (const Item &item : ReadFeed(xml).mid(0, NEWS_COUNT_MAX)) {
        if (!item.title || !item.link || !item.pubDate) throw std::runtime_error("an item without title, link or date");
        if (item.link->size() > LinkMost) throw std::runtime_error("an item with an overlong link");
        auto news = std::make_shared<RSSNews>();
        news->Title = OneLine(*item.title, TitleMost);
        // Markup goes before the cut, so the limit counts readable text and no tag is cut in half.
        news->Body = OneLine(QString(item.description).remove(markup), BodyMost);
        news->TargetURL = *item.link;
        news->pubDate = *item.pubDate;
        news->Tags = item.categories.mid(0, TagsMost);
        stock.append(news);
    }
}

void NewsHeadlineManager::LoadNewsByXml(const QString &xml, const BoolAction &OnEnd)
{
    try {
        Fill(*StockedNews, xml);
        AsyncManager::RunBoolReturn(OnEnd, true);
    } catch (const std::exception &failure) {
        DebugHelper::W(QString("News: ") + failure.what());
        AsyncManager::RunBoolReturn(OnEnd, false);
    }
}

void NewsHeadlineManager::LoadNews(const QString &category, const BoolAction &OnEnd)
{
    DUVManager::S()->GetURLContent(
        category,
        [manager = QPointer(this), OnEnd](const QString &xml) {
            // The manager may be destroyed during the fetch; the caller still gets its answer.
            manager ? manager->LoadNewsByXml(xml, OnEnd) : AsyncManager::RunBoolReturn(OnEnd, false);
        },
        [OnEnd] { AsyncManager::RunBoolReturn(OnEnd, false); });
}

void NewsHeadlineManager::GetRSSList(const QString &, const ListAction &OnEnd)
{
    // The list is passed on failure too, so the receiver has to look at the flag first.
    LoadNews(DeployManager::GetNewsRSSKey(), [stock = StockedNews, OnEnd](bool loaded) { OnEnd(loaded, stock); });
}

std::shared_ptr<RSSNews> NewsHeadlineManager::GetRecentNews() const
{
    const DateTime read = UserData::PossDate(UserData::KEY_RECENT_NEWS);
    std::shared_ptr<RSSNews> oldest;
    // Read up to day 3, with news of days 2, 5 and 7, this picks day 5. Null means nothing is
    // unread.
    for (const auto &news : *StockedNews)
        if (news->PostDate() > read && (!oldest || news->PostDate() < oldest->PostDate())) oldest = news;
    return oldest;
}
