#pragma once
#include <QString>
#include <stdexcept>

// Stops the build; its text names the file and row at fault.
struct PackError : std::runtime_error {
    explicit PackError(const QString &text) : std::runtime_error(text.toStdString()) {}
};

// Only a whole number or one with a point: "0,12" would pass for 0, and a layer be silent.
inline double NumberIn(const QString &text)
{
    bool isNumber = false;
    const double number = text.toDouble(&isNumber);
    if (!isNumber) throw PackError("not a number: " + text);
    return number;
}
