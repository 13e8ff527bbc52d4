#pragma once
#include <QString>
#include <QStringList>
#include <vector>

// A column's name, turned into a number once. GetString("Type") works everywhere; where rules read a cell over and
// over, a `static const MasterColumn` saves the search for the name.
struct MasterColumn {
    MasterColumn(const char *name);
    MasterColumn(const QString &name);
    QString Name() const;

    int Index;
};

// Which cell of a row holds which column; one for all rows of a table.
class MasterLayout {
public:
    explicit MasterLayout(const QStringList &names);  // of two columns with one name the later counts
    int Place(const MasterColumn &column) const       // -1 for a column that the table doesn't have
    {
        return column.Index < int(places.size()) ? places[column.Index] : -1;
    }
    int Add(const QString &name);
    const QStringList &Names() const { return names; }

    QByteArray Packed;  // the table as it came; cells are read when asked for

private:
    QStringList names;
    std::vector<int> places;  // by the column's number
};
