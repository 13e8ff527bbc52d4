#pragma once
#include "Event.h"
#include "Json.h"

class ExMasterData;
using MasterEvent = Event<ExMasterData *>;

// Saved reference to a row of the master data, with a name that replaces the row's own.
class MasterID {
public:
    QString ID = "";
    QString ByName = "";
    RECORD

    MasterID() = default;
    explicit MasterID(const QString &id) : ID(id) {}
    virtual ~MasterID() = default;
    ExMasterData *ThisMaster() const;  // none for an empty ID or one that no row has
    QString ThisName() const;
};
