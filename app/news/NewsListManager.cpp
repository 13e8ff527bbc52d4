/*
 * Rebuilds the rows from the shared stock whenever the list is switched on, and ties each button
 * to its item's address.
 */
#include "NewsListManager.h"
#include "Button.h"
#include "Label.h"
#include "NewsHeadlineManager.h"
#include "WebHelper.h"

// Searches depth first, beginning with the object itself; null if there is none.
template<class T> static T *FindWidget(QQuickItem *object)
{
    if (T *found = qobject_cast<T *>(object)) return found;
    for (QQuickItem *child : SceneObject::Children(object))
        if (T *found = FindWidget<T>(child)) return found;
    return nullptr;
}

void NewsListManager::OnEnable()
{
    ClearList();
    const NewsHeadlineManager *manager = NewsHeadlineManager::Instance();
    if (!manager) return;
    // A copy, because sorting the stock itself would disturb the roll, which turns the same list.
    NewsList newest = *manager->StockedNews;
    SortNews(newest);
    for (const auto &news : newest.mid(0, NewsHeadlineManager::NEWS_COUNT_MAX)) {
        QQuickItem *row = AddNewRow(std::make_shared<RowDataBase>());
        if (!row) return;
        if (Label *title = FindWidget<Label>(row)) title->SetText(news->Title);
        Button *button = FindWidget<Button>(row);
        if (!button) continue;
        // Rows are used again, with the handlers of their former news.
        button->disconnect(this);
        connect(button, &Button::clicked, this, [url = news->TargetURL] { WebHelper::OpenURL(url); });
    }
}
