#pragma once
#include "MasterID.h"
#include "StoredStateData.h"

struct StoredCharaData;

// A captured corpse; in the trade-in list also a request for one.
struct StoredJailData : StoredData {
    StoredJailData();  // with a random identity
    QString OpenKey;
    QString ByName = "", DispImage = "";
    MasterID JobID;
    double Power = 0, Tough = 0;
    int Injury = 0;                   // percent
    bool IsStar = false;              // locked
    Records<StoredStateData> Params;  // hidden parameters; "Jail" sorts first
    Records<MasterID> Skills;
    RECORD

    // None without a job. bonus: so many further parameters come from other jobs for certain, each with more injury.
    static std::shared_ptr<StoredJailData> CreateNew(const ExMasterData *job, int bonus);
    static std::shared_ptr<StoredJailData> CreateTradein(const ExMasterData *job);
    static constexpr int RewardInjuryMin = 10, RewardInjuryMax = 19;
    std::shared_ptr<StoredJailData> CreateTradeinReward() const;

    void Combine(const StoredJailData &material);  // the material stays as it is
    QString Burdens() const;                       // what its parameters cost; adds up when corpses are combined
    QString Particulars() const;                   // strength and traits: what tells two of one kind apart
    QString TradeinRewardBody() const;             // the same of a request's reward, as far as it isn't drawn yet
    QString HelpBody() const;                      // what each trait does, and the skills
    double AbandonSS() const;                      // soulstones for letting it go
    double AbandonFoD() const;
    ExMasterData *AbandonLabParts() const;  // a "lab" row, or none
    int JailMarketPrice() const;            // death fragments
    int BaseMasterParamNum() const;         // parameters that every corpse of the job has
    bool IsFilledWithTradeinCondition(const StoredJailData &request) const;
    std::shared_ptr<StoredCharaData> MakeCharaData(
        bool isPreview = false) const;  // a new adventurer, not in the roster yet

    QString JailListBody() const;
    QString JailListFilterBody() const;
    QString JailMarketBody() const;
    QString JailMarketFilterBody() const;
    QString JailTradeinBody() const;

private:
    struct Measures {
        double Power = 0, Tough = 0;
    };
    static Measures _MeasuresOf(const ExMasterData &job, int (*roll)(int least, int most));
    void _SetInit(const ExMasterData *job);
    void _SetSkillsByJob(const ExMasterData *job);
    void _SetParamByJob(const ExMasterData *job, int bonus);
    void GainParam(const StoredStateData &state);
    QString Numbers() const;
};
