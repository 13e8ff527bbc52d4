#pragma once
#include "BrackwellCommonException.h"

// A save can't be loaded; the class says from where.
class DataLoadException : public BrackwellCommonExceptionFatal {
public:
    using BrackwellCommonExceptionFatal::BrackwellCommonExceptionFatal;
};
class LocalDataLoadException : public DataLoadException {
public:
    using DataLoadException::DataLoadException;
};
class OldPrefsDataLoadException : public DataLoadException {
public:
    using DataLoadException::DataLoadException;
};
class OldSaveFileDataLoadException : public DataLoadException {
public:
    using DataLoadException::DataLoadException;
};
