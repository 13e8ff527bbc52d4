#pragma once
#include <QByteArray>
#include <stdexcept>

struct ZipError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One zlib stream (RFC 1950). Packed bytes may come from other players, so unpacking never makes more than a limit.
class Zip {
public:
    static constexpr qsizetype MostBytes = 64 << 20;  // some twenty times the largest save

    static QByteArray Pack(const QByteArray &bytes);
    static QByteArray Unpack(const QByteArray &packed, qsizetype mostBytes = MostBytes);  // raises ZipError
};
