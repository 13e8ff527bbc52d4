/*
 * Gives a test case an empty profile, cleared preferences and a fixed clock, and takes it all down
 * again. A derived SetUp calls this one first, because it creates the profile that Save() returns.
 */
#pragma once
#include "BrackwellInitializer.h"
#include "Http.h"
#include "Preferences.h"
#include "Run.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "masterdata/SmallTables.h"

// A case with a live profile on small tables. Requests to the game's service are swallowed.
class LiveProfile : public SmallTables {
protected:
    void SetUp() override
    {
        SmallTables::SetUp();
        Preferences::DeleteAll();
        UserData::SetInstance(&owner);
        owner.Data2 = std::make_shared<StoredUserData2>();
        // Accepts the request but never calls back.
        Http::Transport = [](const HttpRequest &, const Http::OnReply &) { return true; };
        SetNow("2026-01-14 12:00:00");  // a Wednesday
    }
    void TearDown() override
    {
        Run::CurrentChara = nullptr;
        Http::Reset();
        // The global pointer must not outlast owner, which dies with the case.
        UserData::SetInstance(nullptr);
        Masters::Values = {};
        SmallTables::TearDown();
    }
    StoredUserData2 &Save() { return *owner.Data2; }
    static const ExMasterData *Row(const char *id) { return Masters::GetByID(id); }

    UserData owner;
};
