#pragma once
#include "Json.h"
#include "StoredUserData2.h"
#include "UserData.h"

// All that a player can gain and spend, one thing a line: two of these differ readably.
inline std::string Belongings()
{
    const StoredUserData2 &save = *UserData::ThisData();
    QByteArrayList lines;
    const auto list = [&](const char *name, const auto &things) {
        for (const auto &thing : things) lines.append(name + (' ' + Json::Write(*thing)));
    };
    list("part", save.PossLabParts);
    list("job", save.JobList);
    list("set", save.LabSet);
    list("jailed", save.Jails);
    list("held", save.TempJails);
    list("contract", save.Contracts);
    list("bonus", save.StockedBonus);
    const std::pair<const char *, double> amounts[] = {{"soulstones", save.Soulstone.Current()},
        {"shards", save.GoldenShard.Current()}, {"fragments", save.FlagOfDeath.Current()},
        {"studies", save.DarkStudy.Current()}, {"amulets", UserData::GainedAmulet().size()},
        {"adventurers", save.Charas.size()}};
    for (const auto &[name, amount] : amounts) lines.append(name + (' ' + QByteArray::number(amount, 'f', 3)));
    return lines.join('\n').toStdString();
}
