#pragma once
#include "AttachVisualText.h"
#include "GridExDropdownManager.h"
#include "Singleton.h"

// The pick-one dialog. The answer is (true, InnerKey) or, when it was cancelled, (false, ""). With Closer it closes
// before the answer, so that the answer may open it again; otherwise it stays until CloseDialog.
class ExDropdownManager : public Behaviour, public Singleton<ExDropdownManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using OnSelect = GridExDropdownManager::OnSelect;
    WIRED(QQuickItem, gmo, GMO);
    WIRED(GridExDropdownManager, grid, Grid);
    WIRED(AttachVisualText, lblNum, LblNum);

    // More than 50 choices lose their icons and pictures, unless forced.
    static void OpenDialog(const RowList<RowDataExDropdown> &Data, const OnSelect &OnSelectAction, bool Closer = true,
        bool ForceShowIcons = false);
    static void CloseDialog();
    static void Reopen();                  // as it was
    static void HideCancel();              // until the next opening: a choice has to be made
    static void SetNum(int num, int max);  // above the list: "3/10"
    static void SetNum(const QString &body);
    static void SetScrollRevert(bool value);  // the next opening returns to the place in the list
    static void ResetScrollPos();
};
