#pragma once
#include "BrackwellCommonException.h"

// A part of the player's data is missing; the class says which.
class DataIsNullException : public BrackwellCommonExceptionFatal {
public:
    using BrackwellCommonExceptionFatal::BrackwellCommonExceptionFatal;
};
class UserDataIsNullException : public DataIsNullException {
public:
    using DataIsNullException::DataIsNullException;
};
class CharaDataIsNullException : public DataIsNullException {
public:
    using DataIsNullException::DataIsNullException;
};
class JailDataIsNullException : public DataIsNullException {
public:
    using DataIsNullException::DataIsNullException;
};
class TempJailDataIsNullException : public DataIsNullException {
public:
    using DataIsNullException::DataIsNullException;
};
class DriedLeafDataIsNullException : public DataIsNullException {
public:
    using DataIsNullException::DataIsNullException;
};
