#include "BMQ.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "S.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include <cmath>

void StoredBattlerData::Init(const QString &name, const QString &image)
{
    OpenKey = S::RandomString(16);
    ByName = name;
    DispImage = image;
}

ExMasterData *StoredBattlerData::ThisJob() const { return Masters::GetByID(JobID); }
ExMasterData *StoredBattlerData::ThisEnemy() const { return Masters::GetByID(EnemyID); }
const m_union *StoredBattlerData::ThisUnion() const
{
    return ParentUnionID.isEmpty() ? BMQ::GetDefaultUnion() : BMS::Get<m_union>(ParentUnionID);
}

StoredBattlerData *StoredBattlerData::Opponent() const
{
    if (!Run::CurrentChara) return nullptr;
    return IsEnemy ? Run::CurrentChara->CharaBattler.get() : Run::CurrentChara->CurrentEnemyBattler.get();
}

// ---- levels and experience

double StoredBattlerData::NeedExpForLevel(int Lv) { return N::Round(std::pow(float(Lv), 2.2f) * 50); }

double StoredBattlerData::LevelRatedValue(double value, int current, int prev)
{
    const float before = float(prev + 9) * float(prev + 9), now = float(current + 9) * float(current + 9);
    return N::Round(value / before * now);
}

double StoredBattlerData::LevelRatedValue(double value, int current)
{
    return N::Round(double(float(current + 9) * float(current + 9)) * value / 100);
}
