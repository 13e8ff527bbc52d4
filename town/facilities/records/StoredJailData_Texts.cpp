#include "ExMasterData.h"
#include "L.h"
#include "StoredJailData.h"

static constexpr auto FilterWordsOfStar = ":★:lock:star:fav";

QString StoredJailData::Numbers() const { return L::F("(A={0}/D={1}/{2}%)", Power, Tough, Injury); }

static QString NameOf(const MasterID &row)
{
    const QString name = row.ThisName();
    return name.isEmpty() ? row.ID : name;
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
    return L::C(ByName, ":", NameOf(JobID), ":", Numbers(), IsStar ? FilterWordsOfStar : "");
}

// All but the mark of the jail.
static Records<StoredStateData> Traits(Records<StoredStateData> params)
{
    params.removeIf([](const auto &state) { return state->ParamKey == "Jail"; });
    return params;
}

static QString NameOf(const StoredStateData &trait)
{
    return trait.ThisEffect() ? trait.NoTagStateName() : trait.EffectID;
}

static QString NamesOf(const Records<StoredStateData> &traits)
{
    QStringList names;
    for (const auto &trait : traits) names.append(trait->IsGood() ? NameOf(*trait) : L::CL(NameOf(*trait), "F00"));
    return names.join(" / ");
}

QString StoredJailData::Burdens() const
{
    Records<StoredStateData> burdens = Traits(Params);
    burdens.removeIf([](const auto &trait) { return trait->IsGood(); });
    return NamesOf(burdens);
}

QString StoredJailData::Particulars() const
{
    return L::S("LB-Jail-Particulars", Power, Tough, Injury, NamesOf(Traits(Params)));
}

QString StoredJailData::TradeinRewardBody() const
{
    const ExMasterData *job = JobID.ThisMaster();
    if (!job) return "";
    const Measures least = _MeasuresOf(*job, [](int least, int) { return least; }),
                   most = _MeasuresOf(*job, [](int, int most) { return most; });
    const auto range = [](double from, double to) { return L::S("LB-Jail-Range", from, to); };
    return L::S("LB-Jail-Particulars", range(least.Power, most.Power), range(least.Tough, most.Tough),
               range(RewardInjuryMin, RewardInjuryMax), NamesOf(Traits(job->SecretStateIn())))
         + '\n' + L::S("LB-Jail-DrawnTraits");
}

QString StoredJailData::HelpBody() const
{
    QStringList paragraphs{L::CL(ByName, "FB0")}, skills;
    for (const auto &trait : Traits(Params))
        paragraphs.append(L::CL(NameOf(*trait), trait->IsGood() ? "0F0" : "F00") + '\n' + trait->StateDetail());
    for (const auto &skill : Skills) skills.append(NameOf(*skill));
    paragraphs.append(L::CL(L::S("WORD_SKILL_LIST"), "FB0") + '\n' + skills.join(" / "));
    return paragraphs.join("\n\n");
}

QString StoredJailData::JailMarketBody() const
{
    return L::CL(L::Amount(JailMarketPrice(), L::S("WORD_FOD")) + '\n', "F0F") + JailListBody();
}

QString StoredJailData::JailMarketFilterBody() const
{
    return L::C(JailMarketPrice(), L::S("WORD_FOD"), ":", JailListFilterBody());
}

QString StoredJailData::JailTradeinBody() const
{
    QString body = ByName + L::F("\n(Need: A={0}+/D={1}+/{2}%-)\nNeed: ", Power, Tough, Injury);
    for (const auto &trait : Traits(Params)) body += NameOf(*trait) + " ";
    return body;
}
