#include "RSSNews.h"

void SortNews(NewsList &news)
{
    std::stable_sort(
        news.begin(), news.end(), [](const auto &a, const auto &b) { return a->PostDate() > b->PostDate(); });
}
