// make_sounds RECIPES OUT makes the game's sounds from a table of recipes. Each clip is the sum of its layers. The top
// of sounds.txt explains how to write a recipe.
#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <numbers>
#include <numeric>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

namespace {
// Every length in seconds becomes a number of samples at this rate, so 0.1 seconds is 4410
// samples.
constexpr int kSampleRate = 44100;
constexpr double kTwoPi = 2 * std::numbers::pi;
using Samples = std::vector<double>;

// ── reading the recipes ──

struct RecipeLine {
    std::string head;  // the clip's name, or the layer's source
    // A word without an equals sign is stored with an empty value, which is how a bare flag such
    // as music is recorded. A repeated key keeps its last value.
    std::map<std::string, std::string> values;

    bool Has(const std::string& key) const { return values.contains(key); }
    std::string Text(const std::string& key) const { return Has(key) ? values.at(key) : ""; }
    // The default covers only a missing key. A key that is present with an empty or non-numeric
    // value makes std::stod throw, and main then reports the clip as failed.
    double Number(const std::string& key, double defaultValue) const {
        return Has(key) ? std::stod(values.at(key)) : defaultValue;
    }
};

// The layers keep the order of the file. They draw from one sequence of random numbers, so moving
// a layer also changes the rolls that the others get.
struct Recipe {
    RecipeLine clip;
    std::vector<RecipeLine> layers;
};

// Reads a line such as: head word key=value key="several words"
RecipeLine ParseRecipeLine(const std::string& line) {
    RecipeLine parsed;
    for (std::size_t at = 0; at < line.size();) {
        at = line.find_first_not_of(' ', at);
        if (at == line.npos) break;
        std::size_t end = std::min(line.find(' ', at), line.size());
        const std::size_t quote = line.find('"', at);
        // A quote that opens inside the word moves its end to just after the closing quote, so
        // notes="C4 E4" stays one word despite the space. Without a closing quote, the word runs
        // to the end of the line.
        if (quote < end) end = std::min(line.find('"', quote + 1), line.size() - 1) + 1;
        std::string word = line.substr(at, end - at);
        std::erase(word, '"');
        const auto equals = word.find('=');
        if (parsed.head.empty()) {
            parsed.head = word;
        } else {
            // Only the first equals sign separates key and value; later ones belong to the value.
            parsed.values[word.substr(0, equals)] = equals == word.npos ? "" : word.substr(equals + 1);
        }
        at = end;
    }
    return parsed;
}

// Indentation decides what a line is: text in the first column starts a clip, and a line that
// begins with a space adds a layer to the latest clip. A clip line must therefore come before the
// first layer. A file that can't be opened gives an empty list, which main treats as a failure.
std::vector<Recipe> ReadRecipes(const char* file) {
    std::vector<Recipe> recipes;
    std::ifstream in(file);
    for (std::string line; std::getline(in, line);) {
        // The blank test comes first because front() needs a line that isn't empty. A # marks a
        // comment only in the first column.
        if (line.find_first_not_of(' ') == line.npos || line.front() == '#') continue;
        if (line.front() != ' ') {
            recipes.push_back({ParseRecipeLine(line), {}});
        } else {
            recipes.back().layers.push_back(ParseRecipeLine(line));
        }
    }
    return recipes;
}

// Never returns empty parts: a separator starts a new part only when the current one has text, and
// an empty last part is dropped. Empty text gives an empty list.
std::vector<std::string> Split(const std::string& text, char separator) {
    std::vector<std::string> parts(1);
    for (const char letter : text) {
        if (letter != separator) {
            parts.back() += letter;
        } else if (!parts.back().empty()) {
            parts.emplace_back();
        }
    }
    if (parts.back().empty()) parts.pop_back();
    return parts;
}

// The frequency of a note such as "C4", "F#3" or "Bb5". A plain number is already in hertz.
double ParseFrequency(const std::string& note) {
    if (note.empty()) return 0;
    if (std::isdigit(static_cast<unsigned char>(note[0]))) return std::stod(note);
    // The position of a letter in this string is its distance from C in semitones, with spaces
    // where the black keys lie: C is 0, E is 4, F is 5, A is 9 and B is 11.
    const std::string names = "C D EF G A B";
    double semitone = static_cast<double>(names.find(note[0]));
    std::size_t at = 1;
    if (note[at] == '#') ++semitone, ++at;
    if (note[at] == 'b') --semitone, ++at;
    // A4 is the reference at 440 Hz, hence the 9 and the 4. C4 gives 440 * 2^(-9/12), about 261.6
    // Hz. Bb5 has semitone 10 and gives 440 * 2^(1/12 + 1), about 932.3 Hz.
    return 440 * std::exp2((semitone - 9) / 12 + std::stod(note.substr(at)) - 4);
}

// ── helpers ──

class Dice {
public:
    // Hashes the seed text with FNV-1a to get the first state, so the same text gives the same
    // rolls on every run, whichever thread does the work.
    explicit Dice(const std::string& seed) {
        for (const char letter : seed) state_ = (state_ ^ static_cast<unsigned char>(letter)) * 1099511628211u;
    }
    // A xorshift generator: each roll advances the state, so an added or removed roll changes all
    // the later ones. The top 53 bits, divided by 2^52, give 0 to just under 2, and the
    // subtraction moves that to -1 up to just under 1.
    double Roll() {  // -1 to 1
        state_ ^= state_ << 13;
        state_ ^= state_ >> 7;
        state_ ^= state_ << 17;
        return static_cast<double>(state_ >> 11) / static_cast<double>(1ull << 52) - 1;
    }

private:
    std::uint64_t state_ = 14695981039346656037u;
};

// A state-variable filter, which yields a band-pass and a low-pass signal from the same two state
// values. Each signal needs its own instance, fed sample by sample in order. The frequency may
// change with every sample, which the glides and gusts rely on.
class BandPassFilter {
public:
    double Process(double in, double frequency, double sharpness) {
        // The cap of 6300 Hz keeps f below about 0.87. This kind of filter becomes unstable when f
        // grows too large.
        const double f = 2 * std::sin(std::numbers::pi * std::min(frequency, kSampleRate / 7.0) / kSampleRate);
        low_ += f * band_;
        const double high = in - low_ - band_ / sharpness;
        band_ += f * high;
        return band_;
    }
    // Gives the low-pass value of the latest Process call, so Process must run first for each
    // sample.
    double LowPass() const { return low_; }

private:
    double low_ = 0, band_ = 0;
};

// Negative lengths become 0 before the conversion, because converting a negative double to an
// unsigned type is undefined. Fractions of a sample are cut off.
std::size_t SampleCount(double seconds) { return static_cast<std::size_t>(std::max(seconds, 0.0) * kSampleRate); }

// ── sources: each function returns one note ──

struct Note {
    double frequency, to;  // hertz; the note glides from one to the other
    double seconds;
    // The layer and the dice are borrowed, so both must outlive the note. Making the note advances
    // the shared dice.
    const RecipeLine& layer;
    Dice& dice;
    bool loop;  // the sound must go on without a break when it starts again

