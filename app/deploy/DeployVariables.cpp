#include "DeployVariables.h"
#include "DateHelper.h"
#include "DeployManager.h"
#include "ServerTimeManager.h"

DESCRIBE(DeployVariables,
         FIELDS(LoadingAssetsList, BannedList, MasterLangCheckList, ScoreKey, VersusScoreKey, ClearRateScoreKey, Enable, PurchaseEnable,
                VersusEnable, URLVersusDisableAbout, GSSTableStock, GSSTableLog, GSSTablePayment, GSSTableFreeNum,
                ScoreTableCategoryForPayment, ScoreTableCategoryForSale, DataMoveDelaySec, SaveWebTestSpanStart, SaveWebTestSpanEnd,
                DynamicLinkBase, IOSAppKey, AndroidAppKey, RankingStart, RankingEnd, VersusStart, VersusEnd, PayableStart, PayableEnd,
                SendLogStart, SendLogEnd, WeeklyUpdateTimeFrom, NotPayableVersionList, SecWaitForSLog, EnableLengthForPayGPA,
                EnableLengthForPayIOS, MaintenanceStart, MaintenanceEnd, MaintenanceURL, BuildGUIDAndroid, BuildGUIDiOS, BuildGUIDWebGL,
                InvalidNameList, URLShortStory, URLDirectShortStory, WaitMinDataTransfer, GSSCurrencyKey, CurrencySalt, WebGLTestingPass,
                SteamAppID, DownloadTryNumLimitAssetBundle, DownloadTryNumLimitBasic, InnerNewsLogURL, AdsKeyAndroid, AdsKeyIOS,
                StockKeyDiscount, StockKeyEmergency, ChatDelayTimeSec, ChatDelayTimeSecForSocial, ChatReportDelayTimeSec,
                News_RSS_Key_Jp, News_RSS_Key_En, URLClock, LastUpdated))

static bool IsNowIn(const QString &start, const QString &end)
{
    return DateHelper::InSpan(ServerTimeManager::Now(), DeployManager::StandardParse(start), DeployManager::StandardParse(end));
}

bool DeployVariables::Payable() const { return IsNowIn(PayableStart, PayableEnd); }
bool DeployVariables::InMaintenance() const { return IsNowIn(MaintenanceStart, MaintenanceEnd); }
bool DeployVariables::CanSendLog() const { return IsNowIn(SendLogStart, SendLogEnd); }
bool DeployVariables::UnderSaveWebTest() const { return IsNowIn(SaveWebTestSpanStart, SaveWebTestSpanEnd); }

bool DeployVariables::IsNotPaymentVersion(const QString &version, const QString &platform) const
{
    return NotPayableVersionList.contains(version + platform);
}

void DeployVariables::_SetLastUpdated() { LastUpdated = ServerTimeManager::Now().ToText("u"); }
