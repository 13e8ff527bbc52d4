#pragma once
#include <QStringList>
#include <functional>

class QQuickItem;
class VCCommonPrefab;

// One line of a document: Type;Body;Option1;Option2.
//
//   H;TITLE            header                       R;page_town;;220          picture, colour, height
//   I;TITLE;icon;#FC0  header with an icon          B;LABEL;URL;https://...   button, action, its argument
//   T;BODY;-1;80       paragraph, alignment, height X;as it is__next line     the same without a look-up
//
// Bodies are text keys; "FORMAT.KEY1.KEY2" fills the first text with the others.
class DataRowCommmonPrefab {
public:
    static constexpr int Width = 368;

    explicit DataRowCommmonPrefab(const QString &line);
    QString FullRow;
    QStringList FullRows;
    QString Type, Body, Option1, Option2;
    int OptVal1 = 0, OptVal2 = 0;  // the options as whole numbers

    QString PrefabTypeName() const;
    double PrefabSize() const;                         // its height
    void SetRow(QQuickItem *row) const;                // fills a view of that template
    static QString MakeFullText(const QString &body);  // "" with a warning when they don't fit

private:
    void SetRow_H(VCCommonPrefab *row) const;
    void SetRow_I(VCCommonPrefab *row) const;
    void SetRow_R(VCCommonPrefab *row) const;
    void SetRow_B(VCCommonPrefab *row) const;
    void SetRow_T(VCCommonPrefab *row) const;
    void SetRow_X(VCCommonPrefab *row) const;
    std::function<void()> ButtonAction() const;
};
