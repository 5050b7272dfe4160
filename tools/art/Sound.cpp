/*
 * Builds a sound from the steps of a recipe and packs it as a mono Ogg Vorbis file in a string.
 * The constructor picks a method for each step by name; pitched notes go through play(), which
 * runs an instrument function, hisses and blows through noise(), and speech is summed on its own.
 * They mix into samples_ by way of sample(), so steps overlap, except that a song first clears the
 * buffer and makes it circular. Scaling comes last because it needs the final peak, and encoded()
 * reads the scaled result.
 */
#include "Sound.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace art {

namespace {

constexpr int RATE = 32000;

// ---- instruments -------------------------------------------------------------------------------
// Each gives the sound at a phase, counted in whole swings, and a time since the touch.

double swing(double phase) { return std::sin(2 * M_PI * phase); }
/// Begins in a hundredth of a second and ends without a click.
double breath(double time, double length, double attack) {
    // The smallest of three ramps wins: with length 0.2 and attack 0.04 it climbs to 1 by 0.04,
    // holds, then falls from 0.16 to 0 at 0.2. The attack must be above zero, as time starts at 0.
    return std::min({1.0, time / attack, std::max(0.0, (length - time) / 0.04)});
}

double flute(double phase, double time, double length) {
    // Vibrato: shifts the phase by up to 0.004 of a swing, about five times a second, and takes a
    // third of a second to reach full depth.
    const double shake = 0.004 * std::sin(time * 33) * std::min(1.0, time * 3);
    return breath(time, length, 0.04) *
           (swing(phase + shake) + 0.18 * swing(2 * phase) + 0.06 * swing(3 * phase));
}
double pluck(double phase, double time, double) {
    double sum = 0;
    // Overtones start at 1/n and fade faster the higher they are, at a rate of 4.6 for the first
    // and 16.6 for the sixth, so the tone dulls as it rings.
    for (int n = 1; n <= 6; ++n) sum += swing(n * phase) / n * std::exp(-time * (2.2 + 2.4 * n));
    return sum * std::min(1.0, time / 0.004);
}
double bell(double phase, double time, double) {
    // 2.76 and 5.4 are not whole multiples, which gives the metallic ring. The phase must
    // therefore keep counting up: wrapping it to 0..1 would make these two jump.
    return std::min(1.0, time / 0.003) * (0.7 * swing(phase) * std::exp(-time * 3) +
                                          0.2 * swing(2.76 * phase) * std::exp(-time * 6) +
                                          0.05 * swing(5.4 * phase) * std::exp(-time * 12));
}
double reed(double phase, double time, double length) {
    return 0.7 * breath(time, length, 0.02) *
           (swing(phase) + 0.33 * swing(3 * phase) + 0.16 * swing(5 * phase));
}
double wood(double phase, double time, double) {
    return (swing(phase) + 0.4 * swing(2.4 * phase)) * std::exp(-time * 26) *
           std::min(1.0, time / 0.002);
}

using Wave = double (*)(double, double, double);
Wave waveOf(const std::string& name) {
    static const std::map<std::string, Wave> WAVES = {
        {"flute", flute}, {"pluck", pluck}, {"bell", bell}, {"reed", reed}, {"wood", wood}};
    const auto known = WAVES.find(name);
    if (known == WAVES.end()) throw std::invalid_argument("unknown instrument " + name);
    return known->second;
}

/// "A4", "C#5" or a number of swings a second.
double pitchOf(const std::string& name) {
    if (std::isdigit(static_cast<unsigned char>(name[0]))) return std::stod(name);
    // The index in this string is the number of semitones above C, with blanks for the black keys:
    // C is 0, E 4, F 5, A 9.
    static const std::string STEPS = "C D EF G A B";
    int key = int(STEPS.find(name[0]));
    const size_t octave = name.find_first_of("0123456789");
    // A '#' raises the key by one and any other sign before the octave lowers it, so "Bb3" gives
    // 11 - 1 = 10.
    for (size_t i = 1; i < std::min(octave, name.size()); ++i) key += name[i] == '#' ? 1 : -1;
    // Counts in octaves from A4. C5 is -9/12 + 1 = 0.25 octaves up, about 523; without a digit the
    // octave is 4.
    return 440 * std::pow(2, (key - 9) / 12.0 + (octave == name.npos ? 4 : name[octave] - '0') - 4);
}

}  // namespace

