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
constexpr int kRate = 44100;
constexpr double kTurn = 2 * std::numbers::pi;
using Samples = std::vector<double>;

// ── reading the recipes ──

struct Words {
    std::string head;  // the clip's name, or the layer's source
    std::map<std::string, std::string> values;

    bool Has(const std::string& key) const { return values.contains(key); }
    std::string Text(const std::string& key) const { return Has(key) ? values.at(key) : ""; }
    double Number(const std::string& key, double otherwise) const {
        return Has(key) ? std::stod(values.at(key)) : otherwise;
    }
};

struct Recipe {
    Words clip;
    std::vector<Words> layers;
};

// Reads a line such as: head word key=value key="several words"
Words Parse(const std::string& line) {
    Words words;
    for (std::size_t at = 0; at < line.size();) {
        at = line.find_first_not_of(' ', at);
        if (at == line.npos) break;
        std::size_t end = std::min(line.find(' ', at), line.size());
        const std::size_t quote = line.find('"', at);
        if (quote < end) end = std::min(line.find('"', quote + 1), line.size() - 1) + 1;
        std::string word = line.substr(at, end - at);
        std::erase(word, '"');
        const auto equals = word.find('=');
        if (words.head.empty()) {
            words.head = word;
        } else {
            words.values[word.substr(0, equals)] = equals == word.npos ? "" : word.substr(equals + 1);
        }
        at = end;
    }
    return words;
}

std::vector<Recipe> Read(const char* file) {
    std::vector<Recipe> recipes;
    std::ifstream in(file);
    for (std::string line; std::getline(in, line);) {
        if (line.find_first_not_of(' ') == line.npos || line.front() == '#') continue;
        if (line.front() != ' ') {
            recipes.push_back({Parse(line), {}});
        } else {
            recipes.back().layers.push_back(Parse(line));
        }
    }
    return recipes;
}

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
double Frequency(const std::string& note) {
    if (note.empty()) return 0;
    if (std::isdigit(static_cast<unsigned char>(note[0]))) return std::stod(note);
    const std::string names = "C D EF G A B";
    double step = static_cast<double>(names.find(note[0]));
    std::size_t at = 1;
    if (note[at] == '#') ++step, ++at;
    if (note[at] == 'b') --step, ++at;
    return 440 * std::exp2((step - 9) / 12 + std::stod(note.substr(at)) - 4);
}

// ── helpers ──

class Dice {
public:
    explicit Dice(const std::string& seed) {
        for (const char letter : seed) state_ = (state_ ^ static_cast<unsigned char>(letter)) * 1099511628211u;
    }
    double Roll() {  // -1 to 1
        state_ ^= state_ << 13;
        state_ ^= state_ >> 7;
        state_ ^= state_ << 17;
        return static_cast<double>(state_ >> 11) / static_cast<double>(1ull << 52) - 1;
    }

private:
    std::uint64_t state_ = 14695981039346656037u;
};

class BandPassFilter {
public:
    double Pass(double in, double frequency, double sharpness) {
        const double f = 2 * std::sin(std::numbers::pi * std::min(frequency, kRate / 7.0) / kRate);
        low_ += f * band_;
        const double high = in - low_ - band_ / sharpness;
        band_ += f * high;
        return band_;
    }
    double Low() const { return low_; }

private:
    double low_ = 0, band_ = 0;
};

std::size_t Frames(double seconds) { return static_cast<std::size_t>(std::max(seconds, 0.0) * kRate); }

// ── sources: each function returns one note ──

struct Note {
    double frequency, to;  // hertz; the note glides from one to the other
    double seconds;
    const Words& words;
    Dice& dice;
    bool loop;  // the sound must go on without a break when it starts again

    double At(double part) const { return frequency * std::pow(to / frequency, part); }
};

struct Partial {
    double ratio, volume, decay;  // frequency (ratio) and decay are relative to those of the note
};

