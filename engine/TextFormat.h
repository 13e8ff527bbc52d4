#pragma once
#include <QString>
#include <QStringList>
#include <concepts>
#include <stdexcept>

// Numbers and texts, always in one invariant culture.
struct FormatError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class TextFormat {
public:
    static QString Number(double value);  // general form: "35", "0.5"; at most 15 digits
    // "0.00%", "0.0000", "00", "#,##0", "N0", "F2", "D3", "x2"; "" is the general form. Halves go away from zero.
    static QString Number(double value, const QString &format);

    // "{0}", "{1,5}", "{0:N0}", "{{"; raises FormatError for a broken placeholder or one without an argument.
    // A format after the colon applies to arguments that read as numbers.
    static QString Fill(const QString &format, const QStringList &arguments);
    template<class... T> static QStringList Texts(const T &...values) { return {Text(values)...}; }

    // The beginning, of so many units at most. An emoji or another letter of several units stays whole, or out.
    static QString Shortened(const QString &text, qsizetype most);

    // Blanks, a sign on either side, ".", "," as group mark; exponents only when allowed. A failure leaves 0.
    static bool ParseNumber(const QString &text, double &value, bool exponents = false);

private:
    static QString Text(const QString &text) { return text; }
    template<class T>
    requires std::is_arithmetic_v<T>
    static QString Text(T number) { return Number(double(number)); }
};
