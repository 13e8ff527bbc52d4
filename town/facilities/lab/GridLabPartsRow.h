#pragma once
#include "GridRowBase.h"
#include "StoredLabPartsData.h"
#include "Widgets.h"

// A row of the development list: a grade that can be developed, or a part that came of it.
struct LabPartsRowData : RowDataBase, std::enable_shared_from_this<LabPartsRowData> {
    static constexpr int PartButtons = 1;  // the ButtonType that shows tick and star

    QString TitleName, BtnBody;
    QString IconPath;  // carried, not drawn
    QString DescBody;  // empty: no description
    std::shared_ptr<StoredLabPartsData> ThisParts;
    int BuyLevel = 0;
    int ButtonType = 0;
    bool ShowIcon = true;
    bool IsSelected = false;

    bool IsStared() const { return ThisParts && ThisParts->Star; }

    // Each returns the record, so that calls chain.
    using Ptr = std::shared_ptr<LabPartsRowData>;
    Ptr SetTitle(const QString &title) { return With(TitleName, title); }
    Ptr SetBtnBody(const QString &body) { return With(BtnBody, body); }
    Ptr SetDescBody(const QString &body) { return With(DescBody, body); }
    Ptr SetOnTap(const decltype(OnTapEvent) &action) { return With(OnTapEvent, action); }
    Ptr SetParts(const std::shared_ptr<StoredLabPartsData> &part) { return With(ThisParts, part); }
    Ptr SetButtonType(int type) { return With(ButtonType, type); }
    Ptr SetBuyLevel(int level) { return With(BuyLevel, level); }
    Ptr SetShowIcon(bool shown) { return With(ShowIcon, shown); }
    void AddList(RowList<LabPartsRowData> &list) { list.append(shared_from_this()); }

private:
    template<class T> Ptr With(T &field, const T &value)
    {
        field = value;
        return shared_from_this();
    }
};

class GridLabPartsRow : public GRID_ROW(LabPartsRowData) {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridRowBase<LabPartsRowData>::GridRowBase;
    WIRED(Label, lblTitle, LblTitle);
    WIRED(Button, lblBtn, LblBtn);
    WIRED(Toggle, tglSelect, TglSelect);
    WIRED(Toggle, tglStar, TglStar);
    WIRED(QQuickItem, goIcon, GOIcon);
    WIRED_OPTIONAL(QQuickItem, goStar, GOStar);  // marks a starred part where no toggles show

    void SetVisual() override;
    void SetTgls();
    void OnClickEvent() override {}  // only its buttons act
    Q_INVOKABLE void OnClickGoButton();
    Q_INVOKABLE void OnOpenReadDesc();
    Q_INVOKABLE void SetValsByTgls();  // a starred part is never ticked

private:
    void SetFilterText();
};
