#pragma once
#include <QString>
#include <QStringList>
#include <stdexcept>

// Numbers and texts, always in one invariant culture.
struct FormatError : std::runtime_error { using std::runtime_error::runtime_error; };

class TextFormat {
public:
    static QString Number(double value);                            // general form: "35", "0.5"; at most 15 digits
    static QString Number(double value, const QString &format);     // "0.00%", "0.0000", "00", "N0", "x2", "#,##0"; "" = general
    // "{0}", "{1,5}", "{0:N0}", "{{"; raises FormatError for a broken placeholder or one without an argument.
    static QString Fill(const QString &format, const QStringList &arguments);
    // Blanks, a sign, ".", "," as group mark; exponents only when allowed.
    static bool ParseNumber(const QString &text, double &value, bool exponents = false);
};
