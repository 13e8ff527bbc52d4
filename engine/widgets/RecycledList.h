#pragma once
#include "ScrollView.h"
#include <QHash>
#include <functional>

// A list of any length that holds only the row views in sight. It asks for the view of a row when the row comes into
// view; views that left are used again, by the name of their template. An error in the making of one row is logged
// and leaves that row empty.
//
//   List->Init(lines.size(), [=](int row) { QQuickItem *view = List->Take("PFHeader"); …; return view; },
//              [=](int row) { return lines[row].Height; });
class RecycledList : public ScrollView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double rowHeight MEMBER RowHeight)
    Q_PROPERTY(double spacing MEMBER Spacing)
    Q_PROPERTY(int columns MEMBER Columns)

public:
    using MakeRow = std::function<QQuickItem *(int row)>;
    using HeightOf = std::function<double(int row)>;

    explicit RecycledList(QQuickItem *parent = nullptr);
    ~RecycledList() override;

    void Init(int count, MakeRow make, HeightOf height = {});
    void SetCount(int count, bool resetPosition = true);
    int Count() const { return count; }
    void Refresh();                                 // sizes are asked again, shown rows are made anew
    void MoveTo(int row);                           // to the top, as far as the end allows
    QQuickItem *RowView(int row) const;             // none while it is out of sight
    QQuickItem *Take(const QString &templateName);  // for the maker of rows: a view of RoomRow.qml, maybe used before

    double RowHeight = 64;  // of all rows, when no function tells
    double Spacing = 0;
    int Columns = 1;

protected:
    void viewportMoved(Qt::Orientations where) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void FitContent() override {}  // its size is known from the rows' heights

private:
    void Measure();
    void Fill();  // makes what came into view, takes back what left it
    void TakeBack(int row);
    MakeRow make;
    HeightOf height;
    int count = 0;
    QList<double> tops;  // of every line of rows, and the end
    QHash<int, QPointer<QQuickItem>> shown;
    QPointer<QQuickItem> taken;  // newest one of Take
    bool filling = false;
};
