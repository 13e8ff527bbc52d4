#pragma once

struct AdvPrepareViewData {
    bool IsUsable = false;  // a brass key is held
    bool IsEnable = false;  // one is in use
};

// Brass keys: one in use makes the next adventurer's consumable free. It can be taken back until somebody goes down.
class AdvPrepareService {
public:
    bool IsUsingBrassKey() const;
    bool CanUseBrassKey() const;
    int NumPossBrassKey() const;
    void DoUseBrassKey() const;
    void DoRevertBrassKeyUsing() const;
    AdvPrepareViewData GetViewData() const { return {.IsUsable = CanUseBrassKey(), .IsEnable = IsUsingBrassKey()}; }
};
