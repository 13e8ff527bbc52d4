/*
 * Checks that packed data comes back unchanged and that damaged or oversized data raises ZipError.
 */
#include "Zip.h"
#include <gtest/gtest.h>

TEST(Zip, ReadsWhatOthersPacked)
{
    // Fixed bytes, since a mistake shared by Pack() and Unpack() would cancel itself out.
    const auto foreign =
        QByteArray::fromHex("78da7b3aa3ed7163efe3c6754f764d7dd6b143c137bfb428af3c3527071b0b003a4d160f");
    const QByteArray text = "嘆きの井戸 Mournwell Mournwell Mournwell";
    EXPECT_EQ(Zip::Unpack(foreign), text);
    EXPECT_EQ(Zip::Unpack(Zip::Pack(text)), text);
    EXPECT_EQ(Zip::Unpack(Zip::Pack("")), "");
}

TEST(Zip, RefusesWhatIsBrokenOrTooLarge)
{
    const QByteArray packed = Zip::Pack(QByteArray(1'000'000, 'x'));
    // The limit is inclusive: exactly 1,000,000 bytes pass, and one less is refused below.
    EXPECT_EQ(Zip::Unpack(packed, 1'000'000).size(), 1'000'000);
    for (const QByteArray &broken :
        {QByteArray(), QByteArray("soulstones"), packed.left(packed.size() / 2), QByteArray("\x78\xda", 2)})
        EXPECT_THROW(Zip::Unpack(broken), ZipError);
    EXPECT_THROW(Zip::Unpack(packed, 999'999), ZipError);
}
