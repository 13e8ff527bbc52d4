#include "ExMasterData.h"
#include "L.h"
#include "StoredStateData.h"
#include "UserData.h"

QString ExMasterData::ListJobName() const
{
    QString name = DispName();
    if (!UserData::HasJob(ID)) name = L::CLZ(L::S("TEXT_EVENT_ADD_PAYING", CurrentPrice()), "F00", 12) + ' ' + name;
    const int fitted = UserData::GetRemodelNum(this);
    return fitted > 0 ? name + L::CL('+' + QString::number(fitted), "0F0") : name;
}

QString ExMasterData::GetParamBar(int value)
{
    value = std::clamp(value, 0, 5);
    return L::CL(QString(5 - value, '|'), "666") + "<b>" + L::CL(QString(value, '|'), "FF0") + "</b>";
}

QString ExMasterData::ListJobGuideParam() const
{
    return L::F("{0} {4}\n{1} {5}\n{2} {6}\n{3} {7}", GetParamBar(ParamAtk()), GetParamBar(ParamDef()),
        GetParamBar(ParamExp()), GetParamBar(ParamDif()), L::S("WORD_JOB_PARAM_ATK"), L::S("WORD_JOB_PARAM_DEF"),
        L::S("WORD_JOB_PARAM_EXP"), L::S("WORD_JOB_PARAM_DIF"));
}

QString ExMasterData::ListJobDesc() const
{
    return L::F("{0}\n{1}\n\n{2}", L::CL(DispName(), "FB0"), L::Z(DispDesc(), 14), ListJobGuideParam());
}

QString ExMasterData::GetFoodDesc() const
{
    const StateList states = FoodStateIn();
    QStringList names;
    for (const auto &state : states)
        if (const QString name = state->NameOrWarning(); !names.contains(name)) names.append(name);
    if (states.size() == 1) return names.first() + ": " + states.first()->ThisEffect()->DispDesc();
    return L::S("TEXT_BODY_FOOD_DESC", names.join(L::S("LB-Comma")));
}
