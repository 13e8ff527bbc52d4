#pragma once
#include "RSSNews.h"
#include "Singleton.h"

class ExMasterData;

// The rows of news that are in stock, and what the player has read.
class NewsDataManager : public Behaviour, public Singleton<NewsDataManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static inline QList<ExMasterData *> StockedNewsList;

    static void Init(const std::function<void()> &OnEnd) { StockedNewsList.clear(); }
    static bool CheckStockedNewsExist(const QString &nid);
    static ExMasterData *GetRecenetNews() { return nullptr; }
    static void ReadTargetNews(const RSSNews &news);  // this one and all older ones
    static QString NewsReadFreeValueKey(const ExMasterData *news);
};
