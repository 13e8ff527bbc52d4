/*
 * Plays short fights at display pace and watches two things: the longest frame, and the gaps
 * between the sound buffers. Performance sets up the run and the silent device, Fight goes from
 * the choice of a room through a battle and back, and ShowUntil draws the frames in between.
 * NoteBuffer is called by the mixer on its own thread, apart from the frames. VisitedTown has to
 * be there first, as it opens the stage and loads the tables.
 */
#include "Bench.h"
#include "ControllerMainv3.h"
#include "LongestFrame.h"
#include "Run.h"
#include "ServiceThread.h"
#include "StateMachine.h"
#include "StoredCharaData.h"
#include "VisitedTown.h"
#include <QElapsedTimer>
#include <QThread>
#include <SDL_mixer.h>

namespace {

// Takes a copy, so the caller's order stays. With an even count it gives the upper of the two
// middle values: 1, 2, 3, 4 gives 3. An empty list throws at at().
double Middle(std::vector<double> values)
{
    std::ranges::sort(values);
    return values.at(values.size() / 2);
}

// What a player sees and hears: frames come at a display's pace, and a device that nobody hears takes the sound.
class Performance {
public:
    Performance()
    {
        // SDL reads this when it opens the device, so it must be set before anything starts the
        // sound.
        qputenv("SDL_AUDIODRIVER", "dummy");
        Machine::I().Headless = false;
        const auto chara = Run::CurrentChara = std::make_shared<StoredCharaData>();
        chara->Init("Agnes", "JB000001", "", "", "");
        UserData::AddNewChara(chara);
        Scenes::I().Load("main");
        ShowUntil("SelectRoom");
        if (!Mix_QuerySpec(nullptr, nullptr, nullptr)) qFatal("There is no sound.");
        // The mixer calls this after each buffer it has mixed. The function has no captures, since
        // C takes a plain pointer, so the object travels as the first argument.
        Mix_SetPostMix([](void *self, Uint8 *, int) { static_cast<Performance *>(self)->NoteBuffer(); }, this);
    }
    ~Performance() { ServiceThread::EndAll(10'000); }

    void Fight()
    {
        StoredCharaData &hero = *Run::CurrentChara;
        // Whatever the run has rolled, the rooms ahead become open, plain battles, so the tap on
        // the first door leads to a fight.
        for (const auto &room : hero.ProgressRooms) {
            room->Closed = false;
            room->RemoveAllStates();
            room->ClearEvents();
            room->AddEvent(Run::ROOM_TYPE_BATTLE, 0);
        }
        // Reset here, so that the value read afterwards belongs to this fight and not to loading
        // or an earlier one.
        longest = 0;
        Stage::I().Tap(Stage::I().Find("room1"));
        ShowUntil("SelectPAct");
        hero.CharaBattler->SetSuccessRunaway(true);  // there are no spoils to be looked at first
        hero.CharaBattler->LastUsedSkill = hero.CharaBattler->Skills.first();
        SceneObject::FindActive<ControllerMainv3>()->OnDoneSelectPAct();
        ShowUntil("SelectRoom");
    }
    double LongestFrame() const { return longest / Stage::FrameLength; }
    double LongestGap()
    {
        // The callback goes first, so that the audio thread can't add to the gaps while they are
        // read. Gaps of 20, 20, 21 and 42 ms give 42 / 21 = 2.
        Mix_SetPostMix(nullptr, nullptr);
        return std::ranges::max(gaps) / Middle(gaps);
    }

private:
    // Returns after the state has been seen in 60 frames, which lets its opening animations run.
    // Frames in another state don't count down, and after 1800 of them in all, 30 seconds at 60 a
    // second, the program is aborted.
    void ShowUntil(const QString &state)
    {
        QString current;
        for (int left = 60, frames = 0; left > 0; left -= current == state, ++frames) {
            if (frames == 1800) qFatal("The run stands in %s, not %s.", qPrintable(current), qPrintable(state));
            const double worked = Bench::WallTime([] { DrawFrames(1); });
            longest = std::max(longest, worked);
            // Sleeps for what is left of the frame: 5 ms of work in a frame of 16.7 ms leaves
            // 11.7. A frame that took too long sleeps 0, since a negative time can't be converted
            // to ulong.
            QThread::usleep(ulong(1e6 * std::max(0.0, Stage::FrameLength - worked)));
            const auto *machine = SceneObject::FindActive<StateMachine>();
            current = machine ? machine->Current() : "";
        }
    }
    void NoteBuffer()
    {
        // The first buffer has none before it, so it only starts the clock.
        if (sinceBuffer.isValid()) gaps.push_back(double(sinceBuffer.nsecsElapsed()));
        sinceBuffer.start();
    }

    double longest = 0;
    QElapsedTimer sinceBuffer;
    std::vector<double> gaps;
};

constexpr int Fights = 4;  // and one before them, that also reads code and pictures

double LongestFrameOfFights()
{
    // Declared before the performance and so destroyed after it: the service threads are ended
    // while the town still stands.
    const VisitedTown town;
    Performance performance;
    std::vector<double> longest;
    performance.Fight();
    for (int i = 0; i < Fights; ++i) {
        performance.Fight();
        longest.push_back(performance.LongestFrame());
    }
    return Middle(longest);
}

double LongestGapOfFights()
{
    const VisitedTown town;
    Performance performance;
    for (int i = 0; i < Fights; ++i) performance.Fight();
    return performance.LongestGap();
}

}  // namespace

BENCH_ROW("sound: longest frame when a fight begins and ends, to a frame at 60 a second", 3, LongestFrameOfFights)
BENCH_ROW("sound: longest gap between buffers when a fight begins and ends, to the usual one", 2, LongestGapOfFights)