    // The glide covers equal musical intervals in equal times: from 200 to 800 Hz, it is at 400 Hz
    // halfway. The start frequency must not be 0, since it is a divisor.
    double FrequencyAt(double fraction) const { return frequency * std::pow(to / frequency, fraction); }
};

struct Partial {
    double ratio, volume, decay;  // frequency (ratio) and decay are relative to those of the note
};

Samples SumOfPartials(const Note& note, const std::vector<Partial>& partials, double decay) {
    Samples out(SampleCount(note.seconds));
    const double vibrato = note.layer.Number("vibrato", 0);
    for (const Partial& partial : partials) {
        // The phase is summed up from the frequency of each sample. Computing it from the time
        // alone would distort the pitch while the note glides or vibrates.
        double phase = 0;
        for (std::size_t i = 0; i < out.size(); ++i) {
            const double t = static_cast<double>(i) / kSampleRate;
            // The vibrato swings 5.5 times a second and reaches its full depth after a quarter of
            // a second.
            const double bend = 1 + vibrato * std::sin(kTwoPi * 5.5 * t) * std::min(t * 4, 1.0);
            const double frequency =
                note.FrequencyAt(static_cast<double>(i) / static_cast<double>(out.size())) * partial.ratio * bend;
            // Tones above half the sample rate would fold back as false lower ones, so a partial
            // stops for the rest of the note once it passes about 20045 Hz.
            if (frequency > kSampleRate / 2.2) break;
            phase += frequency / kSampleRate;
            // The volume falls to 1/e after decay * partial.decay seconds. With a decay of 0.5, a
            // partial with 0.2 gets there in 0.1 seconds.
            out[i] += std::sin(kTwoPi * phase) * partial.volume * std::exp(-t / (decay * partial.decay));
        }
    }
    return out;
}

// A plucked string: a short noise goes round in a delay line, which smooths it each time (Karplus-Strong).
Samples PluckedString(const Note& note) {
    Samples out(SampleCount(note.seconds));
    // One trip round the delay line must last one period of the tone. The averaging of neighbours
    // below adds half a sample of delay, which is taken off here. At 440 Hz the period is 100.23
    // samples, so length is 99.73: a line of 100 values, read with a fraction of 0.73 between the
    // delays of 100 and 99 samples. Only the note's first frequency is used, so a plucked note
    // doesn't glide.
    const double length = kSampleRate / note.frequency - 0.5;
    const auto wholeSamples = static_cast<std::size_t>(length);
    const double fraction = length - static_cast<double>(wholeSamples);
    Samples delayLine(wholeSamples + 1);
    double smoothed = 0;
    for (double& value : delayLine) value = smoothed = smoothed * 0.5 + note.dice.Roll() * 0.5;
    // The mean is removed because the averaging doesn't weaken a constant offset; it would go
    // round with the tone and fade only through the damping.
    const double mean =
        std::accumulate(delayLine.begin(), delayLine.end(), 0.0) / static_cast<double>(delayLine.size());
    for (double& value : delayLine) value -= mean;
    // The string goes round about frequency times a second, so this factor per trip brings it to
    // 1/e after d seconds.
    const double damping = std::exp(-1 / (note.frequency * note.layer.Number("d", 1.2)));
    double last = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const std::size_t at = i % delayLine.size();
        const double now = delayLine[at] * fraction + delayLine[(at + 1) % delayLine.size()] * (1 - fraction);
        out[i] = now * 2;
        delayLine[at] = damping * (now + last) / 2;
        last = now;
    }
    return out;
}

