#pragma once
#include <QString>

// Turns an exported ranking table into a list of jobs, logs/jobtier-rawdata.txt beside the data folder.
struct MakeJobTierList {
    QString LoadFile;  // the table's text

    bool DoMakeList() const;  // stops at the first line that can't be read, and writes nothing
};