Samples SumOfPartials(const Note& note, const std::vector<Partial>& partials, double decay) {
    Samples out(Frames(note.seconds));
    const double vibrato = note.words.Number("vibrato", 0);
    for (const Partial& partial : partials) {
        double phase = 0;
        for (std::size_t i = 0; i < out.size(); ++i) {
            const double t = static_cast<double>(i) / kRate;
            const double bend = 1 + vibrato * std::sin(kTurn * 5.5 * t) * std::min(t * 4, 1.0);
            const double frequency =
                note.At(static_cast<double>(i) / static_cast<double>(out.size())) * partial.ratio * bend;
            if (frequency > kRate / 2.2) break;
            phase += frequency / kRate;
            out[i] += std::sin(kTurn * phase) * partial.volume * std::exp(-t / (decay * partial.decay));
        }
    }
    return out;
}

// A plucked string: a short noise goes round in a delay line, which smooths it each time (Karplus-Strong).
Samples PluckedString(const Note& note) {
    Samples out(Frames(note.seconds));
    const double length = kRate / note.frequency - 0.5;
    const auto whole = static_cast<std::size_t>(length);
    const double part = length - static_cast<double>(whole);
    Samples line(whole + 1);
    double soft = 0;
    for (double& value : line) value = soft = soft * 0.5 + note.dice.Roll() * 0.5;
    const double mean = std::accumulate(line.begin(), line.end(), 0.0) / static_cast<double>(line.size());
    for (double& value : line) value -= mean;
    const double keep = std::exp(-1 / (note.frequency * note.words.Number("d", 1.2)));
    double last = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const std::size_t at = i % line.size();
        const double now = line[at] * part + line[(at + 1) % line.size()] * (1 - part);
        out[i] = now * 2;
        line[at] = keep * (now + last) / 2;
        last = now;
    }
    return out;
}

// Three sawtooth waves, slightly out of tune with each other, behind a low-pass filter. This sounds like strings or, if
// the filter opens and closes during the note, like a horn.
Samples FilteredSawtooth(const Note& note, bool horn) {
    Samples out(Frames(note.seconds));
    BandPassFilter filter;
    double phases[3] = {0.1, 0.4, 0.8};
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        const double frequency = note.At(static_cast<double>(i) / static_cast<double>(out.size()));
        double sum = 0;
        for (int k = 0; k < 3; ++k) {
            phases[k] += frequency * (1 + (k - 1) * (horn ? 0.002 : 0.004)) / kRate;
            sum += 2 * (phases[k] - std::floor(phases[k])) - 1;
        }
        const double open = horn ? 2 + 4 * std::min(t / 0.06, 1.0) * std::exp(-t / 0.5) : 3;
        filter.Pass(sum / 3, frequency * open, 0.8);
        out[i] = filter.Low();
    }
    return out;
}

Samples Noise(const Note& note) {
    Samples out(Frames(note.seconds));
    const double sharpness = note.words.Number("q", 1), gusts = note.words.Number("gusts", 0);
    Samples raw(out.size());
    for (double& value : raw) value = note.dice.Roll();
    BandPassFilter first, second;
    // Loops are filtered twice. The second time starts with the state in which the filters ended the first time, so
    // that the loop has no audible seam.
    for (int round = note.loop ? 0 : 1; round < 2; ++round) {
        for (std::size_t i = 0; i < out.size(); ++i) {
            const double part = static_cast<double>(i) / static_cast<double>(out.size());
            const double gust =
                gusts > 0 ? 0.6 * std::sin(kTurn * gusts * part) + 0.4 * std::sin(kTurn * (gusts * 2 + 1) * part) : 0;
            const double frequency = note.At(note.loop ? 0 : part) * std::exp2(gust * 0.7);
            const double once = first.Pass(raw[i], frequency, sharpness);
            out[i] = second.Pass(once, frequency, sharpness) * (1 + gust * 0.6) * 2;
        }
    }
    return out;
}

