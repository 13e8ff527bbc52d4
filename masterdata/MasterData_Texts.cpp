/*
 * Builds the texts shown for a row. Names and descriptions are looked up under a prefix plus the
 * row's ID, the designers' own in a column picked by language.
 */
#include "ExMasterData.h"
#include "GameLanguage.h"
#include "L.h"

QString MasterData::DispName() const { return L::S("MasterName-" + ID); }
QString MasterData::DispDesc() const { return L::S("MasterDesc-" + ID); }
QString MasterData::OrigialName() const { return GetString("Name" + GameLanguage::Name()); }
QString MasterData::OrigialDesc() const { return GetString("Desc" + GameLanguage::Name()); }

QString ExMasterData::ObsName() const
{
    // An empty short name counts as missing, and the full name stands in.
    const QString name = L::S("MasterShortName-" + ID);
    return name.isEmpty() ? DispName() : name;
}

QString ExMasterData::EquipIconForCapture(int slot)
{
    return L::S(slot == 2   ? "WORD_IMAGE_CAPTURE_MISC"
                : slot == 1 ? "WORD_IMAGE_CAPTURE_ARMOR"
                            : "WORD_IMAGE_CAPTURE_WEAPON");
}

QString ExMasterData::StateShortName() const
{
    return SuffixFormat().isEmpty() ? '+' + DispName() : L::F(SuffixFormat(), DispName());
}

QString ExMasterData::EffectDescLevel(int level, bool enabled) const
{
    // The line starts with one less than the needed level: a need of 3 reads "+2". A level other
    // than 2 takes the first threshold and colour.
    const int needed = level == 2 ? NeedLevel2() : NeedLevel1();
    const QString line =
        L::C('+' + QString::number(needed - 1), "～: ", L::S(QString("MasterDescLv-%1-%2").arg(ID).arg(level)));
    return L::CL(
        line, enabled ? L::S(level == 2 ? "WORD_COLOR_FOR_PARAM_LEVEL2" : "WORD_COLOR_FOR_PARAM_LEVEL1") : "999");
}