// Three sawtooth waves, slightly out of tune with each other, behind a low-pass filter. This sounds like strings or, if
// the filter opens and closes during the note, like a horn.
Samples FilteredSawtooth(const Note& note, bool horn) {
    Samples out(SampleCount(note.seconds));
    BandPassFilter filter;
    // The different starting phases keep the three waves from jumping at the same moment when the
    // note begins.
    double phases[3] = {0.1, 0.4, 0.8};
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = static_cast<double>(i) / kSampleRate;
        const double frequency = note.FrequencyAt(static_cast<double>(i) / static_cast<double>(out.size()));
        double sum = 0;
        for (int k = 0; k < 3; ++k) {
            // The outer waves are 0.4 percent below and above the middle one, or 0.2 percent for a
            // horn. At 440 Hz that is 438.24 and 441.76 Hz for strings.
            phases[k] += frequency * (1 + (k - 1) * (horn ? 0.002 : 0.004)) / kSampleRate;
            sum += 2 * (phases[k] - std::floor(phases[k])) - 1;
        }
        // The filter frequency is a multiple of the note's frequency, so the tone colour stays
        // alike over the range. A horn starts at 2, reaches about 5.5 after 0.06 seconds and sinks
        // back towards 2; strings stay at 3.
        const double open = horn ? 2 + 4 * std::min(t / 0.06, 1.0) * std::exp(-t / 0.5) : 3;
        filter.Process(sum / 3, frequency * open, 0.8);
        out[i] = filter.LowPass();
    }
    return out;
}

