#include "APP.h"
#include "Machine.h"
#include "RC.h"
#include "SaveFiles.h"
#include <gtest/gtest.h>

// Which versions may play, by what operators have set.
TEST(AppSettings, OpenAndCloseVersions)
{
    using Settings = OrderedMap<QString>;
    const DateTime now(2026, 1, 15, 12);
    const Settings band{{"ClosingVersion", "10003"}, {"ActiveVersion", "10500"}, {"CloseAt", "2026-01-15 12:00:01"}};
    const Settings over{{"ClosingVersion", "10003"}, {"ActiveVersion", "10500"}, {"CloseAt", "2026-01-15 12:00:00"}};
    const Settings around{{"MaintenanceFrom", "2026-01-15 11:00:00"}, {"MaintenanceTo", "2026-01-15 13:00:00"}};
    Settings ours = around, ending = around;
    ours["MaintenanceVerTo"] = ending["MaintenanceVerTo"] = "10400";
    ending["MaintenanceTo"] = "2026-01-15 12:00:00";
    // clang-format off
    const struct { const char *What; Settings Remote; int Version; bool Open, Closing, Maintained; } cases[] = {
        {"nothing set", {}, 10400, true, false, false},
        {"an old version", {}, 10003, false, false, false},
        {"a version on its way out", band, 10400, true, true, false},
        {"a closed version", over, 10400, false, false, false},
        {"maintenance of others", around, 10400, true, false, false},
        {"maintenance of this one", ours, 10400, true, false, true},
        {"maintenance that ends now", ending, 10400, true, false, false},
    };
    // clang-format on
    for (const auto &[what, remote, version, open, closing, maintained] : cases) {
        RC::S()->Set(remote);
        const AppSettingService *settings = APP::Service();
        EXPECT_EQ(settings->IsOpened(version, now), open) << what;
        EXPECT_EQ(settings->IsClosing(version, now), closing) << what;
        EXPECT_EQ(settings->IsMaintenance(now, version), maintained) << what;
    }
    RC::S()->Set({});
}

TEST(AppSettings, PurchasesAreOpenStrictlyBetweenTheirDates)
{
    const AppSettingService *settings = APP::Service();
    EXPECT_FALSE(settings->IsPaymentMaintenance(DateTime(2026, 1, 15)));
    RC::S()->Set({{"Payment.From", "2026-01-15T01:00:00Z"}, {"Payment.To", "2026-01-15 03:00:00"}});
    EXPECT_TRUE(settings->IsPaymentMaintenance(DateTime(2026, 1, 15, 1)));
    EXPECT_FALSE(settings->IsPaymentMaintenance(DateTime(2026, 1, 15, 2)));
    EXPECT_TRUE(settings->IsPaymentMaintenance(DateTime(2026, 1, 15, 3)));
    RC::S()->Set({});
}

TEST(AppSettings, TheLastRunsValuesHoldUntilTheNextAnswer)
{
    RC::S()->Set({{"Sec.Wait.Start", "60"}, {"CloseAt", "nonsense"}});
    const BWRemoteConfigService nextRun;
    EXPECT_FALSE(nextRun.IsReady());
    EXPECT_EQ(nextRun.GetInt("Sec.Wait.Start", 36000), 60);
    EXPECT_EQ(nextRun.GetDate("CloseAt", DateTime::Max()), DateTime::Max());
    SaveFiles::DeleteFile("remote-settings");
    Machine::I().Data.mkdir("remote-settings");
    RC::S()->Set({{"Sec.Wait.Start", "70"}});
    EXPECT_EQ(RC::S()->GetInt("Sec.Wait.Start", 0), 70) << "also when the file can't be read";
    Machine::I().Data.rmdir("remote-settings");
    RC::S()->Set({});
}
