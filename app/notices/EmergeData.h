#pragma once
#include <QString>

// The operators' emergency notice: the start-up fills it from the remote settings, the title offers it again while its
// window lasts. There is one for the whole run.
struct EmergeData {
    static EmergeData &I();

    QString EnableFrom = "2000-01-01 00:00:00 +09:00", EnableTo = "2000-01-01 00:00:00 +09:00";
    QString BodyJp, BodyEn, URLJp, URLEn;
    QString LastUpdated;

    bool IsEnable() const;     // both ends belong to the window
    QString ThisBody() const;  // in the player's language
    QString ThisURL() const;
    QString AnyBody() const;  // in the other language when it was written in one only
    void OpenDialog() const;  // the notice, with its link if it has one
    void _SetLastUpdated();
};