Samples MakeNoise(const Note& note) {
    Samples out(SampleCount(note.seconds));
    const double sharpness = note.layer.Number("q", 1), gusts = note.layer.Number("gusts", 0);
    Samples raw(out.size());
    // The noise is rolled once, ahead of the filtering, so that both rounds of a loop filter the
    // same samples.
    for (double& value : raw) value = note.dice.Roll();
    BandPassFilter first, second;
    // Loops are filtered twice. The second time starts with the state in which the filters ended the first time, so
    // that the loop has no audible seam.
    for (int round = note.loop ? 0 : 1; round < 2; ++round) {
        for (std::size_t i = 0; i < out.size(); ++i) {
            const double fraction = static_cast<double>(i) / static_cast<double>(out.size());
            // The two waves add up to between -1 and 1. For a loop, gusts should be a whole
            // number: both waves then complete whole cycles, and the end meets the beginning.
            const double gust = gusts > 0 ? 0.6 * std::sin(kTwoPi * gusts * fraction) +
                                                0.4 * std::sin(kTwoPi * (gusts * 2 + 1) * fraction)
                                          : 0;
            // A loop stays at its first frequency, because a glide would jump back at the seam.
            // Gusts move the frequency by up to 0.7 octaves either way.
            const double frequency = note.FrequencyAt(note.loop ? 0 : fraction) * std::exp2(gust * 0.7);
            const double filteredOnce = first.Process(raw[i], frequency, sharpness);
            out[i] = second.Process(filteredOnce, frequency, sharpness) * (1 + gust * 0.6) * 2;
        }
    }
    return out;
}

// One voice of a crowd: a buzz, filtered to sound like a vowel.
Samples VowelVoice(const Note& note, double pitch, double bend) {
    // Each vowel is given by three resonance frequencies in hertz. The table is read-only and
    // shared by the worker threads. An unknown vowel makes at() throw, which fails the clip.
    static const std::map<std::string, std::array<double, 3>> vowels = {
        {"a", {800, 1250, 2700}}, {"o", {480, 850, 2500}}, {"u", {320, 700, 2300}}, {"e", {550, 1900, 2600}}};
    const auto& from = vowels.at(note.layer.Has("vowel") ? note.layer.Text("vowel") : "a");
    const auto& to = note.layer.Has("vowelTo") ? vowels.at(note.layer.Text("vowelTo")) : from;
    Samples out(SampleCount(note.seconds));
    BandPassFilter mouth[3];
    // These rolls make each voice differ: its pitch wavers 1 to 5 times a second, and its
    // resonances are shifted by up to 12 percent, like a smaller or larger mouth.
    const double slow = 3 + 2 * note.dice.Roll(), size = 1 + 0.12 * note.dice.Roll();
    double phase = note.dice.Roll();
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double fraction = static_cast<double>(i) / static_cast<double>(out.size());
        phase += pitch * std::pow(bend, fraction) * (1 + 0.015 * std::sin(kTwoPi * slow * fraction * note.seconds)) /
                 kSampleRate;
        // A falling sawtooth stands for the vocal cords, and the added noise for breath.
        const double buzz = 1 - 2 * (phase - std::floor(phase)) + 0.5 * note.dice.Roll();
        for (int k = 0; k < 3; ++k) {
            // The resonances slide from one vowel to the other during the note. The second and
            // third count a half and a third as much as the first.
            out[i] += mouth[k].Process(buzz, (from[k] + (to[k] - from[k]) * fraction) * size, 7) / (k + 1);
        }
    }
    return out;
}

Samples MakeCrowd(const Note& note) {
    Samples out(SampleCount(note.seconds));
    const int voiceCount = static_cast<int>(note.layer.Number("heads", 30));
    for (int head = 0; head < voiceCount; ++head) {
        // Voices enter at random within the first part of the note, by default the first quarter,
        // and are shortened by their delay so that they end together. In a note of 2 seconds the
        // latest voice starts after 0.5 seconds.
        const double delay = (note.dice.Roll() + 1) / 2 * note.layer.Number("late", 0.25) * note.seconds;
        // Voices lie up to 0.9 octaves above or below the note.
        const double pitch = note.frequency * std::exp2(note.dice.Roll() * 0.9);
        const Note voiceNote{note.frequency, note.to, note.seconds - delay, note.layer, note.dice, false};
        const Samples voice = VowelVoice(voiceNote, pitch, note.to / note.frequency * (1 + 0.15 * note.dice.Roll()));
        const std::size_t start = SampleCount(delay);
        const double loud = 0.6 + 0.4 * note.dice.Roll();
        for (std::size_t i = 0; i < voice.size() && start + i < out.size(); ++i) {
            const double fraction = static_cast<double>(i) / static_cast<double>(voice.size());
            // Each voice swells from silence, is loudest after a quarter of its length and fades
            // to silence again. Independent voices add up in power rather than in amplitude, so
            // dividing by the square root of their number keeps the loudness about the same for
            // any crowd size.
            out[start + i] +=
                voice[i] * loud * std::sin(std::numbers::pi * std::sqrt(fraction)) / std::sqrt(voiceCount);
        }
    }
    return out;
}

