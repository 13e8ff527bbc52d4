/*
 * Renders scores and single notes to sound through FluidSynth. PlayRound takes one synth through
 * all voices: PlayVoice resets it, turns the notes into timed events with EventsOf, renders the
 * voice alone and cuts out a round that loops; the result is then levelled and added to the piece.
 * PlayNote uses a synth of its own and no loop.
 */
#include "Orchestra.h"
#include "Field.h"
#include "PackError.h"
#include <algorithm>
#include <cmath>
#include <fluidsynth.h>

namespace {

// Owns both FluidSynth handles, hence no copying: two destructors would delete the same ones. The
// settings must be filled before the player is made from them.
struct Synth {
    Synth(const QString &soundFont, double room)
    {
        fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
        fluid_set_log_function(FLUID_INFO, nullptr, nullptr);
        fluid_settings_setnum(Settings, "synth.sample-rate", Wave::Rate);
        fluid_settings_setint(Settings, "synth.polyphony", 512);
        fluid_settings_setint(Settings, "synth.chorus.active", 0);
        // Samples are loaded when a program is selected, not the whole sound font at once.
        fluid_settings_setint(Settings, "synth.dynamic-sample-loading", 1);
        fluid_settings_setnum(Settings, "synth.gain", 0.4);
        fluid_settings_setnum(Settings, "synth.reverb.room-size", 0.35 + 0.6 * room);
        fluid_settings_setnum(Settings, "synth.reverb.damp", 0.35);
        fluid_settings_setnum(Settings, "synth.reverb.width", 0.9);  // wider, and one loudspeaker cancels the echo
        fluid_settings_setnum(Settings, "synth.reverb.level", 0.25 + 0.55 * room);
        Player = new_fluid_synth(Settings);
        if (!Player || fluid_synth_sfload(Player, soundFont.toUtf8().constData(), 1) == FLUID_FAILED)
            throw PackError(soundFont + ": no usable sound font");
    }
    ~Synth()
    {
        delete_fluid_synth(Player);
        delete_fluid_settings(Settings);
    }
    Synth(const Synth &) = delete;

    // Renders the frames from..to into their place in the wave, which must already be long enough.
    // The synth only runs forward, so successive calls must join without gaps.
    void Render(Wave &wave, size_t from, size_t to)
    {
        fluid_synth_write_float(
            Player, int(to - from), wave.Left.data(), int(from), 1, wave.Right.data(), int(from), 1);
    }

