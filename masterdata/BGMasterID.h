#pragma once
#include "BMS.h"

// Reference by ID to a row of a small table.
template<class T> class BGMasterID {
public:
    QString ID;

    BGMasterID() = default;
    explicit BGMasterID(const QString &id) : ID(id) {}
    explicit BGMasterID(const T *row) : ID(row->ID) {}
    const T *M() const { return BMS::Get<T>(ID); }
    bool Exists() const { return !ID.isEmpty() && M(); }
};