// Picks the source by the layer's head word. The sources built from partials and the plucked
// string apply the decay d themselves; for the others, AddNote does so. An unknown word throws,
// which fails this clip but not the rest.
Samples MakeNote(const std::string& source, const Note& note) {
    // Without d the decay is so long that the note keeps its volume until its release.
    const double decay = note.layer.Number("d", 1e9);
    if (source == "sine") return SumOfPartials(note, {{1, 1, 1}}, decay);
    if (source == "soft") return SumOfPartials(note, {{1, 1, 1}, {2, 0.3, 0.7}, {3, 0.15, 0.5}}, decay);
    if (source == "reed") return SumOfPartials(note, {{1, 1, 1}, {3, 0.33, 0.8}, {5, 0.2, 0.6}, {7, 0.14, 0.5}}, decay);
    if (source == "wood") return SumOfPartials(note, {{1, 1, 1}, {3.93, 0.35, 0.3}, {9.2, 0.12, 0.12}}, decay);
    if (source == "bell") {
        return SumOfPartials(
            note, {{0.5, 0.25, 1.2}, {1, 1, 1}, {1.19, 0.3, 0.7}, {2.0, 0.5, 0.6}, {2.74, 0.35, 0.4}, {5.4, 0.2, 0.2}},
            decay);
    }
    if (source == "metal")
        return SumOfPartials(note, {{1, 1, 1}, {1.47, 0.7, 0.8}, {2.09, 0.5, 0.6}, {2.56, 0.5, 0.5}}, decay);
    if (source == "pluck") return PluckedString(note);
    if (source == "strings") return FilteredSawtooth(note, false);
    if (source == "horn") return FilteredSawtooth(note, true);
    if (source == "noise") return MakeNoise(note);
    if (source == "crowd") return MakeCrowd(note);
    throw std::invalid_argument("unknown source " + source);
}

// ── a clip ──

struct Clip {
    // Left, then right. Both sides must keep the same length, since later steps use the size of
    // the first for both. In a loop that length is fixed before any layer is added.
    Samples sides[2];
    bool loop = false;
};

void AddNote(Clip& clip, double startSeconds, Samples note, const RecipeLine& layer, double volume, double pan) {
    const std::size_t attack = SampleCount(layer.Number("a", 0.001)),
                      release = std::min(SampleCount(layer.Number("r", 0.008)), note.size());
    // A note exactly as long as the loop gets no fades or decay, because they would be heard as a
    // dip or a jump each time the loop restarts.
    const bool fillsLoop = clip.loop && note.size() == clip.sides[0].size();
    const double decay = layer.Number("d", 0);
    // Only the sources that don't decay by themselves are listed; any other would decay twice.
    const bool decays = decay > 0 && (layer.head == "noise" || layer.head == "crowd" || layer.head == "horn" ||
                                      layer.head == "strings");
    for (std::size_t i = 0; i < note.size() && !fillsLoop; ++i) {
        if (i < attack) note[i] *= static_cast<double>(i) / static_cast<double>(attack);
        if (decays && i > attack) note[i] *= std::exp(-static_cast<double>(i - attack) / kSampleRate / decay);
        // The release is at most as long as the note, so a very short note fades over its whole
        // length. A release of 0 never gets here, which avoids a division by zero.
        if (i + release > note.size()) note[i] *= static_cast<double>(note.size() - i) / static_cast<double>(release);
    }
    const std::size_t start = SampleCount(startSeconds);
    for (int side = 0; side < 2; ++side) {
        Samples& target = clip.sides[side];
        if (!clip.loop && target.size() < start + note.size()) target.resize(start + note.size());
        // The squares of the two volumes add up to volume squared, so a sound keeps its power
        // wherever it is placed. In the middle each side gets about 0.71 of the volume. The pan
        // must stay within -1 to 1, or the root of a negative number spoils the samples.
        const double loud = volume * std::sqrt(0.5 + (side == 0 ? -pan : pan) / 2);
        // In a loop, a note that is longer than the rest of the clip goes on at the beginning.
        for (std::size_t i = 0; i < note.size(); ++i) target[(start + i) % target.size()] += note[i] * loud;
    }
}

