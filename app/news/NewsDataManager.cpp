/*
 * Searches the stocked rows by ID, marks feed news as read through its post date, and forms a key
 * for each row's read state.
 */
#include "NewsDataManager.h"
#include "ExMasterData.h"
#include "UserData.h"

bool NewsDataManager::CheckStockedNewsExist(const QString &nid)
{
    return std::any_of(
        StockedNewsList.begin(), StockedNewsList.end(), [&](const ExMasterData *row) { return row->ID == nid; });
}

void NewsDataManager::ReadTargetNews(const RSSNews &news) { UserData::ViewNews(news.PostDate()); }
QString NewsDataManager::NewsReadFreeValueKey(const ExMasterData *news) { return "NewsRead-" + news->ID; }
