#pragma once
#include <QString>
#include <stdexcept>

enum class SEND_ERROR_REPORT { NONE = 0, OPTIONAL = 1, FORCE = 2 };

// The family of the game's own failures. A failure with a code of its own overrides ErrorCode only; its level says
// whether the code is shown, a report is sent and the game has to start again.
class BrackwellCommonException : public std::runtime_error {
public:
    explicit BrackwellCommonException(const QString &message = "") : std::runtime_error(message.toStdString()) {}

    QString InfoForDev;
    void SetInfo(const QString &body) { InfoForDev = body; }

    virtual bool UseCode() const { return false; }
    virtual QString ErrorCode() const { return ""; }
    QString HelpMessage() const;  // the text for players, found by the code
    virtual SEND_ERROR_REPORT SendReport() const { return SEND_ERROR_REPORT::NONE; }
    virtual bool ForceRestart() const { return false; }
};

class BrackwellCommonExceptionAlert : public BrackwellCommonException {
    using BrackwellCommonException::BrackwellCommonException;
};

class BrackwellCommonExceptionWarning : public BrackwellCommonException {
public:
    using BrackwellCommonException::BrackwellCommonException;
    bool UseCode() const override { return true; }
    SEND_ERROR_REPORT SendReport() const override { return SEND_ERROR_REPORT::OPTIONAL; }
};

class BrackwellCommonExceptionError : public BrackwellCommonException {
public:
    using BrackwellCommonException::BrackwellCommonException;
    bool UseCode() const override { return true; }
    SEND_ERROR_REPORT SendReport() const override { return SEND_ERROR_REPORT::OPTIONAL; }
};

class BrackwellCommonExceptionFatal : public BrackwellCommonException {
public:
    using BrackwellCommonException::BrackwellCommonException;
    bool UseCode() const override { return true; }
    SEND_ERROR_REPORT SendReport() const override { return SEND_ERROR_REPORT::FORCE; }
    bool ForceRestart() const override { return true; }
};

class CV1_Init_FailedInit_Exception : public BrackwellCommonExceptionError {
public:
    using BrackwellCommonExceptionError::BrackwellCommonExceptionError;
    QString ErrorCode() const override { return "INI-FIL-001"; }
};
