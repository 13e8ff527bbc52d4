#include "DataIsNullException.h"
#include "DataLoadException.h"
#include "DebugHelper.h"
#include "ErrorManager.h"
#include "L.h"
#include "LogService.h"
#include "Machine.h"
#include "Preferences.h"
#include <gtest/gtest.h>

static QString Logged(const std::function<void()> &action)
{
    testing::internal::CaptureStderr();
    action();
    return QString::fromStdString(testing::internal::GetCapturedStderr());
}

TEST(DebugHelper, IsSilentUntilSwitchedOn)
{
    EXPECT_EQ(Logged([] {
        DebugHelper::E("secret");
        DebugHelper::W("secret", "title");
        LogService::ToError("secret");
    }),
        "");
    DebugHelper::CanUse = true;
    const QString log = Logged([] { DebugHelper::L("a 100% body", "title"); });
    DebugHelper::CanUse = false;
    EXPECT_TRUE(log.contains(">title</color>\na 100% body"));
    LogService::SetUseLog(true);
    EXPECT_TRUE(Logged([] {
        LogService::ToLog(2.5);
        LogService::ToWarn("{0}!", {"x"});
    }).contains("2.5\nx!"));
    LogService::SetUseLog(false);
}

TEST(DebugHelper, TriesAnAction)
{
    QString told;
    const auto success = [&] { told = "done"; };
    const auto failure = [&](const std::exception &what) { told = what.what(); };
    DebugHelper::TryExecute(
        "t", [] {}, success, failure);
    EXPECT_EQ(told, "done");
    DebugHelper::TryExecute(
        "t", [] { throw JailDataIsNullException("no jail"); }, success, failure);
    EXPECT_EQ(told, "no jail");
    EXPECT_THROW(DebugHelper::TryExecute(
                     "t", [] { throw std::logic_error("a mistake"); }, success, failure),
        std::logic_error);
    EXPECT_EQ(told, "no jail");
}

TEST(ErrorService, RemembersTheLastFailureOfEachSection)
{
    ErrorService errors;
    EXPECT_EQ(errors.GetJsonHistory(), "{}");
    errors.SetSectionErrorHistory("GetAsset.a", "1");
    errors.SetSectionErrorHistory("UserLoad.FS", "2");
    errors.SetSectionErrorHistory("GetAsset.a", "3");
    EXPECT_EQ(errors.GetJsonHistory(), R"({"GetAsset.a":"3","UserLoad.FS":"2"})");

    QFile file(Machine::I().Data.filePath("preferences"));
    Preferences::DeleteAll();
    ASSERT_TRUE(file.open(QFile::WriteOnly));
    file.write("torn");
    file.close();
    Preferences::Reload();
    Preferences::Has("");
    EXPECT_TRUE(errors.GetJsonHistory().contains(R"("Preferences":"damaged, kept as preferences.broken-1")"));
    Preferences::DeleteAll();
}

TEST(BrackwellCommonException, ALevelSaysWhatFollows)
{
    const DataLoadException lost("lost");
    EXPECT_TRUE(lost.UseCode() && lost.ForceRestart());
    EXPECT_EQ(lost.SendReport(), SEND_ERROR_REPORT::FORCE);
    const BrackwellCommonExceptionAlert alert;
    EXPECT_FALSE(alert.UseCode() || alert.ForceRestart());
    EXPECT_EQ(CV1_Init_FailedInit_Exception().ErrorCode(), "INI-FIL-001");
    EXPECT_EQ(CV1_Init_FailedInit_Exception().HelpMessage(), L::S("Err-INI-FIL-001"));
}