Sound::Sound(const Recipe& recipe) {
    using Player = void (Sound::*)(const Step&);
    static const std::map<std::string, Player> PLAYERS = {{"tone", &Sound::tone},
                                                          {"rush", &Sound::rush},
                                                          {"tune", &Sound::tune},
                                                          {"talk", &Sound::talk},
                                                          {"song", &Sound::song}};
    for (const Step& step : recipe.steps) {
        const auto player = PLAYERS.find(step.name());
        if (player == PLAYERS.end()) throw std::invalid_argument("unknown sound " + step.name());
        (this->*player->second)(step);
    }
    finish();
}

// With loops_ set, a position past the end wraps round, so the tail of the last notes rings into
// the beginning; the buffer must already have its size. Otherwise it grows with silence, which can
// move the samples, so use the reference before the next call.
double& Sound::sample(size_t at) {
    if (loops_) return samples_[at % samples_.size()];
    if (at >= samples_.size()) samples_.resize(at + 1);
    return samples_[at];
}

void Sound::play(Wave wave, const Note& note) {
    // These two die away by themselves, so they get 0.9 seconds past the written length. A glide
    // still ends at the written length, hence the clamp on part.
    const bool rings = wave == pluck || wave == bell;
    const double length = rings ? note.length + 0.9 : note.length;
    double phase = 0;
    for (int i = 0; i < int(length * RATE); ++i) {
        const double time = double(i) / RATE, part = time / note.length;
        // Glides by ratio, so equal times cover equal intervals: 400 to 800 passes 566 halfway. A
        // glide of 0 means a steady pitch.
        const double pitch =
            note.glide > 0 ? note.pitch * std::pow(note.glide / note.pitch, std::min(1.0, part))
                           : note.pitch;
        // Summing the phase keeps the wave unbroken and in tune while the pitch moves; multiplying
        // pitch by time would not.
        phase += pitch / RATE;
        const double end = std::min(1.0, (length - time) / 0.05);
        sample(size_t((note.at + time) * RATE)) += note.volume * end * wave(phase, time, length);
    }
}

/// Wind, sparks and blows: noise that lets through only what is near a pitch.
void Sound::noise(double at, double length, double pitch, double glide, double volume) {
    // The seed comes from the start in milliseconds and the pitch, not from a clock, so noises
    // alike in both are seeded alike.
    Dice dice(uint64_t(at * 1000) + uint64_t(pitch));
    double low = 0, band = 0;
    for (int i = 0; i < int(length * RATE); ++i) {
        const double part = double(i) / RATE / length;
        const double now = pitch * std::pow(glide / pitch, part);
        // The filter would grow without bound at pitches too near the sampling rate, so the pitch
        // is capped at RATE / 7, about 4571.
        const double width = 2 * std::sin(M_PI * std::min(now, RATE / 7.0) / RATE);
        // low must be updated before band uses it; working both out from the old values would make
        // the filter unstable near the cap.
        low += width * band;
        band += width * (dice.between(-1, 1) - low - 0.7 * band);
        const double shape = std::min(1.0, part * 12) * (1 - part) * (1 - part);
        sample(size_t(at * RATE) + size_t(i)) += volume * shape * band;
    }
}

/// "tone bell C6 to=E6 for=.3 at=.1": one note, perhaps gliding.
void Sound::tone(const Step& step) {
    // A missing "to" becomes a glide of 0, which play() takes as steady.
    const std::string end = step.option("to");
    play(waveOf(step.word(0, "bell")),
         {step.number("at", 0), step.number("for", 0.2), pitchOf(step.word(1, "C5")),
          step.number("vol", 0.5), end.empty() ? 0 : pitchOf(end)});
}

/// "rush 800 to=3000 for=.3": a breath of noise.
void Sound::rush(const Step& step) {
    const double pitch = std::stod(step.word(0, "1000"));
    noise(step.number("at", 0), step.number("for", 0.2), pitch, step.number("to", pitch),
          step.number("vol", 0.8));
}