// Turns the layer's values into a list of notes and adds them to the clip one after another.
// Entries are tones joined by +, a dot for a rest, or a dash that prolongs the note before it.
void AddLayer(Clip& clip, const RecipeLine& layer, Dice& dice) {
    const double step = layer.Number("step", 0.1), looseness = layer.Number("loose", 0),
                 slower = layer.Number("slower", 1);
    std::vector<std::string> notes = Split(layer.Text("notes"), ' ');
    if (layer.Has("chords")) {
        for (const auto& chord : Split(layer.Text("chords"), ' ')) {
            const auto tones = Split(chord, '+');
            for (const auto& toneNumber : Split(layer.Text("pattern"), ' ')) {
                // Pattern numbers start at 1 and wrap around the chord: for C4+E4+G4, the pattern
                // "1 2 3 4" plays C4, E4, G4, C4. A dot as the chord rests for the whole pattern.
                notes.push_back(toneNumber == "." || chord == "." ? "."
                                                                  : tones[(std::stoul(toneNumber) - 1) % tones.size()]);
            }
        }
    }
    if (notes.empty())
        notes.assign(static_cast<std::size_t>(layer.Number("times", 1)), layer.Has("f") ? layer.Text("f") : "440");
    double at = layer.Number("at", 0), gap = step;
    // The gap is multiplied by slower after each entry: a step of 0.1 with slower=2 starts notes
    // at 0, 0.1, 0.3 and 0.7 seconds. Rests and dashes take up time too.
    for (std::size_t i = 0; i < notes.size(); ++i, at += gap, gap *= slower) {
        if (notes[i] == "." || notes[i] == "-") continue;
        double length = layer.Number("len", step);
        // Each dash directly after the note adds one step, so "C4 - - E4" with a step of 0.1 holds
        // C4 for 0.3 seconds.
        for (std::size_t k = i + 1; k < notes.size() && notes[k] == "-"; ++k) length += step;
        for (const auto& tone : Split(notes[i], '+')) {
            const double frequency = ParseFrequency(tone) * std::exp2(layer.Number("spread", 0) * dice.Roll());
            // The glide is kept as a ratio, so it survives the random spread: with f=400 and
            // to=200, a note shifted to 420 Hz ends at 210 Hz. Without f, the ratio is taken from
            // each tone, so all tones head for the same pitch.
            const double to = layer.Has("to") ? ParseFrequency(layer.Text("to")) /
                                                    ParseFrequency(layer.Has("f") ? layer.Text("f") : tone)
                                              : 1;
            const Note note{
                frequency, frequency * to,
                length,    layer,
                dice,      clip.loop && length * kSampleRate >= static_cast<double>(clip.sides[0].size()) - 1};
            // A loose note may move either way by a share of the step, but not to before the start
            // of the clip.
            const double startSeconds = std::max(at + looseness * step * dice.Roll(), 0.0);
            // The power counts entries rather than sounding notes, so rests and dashes also
            // advance the fade.
            const double fade = std::pow(layer.Number("fade", 1), static_cast<double>(i));
            const double pan = layer.Number("pan", 0) + layer.Number("wide", 0) * dice.Roll();
            AddNote(clip, startSeconds, MakeNote(layer.head, note), layer,
                    layer.Number("vol", 1) * fade * (1 + looseness * dice.Roll()), pan);
        }
    }
}

