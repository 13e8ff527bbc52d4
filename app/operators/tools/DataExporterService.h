#pragma once
#include <QString>

// Lists for the designers, with tabs between their columns.
struct DataExporterService {
    QString OutputBody;  // the last list of skills

    void DoOutputFoodNameList() const;          // into the log
    void DoOutputSkillListForJailUnset();       // skills to learn that no job teaches
    void DoOutputSkillListForSteelFromEnemy();  // and those that no enemy lets steal
    void DoClear() { OutputBody.clear(); }
};
