#pragma once
#include "Json.h"
#include <QStringList>

class ExMasterData;

// What changes with a release or a deployment, without a new build: the asset "deploy"; what it leaves out keeps the
// value below. In force is DeployManager::Values. Dates are "2000-01-01T00:00:00Z".
struct DeployVariables {
    QStringList LoadingAssetsList;  // versions of assets, shown in the header
    QStringList BannedList, MasterLangCheckList;
    QString ScoreKey = "Score-v1.0.0";  // names of the rankings; a run keeps the one it began with
    QString VersusScoreKey = "Score-v1.0.0-Versus";
    QString ClearRateScoreKey = "clearrate4";
    bool Enable = true, PurchaseEnable = true;
    bool VersusEnable = true;
    QString URLVersusDisableAbout = "";
    QString GSSTableStock = "Stock", GSSTableLog = "Log", GSSTablePayment = "Payment", GSSTableFreeNum = "FreeNum";
    QString ScoreTableCategoryForPayment = "payment", ScoreTableCategoryForSale = "sale";
    int DataMoveDelaySec = 7200;
    QString SaveWebTestSpanStart = "", SaveWebTestSpanEnd = "";
    QString DynamicLinkBase = "";
    QString IOSAppKey = "com.Brackwell.Cindervaults", AndroidAppKey = "com.Brackwell.Cindervaults";
    QString RankingStart = "2000-01-01T00:00:00Z", RankingEnd = "2100-01-01T00:00:00Z";
    QString VersusStart = "2000-01-01T00:00:00Z", VersusEnd = "2100-01-01T00:00:00Z";
    QString PayableStart = "2000-01-01T00:00:00Z", PayableEnd = "2100-01-01T00:00:00Z";
    QString SendLogStart = "2000-01-01T00:00:00Z", SendLogEnd = "2100-01-01T00:00:00Z";
    QString WeeklyUpdateTimeFrom = "2023-01-15T00:00:00Z";  // weekly missions only after it
    QStringList NotPayableVersionList;                      // versions with the platform's letter, "1.4.0.1A"
    int SecWaitForSLog = 5;
    int EnableLengthForPayGPA = 32, EnableLengthForPayIOS = 32;
    QString MaintenanceStart = "2000-01-01T00:00:00Z", MaintenanceEnd = "2000-01-01T00:00:00Z";
    QString MaintenanceURL = "";
    QString BuildGUIDAndroid = "", BuildGUIDiOS = "", BuildGUIDWebGL = "";
    QStringList InvalidNameList;  // no adventurer may be called so
    QString URLShortStory = "", URLDirectShortStory = "";
    int WaitMinDataTransfer = 30;
    QString GSSCurrencyKey = "GoldShard";
    QString CurrencySalt = "", WebGLTestingPass = "";
    quint32 SteamAppID = 0;
    int DownloadTryNumLimitAssetBundle = 10;
    int DownloadTryNumLimitBasic = 10;  // tries for a picture by address
    QString InnerNewsLogURL = "";
    QString AdsKeyAndroid = "", AdsKeyIOS = "";
    QString StockKeyDiscount = "Discount:3.1.3", StockKeyEmergency = "Emerge:3.1.3";
    int ChatDelayTimeSec = 300;  // between two posts
    int ChatDelayTimeSecForSocial = 10;
    int ChatReportDelayTimeSec = 60;  // between two reports of posts
    QString News_RSS_Key_Jp = "cv1_rss", News_RSS_Key_En = "cv1_rss_en";
    QString URLClock = "";  // empty: the game's own service
    QString LastUpdated;
    RECORD

    bool Payable() const;
    bool InMaintenance() const;
    bool CanSendLog() const;
    bool UnderSaveWebTest() const;
    bool IsNotPaymentVersion(const QString &version, const QString &platform) const;
    ExMasterData *LabDiscountRow() const;  // none without a discount
    bool UnderLabDiscount() const { return LabDiscountRow(); }
    double CalcedLabPrice(double price) const;
    void _SetLastUpdated();
};
