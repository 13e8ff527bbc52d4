#pragma once
#include "ChatData.h"
#include "GridPanelBase.h"

// Lists posts of the older form. No screen of today's game has one.
class GridWhisperManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;
    void SetWhisperList(const QList<ChatData> &posts);
};
