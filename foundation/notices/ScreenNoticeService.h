#pragma once
#include "ScreenNoticeConfigData.h"
#include <functional>

// Shows the designers' notices for a screen, one after another. A newer check takes the place of one that still runs.
class ScreenNoticeService {
public:
    using Action = std::function<void()>;
    static ScreenNoticeService &I();  // with the notices of the content

    QList<ScreenNoticeConfigData> ConfigList;     // all, in the order in which they show
    QList<ScreenNoticeConfigData> CurrentConfig;  // still to show

    void StartCheckNotice(
        const QString &ScreenKey, const Action &OnEnd = {});  // without a notice OnEnd runs inside the call
    void OpenNoticeRecursive(const Action &OnEnd);
    void DoOpenOneNotice(const ScreenNoticeConfigData &Next, const Action &OnEnd);
};