// One voice of a crowd: a buzz, filtered to sound like a vowel.
Samples VowelVoice(const Note& note, double pitch, double bend) {
    static const std::map<std::string, std::array<double, 3>> vowels = {
        {"a", {800, 1250, 2700}}, {"o", {480, 850, 2500}}, {"u", {320, 700, 2300}}, {"e", {550, 1900, 2600}}};
    const auto& from = vowels.at(note.words.Has("vowel") ? note.words.Text("vowel") : "a");
    const auto& to = note.words.Has("vowelTo") ? vowels.at(note.words.Text("vowelTo")) : from;
    Samples out(Frames(note.seconds));
    BandPassFilter mouth[3];
    const double slow = 3 + 2 * note.dice.Roll(), size = 1 + 0.12 * note.dice.Roll();
    double phase = note.dice.Roll();
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double part = static_cast<double>(i) / static_cast<double>(out.size());
        phase += pitch * std::pow(bend, part) * (1 + 0.015 * std::sin(kTurn * slow * part * note.seconds)) / kRate;
        const double buzz = 1 - 2 * (phase - std::floor(phase)) + 0.5 * note.dice.Roll();
        for (int k = 0; k < 3; ++k) {
            out[i] += mouth[k].Pass(buzz, (from[k] + (to[k] - from[k]) * part) * size, 7) / (k + 1);
        }
    }
    return out;
}

Samples Crowd(const Note& note) {
    Samples out(Frames(note.seconds));
    const int heads = static_cast<int>(note.words.Number("heads", 30));
    for (int head = 0; head < heads; ++head) {
        const double late = (note.dice.Roll() + 1) / 2 * note.words.Number("late", 0.25) * note.seconds;
        const double pitch = note.frequency * std::exp2(note.dice.Roll() * 0.9);
        const Note one{note.frequency, note.to, note.seconds - late, note.words, note.dice, false};
        const Samples voice = VowelVoice(one, pitch, note.to / note.frequency * (1 + 0.15 * note.dice.Roll()));
        const std::size_t start = Frames(late);
        const double loud = 0.6 + 0.4 * note.dice.Roll();
        for (std::size_t i = 0; i < voice.size() && start + i < out.size(); ++i) {
            const double part = static_cast<double>(i) / static_cast<double>(voice.size());
            out[start + i] += voice[i] * loud * std::sin(std::numbers::pi * std::sqrt(part)) / std::sqrt(heads);
        }
    }
    return out;
}

Samples Make(const std::string& source, const Note& note) {
    const double decay = note.words.Number("d", 1e9);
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
    if (source == "noise") return Noise(note);
    if (source == "crowd") return Crowd(note);
    throw std::invalid_argument("unknown source " + source);
}

// ── a clip ──

struct Clip {
    Samples sides[2];
    bool loop = false;
};

void Mix(Clip& clip, double seconds, Samples note, const Words& words, double volume, double pan) {
    const std::size_t attack = Frames(words.Number("a", 0.001)),
                      release = std::min(Frames(words.Number("r", 0.008)), note.size());
    const bool endless = clip.loop && note.size() == clip.sides[0].size();
    const double decay = words.Number("d", 0);
    const bool decays = decay > 0 && (words.head == "noise" || words.head == "crowd" || words.head == "horn" ||
                                      words.head == "strings");
    for (std::size_t i = 0; i < note.size() && !endless; ++i) {
        if (i < attack) note[i] *= static_cast<double>(i) / static_cast<double>(attack);
        if (decays && i > attack) note[i] *= std::exp(-static_cast<double>(i - attack) / kRate / decay);
        if (i + release > note.size()) note[i] *= static_cast<double>(note.size() - i) / static_cast<double>(release);
    }
    const std::size_t start = Frames(seconds);
    for (int side = 0; side < 2; ++side) {
        Samples& target = clip.sides[side];
        if (!clip.loop && target.size() < start + note.size()) target.resize(start + note.size());
        const double loud = volume * std::sqrt(0.5 + (side == 0 ? -pan : pan) / 2);
        // In a loop, a note that is longer than the rest of the clip goes on at the beginning.
        for (std::size_t i = 0; i < note.size(); ++i) target[(start + i) % target.size()] += note[i] * loud;
    }
}

