/*
 * Names the members of DeployVariables for the record that RECORD declares in the struct. Other
 * code reads the members directly; this list serves their description alone.
 */
#include "DeployVariables.h"

// Holds every data member of the struct, in the order of its declaration. The list is kept by
// hand: a member that is added, renamed or removed in the header needs the same change here.
DESCRIBE(DeployVariables,
    FIELDS(LoadingAssetsList, BannedList, MasterLangCheckList, ScoreKey, VersusScoreKey, ClearRateScoreKey, Enable,
        PurchaseEnable, VersusEnable, URLVersusDisableAbout, GSSTableStock, GSSTableLog, GSSTablePayment,
        GSSTableFreeNum, ScoreTableCategoryForPayment, ScoreTableCategoryForSale, DataMoveDelaySec,
        SaveWebTestSpanStart, SaveWebTestSpanEnd, DynamicLinkBase, IOSAppKey, AndroidAppKey, RankingStart, RankingEnd,
        VersusStart, VersusEnd, PayableStart, PayableEnd, SendLogStart, SendLogEnd, WeeklyUpdateTimeFrom,
        NotPayableVersionList, SecWaitForSLog, EnableLengthForPayGPA, EnableLengthForPayIOS, MaintenanceStart,
        MaintenanceEnd, MaintenanceURL, BuildGUIDAndroid, BuildGUIDiOS, BuildGUIDWebGL, InvalidNameList, URLShortStory,
        URLDirectShortStory, WaitMinDataTransfer, GSSCurrencyKey, CurrencySalt, WebGLTestingPass, SteamAppID,
        DownloadTryNumLimitAssetBundle, DownloadTryNumLimitBasic, InnerNewsLogURL, AdsKeyAndroid, AdsKeyIOS,
        StockKeyDiscount, StockKeyEmergency, ChatDelayTimeSec, ChatDelayTimeSecForSocial, ChatReportDelayTimeSec,
        News_RSS_Key_Jp, News_RSS_Key_En, URLClock, LastUpdated))
