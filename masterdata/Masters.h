#pragma once
#include "AssetBundleManager.h"
#include "ExMasterData.h"
#include "GameVariables.h"
#include "Singleton.h"

class NeoMasterObject;

// All designer tables. Rows live until the program ends; readers start once MasterPrepared is true.
//
// Lists come sorted by "Order", rows with equal numbers in the order of their table, and belong to the caller. Asking
// for a table that was never loaded raises MasterIsNullException; an empty one is fine.
class Masters : public Behaviour, public Singleton<Masters> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Condition = std::function<bool(const ExMasterData *)>;
    using OrderFunc = std::function<int(const ExMasterData *)>;

    QStringList MasterNames;  // the tables to load, in this order
    QString TxtChecker;       // expected row counts: JSON object, table -> count
    bool MasterPrepared = false;
    static GameVariables Values;  // the tuning record

    void Init(const std::function<void(bool)> &OnEnd);  // answers on a later frame; ends at a table that fails

    static ExMasterData *GetByID(const QString &ID);  // of two rows with one ID the one loaded last; none for ""
    static MasterRows GetAll(const QString &table);
    static ExMasterData *GetFirst(const QString &table, bool shuffle = false);
    static ExMasterData *GetOneByKey(const QString &table, const MasterColumn &key, const QString &cond);
    // The condition runs once for each row, in the order of the table. With shuffle the rows that are left are sorted
    // by one draw 0..99 each, else by the function when it is asked for and given.
    static MasterRows GetByCond(const QString &table, const Condition &condition, bool shuffle = false,
        bool UseOrder = false, const OrderFunc &order = {});
    static ExMasterData *GetOneByCond(const QString &table, const Condition &condition, bool shuffle = false);
    static MasterRows GetAllWithTag(const QString &table, const QString &tag);
    static MasterRows GetAllEnables(const QString &table);  // active now, and the condition in "CondBody" holds
    static ExMasterData *PickRand(const MasterRows &Targets);
    // By a key that is asked for once a row, smallest first; equal keys keep their order.
    static MasterRows SortedBy(const MasterRows &rows, const std::function<double(const ExMasterData *)> &key);

    static void LoadPrefab(const QString &key, const AssetBundleManager::OnLoaded<QQmlComponent *> &OnEnd);
    static std::unique_ptr<ExMasterData> NewMaster(const QString &key);  // without cells
    static void AddTable(const QString &name, const MasterRows &rows);   // takes the rows over
    static void Clear();
    static int Loading() { return loading; }   // another number after every change of the tables
    bool CheckMasterNumByFile() const;         // developers: whether every table has its number of rows
    static QString GetJsonLoadedMastersNum();  // for problem reports

protected:
    void OnWake() override;

private:
    static inline int loading = 0;
};
