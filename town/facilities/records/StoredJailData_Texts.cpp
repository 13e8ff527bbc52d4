#include "L.h"
#include "StoredJailData.h"

static constexpr auto FilterWordsOfStar = ":★:lock:star:fav";

QString StoredJailData::Numbers() const { return L::F("(A={0}/D={1}/{2}%)", Power, Tough, Injury); }

static QString JobName(const MasterID &job)
{
    const QString name = job.ThisName();
    return name.isEmpty() ? job.ID : name;
}

QString StoredJailData::JailListBody() const
{
    QString body = ByName + "\n" + Numbers();
    if (IsStar) body += L::CL(" ★", "FF0");
    if (Params.size() > BaseMasterParamNum()) body += L::CL(" *", "0F0");
    return body;
}

QString StoredJailData::JailListFilterBody() const
{
    return L::C(ByName, ":", JobName(JobID), ":", Numbers(), IsStar ? FilterWordsOfStar : "");
}

QString StoredJailData::Burdens() const
{
    QStringList names;
    for (const auto &state : Params)
        if (state->ParamKey != "Jail" && !state->IsGood()) names.append(L::CL(state->NoTagStateName(), "F00"));
    return names.join(' ');
}

QString StoredJailData::JailMarketBody() const
{
    return L::CL(L::C(JailMarketPrice(), L::S("WORD_FOD"), "\n"), "F0F") + JailListBody();
}

QString StoredJailData::JailMarketFilterBody() const
{
    return L::C(JailMarketPrice(), L::S("WORD_FOD"), ":", JailListFilterBody());
}

QString StoredJailData::JailTradeinBody() const
{
    QString body = ByName + L::F("\n(Need: A={0}+/D={1}+/{2}%-)\nNeed: ", Power, Tough, Injury);
    for (const auto &state : Params)
        if (state->ParamKey != "Jail") body += (state->ThisEffect() ? state->NoTagStateName() : state->EffectID) + " ";
    return body;
}