    fluid_settings_t *Settings = new_fluid_settings();
    fluid_synth_t *Player = nullptr;
};

struct Event {
    size_t Frame;
    int Key, Force;
};  // Force 0 ends the note

// Players of flesh and blood: never quite together, never quite equally loud.
std::vector<Event> EventsOf(const Score::Voice &voice, double beat, size_t roundFrames, int rounds)
{
    std::vector<Event> events;
    for (int i = 0; i < int(voice.Notes.size()); ++i) {
        const Score::Note &note = voice.Notes[i];
        // Drawn once per note, outside the loop over the rounds: every round is played alike, or
        // the seam would not fit.
        const double late = 0.014 * Grain(i, voice.Program, 1);
        // At least 1, since a force of 0 would end the note instead of starting it.
        const int force = std::clamp(int(127 * note.Force * (0.93 + 0.14 * Grain(i, voice.Program, 2))), 1, 127);
        for (int round = 0; round < rounds; ++round) {
            const size_t start = round * roundFrames + size_t((note.Start * beat + late) * Wave::Rate);
            // Subtracting the delay keeps the end in place: a one-beat note at tempo 120 ends
            // 0.485 s after its written start, however late it began, and leaves a small gap
            // before the next.
            const size_t length = size_t(std::max(0.03, note.Length * beat * 0.97 - late) * Wave::Rate);
            events.push_back({start, note.Key, force});
            events.push_back({start + length, note.Key, 0});
        }
    }
    // Stable, so that events on the same frame keep the order in which they were added.
    std::stable_sort(events.begin(), events.end(), [](const Event &a, const Event &b) { return a.Frame < b.Frame; });
    return events;
}

// Bows and breath: a held note grows and dies away.
int SwellAt(const Score::Voice &voice, double beat)
{
    // The value rises from 78 at the start of a note to 127 and falls back; the power of 0.8 puts
    // the peak at about 42 % of its length. Rests give 79, so there is no jump. Where notes
    // overlap, the first in the list counts.
    for (const Score::Note &note : voice.Notes)
        if (beat >= note.Start && beat < note.Start + note.Length)
            return int(127 * (0.62 + 0.38 * std::sin(3.1416 * std::pow((beat - note.Start) / note.Length, 0.8))));
    return 79;
}

// One round, as it sounds after the round before it; its first moments come out of its own end.
Wave PlayVoice(Synth &synth, const Score &score, const Score::Voice &voice)
{
    // Clears the notes and controllers of the voice before; everything the channel needs has to be
    // set again after it.
    fluid_synth_system_reset(synth.Player);
    fluid_synth_set_channel_type(synth.Player, 0, voice.IsDrums ? CHANNEL_TYPE_DRUM : CHANNEL_TYPE_MELODIC);
    fluid_synth_bank_select(synth.Player, 0, voice.IsDrums ? 128 : 0);
    fluid_synth_program_change(synth.Player, 0, voice.Program);
    // Pan: Side -1 gives 1, 0 gives 64 and 1 gives 127.
    fluid_synth_cc(synth.Player, 0, 10, int(64 + 63 * voice.Side));
    fluid_synth_cc(synth.Player, 0, 91, int(30 + 70 * score.Room));

    const double beat = 60 / score.Tempo;
    const size_t round = size_t(score.Length * beat * Wave::Rate), seam = Wave::Rate / 20, step = 64;
    // Three rounds of events for two rounds and a seam of sound: the seam needs the start of the
    // third.
    const std::vector<Event> events = EventsOf(voice, beat, round, 3);
    Wave played(2 * round + seam);
    auto event = events.begin();
    for (size_t from = 0, to; from < played.Frames(); from = to) {
        for (; event != events.end() && event->Frame <= from; ++event) {
            if (event->Force) fluid_synth_noteon(synth.Player, 0, event->Key, event->Force);
            else fluid_synth_noteoff(synth.Player, 0, event->Key);
        }
        to = from + (voice.Swells ? 1024 : 8192);
        if (voice.Swells) fluid_synth_cc(synth.Player, 0, 11, SwellAt(voice, double(from % round) / Wave::Rate / beat));
        // Stops at the next multiple of 64 after the event: one at frame 100 is sent at 128, one
        // at 128 at 192. This always lies beyond from, so the loop moves on.
        if (event != events.end()) to = std::min(to, (event->Frame / step + 1) * step);
        to = std::min(to, played.Frames());
        synth.Render(played, from, to);
    }

    Wave wave(round);
    // The second round is kept, as it carries the echo of the first. Its first twentieth of a
    // second fades over from the start of the third, which directly follows the last frame kept;
    // so the end runs into the beginning without a click.
    for (size_t i = 0; i < round; ++i) {
        const float part = i < seam ? float(i) / seam : 1;
        const size_t again = i < seam ? 2 * round + i : round + i;
        wave.Left[i] = Mix(played.Left[again], played.Left[round + i], part);
        wave.Right[i] = Mix(played.Right[again], played.Right[round + i], part);
    }
    return wave;
}

}  // namespace

// Instruments differ in loudness by far more than their parts in a piece do: each voice is measured first.
Wave Orchestra::PlayRound(const Score &score) const
{
    Synth synth(soundFont, score.Room);
    Wave piece;
    for (const Score::Voice &voice : score.Voices) {
        const Wave wave = PlayVoice(synth, score, voice);
        // Brings the voice to a loudness of -20 before Volume applies: one measured at -26 is
        // raised by 10^(6/20), about twice.
        const float gain = float(voice.Volume * std::pow(10, (-20 - wave.Loudness(3)) / 20));
        piece.Left.resize(wave.Frames());
        piece.Right.resize(wave.Frames());
        for (size_t i = 0; i < wave.Frames(); ++i) {
            piece.Left[i] += gain * wave.Left[i];
            piece.Right[i] += gain * wave.Right[i];
        }
    }
    return piece;
}

Wave Orchestra::PlayNote(int program, int key, double force, double seconds) const
{
    Synth synth(soundFont, 0.3);  // one of its own: in a used one the echo of the note before still hangs
    fluid_synth_program_change(synth.Player, 0, program);
    fluid_synth_noteon(synth.Player, 0, key, int(127 * force));
    Wave wave(size_t(seconds * Wave::Rate));
    // The key is held for 70 % of the time; the rest is left to the release and the echo.
    const size_t held = wave.Frames() * 7 / 10;
    synth.Render(wave, 0, held);
    fluid_synth_noteoff(synth.Player, 0, key);
    synth.Render(wave, held, wave.Frames());
    return wave;
}
