/*
 * Builds the text of a news item with its local day and sorts items by the date parsed from
 * pubDate.
 */
#include "RSSNews.h"
#include "L.h"

QString RSSNews::DayLine() const
{
    return PostDate() == DateTime() ? "" : '\n' + L::CLZ(PostDate().ToLocal().ToText("yyyy-MM-dd"), "A98", 13);
}

QString RSSNews::Article() const { return L::CLZ(Title, "FD6", 20) + DayLine() + "\n\n" + Body; }

void SortNews(NewsList &news)
{
    std::stable_sort(
        news.begin(), news.end(), [](const auto &a, const auto &b) { return a->PostDate() > b->PostDate(); });
}
