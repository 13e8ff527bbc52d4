/*
 * Holds views only for the rows the viewport touches. Measure adds the row heights up into the
 * tops of the lines, and Fill searches these for the lines in sight, gives back the views outside
 * them and asks the row maker for those still lacking. Scrolling only runs Fill, while a new count
 * or size goes through Refresh, which gives back all views before it measures again.
 */
#include "RecycledList.h"
#include "Frame.h"
#include "Template.h"
#include <algorithm>

RecycledList::RecycledList(QQuickItem *parent) : ScrollView(parent) {}

RecycledList::~RecycledList() { make = nullptr; }

void RecycledList::Init(int rows, MakeRow makeRow, HeightOf heightOf)
{
    make = std::move(makeRow);
    height = std::move(heightOf);
    SetCount(rows);
}

void RecycledList::SetCount(int rows, bool resetPosition)
{
    count = std::max(0, rows);
    Refresh();
    if (resetPosition) SetVertical(1);
}

void RecycledList::Refresh()
{
    for (const int row : shown.keys()) TakeBack(row);
    Measure();
    Fill();
}

void RecycledList::MoveTo(int row)
{
    if (count == 0) return;
    cancelFlick();
    const double top = tops[std::clamp(row, 0, count - 1) / std::max(1, Columns)];
    setContentY(std::clamp(top, 0.0, std::max(0.0, contentHeight() - QQuickItem::height())));
}

QQuickItem *RecycledList::RowView(int row) const { return shown.value(row); }

QQuickItem *RecycledList::Take(const QString &templateName)
{
    return taken = Template::Take(Template::ByName(templateName), contentItem());
}

void RecycledList::Measure()
{
    const int columns = std::max(1, Columns);
    // Three single rows of height 64 with spacing 8 give 0, 72, 144 and 216; the content is then
    // 208 high, since no gap follows the last line.
    tops = {0};
    for (int row = 0; row < count; row += columns) {
        double line = RowHeight;
        if (height) {
            line = 0;
            for (int i = row; i < std::min(count, row + columns); ++i) line = std::max(line, height(i));
        }
        tops.append(tops.last() + line + Spacing);
    }
    setContentHeight(std::max(0.0, tops.last() - Spacing));
}

void RecycledList::Fill()
{
    // The maker may move or resize the list and so lead back here; the flag ends that inner call.
    // Fewer than two tops means there are no rows.
    if (filling || !make || tops.size() < 2) return;
    filling = true;
    const int columns = std::max(1, Columns);
    const auto lineAt = [&](double y) {
        return int(std::clamp<qsizetype>(
            std::upper_bound(tops.begin(), tops.end(), y) - tops.begin() - 1, 0, tops.size() - 2));
    };
    const int first = lineAt(contentY()) * columns;
    const int end = std::min(count, (lineAt(contentY() + QQuickItem::height()) + 1) * columns);
    // The keys are a copy, so TakeBack can remove from the hash during the loop.
    for (const int row : shown.keys())
        if (row < first || row >= end) TakeBack(row);
    for (int row = first; row < end; ++row) {
        if (shown.contains(row)) continue;
        QQuickItem *view = nullptr;
        taken = nullptr;
        Frame::Guard("row of a list", [&] { view = make(row); });
        // The maker took a view but did not hand it over, so it goes back here.
        if (!view && taken) Template::Return(taken);
        // An empty result is stored too, or a failing row would be tried again at each movement;
        // it gets another chance after leaving the view or on Refresh.
        shown.insert(row, view);
        if (!view) continue;
        view->setPosition({row % columns * (width() / columns), tops[row / columns]});
    }
    filling = false;
}

void RecycledList::TakeBack(int row)
{
    if (QQuickItem *view = shown.take(row)) Template::Return(view);
}

void RecycledList::viewportMoved(Qt::Orientations where)
{
    ScrollView::viewportMoved(where);
    Fill();
}

void RecycledList::geometryChange(const QRectF &now, const QRectF &before)
{
    ScrollView::geometryChange(now, before);
    if (now.size() != before.size()) Refresh();
}