/// "tune bell C5,E5,G5 gap=.08": notes one after another.
void Sound::tune(const Step& step) {
    double at = step.number("at", 0);
    for (const std::string& name : split(step.word(1, "C5"), ',')) {
        if (name != "-")
            play(waveOf(step.word(0, "bell")),
                 {at, step.number("for", 0.2), pitchOf(name), step.number("vol", 0.4)});
        // The gap runs from start to start, so notes longer than it overlap. A "-" plays nothing
        // but still takes its gap.
        at += step.number("gap", 0.09);
    }
}

/// Somebody says something in no language: syllables of a voice as high as its number makes it.
void Sound::talk(const Step& step) {
    const std::string id = step.option("id", "1"), what = step.word(0, "hello");
    const double voice = 190 + double(hashOf(id) % 260), excited = what.find("combo") != what.npos;
    // Seeded by words and speaker, so the same phrase from the same id is seeded the same. Adding
    // or reordering draws below changes how phrases sound.
    Dice dice(hashOf(what + id));
    const int syllables = 3 + dice.of(3) + int(excited);
    double at = 0;
    for (int i = 0; i < syllables; ++i) {
        const double length = dice.between(0.07, 0.13) * (i + 1 == syllables ? 1.8 : 1);
        const double pitch = voice * dice.between(0.9, 1.25) * (1 + 0.3 * excited);
        // The last syllable falls to 0.8 of its pitch, or rises to 1.35 when excited; the others
        // drift a little.
        const double end =
            pitch * (i + 1 == syllables ? (excited ? 1.35 : 0.8) : dice.between(0.9, 1.15));
        const double open = dice.between(2, 5);  // which overtones the mouth lets through
        double phase = 0;
        for (int k = 0; k < int(length * RATE); ++k) {
            const double time = double(k) / RATE;
            phase += pitch * std::pow(end / pitch, time / length) / RATE;
            double sum = 0;
            // Overtones weigh less the further they lie from open: at open = 3 the second and
            // fourth get 0.41 of the third's weight, before the division by the root of n.
            for (int n = 1; n < 9; ++n)
                sum += swing(n * phase) * std::exp(-std::abs(n - open) * 0.9) / std::sqrt(n);
            sample(size_t((at + time) * RATE)) += 0.3 * sum * breath(time, length, 0.015);
        }
        at += length + dice.between(0.01, 0.05);
    }
}

