#pragma once
#include "GridPanelBase.h"

class ExMasterData;

// The encyclopedia's six catalogues, each opened in the list dialog. What the player hasn't met shows as question
// marks.
class DictListManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;

    enum CATALOGUE { SKILLS, CONTRACTS, ENEMIES, JOBS, SKINS, LEGENDARY };
    Q_ENUM(CATALOGUE)

    void OpenSkillDict();
    void OpenFoodDict();
    void OpenEnemyDict();
    void OpenJobDict();
    void OpenJobSkinDict();
    void OpenLegendary();
    void OpenAchivements() {}

    Q_INVOKABLE int Opened(CATALOGUE catalogue) const;  // entries that the player has met
    Q_INVOKABLE int Total(CATALOGUE catalogue) const;

private:
    static void LoadDictCommonByExDD2(CATALOGUE catalogue, void (*OnSelect)(const ExMasterData &), bool UseIcon);
};