// Adds the sound of a room: repeated echoes, each a little duller than the one before.
void AddReverb(Clip& clip, double amount) {
    if (!clip.loop) {
        // Leaves room for the echoes to die away: an amount of 0.5 adds one second. Whatever stays
        // inaudible is cut off later by TrimAndLevel.
        for (Samples& side : clip.sides) side.resize(side.size() + SampleCount(amount * 2));
    }
    for (int side = 0; side < 2; ++side) {
        Samples& dry = clip.sides[side];
        Samples wet(dry.size());
        for (const int length : {1557, 1617, 1491, 1422, 1277, 1356}) {
            // Each delay line has its own length, about 29 to 37 milliseconds, so that the echoes
            // don't fall together. The right side's lines are 23 samples longer, which makes the
            // room sound wide.
            Samples delayLine(static_cast<std::size_t>(length + side * 23));
            double smoothed = 0;
            std::size_t at = 0;
            for (int round = clip.loop ? 0 : 1; round < 2; ++round) {
                for (std::size_t i = 0; i < dry.size(); ++i, at = (at + 1) % delayLine.size()) {
                    smoothed = delayLine[at] * 0.7 + smoothed * 0.3;
                    wet[i] = (round == 0 ? 0 : wet[i]) + delayLine[at];
                    // The factor for the returning sound must stay below 1, or the echoes would
                    // never die away.
                    delayLine[at] = dry[i] + smoothed * 0.84;
                }
            }
        }
        for (std::size_t i = 0; i < dry.size(); ++i) dry[i] += wet[i] * amount * 0.12;
    }
}

// The loudness of the loudest tenth of a second. Low tones count less, as they do for the ear.
double Loudness(const Clip& clip) {
    const std::size_t window = SampleCount(0.1);
    double loudest = 0, sum = 0, lowPass[2] = {};
    std::vector<double> squares(clip.sides[0].size());
    for (std::size_t i = 0; i < squares.size(); ++i) {
        for (int side = 0; side < 2; ++side) {
            lowPass[side] += (clip.sides[side][i] - lowPass[side]) * 0.035;  // low-pass filter at about 250 Hz
            const double weighted = clip.sides[side][i] - lowPass[side] * 0.8;
            squares[i] += weighted * weighted / 2;
        }
        sum += squares[i];
        // The sum slides along: once the window is full, the square that leaves it is taken off,
        // so no window is added up anew.
        if (i >= window) sum -= squares[i - window];
        loudest = std::max(loudest, sum);
    }
    // The division is by the full window even for a shorter clip, so a very short sound counts as
    // quieter than its own average.
    return std::sqrt(loudest / static_cast<double>(window));
}

void TrimAndLevel(Clip& clip, double loudness) {
    if (!clip.loop) {
        // A sample counts as audible if either side passes the threshold, so both sides are cut at
        // the same places and stay in step.
        const auto isAudible = [&](std::size_t i, double threshold) {
            return std::abs(clip.sides[0][i]) > threshold || std::abs(clip.sides[1][i]) > threshold;
        };
        double peak = 0;
        for (const Samples& side : clip.sides) {
            for (const double value : side) peak = std::max(peak, std::abs(value));
        }
        // The end has a lower threshold than the start, 0.2 against 1 percent of the peak, to keep
        // quiet tails. In a silent clip nothing passes, and the clip becomes empty.
        std::size_t start = 0, end = clip.sides[0].size();
        while (start < end && !isAudible(start, peak * 0.01)) ++start;
        while (end > start && !isAudible(end - 1, peak * 0.002)) --end;
        for (Samples& side : clip.sides) {
            side.assign(side.begin() + static_cast<std::ptrdiff_t>(start),
                        side.begin() + static_cast<std::ptrdiff_t>(end));
            // The cut may fall where the sound isn't quite silent, so the last 400 samples, about
            // 9 milliseconds, fade to exactly 0 to avoid a click.
            const std::size_t fadeLength = std::min<std::size_t>(side.size(), 400);
            for (std::size_t i = 0; i < fadeLength; ++i)
                side[side.size() - 1 - i] *= static_cast<double>(i) / static_cast<double>(fadeLength);
        }
    }
    // Peaks are limited softly to half of full scale, so that short loud sounds keep their force.
    const double factor = loudness / std::max(Loudness(clip), 1e-9);
    for (Samples& side : clip.sides) {
        // Quiet samples pass nearly unchanged, while loud ones are squeezed: 0.1 becomes about
        // 0.099 and 1 becomes about 0.48. The result can't pass 0.5, so SaveWav can convert it to
        // 16 bits without overflow.
        for (double& value : side) value = 0.5 * std::tanh(value * factor / 0.5);
    }
}

