#pragma once
#include <QString>

// The switches of this build and this run. The program's options and tests set them before the first scene.
class BrackwellInitializer {
public:
    static inline bool IsBetaVersion = false;
    static inline bool UseAutoTest = false;
    static inline bool UseDebugMode = false;
    static inline bool UseDebugLog = false;
    static inline bool CheckMaster = false;
    static inline bool UseNetwork = true;
    static inline bool UseLocalAsset = false;
    static inline bool CheckPerformance = false;
    static inline bool CanUseDeveloper = false;
    static inline QString ForceErrorCode = "";  // a failure to provoke

    static bool IsBeta() { return IsBetaVersion; }  // beta builds keep their saves apart
    static bool CanNet();                           // any network, and its use is switched on
    static bool ForTest() { return UseDebugMode; }
    static double AutoTestSpeedScale() { return autoTestSpeedScale; }  // time scale of the automatic test
    static void SetAutoTestSpeedScale(double value) { autoTestSpeedScale = value; }

private:
    static inline double autoTestSpeedScale = 8;
};
