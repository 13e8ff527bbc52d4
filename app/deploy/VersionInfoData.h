#pragma once
#include <QString>

// Which build this is.
struct VersionInfoData {
    QString Version = "1.4.0";       // a.b.c, as the program itself says
    QString DtlVersion = "1.4.0.1";  // with the build's own number
    int VersionNum = 10400;          // a x 10000 + b x 100 + c
    int DungeonDropVersion = 1;
    int RandomBoxVersion = 1;
    int SoulstoneJobVersion = 1;

    static QString ApplicationVersion();
    bool CheckVersion(const QString &text) const { return text == ApplicationVersion(); }
    bool CheckDtlVersion(const QString &text) const { return text.contains(Version); }
    bool CheckVersionNumber(int n) const;  // raises FormatError for parts that are no numbers
    bool IsValid() const;                  // the three forms agree with each other and with the program
};
