#include "Packer.h"
#include "Rules.h"
#include <QCoreApplication>
#include <QTextStream>

// pack_data [--check] <content folder> [<folder for the assets>]
// pack_data --code <content folder> <source folder> <its parts>...
// Checks everything that designers wrote and lists all that is wrong; without a fault it writes the game's assets.
// The last form lists the texts and pictures that the code names and nobody delivers.
int main(int argc, char **argv)
{
    QCoreApplication app(argc, argv);
    QStringList arguments = app.arguments().mid(1);
    const bool ofCode = arguments.removeAll("--code") > 0;
    const bool checkOnly = arguments.removeAll("--check") > 0;
    QTextStream out(stdout);
    if (ofCode ? arguments.size() < 3 : arguments.size() != (checkOnly ? 1 : 2)) {
        out << "usage: pack_data <content> <assets>    or    pack_data --check <content>\n"
               "       pack_data --code <content> <sources> <part>...\n";
        return 2;
    }
    Report report;
    const Content content(arguments[0], report);
    if (ofCode) {
        Report missing;
        Rules::CheckCode(content, arguments[1], arguments.mid(2), missing);
        out << missing.ToText();
        return missing.Count() ? 1 : 0;
    }
    Packer packer(content, report);
    packer.Prepare();
    Rules::CheckRows(content, report);
    Rules::CheckNeeded(content, report);
    Rules::CheckTexts(content, report);
    Rules::CheckFiles(content, report);
    out << report.ToText();
    if (report.Count()) {
        out << report.Count() << " things to mend in " << content.Folder << '\n';
        return 1;
    }
    const QString fault = checkOnly ? "" : packer.Write(arguments[1]);
    if (fault.isEmpty()) return 0;
    out << fault << '\n';
    return 1;
}
