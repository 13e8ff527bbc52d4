#pragma once
#include "RSSNews.h"
#include "Singleton.h"

// Fetches the news feed and keeps its first items. A scene that shows news has its own.
//
// The feed comes from outside: one that is too large or declares entities is refused, overlong texts are cut.
class NewsHeadlineManager : public Behaviour, public Singleton<NewsHeadlineManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using BoolAction = std::function<void(bool)>;
    using ListAction = std::function<void(bool, const std::shared_ptr<NewsList> &)>;
    static constexpr int NEWS_COUNT_MAX = 9;

    // One list for manager and roll: every load fills it anew, and the roll turns it round.
    const std::shared_ptr<NewsList> StockedNews = std::make_shared<NewsList>();

    void LoadNews(const QString &category, const BoolAction &OnEnd);  // the feed that the service keeps under the key
    void LoadNewsByXml(
        const QString &xml, const BoolAction &OnEnd);              // of a broken feed the items before the fault stay
    void GetRSSList(const QString &url, const ListAction &OnEnd);  // the feed in the player's language
    std::shared_ptr<RSSNews> GetRecentNews() const;                // the oldest that the player hasn't read

protected:
    void OnWake() override;

private:
    static void Fill(NewsList &stock, const QString &xml);
};
