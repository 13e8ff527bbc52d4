#pragma once
#include "ProgramOptions.h"

// What "--tool" starts: the operators' and developers' tools and the server by itself, without a window. They report on
// standard output, and play on a profile that is thrown away: of the data folder only the server's files are touched.
class OperatorTools {
public:
    static QString Usage();
    // The exit status: 0 when all went well. Raises std::invalid_argument for a wrong name or number of arguments.
    static int Run(const ProgramOptions &options);
};