void SaveWav(const Clip& clip, const std::filesystem::path& file) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream out(file, std::ios::binary);
    // Writes the lowest byte first, as WAV requires, whatever the byte order of the machine.
    const auto writeNumber = [&](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) out.put(static_cast<char>(value >> (8 * i)));
    };
    const auto size = static_cast<std::uint32_t>(clip.sides[0].size() * 4);
    out << "RIFF";
    // This size leaves out the first 8 bytes of the file, so it is the 44 bytes of header less 8,
    // plus the samples.
    writeNumber(36 + size, 4);
    out << "WAVEfmt ";
    writeNumber(16, 4);
    // Format 1 is plain uncompressed PCM. The numbers after it are the channels, the samples per
    // second, the bytes per second, the bytes for one sample of both sides, and the bits per
    // sample.
    writeNumber(1, 2);
    writeNumber(2, 2);
    writeNumber(kSampleRate, 4);
    writeNumber(kSampleRate * 4, 4);
    writeNumber(4, 2);
    writeNumber(16, 2);
    out << "data";
    writeNumber(size, 4);
    std::vector<std::int16_t> values;
    for (std::size_t i = 0; i < clip.sides[0].size(); ++i) {
        for (const Samples& side : clip.sides)
            values.push_back(static_cast<std::int16_t>(std::lround(side[i] * 32767)));
    }
    // The samples are written as they lie in memory, so this relies on a little-endian machine.
    out.write(reinterpret_cast<const char*>(values.data()), static_cast<std::streamsize>(values.size() * 2));
    // A stream keeps its error state, so this one check also catches a failed open or an earlier
    // failed write.
    if (!out.flush()) throw std::runtime_error("cannot write " + file.string());
}

// The order matters: the room needs the finished mix, and levelling comes last so that the echoes
// count towards the loudness. The clip's name seeds the dice, so renaming a clip changes its
// random details. The name also makes the file's path, so clips in the same folder need different
// names.
void MakeSoundFile(const Recipe& recipe, const std::string& folder) {
    Clip clip;
    Dice dice(recipe.clip.head);
    clip.loop = recipe.clip.Has("loop");
    if (clip.loop) {
        // The length must be set before the layers are added, because AddNote wraps notes around
        // it.
        for (Samples& side : clip.sides) side.resize(SampleCount(recipe.clip.Number("loop", 1)));
    }
    for (const RecipeLine& layer : recipe.layers) AddLayer(clip, layer, dice);
    if (recipe.clip.Has("room")) AddReverb(clip, recipe.clip.Number("room", 0));
    const bool music = recipe.clip.Has("music");
    TrimAndLevel(clip, (music ? 0.07 : 0.11) * recipe.clip.Number("loud", 1));
    SaveWav(clip, std::filesystem::path(folder) / (music ? "Music" : "Sound") / (recipe.clip.head + ".wav"));
}
}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fputs("Usage: make_sounds RECIPES OUT\n", stderr);
        return 2;
    }
    const std::vector<Recipe> recipes = ReadRecipes(argv[1]);
    std::atomic<std::size_t> next = 0;
    // A missing or empty recipe file counts as a failure, not as a run with nothing to do.
    std::atomic<bool> succeeded = !recipes.empty();
    {
        // Leaving the surrounding block joins the threads, so all clips are finished before the
        // result is read.
        std::vector<std::jthread> workers;
        for (int i = 0; i < 4; ++i) {
            workers.emplace_back([&] {
                // The shared counter hands each recipe to exactly one worker, and a worker that
                // finishes early simply takes the next.
                for (std::size_t n = next++; n < recipes.size(); n = next++) {
                    // An exception that left the thread would end the whole program. Caught here,
                    // it marks the run as failed while the other clips are still made.
                    try {
                        MakeSoundFile(recipes[n], argv[2]);
                    } catch (const std::exception& error) {
                        std::fprintf(stderr, "%s: %s: %s\n", argv[1], recipes[n].clip.head.c_str(), error.what());
                        succeeded = false;
                    }
                }
            });
        }
    }
    return succeeded ? 0 : 1;
}
