/*
 * Checks that requests for missing files are still recorded in order, while volume and stopping
 * add no entry.
 */
#include "Sound.h"
#include <gtest/gtest.h>

TEST(Sound, WithoutHardwareOrFilesEveryRequestIsRememberedAndNothingWaits)
{
    const qsizetype before = Sound::Played().size();
    Sound::SetMusicVolume(0.5);
    Sound::PlayMusic("/no/such/town.ogg", 1);
    Sound::PlayEffect("/no/such/gold.ogg");
    Sound::StopMusic(1);
    EXPECT_EQ(Sound::Played().mid(before), (QStringList{"/no/such/town.ogg", "/no/such/gold.ogg"}));
}
