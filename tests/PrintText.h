#pragma once
#include <QString>
#include <ostream>

// How a failed comparison shows a text; every case knows it, since it is precompiled.
inline void PrintTo(const QString &text, std::ostream *out) { *out << '"' << text.toStdString() << '"'; }
inline void PrintTo(const QByteArray &text, std::ostream *out) { *out << '"' << text.toStdString() << '"'; }
