#pragma once
#include "SmallMaster.h"

// A banner in the town; its ID is the player's mark that it was seen.
struct m_newsprefab : SmallMaster {
    QString BtnPrefab;   // template of the button, "bundle.name"
    QString MainPrefab;  // document that opens once
    RECORD
};