void AddLayer(Clip& clip, const Words& layer, Dice& dice) {
    const double step = layer.Number("step", 0.1), swing = layer.Number("loose", 0), slower = layer.Number("slower", 1);
    std::vector<std::string> notes = Split(layer.Text("notes"), ' ');
    if (layer.Has("chords")) {
        for (const auto& chord : Split(layer.Text("chords"), ' ')) {
            const auto tones = Split(chord, '+');
            for (const auto& which : Split(layer.Text("pattern"), ' ')) {
                notes.push_back(which == "." || chord == "." ? "." : tones[(std::stoul(which) - 1) % tones.size()]);
            }
        }
    }
    if (notes.empty())
        notes.assign(static_cast<std::size_t>(layer.Number("times", 1)), layer.Has("f") ? layer.Text("f") : "440");
    double at = layer.Number("at", 0), gap = step;
    for (std::size_t i = 0; i < notes.size(); ++i, at += gap, gap *= slower) {
        if (notes[i] == "." || notes[i] == "-") continue;
        double length = layer.Number("len", step);
        for (std::size_t k = i + 1; k < notes.size() && notes[k] == "-"; ++k) length += step;
        for (const auto& tone : Split(notes[i], '+')) {
            const double frequency = Frequency(tone) * std::exp2(layer.Number("spread", 0) * dice.Roll());
            const double to =
                layer.Has("to") ? Frequency(layer.Text("to")) / Frequency(layer.Has("f") ? layer.Text("f") : tone) : 1;
            const Note note{frequency, frequency * to,
                            length,    layer,
                            dice,      clip.loop && length * kRate >= static_cast<double>(clip.sides[0].size()) - 1};
            const double late = std::max(at + swing * step * dice.Roll(), 0.0);
            const double fade = std::pow(layer.Number("fade", 1), static_cast<double>(i));
            const double pan = layer.Number("pan", 0) + layer.Number("wide", 0) * dice.Roll();
            Mix(clip, late, Make(layer.head, note), layer, layer.Number("vol", 1) * fade * (1 + swing * dice.Roll()),
                pan);
        }
    }
}

// Adds the sound of a room: repeated echoes, each a little duller than the one before.
void AddReverb(Clip& clip, double amount) {
    if (!clip.loop) {
        for (Samples& side : clip.sides) side.resize(side.size() + Frames(amount * 2));
    }
    for (int side = 0; side < 2; ++side) {
        Samples& dry = clip.sides[side];
        Samples wet(dry.size());
        for (const int length : {1557, 1617, 1491, 1422, 1277, 1356}) {
            Samples line(static_cast<std::size_t>(length + side * 23));
            double dark = 0;
            std::size_t at = 0;
            for (int round = clip.loop ? 0 : 1; round < 2; ++round) {
                for (std::size_t i = 0; i < dry.size(); ++i, at = (at + 1) % line.size()) {
                    dark = line[at] * 0.7 + dark * 0.3;
                    wet[i] = (round == 0 ? 0 : wet[i]) + line[at];
                    line[at] = dry[i] + dark * 0.84;
                }
            }
        }
        for (std::size_t i = 0; i < dry.size(); ++i) dry[i] += wet[i] * amount * 0.12;
    }
}

// The loudness of the loudest tenth of a second. Low tones count less, as they do for the ear.
double Loudness(const Clip& clip) {
    const std::size_t window = Frames(0.1);
    double loudest = 0, sum = 0, low[2] = {};
    std::vector<double> squares(clip.sides[0].size());
    for (std::size_t i = 0; i < squares.size(); ++i) {
        for (int side = 0; side < 2; ++side) {
            low[side] += (clip.sides[side][i] - low[side]) * 0.035;  // low-pass filter at about 250 Hz
            const double heard = clip.sides[side][i] - low[side] * 0.8;
            squares[i] += heard * heard / 2;
        }
        sum += squares[i];
        if (i >= window) sum -= squares[i - window];
        loudest = std::max(loudest, sum);
    }
    return std::sqrt(loudest / static_cast<double>(window));
}

