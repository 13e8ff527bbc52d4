#pragma once

// The graphics quality that the player chose: -1 fine, 0 normal, 1 fast. It sets frame rate and drawn resolution.
class QualityHelper {
public:
    static constexpr auto Key = "Quality";  // in the preferences

    static int GetQualityValue();
    static void ApplyChangingQuality() { ApplyChangingQuality(GetQualityValue()); }
    static void ApplyChangingQuality(int q);  // doesn't store it

    static bool QualityIsGood() { return GetQualityValue() == -1; }
    static bool QualityIsNormal() { return GetQualityValue() == 0; }
    static bool QualityIsFast() { return GetQualityValue() == 1; }
    static bool QualityIsBetterThanNormal() { return GetQualityValue() <= 0; }  // rows show their pictures
    static bool QualityIsFasterThanNormal() { return GetQualityValue() >= 0; }
};
