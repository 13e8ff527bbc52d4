#pragma once
#include "DateTime.h"
#include "MasterColumn.h"
#include <limits>
#include <memory>

// A row of a designer table: texts by column, read as texts, numbers, flags and dates. A column that the table doesn't
// have reads as "", 0, false. Rows never change while the game runs, except for UserPossAmount and SetCell.
class MasterData {
public:
    using CellList = QList<std::pair<QString, QString>>;  // column, text

    QString MasterType;         // name of the table
    QString ID;                 // unique over all tables
    double UserPossAmount = 0;  // how many the player has; set when a counter lists rows

    MasterData() = default;
    virtual ~MasterData() = default;
    void SetData(const CellList &Loaded);
    void SetCell(const QString &key, const QString &value);  // for texts that a screen computes ("SelBody")
    CellList GetCells() const;

    const QString &GetString(const MasterColumn &key) const;  // "__" in a cell is a line break
    double GetNumber(const MasterColumn &key) const;          // a cell that is no number: 0 and a warning at every read
    int GetInt(const MasterColumn &key) const;                // cut toward zero
    bool GetBool(const MasterColumn &key) const { return GetNumber(key) != 0; }
    DateTime GetDate(const MasterColumn &key) const;  // raises FormatError for a text that is no date
    bool HasTag(const QString &key) const;            // whether the "Tag" cell holds the text anywhere
    virtual bool CheckValid() const { return true; }

    QString DispName() const;  // texts of the current language
    QString DispDesc() const;
    QString OrigialName() const;  // the designers' own texts in the table
    QString OrigialDesc() const;
    const QString &Tag() const;
    const QString &DispImage() const;
    double Order() const;  // sort key of every list

private:
    friend class NeoMasterObject;
    struct Cell {
        Cell() = default;
        explicit Cell(QString text);  // "__" becomes a line break
        explicit Cell(const char *packed) : Packed(packed) {}
        QString Text;
        double Number = std::numeric_limits<double>::quiet_NaN();  // until it was read
        const char *Packed = nullptr;  // where the text stands in the table, until it was read
    };
    int Place(const MasterColumn &key) const;  // -1 when the row has no such cell
    const QString &TextAt(int place) const { return cells[place].Packed ? Unpack(place) : cells[place].Text; }
    const QString &Unpack(int place) const;
    double ParseNumber(int place) const;
    std::shared_ptr<MasterLayout> layout;
    mutable std::vector<Cell> cells;
};