void Finish(Clip& clip, double loudness) {
    if (!clip.loop) {
        const auto heard = [&](std::size_t i, double least) {
            return std::abs(clip.sides[0][i]) > least || std::abs(clip.sides[1][i]) > least;
        };
        double peak = 0;
        for (const Samples& side : clip.sides) {
            for (const double value : side) peak = std::max(peak, std::abs(value));
        }
        std::size_t start = 0, end = clip.sides[0].size();
        while (start < end && !heard(start, peak * 0.01)) ++start;
        while (end > start && !heard(end - 1, peak * 0.002)) --end;
        for (Samples& side : clip.sides) {
            side.assign(side.begin() + static_cast<std::ptrdiff_t>(start),
                        side.begin() + static_cast<std::ptrdiff_t>(end));
            const std::size_t out = std::min<std::size_t>(side.size(), 400);
            for (std::size_t i = 0; i < out; ++i)
                side[side.size() - 1 - i] *= static_cast<double>(i) / static_cast<double>(out);
        }
    }
    // Peaks are limited softly to half of full scale, so that short loud sounds keep their force.
    const double factor = loudness / std::max(Loudness(clip), 1e-9);
    for (Samples& side : clip.sides) {
        for (double& value : side) value = 0.5 * std::tanh(value * factor / 0.5);
    }
}

void Save(const Clip& clip, const std::filesystem::path& file) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream out(file, std::ios::binary);
    const auto number = [&](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) out.put(static_cast<char>(value >> (8 * i)));
    };
    const auto size = static_cast<std::uint32_t>(clip.sides[0].size() * 4);
    out << "RIFF";
    number(36 + size, 4);
    out << "WAVEfmt ";
    number(16, 4);
    number(1, 2);
    number(2, 2);
    number(kRate, 4);
    number(kRate * 4, 4);
    number(4, 2);
    number(16, 2);
    out << "data";
    number(size, 4);
    std::vector<std::int16_t> values;
    for (std::size_t i = 0; i < clip.sides[0].size(); ++i) {
        for (const Samples& side : clip.sides)
            values.push_back(static_cast<std::int16_t>(std::lround(side[i] * 32767)));
    }
    out.write(reinterpret_cast<const char*>(values.data()), static_cast<std::streamsize>(values.size() * 2));
    if (!out.flush()) throw std::runtime_error("cannot write " + file.string());
}

void MakeSoundFile(const Recipe& recipe, const std::string& folder) {
    Clip clip;
    Dice dice(recipe.clip.head);
    clip.loop = recipe.clip.Has("loop");
    if (clip.loop) {
        for (Samples& side : clip.sides) side.resize(Frames(recipe.clip.Number("loop", 1)));
    }
    for (const Words& layer : recipe.layers) AddLayer(clip, layer, dice);
    if (recipe.clip.Has("room")) AddReverb(clip, recipe.clip.Number("room", 0));
    const bool music = recipe.clip.Has("music");
    Finish(clip, (music ? 0.07 : 0.11) * recipe.clip.Number("loud", 1));
    Save(clip, std::filesystem::path(folder) / (music ? "Music" : "Sound") / (recipe.clip.head + ".wav"));
}
}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fputs("Usage: make_sounds RECIPES OUT\n", stderr);
        return 2;
    }
    const std::vector<Recipe> recipes = Read(argv[1]);
    std::atomic<std::size_t> next = 0;
    std::atomic<bool> sound = !recipes.empty();
    {
        std::vector<std::jthread> workers;
        for (int i = 0; i < 4; ++i) {
            workers.emplace_back([&] {
                for (std::size_t n = next++; n < recipes.size(); n = next++) {
                    try {
                        MakeSoundFile(recipes[n], argv[2]);
                    } catch (const std::exception& error) {
                        std::fprintf(stderr, "%s: %s: %s\n", argv[1], recipes[n].clip.head.c_str(), error.what());
                        sound = false;
                    }
                }
            });
        }
    }
    return sound ? 0 : 1;
}
