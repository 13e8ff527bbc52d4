#pragma once
#include <QString>
#include <stdexcept>

// Stops the build; its text names the file and row at fault.
struct PackError : std::runtime_error {
    explicit PackError(const QString &text) : std::runtime_error(text.toStdString()) {}
};