/// "song bpm=96 bar=8 lead=flute beat=light form=AAB chords=C,Am,F,G/… a=E5.2,G5.2,… b=…": a tune
/// in eighths over broken chords; the part after a slash in the chords belongs to b.
void Sound::song(const Step& step) {
    // A beat is two eighths, so 96 beats a minute give 30 / 96 = 0.3125 seconds.
    const double eighth = 30 / step.number("bpm", 96);
    const int bar = int(step.number("bar", 8));
    const std::vector<std::string> harmonies = split(step.option("chords", "C,F,C,G"), '/');
    const std::string form = step.option("form", "AABA"), beat = step.option("beat");
    const Wave lead = waveOf(step.option("lead", "flute")),
               below = waveOf(step.option("below", "pluck"));
    std::vector<std::vector<std::string>> chords;
    for (const std::string& part : harmonies) chords.push_back(split(part, ','));
    size_t bars = 0;
    // One chord fills one bar. Letters pick chord groups in turn, wrapping round, so a single
    // group serves the whole form. This count must match the loops below, or the music would not
    // fit the circular buffer.
    for (const char part : form) bars += chords[size_t(part - 'A') % chords.size()].size();
    loops_ = true;
    // Drops whatever earlier steps had mixed in; later steps are laid over the song.
    samples_.assign(size_t(double(bars) * bar * eighth * RATE), 0);
    double at = 0;
    for (const char part : form) {
        // The melody keeps its own clock, and the chords alone move at. A melody longer than its
        // chords runs on over the next part.
        double note = at;
        for (const std::string& name : split(step.option(part == 'A' ? "a" : "b"), ',')) {
            const size_t dot = name.find('.');
            // The number after the dot is a length in eighths: "E5.2" lasts two, "E5" one.
            const double length = (dot == name.npos ? 1 : std::stod(name.substr(dot + 1))) * eighth;
            if (name[0] != '-')
                play(lead, {note, length * 0.95, pitchOf(name.substr(0, dot)), 0.26});
            note += length;
        }
        for (const std::string& chord : chords[size_t(part - 'A') % chords.size()]) {
            const bool minor = chord.ends_with('m');
            // Subtracting the bool cuts off the "m": "Am" becomes "A3", 220.
            const double root = pitchOf(chord.substr(0, chord.size() - minor) + "3");
            const double tones[] = {1, std::pow(2, 7 / 12.0), 2,
                                    2 * std::pow(2, (minor ? 3 : 4) / 12.0)};
            play(below, {at, eighth * 3, root / 2, 0.3});
            for (int i = 0; i < bar; ++i) {
                const double time = at + i * eighth;
                // In a bar of eight only the odd eighths sound: octave, fifth, root, then the
                // third above the octave. The whole-number division makes this order. A bar of six
                // plays on every eighth.
                if (i % 2 || bar == 6)
                    play(below, {time, eighth, root * tones[(i * 3 / 2 + 1) % 4], 0.12});
                if (beat.empty()) continue;
                // A short flute note dropping from 95 to 45 serves as the drum.
                if (i % (beat == "march" ? 2 : 4) == 0) play(flute, {time, 0.1, 95, 0.4, 45});
                if (i % 4 == 2)
                    noise(time, beat == "march" ? 0.12 : 0.05, 2600, 1800,
                          beat == "march" ? 0.32 : 0.16);
                if (i % 2) noise(time, 0.03, 4300, 4300, 0.1);
            }
            at += bar * eighth;
        }
    }
}

/// Nothing is louder than the rest, and nothing clips.
void Sound::finish() {
    // The floor keeps silence from dividing by zero.
    double peak = 0.01;
    for (const double value : samples_) peak = std::max(peak, std::abs(value));
    for (double& value : samples_) value *= (loops_ ? 0.6 : 0.7) / peak;
}

std::string Sound::encoded() const {
    vorbis_info info;
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, 1, RATE, 0.2F)) throw std::runtime_error("no sound encoder");
    vorbis_dsp_state state;
    vorbis_block block;
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);

    std::string file;
    ogg_page page;
    ogg_packet heads[3];
    vorbis_analysis_headerout(&state, &comment, &heads[0], &heads[1], &heads[2]);
    for (ogg_packet& head : heads) ogg_stream_packetin(&stream, &head);
    const auto write = [&](auto next) {
        while (next(&stream, &page)) {
            file.append(reinterpret_cast<char*>(page.header), size_t(page.header_len));
            file.append(reinterpret_cast<char*>(page.body), size_t(page.body_len));
        }
    };
    // Vorbis in Ogg wants the audio to begin on a fresh page, so the headers are flushed out even
    // though their page is not full.
    write(ogg_stream_flush);
    constexpr size_t PIECE = 4096;
    // The <= allows a pass with count 0 when the size is a multiple of PIECE; writing 0 samples is
    // what tells the encoder the stream has ended. A shorter last piece sends that mark
    // separately: 10000 samples go as 4096, 4096, 1808, then 0.
    for (size_t at = 0; at <= samples_.size(); at += PIECE) {
        const size_t count = std::min(PIECE, samples_.size() - at);
        float* const buffer = vorbis_analysis_buffer(&state, int(PIECE))[0];
        std::copy_n(samples_.begin() + long(at), count, buffer);
        vorbis_analysis_wrote(&state, int(count));
        if (count && count < PIECE) vorbis_analysis_wrote(&state, 0);
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet);) {
                ogg_stream_packetin(&stream, &packet);
                write(ogg_stream_pageout);
            }
        }
        if (count < PIECE) break;
    }
    write(ogg_stream_flush);
    // The block and the encoder state depend on info, so info is cleared last.
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return file;
}

}  // namespace art
