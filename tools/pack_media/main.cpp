// Renders the pictures and sounds below content/ into the folder that the game loads.
#include "Frames.h"
#include "IconSet.h"
#include "PackError.h"
#include "Palette.h"
#include "Pictures.h"
#include "Sounds.h"
#include <QCommandLineParser>
#include <QDir>
#include <QGuiApplication>
#include <cstdio>

// Reads the palette, the icons, the picture lists and the sound font, gathers the orders for
// sounds, pictures and frames in one list and lets a Workshop deliver them. The Make functions of
// the orders run only inside Deliver, when the whole list is known. A PackError from these steps
// ends the program with its text on stderr and status 1.
int main(int argc, char **argv)
{
    // The platform is chosen while QGuiApplication is constructed, so the variable has to be set
    // before.
    qputenv("QT_QPA_PLATFORM", "offscreen");  // fonts, without a display
    QGuiApplication application(argc, argv);
    QCommandLineParser options;
    options.addOptions({{"content", "Sources: pictures/*.csv, sounds/*", "folder"},
        {"out", "Where the rendered files go", "folder"}, {"made", "Remembers what is made, between two runs", "file"},
        {"store", "Finished work that all builds of this machine share", "folder"},
        {"program", "A sum over this program's sources", "text"}, {"icons", "The icon package's icons.json", "file"},
        {"theme", "The QML file with the palette", "file"}, {"instruments", "A General MIDI sound font", "file"}});
    options.addHelpOption();
    options.process(application);

    try {
        const Palette palette(options.value("theme"));
        const IconSet icons(options.value("icons"));
        const QDir pictures(options.value("content") + "/pictures");
        QStringList lists;
        // Sorted by name, so the lists are read in the same order whatever the file system
        // returns.
        for (const QString &name : pictures.entryList({"*.csv"}, QDir::Files, QDir::Name))
            lists << pictures.filePath(name);
        const std::vector<PictureRow> rows = PictureRow::Read(lists, palette, icons);

        const Orchestra orchestra(options.value("instruments"));
        std::vector<Order> orders =
            SoundOrders(options.value("content") + "/sounds", orchestra);  // the long ones first
        for (Order &order : PictureOrders(rows, icons)) orders.push_back(std::move(order));
        for (Order &order : FrameOrders(palette)) orders.push_back(std::move(order));
        // absolutePath leaves no slash at the end, which Deliver relies on when it cuts the folder
        // off file names.
        Workshop{QDir(options.value("out")).absolutePath(), options.value("made"), options.value("store"),
            options.value("program").toLatin1()}
            .Deliver(orders);
    } catch (const PackError &error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
