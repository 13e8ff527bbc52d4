/*
 * Loads the news and types the headlines one after another in an endless round. Load retries after
 * failures and starts DoPopText, which keeps itself going through delayed calls. The list is the
 * manager's own StockedNews, so sorting and turning it here changes the order for its other
 * holders. Taps and choices from the list both end in _OnClickNews.
 */
#include "NewsRollManager.h"
#include "AsyncManager.h"
#include "ControllerTown.h"
#include "DeployManager.h"
#include "ExDropdownManager.h"
#include "L.h"
#include "Links.h"
#include "NewsHeadlineManager.h"
#include "Preferences.h"
#include "Tell.h"
#include "Tween.h"
#include "UserData.h"
#include "WhileAlive.h"
#include <QRegularExpression>

void NewsRollManager::Load()
{
    // Shows the reason and plans another Load, so a lasting failure is retried at that interval
    // until the roll is gone.
    const auto fail = [this](const char *text, const char *colour) {
        Tell(text, colour);
        AsyncManager::AddDelayedAction(SecondsToNextTry, WhileAlive(this, [this] { Load(); }));
    };
    if (!DeployManager::HasInternet()) return fail("No connection with the news server.", "F0F");
    NewsHeadlineManager *manager = NewsHeadlineManager::Instance();
    if (!manager) return;
    manager->GetRSSList("", WhileAlive(this, [=, this](bool loaded, const std::shared_ptr<NewsList> &news) {
        if (!loaded) return fail("TWN-NWS-001 Failed to load news!", "F00");
        list = news;
        SortNews(*news);
        // An empty feed counts as loaded and isn't retried, unlike the failures above.
        if (news->isEmpty()) Tell("TWN-NWS-002 Failed to load news!", "F00");
        else DoPopText();
    }));
}

void NewsRollManager::Tell(const QString &text, const QString &colour)
{
    if (LblBody) LblBody->SetText(L::CL(text, colour));
}

void NewsRollManager::DoPopText()
{
    // takeFirst needs an element, and a reload may have emptied the shared list since the last
    // headline.
    if (list->isEmpty()) return;
    Current = list->takeFirst();
    // Back to the end, which makes the round: A B C shows A and becomes B C A.
    list->append(Current);
    // Read for each headline, so a changed setting applies from the next one.
    ViewSpeed = Preferences::Number(UserData::KEY_PP_CONFIG_NEWS_FADE, 0.1);
    if (!LblBody) return;
    LblBody->SetText("");
    Tween::Type(
        LblBody, Current->Title, ViewSpeed, [label = LblBody](const QString &typed) { label->SetText(typed); },
        [next = WhileAlive(this, [this] { DoPopText(); })] { AsyncManager::AddDelayedAction(5, next); });
}

void NewsRollManager::_OnClickNews(const RSSNews &target)
{
    static const QHash<QString, ControllerTown::Handler> places{{"open-shop", &ControllerTown::OnClickOpenShopMain},
        {"open-season", &ControllerTown::OnClickSeasonEvent}, {"open-lab", &ControllerTown::OnClickLab},
        {"open-mission", &ControllerTown::OnClickOpenMissionDaily},
        {"open-operoom", &ControllerTown::OnClickContractRoom}};
    // Feeds may deliver a tag with its wrapping: "<![CDATA[open-lab]]>" becomes "open-lab", which
    // the table knows.
    static const QRegularExpression wrapping("[<>!\\[\\]]|CDATA");
    // Each tag acts by itself. An unknown tag, or a place that can't be visited now, falls back to
    // the item's link.
    for (QString tag : target.Tags) {
        tag.remove(wrapping);
        if (tag == "open-dialog") TellText(target.Article());
        else if (!places.contains(tag) || !ControllerTown::Visit(places[tag])) DoOpenURLThisRow(target);
    }
}

void NewsRollManager::DoOpenURLThisRow(const RSSNews &target, const QString &url)
{
    const QString address = url.isEmpty() ? target.TargetURL : url;
    // For such an address the article is shown at once and no question about a link is asked.
    if (Links::IsShipped(address)) return TellText(target.Article());
    Links::Ask(target.Title, address);
}

void NewsRollManager::OnClickOpenList()
{
    if (list->isEmpty()) return;
    // Sorted as a copy, so the roll keeps its place in the round.
    NewsList newest = *list;
    SortNews(newest);
    RowList<RowDataExDropdown> rows;
    for (const auto &news : newest) {
        auto row = std::make_shared<RowDataExDropdown>();
        row->Body = news->Title + news->DayLine();
        row->FilterText = news->Title;
        // Comes back as the url of the choice below, where it finds the item again; of two items
        // with the same address the first is taken.
        row->InnerKey = news->TargetURL;
        rows.append(row);
    }
    ExDropdownManager::OpenDialog(
        rows,
        [roll = QPointer(this)](bool chosen, const QString &url) {
            if (!chosen || !roll) return ExDropdownManager::CloseDialog();
            // The copy keeps the items alive and the loop valid even if the handler changes the
            // roll's list.
            for (const auto &news : NewsList(*roll->list)) {
                if (news->TargetURL != url) continue;
                roll->_OnClickNews(*news);
                return ExDropdownManager::CloseDialog();
            }
        },
        false, true);
    ExDropdownManager::SetNum(L::S("WORD_RECENT_NEWS"));
}
